/*
 * Edits a formation against the list of the player's heroes. _formation holds the team being
 * edited, and _cellDatas holds one record for each hero, which the list's cells show. Taps, the
 * automatic choice and clearing build a new PvpFormation and pass it to Display, while changes
 * made in _formation itself come through OnChanged; both end in OnTeamChanged, which marks the
 * records and sums the power. Nothing reaches the server before OnClickSaveTeam.
 */
#include "screens/social/arena/UIPvpDefenceTeam.h"

#include "engine/base/Sort.h"
#include "net/RestApiManager.h"
#include "screens/items/UIQuickEquipPresetUI.h"
#include "screens/social/arena/PvpTeamCell.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpInfo.h"
#include "ui/UIManager.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

using namespace shorthands;

namespace {

SharedList<PvpTeamCellData> Roster() {
    SharedList<PvpTeamCellData> heroes;
    for (const auto& hero : Player().CharacterInfo.GetAllSarn())
        heroes.push_back(std::make_shared<PvpTeamCellData>(hero->Tid));
    // Heroes that compare as equal keep the order of GetAllSarn.
    StableSortBy(heroes, [](const auto& a, const auto& b) { return a->CompareTo(*b); });
    return heroes;
}

}  // namespace

void UIPvpDefenceTeam::Init() {
    UIBase::Init();
    _formation->Initialize();
    _formation->OnChanged = [this] { OnTeamChanged(); };
    _scroll->Init();
    const auto cells = _scroll->GetCellToList<PvpTeamCell>();
    for (const auto& cell : cells) {
        // The cells get the member list once, here; UpdateList later assigns new records to that
        // same member.
        cell->SetCellDatas(_cellDatas);
        cell->SetCallback({}, [this](const std::string& tid, bool) { ClickFillSlot(tid); });
    }
    _formation->SetRoster(cells);
}

void UIPvpDefenceTeam::Show(const UIOptions&) {
    UpdateList();
    const auto saved = Player().PvpInfo.UserDefenceConfig;
    Display(saved ? PvpFormation(saved->Team, saved->Positions) : PvpFormation());
}

// The heroes may have grown or changed their equipment, and others may have joined.
void UIPvpDefenceTeam::Refresh() {
    UIBase::Refresh();
    UpdateList();
    // UpdateList has replaced the records along with their marks, so the team being edited must be
    // marked again.
    OnTeamChanged();
}

void UIPvpDefenceTeam::UpdateList() {
    _cellDatas = Roster();
    _scroll->ActivateCells(static_cast<int>(_cellDatas.size()));
}

void UIPvpDefenceTeam::Display(const PvpFormation& formation) {
    _formation->UpdateUI(formation);
    OnTeamChanged();
}

void UIPvpDefenceTeam::OnTeamChanged() {
    for (const auto& hero : _cellDatas) {
        const int entry = Formation().EntryOf(hero->PcTid);
        hero->Selected = entry >= 0;
        hero->Type = entry >= 0 && UIPvpTeamFormation::IsHidden(entry) ? HiddenType::My : HiddenType::None;
    }
    _scroll->UpdateAllActivedCellData();
    _combatPowerTMP->SetText(ToText(CombatPower(), "N0"));
}

int UIPvpDefenceTeam::CombatPower() const {
    int power = 0;
    // An entry for which no hero is found adds nothing: 1,200, 900 and a gap make 2,100.
    for (const std::string& tid : Formation().Team)
        if (const auto hero = Player().CharacterInfo.GetSarn(tid)) power += hero->GetTotalCombatPower();
    return power;
}

void UIPvpDefenceTeam::ClickFillSlot(const std::string& tid) {
    PvpFormation formation = Formation();
    if (formation.EntryOf(tid) >= 0)
        formation.Remove(tid);
    else
        formation.Add(tid, _formation->FreePosition());
    Display(formation);
}

void UIPvpDefenceTeam::OnClickAutoTeamSetting() {
    PvpFormation formation;
    for (const std::string& tid : Player().CharacterInfo.GetCombatSort()) {
        // The first entry without a hero is filled next, and the loop stops when none is left. The
        // last entry goes to the supporter's position, the others to the position of their own
        // number: were Entries 5, entries 0 to 3 would take positions 0 to 3.
        const int entry = formation.EntryOf("");
        if (entry < 0) break;
        formation.Add(tid, entry == PvpFormation::Entries - 1 ? _formation->SupporterPosition() : entry);
    }
    Display(formation);
}

void UIPvpDefenceTeam::OnClickClearTeam() { Display(PvpFormation()); }

void UIPvpDefenceTeam::OnClickShowQuickEquipPopup() {
    UIManager::Instance()->Show<UIQuickEquipPresetUI>({{UIOption::List, Formation().Team}});
}

void UIPvpDefenceTeam::OnClickGoback() { UIManager::Instance()->GoBack(); }

void UIPvpDefenceTeam::OnSaved() {
    // GoBack is a call to UIManager, not to this screen, so a late reply would otherwise take the
    // player back from wherever he is now.
    if (ActiveInHierarchy()) OnClickGoback();
}

void UIPvpDefenceTeam::OnClickSaveTeam() {
    const PvpFormation& formation = Formation();
    if (!_request.Ended()) return;
    if (!formation.CanFight()) return Toast("str_ui_pvp_part_error_001");
    const auto saved = Player().PvpInfo.UserDefenceConfig;
    const auto config = PvpConfig::OfPlayer(formation.Team, formation.Positions);
    // Combat power is compared too, so the same team is sent again once its power has changed, say
    // from 5,000 to 5,200.
    if (saved && saved->Team == config.Team && saved->Positions == config.Positions &&
        saved->CombatPower == config.CombatPower)
        return OnClickGoback();
    _request =
        RestApiManager::Instance()->RequestPvpSetDefenceConfig(config, Guard(this, [this] { OnSaved(); }));
}
