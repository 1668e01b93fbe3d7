#pragma once

#include "tables/BaseTable.h"
#include "tables/content/ClanRows.h"

// The clan emblems.
class Clan_Icon_Table : public BaseTable<Clan_Icon_TableData> {
public:
    // All emblems in the order in which players choose from them.
    const RowList<Clan_Icon_TableData>& GetClanIdonDatas() const { return _sorted; }

protected:
    void UpdateData() override;

private:
    RowList<Clan_Icon_TableData> _sorted;
};
