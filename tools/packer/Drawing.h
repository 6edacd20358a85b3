#pragma once

#include <string>
#include <vector>

#include "engine/core/Color.h"
#include "engine/graphics/Picture.h"

namespace packer {

// Where pictures are looked for, and what each sprite is made of.
struct Layer {
    std::string source;  // 1f48e, coin, Item_Cup_01, flag-fr, 07 (a shirt number)
    engine::Color color;
    bool colored = false, off = false, flipped = false;
    float scaleX = 1, scaleY = 1, x = 0, y = 0, turn = 0;  // in parts of the sprite; degrees clockwise
};

struct Sprite {
    std::string name;
    int width = 0, height = 0;
    std::vector<Layer> layers;
};

std::string ReadFile(const std::string& path);
// The file behind a layer's source; empty when there is none.
std::string SourceFile(const std::string& projectFolder, const std::string& source);
engine::Picture DrawSvg(const std::string& svg, int width, int height);
engine::Picture Draw(const std::string& projectFolder, const Sprite& sprite);

}  // namespace packer
