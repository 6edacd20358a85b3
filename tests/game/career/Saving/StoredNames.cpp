#include "tests/game/career/Saving/StoredNames.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <map>

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/career/Competitions/DataManager.h"
#include "game/system/Saving/Encryption.h"

namespace {

using engine::Files;
using engine::Json;

// Each kind of object with its names, and whether every one has that name.
using Names = std::map<std::string, bool>;
using Kinds = std::map<std::string, Names>;

// Takes the names of one more object, or of many.
void Join(Kinds& kinds, const std::string& kind, const Names& names) {
    const auto [place, isFirst] = kinds.try_emplace(kind);
    for (auto& [name, isAlways] : place->second) isAlways = isAlways && names.contains(name);
    for (const auto& [name, isAlways] : names) {
        bool& always = place->second.try_emplace(name, isFirst).first->second;
        always = always && isAlways;
    }
}

std::string WithoutNumbers(const std::string& name) {
    std::string text;
    for (const char sign : name) {
        const bool isDigit = sign >= '0' && sign <= '9';
        if (!isDigit || !text.ends_with('#')) text += isDigit ? '#' : sign;
    }
    return text;
}

void Walk(const Json& json, const std::string& kind, Kinds& kinds) {
    if (json.Text().starts_with('{')) Walk(Json::Parse(json.Text()).value_or(Json()), kind, kinds);
    if (json.IsList())
        for (const Json& item : json.Items()) Walk(item, kind, kinds);
    if (!json.IsObject()) return;
    Names names;
    for (int i = 0; i < json.Count(); ++i) {
        const std::string name = WithoutNumbers(json.Names()[static_cast<std::size_t>(i)]);
        names[name + (json[i].IsList() ? "[]" : json[i].IsObject() ? "{}" : "")] = true;
        Walk(json[i], kind + "." + name, kinds);
    }
    Join(kinds, kind, names);
}

Kinds ReadFiles(const std::string& folder) {
    Kinds kinds;
    std::vector<std::string> paths;
    for (const char* part : {"", "/0", "/services", "/services/store"})
        for (std::string& path : Files::List(folder + part)) paths.push_back(std::move(path));
    for (const std::string& path : paths) {
        const std::string file = path.substr(path.rfind('/') + 1);
        if (file.contains("bkp")) continue;
        try {
            std::string text = kickvane::Encryption::Decrypt(Files::Read(path).value_or(""));
            if (text.starts_with("H4sI")) text = kickvane::DataManager::DecompressSaveText(text);
            const Json json = Json::ParseOrThrow(text);
            if (path.contains("/0/"))
                EXPECT_FALSE(text.contains(R"({\")")) << path << " keeps a document as a text, which outgrows its file";
            Walk(json, file.substr(0, file.find('.')), kinds);
        } catch (const std::exception&) {  // no document, or one that a test has damaged
        }
    }
    return kinds;
}

}  // namespace

void StoredNames::Note(const std::string& folder) {
    const char* notes = std::getenv("KICKVANE_STORED_NAMES");
    if (!notes) return;
    std::ofstream file(engine::format("{}/{}", notes, getpid()), std::ios::app);
    for (const auto& [kind, names] : ReadFiles(folder)) {
        file << kind << "\n";
        for (const auto& [name, isAlways] : names) file << "  " << name << (isAlways ? "\n" : "?\n");
    }
}
