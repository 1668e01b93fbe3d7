#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/PvPRows.h"

// How heroes, skills and hits differ in PvP battles.
class PvP_Correction_Table : public BaseTable<PvP_Correction_TableData> {
public:
    RowList<PvP_Correction_TableData> GetDatas(Consts::PVP_CORRECTION_TYPE type) const;
    // The first correction of a column.
    const PvP_Correction_TableData* GetData(Consts::PVP_CORRECTION_TYPE type, std::string_view column) const;
};
