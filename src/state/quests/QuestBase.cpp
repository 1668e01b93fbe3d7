/*
 * Keeps the player's quests by type and derives from them which rewards wait and which badges are
 * lit. UpdateNewQuest merges a reply into _questSetDict, then rebuilds _enableQuests and sets the
 * badges, both from the merged sets. The lookups read these two maps and take everything fixed
 * about a quest, such as its group or event, from its table row.
 */
#include "state/quests/QuestBase.h"

#include "engine/base/Log.h"
#include "engine/base/Sort.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "tables/content/Quest_Table.h"

using namespace shorthands;
using Consts::QUEST_TYPE;

namespace {

const Quest_TableData* QuestRow(const std::string& tid) { return Tables().Quest_Table().TryGetData(tid); }

std::shared_ptr<QuestData> ReadQuest(const std::string& key, const ServerMap& entry) {
    // Each reply makes a new object, so a pointer that someone kept from before still shows the
    // old progress.
    auto quest = std::make_shared<QuestData>(QuestData{.Tid = key});
    // The key stands in as the id unless the entry names a row of its own, as for an achievement,
    // whose key is its group.
    entry.Read("T", quest->Tid);
    // A quest that has no row or is not shown keeps Value and Status at 0, whatever the server
    // sent.
    if (QuestBase::CheckIsShowQuest(quest->Tid)) {
        entry.Read("V", quest->Value);
        entry.Read("S", quest->Status);
    }
    return quest;
}

// What can be claimed, what is open, what is done; within the first two, the bosses of stages first.
std::pair<int, bool> PlaceInList(const QuestData& quest) {
    if (!quest.IsClaimable() && !quest.IsOpen()) return {2, false};
    // Smaller pairs come first: a claimable stage boss is {0, false}, another claimable quest {0,
    // true}, an open stage boss {1, false}, and anything done {2, false}. The row exists because
    // GetQuestDatas lists only quests that have one.
    return {quest.IsOpen(), QuestRow(quest.Tid)->group_id.find("stage_boss_") == std::string::npos};
}

}  // namespace

void QuestBase::UpdateNewQuest(JToken token) {
    ReadSection("quest", token, [&] {
        for (const auto [typeName, entries] : ServerMap(token)) {
            const auto type = Parse<QUEST_TYPE>(typeName);
            if (!type) {
                Log::Warning("The server has sent quests of the unknown type \"{}\".", typeName);
                // One unknown type costs only its own quests; the other types are still read.
                continue;
            }
            ::QuestSet& set = _questSetDict[*type];
            for (const auto [key, entry] : ServerMap::Of(entries)) {
                // This one key holds the date of the set; the others are quests.
                if (key == "T")
                    set.Date = ExtensionMethod::S_String(entry);
                else
                    set.QuestDataDic.Set(key, ReadQuest(key, ServerMap::Of(entry)));
            }
        }
    });
    SetupEnableRewardQuests();
    UpdateQuestRedDot();
}

bool QuestBase::CheckIsShowQuest(const std::string& tid) {
    const auto* row = QuestRow(tid);
    // Shown means a quest_enable of 0, not 1.
    return row && row->quest_enable == 0;
}

// Only a quest that has a row can be claimable.
void QuestBase::SetupEnableRewardQuests() {
    // Built anew each time, so that a quest whose reward was taken drops out.
    _enableQuests.clear();
    for (const auto& [type, set] : _questSetDict) {
        auto& keys = _enableQuests[type];
        for (const auto& [entryKey, quest] : set.QuestDataDic) {
            if (!quest->IsClaimable()) continue;
            // Achievements are listed by group, as in their set, since their row changes with each
            // step.
            const std::string& key = type == QUEST_TYPE::feat ? QuestRow(quest->Tid)->group_id : quest->Tid;
            if (!std::ranges::count(keys, key)) keys.push_back(key);
        }
    }
}

void QuestBase::UpdateQuestRedDot() const {
    if (_questSetDict.empty() || !Player().CheckIsLocked("quest")) return;
    // Declared outside the loop because event quests of all types share one badge. They don't
    // light the badge of their own type.
    bool eventWaits = false;
    for (const auto& [type, set] : _questSetDict) {
        bool waits = false;
        for (const auto& [key, quest] : set.QuestDataDic)
            if (quest->IsClaimable())
                (QuestRow(quest->Tid)->quest_event_group_id.empty() ? waits : eventWaits) = true;
        RedDots().SetActiveRedDot("reddot_quests_" + NameOf(type), waits);
    }
    RedDots().SetActiveRedDot("reddot_event_quest", eventWaits);
}

const QuestSet& QuestBase::GetQuestSetValue(QUEST_TYPE type) const { return GroupOf(_questSetDict, type); }

std::shared_ptr<QuestData> QuestBase::GetQuestData(QUEST_TYPE type, const std::string& questId,
                                                   const std::string& groupId) const {
    return GetQuestDataByType(type).Get(type == QUEST_TYPE::feat ? groupId : questId);
}

SharedList<QuestData> QuestBase::GetQuestDatas(QUEST_TYPE type, const std::string& eventGroupId) const {
    SharedList<QuestData> listed;
    // Asking for all goes through every value of the enum; a type without a set adds nothing.
    for (const QUEST_TYPE one : type == QUEST_TYPE::all ? ValuesOf<QUEST_TYPE>() : std::vector{type}) {
        const auto& quests = GetQuestDataByType(one);
        auto keys = KeysOf(quests);
        // Gives a fixed order by key, which the stable sort below keeps among quests of equal
        // place.
        std::ranges::sort(keys);
        for (const std::string& key : keys) {
            auto quest = quests.Get(key);
            const auto* row = QuestRow(quest->Tid);
            if (row && row->quest_event_group_id == eventGroupId) listed.push_back(std::move(quest));
        }
    }
    StableSort(listed, [](const auto& a, const auto& b) { return PlaceInList(*a) < PlaceInList(*b); });
    return listed;
}

QUEST_TYPE QuestBase::GetQuestType(const std::string& tid) const {
    const auto* row = QuestRow(tid);
    // The type comes from the row; the lists only tell whether the quest's reward waits.
    for (const auto& [type, keys] : _enableQuests)
        if (row && std::ranges::count(keys, tid)) return row->quest_type;
    return QUEST_TYPE::special;
}
