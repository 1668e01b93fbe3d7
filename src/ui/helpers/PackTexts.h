#pragma once

#include "core/consts/Combat.h"

#include <string>

class EquipInfo;
struct InfinityPack_Option_TableData;

// What an infinity pack does at a level of reinforcement, as the player reads it.
//
// Packs of the first four types strike by themselves and have three lines; all others raise one stat.
namespace PackTexts {

enum class Line { Damage, Probability, Cooldown };

bool Strikes(const EquipInfo& pack);
const InfinityPack_Option_TableData* OptionAt(const EquipInfo& pack, int level);
// Of a pack that strikes, in hundredths of a percent.
float DamageAt(const EquipInfo& pack, int level);
std::string LineAt(const EquipInfo& pack, int level, Line line);
// Of a pack that raises a stat.
Consts::STAT_APPLY StatOf(const EquipInfo& pack, int level);
std::string StatAt(const EquipInfo& pack, int level);
// What the pack gains at level 10, 20 or 30, grey until it is there. With a level above 0 to compare, it also
// says what the pack's next strike would be worth. Empty for packs that gain nothing.
std::string EnhancementAt(const EquipInfo& pack, int step, int level);

}  // namespace PackTexts
