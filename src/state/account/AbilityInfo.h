#pragma once

#include "core/consts/Character.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"
#include "tables/content/User_Ability_Table.h"

#include <string>
#include <string_view>
#include <vector>

// What one node of the ability tree gives.
struct UserAccountStatDatas {
    explicit UserAccountStatDatas(std::string tid);

    std::string Tid;
    std::vector<UserAccountStatData> dataList;
};

// How far a player has climbed the ability tree. Heroes get the stats of the style that is their attribute.
class AbilityInfo {
public:
    int AbilityPoint = 0;  // not yet spent

    // The "ability" of "datainfo", with its wrapping. With the argument "reset" it replaces what was there.
    void UpdateAbilityInfo(JToken token, std::string_view arg = {});
    // Gives the player's heroes the stats of the player's abilities.
    static void UpdateCharacterAbilityStat();

    bool IsActivated(std::string_view tid) const { return _activatedAbilitySet.Contains(tid); }
    int GetLevel(Consts::ATTRIBUTE style) const;
    int GetActivatedPoint() const;
    int TotalAbilityPoint() const;
    bool CanReset() const { return !_activatedAbilitySet.empty(); }

private:
    OrderedSet<std::string> _activatedAbilitySet;
};
