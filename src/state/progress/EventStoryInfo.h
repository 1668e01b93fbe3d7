#pragma once

#include "core/consts/Content.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"
#include "state/progress/StarProgress.h"

#include <string>
#include <string_view>
#include <vector>

struct Stage_TableData;

// The player's progress through the stages of event stories.
class EventStoryInfo {
public:
    using Difficulty = Consts::LEVEL_DIFFICULTY;

    OrderedMap<std::string, StageClear> ClearEventStage;
    ChapterRewards ClearReward;

    // The section "storyinfo", and the "bonus" and the "stage" of one event in it, with their wrapping.
    void UpdateEventStory(JToken section);
    void SetBonusInfo(JToken bonus);
    void UpdateCelarStatge(JToken stage);
    // The red dots of the star rewards, while the event runs.
    void UpdateEventStoryReddot(std::string_view eventId) const;

    bool IsClear(std::string_view stageTid) const { return ClearEventStage.Contains(stageTid); }
    // None for a stage that was never cleared.
    const StageClear* GetStars(std::string_view stageTid) const { return ClearEventStage.Find(stageTid); }
    int GetBonus(std::string_view key) const { return _bonusInfos.Get(key); }
    bool IsMaxStar(std::string_view stageTid) const;
    // Whether a stage is the next one to play.
    bool IsOpened(const Stage_TableData& stage) const;

    // The rewards for a chapter's stars.
    int GetStarAchievedCount(int chapter, Difficulty difficulty) const;
    std::vector<Consts::RewardState> GetRewardStates(int themeId, Difficulty difficulty) const;
    Consts::RewardState GetRewardState(int chapter, Difficulty difficulty, int index) const;
    // The same as if nothing had been taken.
    Consts::RewardState CheckRewardState(int chapter, Difficulty difficulty, int index) const;
    bool IsActivateChapterReward(int chapter, Difficulty difficulty) const;

private:
    OrderedMap<std::string, int> _bonusInfos;
};
