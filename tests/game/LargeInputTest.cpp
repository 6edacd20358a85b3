#include <climits>
#include <cstring>
#include <map>
#include <set>
#include <span>

#include "engine/audio/AudioClip.h"
#include "engine/core/Log.h"
#include "engine/figures/AnimatorPlan.h"
#include "engine/graphics/Model.h"
#include "engine/net/Http.h"
#include "engine/packages/PackageManifest.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Gzip.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Rewards/DailyRewardMNG.h"
#include "game/career/Rewards/PlayerOffersPackSaveData.h"
#include "game/career/Rewards/Rewards.h"
#include "game/career/Saving/CloudSaveService.h"
#include "game/pages/Newspaper/HighlightsMNG.h"
#include "game/pages/Ranking/FriendsGUI.h"
#include "game/pages/Ranking/RankingGUI.h"
#include "game/pages/Ranking/RankingSeasonMNG.h"
#include "game/pitch/Plays/ContadorJugadas.h"
#include "game/system/Platform/CloudSaveCodec.h"
#include "game/system/Platform/CloudStoreApi.h"
#include "game/system/Platform/PassportSession.h"
#include "game/system/Platform/TouristLogin.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/system/Saving/DataPersistence.h"
#include "game/system/Saving/Encryption.h"
#include "services/LocalServices.h"
#include "tests/game/CareerTest.h"
#include "tests/support/Await.h"
#include "tests/support/Cost.h"
#include "tests/support/ExpectedLog.h"

// A few bytes in a file or an answer can ask for a thousand times as many in memory. Whatever comes, and however it is
// packed, it is read or refused at once.

using namespace kickvane;
using engine::Files;

namespace {

constexpr std::size_t Largest = 4 << 20, LargestUnpacked = 15 << 20, LargestFile = 30 << 20;

struct Shape {
    const char *start, *part, *end;  // "#" in a part is its number

    std::string Text(std::size_t size, int count = INT_MAX) const {
        std::string text = start;
        const std::string_view whole = part, head = whole.substr(0, whole.find('#')), tail = whole.substr(head.size());
        for (int i = 0; i < count && text.size() + 20 < size; ++i) {
            text += head;
            if (!tail.empty()) text.append(std::to_string(i)).append(tail.substr(1));
        }
        return text + end;
    }
};
constexpr Shape Shapes[] = {
    {"[", "{},", "{}]"},
    {"[", R"({"ID":#},)", "{}]"},
    {R"({"CompetitionGroups":[)", R"({"NameID":#},)", "{}]}"},
    {"[", "[],", "[]]"},
    {"[", "0,", "0]"},
    {"[", R"({"":{}},)", "{}]"},
    {"{", R"("#":0,)", R"("":0})"},
};
// Fewer than what any document may hold, and than what a season may.
constexpr int Few = 9'000, Many = 95'000;

void ExpectCheap(const Cost& cost, int documents = 1) {
    EXPECT_LT(cost.Megabytes(), 300);
    EXPECT_LT(cost.Seconds(), 5 * documents);  // where it went wrong it took minutes
}

class LargeInput : public CareerTest {
protected:
    LargeInput() { m_isPlayed = false; }
};

TEST_F(LargeInput, FilesOfACareer) {
    const std::set<std::string> ofSeason{"Equipos", "Competiciones", "Temporada"};
    std::set<std::string> names = ofSeason;
    for (const char* name :
         {"Achievements", "Agente",         "AppearanceItems",   "Bebidas",     "Boosters",        "Botas",
          "Contract",     "Dump",           "EnergyDrinks",      "Entrenador",  "Habilidades",     "Lujo",
          "PiggyBank",    "PlayerAwards",   "PlayerCareerStats", "PlayerStats", "PlayerTrainings", "Relaciones",
          "Rewards",      "SeasonsHistory", "Shop_Items",        "Sponsors",    "Tutorial",        "XPBooster"})
        names.insert(name);
    const auto start = [&](const std::string& record, const std::string& season) {
        const std::string packed = Encryption::Encipher(engine::Base64Encode(engine::Gzip(season, 1)));
        for (const std::string& name : names)
            Files::WriteAtomic(PathOf(name), ofSeason.contains(name) ? packed : record);
        m_game.reset();
        m_folder.Enter();
        const ExpectedLog refusals("");
        const Cost cost;
        m_game = std::make_unique<CareerGame>(".", 1);
        m_game->LoadCareer();
        ExpectCheap(cost, 3);  // far fewer than there are
    };
    for (const Shape& shape : std::span(Shapes).first(3)) {
        SCOPED_TRACE(shape.part);
        start(shape.Text(Largest), shape.Text(LargestUnpacked));
        start(shape.Text(Largest, Few), shape.Text(LargestUnpacked, Many));
    }
}

TEST_F(LargeInput, ManyNamesThatBeginAlike) {
    const std::string club = R"({"Year":1,"Team":")" + std::string(800, 'a') + "#\"},",
                      look = '"' + std::string(210, 'a') + "#\",";
    const Shape clubs{R"({"TeamsHistory":[)", club.c_str(), "{}]}"}, looks{R"({"BoughtItems":[)", look.c_str(), "0]}"};
    Files::WriteAtomic(PathOf("PlayerCareerStats"), clubs.Text(Largest));
    Files::WriteAtomic(PathOf("AppearanceItems"), looks.Text(Largest));
    const Cost cost;
    Restart();
    ExpectCheap(cost);
    EXPECT_GT(Player().GetUserProfileData().BoughtItems.size(), 19'000U);
    EXPECT_GT(The<DataManager>().TeamsHistoryStats().size(), 4'900U);
}

// A season of the continent with the most leagues, after its last match.
TEST_F(LargeInput, ARealSeasonHasAmpleRoom) {
    Start(16201);
    auto& season = The<CompetitionManager>();
    while (!season.TemporadaActual()->TemporadaJugadorFinalizada()) season.SimularSiguienteJornadaWithoutSave();
    season.SaveDataDirect();
    for (const char* name : {"Equipos", "Competiciones", "Temporada"}) {
        const std::string text =
            DataManager::DecompressSaveText(Encryption::Decrypt(Files::Read(PathOf(name)).value()));
        EXPECT_LT(text.size(), engine::Json::Largest / 4) << name;
        EXPECT_LT(std::ranges::count(text, ','), engine::Json::MostValues / 4) << name;
    }
}

// Each was drawn, sorted or shown once, and took all memory or minutes.
TEST_F(LargeInput, SeasonsThatNoGameWouldDraw) {
    Start(16201);
    const auto read = [&](const char* name) {
        return DataManager::DecompressSaveText(Encryption::Decrypt(Files::Read(PathOf(name)).value()));
    };
    const std::map<std::string, std::string> sound{{"Competiciones", read("Competiciones")},
                                                   {"Temporada", read("Temporada")}};
    const struct {
        const char *name, *place;
        Shape forged;
    } cases[] = {
        {"Competiciones", R"("Equipos":[ )", {R"("Equipos":[ )", R"("16201", )", ""}},
        {"Competiciones", R"("Grupos":[ {"Equipos":[ ])", {R"("Grupos":[ {"Equipos":[ )", R"("16201", )", R"("1" ])"}},
        {"Competiciones", R"("1":[ )", {R"("1":[ )", R"({"EquipoLocalID":"16201","EquipoVisitanteID":"1"}, )", ""}},
        {"Competiciones", R"("Clasificacion":[ )", {R"("Clasificacion":[ )", R"({"EquipoID":"16201"}, )", ""}},
        {"Competiciones", R"([ {"Tipo)", {"[ ", R"({"ID":"-#","Equipos":["16201","16202"]}, )", R"({"Tipo)"}},
        {"Temporada", R"("ListaCompeticiones":[ )", {R"("ListaCompeticiones":[ )", R"("20621", )", ""}},
    };
    for (const auto& [name, place, forged] : cases)
        for (const int count : {900, 40'000}) {
            SCOPED_TRACE(engine::format("{} times {}", count, place));
            for (const auto& [file, text] : sound) {
                std::string changed = text;
                if (file == name) {
                    ASSERT_TRUE(text.contains(place));
                    changed.replace(text.find(place), std::strlen(place), forged.Text(Largest, count));
                }
                const std::string packed = Encryption::Encipher(DataManager::CompressSaveText(changed));
                for (const char* end : {"", "_bkp"}) Files::WriteAtomic(PathOf(file) + end, packed);
            }
            const ExpectedLog any("");
            engine::LogWarning("some are refused");
            const Cost cost;
            Restart();
            The<CompetitionManager>().TemporadaActual()->PrepararSiguienteTemporada();
            ExpectCheap(cost);
        }
}

TEST_F(LargeInput, OtherDocuments) {
    const struct {
        const char* what;
        std::function<void(const std::string&)> read;
    } documents[] = {
        {"settings",
         [&](const std::string& text) {
             Files::WriteAtomic(m_folder / "settings.json", text);
             m_folder.Enter();
             engine::Settings::SetInt("coins", 5);
             engine::Settings::Save();
         }},
        {"list of careers",
         [&](const std::string& text) {
             Files::WriteAtomic(m_folder / "Profiles", text);
             The<ProfileManager>().ReloadProfilesFromDiskIfPresent();
         }},
        {"manifest",
         [](const std::string& text) {
             std::string error;
             engine::PackageManifest::Read(text, "P", engine::PackageManifest::VersionOf(text), error);
         }},
        {"answer",
         [](const std::string& text) { CloudStoreApi::ParseKeyListResponse(R"({"code":0,"data":)" + text + "}"); }},
    };
    const ExpectedLog refusals("");
    for (const Shape& shape : Shapes)
        for (const std::string& text : {shape.Text(Largest), shape.Text(1 << 20), shape.Text(Largest, Few)})
            for (const auto& [what, read] : documents) {
                SCOPED_TRACE(engine::format("{} with {}", what, shape.part));
                const Cost cost;
                read(text);
                ExpectCheap(cost);
            }
}

TEST_F(LargeInput, TablesOfTexts) {
    std::string manyLanguages(2000, ',');
    for (int i = 0; i < 10'000; ++i) manyLanguages += engine::format("\n{},a", i);
    const std::string start = "KEY,English\nK_Yes,Yes";
    const struct {
        std::string text;
        bool isRead;
    } cases[] = {
        {start + std::string(20 << 20, ','), true},
        {start + std::string(20 << 20, '\n'), false},
        {std::string(20 << 20, ','), false},
        {manyLanguages, false},
        {start + "\nK_10_UKR," + std::string(2000, '$'), false},
        {start + "\nK_101,\"not closed" + std::string(2000, '\n'), false},
    };
    for (const auto& [text, isRead] : cases) {
        SCOPED_TRACE(text.substr(0, 30));
        const Cost cost;
        EXPECT_EQ(engine::Localization::LoadCSV(text), isRead);
        ExpectCheap(cost);
        EXPECT_EQ(engine::Localized("K_Yes"), "Yes") << "a refused table changes nothing";
    }
    engine::Localization::Load();
}

TEST_F(LargeInput, TablesOfContent) {
    const std::string content = m_folder / "content";
    const ExpectedLog refusals("");
    for (const char* line : {"\n", ",\n", "{\n", "*\n", ","})
        for (const std::size_t size : {std::size_t(20 << 20), std::size_t(499'999)}) {
            SCOPED_TRACE(engine::format("{} bytes of {}", size, line));
            std::string text;
            while (text.size() < size) text += line;
            text.resize(size);
            for (const char* table : {"Resources/RewardsA.txt", "Resources/Highlights.txt",
                                      "Resources/numerojugadas.txt", "Assets/ArtRes/GameRes/data/world/Clubs.csv"})
                Files::WriteAtomic(content + "/" + table, text);
            engine::Content::MountFolder(content);
            const Cost cost;
            Rewards::LoadData();
            The<HighlightsMNG>().LoadFromFile();
            ContadorJugadas::ContarJugadas();
            The<DataManager>().OnCreated();
            ExpectCheap(cost, 4);
        }
}

// Each held the game up for between four seconds and ten minutes.
TEST_F(LargeInput, FilesFromAContentServer) {
    using namespace engine;
    const auto number = [](std::size_t value) {
        const auto bytes = static_cast<std::uint32_t>(value);
        return std::string(reinterpret_cast<const char*>(&bytes), sizeof bytes);
    };
    const auto model = [&](std::string json, std::string bytes = "none") {
        json.resize((json.size() + 3) / 4 * 4, ' ');
        bytes.resize((bytes.size() + 3) / 4 * 4);
        return "glTF" + number(2) + number(28 + json.size() + bytes.size()) + number(json.size()) + "JSON" + json +
               number(bytes.size()) + std::string("BIN\0", 4) + bytes;
    };
    std::string picture = Picture(4096, 4096).EncodePng();
    picture[picture.size() - 13] ^= 1;  // which shows only at its end
    const std::string start = R"({"asset":{"version":"2.0"},"scenes":[{"nodes":[]}],"materials":[)",
                      end = format(
                          R"("buffers":[{{"byteLength":{0}}}],"bufferViews":[{{"buffer":0,"byteLength":{0}}}]}})",
                          picture.size());
    const Shape named{start.c_str(), R"({"name":"#"},)", "{}]}"},
        textured{start.c_str(), R"({"pbrMetallicRoughness":{"baseColorTexture":{"index":#}}},)", "{}],"},
        textures{R"("textures":[)", R"({"source":#},)", R"({"source":0}],)"},
        images{R"("images":[)", R"({"bufferView":0,"mimeType":"image/png"},)", R"({"bufferView":0}],)"};
    std::map<std::string, std::string> files{
        {"Picture.png", picture},
        {"Materials.glb", model(named.Text(Largest, 60))},
        {"Pictures.glb",
         model(textured.Text(Largest, 60) + textures.Text(Largest, 60) + images.Text(Largest, 60) + end, picture)},
        {"Broken.glb", model("{" + std::string(Largest, ' '))},
        {"Clips.animator", Shape{"<animator clips=\"", "Broken;", "\"/>"}.Text(200'000)},
        {"Meshes.xml",
         Shape{"<template>", R"(<object><MeshRenderer mesh="Broken"/></object>)", "</template>"}.Text(100'000)},
        {"Faults.xml", Shape{"<template>", "<x/>", "</template>"}.Text(250'000)},
        {"Searches.xml",
         Shape{"<template>", "<object><BocadillosManager/></object>", "</template>"}.Text(Largest, 3900)},
        {"Components.xml", Shape{"<template>", "<Animator/>", "</template>"}.Text(200'000)},
        {"Sound.ogg", Content::Read("Assets/ArtRes/Sounds/SfxGol").value()},
    };
    while (files["Sound.ogg"].size() < Largest) files["Sound.ogg"].append("OggS\0\xFF\xFF", 7);  // as pages begin
    for (int i = 0; i < 60; ++i)
        files[std::to_string(i) + ".material"] = R"(<material shader="Lit" _MainTex="Picture"/>)";
    for (const auto& [name, bytes] : files) Files::WriteAtomic(m_folder / ("content/" + name), bytes);
    Content::MountFolder(m_folder / "content");

    const auto make = [](const char* name) {
        Instantiate(name);
        CareerGame::Frames(3);
    };
    const struct {
        const char* name;
        std::function<void(const char*)> use;
    } cases[] = {
        {"Materials", [](auto name) { EXPECT_TRUE(Model::CanBeRead(name)); }},
        {"Pictures",
         [](auto name) {
             const auto read = Model::Load(name);
             for (const auto& material : read->Materials())
                 for (const auto& texture : material->Textures()) texture->Width();
         }},
        {"Clips", &AnimatorPlan::Load},
        {"Meshes", make},
        {"Faults", make},
        {"Components", make},
        {"Searches", make},
        {"Sound", &AudioClip::Load},
    };
    const ExpectedLog refusals("");
    for (const auto& [name, use] : cases) {
        SCOPED_TRACE(name);
        CareerGame::Frames(1);
        const Cost cost;
        try {
            use(name);
        } catch (const std::exception&) {
        }
        ExpectCheap(cost);
    }
}

TEST_F(LargeInput, ManyOffersOfOneThing) {
    const std::string offer = R"({"ItemID":"Boots_Epic_03_L12","CurrentStock":9,"ExpireTime":"01/01/2026 10:00:00"})",
                      another = offer + ",", end = offer + "]";
    Files::WriteAtomic(PathOf("Shop_Items"), Shape{"[", another.c_str(), end.c_str()}.Text(Largest, 3900));
    Restart();
    EXPECT_EQ(Shop().GetUnlockedItems().size(), 1U) << "each becomes a card";
}

TEST_F(LargeInput, OneGiftGivenManyTimes) {
    auto& calendar = The<DailyRewardMNG>();
    calendar.DailyRewardJson =
        engine::ReplaceAll(calendar.DailyRewardJson, R"("Amount": "1")", R"("Amount": "1000000")");
    calendar.ExtractRewards();
    EXPECT_LT(calendar.GetVoucherCodeCurrentDailyReward().size(), 10000U);
}

TEST_F(LargeInput, AnswersOfTheRanking) {
    const std::map<std::string, std::string> answers{
        {"leagues",
         Shape{"[", R"({"LeagueCode":"L#"},)", R"({"LeagueCode":"GoalsFR"}])"}.Text(Largest, 60)},  // his own
        {"friends", Shape{R"({"players":[)", "{},", "{}]}"}.Text(Largest, 1200)},
        {"players", Shape{R"({"players":[)", R"({"nation":62},)", R"({"nation":62}]})"}.Text(Largest, 2400)},
    };
    engine::AnswerInside([&](engine::HttpRequest request) -> engine::Task<engine::HttpReply> {
        co_return engine::HttpReply{.status = 200, .body = answers.at(request.url.substr(request.url.rfind('/') + 1))};
    });
    BuildSettings::UseLocalServices(engine::InsideAddress);
    The<RankingSeasonMNG>().Follow("a friend");
    const ExpectedLog noMenu("there is no MainMenu");
    engine::SceneObject* screen = engine::Instantiate("Assets/ArtRes/Prefabs/Ranking/RankingGUI");
    engine::SceneObject& panel = *screen->Child("Panel_Ranking");
    panel.SetActive(true);
    const auto measure = [&](const char* tab, const auto& show) {
        SCOPED_TRACE(tab);
        const engine::SceneObject& list = *panel.Child(std::string(tab) + "/ScrollView/Table");
        const Cost cost;
        show();
        const auto isShown = [&] { return list.ChildCount() > 0 && !screen->Require<RankingGUI>().IsFetchingData(); };
        Await([&]() -> engine::Task<> { co_await engine::Until(isShown); }());
        CareerGame::Frames(5);
        ExpectCheap(cost);
    };
    measure("Data_Friends", [&] { screen->Require<FriendsGUI>().Show(); });
    measure("Data_Players", [&] { screen->Require<RankingGUI>().SetLeagueSelected("GoalsFR"); });
    BuildSettings::UseLocalServices("");
    engine::AnswerInside({});
}

TEST_F(LargeInput, ForgedRecords) {
    const auto number = [](int value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
    // Version, a flag, no packs of his own, and then as many running ones as there are bytes, each of them absent.
    const std::string forged =
        "\5" + number(1) + std::string(1, 0) + number(0) + number(LargestFile) + std::string(LargestFile, '\xFF');
    Files::WriteAtomic(m_folder / "Saves/Forged.mpack", forged);
    const ExpectedLog refusals("");
    const Cost cost;
    PlayerOffersPackSaveData record;
    EXPECT_EQ(DataPersistence().TryLoad(m_folder / "Saves/Forged.mpack", record), DataPersistence::LoadResult::Failed);
    ExpectCheap(cost);
}

TEST_F(LargeInput, CopiesFromTheCloud) {
    const services::LocalServices server({.dataFolder = m_folder / "services", .packagesFolder = {}});
    BuildSettings::UseLocalServices(engine::InsideAddress);
    TouristLogin login;
    ASSERT_TRUE(Await(login.Login()));
    Await(CloudSaveService::Instance().SyncAllPullOnLoginAsync());  // the career here becomes his own
    CloudStoreApi store;
    int version = 0;
    for (const Shape& shape : {Shapes[0], Shapes[3]}) {
        SCOPED_TRACE(shape.part);
        const std::string copy = CloudSaveCodec::EncodeGzipBase64(shape.Text(Largest));
        ++version;
        for (const auto& entry : CloudSaveFileCatalog::CloudSyncEntries())
            ASSERT_TRUE(Await(store.UpdateOneAsync({"save_file_" + entry.FileId, copy, version})).ok);
        const ExpectedLog refusals("");
        const Cost cost;
        Await(CloudSaveService::Instance().SyncAllPullOnLoginAsync());
        ExpectCheap(cost);
    }
    PassportSession::Clear();
    BuildSettings::UseLocalServices("");
}

}  // namespace
