/*
 * Groups the reward rows by hero and keeps just their tids, in one list per hero.
 */
#include "tables/heroes/LikeAbility_Talk_Reward_Table.h"

void LikeAbility_Talk_Reward_Table::UpdateData() {
    _characters = GroupBy(DataArray(), &LikeAbility_Talk_Reward_TableData::likeability_character,
                          &LikeAbility_Talk_Reward_TableData::tid);
}
