#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/AffectionRows.h"

// Gifts, and which heroes like them best.
class LikeAbility_Item_Table : public BaseTable<LikeAbility_Item_TableData> {
public:
    // The gifts that a hero likes best.
    const RowList<LikeAbility_Item_TableData>& GetDatasByCharacter(std::string_view characterTid) const {
        return GroupOf(_characters, characterTid);
    }

protected:
    void UpdateData() override;

private:
    RowGroups<LikeAbility_Item_TableData> _characters;
};
