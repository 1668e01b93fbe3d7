/*
 * Turns the experience tables of equipment and infinity packs into one list, where entry n is the
 * cost of going from level n to n + 1, and works out from it how far experience takes a piece. A
 * piece without either kind of data gets an empty list.
 */
#include "screens/equipment/ReinforceLevels.h"

#include "state/Shorthands.h"
#include "state/items/EquipInfo.h"
#include "tables/PlainTables.h"
#include "tables/items/Equipment_Reinforce_Table.h"

#include <numeric>

using namespace shorthands;

ReinforceLevels::ReinforceLevels(const EquipInfo& piece) {
    if (piece.EquipmentData) {
        const auto& table = Tables().Equipment_Reinforce_Table();
        const auto grade = piece.EquipmentData->equip_grade;
        for (const auto* row : table.GetDatas(grade))
            if (row->reinforce_level < table.GetMaxReinforce(grade))
                _needs.push_back(row->reinforce_need_exp);
    } else if (piece.InfinityPackData) {
        const auto& table = Tables().InfinityPack_Reinforce_Table();
        const int highest = std::min(piece.InfinityPackData->level_limit, table.ArrayCount());
        for (int level = 0; level < highest; ++level) _needs.push_back(table[level]->reinforce_need_exp);
    }
}

int ReinforceLevels::Need(int level) const {
    return _needs.empty() ? 0 : _needs[std::clamp(level, 0, Highest() - 1)];
}

// With needs of 100, 200 and 300 and a piece at level 1 with 50, this gives 500 - 50 = 450.
std::int64_t ReinforceLevels::Room(const EquipInfo& piece) const {
    const auto reached = _needs.begin() + std::clamp(piece.Reinforce, 0, Highest());
    return std::accumulate(reached, _needs.end(), std::int64_t{0}) - piece.ReinforceExp;
}

ReinforceLevels::Reached ReinforceLevels::After(const EquipInfo& piece, std::int64_t exp) const {
    Reached reached{piece.Reinforce, piece.ReinforceExp + exp};
    // With the same needs and piece, 400 more makes 450: 200 pays for level 2, and the remaining
    // 250 falls short of 300. At the highest level the rest is kept, however large.
    for (; reached.Level < Highest() && reached.Rest >= Need(reached.Level); ++reached.Level)
        reached.Rest -= Need(reached.Level);
    return reached;
}
