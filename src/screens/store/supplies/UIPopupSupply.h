#pragma once

#include "ui/UIBase.h"

#include <string>
#include <vector>

class ExTMPUI;
class Image;
class RewardRow;
class Slider;

// One of the three things that supplies bring.
class SupplyItemCell final : public Component {
public:
    // `descTid` says in the information how likely it is; empty elsewhere.
    void Init(const std::string& rewardGroup, bool isLast, const std::string& boxIcon,
              const std::string& descTid = {});

    FIELDS(SupplyItemCell, _icon, _indexTMP)
    OPTIONAL_FIELDS(SupplyItemCell, _descTMP)

private:
    Ref<Image> _icon;
    Ref<ExTMPUI> _indexTMP;
    Ref<ExTMPUI> _descTMP;
};

// The supplies that have piled up, what each fill may bring, and how long the next one takes.
class UIPopupSupply final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void UpdateUI();
    // Shows what is in the box.
    void SetSupplyItemsUI();

    void OnClickRewardSupply();
    void OnClickConfirmDimd();
    void OnClickInfoObjectOpen();
    void OnClickInfoObjectClose();

    FIELDS(UIPopupSupply, _levelTMP, _accureSlider, _accurePercentTMP, _nextRefreshTMP, _nextRefreshSlider,
           _timeTMP, _rewards, _emptyObj, _confirmDimdObj, _infoObj, _supplyCells, _supplyInfoCells)
    OPERATIONS(UIPopupSupply, OnClickRewardSupply, OnClickConfirmDimd, OnClickInfoObjectOpen,
               OnClickInfoObjectClose)

private:
    void SetItemListUI();
    Routine WaitForFills();
    Routine TellOfMail();
    void UpdateLobbyPercent() const;

    Ref<ExTMPUI> _levelTMP;
    Ref<Slider> _accureSlider;  // how full the box is
    Ref<ExTMPUI> _accurePercentTMP;
    Ref<ExTMPUI> _nextRefreshTMP;
    Ref<Slider> _nextRefreshSlider;
    Ref<ExTMPUI> _timeTMP;  // how long it takes to fill the box
    Ref<RewardRow> _rewards;
    Ref<Object> _emptyObj;
    Ref<Object> _confirmDimdObj;
    Ref<Object> _infoObj;
    std::vector<Ref<SupplyItemCell>> _supplyCells;
    std::vector<Ref<SupplyItemCell>> _supplyInfoCells;
    RoutineSlot _wait;
    RoutineSlot _waitToast;
};
