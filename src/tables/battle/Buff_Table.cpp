/*
 * Turns the whole-number columns of each buff into factors and seconds, and indexes by group the
 * buffs that name one.
 */
#include "tables/battle/Buff_Table.h"

void Buff_Table::UpdateData() {
    for (auto& buff : Rows()) {
        buff.buff_skill_multiplier = static_cast<float>(buff.buff_multiplier) * 0.0001f;
        buff.buff_time_second = static_cast<float>(buff.buff_time) * 0.001f;
        buff.interval_second = static_cast<float>(buff.interval) * 0.001f;
        if (!buff.buff_group.empty()) _buff_GroupDic[buff.buff_group].push_back(&buff);
    }
}
