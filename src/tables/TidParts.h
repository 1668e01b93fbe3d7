#pragma once

#include <string>
#include <string_view>

// Row keys are words joined by "_". These are the first words of one, still joined: the first two of
// "CH_noa_01_skill_normal" are "CH_noa". A key with fewer words is given whole.
std::string_view FirstParts(std::string_view tid, int count);

// The unit under whose key the skills of a hero or monster stand. Variants without a number of their own,
// such as "CH_noa_event", use those of the first form: "CH_noa_01".
std::string FiexdSkillName(std::string_view unitKey);

// One word of a key, counted from 0; empty past the last.
std::string_view TidPart(std::string_view tid, int index);
