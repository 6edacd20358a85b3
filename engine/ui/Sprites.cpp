#include "engine/ui/Sprites.h"

#include <fstream>
#include <map>
#include <optional>
#include <string>

#include "engine/core/Log.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Content.h"
#include "engine/storage/Json.h"

namespace engine {
namespace {

struct Source {
    std::string file;
    std::size_t start = 0, length = 0;  // in a sheet's file; no length: the file is its own
    float scale = 1;
    Vector4 borders;
    bool isBroken = false;  // said once
    Atlas::Ticket ticket;
    SpriteImage image;
};

struct Store {
    std::map<std::string, Source, std::less<>> sources;
    bool isRead = false;
};

Store& All() {
    static Store store;
    return store;
}

std::string NameOf(std::string_view path) {
    const std::size_t start = path.rfind('/') + 1, end = path.rfind('.');
    return std::string(path.substr(start, end - start));
}

void ReadSheet(const std::string& path) {
    const std::optional<std::string> text = Content::Read(path);
    std::string error = "can't be read";
    const std::optional<Json> json = text ? Json::Parse(*text, &error) : std::nullopt;
    if (!json) {
        LogError("{}: {}", Content::DiskPath(path), error);
        return;
    }
    const std::string sheetName = NameOf(path);
    const float scale = (*json)["scale"].Float(1);
    const Json& sprites = (*json)["sprites"];
    for (int i = 0; i < sprites.Count(); ++i) {
        const Json& sprite = sprites[i];
        const Json& borders = sprite["borders"];
        Source source;
        source.file = (*json)["pictures"].Text();
        source.start = static_cast<std::size_t>(sprite["bytes"][0].Long());
        source.length = static_cast<std::size_t>(sprite["bytes"][1].Long());
        source.scale = scale;
        source.borders = {borders[0].Float(), borders[1].Float(), borders[2].Float(), borders[3].Float()};
        const std::string& name = sprites.Names()[static_cast<std::size_t>(i)];
        All().sources[sheetName + "/" + name] = source;
        All().sources.try_emplace(name, source);
    }
}

// What a loose shape keeps when it is stretched stands in a small table beside the shapes.
std::map<std::string, Vector4> ReadBorders() {
    std::map<std::string, Vector4> borders;
    const std::optional<std::string> text = Content::Read("Theme/Shapes/Borders", {".json"});
    const std::optional<Json> json = text ? Json::Parse(*text) : std::nullopt;
    if (!json) return borders;
    for (int i = 0; i < json->Count(); ++i) {
        const Json& sides = (*json)[i];
        borders[json->Names()[static_cast<std::size_t>(i)]] = {sides[0].Float(), sides[1].Float(), sides[2].Float(),
                                                               sides[3].Float()};
    }
    return borders;
}

// One that is drawn already comes first in the list.
void ReadShapes() {
    const std::map<std::string, Vector4> borders = ReadBorders();
    for (const std::string& path : Content::List("Theme/Shapes/")) {
        if (path.ends_with(".json")) continue;
        Source source;
        source.file = path;
        source.scale = Sprites::ShapeScale;
        const std::string name = NameOf(path);
        if (const auto found = borders.find(name); found != borders.end()) source.borders = found->second;
        All().sources.try_emplace(name, source);
    }
}

void Read() {
    All().isRead = true;
    for (const std::string& path : Content::List("Sheets/"))
        if (path.ends_with(".json")) ReadSheet(path);
    ReadShapes();
}

std::optional<Channels> PixelsOf(const Source& source) {
    if (source.length == 0) return Channels::Load(source.file, source.scale);
    // Sheets belong to the program, so they lie in no package.
    static std::string bytes;  // keeps its room for the next
    bytes.resize(source.length);
    std::ifstream sheet(Content::DiskPath(source.file), std::ios::binary);
    sheet.seekg(static_cast<std::streamoff>(source.start)).read(bytes.data(), std::ssize(bytes));
    std::optional<Channels> pixels = sheet ? Channels::Decode(bytes) : std::nullopt;
    if (!pixels) LogError("the sprites of \"{}\" can't be read", source.file);
    return pixels;
}

const bool s_checked = [] {
    FieldList::SetChecker(NameKind::Picture, &Sprites::Has);
    return Runtime::AddResetWork([] { All() = {}; });  // the next start may have other content
}();

}  // namespace

bool Sprites::Has(std::string_view name) {
    if (!All().isRead) Read();
    return All().sources.contains(name);
}

const SpriteImage* Sprites::Find(std::string_view name) {
    if (!Has(name)) return nullptr;
    Source& source = All().sources.find(name)->second;
    if (source.ticket.IsVoid()) {
        if (source.isBroken) return nullptr;
        std::optional<Channels> pixels = PixelsOf(source);
        source.isBroken = !pixels;
        if (!pixels) return nullptr;
        source.image.size = Vector2{float(pixels->width), float(pixels->height)} / source.scale;
        source.image.borders = source.borders;
        source.ticket = Atlas::Add(std::move(*pixels), [key = std::string(name)] {
            return Has(key) ? PixelsOf(All().sources.find(key)->second) : std::nullopt;
        });
    }
    source.image.region = *source.ticket.Use();
    return &source.image;
}

}  // namespace engine
