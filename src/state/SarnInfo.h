#pragma once

#include "state/stats/UnitInfo.h"

#include <string>

// A hero of the player, or of somebody else who lends or fights with it.
class SarnInfo : public UnitInfo {
public:
    std::string CostumeTid;      // the costume that it wears; empty: its own clothes
    bool UsedTotal = false;      // has fought in this rotation of the boss raid
    bool SettingHelper = false;  // picked in the choice of helpers
};
