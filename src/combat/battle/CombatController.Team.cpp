/*
 * Builds the player's team and acts on it as a whole. At the start `InitializePlayer` or
 * `InitializePrologueUnit` creates the heroes, `InsertPlayers` links them and puts them on the
 * HUD, and `ShowFirstCharacter` applies food and hides all but the selected one. `OnChangeTeam`
 * and `ChangePlayer` add heroes later. `_playerArray` is the shared list, and a hero's index is
 * his place in it.
 */
#include "combat/battle/CombatController.h"

#include "combat/battle/hud/AutoButtonController.h"
#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/battle/script/EventController.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "state/GameInfoManager.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "state/stats/RuntimeStat.h"
#include "tables/TableManager.h"
#include "tables/battle/Team_Table.h"
#include "tables/items/Item_Use_Table.h"

#include <algorithm>

// Of a hero with several bodies, the team knows the one that is in play.
CombatController::Units CombatController::PlayerArray() const {
    // Heroes who no longer exist are left out, so a place in this result needn't be a hero's
    // index. To look one up by index, use `TryGetPlayer`.
    Units heroes = Existing(_playerArray);
    for (AIModule*& hero : heroes) hero = &hero->This();
    return heroes;
}

CombatController::Units CombatController::TeamAndSummons() const {
    Units units = PlayerArray();
    std::ranges::copy(Existing(Summons), std::back_inserter(units));
    return units;
}

// Gives null for an index out of range or a hero who is gone, so callers may pass any number.
AIModule* CombatController::TryGetPlayer(int index) const {
    if (index < 0 || index >= std::ssize(_playerArray)) return nullptr;
    AIModule* hero = _playerArray[index];
    return hero ? &hero->This() : nullptr;
}

void CombatController::AddPlayer(AIModule& hero) {
    // Copies of a hero don't join, and nobody joins twice.
    if (hero.IsCopyObj || std::ranges::count(PlayerArray(), &hero)) return;
    // Taken before the hero is appended, so it is the place he is about to get: the third hero
    // gets 2.
    hero.SetIndex(static_cast<int>(_playerArray.size()));
    hero.IsPlayerTeam = true;
    _playerArray.emplace_back(&hero);
}

bool CombatController::IsPrologue() const {
    return _sceneId == "r_prologue_01" || _sceneId == "r_prologue_02" || _sceneId == "r_prologue_03";
}

void CombatController::InitializePlayer() {
    const auto team = GameInfoManager::Instance()->OrganizationInfo.GetTeam();
    if (!team) return;
    // Counts empty slots too, so there is one entry for each slot, not for each hero.
    CreatCoolTimeData(static_cast<int>(team->SarnInfos.size()));
    for (int slot = 0; const auto& record : team->SarnInfos) {
        if (record) SetupPlayer(*record, GetStartPoint(slot), GetStartRotation(slot));
        // Goes up for empty slots as well, so a hero keeps the start point of his own slot: with
        // slot 1 empty, the hero in slot 2 still starts at point 2.
        ++slot;
    }
    // Waits until all heroes exist, because the link check compares each with the whole team. It
    // also selects the first hero, which `ShowFirstCharacter` relies on.
    InsertPlayers();
    for (AIModule* hero : PlayerArray())
        if (!hero->Focurs()) hero->MoveToFollowObject();
    ShowFirstCharacter();
}

// The prologue is played by hand, with one hero who can't die.
void CombatController::InitializePrologueUnit() {
    SetAutoControllMode(AutoControllState::AutoOff);
    if (auto* button = AutoButtonController()) {
        button->ToAutoOff();
        button->SetActive(false);
    }
    CreatCoolTimeData(1);
    // No team record stands behind this hero, so his place, level and setup are all given here by
    // hand.
    AIModule* hero = CreateUnit("FAB_CH_raraze_01");
    if (!hero) return;
    hero->SetPosition(GetStartPoint(0));
    hero->SetRotation(GetStartRotation(0));
    hero->SetLevel(1);
    hero->Init();
    hero->Setting();
    hero->IgnoreAudomatic = true;
    hero->NeverDie = true;
    AddPlayer(*hero);
    InsertPlayers();
    ShowFirstCharacter();
}

void CombatController::InsertPlayers() {
    const Units team = PlayerArray();
    for (AIModule* hero : team) {
        // Goes through the whole team in both directions, since a link may be known to only one of
        // the two heroes.
        for (AIModule* other : team) other->SpecialLinkCheck(*hero);
        InsertPlayer(*hero);
    }
}

// The first hero is the one that the player drives, with a HUD or without.
void CombatController::InsertPlayer(AIModule& hero) {
    if (auto* display = CombatPlayerDisplay()) display->InsertPlayer(hero);
    if (!SelectModule()) SetSelectModule(&hero);
}

// Adds the chosen meal's effect to one stat of each hero. If the table has no row for the chosen
// item, nothing changes.
void CombatController::ApplyFood() {
    const std::string& tid = GameInfoManager::Instance()->AccountInfo.SelectedCookItemTid;
    const Item_Use_TableData* food = TableManager::Instance()->Item_Use_Table().TryGetData(tid);
    if (!food) return;
    const std::string key = "foodEffect";
    for (const AIModule* hero : PlayerArray()) {
        AddtiveValue& stat = hero->Stats().GetAddtiveValue(food->effect_apply);
        // The table gives whole numbers in different units. For `add_rate` 5 means 0.05, for
        // `rate` 500 means 0.05, and `value` is added as it stands. `float_value` has no effect
        // here.
        switch (food->upgrade_type) {
            case Consts::OPT_TYPE::add_rate: stat.AddPlus(key, food->upgrade_value * 0.01f); break;
            case Consts::OPT_TYPE::rate: stat.AddMultiply(key, food->upgrade_value * 0.0001f); break;
            case Consts::OPT_TYPE::value: stat.AddSumPlus(key, food->upgrade_value); break;
            case Consts::OPT_TYPE::float_value: break;
        }
    }
}

void CombatController::ShowFirstCharacter() {
    // Food changes the stats, so it comes before the hit points are set below.
    ApplyFood();
    for (AIModule* hero : PlayerArray()) {
        const bool isSelected = hero == SelectModule();
        // In `Striker` mode the others are left as they are, neither given hit points nor hidden.
        if (!isSelected && _playMode == PlayType::Striker) continue;
        hero->SetMapHp();
        if (!isSelected) hero->SetActiveInBattle(false);
    }
}

// Adds the heroes of a table group to the team during a stage. An unknown or empty group changes
// nothing.
void CombatController::OnChangeTeam(const std::string& teamGroupId) {
    const auto& rows = TableManager::Instance()->Team_Table().GetGroupData(teamGroupId);
    if (rows.empty()) return;
    Units joined;
    for (const auto& [slot, row] : rows) {
        // Done before the checks, so that a row without a hero still gets its entry, as empty
        // slots do in `InitializePlayer`.
        AddCoolTimeData();
        if (row->chracter_pc_id.empty()) continue;
        AIModule* hero = CreateTempPlayer(row->chracter_pc_id, 0, row->chracter_pc_lv);
        if (!hero) continue;
        InsertPlayer(*hero);
        joined.push_back(hero);
    }
    if (SelectModule()) SelectModule()->SetAllFollowObjects();
    // A second pass, because `InsertPlayer` may have selected one of the new heroes. Only now is
    // it settled who stays on the field.
    for (AIModule* hero : joined) {
        hero->SetActiveInBattle(hero == SelectModule());
        if (IsPrologue()) hero->NeverDie = true;
    }
    SetNextModule();
    if (_sceneId == "r_prologue_03") SelectCharacterSwap(1, true);
}

// Takes a unit that is already in the battle into the player's team, with stats from a new record
// of the same key and level. If the record has no stats, the unit stays as it was.
void CombatController::ChangePlayer(AIModule& unit) {
    const auto record = std::make_shared<SarnInfo>(unit.TableKey(), unit.Level(), CHARACTER_USE_TYPE::None);
    if (!record->RuntimeStat) return;
    GiveStats(unit, *record);
    AddPlayer(unit);
    unit.Init();
    unit.Setting();
    unit.IgnoreAudomatic = true;
    GameInfoManager::Instance()->OnAddBuffPlayer(unit);
    // A record's stats come without hit points, and Init gives none to a unit that has fought already.
    unit.SetMapHp();
}

// Hiding the team also closes any open speech and takes the controls from the player; showing it
// gives them back.
void CombatController::ShowPlayers(bool shown) {
    if (!shown && EventController()) EventController()->CloseSpeech();
    if (SelectModule()) SelectModule()->RendererSwitch(shown);
    for (AIModule* hero : PlayerArray()) hero->RendererSwitch(shown);
    SetUseController(shown ? ControllType::CanUse : ControllType::Basic);
}

void CombatController::AllPlayerAutoOffAttackOrder() {
    for (AIModule* hero : PlayerArray()) hero->SetAutoOffAttackOrder(true);
}

// Lets a hero who isn't being driven use his special skill, as if its button had been pressed.
// This works in `Squad` mode only, and not for the dead.
void CombatController::SquadSpecialSkill(int index) {
    AIModule* hero = TryGetPlayer(index);
    if (IgnoreLinkSkill || _playMode != PlayType::Squad || !hero || hero == SelectModule() || hero->IsDead())
        return;
    hero->SkillButtonInputDown(CharacterState::Skill4, true);
}

void CombatController::UpdateFollowObjects() {
    AIModule* leader = SelectModule();
    if (!leader) return;
    // The leader's team is rebuilt from nothing, so that units who have left don't stay in it.
    leader->ClearTeam();
    for (AIModule* hero : PlayerArray()) leader->AddTeamMember(*hero, false);
    for (AIModule* summon : Existing(Summons)) leader->AddTeamSummon(*summon, false);
    leader->SetAllFollowObjects();
}

void CombatController::CharacterControllerTypeChangeEvent(CharacterControllerType type) {
    // Translates by name, and the result is used without a check. Each name in
    // `CharacterControllerType` must therefore exist in `UnitTargetMode` too.
    for (AIModule* hero : PlayerArray()) hero->SetUnitTargetMode(*Parse<UnitTargetMode>(NameOf(type)));
}

AIModule* CombatController::GetMvp() const { return HardestHitter(PlayerArray()); }

// Gives null without a living selected hero. Monsters that are dead, inactive or not detectable
// for this hero are dropped before distances are compared.
AIModule* CombatController::FindNearestMonster() const {
    AIModule* hero = SelectModule();
    if (!hero || hero->IsDead()) return nullptr;
    Units monsters = Monsters();
    std::erase_if(monsters, [hero](const AIModule* monster) {
        return monster->IsDead() || !monster->Active() || !hero->DetectTribeCheck(*monster);
    });
    return ExtensionMethod::GetMinDistanceModule(monsters, *hero, true);
}
