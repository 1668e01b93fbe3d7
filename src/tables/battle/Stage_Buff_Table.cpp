/*
 * Groups the buff rows by group id and collects the buffs of one row.
 */
#include "tables/battle/Stage_Buff_Table.h"

void Stage_Buff_Table::UpdateData() {
    _groups = GroupBy(DataArray(), &Stage_Buff_TableData::stage_buff_group_id);
}

std::vector<std::string> Stage_Buff_Table::GetBuffList(std::string_view tid) const {
    // An unknown key reads as an empty row, which ends in an empty list.
    const auto& row = OrEmpty(TryGetData(tid));
    std::vector<std::string> buffs = {row.apply_buff_01, row.apply_buff_02, row.apply_buff_03,
                                      row.apply_buff_04};
    std::erase(buffs, "");
    return buffs;
}
