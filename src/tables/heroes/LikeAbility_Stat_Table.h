#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/AffectionRows.h"

// The stats that affection raises, by type and level. LikeAbility_Stat_Type_Table names the type of each
// hero.
class LikeAbility_Stat_Table : public BaseTable<LikeAbility_Stat_TableData> {
public:
    // A type's rows in the order of their levels.
    const RowList<LikeAbility_Stat_TableData>& GetDatasByStatType(Consts::LIKEABILITY_STAT_TYPE type) const {
        return GroupOf(_types, type);
    }
    // What all rows up to a level add together.
    OrderedMap<Consts::STAT_APPLY, float> GetStatByLevel(Consts::LIKEABILITY_STAT_TYPE type, int level) const;

protected:
    void UpdateData() override;

private:
    RowGroups<LikeAbility_Stat_TableData, Consts::LIKEABILITY_STAT_TYPE> _types;
};
