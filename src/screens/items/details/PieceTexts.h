#pragma once

#include "engine/base/Ref.h"

#include <optional>
#include <string>
#include <vector>

class EquipInfo;
class ItemStatText;

// What is said of a piece of equipment or an infinity pack, wherever its details stand.
namespace PieceTexts {

std::string NameOf(const EquipInfo& piece);
// "+7".
std::string LevelOf(const EquipInfo& piece);

// How many pieces of a set a hero wears; none for a hero that the player doesn't have.
int CountOfSet(const std::string& heroTid, int set);
// How many pieces a set needs to work.
int NeededOfSet();

// Fills a line for each stat that its awakenings have added, and hides the others. False when there is none.
bool ShowTierStats(const std::vector<Ref<ItemStatText>>& lines, const EquipInfo& piece);

// What the piece gives the hero that it is engraved to; empty when that is nothing.
std::string EngravingOf(const EquipInfo& piece);

struct Pack {
    std::string effect;  // at its level
    std::string steps;   // a line for each step of ten levels, grey until it is reached
};
// None for equipment, and for a level that the tables don't have.
std::optional<Pack> OfPack(const EquipInfo& piece);

}  // namespace PieceTexts
