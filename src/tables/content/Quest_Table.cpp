/*
 * Indexes quests in one pass over the rows and answers most lookups from the result. Achievements
 * are filed by group and by condition, and the tabs of events by event, while the list of all
 * quest types is gathered afresh on each call.
 */
#include "tables/content/Quest_Table.h"

void Quest_Table::UpdateData() {
    for (const auto& row : DataArray()) {
        // Only feat rows are filed by condition, so GetFeatGroupId can lead from a quest of
        // another type to the achievement that shares its condition.
        if (row.quest_type == Consts::QUEST_TYPE::feat) {
            _achievements[row.group_id].push_back(&row);
            _achievementByCondition[row.quest_condition_type].Add(row.quest_condition_value, row.group_id);
        }
        // Rows of every type count here, achievements included.
        if (!row.quest_event_group_id.empty()) AddOnce(_eventTabs[row.quest_event_group_id], row.quest_type);
    }
}

std::vector<Consts::QUEST_TYPE> Quest_Table::GetQuestTypeList() const {
    std::vector<Consts::QUEST_TYPE> types;
    for (const auto& row : DataArray()) AddOnce(types, row.quest_type);
    return types;
}

const std::vector<Consts::QUEST_TYPE>& Quest_Table::GetEventQuestTabs(std::string_view eventGroupId) const {
    return GroupOf(_eventTabs, eventGroupId);
}

RowList<Quest_TableData> Quest_Table::GetDatasQuestGroup(std::string_view group,
                                                         std::string_view eventGroupId) const {
    return Where(GroupOf(_achievements, group),
                 [&](const auto& row) { return row.quest_event_group_id == eventGroupId; });
}

std::string Quest_Table::GetFeatGroupId(std::string_view questTid) const {
    const auto* row = TryGetData(questTid);
    return row ? GetFeatGroupId(row->quest_condition_type, row->quest_condition_value) : "";
}
