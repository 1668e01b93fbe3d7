#pragma once

#include "core/SharedList.h"
#include "ui/UIBase.h"

#include <memory>
#include <string>
#include <vector>

class ExTMPUI;
class Image;
class RecycleScroll;
class ResultData;
class UIBattleStat;
class UIExpResult;
class UIFoodButton;
class UIStageResultStars;
class UISweepResult;
class UITotalResult;
struct ItemCellData;
struct Stage_TableData;

// What a won battle or a sweep has brought. It has two pages: first what the content counts, such as stars,
// experience or a score, then the rewards with the ways on.
//
// Options: Data (a std::shared_ptr<ResultData>), List (a SharedList<ItemCellData>; for a sweep a vector with
// one for each run).
class UIResult final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    // What the open page's own button does.
    void GoBack() override;
    void Close(bool needCached = true) override;
    void OnDisabled() override;

    void OnClickNext() { ShowReward(); }
    // To the content's own screen, at the stage that follows, or after a sweep at the same one.
    void OnClickOk();
    void OnClickLobby();
    // Straight into the stage that follows.
    void OnClickContinue();
    void OnClickBattleStat();

    FIELDS(UIResult, _victoryTitleObj, _sweepTitleObj, _stageTitleObj, _stageTitleTMP, _characterImg,
           _victoryMessage, _uiExpResult, _uiTotalResult, _uiSweepResult, _uiStarRsult, _uiBattleStat,
           _rewardScroll, _rewardListObj, _stageContinueObj, _foodButton, _nextObj, _okObj, _lobbyObj,
           _battleStatObj, _challangeBtnsObj, _continueObj)
    OPERATIONS(UIResult, OnClickNext, OnClickOk, OnClickLobby, OnClickContinue, OnClickBattleStat)

private:
    bool IsSweep() const;
    void ShowHero();
    void UpdateContentResult();
    void ShowStars();
    void ShowReward();
    void SetActiveOkButton(bool shown);
    void SetActiveContinueButton();
    const Stage_TableData* NextStage() const;
    void CheckContentRedDot() const;
    void SendAnalytics() const;

    Ref<Object> _victoryTitleObj;
    Ref<Object> _sweepTitleObj;
    Ref<Object> _stageTitleObj;
    Ref<ExTMPUI> _stageTitleTMP;
    Ref<Image> _characterImg;
    Ref<ExTMPUI> _victoryMessage;
    Ref<UIExpResult> _uiExpResult;
    Ref<UITotalResult> _uiTotalResult;
    Ref<UISweepResult> _uiSweepResult;
    Ref<UIStageResultStars> _uiStarRsult;
    Ref<UIBattleStat> _uiBattleStat;
    Ref<RecycleScroll> _rewardScroll;
    Ref<Object> _rewardListObj;
    Ref<Object> _stageContinueObj;
    Ref<UIFoodButton> _foodButton;
    Ref<Object> _nextObj;
    Ref<Object> _okObj;
    Ref<Object> _lobbyObj;
    Ref<Object> _battleStatObj;
    Ref<Object> _challangeBtnsObj;  // on the challenge road, in the place of OK and Lobby
    Ref<Object> _continueObj;       // one of them

    std::shared_ptr<ResultData> _resultData;
    const Stage_TableData* _stage = nullptr;
    SharedList<ItemCellData> _cellDatas;
    std::string _voice;
};

// What stands behind the result screen.
class UIResultBg final : public UIBase {
public:
    void Show(const UIOptions&) override {}
};
