#pragma once

#include "tables/BaseTable.h"

#include <algorithm>

// The ranked boss contents have three tables each: the bosses, the rewards for scores and the ranking tiers.
// Here is what these tables have in common.

template <class Row>
class RankedBossTable : public BaseTable<Row> {
public:
    // The boss who is fought in a stage.
    const Row* GetData(std::string_view stageTid) const { return this->FirstWith(&Row::stage_tid, stageTid); }
    std::string GetTid(std::string_view stageTid) const { return this->OrEmpty(GetData(stageTid)).tid; }
};

// Bosses who take turns in groups.
template <class Row>
class GroupedBossTable : public RankedBossTable<Row> {
public:
    // The bosses of a group that are in the current rotation.
    const std::vector<std::string>& GetBossTidList(std::string_view group) const {
        return GroupOf(_bossGroupDic, group);
    }
    const std::vector<std::string>& GetBossSkillList(std::string_view tid) const {
        return GroupOf(_bossSkillList, tid);
    }

protected:
    void UpdateData() override {
        for (const Row& boss : this->DataArray()) {
            if (boss.state == 1) _bossGroupDic[boss.group_tid].push_back(boss.tid);
            std::vector<std::string> skills = boss.monster_skills;
            std::erase(skills, "");
            _bossSkillList.Set(boss.tid, std::move(skills));
        }
    }

private:
    ValueGroups<> _bossGroupDic;
    ValueGroups<> _bossSkillList;
};

// Rewards stand in the sheet with rising scores.
template <class Row>
class ScoreRewardTable : public BaseTable<Row> {
public:
    // The position of the best reward that a score reaches; 0 also when it reaches none.
    int GetIndex(int score) const {
        const auto& rewards = this->DataArray();
        const auto next = std::ranges::find_if(rewards, [&](const Row& row) { return row.point > score; });
        return std::max(static_cast<int>(next - rewards.begin()) - 1, 0);
    }
};

// The first and the last ranking place of a tier; the lowest tier has no last one, which reads as 0.
struct TierRank {
    int Start = 0;
    int End = 0;
};

// Tiers stand in the sheet from the lowest, which takes everybody else, to the highest.
template <class Row>
class RankingTierTable : public BaseTable<Row> {
public:
    const TierRank* GetTierRank(std::string_view tid) const { return _rankPointData.Find(tid); }

    // The position of the tier of a ranking place; -1 for place 0, which means no rank.
    int GetIndex(int rank) const {
        if (rank == 0) return -1;
        const auto& tiers = this->DataArray();
        const auto next = std::ranges::find_if(
            tiers, [&](const Row& tier) { return tier.ranking_point != 0 && tier.ranking_point < rank; });
        return std::max(static_cast<int>(next - tiers.begin()) - 1, 0);
    }

    // The highest tier with a group number.
    std::string GetTid(int tierGroup) const {
        return this->OrEmpty(this->LastWith(&Row::tier_group, tierGroup)).tid;
    }

protected:
    void UpdateData() override {
        const auto& tiers = this->DataArray();
        for (std::size_t i = 0; i < tiers.size(); ++i)
            _rankPointData.Add(tiers[i].tid, {i + 1 < tiers.size() ? tiers[i + 1].ranking_point + 1 : 1,
                                              i == 0 ? 0 : tiers[i].ranking_point});
    }

private:
    OrderedMap<std::string, TierRank> _rankPointData;
};
