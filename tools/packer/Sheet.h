#pragma once

#include <string>
#include <vector>

#include "tools/packer/Drawing.h"

namespace packer {

// A list of sprites in the format that content/art/sheets/Icons.txt explains. Throws std::runtime_error with file and
// line.
std::vector<Sprite> ReadSheet(const std::string& path);
// A flag in a white frame for every national team, named by its number, and one for each language.
std::vector<Sprite> NationFlags(const std::string& projectFolder);
// The colours of every team as a plain flag, for the stands: addresses below "Resources/Banderas".
std::vector<Sprite> TeamFlags(const std::string& projectFolder);

// In the form that the game reads quickest.
void WritePixels(const std::string& path, engine::Picture picture);
// All sprites one after the other, each packed by itself, so that the game reads only those that it shows:
// "Sheets/NAME.pictures" and "Sheets/NAME.json", which says where each lies.
void WriteSheet(const std::string& projectFolder, const std::string& outputFolder, const std::string& name,
                const std::vector<Sprite>& sprites);

}  // namespace packer
