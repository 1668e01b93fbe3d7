#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"

#include <string>

struct Character_SubOption_TableData;
struct Equipment_SubOption_TableData;

// Names of stats, and how their values are counted and shown.
namespace ExtensionMethod {

std::string ToTableText(Consts::STAT_APPLY stat);
std::string ToTableText(Consts::STAT_APPLY stat, const std::string& value);
std::string ToTableText(Consts::POTENTIAL_OPEN_REWARD reward);
std::string ToIconName(Consts::STAT_APPLY stat);

bool IsMainStat(Consts::STAT_APPLY stat);
// Whether the stat is a number of its own and not a share.
bool IsValue(Consts::STAT_APPLY stat);
Consts::OPT_TYPE GetOptType(Consts::STAT_APPLY stat);
// Whether the stat makes skills cheaper.
bool IsDecreaseMpStat(Consts::STAT_APPLY stat);

// What stands behind an option's value: "%" for shares.
std::string ToOptionString(Consts::OPT_TYPE type);
Consts::StatType ToOptionType(Consts::OPT_TYPE type);
// An option's value as it goes into its stat: two of the types are written in hundredths.
constexpr float ToStatValue(Consts::OPT_TYPE type, float value) {
    return type == Consts::OPT_TYPE::rate || type == Consts::OPT_TYPE::float_value ? value * 0.01f : value;
}

// An option in words. Without a value that is the name of its stat.
std::string GetStatString(const Equipment_SubOption_TableData& row, const std::string& value);
std::string GetStatString(const Character_SubOption_TableData& row, const std::string& value);
// The value of an option for a roll from 0 to 1; further decimals than the first are cut off.
float GetSubOptionValue(const Equipment_SubOption_TableData& row, float roll);
float GetSubOptionValue(const Character_SubOption_TableData& row, float roll);

constexpr float ToSkillMultiplier(int tenThousandths) { return static_cast<float>(tenThousandths) * 0.0001f; }
constexpr float ToPercentFloat(int tenThousandths) { return static_cast<float>(tenThousandths) * 0.01f; }

}  // namespace ExtensionMethod

namespace Util {

constexpr float TenThousandToPercent(float value) { return value * 0.01f; }

}  // namespace Util
