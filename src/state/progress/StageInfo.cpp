/*
 * Merges the server's record of main story stages into the player's progress and answers questions
 * about it. UpdateStage is the way in: it reads the section, sorts the cleared stages and then has
 * the player object refresh what depends on them. Nothing is emptied first, so a reply that names
 * only some stages leaves the others as they were. The reward queries combine the taken steps in
 * ChapterReward with the star count that the player object supplies.
 */
#include "state/progress/StageInfo.h"

#include "core/Cases.h"
#include "engine/base/Sort.h"
#include "state/Shorthands.h"
#include "state/progress/LiberationInfo.h"
#include "tables/battle/Stage_Table.h"

#include <algorithm>

using namespace shorthands;

void StageInfo::UpdateStage(JToken stageData) {
    ReadSection("stage", stageData, [&] {
        const auto section = ServerMap::Of(stageData);
        ReadChapterRewards(section.Map("CR"), ChapterReward);
        ReadClearedStages(section.Map("CS"));
        section.Read("NS", NowStage);
        const auto heroes = ExtensionMethod::StringsOf(section["NC"]);
        // A shorter list fills only the first slots and leaves the rest unchanged; ids beyond the
        // fourth are dropped.
        std::copy_n(heroes.begin(), std::min(heroes.size(), NowCharacter.size()), NowCharacter.begin());
        for (const auto [difficulty, stage] : section.Map("BS"))
            BestStages.Set(ReadEnum<Difficulty>(difficulty, stage), ExtensionMethod::S_String(stage));
        for (const auto [chapter, ids] : section.Map("K")) {
            auto& rescued = RescuedKkaebiListDic[chapter];
            // The server may name an id again, and GetRescuedKkaebigongCount relies on the list's
            // size, so duplicates are left out.
            for (const auto& id : ExtensionMethod::StringsOf(ids))
                if (!std::ranges::count(rescued, id)) rescued.push_back(id);
        }
    });
    // Has to follow the reading, which appends new stages at the end whatever their order.
    SortedClearStageList();
    Player().CheckChapterRewardStar();
    Player().LiberationInfo.CheckLiberationReward();
    Player().InitItemStageNaviData();
}

void StageInfo::ReadClearedStages(const ServerMap& stages) {
    for (const auto [tid, list] : stages) {
        const auto* stage = Tables().Stage_Table().TryGetData(tid);
        if (!stage) continue;
        const StageClear clear = ReadStageClear(list);
        // Must come before ClearStage.Set: afterwards IsClear would be true for this stage and it
        // would never enter the list.
        if (!IsClear(tid)) ClearStageList[stage->theme_id][stage->level_difficulty].push_back(tid);
        ClearStage.Set(tid, clear);
    }
}

void StageInfo::SortedClearStageList() {
    const auto& stages = Tables().Stage_Table();
    const auto isEarlier = [&](const std::string& a, const std::string& b) {
        // The rows can be used unchecked because ReadClearedStages lists only stages that have
        // one.
        return stages[a]->stage_id < stages[b]->stage_id;
    };
    for (auto& [chapter, difficulties] : ClearStageList)
        for (auto& [difficulty, tids] : difficulties)
            if (!std::ranges::is_sorted(tids, isEarlier)) StableSort(tids, isEarlier);
}

// For a side stage {1, 0, 0, 5} is complete, for any other stage it is one star of three.
bool StageInfo::IsMaxStar(std::string_view stageTid) const {
    const StageClear* clear = GetCompleStage(stageTid);
    const auto* stage = Tables().Stage_Table().TryGetData(stageTid);
    if (!clear || !stage) return false;
    // Side stages have one star.
    return stage->contents_type_id == Consts::CONTENTS_TYPE_ID::stage_sub ? clear->front() == 1
                                                                          : HasAllStars(*clear);
}

int StageInfo::BestClearChapter() const {
    const auto* best = Tables().Stage_Table().TryGetData(GetBestClearStageID(Difficulty::normal));
    // Without a row for the best stage the answer is the first chapter.
    return best ? best->theme_id : 1;
}

int StageInfo::GetRescuedKkaebigongCount(std::string_view chapterKey) const {
    return static_cast<int>(GroupOf(RescuedKkaebiListDic, chapterKey).size());
}

StageInfo::Difficulty StageInfo::ParseStageLevel(std::string_view level) {
    // Any text other than "h" and "vh" counts as normal.
    return CaseOf<Difficulty>(level, {{"h", Difficulty::hard}, {"vh", Difficulty::veryhard}},
                              Difficulty::normal);
}

std::vector<Consts::RewardState> StageInfo::GetRewardStates(int themeId, Difficulty level) const {
    return StarRewardStates(ChapterReward, themeId, level, Player().GetStarAchievedCount(themeId, level));
}

Consts::RewardState StageInfo::GetRewardState(int chapter, Difficulty difficulty, int rewardIndex) const {
    return ItemAt(GetRewardStates(chapter, difficulty), rewardIndex);
}

bool StageInfo::CheckRewardState(int chapter, Difficulty difficulty, int rewardIndex) {
    const int stars = Player().GetStarAchievedCount(chapter, difficulty);
    // With an empty record of taken rewards no step comes out as Received, so Active means just
    // that the stars suffice.
    return ItemAt(StarRewardStates({}, chapter, difficulty, stars), rewardIndex) ==
           Consts::RewardState::Active;
}

bool StageInfo::IsActivateChapterReward(int chapter, Difficulty difficulty) const {
    return std::ranges::count(GetRewardStates(chapter, difficulty), Consts::RewardState::Active) > 0;
}
