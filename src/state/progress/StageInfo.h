#pragma once

#include "core/consts/Content.h"
#include "engine/base/Event.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"
#include "state/progress/StarProgress.h"

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// The player's progress through the main stages.
class StageInfo {
public:
    using Difficulty = Consts::LEVEL_DIFFICULTY;

    OrderedMap<std::string, StageClear> ClearStage;
    ChapterRewards ChapterReward;
    OrderedMap<Difficulty, std::string> BestStages;  // the furthest that was cleared
    // The cleared stages by chapter. The last difficulty is the highest, and the last stage the furthest.
    OrderedMap<int, std::map<Difficulty, std::vector<std::string>>> ClearStageList;
    OrderedMap<std::string, std::vector<std::string>> RescuedKkaebiListDic;
    std::string NowStage;
    std::array<std::string, 4> NowCharacter;
    // The result of a battle raises it with the stage, once the server has accepted the clear.
    Event<const std::string&> OnClearStage;

    // The "stage" of "datainfo", with its wrapping.
    void UpdateStage(JToken stageData);

    bool IsClear(std::string_view stageTid) const { return ClearStage.Contains(stageTid); }
    // None for a stage that was never cleared.
    const StageClear* GetCompleStage(std::string_view tid) const { return ClearStage.Find(tid); }
    int GetStageCelarCount(std::string_view stageTid) const { return ClearStage.Get(stageTid).back(); }
    bool IsMaxStar(std::string_view stageTid) const;
    // At the normal difficulty; 1 before any clear.
    int BestClearChapter() const;
    std::string GetBestClearStageID(Difficulty level) const { return BestStages.Get(level); }
    int GetRescuedKkaebigongCount(std::string_view chapterKey) const;
    // From "n", "h" and "vh".
    static Difficulty ParseStageLevel(std::string_view level);

    // The rewards for a chapter's stars.
    std::vector<Consts::RewardState> GetRewardStates(int themeId, Difficulty level) const;
    Consts::RewardState GetRewardState(int chapter, Difficulty difficulty, int rewardIndex) const;
    // Whether the player has the stars for a step, taken or not.
    static bool CheckRewardState(int chapter, Difficulty difficulty, int rewardIndex);
    bool IsActivateChapterReward(int chapter, Difficulty difficulty) const;

private:
    void ReadClearedStages(const ServerMap& stages);
    void SortedClearStageList();
};
