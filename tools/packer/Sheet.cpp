#include "tools/packer/Sheet.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "engine/core/Text.h"
#include "engine/graphics/Channels.h"
#include "engine/storage/Json.h"

namespace packer {
namespace {

std::vector<std::string> Words(std::string_view text) {
    std::vector<std::string> words = engine::Split(text, ' ');
    std::erase(words, "");
    return words;
}

// The shape is the sprite's height as a part of its width.
Layer ReadLayer(std::string_view text, float shape) {
    const std::vector<std::string> words = Words(text);
    if (words.empty()) throw std::runtime_error("an empty layer");
    Layer layer{.source = words[0]};
    std::size_t next = 1;
    const auto number = [&] {
        if (next >= words.size()) throw std::runtime_error("a number is missing at the end");
        const float value = engine::ToFloat(words[next], NAN);
        if (std::isnan(value)) throw std::runtime_error(fmt::format("\"{}\" is no number", words[next]));
        ++next;
        return value;
    };
    while (next < words.size()) {
        const std::string& word = words[next++];
        if (word == "off")
            layer.off = true;
        else if (word == "flip")
            layer.flipped = true;
        else if (word == "scale")
            layer.scaleX = layer.scaleY = number();
        else if (word == "tall")
            layer.scaleY = number(), layer.scaleX = layer.scaleY * shape;
        else if (word == "turn")
            layer.turn = number();
        else if (word == "at")
            layer.x = number(), layer.y = number();
        else if (const std::optional<engine::Color> color = engine::Color::Parse(word))
            layer.color = *color, layer.colored = true;
        else
            throw std::runtime_error(fmt::format("\"{}\" means nothing here", word));
    }
    return layer;
}

// Rows of a comma-separated table without its header.
std::vector<std::vector<std::string>> ReadTable(const std::string& path) {
    std::ifstream file(path);
    std::vector<std::vector<std::string>> rows;
    std::string line;
    std::getline(file, line);
    while (std::getline(file, line)) rows.push_back(engine::Split(line, ','));
    return rows;
}

Layer Plate(const std::string& color, float scaleX = 1, float scaleY = 1, float x = 0, float y = 0) {
    return {.source = "white",
            .color = engine::Color::Parse(color).value_or(engine::White),
            .colored = true,
            .scaleX = scaleX,
            .scaleY = scaleY,
            .x = x,
            .y = y};
}

}  // namespace

std::vector<Sprite> ReadSheet(const std::string& path) {
    std::ifstream file(path);
    std::vector<Sprite> sprites;
    int width = 160, height = 160, lineNumber = 0;
    for (std::string line; std::getline(file, line);) {
        ++lineNumber;
        const std::string_view text = engine::Trim(line);
        if (text.empty() || text.starts_with('#')) continue;
        try {
            if (text.starts_with("size ")) {
                const std::vector<std::string> words = Words(text);
                width = engine::ToInt(words.at(1));
                height = engine::ToInt(words.back());
                continue;
            }
            const std::size_t equals = text.find(" = ");
            Sprite sprite{std::string(text.substr(0, equals)), width, height, {}};
            for (const std::string& layer : engine::Split(equals == text.npos ? text : text.substr(equals + 3), ';'))
                sprite.layers.push_back(ReadLayer(layer, float(height) / float(width)));
            sprites.push_back(std::move(sprite));
        } catch (const std::exception& error) {
            throw std::runtime_error(fmt::format("{}:{}: {}", path, lineNumber, error.what()));
        }
    }
    return sprites;
}

std::vector<Sprite> NationFlags(const std::string& projectFolder) {
    std::vector<Sprite> sprites;
    const auto add = [&](const std::string& name, const std::string& country) {
        const Layer flag{.source = "flag-" + engine::ToLowerAscii(country), .scaleX = 0.92F, .scaleY = 0.9F};
        sprites.push_back({name, 128, 96, {Plate("#FFFFFF"), flag}});
    };
    for (const auto& row : ReadTable(projectFolder + "/content/Assets/ArtRes/GameRes/data/world/Nations.csv"))
        if (row.size() > 14) add(row[0], row[14]);
    add("English", "gb");
    return sprites;
}

std::vector<Sprite> TeamFlags(const std::string& projectFolder) {
    std::vector<Sprite> sprites;
    const std::string folder = projectFolder + "/content/Assets/ArtRes/GameRes/data/world/";
    for (const char* table : {"Nations.csv", "Clubs.csv", "ClubsChallenges.csv"})
        for (const auto& row : ReadTable(folder + table)) {
            if (row.size() < 12) continue;
            const std::string address = "Resources/Banderas/" + row[0];
            if (std::strcmp(table, "Nations.csv") == 0) {
                sprites.push_back({address, 64, 48, {{.source = "flag-" + engine::ToLowerAscii(row[14])}}});
                continue;
            }
            // Home colour with a band of its trim: upright, level or in the middle, by the team's number.
            const int design = engine::ToInt(row[0]) % 3;
            Layer band = Plate(row[8], design == 0 ? 0.34F : 1, design == 0 ? 1 : 0.34F, 0, design == 1 ? 0.33F : 0);
            sprites.push_back({address, 64, 48, {Plate(row[7]), band}});
        }
    return sprites;
}

void WritePixels(const std::string& path, engine::Picture picture) {
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    std::ofstream file(path, std::ios::binary);
    file << engine::Channels::Fewest(std::move(picture)).Pack();
    if (!file.flush()) throw std::runtime_error(path + " can't be written");
}

void WriteSheet(const std::string& projectFolder, const std::string& outputFolder, const std::string& name,
                const std::vector<Sprite>& sprites) {
    const std::string address = "Sheets/" + name;
    std::filesystem::create_directories(outputFolder + "/Sheets");
    std::ofstream pictures(outputFolder + "/" + address + ".pictures", std::ios::binary);
    engine::Json places = engine::Json::Object();
    long long start = 0;
    for (const Sprite& sprite : sprites) {
        const std::string packed = engine::Channels::Fewest(Draw(projectFolder, sprite)).Pack();
        pictures << packed;
        const auto length = static_cast<long long>(packed.size());
        places.Set(sprite.name, engine::Json::Object().Set("bytes", engine::Json::List().Add(start).Add(length)));
        start += length;
    }
    if (!pictures.flush()) throw std::runtime_error(address + ".pictures can't be written");
    engine::Json document = engine::Json::Object();
    document.Set("pictures", address + ".pictures").Set("scale", 1).Set("sprites", std::move(places));
    std::ofstream(outputFolder + "/" + address + ".json") << document.WriteTyped() << '\n';
}

}  // namespace packer
