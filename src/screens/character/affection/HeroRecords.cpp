/*
 * Answers how many records a hero has, which level each needs and whether the player may open it.
 * IsOpen builds on the other two and on the player's own heroes.
 */
#include "screens/character/affection/HeroRecords.h"

#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "tables/heroes/Character_LikeAbility_Table.h"

using namespace shorthands;

// The number of text groups in the hero's row is the number of records.
int HeroRecords::Count(const std::string& heroTid) {
    const auto* row = Tables().Character_LikeAbility_Table().TryGetData(heroTid);
    return row ? static_cast<int>(row->text_str_group_id.size()) : 0;
}

int HeroRecords::NeededLevel(const std::string& heroTid, int index) {
    const auto* row = Tables().Character_LikeAbility_Table().TryGetData(heroTid);
    return row ? ItemAt(row->open_condition_likeability_level, index) : 0;
}

bool HeroRecords::IsOpen(const std::string& heroTid, int index, bool showAlert) {
    // This check also proves that the hero has a row, which the lock message below relies on. An
    // index out of range gives no toast.
    if (index < 0 || index >= Count(heroTid)) return false;
    const bool isOwned = Player().CharacterInfo.HasSarn(heroTid);
    const auto* affection = Player().LikeAbilityinfo.GetData(heroTid);
    // A needed level of 3 opens the record at 3 and above.
    if (isOwned && affection && affection->Level >= NeededLevel(heroTid, index)) return true;
    if (showAlert)
        Toast(isOwned ? ItemAt(Tables().Character_LikeAbility_Table()[heroTid]->lock_msg, index)
                      : "str_ui_costume_errer_03");
    return false;
}
