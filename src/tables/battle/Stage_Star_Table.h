#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/StageRows.h"

// The rewards for a chapter's stars: each reward with the stars that it takes.
struct StarInfo {
    std::string Tid;
    std::vector<int> StarCounts;
    std::vector<std::string> StarRewards;

    int GetStarCount(int index) const { return ItemAt(StarCounts, index); }
    const std::string& GetReward(int index) const { return ItemAt(StarRewards, index); }
};

// The rewards for collecting stars. Only the rows without a `stage_id` count: they stand for whole chapters.
class Stage_Star_Table : public BaseTable<Stage_Star_TableData> {
public:
    const StarInfo* GetStarInfo(int chapter, Consts::LEVEL_DIFFICULTY level) const {
        return GroupOf(_chapters, chapter).Find(level);
    }

protected:
    void UpdateData() override;

private:
    OrderedMap<int, OrderedMap<Consts::LEVEL_DIFFICULTY, StarInfo>> _chapters;
};
