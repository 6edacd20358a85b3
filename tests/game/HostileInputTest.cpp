#include <gtest/gtest.h>
#include <sys/stat.h>

#include <filesystem>
#include <functional>

#include "engine/core/Text.h"
#include "engine/graphics/Picture.h"
#include "engine/net/Http.h"
#include "engine/packages/Package.h"
#include "engine/packages/PackageDownloader.h"
#include "engine/packages/PackageWriter.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Json.h"
#include "game/Persistence/BuildSettings.h"
#include "game/Persistence/CloudSaveCodec.h"
#include "game/Persistence/CloudSaveService.h"
#include "game/Persistence/CloudStoreApi.h"
#include "game/Platform/PassportSession.h"
#include "game/Platform/TouristLogin.h"
#include "services/LocalServices.h"
#include "tests/support/Await.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/TestFolder.h"

// What other people may send. Each is refused with a line in the log, and nothing is written elsewhere.

namespace fs = std::filesystem;
using engine::Files;

TEST(HostileInput, ACopiedCareerFolderReachesNothingOutside) {
    const auto journal = [](const std::string& name) {
        const std::string left = engine::format("4 {}\nevil", name);
        return
            [=](const fs::path& folder) { Files::WriteAtomic(folder / "Unfinished", engine::Sha256Hex(left) + left); };
    };
    const auto link = [](const char* name, const char* target) {
        return [=](const fs::path& folder) {
            fs::create_directories((folder / name).parent_path());
            fs::create_symlink(fs::path("../outside") / target, folder / name);
        };
    };
    const struct {
        const char* what;
        std::function<void(const fs::path&)> spoil;
        const char* told;
    } cases[] = {
        {"journal up", journal("../outside/precious"), "Unfinished is damaged"},
        {"journal up within", journal("0/../../outside/precious"), "Unfinished is damaged"},
        {"journal absolute", journal("/etc/motd"), "Unfinished is damaged"},
        {"journal that is a folder", [](const fs::path& folder) { fs::create_directories(folder / "Unfinished/x"); },
         "Unfinished is damaged"},
        {"journal of a folder",
         [&](const fs::path& folder) {
             fs::create_directories(folder / "0/more");
             journal("0/more")(folder);
         },
         "0/more isn't written"},
        {"journal linked", link("Unfinished", "precious"), "Unfinished is removed"},
        {"folder linked", link("0", ""), "/0 is removed"},
        {"file linked", link("settings.json", "precious"), "settings.json is removed"},
        {"temporary linked", link("settings.json.tmp", "precious"), "settings.json.tmp is removed"},
        {"linked below", link("0/more/precious", "../../precious"), "more/precious is removed"},
        {"hidden link",
         [&](const fs::path& folder) {
             link("0/more", "../")(folder);
             fs::permissions(folder / "0", fs::perms::owner_write | fs::perms::owner_exec);
         },
         "/0/more is removed"},
        {"endless file",
         [](const fs::path& folder) {
             Files::WriteAtomic(folder / "settings.json", "{");
             fs::resize_file(folder / "settings.json", 1LL << 40);
         },
         "settings.json is damaged (it can't be read)"},
        {"folder for a temporary file",
         [](const fs::path& folder) { fs::create_directories(folder / "settings.json.tmp/x"); },
         "settings.json.tmp is removed"},
        {"pipe", [](const fs::path& folder) { mkfifo((folder / "settings.json").c_str(), 0600); },
         "settings.json is removed"},
    };
    for (const auto& [what, spoil, told] : cases) {
        SCOPED_TRACE(what);
        TestFolder folder;
        const std::string outside = fs::path(folder.Path()).parent_path() / "outside";
        Files::WriteAtomic(outside + "/precious", "mine");
        spoil(folder.Path());
        {
            const ExpectedLog refusal(told);
            folder.Enter();
            EXPECT_EQ(engine::Settings::GetInt("coins"), 0);
        }
        engine::Settings::SetInt("coins", 5);
        engine::Settings::Save();
        engine::BackedFile(folder / "0/precious").Write("career");
        engine::BackedFile(folder / "0/more/precious").Write("career");
        EXPECT_FALSE(Files::SaveError());
        Files::Remove(folder / "0");
        EXPECT_EQ(Files::List(outside, true), std::vector{outside + "/precious"});
        EXPECT_EQ(Files::Read(outside + "/precious"), "mine");
        Files::Remove(outside);
    }
}

TEST(HostileInput, FilesAndFoldersInEachOthersPlaceMakeRoom) {
    TestFolder folder;
    const engine::BackedFile file(folder / "0/Player.txt");
    file.Write("boots");
    Files::Remove(file.Path());
    Files::MakeFolder(file.Path() + "/more");
    Files::WriteAtomic(folder / "Saves", "a file");
    const ExpectedLog aside("it is kept as"), restored("restored from its backup");
    EXPECT_EQ(file.Load([](const std::string& text) { EXPECT_EQ(text, "boots"); }), engine::BackedFile::Found::Yes);
    EXPECT_EQ(Files::Read(file.Path()), "boots");
    engine::BackedFile(folder / "Saves/Packs").Write("one");
    EXPECT_FALSE(Files::SaveError());
    folder.Enter();
    EXPECT_EQ(Files::Read(folder / "Saves/Packs"), "one");
}

TEST(HostileInput, ABundleMustBeWhatTheManifestAnnounced) {
    TestFolder folder;
    const services::LocalServices server({.dataFolder = folder / "services", .packagesFolder = folder / "server"});
    struct Remote : engine::IRemoteServices {
        std::string base;
        std::string GetRemoteMainURL(const std::string& name) const override { return base + name; }
        std::string GetRemoteFallbackURL(const std::string& name) const override { return base + name; }
    };
    const auto remote = std::make_shared<Remote>();
    remote->base = server.Address() + "/wx/Kickvane/P/";
    engine::PackageWriter writer("P");
    writer.Add("Data/a.txt", "the rules");
    const std::string version = *writer.Write(folder / "server/P");

    for (const auto& [sent, told] : {std::pair{std::string(1 << 20, '!'), "more than 9 bytes"},
                                     {std::string("!"), "1 bytes instead of 9"},
                                     {std::string(9, '!'), "another digest"}}) {
        for (const std::string& path : Files::List(folder / "server/P"))
            if (path.ends_with(".bundle")) Files::WriteAtomic(path, sent);
        engine::Package package("P");
        package.SetSource({.remote = remote});
        ASSERT_EQ(Await(package.UpdateManifest(version)).error, "");
        const std::string error = Await(package.CreateDownloader()->Run()).error;
        EXPECT_TRUE(error.contains(told)) << error;
        EXPECT_EQ(Files::List(package.CacheFolder()).size(), 1U) << "the manifest alone";
    }
}

TEST(HostileInput, ACloudAnswerCannotFillTheDisk) {
    using namespace kickvane;
    TestFolder folder;
    const services::LocalServices server({.dataFolder = folder / "services", .packagesFolder = {}});
    BuildSettings::UseLocalServices(server.Address());
    TouristLogin login;
    ASSERT_TRUE(Await(login.Login()));
    CloudStoreApi store;
    const std::string bomb = CloudSaveCodec::EncodeGzipBase64(std::string(5 << 20, ' '));
    ASSERT_TRUE(Await(store.UpdateOneAsync({"save_file_PlayerStats", bomb, 1})).ok);
    {
        const ExpectedLog refusal("more than a career's file can be");
        Await(CloudSaveService::Instance().SyncAllPullOnLoginAsync());
    }
    EXPECT_TRUE(Files::List(folder / "0").empty());
    engine::Runtime::Reset();
    PassportSession::Clear();
    BuildSettings::UseLocalServices("");
}

TEST(HostileInput, APictureFromTheWebIsMeasuredBeforeItIsUnpacked) {
    const std::string pictures[] = {
        engine::Picture(16, 8).EncodePng(),
        *engine::Base64Decode(  // JPEG
            "/9j/4AAQSkZJRgABAQAAAQABAAD/"
            "2wBDABsSFBcUERsXFhceHBsgKEIrKCUlKFE6PTBCYFVlZF9VXVtqeJmBanGQc1tdhbWGkJ6jq62rZ4C8"
            "ybqmx5moq6T/wAALCAAIABABAREA/8QAFQABAQAAAAAAAAAAAAAAAAAAAAb/xAAUEAEAAAAAAAAAAAAAAAAAAAAA/9oACAEBAAA/AJkf/"
            "9k="),
        // WebP with loss, without, and with an alpha channel
        *engine::Base64Decode(
            "UklGRkoAAABXRUJQVlA4ID4AAABQAwCdASoQAAgAB0CWJbACdH8IIB//8T/3QD+AZX+Cbm+0AAD+fCWdkvyhIygHey"
            "KBsKp8l3a4D4T1zYAAAA=="),
        *engine::Base64Decode("UklGRhwAAABXRUJQVlA4TA8AAAAvD8ABEAcQRY4CBiKi/wEA"),
        *engine::Base64Decode(
            "UklGRlYAAABXRUJQVlA4WAoAAAAQAAAADwAABwAAQUxQSAoAAAABB1DAiAhERP8DVlA4ICYAAABwAQCdASoQAAgAB0"
            "CWJaACdAFAAAD+6ez0nEFIE/6r/H37YWgAAA=="),
    };
    for (const std::string& bytes : pictures) {
        SCOPED_TRACE(&bytes - pictures);
        const auto picture = engine::Picture::DecodeForeign(bytes, 16);
        ASSERT_TRUE(picture);
        EXPECT_EQ(picture->width, 16);
        EXPECT_EQ(picture->height, 8);
        EXPECT_FALSE(engine::Picture::DecodeForeign(bytes, 15));
        EXPECT_FALSE(engine::Picture::DecodeForeign(bytes.substr(0, 20), 16));
    }
    EXPECT_FALSE(engine::Picture::Decode(engine::Picture(5000, 8).EncodePng())) << "larger than any of the game's own";
    EXPECT_FALSE(engine::Picture::Decode(R"(<svg xmlns="http://www.w3.org/2000/svg" width="9999999" height="8"/>)"));
    std::string steps = pictures[1];
    for (int i = 0; i < 200; ++i) steps += "\xFF\xDA";
    EXPECT_FALSE(engine::Picture::DecodeForeign(steps, 16));
    EXPECT_FALSE(
        engine::Picture::DecodeForeign(R"(<svg xmlns="http://www.w3.org/2000/svg" width="16" height="8"/>)", 16));
}

TEST(HostileInput, DamagedFilesOfTheServicesCountAsNone) {
    using engine::Json;
    for (const char* accounts : {R"({"last":1,"accounts":{"1":"x"}})", R"({"last":1,"accounts":["x"]})"}) {
        TestFolder folder;
        Files::WriteAtomic(folder / "services/accounts.json", accounts);
        for (const char* account : {"1", "2"})
            Files::WriteAtomic(folder / ("services/store/" + std::string(account) + ".json"), R"(["x"])");
        const services::LocalServices server({.dataFolder = folder / "services", .packagesFolder = {}});
        const auto ask = [&](const char* path, const Json& body, const std::string& token) {
            const auto reply =
                Await(engine::HttpPostJson(server.Address() + path, body.WriteTyped(), 64 << 10, {{"token", token}}));
            EXPECT_EQ(reply.error, "");
            return Json::Parse(reply.body).value_or(Json());
        };
        const Json login = ask("/account/v1/guest/login", Json().Set("deviceCode", "phone"), "");
        const Json keys = ask("/game/store/key_list", Json::Object(), login["data"]["userToken"].Text());
        EXPECT_EQ(keys["data"].Count(), 0);
    }
}
