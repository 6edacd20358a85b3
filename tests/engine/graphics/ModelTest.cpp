#include "engine/graphics/Model.h"

#include <gtest/gtest.h>

#include <list>

#include "engine/core/Text.h"
#include "engine/storage/Content.h"
#include "tests/support/Cost.h"
#include "tests/support/ExpectedLog.h"

namespace engine {
namespace {

struct OneFile : ContentSource {
    std::string name, bytes;
    OneFile(std::string path, std::string content) : name(std::move(path)), bytes(std::move(content)) {}
    std::vector<std::string> List() const override { return {name}; }
    std::optional<std::string> Read(const std::string&) const override { return bytes; }
    std::string DiskPath(const std::string&) const override { return {}; }
};

struct Counting : OneFile {
    using OneFile::OneFile;
    std::optional<std::string> Read(const std::string& path) const override { return ++reads, OneFile::Read(path); }
    mutable int reads = 0;
};

std::string Number(std::size_t value) {
    const auto number = static_cast<std::uint32_t>(value);
    return {reinterpret_cast<const char*>(&number), sizeof number};
}

std::string Binary(std::string json, const std::string& numbers) {
    json.resize((json.size() + 3) / 4 * 4, ' ');
    return "glTF" + Number(2) + Number(28 + json.size() + numbers.size()) + Number(json.size()) + "JSON" + json +
           Number(numbers.size()) + std::string("BIN\0", 4) + numbers;
}

// A triangle, with what a case has different.
std::string Triangle(const std::string& nodes = R"({"mesh":0})", int rows = 3, int offset = 36, int primitives = 1,
                     const std::string& more = "") {
    std::string list;
    for (int i = 0; i < primitives; ++i)
        list += std::string(i ? "," : "") + R"({"attributes":{"POSITION":0},"indices":1})";
    std::string numbers(72, '\0');
    for (unsigned i = 0; i < 3; ++i) numbers[36 + 4 * i] = static_cast<char>(i);
    for (unsigned i = 0; i < 3; ++i) numbers[48 + 4 * i] = static_cast<char>(7 + i);
    return Binary(format(R"({{"asset":{{"version":"2.0"}},"scene":0,"scenes":[{{"nodes":[0]}}],"nodes":[{}],
                   "meshes":[{{"primitives":[{}]}}],"buffers":[{{"byteLength":72}}],
                   "bufferViews":[{{"buffer":0,"byteLength":72}}],
                   "accessors":[{{"bufferView":0,"componentType":5126,"type":"VEC3","count":{}}},
                                {{"bufferView":0,"componentType":5125,"type":"SCALAR","count":3,"byteOffset":{}}}]{}}})",
                         nodes, list, rows, offset, more),
                  numbers);
}

}  // namespace

TEST(Model, RefusesWhatCouldDoHarm) {
    const auto repeat = [](int times, const std::string& text) {
        std::string all;
        for (int i = 0; i < times; ++i) all += text;
        return all;
    };
    const struct {
        const char* what;
        std::string bytes;
        const char* told;  // empty when it is fine
    } cases[] = {
        {"a triangle", Triangle(), ""},
        {"nothing", "", "can't be read"},
        {"a cut head", "glTF", "can't be read"},
        {"a cut file", Triangle().substr(0, 200), "can't be read"},
        {"numbers behind the end", Triangle(R"({"mesh":0})", 7), "end too soon"},
        {"numbers that aren't there", ReplaceAll(Triangle(R"({"mesh":0})", 1'000'000), "5126", "5120"), "of a kind"},
        {"countless numbers", Triangle(R"({"mesh":0})", 2'000'000'000), "too much memory"},
        {"the same numbers countless times", Triangle(R"({"mesh":0})", 3, 36, 9'000) + " ", ""},
        {"a corner that isn't there", Triangle(R"({"mesh":0})", 3, 48), "lacks a corner"},
        {"a mesh that isn't there", Triangle(R"({"mesh":7})"), "can't be read"},
        {"a picture behind the end",
         Triangle("{}", 3, 36, 1,
                  R"(,"images":[{"bufferView":1,"mimeType":"image/png"}],"bufferViews":[{"buffer":0,"byteLength":72},
                     {"buffer":0,"byteLength":2000000000}])"),
         "ends too soon"},
        {"a picture that is there many times",
         Binary(R"({"asset":{"version":"2.0"},"buffers":[{"byteLength":1000000}],
                   "bufferViews":[{"buffer":0,"byteLength":1000000}],"images":[{"bufferView":0,"mimeType":"image/png"})" +
                    repeat(2'000, R"(,{"bufferView":0,"mimeType":"image/png"})") + "]}",
                std::string(1'000'000, ' ')),
         "too much memory"},
        {"a file that is there many times",
         Binary(R"({"asset":{"version":"2.0"},"buffers":[{"byteLength":1000000})" +
                    repeat(2'000, R"(,{"byteLength":1000000})") + "]}",
                std::string(1'000'000, ' ')),
         "copies its bytes"},
        {"countless materials",
         Triangle(R"({"mesh":0})", 3, 36, 1, R"(,"materials":[{})" + repeat(20'000, ",{}") + "]"),
         "too many materials"},
        {"countless nodes", Triangle("{}" + repeat(2'000, ",{}")), "too many nodes"},
        {"a place out of this world", Triangle(R"({"mesh":0,"translation":[0,1e300,0]})"), "far too large"},
        {"a node in itself", Triangle(R"({"children":[0]})"), "hold each other"},
        {"nodes that share others", Triangle(R"({"children":[1,1]},{"children":[2,2]},{})"), "hold each other"},
        {"countless values", Triangle("{}" + repeat(1'000'000, ",{}")), "too many values"},
        {"deep values", Triangle("{}", 3, 36, 1, R"(,"extras":)" + repeat(100'000, "[") + repeat(100'000, "]")),
         "nested too deeply"},
    };
    for (const auto& [what, bytes, told] : cases) {
        SCOPED_TRACE(what);
        const auto file = std::make_shared<OneFile>(what, bytes);
        Content::Mount(file);
        std::optional<ExpectedLog> refused;
        if (*told) refused.emplace(told);
        const Cost cost;
        const auto model = Model::Load(what);
        EXPECT_EQ(model != nullptr, *told == '\0');
        if (model) EXPECT_EQ(model->Materials().size(), 1U) << "drawn parts need one, whatever the file says";
        EXPECT_LT(cost.Megabytes(), 100);
        EXPECT_LT(cost.Seconds(), 1);
        Content::Unmount(file.get());
    }
}

TEST(Model, ReadsAMaterialsFileOnceForAllThatNameIt) {
    std::string materials = R"(,"materials":[{"name":"Grass"})";
    for (int i = 0; i < 20; ++i) materials += R"(,{"name":"Grass"})";
    const auto model = std::make_shared<OneFile>("Pitch.glb", Triangle(R"({"mesh":0})", 3, 36, 1, materials + "]"));
    const auto material = std::make_shared<Counting>("Grass.material", R"(<material shader="Unlit"/>)");
    Content::Mount(model);
    Content::Mount(material);
    EXPECT_EQ(Model::Load("Pitch")->Materials().size(), 1U);
    EXPECT_LE(material->reads, 2);  // by the model, and by the material
    Content::Unmount(model.get());
    Content::Unmount(material.get());
}

TEST(Model, AllShareTheirMemory) {
    constexpr std::size_t Large = 50 << 20;
    std::list<MemoryShare> shares(5);
    for (MemoryShare& share : shares) share.Take(1, Large);
    EXPECT_THROW(MemoryShare().Take(1, Large), std::length_error);
    shares.pop_back();
    EXPECT_NO_THROW(MemoryShare().Take(1, Large));
}

TEST(Material, TriesABrokenPictureOnce) {
    const auto picture = std::make_shared<Counting>("Broken.png", "no picture");
    const auto material = std::make_shared<OneFile>("Old.material", R"(<material aTex="Broken" bTex="Broken"/>)");
    Content::Mount(picture);
    Content::Mount(material);
    const ExpectedLog broken("the picture Broken.png can't be read");
    EXPECT_NE(Material::Load("Old"), nullptr);
    EXPECT_EQ(picture->reads, 1);
    Content::Unmount(picture.get());
    Content::Unmount(material.get());
}

TEST(Material, OneThatCannotBeReadIsPlain) {
    const ExpectedLog missing("the material nowhere is missing");
    EXPECT_EQ(Material::Load("nowhere")->Copy()->GetTexture("_MainTex"), nullptr);

    std::string text = "<material";
    for (int i = 0; i < 20'000; ++i) text += format(" a{}=\"1\"", i);
    const auto file = std::make_shared<OneFile>("Endless.material", text + "/>");
    Content::Mount(file);
    const ExpectedLog tooLong("it has more than"), invalid("is no valid file");
    const Cost cost;
    EXPECT_NE(Material::Load("Endless"), nullptr);
    EXPECT_LT(cost.Seconds(), 0.1);
    Content::Unmount(file.get());
}

}  // namespace engine
