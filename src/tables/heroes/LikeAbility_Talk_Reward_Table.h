/*
 * Gives the ids of a hero's affection rewards from lists that UpdateData builds after loading.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/AffectionRows.h"

// The rewards for affection levels.
class LikeAbility_Talk_Reward_Table : public BaseTable<LikeAbility_Talk_Reward_TableData> {
public:
    const std::vector<std::string>& GetTidListByCharacter(std::string_view characterTid) const {
        return GroupOf(_characters, characterTid);
    }

protected:
    void UpdateData() override;

private:
    // Holds tids by hero instead of rows, so a caller looks up the row itself.
    ValueGroups<> _characters;
};
