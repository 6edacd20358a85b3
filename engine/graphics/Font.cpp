#include "engine/graphics/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_GLYPH_H
#include FT_STROKER_H
#include <hb.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/storage/Files.h"

namespace engine {
namespace {

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// Where the system keeps a font file of this name; empty when it has none.
std::string SystemPath(const std::string& fileName) {
    static const std::map<std::string, std::string> paths = [] {
        std::map<std::string, std::string> found;
        for (const std::string& path : Files::List("/usr/share/fonts", true))
            found.emplace(path.substr(path.rfind('/') + 1), path);
        return found;
    }();
    const auto found = paths.find(fileName);
    return found == paths.end() ? std::string() : found->second;
}

struct Definition {
    std::vector<std::string> files;
    std::unique_ptr<Font> font;
};

std::map<std::string, Definition, std::less<>>& Definitions() {
    static std::map<std::string, Definition, std::less<>> definitions = [] {
        const std::string bold = "NotoSansCJK-Bold.ttc#2", regular = "NotoSansCJK-Regular.ttc#2";
        const std::string oblique = "SmileySans-Oblique.ttf", paper = "NotoSerifCJK-Bold.ttc#2";
        std::map<std::string, Definition, std::less<>> made;
        made["head"].files = {"RobotoCondensed-BoldItalic.ttf", oblique, bold};
        made["headPlain"].files = {"RobotoCondensed-MediumItalic.ttf", oblique, regular};
        made["text"].files = {"RobotoCondensed-Bold.ttf", bold};
        made["textPlain"].files = {"RobotoCondensed-Medium.ttf", regular};
        made["body"].files = {"Roboto-Medium.ttf", regular};
        made["bodyPlain"].files = {"Roboto-Regular.ttf", regular};
        made["paper"].files = {"RobotoSlab-Bold.otf", paper, bold};
        made["paperPlain"].files = {"RobotoSlab-Regular.otf", paper, bold};
        return made;
    }();
    return definitions;
}

}  // namespace

struct Font::Face {
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;  // for kerning
    float unitsPerEm = 1000;

    explicit Face(const std::string& file) {
        const std::size_t mark = file.find('#');
        const std::string name = file.substr(0, mark);
        const int index = mark == std::string::npos ? 0 : std::atoi(file.c_str() + mark + 1);
        if (const std::string path = SystemPath(name); !path.empty()) {
            FT_New_Face(Library(), path.c_str(), index, &face);
            hb_blob_t* blob = hb_blob_create_from_file(path.c_str());
            hb_face_t* shape = hb_face_create(blob, unsigned(index));
            shaper = hb_font_create(shape);
            hb_face_destroy(shape);
            hb_blob_destroy(blob);
        }
        if (face) unitsPerEm = face->units_per_EM;
    }
    ~Face() {
        hb_font_destroy(shaper);
        if (face) FT_Done_Face(face);
    }
    int ShapedWidth(const char32_t* characters, int count) const {
        hb_buffer_t* buffer = hb_buffer_create();
        hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(characters), count, 0, count);
        hb_buffer_guess_segment_properties(buffer);
        const hb_feature_t noLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, 0, unsigned(-1)};
        hb_shape(shaper, buffer, &noLigatures, 1);
        unsigned glyphs = 0;
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &glyphs);
        int width = 0;
        for (unsigned i = 0; i < glyphs; ++i) width += places[i].x_advance;
        hb_buffer_destroy(buffer);
        return width;
    }
};

struct Font::Character {
    Face* face = nullptr;
    unsigned glyph = 0;
    float advance = 0;  // parts of the em
};

struct Font::Cache {
    struct GlyphKey {
        char32_t character;
        int pixels, outline;  // in quarter pixels
        bool operator==(const GlyphKey&) const = default;
    };
    struct Hash {
        std::size_t operator()(const GlyphKey& key) const {
            return (std::size_t(key.character) * 0x9E3779B1U) ^ (std::size_t(key.pixels) << 32) ^
                   (std::size_t(key.outline) << 20);
        }
    };
    // What lies in the atlas, in pixels; the box in page units depends on the asking scale too.
    struct Entry {
        Glyph glyph;
        Atlas::Ticket ticket;  // void for a blank
        float pixelsPerUnit = 0;
        float left = 0, bottom = 0, width = 0, height = 0;
    };
    std::unordered_map<char32_t, Character> characters;
    std::unordered_map<std::uint64_t, float> kerning;
    std::unordered_map<GlyphKey, Entry, Hash> glyphs;
    int generation = 0;
};

Font::Font(std::string name, const std::vector<std::string>& files)
    : m_name(std::move(name)), m_files(files), m_cache(std::make_unique<Cache>()) {
    for (const std::string& file : m_files)
        if (!m_first) m_first = Open(file);
}
Font::~Font() = default;

// The large faces stand behind several fonts, and most players never need them.
Font::Face* Font::Open(const std::string& file) const {
    static std::map<std::string, Face> faces;
    const auto [place, added] = faces.try_emplace(file, file);
    if (place->second.face) return &place->second;
    if (added) LogWarning("the font {} lacks its file {}", m_name, file);
    return nullptr;
}

Font& Font::Named(std::string_view name) {
    auto found = Definitions().find(name);
    if (found == Definitions().end()) {
        LogError("there is no font {}", name);
        found = Definitions().find("text");
    }
    Definition& definition = found->second;
    if (!definition.font) definition.font.reset(new Font(found->first, definition.files));
    return *definition.font;
}

Font::Character& Font::Find(char32_t character) {
    const auto [place, added] = m_cache->characters.try_emplace(character);
    Character& found = place->second;
    if (!added || !m_first) return found;
    found.face = m_first;
    for (const std::string& file : m_files) {
        Face* face = Open(file);
        if (const unsigned glyph = face ? FT_Get_Char_Index(face->face, character) : 0) {
            found.face = face;
            found.glyph = glyph;
            break;
        }
    }
    FT_Fixed advance = 0;
    FT_Get_Advance(found.face->face, found.glyph, FT_LOAD_NO_SCALE, &advance);
    found.advance = static_cast<float>(advance) / found.face->unitsPerEm;
    return found;
}

bool Font::Has(char32_t character) { return Find(character).glyph != 0; }
float Font::Advance(char32_t character, float size) { return Find(character).advance * size; }

float Font::Kerning(char32_t left, char32_t right, float size) {
    const auto [place, added] = m_cache->kerning.try_emplace(std::uint64_t(left) << 32 | right, 0.0F);
    if (added) {
        const Character &first = Find(left), &second = Find(right);
        if (first.face && first.face == second.face && first.face->shaper && left > ' ' && right > ' ') {
            const char32_t both[2] = {left, right};
            const Face& face = *first.face;
            place->second = static_cast<float>(face.ShapedWidth(both, 2) - face.ShapedWidth(both, 1) -
                                               face.ShapedWidth(both + 1, 1)) /
                            face.unitsPerEm;
        }
    }
    return place->second * size;
}

float Font::Ascent(float size) {
    return m_first ? static_cast<float>(m_first->face->ascender) / m_first->unitsPerEm * size : 0;
}
float Font::Descent(float size) {
    return m_first ? -static_cast<float>(m_first->face->descender) / m_first->unitsPerEm * size : 0;
}

namespace {

// The glyph's picture and where its lower left corner lies from the pen, in pixels. White, with a clear rim of a pixel,
// so that edges stay soft when it lies between pixels.
Channels DrawGlyph(FT_Face face, unsigned index, int quarterPixels, int quarterOutline, float& left, float& bottom) {
    FT_Set_Char_Size(face, 0, FT_F26Dot6(quarterPixels) * 16, 72, 72);
    FT_Glyph glyph = nullptr;
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) || FT_Get_Glyph(face->glyph, &glyph))
        return {};
    if (quarterOutline > 0 && glyph->format == FT_GLYPH_FORMAT_OUTLINE) {
        FT_Stroker stroker = nullptr;
        FT_Stroker_New(Library(), &stroker);
        FT_Stroker_Set(stroker, FT_Fixed(quarterOutline) * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, stroker, 0, 1);
        FT_Stroker_Done(stroker);
    }
    Channels picture{.count = 1, .from = {Channels::Full, Channels::Full, Channels::Full, 0}};
    const auto* drawn = reinterpret_cast<const FT_BitmapGlyphRec*>(
        FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, 1) ? nullptr : glyph);
    if (drawn && drawn->bitmap.pixel_mode == FT_PIXEL_MODE_GRAY && drawn->bitmap.width > 0 && drawn->bitmap.rows > 0) {
        const FT_Bitmap& bitmap = drawn->bitmap;
        picture.width = int(bitmap.width) + 2;
        picture.height = int(bitmap.rows) + 2;
        picture.bytes.assign(std::size_t(picture.width) * std::size_t(picture.height), 0);
        for (int y = 1; y < picture.height - 1; ++y)
            std::copy_n(bitmap.buffer + std::ptrdiff_t(y - 1) * bitmap.pitch, bitmap.width,
                        picture.bytes.begin() + std::ptrdiff_t(y) * picture.width + 1);
        left = static_cast<float>(drawn->left - 1);
        bottom = static_cast<float>(drawn->top + 1 - picture.height);
    }
    FT_Done_Glyph(glyph);
    return picture;
}

}  // namespace

const Glyph& Font::GetGlyph(char32_t character, float size, float pixelsPerUnit, float outline) {
    if (m_cache->generation != Atlas::Generation()) {
        m_cache->generation = Atlas::Generation();
        std::erase_if(m_cache->glyphs, [](const auto& known) { return known.second.ticket.IsVoid(); });
    }
    const auto quarters = [&](float length) { return int(std::lround(length * pixelsPerUnit * 4)); };
    constexpr int MostPixels = 4096;  // quarters, as the cache counts them
    const Cache::GlyphKey key{character, std::clamp(quarters(size), 4, MostPixels),
                              outline > 0 ? std::clamp(quarters(outline), 1, MostPixels / 8) : 0};
    const auto [place, added] = m_cache->glyphs.try_emplace(key);
    Cache::Entry& entry = place->second;
    if (added) {
        const Character& found = Find(character);
        Channels picture;
        if (found.face)
            picture = DrawGlyph(found.face->face, found.glyph, key.pixels, key.outline, entry.left, entry.bottom);
        entry.width = static_cast<float>(picture.width);
        entry.height = static_cast<float>(picture.height);
        if (picture.width > 0) entry.ticket = Atlas::Add(std::move(picture));
    }
    if (const Region* region = entry.ticket.Use()) entry.glyph.region = *region;
    if (entry.pixelsPerUnit != pixelsPerUnit) {
        entry.pixelsPerUnit = pixelsPerUnit;
        const float scale = 1 / pixelsPerUnit;
        entry.glyph.box = {entry.left * scale, entry.bottom * scale, entry.width * scale, entry.height * scale};
    }
    return entry.glyph;
}

}  // namespace engine
