#pragma once

#include <string>

// The records of heroes, counted from 0, and the affection that opens them.
namespace HeroRecords {

// A hero that the tables don't describe has none.
int Count(const std::string& heroTid);
// The level of affection that a record needs.
int NeededLevel(const std::string& heroTid, int index);
// With `showAlert` the player is told what is missing. Only the player's own heroes open their records.
bool IsOpen(const std::string& heroTid, int index, bool showAlert);

}  // namespace HeroRecords
