#pragma once

#include <string>

// A new random identifier: 32 lower-case hexadecimal digits in groups of 8, 4, 4, 4 and 12, joined by
// hyphens. It does not draw from the game's own source of chance.
std::string NewGuid();
