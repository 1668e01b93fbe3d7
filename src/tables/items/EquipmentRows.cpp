/*
 * Picks the reinforcement column that matches a main stat, with 0 for a stat that has no column.
 */
#include "tables/items/EquipmentRows.h"

int Equipment_Reinforce_TableData::GetAddMainStat(Consts::STAT_APPLY stat) const {
    switch (stat) {
        case Consts::STAT_APPLY::hp: return riseup_hp;
        case Consts::STAT_APPLY::attack: return riseup_attack;
        case Consts::STAT_APPLY::defence: return riseup_defence;
        default: return 0;
    }
}
