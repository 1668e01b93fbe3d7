#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/BuffRows.h"

// The buffs and debuffs.
class Buff_Table : public BaseTable<Buff_TableData> {
public:
    // The buffs of each group. Units treat the buffs of one group as one.
    const RowGroups<Buff_TableData>& Buff_GroupDic() const { return _buff_GroupDic; }

protected:
    void UpdateData() override;

private:
    RowGroups<Buff_TableData> _buff_GroupDic;
};
