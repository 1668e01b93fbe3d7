#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/AffectionRows.h"

// What each hero says to gifts and new affection levels.
class LikeAbility_Sound_Table : public BaseTable<LikeAbility_Sound_TableData> {
public:
    const LikeAbility_Sound_TableData* GetDataByCharacter(std::string_view characterTid) const {
        return FirstWith(&LikeAbility_Sound_TableData::likeability_sound_character, characterTid);
    }
};
