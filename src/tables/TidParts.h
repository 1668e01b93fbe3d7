#pragma once

#include <string_view>

// Row keys are words joined by "_". These are the first words of one, still joined: the first two of
// "CH_noa_01_skill_normal" are "CH_noa". A key with fewer words is given whole.
std::string_view FirstParts(std::string_view tid, int count);
