/*
 * Merges the server's record of the ability tree into the player's and then has the heroes take
 * over the stats. The queries keep no totals of their own: they look up the activated ids in the
 * table each time, and an id without a row there counts for nothing.
 */
#include "state/account/AbilityInfo.h"

#include "engine/base/Numbers.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"

#include <algorithm>

using namespace shorthands;

// The parameter has been moved from by the time GetStat runs, so it reads the member; Tid must
// stay declared before dataList.
UserAccountStatDatas::UserAccountStatDatas(std::string tid)
    : Tid(std::move(tid)), dataList(Tables().User_Ability_Table().GetStat(Tid)) {}

void AbilityInfo::UpdateAbilityInfo(JToken token, std::string_view arg) {
    if (!token) return;
    ReadSection("ability", token, [&] {
        // The changes go into a copy that is stored only at the end, so a read that breaks off
        // leaves the old state whole.
        AbilityInfo updated = arg == "reset" ? AbilityInfo() : *this;
        for (const auto [name, value] : ServerMap::Of(token)) {
            const int number = ExtensionMethod::N_Int(value);
            // Apart from "point", the names are node ids. A value other than 1 adds nothing but
            // also removes nothing; only "reset" empties the set.
            if (name == "point")
                updated.AbilityPoint = number;
            else if (number == 1)
                updated._activatedAbilitySet.Add(name);
        }
        *this = std::move(updated);
    });
    // Heroes depend on the player's own record alone, so filling another AbilityInfo leaves them
    // untouched.
    if (this == &Player().AbilityInfo) UpdateCharacterAbilityStat();
}

void AbilityInfo::UpdateCharacterAbilityStat() {
    Player().CharacterInfo.For([](SarnInfo& hero) { hero.UpdateUserAbility(hero.GetAttribute()); });
}

int AbilityInfo::GetLevel(Consts::ATTRIBUTE style) const {
    int level = 0;
    for (const auto& tid : _activatedAbilitySet) {
        const auto* node = Tables().User_Ability_Table().TryGetData(tid);
        // The highest node of the style decides: levels 2 and 5 give 5, and no node gives 0.
        if (node && node->ability_style == style) level = std::max(level, node->ability_level);
    }
    return level;
}

int AbilityInfo::GetActivatedPoint() const {
    int points = 0;
    for (const auto& tid : _activatedAbilitySet)
        if (const auto* node = Tables().User_Ability_Table().TryGetData(tid)) points += node->cost_point;
    return points;
}

int AbilityInfo::TotalAbilityPoint() const {
    // Added in 64 bits, so that the sum can't overflow before it is narrowed to int.
    return SaturatingCast<int>(std::int64_t{AbilityPoint} + GetActivatedPoint());
}
