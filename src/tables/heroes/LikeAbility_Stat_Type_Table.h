/*
 * Looks up the affection stat type of a hero, which then selects the rows in
 * LikeAbility_Stat_Table.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/AffectionRows.h"

// Which stats affection raises for each hero.
class LikeAbility_Stat_Type_Table : public BaseTable<LikeAbility_Stat_Type_TableData> {
public:
    Consts::LIKEABILITY_STAT_TYPE GetTypeByCharacterTid(std::string_view characterTid) const {
        // The first row naming the hero decides; without one, the type is that of an empty row.
        return OrEmpty(FirstWith(&LikeAbility_Stat_Type_TableData::likeability_character, characterTid))
            .likeability_stat_type;
    }
};
