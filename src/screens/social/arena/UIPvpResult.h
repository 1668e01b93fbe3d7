#pragma once

#include "engine/base/Colour.h"
#include "state/battle/ResultData.h"
#include "ui/UIBase.h"

#include <functional>
#include <string>

class Animator;
class ExTMPUI;
class RewardRow;
class Slider;
class UIBattleStat;
class UITier;

// How a battle of the arena has ended. Options: Data (a PvPResultInfo), Action (runs back in the lobby).
class UIPvpResult final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void OnDisabled() override;

    void OnClickBattleStat();
    void OnClickLobby() { Leave(false); }
    // Back to the arena.
    void OnClickExit() { Leave(true); }

    FIELDS(UIPvpResult, _curTier, _nextTier, _uiBattleStat, _scoreSlider, _victoryObj, _defeatObj,
           _victoryRewardColor, _defeatRewardColor, _timeTMP, _coinValueTMP, _scoreValueTMP, _remainScoreTMP,
           _victoryCHparent, _defeatCHparent)
    OPERATIONS(UIPvpResult, OnClickBattleStat, OnClickLobby, OnClickExit)

private:
    void UpdateUI();
    void ShowTier();
    void ShowPortrait();
    void Leave(bool toArena);

    Ref<UITier> _curTier;
    Ref<UITier> _nextTier;
    Ref<UIBattleStat> _uiBattleStat;
    Ref<Slider> _scoreSlider;
    Ref<Object> _victoryObj;
    Ref<Object> _defeatObj;
    Colour _victoryRewardColor;
    Colour _defeatRewardColor;
    Ref<ExTMPUI> _timeTMP;
    Ref<ExTMPUI> _coinValueTMP;
    Ref<ExTMPUI> _scoreValueTMP;
    Ref<ExTMPUI> _remainScoreTMP;
    Ref<Object> _victoryCHparent;
    Ref<Object> _defeatCHparent;
    PvPResultInfo _result;
    std::function<void()> _onChangedTier;
};

// Tells that the player has risen to another tier, or fallen. Options: EnumType (a ChangeType), Tid (the
// tier).
class UIPvpChangeTier final : public UIBase {
public:
    void Show(const UIOptions& options) override;

    FIELDS(UIPvpChangeTier, _uiTier, _upObj, _downObj, _tierNameTMP, _tierDescTMP, _rewards)
    OPTIONAL_FIELDS(UIPvpChangeTier, _animator)

private:
    Ref<UITier> _uiTier;
    Ref<Object> _upObj;
    Ref<Object> _downObj;
    Ref<ExTMPUI> _tierNameTMP;
    Ref<ExTMPUI> _tierDescTMP;
    Ref<RewardRow> _rewards;  // of a first promotion
    Ref<Animator> _animator;
};
