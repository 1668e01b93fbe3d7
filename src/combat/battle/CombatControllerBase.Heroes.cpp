/*
 * Creates the heroes of the team and decides what changes when the player takes over another one.
 * SetupPlayer turns an account record into a unit with costume and stats, adds it to the team and
 * initializes it. SetSelectModule is the single place here that swaps the selected hero, and it
 * brings camera, buttons, displays and AI into line with him. The automatic mode is read from the
 * preferences and decides whether the selected hero acts by himself.
 */
#include "combat/battle/CombatControllerBase.h"

#include "combat/battle/hud/AutoButtonController.h"
#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/figures/Figure.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "core/ResourceManager.h"
#include "engine/content/Template.h"
#include "engine/navigation/PathFollower.h"
#include "state/GameInfoManager.h"
#include "state/account/AccountInfo.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/SarnInfo.h"
#include "state/stats/RuntimeStat.h"
#include "tables/TableManager.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/CharacterTableCombiner.h"

#include <algorithm>

namespace {

// The hero that the player leads is seen even behind a large body.
void ShowThroughBodies(const AIModule& hero, bool shows) {
    // OwnMaterial is asked of each figure, so that a hero made of several figures shows through as
    // a whole.
    for (Figure* figure : hero.GetObject().GetAllInChildren<Figure>())
        figure->OwnMaterial().SetFloat("_ShowsThrough", shows ? 1.0f : 0.0f);
}

}  // namespace

AIModule* CombatControllerBase::CreateUnit(const std::string& templateName, Object* parent) {
    Object* object = ResourceManager::Instance()->Create(templateName, parent, true);
    // Null both when the object can't be created and when it has no AIModule. Callers have to
    // check.
    AIModule* unit = object ? object->Get<AIModule>() : nullptr;
    if (!unit) Log::Error("There is no unit \"{}\"", templateName);
    return unit;
}

namespace {

// A costume needs no unit of its own: the hero's unit puts on its figure.
void PutOnCostume(AIModule& hero, const std::string& heroTid) {
    // Equal keys mean that no costume is worn. If the figure, the template or its design is
    // missing, the hero keeps his own look.
    const std::string own = "MDL_" + heroTid, worn = ExtensionMethod::ToCostumeKey(own, heroTid);
    Figure* figure = worn == own ? nullptr : hero.GetInChildren<Figure>();
    const auto costume = figure ? Assets::Current().Load<Template>(worn) : nullptr;
    const Figure* look = costume ? costume->Root().Get<Figure>() : nullptr;
    if (look) figure->Wear(look->design);
}

}  // namespace

AIModule* CombatControllerBase::CreateHero(SarnInfo& record, bool wearsCostume, Object* parent) {
    const auto* row = TableManager::Instance()->CharacterTableCombiner().GetData(record.Tid);
    // GiveStats uses the RuntimeStat without a check, so a record without one is turned away here.
    if (!row || !record.RuntimeStat) {
        Log::Error("The tables have no hero \"{}\"", record.Tid);
        return nullptr;
    }
    AIModule* hero = CreateUnit(
        wearsCostume ? ExtensionMethod::ToCostumeKey(row->prefab_name, record.Tid) : row->prefab_name,
        parent);
    if (hero && wearsCostume) PutOnCostume(*hero, record.Tid);
    if (hero) GiveStats(*hero, record);
    return hero;
}

void CombatControllerBase::GiveStats(AIModule& hero, SarnInfo& record) {
    hero.SetLevel(record.TotalLevel());
    // Set before the stats are handed over, so that the hero's update already finds it.
    record.RuntimeStat->InitOutside = true;
    hero.UpdateRuntimeStat(*record.RuntimeStat);
}

CombatControllerBase::Units CombatControllerBase::Existing(const std::vector<Ref<AIModule>>& units) {
    Units existing(units.begin(), units.end());
    // Entries without a unit drop out, so callers can use each pointer unchecked.
    std::erase(existing, nullptr);
    return existing;
}

AIModule* CombatControllerBase::HardestHitter(const Units& units) {
    const auto damage = [](const AIModule* unit) {
        return unit->BattleStat ? unit->BattleStat->AttackDamage : 0;
    };
    // A unit without BattleStat counts as 0. Among equals the first one wins, and an empty list
    // gives null.
    return units.empty() ? nullptr : *std::ranges::max_element(units, {}, damage);
}

AIModule* CombatControllerBase::SetupPlayer(SarnInfo& record, glm::vec3 position, glm::quat rotation) {
    // A lent hero comes without his costume.
    AIModule* hero = CreateHero(record, !record.IsLent());
    if (!hero) return nullptr;
    hero->IsLent = record.IsLent();
    hero->SetPosition(position);
    hero->SetRotation(rotation);
    // The hero has his place and rotation before he joins, and joins before he is initialized.
    AddPlayer(*hero);
    hero->Init();
    hero->Setting();
    hero->InfinityPackInit(record.GetEquipment(Consts::ITEM_TYPE::infinity_pack).get());
    hero->IgnoreAudomatic = true;
    hero->Breakthrough = record.Breakthrough();
    OnChargePointEvent.Add(hero, &AIModule::OnAttackEvent);
    GameInfoManager::Instance()->OnAddBuffPlayer(*hero);
    return hero;
}

// The record is made for this one call. In CombatController, a negative index puts the hero at the
// controller's own place.
AIModule* CombatControllerBase::CreateTempPlayer(const std::string& sarnTid, int index, int level) {
    const auto record = std::make_shared<SarnInfo>(sarnTid, level, CHARACTER_USE_TYPE::Story);
    return SetupPlayer(*record, GetStartPoint(index), GetStartRotation(index));
}

void CombatControllerBase::Unselect(AIModule& hero) {
    // The path follower may move him again, as the player no longer leads him.
    if (PathFollower* path = hero.AiPath()) path->canMove = true;
    hero.SetFocurs(false);
    ShowThroughBodies(hero, false);
    hero.SetEnableAudioListener(false);
    hero.SetControllState(ControllState::UnSelected);
    // Otherwise the movement from the player's last input could carry on.
    hero.ControllerVelocityClear();
    if (auto* buttons = SkillButtonController()) buttons->Dispose();
    hero.ClearTeam();
}

void CombatControllerBase::SetSelectModule(AIModule* hero) {
    // Choosing the selected hero again changes nothing: no event is raised and his target stays.
    if (_selectModule == hero) return;
    // Has to come before the swap: ending an aim can turn the selected hero, and that must still
    // be the one who aimed.
    CancelSkillAim();
    if (_selectModule) Unselect(*_selectModule);
    _selectModule = hero;
    // With null the old hero is released and nobody selected. Listeners of
    // OnSelectModuleChangeEvent aren't told.
    if (!hero) return;

    hero->SetControllState(ControllState::Selected);
    hero->SetFocurs(true);
    ShowThroughBodies(*hero, true);
    // Unselect has switched off the old hero's listener before, so the two don't hear at the same
    // time.
    hero->SetEnableAudioListener(true);
    hero->ChangeDisableSoon = false;
    FollowHero(*hero);
    if (auto* display = CombatPlayerDisplay()) display->UpdateSelectPlayerBox();
    if (auto* buttons = SkillButtonController()) buttons->Initialize();
    UpdateFollowObjects();
    hero->OnSelectEvent();
    OnSelectModuleChangeEvent.Raise(hero);
    // Worked out again now that another hero is selected.
    SetNextModule();
    hero->UpdateRadiusToSensory_Area();

    const bool isAuto = _autoControllMode == AutoControllState::AllAuto;
    hero->ForceUpdateAiState(isAuto ? AiState::Automatic : AiState::Manual);
    // A hero who is still reeling from a hit isn't sent after a target yet.
    if (!isAuto || hero->GetHitState() != HitState::None) return;
    hero->StoreMainTarget(hero->GetMainTargetTotal());
    hero->MainTargetFindAndMove(true);
}

void CombatControllerBase::SetNextModule() { _nextModule = GetNextSeletModule(); }

void CombatControllerBase::CharacterDeath(const AIModule* hero) {
    // Another hero's death doesn't affect who comes next, so only this one calls for a new choice.
    if (hero == _nextModule) SetNextModule();
}

void CombatControllerBase::ReadAutoMode() {
    const int stored = QNPlayerPrefs::GetInt(AutoPreference);
    // AutoOff is the upper bound. A stored number below 0 or above it falls back to AllAuto, so a
    // mode added after AutoOff would need a new bound.
    const bool isKnown = stored >= 0 && stored <= ToInt(AutoControllState::AutoOff);
    _autoControllMode = isKnown ? static_cast<AutoControllState>(stored) : AutoControllState::AllAuto;
}

void CombatControllerBase::AiStateChange() {
    if (!_selectModule) return;
    // Every mode but AllAuto leaves the selected hero to the player.
    _selectModule->SetAiState(_autoControllMode == AutoControllState::AllAuto ? AiState::Automatic
                                                                              : AiState::Manual);
}

void CombatControllerBase::ToForceAutoOff() {
    if (_autoControllMode == AutoControllState::AutoOff) return;
    SetAutoControllMode(AutoControllState::AutoOff);
    if (auto* button = AutoButtonController()) button->UpdateButton();
    // AiStateChange reads the mode, so it comes after the mode has been changed.
    AiStateChange();
}

bool CombatControllerBase::IsAutoCombatUnLock() {
    return GameInfoManager::Instance()->AccountInfo.PrograssIndex == AccountInfo::PrologueStep::End;
}

bool CombatControllerBase::AimAutoRotation() { return GameManager::Instance()->UseAutoTarget(); }

void CombatControllerBase::SetCharacterControllerState(CharacterControllerType type) {
    // Stored first, so the handler that a derived class overrides finds the new type in place.
    _characterControllerType = type;
    CharacterControllerTypeChangeEvent(type);
}
