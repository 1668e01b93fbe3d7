#pragma once

#include "core/SharedList.h"
#include "ui/UIPopup.h"

// The pop-ups of the ranked boss contents.

class ExTMPUI;
class RecycleScroll;
class UITier;
struct TeamCellData;

// The player's place in the season, and what the last battle has changed.
//
// Options: EnumType (the leaderboard).
class UIPopupTotalResult final : public UIPopup {
public:
    void Show(const UIOptions& options) override;

    FIELDS(UIPopupTotalResult, _uiTier, _rankTMP, _increaseRankTMP, _highScoreTMP, _increaseHighScoreTMP)

private:
    Ref<UITier> _uiTier;
    Ref<ExTMPUI> _rankTMP;  // the texts of these two take a number
    Ref<ExTMPUI> _increaseRankTMP;
    Ref<ExTMPUI> _highScoreTMP;
    Ref<ExTMPUI> _increaseHighScoreTMP;
};

// The player's best score in the boss raid, and the sum of all.
class UIPopupTotalScore final : public UIPopup {
public:
    void Show(const UIOptions& options) override;

    FIELDS(UIPopupTotalScore, _highScoreTMP, _totalScoreTMP)

private:
    Ref<ExTMPUI> _highScoreTMP;
    Ref<ExTMPUI> _totalScoreTMP;
};

// The teams with which a ranked player has fought the boss raid.
//
// Options: Data (a TotalConfig), Bool (of the player himself).
class UIPopupUsedTeam final : public UIPopup {
public:
    void Init() override;
    void Show(const UIOptions& options) override;

    FIELDS(UIPopupUsedTeam, _scroll)

private:
    Ref<RecycleScroll> _scroll;
    SharedList<TeamCellData> _cellDatas;
};
