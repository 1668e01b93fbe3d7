/*
 * Works out, while the table is built, which monsters each map of the endless road needs and on
 * which floors new ones appear. One pass over the rows fills all three maps, and the queries then
 * read them. The pass depends on row order: the rows of a group must stand together.
 */
#include "tables/battle/Infinity_Road_Table.h"

void InfinityMonsterData::Add(const std::string& tid, int count, bool isCertainly) {
    if (tid.empty()) return;
    Tids.push_back(tid);
    Counts.push_back(count);
    if (isCertainly) CertainlyTid = tid;
}

void Infinity_Road_Table::UpdateData() {
    OrderedSet<std::string> seen;
    const Infinity_Road_TableData* previous = nullptr;
    for (const auto& row : DataArray()) {
        // Later rows overwrite earlier ones, which leaves the last floor of the group.
        _lastFloors.Set(row.group_id, row.tid);

        auto& groupMonsters = _groupMonsters[row.group_id];
        const InfinityMonsterData monsters = GetMonsterData(row.tid);
        for (std::size_t i = 0; i < monsters.Tids.size(); ++i) {
            // A new entry starts at 0 and only grows: floors that ask for 3, 5 and 2 of a monster
            // leave 5.
            int& most = groupMonsters[monsters.Tids[i]];
            most = std::max(most, monsters.Counts[i]);
        }

        // Each group starts afresh, so its first floor counts all its monsters as new.
        if (previous && previous->group_id != row.group_id) seen.clear();
        previous = &row;
        InfinityMonsterData fresh;
        if (seen.Add(row.monster_spawn_01)) fresh.Add(row.monster_spawn_01, row.monster_spawn_rate_01);
        if (seen.Add(row.monster_spawn_02)) fresh.Add(row.monster_spawn_02, row.monster_spawn_rate_02);
        if (seen.Add(row.monster_spawn_03)) fresh.Add(row.monster_spawn_03, row.monster_spawn_rate_03);
        if (seen.Add(row.monster_spawn_certainly)) fresh.Add(row.monster_spawn_certainly, 1, true);
        if (!fresh.Tids.empty()) _newMonsters.Set(row.infinity_index, std::move(fresh));
    }
}

InfinityMonsterData Infinity_Road_Table::GetMonsterData(std::string_view tid) const {
    const auto& row = OrEmpty(TryGetData(tid));
    InfinityMonsterData monsters;
    monsters.Add(row.monster_spawn_certainly, 1, true);
    monsters.Add(row.monster_spawn_01, row.monster_spawn_rate_01);
    monsters.Add(row.monster_spawn_02, row.monster_spawn_rate_02);
    monsters.Add(row.monster_spawn_03, row.monster_spawn_rate_03);
    return monsters;
}

bool Infinity_Road_Table::IsChangeSpawn(std::string_view tid) const {
    const auto* row = TryGetData(tid);
    return row && _newMonsters.Contains(row->infinity_index);
}

int Infinity_Road_Table::GetNextSpawnIndex(std::string_view tid) const {
    const auto* row = TryGetData(tid);
    // Takes the first larger floor in map order, which is the nearest only if the floors ascend.
    // With new monsters on floors 1, 4 and 9, floor 4 gives 9 and floor 9 gives 0.
    for (const auto& [floor, monsters] : _newMonsters)
        if (row && floor > row->infinity_index) return floor;
    return 0;
}
