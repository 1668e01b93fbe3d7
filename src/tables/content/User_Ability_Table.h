#pragma once

#include "tables/BaseTable.h"
#include "tables/content/AccountRows.h"

#include <span>

// What one node of the ability tree adds to a stat.
struct UserAccountStatData {
    Consts::STAT_APPLY StatApply{};
    Consts::OPT_TYPE OptionType{};
    float Value = 0;
};

// The account's ability tree. Each style is a ladder of nodes, which the player pays for one after another;
// the node at the bottom is level 1.
class User_Ability_Table : public BaseTable<User_Ability_TableData> {
public:
    std::vector<std::string> GetTidsByStyle(Consts::ATTRIBUTE style) const;
    // A step of a style's ladder: by its place from 0, and by its level from 1.
    const User_Ability_TableData* GetDataByStyleLevel(Consts::ATTRIBUTE style, int index) const {
        return ItemAt(GroupOf(_styles, style), index);
    }
    const User_Ability_TableData* TryGetDataByStyleLevel(Consts::ATTRIBUTE style, int level) const {
        return GetDataByStyleLevel(style, level - 1);
    }
    int GetMaxLevel(Consts::ATTRIBUTE style) const;
    // The level that so many points reach from another, and the points between two levels.
    int GetReachableLevel(Consts::ATTRIBUTE style, int startLevel, int points) const;
    int GetPointBetweenLevel(Consts::ATTRIBUTE style, int startLevel, int finishLevel) const;

    // What one node adds, and what the nodes between two levels add together.
    std::vector<UserAccountStatData> GetStat(std::string_view tid) const;
    OrderedMap<Consts::STAT_APPLY, float> GetStat(Consts::ATTRIBUTE style, int startLevel,
                                                  int finishLevel) const;

protected:
    void UpdateData() override;

private:
    // The nodes that lead from one level to another.
    std::span<const User_Ability_TableData* const> Between(Consts::ATTRIBUTE style, int startLevel,
                                                           int finishLevel) const;

    RowGroups<User_Ability_TableData, Consts::ATTRIBUTE> _styles;
};
