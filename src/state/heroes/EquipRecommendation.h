#pragma once

#include "state/heroes/SarnInfo.h"

#include <string>
#include <vector>

// Picks for each slot of a hero one of the pieces that no other hero, and no other preset, wears. It
// completes the wanted sets in their order where it can without much weaker pieces, and fills what is left
// with the best single ones.
SarnInfo::Equipments RecommendEquipment(const SarnInfo& hero, const std::vector<std::string>& wantedSets);
