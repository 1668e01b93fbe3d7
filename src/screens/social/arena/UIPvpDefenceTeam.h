#pragma once

#include "core/SharedList.h"
#include "net/RestRequest.h"
#include "screens/social/arena/UIPvpTeamFormation.h"
#include "ui/UIBase.h"

class ExTMPUI;
class RecycleScroll;
struct PvpTeamCellData;

// Forms the team that defends the player in the arena: a tap on a hero of the list takes him in or out, and
// the team's heroes are dragged to their positions.
class UIPvpDefenceTeam : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;

    void OnClickAutoTeamSetting();
    void OnClickClearTeam();
    void OnClickShowQuickEquipPopup();
    virtual void OnClickSaveTeam();
    void OnClickGoback();

    FIELDS(UIPvpDefenceTeam, _combatPowerTMP, _formation, _scroll)
    OPERATIONS(UIPvpDefenceTeam, OnClickAutoTeamSetting, OnClickClearTeam, OnClickShowQuickEquipPopup,
               OnClickSaveTeam, OnClickGoback)

protected:
    const PvpFormation& Formation() const { return _formation->Formation(); }
    void Display(const PvpFormation& formation);
    using UIBase::Display;
    // The reply may come when the player has left already.
    void OnSaved();
    // Of the heroes in the team.
    int CombatPower() const;

    RestRequest _request;

private:
    void ClickFillSlot(const std::string& tid);
    void OnTeamChanged();
    void UpdateList();

    Ref<ExTMPUI> _combatPowerTMP;
    Ref<UIPvpTeamFormation> _formation;
    Ref<RecycleScroll> _scroll;
    SharedList<PvpTeamCellData> _cellDatas;
};
