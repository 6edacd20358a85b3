#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/graphics/Atlas.h"

namespace engine {

// A glyph ready to draw: white with alpha, to be coloured by the vertices.
struct Glyph {
    Region region;
    Rect box;  // from the pen on the base line, y up; in page units. Empty for a blank.
};

// A face with others behind it that supply the characters it lacks. Sizes are the height of the em in page units; all
// metrics are in page units and don't depend on the window's size.
class Font {
public:
    // "head", "headPlain", "text", "textPlain", "body", "bodyPlain", "paper" and "paperPlain" are there from the start.
    // An unknown name gives "text" after an error line.
    static Font& Named(std::string_view name);

    bool Has(char32_t character);
    float Advance(char32_t character, float size);
    float Kerning(char32_t left, char32_t right, float size);
    float Ascent(float size);
    float Descent(float size);  // positive
    // Draws the glyph into the atlas at its real size when it isn't there yet. An outline is the same glyph grown by
    // that many page units on every side; draw it first, below the plain one. The reference holds until
    // Atlas::Generation grows.
    const Glyph& GetGlyph(char32_t character, float size, float pixelsPerUnit, float outline = 0);

    ~Font();

private:
    struct Face;
    struct Cache;
    struct Character;
    Font(std::string name, const std::vector<std::string>& files);
    Face* Open(const std::string& file) const;
    Character& Find(char32_t character);

    std::string m_name;
    std::vector<std::string> m_files;  // opened when a character is looked for in them
    Face* m_first = nullptr;
    std::unique_ptr<Cache> m_cache;
};

}  // namespace engine
