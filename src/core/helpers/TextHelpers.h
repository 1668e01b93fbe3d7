#pragma once

#include "core/Consts.h"
#include "engine/base/Format.h"

#include <string>
#include <string_view>

// The text of a text id in the player's language, with the arguments in its places.
std::string ToTableArgs(std::string_view textTid, const FormatArguments& arguments);
// The name of a stat in the player's language.
std::string ToTableText(Consts::STAT_APPLY stat);
// What stands behind an option's value: "%" for shares.
std::string ToOptionString(Consts::OPT_TYPE type);
