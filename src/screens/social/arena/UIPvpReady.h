#pragma once

#include "net/RestRequest.h"
#include "ui/UIBase.h"

#include <vector>

class ExImage;
class ExTMPUI;
class PvPTeam;
class RectTransform;
class UIPvpTeamFormation;
class UITeamSlot;
class UITier;

// One side of the coming battle.
class UIPvpReadyInfo final : public Component {
public:
    void Init(const PvPTeam& team, bool isEnemy);

    FIELDS(UIPvpReadyInfo, _tier, _nameTMP, _clanNameMP, _combatPowerTMP, _nationImage)

private:
    Ref<UITier> _tier;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _clanNameMP;
    Ref<ExTMPUI> _combatPowerTMP;
    Ref<ExImage> _nationImage;
};

// Both teams before a battle of the arena. The player can still move his heroes.
class UIPvpReady final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    // The player has saved a team in the editor.
    void ShowSavedTeam();

    void OnClickStartPvp();
    void OnClickTeamSetting();
    void OnClickShowQuickEquipPopup();

    FIELDS(UIPvpReady, _combatPowerHightObj, _myInfo, _enemyInfo, _myTeamFormation, _enemySlots,
           _enemyTeamSlots)
    OPERATIONS(UIPvpReady, OnClickStartPvp, OnClickTeamSetting, OnClickShowQuickEquipPopup)

private:
    void UpdateUI();
    void UpdateSlot(const PvPTeam& enemy);
    void EnterPvp();

    Ref<Object> _combatPowerHightObj;
    Ref<UIPvpReadyInfo> _myInfo;
    Ref<UIPvpReadyInfo> _enemyInfo;
    Ref<UIPvpTeamFormation> _myTeamFormation;
    std::vector<Ref<RectTransform>> _enemySlots;  // by position; the last one is the supporter's
    std::vector<Ref<UITeamSlot>> _enemyTeamSlots;
    RestRequest _request;
};
