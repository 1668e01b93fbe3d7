/*
 * Two popups that work together on one hero: the first collects presents and gives them, the
 * second buys back the day's count. Each learns its hero in Show, so the click handlers count on
 * Show having run. The first hands the second a callback, so its own count is up to date once the
 * second has closed.
 */
#pragma once

#include "core/SharedList.h"
#include "net/RestRequest.h"
#include "state/ServerValues.h"
#include "ui/UIBase.h"

#include <functional>
#include <string>

class Animator;
class ExImage;
class ExTMPUI;
class RecycleScroll;
class Slider;
struct LikeabilityItemCellData;

// Gives a hero presents, which raise his affection. Each hero takes so many a day.
//
// Options: Tid (the hero), OnClickClosed.
class UIPopupGiveGift final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;
    // Going back takes the same way as the close button and slides the page out first.
    void GoBack() override { OnClickClose(); }
    void OnClickClose();

    void OnClickAutoSelectButton();
    void OnClickGiveGiftButton();
    void OnClickResetButton();

    FIELDS(UIPopupGiveGift, _portraitIllustImage, _characterNameTmp, _likeLevelTmp, _likeLevelBeforeTmp,
           _likeLevelAfterTmp, _likeExpTmp, _giftExpTmp, _resetCountTmp, _giveGiftDimmedObject, _expBarSlider,
           _recycleScroll)
    OPTIONAL_FIELDS(UIPopupGiveGift, _slideAnimator)
    OPERATIONS(UIPopupGiveGift, OnClickAutoSelectButton, OnClickGiveGiftButton, OnClickResetButton)
    OPTIONAL_OPERATIONS(UIPopupGiveGift, OnClickClose)

private:
    Routine CloseRoutine();
    void UpdateData();
    void UpdateUI();
    void UpdateRankUI();
    int GetTotalGiftExp() const;
    int SelectedGifts() const;
    // Whether the hero takes so many today; if not, the player is told why.
    bool TakesGifts(int count) const;
    // Called by a cell when its count has changed; it may lower that count again before the
    // preview is refreshed.
    void OnSelected(LikeabilityItemCellData& gift);
    void OnGiven(ExtensionMethod::JToken reply);
    void ShowLikeabilityLevelup(ExtensionMethod::JToken reply);
    void StopVoices() const;

    Ref<ExImage> _portraitIllustImage;
    Ref<ExTMPUI> _characterNameTmp;
    Ref<ExTMPUI> _likeLevelTmp;
    Ref<ExTMPUI> _likeLevelBeforeTmp;
    Ref<ExTMPUI> _likeLevelAfterTmp;
    Ref<ExTMPUI> _likeExpTmp;
    Ref<ExTMPUI> _giftExpTmp;
    Ref<ExTMPUI> _resetCountTmp;
    Ref<Object> _giveGiftDimmedObject;
    Ref<Slider> _expBarSlider;
    Ref<RecycleScroll> _recycleScroll;
    Ref<Animator> _slideAnimator;

    // Holds the selected counts too, so rebuilding it replaces the gift data that carried the
    // selection.
    SharedList<LikeabilityItemCellData> _dataList;
    std::string _characterTid;
    // Level and total as of the last UpdateData, kept to recognise a rise when the reply arrives.
    int _beforeLevel = 1;
    int _beforeTotalExp = 0;
    // Has to have ended before the next gift is sent.
    RestRequest _request;
    std::function<void()> _onClose;
    // Runs while the page slides out, and so tells OnClickClose that closing has begun.
    RoutineSlot _animationRoutine;
};

// Buys a hero's gifts of the day back. Options: Tid (the hero), Callback (after closing).
class UIPopupGiftCountReset final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;
    void OnClickOk();

    FIELDS(UIPopupGiftCountReset, _beforeGiftCountTmp, _afterGiftCountTmp, _costTypeImageArray, _costTmp,
           _totalAmountTmp)
    OPERATIONS(UIPopupGiftCountReset, OnClickOk)

private:
    void UpdateUI();

    Ref<ExTMPUI> _beforeGiftCountTmp;
    Ref<ExTMPUI> _afterGiftCountTmp;
    // All of them get the same icon, that of i_cash.
    std::vector<Ref<ExImage>> _costTypeImageArray;
    Ref<ExTMPUI> _costTmp;
    Ref<ExTMPUI> _totalAmountTmp;
    std::string _characterTid;
    RestRequest _request;
    // Runs at each close, even without a purchase.
    std::function<void()> _onClose;
};
