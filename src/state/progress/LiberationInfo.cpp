/*
 * Stores the quest progress and the area rewards that the server sends, and works out which
 * chapters have something to collect. Setup fills two maps with the same area keys, one for quests
 * and one for the area's own reward, then refreshes the dots. An area's dot combines both: its
 * reward at 100 percent, or any quest that IsClaimable accepts.
 */
#include "state/progress/LiberationInfo.h"

#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/progress/StageInfo.h"
#include "tables/content/Liberation_Quest_Table.h"
#include "tables/content/Liberation_Table.h"

#include <algorithm>

using namespace shorthands;

void LiberationData::Setup(JToken members) {
    const ServerMap quest(members);
    quest.Read("R", Rewarded);
    quest.Read("V", Value);
}

void LiberationInfo::Setup(JToken members) {
    ReadSection("liberation.M", members, [&] {
        for (const auto [groupId, area] : ServerMap(members))
            for (const auto [name, value] : ServerMap::Of(area)) {
                // An area's own reward flag sits among its quests under "R", so that name is never
                // read as a quest.
                if (name == "R")
                    _liberationRewardDatas.Set(groupId, ExtensionMethod::N_Int(value));
                else
                    _liberationDatas[groupId][name].Setup(ServerMap::Of(value).Token());
            }
    });
    // Runs after both maps are filled. It also asks the player for stars and stage clears, so the
    // dots are only as current as those.
    CheckLiberationReward();
}

void LiberationInfo::CheckLiberationReward() const {
    const TableManager& tables = Tables();
    for (const auto& area : tables.Liberation_Table().DataArray()) {
        const int* reward = _liberationRewardDatas.Find(area.tid);
        // An area with neither a reward entry nor quests is passed over, and its dot stays as it
        // was.
        if (!reward && !GetQuests(area.tid)) continue;
        // An area's reward is noted only once it has been taken.
        const bool areaWaits = (!reward || *reward != 1) && Player().GetLiberationPercent(area.tid) == 100;
        const bool questWaits = std::ranges::any_of(
            tables.Liberation_Quest_Table().GetDatas(area.tid),
            [&](const auto* quest) { return IsClaimable(*quest, area.content_chapter_id); });
        // Chapters count from 1 and dots from 0: chapter 3 lights dot 2.
        const int index = area.content_chapter_id - 1;
        RedDotManager::Instance()->SetActiveRedDot("reddot_area_liberations", index, index,
                                                   areaWaits || questWaits);
    }
}

bool LiberationInfo::IsClaimable(const Liberation_Quest_TableData& quest, int chapter) const {
    const LiberationData* progress = GetInfo(quest.liberation_chapter, quest.tid);
    // A quest that the server has not named cannot be claimed, even if its goal is met.
    if (!progress || progress->Rewarded == 1) return false;
    const GameInfoManager& player = Player();
    const std::string& type = quest.liberation_quest_type;
    // Stars and stage clears are taken from the player's current progress; only donations and
    // items rely on the stored Value. A type not listed here is never claimable.
    if (type == "Star") return player.GetRewardStarCount(chapter) >= quest.completed_value;
    if (type == "Donation" || type == "Item") return progress->Value >= quest.completed_value;
    const std::string& stage = quest.liberation_quest_condition;
    return type == "Stage" && player.StageInfo.IsClear(stage) &&
           player.StageInfo.GetStageCelarCount(stage) >= quest.completed_value;
}

const LiberationData* LiberationInfo::GetInfo(std::string_view groupId, std::string_view questTid) const {
    return GroupOf(_liberationDatas, groupId).Find(questTid);
}

int LiberationInfo::GetCompleteCount(std::string_view groupId) const {
    return static_cast<int>(std::ranges::count_if(
        GroupOf(_liberationDatas, groupId), [](const auto& quest) { return quest.second.Rewarded == 1; }));
}

int LiberationInfo::GetCompleteLiberation() const {
    return static_cast<int>(
        std::ranges::count_if(_liberationRewardDatas, [](const auto& area) { return area.second != 0; }));
}

bool LiberationInfo::EnableReward(std::string_view groupId, std::string_view questTid, int amount) const {
    const LiberationData* progress = GetInfo(groupId, questTid);
    return progress && progress->Value >= amount;
}
