#pragma once

#include "tables/BaseTable.h"
#include "tables/content/ContentRows.h"

// Monsters of the endless road; Counts[i] is how many of Tids[i].
struct InfinityMonsterData {
    std::vector<std::string> Tids;
    std::vector<int> Counts;
    std::string CertainlyTid;  // the one that always comes

    void Add(const std::string& tid, int count, bool isCertainly = false);
};

// The floors of the endless road. Floors with the same group are played on one map, whose monsters are made
// in advance.
class Infinity_Road_Table : public BaseTable<Infinity_Road_TableData> {
public:
    InfinityMonsterData GetMonsterData(std::string_view tid) const;
    // Each monster of a group with the most that one of its floors asks for.
    const OrderedMap<std::string, int>& GetCachData(int group) const {
        return GroupOf(_groupMonsters, group);
    }
    // The last floor of a group.
    std::string GetLastData(int group) const { return _lastFloors.Get(group); }

    // The floors, by their number, on which monsters come that the floors of the group before them did not
    // have.
    bool IsChangeSpawn(std::string_view tid) const;
    // The next such floor after this one; 0 when there is none.
    int GetNextSpawnIndex(std::string_view tid) const;
    // The monsters that are new on a floor.
    const InfinityMonsterData* GetNextSpawnDatas(int infinityIndex) const {
        return _newMonsters.Find(infinityIndex);
    }

protected:
    void UpdateData() override;

private:
    OrderedMap<int, OrderedMap<std::string, int>> _groupMonsters;
    OrderedMap<int, std::string> _lastFloors;
    OrderedMap<int, InfinityMonsterData> _newMonsters;
};
