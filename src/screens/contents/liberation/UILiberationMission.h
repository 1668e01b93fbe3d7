#pragma once

#include "core/SharedList.h"
#include "ui/UIBase.h"

#include <functional>
#include <vector>

class ExTMPUI;
class Image;
class ItemCell;
class RecycleScroll;
class RewardRow;
class Slider;
struct LiberationMissionCellData;
struct Liberation_Quest_TableData;
struct Liberation_TableData;

// Asks whether the player gives what a mission wants. It lies hidden in the screen of the missions.
class UIPopupDonation final : public Component {
public:
    void InitData(const Liberation_Quest_TableData& quest, std::function<void()> donated);
    void OnClickOk();
    void OnClickClose() { SetActive(false); }

    FIELDS(UIPopupDonation, _icon, _decsTMP, _holdTMP, _dimd)
    OPERATIONS(UIPopupDonation, OnClickOk, OnClickClose)

private:
    Ref<Image> _icon;
    Ref<ExTMPUI> _decsTMP;
    Ref<ExTMPUI> _holdTMP;
    Ref<Object> _dimd;  // over OK, while he has too little
    const Liberation_Quest_TableData* _data = nullptr;
    std::function<void()> _updateListAction;
};

// The missions that free the area of a chapter, and the reward for all of them.
//
// Options: Tid (of a row of the Liberation table).
class UILiberationMission final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void SetPercentUI();
    void UpdateQuestCells();
    void OpenDonationPopup(const Liberation_Quest_TableData& quest);
    void OnClickReward();
    void OnClickRejecDonation();

    FIELDS(UILiberationMission, _areaNoTMP, _percentTMP, _progressBtnTMP, _progressBtnDimd, _percentSlider,
           _percentTMPObj, _completeObj, _uiPopupDonation, _scroll, _amountTMP, _itemCells, _goalValue)
    OPERATIONS(UILiberationMission, OnClickReward, OnClickRejecDonation)

private:
    void SetRewardUI();
    void SetQuestList();

    Ref<ExTMPUI> _areaNoTMP;
    Ref<ExTMPUI> _percentTMP;
    Ref<ExTMPUI> _progressBtnTMP;
    Ref<Object> _progressBtnDimd;
    Ref<Slider> _percentSlider;
    Ref<Object> _percentTMPObj;
    Ref<Object> _completeObj;
    Ref<UIPopupDonation> _uiPopupDonation;
    Ref<RecycleScroll> _scroll;
    Ref<ExTMPUI> _amountTMP;
    std::vector<Ref<ItemCell>> _itemCells;
    int _goalValue = 100;  // percent
    SharedList<LiberationMissionCellData> _cellDatas;
    const Liberation_TableData* _data = nullptr;
};

// Celebrates that an area is free.
//
// Options: Index (its chapter), List (what it has given, a SharedList<ItemCellData>).
class UILiberationReward final : public UIBase {
public:
    void Show(const UIOptions& options) override;

    FIELDS(UILiberationReward, _areaTitleTMP, _rewards)

private:
    Ref<ExTMPUI> _areaTitleTMP;
    Ref<RewardRow> _rewards;
};
