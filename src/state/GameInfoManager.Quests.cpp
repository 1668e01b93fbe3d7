/*
 * Collects quests that match a condition, a table row or a tid, and lists reward keys by quest
 * type. The three GetQuestDatasList overloads append to the member QuestDataList and return a
 * reference to it; none of them empties it, so finds from earlier calls stay in it. Quests of the
 * type feat are keyed by group id and the other types by quest tid, which is why feat takes a
 * branch of its own in both jobs.
 */
#include "state/GameInfoManager.h"
#include "state/Shorthands.h"
#include "state/quests/QuestBase.h"
#include "tables/content/Quest_Table.h"

using namespace shorthands;
using Consts::QUEST_TYPE;

namespace {

// Compares pointers, not tids: the same quest object goes in once, while two objects with equal
// tids would both go in.
void SelectQuest(SharedList<QuestData>& selected, const std::shared_ptr<QuestData>& quest) {
    if (!std::ranges::count(selected, quest)) selected.push_back(quest);
}

void SelectOpenQuests(SharedList<QuestData>& selected, const QuestSet::Quests& quests,
                      const std::string& conditionType, const std::string& conditionValue) {
    // Without this check an empty value would match open quests whose row has the same type and no
    // condition value.
    if (conditionValue.empty()) return;
    for (const auto& [tid, quest] : quests) {
        const auto* row = Tables().Quest_Table().TryGetData(tid);
        if (row && row->quest_condition_type == conditionType &&
            row->quest_condition_value == conditionValue && quest->IsOpen())
            SelectQuest(selected, quest);
    }
}

}  // namespace

const SharedList<QuestData>& GameInfoManager::GetQuestDatasList(const std::string& conditionType,
                                                                const std::string& conditionValue,
                                                                const std::string& customKey) {
    for (const auto& [type, set] : QuestBase.QuestSet()) {
        if (type != QUEST_TYPE::feat) {
            SelectOpenQuests(QuestDataList, set.QuestDataDic, conditionType, conditionValue);
            AddQuestGroups(type, customKey);
            continue;
        }
        // A feat is looked up by its group, and the list gets a new QuestData with the group id as
        // its Tid, not the held object.
        const std::string group = Tables().Quest_Table().GetFeatGroupId(conditionType, conditionValue);
        const auto step = set.QuestDataDic.Get(group);
        if (step && step->IsOpen())
            QuestDataList.push_back(std::make_shared<QuestData>(QuestData{.Tid = group}));
    }
    return QuestDataList;
}

void GameInfoManager::AddQuestGroups(QUEST_TYPE type, const std::string& customKey) {
    // The value to match is customKey or, if that is empty, the type's own name.
    SelectOpenQuests(QuestDataList, QuestBase.GetQuestDataByType(type),
                     NameOf(Consts::QUEST_CONDITION_TYPE::QuestGroup),
                     customKey.empty() ? NameOf(type) : customKey);
}

const SharedList<QuestData>& GameInfoManager::GetQuestDatasList(const Quest_TableData& quest) {
    const auto held = QuestBase.GetQuestData(quest.quest_type, quest.tid, quest.group_id);
    if (held && held->IsClaimable()) SelectQuest(QuestDataList, held);
    return QuestDataList;
}

const SharedList<QuestData>& GameInfoManager::GetQuestDatasList(const std::string& questTid) {
    const auto* row = Tables().Quest_Table().TryGetData(questTid);
    // An unknown tid adds nothing; the list comes back as it was.
    if (!row) return QuestDataList;
    for (const auto& [type, set] : QuestBase.QuestSet()) {
        const auto held = QuestBase.GetQuestData(type, row->tid, row->group_id);
        if (held && held->IsClaimable()) SelectQuest(QuestDataList, held);
    }
    return QuestDataList;
}

std::vector<std::string> GameInfoManager::GetQuestRewardTids(QUEST_TYPE type,
                                                             const std::string& eventGroupId) const {
    const auto& table = Tables().Quest_Table();
    // A copy, so that erasing keys here leaves the stored ones alone.
    auto keys = GetQuestRewardDataall().Get(type);
    std::erase_if(keys, [&](const std::string& key) {
        // Feat keys are group ids: one is dropped when its group has no rows, and eventGroupId
        // plays no part.
        if (type == QUEST_TYPE::feat) return table.GetDatasQuestGroup(key, {}).empty();
        const auto* row = table.TryGetData(key);
        return !row || row->quest_event_group_id != eventGroupId;
    });
    return keys;
}

std::vector<std::string> GameInfoManager::GetQuestRewardTidsAll(const std::string& eventGroupId) const {
    std::vector<std::string> all;
    for (const auto& [type, keys] : GetQuestRewardDataall())
        std::ranges::copy(GetQuestRewardTids(type, eventGroupId), std::back_inserter(all));
    return all;
}

const OrderedMap<QUEST_TYPE, std::vector<std::string>>& GameInfoManager::GetQuestRewardDataall() const {
    return QuestBase.EnableQuestss();
}

std::string GameInfoManager::ReturnQuestTypeString(QUEST_TYPE type) {
    // Stands in the order of the enum's numbers: type 1 gives str_tap_daily_01.
    static const std::vector<std::string> tabs = {"str_tap_all_01", "str_tap_daily_01", "str_tap_week_01",
                                                  "str_tap_feat_01", "str_tap_special_01"};
    return ItemAt(tabs, ToInt(type));
}
