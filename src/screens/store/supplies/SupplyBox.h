#pragma once

#include "core/consts/Content.h"

#include <string>

class SupplyData;

// What the lobby's button and the pop-up ask about the player's box of supplies.
namespace SupplyBox {

// The box, or none before there is one, and the content that fills it.
const SupplyData* Find();
Consts::CONTENTS_TYPE_ID Content();
// The fills that it holds, and has room for.
int Fills();
int Room();
bool IsFull();
// How full it is: 3 of 8 fills are "38%".
std::string Percent();
// Whether the server has a fill that it would give now.
bool IsDue();
// Seconds until the next fill comes due, rounded up.
float SecondsToNextFill();
// The player's clan, which adds to the supplies; empty without one.
std::string ClanId();

}  // namespace SupplyBox
