#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/GrowthRows.h"

// The heroes' costumes.
class Costume_Table : public BaseTable<Costume_TableData> {
public:
    const RowList<Costume_TableData>& GetDatas(std::string_view characterTid) const {
        return GroupOf(_characterCoustumeGroup, characterTid);
    }
    // The hero who wears a costume's art; empty for art that is no costume's.
    std::string GetOriginalTid(std::string_view artId) const;

protected:
    void UpdateData() override;

private:
    RowGroups<Costume_TableData> _characterCoustumeGroup;
};
