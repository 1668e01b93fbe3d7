/*
 * Tracks cleared stages, star rewards and bonus counts of event stories, and derives from them
 * what is open, complete or claimable. UpdateEventStory walks the events of a section and passes
 * their parts to SetBonusInfo and UpdateCelarStatge, which add to shared maps that are not split
 * by event. Reward states come from ClearReward and a star count that is worked out anew on each
 * call, so nothing has to be refreshed after an update except the red dots.
 */
#include "state/progress/EventStoryInfo.h"

#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Mission_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Event_Story_Table.h"

#include <algorithm>

using namespace shorthands;

void EventStoryInfo::UpdateEventStory(JToken section) {
    ReadSection("storyinfo", section, [&] {
        for (const auto [eventId, token] : ServerMap::Of(section)) {
            const auto event = ServerMap::Of(token);
            SetBonusInfo(event["bonus"]);
            UpdateCelarStatge(event["stage"]);
        }
    });
}

void EventStoryInfo::SetBonusInfo(JToken bonus) {
    ReadSection("storyinfo bonus", bonus, [&] {
        for (const auto [key, count] : ServerMap::Of(bonus))
            _bonusInfos.Set(key, ExtensionMethod::N_Int(count));
    });
}

void EventStoryInfo::UpdateCelarStatge(JToken stage) {
    ReadSection("storyinfo stage", stage, [&] {
        const auto progress = ServerMap::Of(stage);
        // Overwrites the entry of each stage that is named and keeps the others, so a reply may
        // carry just the stages that changed.
        for (const auto [tid, list] : progress.Map("CS")) ClearEventStage.Set(tid, ReadStageClear(list));
        ReadChapterRewards(progress.Map("CR"), ClearReward);
    });
}

void EventStoryInfo::UpdateEventStoryReddot(std::string_view eventId) const {
    const TableManager& tables = Tables();
    const auto* story = tables.Event_Story_Table().TryGetData(eventId);
    // The id is tried as a row's own id first, then as that of an event.
    if (!story) story = &tables.Event_Story_Table().GetEventData(eventId);
    const auto chapter = Parse<int>(story->event_stage);
    // When the stage column holds no number or the event is not running, the dots are left as they
    // are, not put out.
    if (!chapter || Player().CheckEventState(story->event_connect_tid) != EVENT_STATE::Play) return;
    // The index serves both as the difficulty and as the dot's position, which holds only while a
    // chapter's difficulties are numbered from 0 without gaps.
    for (int index = 0; index < std::ssize(tables.Stage_Table().GetStageLevelDifficulties(*chapter));
         ++index) {
        const auto difficulty = static_cast<Difficulty>(index);
        RedDotManager::Instance()->SetActiveRedDot("reddot_event_story_star_reward_" + NameOf(difficulty),
                                                   index, index,
                                                   IsActivateChapterReward(*chapter, difficulty));
    }
}

bool EventStoryInfo::IsMaxStar(std::string_view stageTid) const {
    const StageClear* clear = GetStars(stageTid);
    if (!clear) return false;
    const int missions = Tables().Stage_Mission_Table().GetMissionCount(stageTid);
    // With fewer than two missions only the first flag matters; from two on, the whole entry has
    // to be complete.
    return missions < 2 ? clear->front() == 1 : HasAllStars(*clear);
}

bool EventStoryInfo::IsOpened(const Stage_TableData& stage) const {
    const auto& stages = Tables().Stage_Table();
    // A cleared stage answers no here, unlike in DungeonInfo::IsOpen, because only the next one to
    // play is wanted.
    if (!stages.TryGetData(stage.tid) || IsClear(stage.tid)) return false;
    const auto* first =
        ItemAt(stages.GetDatas(std::to_string(stage.theme_id), stage.level_difficulty, stage.level_type), 0);
    // The first stage of each combination of theme, difficulty and level type needs no
    // predecessor. The search below stays within that combination too.
    if (first && first->tid == stage.tid) return true;
    const auto* before = stages.GetPrevStageData(stage.theme_id, stage.stage_id, stage.contents_type_id,
                                                 stage.level_difficulty, stage.level_type);
    return before && IsClear(before->tid);
}

int EventStoryInfo::GetStarAchievedCount(int chapter, Difficulty difficulty) const {
    int stars = 0;
    for (const auto* stage : Tables().Stage_Table().GetDatas(chapter, difficulty)) {
        const StageClear* clear = GetStars(stage->tid);
        // Story stages never add to the total, even when they have an entry.
        if (clear && stage->level_type != Consts::LEVEL_TYPE::story) stars += CountStars(*clear);
    }
    return stars;
}

std::vector<Consts::RewardState> EventStoryInfo::GetRewardStates(int themeId, Difficulty difficulty) const {
    return StarRewardStates(ClearReward, themeId, difficulty, GetStarAchievedCount(themeId, difficulty));
}

Consts::RewardState EventStoryInfo::GetRewardState(int chapter, Difficulty difficulty, int index) const {
    return ItemAt(GetRewardStates(chapter, difficulty), index);
}

Consts::RewardState EventStoryInfo::CheckRewardState(int chapter, Difficulty difficulty, int index) const {
    return ItemAt(StarRewardStates({}, chapter, difficulty, GetStarAchievedCount(chapter, difficulty)),
                  index);
}

bool EventStoryInfo::IsActivateChapterReward(int chapter, Difficulty difficulty) const {
    return std::ranges::count(GetRewardStates(chapter, difficulty), Consts::RewardState::Active) > 0;
}
