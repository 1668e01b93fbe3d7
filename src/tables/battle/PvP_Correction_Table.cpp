#include "tables/battle/PvP_Correction_Table.h"

RowList<PvP_Correction_TableData> PvP_Correction_Table::GetDatas(Consts::PVP_CORRECTION_TYPE type) const {
    return Where([&](const auto& row) { return row.pvp_correction_type == type; });
}

const PvP_Correction_TableData* PvP_Correction_Table::GetData(Consts::PVP_CORRECTION_TYPE type,
                                                              std::string_view column) const {
    return ItemAt(
        Where(GetDatas(type), [&](const auto& row) { return row.correction_column_name == column; }), 0);
}
