#pragma once

#include "core/SharedList.h"
#include "core/consts/Content.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <memory>
#include <string>
#include <vector>

// The progress of one quest.
struct QuestData {
    int Value = 0;
    int Status = 0;   // a RewardState
    std::string Tid;  // of an achievement, the row of its current step

    bool IsOpen() const { return Status == ToInt(Consts::RewardState::DeActive); }
    bool IsClaimable() const { return Status == ToInt(Consts::RewardState::Active); }
};

// The quests of one type.
struct QuestSet {
    using Quests = OrderedMap<std::string, std::shared_ptr<QuestData>>;

    std::string Date;     // as the server sent it
    Quests QuestDataDic;  // by their row ids; achievements by their groups
};

// The player's quests as the server counts them. Sets and quests are added and replaced, never removed; a
// type that the server has not sent reads as empty.
class QuestBase {
public:
    // Takes over what the quest object of a reply names, and sets the badges.
    void UpdateNewQuest(JToken token);
    // The badge of each kind is lit while a reward waits there.
    void UpdateQuestRedDot() const;
    static bool CheckIsShowQuest(const std::string& tid);

    const OrderedMap<Consts::QUEST_TYPE, ::QuestSet>& QuestSet() const { return _questSetDict; }
    const ::QuestSet& GetQuestSetValue(Consts::QUEST_TYPE type) const;
    const ::QuestSet::Quests& GetQuestDataByType(Consts::QUEST_TYPE type) const {
        return GetQuestSetValue(type).QuestDataDic;
    }
    // An achievement by its group, any other quest by its id; or none.
    std::shared_ptr<QuestData> GetQuestData(Consts::QUEST_TYPE type, const std::string& questId,
                                            const std::string& groupId) const;
    // What a tab lists, of one event or of none: first what can be claimed, then what is open.
    SharedList<QuestData> GetQuestDatas(Consts::QUEST_TYPE type, const std::string& eventGroupId = {}) const;

    // The keys of the quests whose rewards wait.
    const OrderedMap<Consts::QUEST_TYPE, std::vector<std::string>>& EnableQuestss() const {
        return _enableQuests;
    }
    // The type of one of these; `special` for all others.
    Consts::QUEST_TYPE GetQuestType(const std::string& tid) const;

private:
    void SetupEnableRewardQuests();

    OrderedMap<Consts::QUEST_TYPE, ::QuestSet> _questSetDict;
    OrderedMap<Consts::QUEST_TYPE, std::vector<std::string>> _enableQuests;
};
