#include "engine/packages/PackageManifest.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/packages/PackageWriter.h"
#include "engine/storage/Files.h"
#include "tests/support/TestFolder.h"

using engine::PackageManifest;

TEST(PackageManifest, RefusesWhatCouldDoHarm) {
    const std::string digest(64, 'a');
    const auto manifest = [&](const std::string& bundle, const std::string& file, int offset) {
        return engine::format(
            R"({{"format":2,"package":"P","bundles":[["{}",100,"{}"]],"files":[["{}",0,{},10,10,"",false]]}})", bundle,
            digest, file, offset);
    };
    const auto many = [&](int bundles, int size, int files) {
        std::string text = R"({"format":2,"package":"P","bundles":[)";
        for (int i = 0; i < bundles; ++i)
            text += engine::format(R"({}["{}.bundle",{},"{}"])", i ? "," : "", i, size, digest);
        text += R"(],"files":[)";
        for (int i = 0; i < files; ++i)
            text += engine::format(R"({}["{}.glb",0,0,{},{},"",false])", i ? "," : "", i, size, size);
        return text + "]}";
    };
    const struct {
        std::string text;
        const char* reason;  // empty when it is fine
    } cases[] = {
        {manifest("a.bundle", "Assets/a.txt", 90), ""},
        {manifest("../../.bashrc", "Assets/a.txt", 0), "would leave the cache"},
        {manifest("..", "Assets/a.txt", 0), "would leave the cache"},
        {manifest("a.bundle", "Assets/../../a.txt", 0), "would leave the cache"},
        {manifest("a.bundle", "/etc/passwd", 0), "would leave the cache"},
        {manifest("a.bundle", "Assets/a.txt", 91), "lies outside its bundle"},
        {manifest("a.bundle", "Assets/a.txt", -1), "lies outside its bundle"},
        {engine::format(R"({{"format":2,"package":"P","bundles":[["a.bundle",1000000000,"{}"]]}})", digest),
         "has no valid size"},
        {many(20, 20'000'000, 0), "would fill the disk"},
        {many(200, 1, 200), ""},
        {many(2000, 1, 0), "too many bundles"},
        {many(1, 1'500'000, 2000), "too large together"},
        {R"({"format":2,"package":"P","bundles":"x"})", "a list or an object was expected"},
        {R"({"format":2,"package":"P","files":[7]})", "a list or an object was expected"},
        {R"({"format":3,"package":"P"})", "does not know its format"},
        {R"({"format":2,"package":"Q"})", "belongs to another package"},
        {"<html>", "does not know its format"},
    };
    for (const auto& [text, reason] : cases) {
        std::string error;
        const auto read = PackageManifest::Read(text, "P", PackageManifest::VersionOf(text), error);
        EXPECT_EQ(read.has_value(), *reason == '\0') << text;
        EXPECT_NE(error.find(reason), std::string::npos) << error;
    }
    const std::string whole = cases[0].text;
    std::string error;
    EXPECT_FALSE(PackageManifest::Read(whole.substr(0, 50), "P", PackageManifest::VersionOf(whole), error));
    EXPECT_EQ(error, "The manifest of P " + PackageManifest::VersionOf(whole) +
                         " is refused: it is cut or changed, its digest does not match the version.");
}

TEST(PackageWriter, ChangesOnlyTheBundleOfAChangedFile) {
    TestFolder folder;
    const auto write = [&](const std::string& text) {
        engine::PackageWriter writer("P");
        writer.Add("Data/b.txt", "same");
        writer.Add("Data/a.txt", "too");
        writer.Add("Texts/c.txt", text);
        return writer.Write(folder / "P").value();
    };
    const std::string first = write("one");
    const std::vector<std::string> files = engine::Files::List(folder / "P");
    ASSERT_EQ(files.size(), 4U);  // two bundles, manifest, version
    EXPECT_EQ(write("one"), first);
    EXPECT_EQ(engine::Files::List(folder / "P"), files);
    EXPECT_NE(write("two"), first);
    int kept = 0;
    for (const std::string& path : engine::Files::List(folder / "P"))
        kept += path.ends_with(".bundle") && std::ranges::find(files, path) != files.end() ? 1 : 0;
    EXPECT_EQ(kept, 1);
}
