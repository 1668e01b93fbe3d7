/*
 * Passes the question on to the function set last, at each call; with none set, or null, the
 * answer is false.
 */
#include "tables/PvPBattle.h"

namespace {
PvPBattleTest test = nullptr;
}

bool IsPvPBattle() { return test && test(); }

void SetPvPBattleTest(PvPBattleTest newTest) { test = newTest; }
