#include <gtest/gtest.h>

#include "engine/storage/BinaryRecord.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Gzip.h"
#include "engine/storage/Json.h"

using engine::Json;

TEST(Json, BothWritersKeepTheOrderAndReadBack) {
    Json json;
    json.Set("AñoActual", 2031).Set("b", true).Set("list", Json::List().Add("x\n\"y\"").Add(0.5F)).Set("none", Json());
    json.Set("empty", Json::List()).Set("b", false).Set("real", 50.0F);
    EXPECT_EQ(json.WriteTexts(), R"({"AñoActual":"2031", "b":"False", "list":[ "x\n\"y\"", "0.5" ], "none":"", )"
                                 R"("empty":[ ], "real":"50"})");
    EXPECT_EQ(json.WriteTyped(),
              R"({"AñoActual":2031,"b":false,"list":["x\n\"y\"",0.5],"none":null,"empty":[],"real":50.0})");
    EXPECT_EQ(Json::ParseOrThrow(json.WriteTyped()).WriteTyped(), json.WriteTyped());
    EXPECT_EQ(Json::ParseOrThrow(json.WriteTexts()).WriteTexts(), json.WriteTexts());
    EXPECT_EQ(Json::ParseOrThrow(Json().Set("no \xFF", "UTF-8 \xE9").WriteTyped())["no \uFFFD"].Text(), "UTF-8 \uFFFD");
}

TEST(Json, ReadsForgivingly) {
    const Json json = Json::ParseOrThrow(
        R"({"n":" -7 ","d":"52.5","c":"52,5","t":"TRUE","f":"false","o":"yes","e":"","u":"\u00e9","l":[1,{"k":2}]})");
    EXPECT_EQ(json["n"].Int(), -7);
    EXPECT_EQ(json["d"].Int(), 0);
    EXPECT_EQ(json["d"].Float(), 52.5F);
    EXPECT_EQ(json["c"].Double(), 52.5);
    EXPECT_TRUE(json["t"].Flag() && json["o"].Flag());
    EXPECT_FALSE(json["f"].Flag() || json["e"].Flag() || json["missing"].Flag());
    EXPECT_EQ(json["u"].Text(), "é");
    EXPECT_EQ(json["l"][1]["k"].Int(), 2);
    EXPECT_EQ(json["missing"]["deeper"][3].Text(), "");
    EXPECT_EQ(json["missing"].Count(), 0);
    EXPECT_EQ(json["missing"].Int(5) + json["missing"].Float(0.5F), 5.5F);
    EXPECT_EQ(json["n"].Int(5) + json["e"].Int(5) + json["d"].Float(5), 45.5F) << "what is there counts";
    EXPECT_TRUE(json.Has("e"));
    EXPECT_FALSE(json.Has("missing"));
    EXPECT_THROW(json["n"].Items(), engine::JsonError);
}

TEST(Json, RefusesWhatIsNoDocument) {
    std::string error;
    for (const std::string text : {"", "{\"a\":1", "{} x", "[1,]", "<html>", "{\"a\":\"\x01\"}"})
        EXPECT_FALSE(Json::Parse(text, &error)) << text;
    std::string values = "[0";
    for (std::size_t i = 0; i < Json::MostValues; ++i) values += ",0";
    for (const auto& [text, reason] : {std::pair{std::string(100'000, '['), "it is nested too deeply"},
                                       {values + "]", "it holds too many values"},
                                       {std::string(Json::Largest + 1, ' '), "it is too long"}}) {
        EXPECT_FALSE(Json::Parse(text, &error));
        EXPECT_EQ(error, reason);
    }
}

TEST(Cipher, KnownAnswers) {
    const std::string key = "0123456789abcdef0123456789abcdef";
    EXPECT_EQ(engine::Base64Encode(engine::AesEncrypt("", key)).size(), 24U);
    EXPECT_EQ(engine::AesEncrypt("sixteen letters!", key).size(), 32U);
    EXPECT_EQ(engine::AesDecrypt(engine::AesEncrypt("sixteen letters!", key), key), "sixteen letters!");
    EXPECT_FALSE(engine::AesDecrypt("no whole block", key));
    EXPECT_FALSE(engine::AesDecrypt(engine::AesEncrypt("text", key), std::string(32, '1')));
    EXPECT_EQ(engine::Md5Hex("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(engine::Sha256Hex("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(Base64, SkipsWhiteSpaceAndRefusesTheRest) {
    for (const std::string text : {"", "f", "fo", "foo", "foob"})
        EXPECT_EQ(engine::Base64Decode(engine::Base64Encode(text)), text);
    EXPECT_EQ(engine::Base64Decode(" Zm9v\r\nYg==\n"), "foob");
    for (const char* wrong : {"Zm9", "Zm9v{", "Zm9v----", "Z===", "Zg==Zg==", "=Zm9"})
        EXPECT_FALSE(engine::Base64Decode(wrong)) << wrong;
}

TEST(Gzip, UnpacksWhatItPackedAndNothingElse) {
    const std::string text(100'000, 'x');
    const std::string packed = engine::Gzip(text, 9);
    EXPECT_EQ(engine::Gunzip(packed, 100'000), text);
    EXPECT_EQ(engine::Gunzip(engine::Gzip("", 1), 100), "");
    EXPECT_FALSE(engine::Gunzip(packed.substr(0, packed.size() - 9), 100'000));
    EXPECT_FALSE(engine::Gunzip(packed, 99'999));
    EXPECT_FALSE(engine::Gunzip("no gzip", 100));
}

namespace {

struct Pack : engine::Record {
    std::string id;
    bool isNew = false;
    void DescribeMembers(engine::RecordMembers& members) override {
        members.Add("id", id);
        members.Add("isNew", isNew);
    }
};
struct Offers : engine::Record {
    int version = 7;
    std::vector<Pack> packs;
    engine::DateTime date;
    float extra = 5;  // added by a later version of the game
    bool hasExtra = true;
    bool wasRead = false;
    void DescribeMembers(engine::RecordMembers& members) override {
        members.Add("version", version);
        members.Add("packs", packs);
        members.Add("date", date);
        if (hasExtra) members.Add("extra", extra);
    }
    void OnRead() override { wasRead = true; }
};
Offers Example() {
    Offers offers;
    offers.packs.resize(2);
    offers.packs[1].id = "gold";
    offers.packs[1].isNew = true;
    offers.date = engine::DateTime::Of(2031, 8, 1, 12, 30);
    return offers;
}

}  // namespace

TEST(BinaryRecord, ComesBackAlsoFromOlderForms) {
    Offers old = Example();
    old.hasExtra = false;
    Offers read;
    ASSERT_TRUE(engine::ReadBinary(engine::WriteBinary(&old), read));
    EXPECT_EQ(read.version, 7);
    EXPECT_EQ(read.packs.at(1).id, "gold");
    EXPECT_TRUE(read.packs[1].isNew);
    EXPECT_EQ(read.date, old.date);
    EXPECT_EQ(read.extra, 0);
    EXPECT_TRUE(read.wasRead);

    const Offers current = Example();
    const std::string bytes = engine::WriteBinary(&current);
    EXPECT_THROW(engine::ReadBinary(bytes, old), std::exception);  // more members than the record has
    for (std::size_t size = 0; size < bytes.size(); ++size)
        EXPECT_THROW(engine::ReadBinary(bytes.substr(0, size), read), std::exception) << size;
    EXPECT_FALSE(engine::ReadBinary(engine::WriteBinary(nullptr), read));
}

TEST(BinaryRecord, KeepsItsLayout) {
    struct Packs : engine::Record {
        int version = 1;
        bool premium = true;
        std::vector<std::string> owned{"A"}, expired;
        engine::DateTime start{1};
        void DescribeMembers(engine::RecordMembers& members) override {
            members.Add("Version", version);
            members.Add("PremiumUser", premium);
            members.Add("Owned", owned);
            members.Add("Expired", expired);
            members.AddUtc("Start", start);
        }
    } packs;
    const unsigned char expected[] = {5, 1, 0,   0, 0, 1, 1, 0, 0, 0, 0xFE, 0xFF, 0xFF, 0xFF, 1,   0,
                                      0, 0, 'A', 0, 0, 0, 0, 1, 0, 0, 0,    0,    0,    0,    0x40};
    EXPECT_EQ(engine::WriteBinary(&packs), std::string(reinterpret_cast<const char*>(expected), sizeof expected));
}

TEST(BinaryRecord, HasAJsonFormToo) {
    const Offers offers = Example();
    const std::string text = engine::WriteJson(offers).WriteTyped();
    EXPECT_EQ(text, R"({"version":7,"packs":[{"id":"","isNew":false},{"id":"gold","isNew":true}],)"
                    R"("date":"08/01/2031 12:30:00.000","extra":5.0})");
    Offers read;
    engine::ReadJson(Json::ParseOrThrow(text), read);
    EXPECT_EQ(engine::WriteJson(read).WriteTyped(), text);
}
