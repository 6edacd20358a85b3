#pragma once

#include <string>

// Plays seasons in the strongest league of every continent and tells how believable they look.
std::string Report(unsigned seed, int seasons);
