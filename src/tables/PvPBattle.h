#pragma once

// Whether a PvP battle runs. Skills, hits and stages have PvP variants, and the tables choose at each call.
// The game manager knows the battle and gives the answer; without one there is no battle.
bool IsPvPBattle();

using PvPBattleTest = bool (*)();
void SetPvPBattleTest(PvPBattleTest test);
