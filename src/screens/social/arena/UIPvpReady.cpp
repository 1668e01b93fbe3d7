/*
 * Sets the player's arena team against the opponent's and takes the player from there into the
 * fight. Show loads the saved team into the formation, while Refresh redraws only what surrounds
 * it, so unsaved moves survive. Starting runs in two steps: OnClickStartPvp sends the formation as
 * the chosen preset, and after the reply EnterPvp asks for the server's time and enters if the
 * season allows it. Both steps keep their request in the same field, which blocks another start
 * until it has ended.
 */
#include "screens/social/arena/UIPvpReady.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/RectTransform.h"
#include "net/RestApiManager.h"
#include "screens/items/UIQuickEquipPresetUI.h"
#include "screens/social/arena/UIPvpOffenceTeam.h"
#include "screens/social/arena/UIPvpTeamFormation.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/clan/ClanConfig.h"
#include "state/clan/ClanInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/ranking/Leaderboards.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpInfo.h"
#include "tables/PlainTables.h"
#include "ui/UIManager.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/cells/UITier.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

// The opponent's details come from the team record. The player's own name, nation, clan and tier
// come from the account state instead, and only the combat power is read from the team on both
// sides.
void UIPvpReadyInfo::Init(const PvPTeam& team, bool isEnemy) {
    const AccountInfo& account = Player().AccountInfo;
    const auto* nation = Tables().Nation_Table().TryGetData(isEnemy ? team.GetNation() : account.Nation);
    _nationImage->SetActive(nation != nullptr);
    if (nation) ExtensionMethod::SetSprite(*_nationImage, nation->nation_img);
    const auto member = Player().ClanInfo.GetUserClanConfig();
    const std::string clan = isEnemy ? team.GetClanName() : member ? member->ClanName : "";
    _clanNameMP->SetText(clan.empty() ? "-" : clan);
    _tier->ShowPvp(isEnemy ? (team.RankData ? &*team.RankData : nullptr)
                           : Player().PvpInfo.UserRankData.get());
    _nameTMP->SetText(isEnemy ? team.Name : account.Name);
    _combatPowerTMP->SetText(ToText(team.GetCombatPower(isEnemy), "N0"));
}

void UIPvpReady::Init() {
    UIBase::Init();
    _myTeamFormation->Initialize();
}

void UIPvpReady::Show(const UIOptions&) { ShowSavedTeam(); }

// Heroes whom the player has moved stay where they are.
void UIPvpReady::Refresh() {
    UIBase::Refresh();
    UpdateUI();
}

// Needs MyTeam to be set. The formation drops entries without a usable position, so what is shown
// can hold fewer heroes than the saved team.
void UIPvpReady::ShowSavedTeam() {
    const PvPTeam& team = *Player().PvpInfo.MyTeam;
    _myTeamFormation->UpdateUI(PvpFormation(team.Teams, team.Positions));
    UpdateUI();
}

void UIPvpReady::UpdateUI() {
    const PvpInfo& arena = Player().PvpInfo;
    _combatPowerHightObj->SetActive(arena.BattleData && arena.BattleData->IsChangedCombatPower);
    _myInfo->Init(*arena.MyTeam, false);
    _enemyInfo->Init(*arena.EnemyTeam, true);
    UpdateSlot(*arena.EnemyTeam);
}

void UIPvpReady::UpdateSlot(const PvPTeam& enemy) {
    // Everything is hidden first because only entries with a hero are switched on again; otherwise
    // heroes of a former opponent would remain.
    for (const auto& slot : _enemyTeamSlots) slot->SetActive(false);
    // An entry chooses the cell and its position chooses the place: entry 2 with Positions[2] = 7
    // puts _enemyTeamSlots[2] under _enemySlots[7]. An entry beyond the positions gets -1.
    const auto show = [&](int entry, const SarnInfo* hero) {
        const auto slot = ItemAt(_enemyTeamSlots, entry);
        const int position = entry >= 0 && entry < std::ssize(enemy.Positions) ? enemy.Positions[entry] : -1;
        const auto place = ItemAt(_enemySlots, position);
        if (!slot || !place || !hero) return;
        slot->SetActive(true);
        slot->SetupTeam(hero->Tid, hero->Level,
                        {.content = Consts::CONTENTS_TYPE_ID::pvp, .isPvpReady = true, .isOthers = true});
        slot->HideInPvp(entry, enemy.GetTier(), true);
        slot->SetParent(*place);
    };
    if (enemy.SarnInfos)
        for (const auto& [entry, hero] : *enemy.SarnInfos) show(entry, hero.get());
    // The supporter is kept apart from the other heroes but takes the same path, with an entry
    // index of its own.
    show(enemy.GetSupportIndex(), enemy.SupporterInfo.get());
}

// The team is saved as it stands here, and then fights.
void UIPvpReady::OnClickStartPvp() {
    if (!_request.Ended()) return;
    const PvpFormation& formation = _myTeamFormation->Formation();
    if (!formation.CanFight()) return Toast("str_ui_part_error_001");
    // Works on a copy, so the player's state isn't changed here and the other presets are sent
    // along as they were. The lists grow to reach the chosen index: with Index 2 and one stored
    // team they become three long. A negative index counts as 0.
    PvpOffenceData presets = Player().PvpInfo.OffenceData ? *Player().PvpInfo.OffenceData : PvpOffenceData();
    const auto chosen = static_cast<std::size_t>(std::max(presets.Index, 0));
    if (presets.Teams.size() <= chosen) presets.Teams.resize(chosen + 1);
    if (presets.Positions.size() <= chosen) presets.Positions.resize(chosen + 1);
    presets.Teams[chosen] = formation.Team;
    presets.Positions[chosen] = formation.Positions;
    _request = RestApiManager::Instance()->RequestPvpSetOffenceConfig(presets, Guard(this, [this] {
                                                                          // If the player has left the screen before the
                                                                          // reply, the team stays sent but no fight begins.
                                                                          if (ActiveInHierarchy()) EnterPvp();
                                                                      }));
}

void UIPvpReady::EnterPvp() {
    // Looks at the team in the player's state, not at the formation on the screen.
    if (Player().PvpInfo.MyTeam->IsAllEmpty()) return Toast("str_ui_part_error_001");
    const auto enter = [this](bool isAnswered) {
        if (!isAnswered || !ActiveInHierarchy()) return;
        if (Player().Leaderboards.IsCanEnter(Consts::LEADERBOARDID::PvP))
            return Player().OnEnterDungeon("instance_pvp_01",
                                           [] { RestApiManager::Instance()->RequesetPvpEnter(); });
        Toast("str_ui_pvp_season_over");
        UIManager::Instance()->GoBack();
    };
    // The season may have closed while he stood here, by the server's clock.
    _request = RestApiManager::Instance()->RequestGetNowTime().WhenEnded(Guard(this, enter));
}

void UIPvpReady::OnClickTeamSetting() { UIManager::Instance()->Show<UIPvpOffenceTeam>(); }

void UIPvpReady::OnClickShowQuickEquipPopup() {
    // Hands over the heroes as they stand now, including moves that haven't been saved.
    UIManager::Instance()->Show<UIQuickEquipPresetUI>({{UIOption::List, _myTeamFormation->Formation().Team}});
}
