#pragma once

#include "tables/BaseTable.h"
#include "tables/content/QuestRows.h"

// Daily, weekly and special quests, the quests of events, and achievements. An achievement is a group of rows
// that the player goes through one after another.
class Quest_Table : public BaseTable<Quest_TableData> {
public:
    // The kinds of quests, in row order: those of all quests, and those of one event, which are its tabs.
    std::vector<Consts::QUEST_TYPE> GetQuestTypeList() const;
    const std::vector<Consts::QUEST_TYPE>& GetEventQuestTabs(std::string_view eventGroupId) const;
    const RowGroups<Quest_TableData>& QuestGroupDic() const { return _achievements; }
    // Condition type, then condition value, to the achievement.
    const OrderedMap<std::string, OrderedMap<std::string, std::string>>& QuestTypeDict() const {
        return _achievementByCondition;
    }
    // The steps of an achievement that belong to an event, or to none.
    RowList<Quest_TableData> GetDatasQuestGroup(std::string_view group, std::string_view eventGroupId) const;
    // The achievement that counts the same thing as a quest: the first with its condition.
    std::string GetFeatGroupId(std::string_view questTid) const;
    std::string GetFeatGroupId(std::string_view conditionType, std::string_view conditionValue) const {
        return GroupOf(_achievementByCondition, conditionType).Get(conditionValue);
    }

protected:
    void UpdateData() override;

private:
    RowGroups<Quest_TableData> _achievements;
    ValueGroups<Consts::QUEST_TYPE> _eventTabs;
    OrderedMap<std::string, OrderedMap<std::string, std::string>> _achievementByCondition;
};
