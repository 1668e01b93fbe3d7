/*
 * Shows how many stars were taken out of a total, and opens the reward popup for the same stage.
 * Show finds the chapter and level through a stage's row, and the stage's family decides which
 * part of the player's state gives the taken stars. UIStar draws single stars from a list of
 * values.
 */
#include "screens/stage/maps/UIStarReward.h"

#include "screens/stage/info/StageRules.h"
#include "screens/stage/popups/RewardPopups.h"
#include "state/Shorthands.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/EventStoryInfo.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

void UIStarReward::Show(const std::string& stageTid, const std::string& redDotTid) {
    const auto* stage = Tables().Stage_Table().TryGetData(stageTid);
    // An unknown stage leaves the text, the dot and the stage for the popup as they were.
    if (!stage) return;
    const int chapter = stage->theme_id;
    const auto level = stage->level_difficulty;
    const auto show = [&](int taken, int dotIndex, int dotParent) {
        // Without a dot id the red dot isn't touched.
        if (!redDotTid.empty()) _uiRedDot->UpdateRedDot(redDotTid, dotIndex, dotParent);
        _starsRewardTMP->SetText(
            fmt::format("<color=#9b8cff>{}</color> / {}", taken, Player().GetStarCount(chapter, level)));
    };

    SetActive(true);
    _stageTid = stageTid;
    switch (StageRules::FamilyOf(*stage)) {
        case StageFamily::Story:
            return show(Player().GetStarAchievedCount(chapter, level), ToInt(level), chapter - 1);
        // An event's dot takes the level as both index and parent, while a story's parent is the
        // chapter counted from 0.
        case StageFamily::Event:
            return show(Player().EventStoryInfo.GetStarAchievedCount(chapter, level), ToInt(level),
                        ToInt(level));
        default: return show(Player().DungeonInfo.GetStarAchievedCount(stage->contents_type_id), 0, -1);
    }
}

void UIStarReward::OnClickStarShowRewardPopup() {
    UIManager::Instance()->Show<UIPopupStarReward>({{UIOption::Tid, _stageTid}});
}

void UIStar::Show(const std::vector<int>& starValues) {
    SetActive(true);
    SetShown(_offList, true);
    int place = 0;
    // Only a value of exactly 1 lights a star, so 1, 0, 1 lights the first and third. The off
    // stars are all shown, whatever the values.
    for (const auto& star : _onList) star->SetActive(ItemAt(starValues, place++) == 1);
}
