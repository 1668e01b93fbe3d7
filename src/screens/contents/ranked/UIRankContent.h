#pragma once

#include "core/consts/Content.h"
#include "engine/base/DateTime.h"
#include "engine/object/Routine.h"
#include "ui/UIBase.h"

#include <string>
#include <vector>

class BossInfo;
class ExTMPUI;
class UIRedDot;
class UITier;
class UITotalBoss;
class VerticalLayoutGroup;

// What the screens of the raid, the challenge and the trial share: the bosses, the time that the season has
// left, the player's rank and score, and the way to the ranking.
class UIRankContent : public UIBase {
public:
    void Init() override;
    void Refresh() override;
    // Shows that the season is over.
    void ExpiredSeason() { ShowSeasonOpen(false); }
    void OnClickRankInfo();

    FIELDS(UIRankContent, _bossList, _layoutGroup, _uiTier, _expiredTimeTMP, _rankTMP, _totalScoreTMP,
           _maskObj, _endObj, _leaderboardId)
    OPTIONAL_FIELDS(UIRankContent, _rewardCountTMP, _uiRewardBtnReddot)
    OPERATIONS(UIRankContent, OnClickRankInfo)

protected:
    // The rows of the bosses who can be fought in this season.
    virtual std::vector<std::string> BossTids() const = 0;
    virtual void UpdateUI();
    // Shows what is known, and then what the server says.
    void ShowSeason();
    void UpdateRewardCount();
    void UpdateReddotInfo(const std::string& tid, int index);

    Consts::LEADERBOARDID _leaderboardId = Consts::LEADERBOARDID::None;

private:
    BossInfo& Season() const;
    void ShowSeasonOpen(bool isOpen);
    void AskForSeason();
    void UpdateExpiredTime(DateTime end);
    void ShowUIPopupTotalResult();
    void SetupBossList();
    void UpdateRank();

    std::vector<Ref<UITotalBoss>> _bossList;
    Ref<VerticalLayoutGroup> _layoutGroup;  // of the bosses
    Ref<UITier> _uiTier;
    Ref<ExTMPUI> _expiredTimeTMP;
    Ref<ExTMPUI> _rankTMP;  // its text takes the rank
    Ref<ExTMPUI> _totalScoreTMP;
    Ref<ExTMPUI> _rewardCountTMP;  // its text takes the rewards that are left, and all
    Ref<Object> _maskObj;          // shown while the season runs
    Ref<Object> _endObj;           // and afterwards
    Ref<UIRedDot> _uiRewardBtnReddot;
    RoutineSlot _countdown;
};

// The boss raid, where one attempt may take several teams.
class UITotal final : public UIRankContent {
public:
    UITotal() { _leaderboardId = Consts::LEADERBOARDID::Total; }
    void Show(const UIOptions&) override { ShowSeason(); }
    // The open raid, from any screen. Afterwards the player is back at the bosses.
    static void AskToGiveUp();

private:
    std::vector<std::string> BossTids() const override;
};

// The challenge or the trial.
//
// Options: EnumType (which of the two, as a LEADERBOARDID).
class UIChallenge final : public UIRankContent {
public:
    void Show(const UIOptions& options) override;

    OPTIONAL_FIELDS(UIChallenge, _uiReceivableReddot, _titleTMP)

private:
    std::vector<std::string> BossTids() const override;
    void UpdateUI() override;

    Ref<UIRedDot> _uiReceivableReddot;
    Ref<ExTMPUI> _titleTMP;
};
