/*
 * Holds the actions that a scene's call lists set off in the battle, on units and on objects. An
 * action looks up what it works on at the moment of the call: the current battle, its script, the
 * selected hero, or a component on the same object. The lookups are tested for null, so a list may
 * also be raised outside a battle or on an object without a unit. Little is kept between calls;
 * the toast's text and the indexed targets come from fields that the scene fills in.
 */
#include "combat/battle/script/GlobalEvent.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/battle/hud/LinkObject.h"
#include "combat/battle/script/EventController.h"
#include "combat/skills/AISkill.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIUnit.h"
#include "core/GameManager.h"
#include "core/ResourceManager.h"
#include "core/audio/AudioManager.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "ui/UIManager.h"

namespace {

// Null stands both for no battle and for a battle without a script, so callers need only one test.
EventController* RunningScript() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    return battle ? battle->EventController() : nullptr;
}

void PutUpTemplate(const std::string& key, glm::vec3 position) {
    Object* made = ResourceManager::Instance()->Create(key, nullptr, true);
    if (!made) return;
    // Placed before it is switched on, so that what runs on enabling already finds the final
    // position.
    made->GetTransform().SetPosition(position);
    made->SetActive(true);
}

}  // namespace

void GlobalEvent::OnBroadcastMsg(const std::string& message) {
    GameManager::Instance()->BroadcastMsg(message);
}

void GlobalEvent::OnShowCombatToastMessage() {
    const ConfigValues* toast = GlobalEventConfig.Find(GlobalEventType::OnShowCombatToastMessage);
    if (!toast || toast->empty() || !RunningScript()) return;
    // Only the first entry is used. A value of "3" is passed on as 3 seconds, and a value that is
    // no number as 0.
    const auto& [textId, seconds] = *toast->begin();
    RunningScript()->ShowToast(textId, Parse<int>(seconds).value_or(0));
}

void GlobalEvent::OnCloseCombatToastMessage() {
    if (EventController* script = RunningScript()) script->CloseToast();
}

void GlobalEvent::OnEndStage(bool isVictory) {
    if (EventController* script = RunningScript())
        script->OnEndStage(isVictory ? ResultType::Victory : ResultType::Defeat);
}

void GlobalEvent::OnAddPoint(int points) {
    if (EventController* script = RunningScript()) script->AddPoint(points);
}

void GlobalEvent::OnTimeStop(bool stopped) {
    if (CombatControllerBase* battle = GameManager::CurrentBattle()) battle->Pause(stopped);
}

void GlobalEvent::TheWorld() {
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle) return;
    battle->TheWorldPointChange(9999);
    battle->TheWorldEvent();
}

void GlobalEvent::OnPlayerAllDeath() {
    if (const CombatControllerBase* battle = GameManager::CurrentBattle())
        for (AIModule* hero : battle->Players()) hero->Death();
}

void GlobalEvent::OnDeathAllMonster() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle) return;
    // Those that come in the place of the dead are spared.
    auto living = battle->Monsters();
    // The list is a copy, so deaths that change the battle's own list do not disturb the loop
    // below. The inactive and the already dead are dropped, so that Death is not called on them.
    std::erase_if(living, [](const AIModule* one) { return !one->ActiveInHierarchy() || one->IsDead(); });
    for (AIModule* monster : living) monster->Death();
}

void GlobalEvent::OnGenPrefab(const std::string& monsterTid) {
    const auto* row = TableManager::Instance()->Character_Monster_Table().TryGetData(monsterTid);
    // An unknown id leaves this null, and nothing is spawned.
    Object* made = row ? ResourceManager::Instance()->Create(row->prefab_name, nullptr, true) : nullptr;
    // The monster appears where this object stands but keeps the rotation it was created with.
    if (made)
        SpawnInfo(*made, row->tid, {.type = SpawnType::Monster})
            .Spawn(GetTransform().Position(), made->GetTransform().Rotation());
}

void GlobalEvent::OnAddDp(float amount) {
    if (AIModule* hero = GameManager::SelectedHero()) hero->This().DpChange(amount);
}

void GlobalEvent::OnAddBuff(const std::string& buffTid) {
    const Buff_TableData* row = TableManager::Instance()->Buff_Table().TryGetData(buffTid);
    // Without a row the hero is not even looked up; with one he is both the source and the bearer
    // of the buff.
    if (AIModule* hero = row ? GameManager::SelectedHero() : nullptr)
        hero->AddBuff({.row = row, .source = hero});
}

void GlobalEvent::OnActiveSkill(int number) {
    AIModule* hero = GameManager::SelectedHero();
    if (!hero) return;
    hero->SetEnableDetect(true);
    // Counts on from Dash: 0 gives Dash itself and 2 the second state after it, so the order of
    // CharacterState decides which button is pressed.
    hero->SkillButtonInputDown(static_cast<CharacterState>(ToInt(CharacterState::Dash) + number));
}

void GlobalEvent::OnDissolveAiModule(AIModule* unit) {
    if (unit) unit->Dissolve(true, 1.5f);
}

void GlobalEvent::OnSelfDeath() {
    if (auto* unit = Get<AIModule>()) unit->Death();
}

void GlobalEvent::OnShowBossUI() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    auto* unit = Get<AIModule>();
    if (unit && battle && battle->CombatPlayerDisplay()) battle->CombatPlayerDisplay()->SetBossBox(*unit);
}

void GlobalEvent::OnUpdateUnitScale(float percent) {
    if (auto* unit = Get<AIUnit>()) unit->SetUnitScale(percent);
}

void GlobalEvent::Cast(const std::string& skillTid, bool isMonsterSkill) {
    auto* caster = Get<AISkill>();
    if (!caster) return;
    // The flag and the rotation are set first, so that the cast already finds them, with the
    // caster facing the way this object does.
    caster->SetIsMonsterSkill(isMonsterSkill);
    caster->SetRotation(GetTransform().Rotation());
    const auto skill = std::make_shared<SkillData>(skillTid, 0, 10, CharacterState::Skill1, caster);
    caster->AnimationAttackActiveEvent(*skill, 0, 0, {});
}

void GlobalEvent::OnSetLink(const std::string& linkId) {
    // A second call gives the link already there a new id and adds no further component.
    auto* link = Get<LinkObject>();
    (link ? *link : GetObject().Add<LinkObject>()).SetLinkId(linkId);
}

void GlobalEvent::OnEnableLinkObj(const std::string& linkId) {
    GameManager::Instance()->SetActiveLinkObjs(linkId, true);
}

void GlobalEvent::OnDisableLinkObj(const std::string& linkId) {
    GameManager::Instance()->SetActiveLinkObjs(linkId, false);
}

Object* GlobalEvent::TargetAt(int index) const {
    // With three targets, 0 to 2 are valid; -1 and 3 give null, which OnEnableTarget and
    // OnDisableTarget pass over.
    if (index < 0 || index >= std::ssize(_targObjects)) return nullptr;
    return _targObjects[index];
}

void GlobalEvent::OnEnableTarget(Object* target) {
    if (target) target->SetActive(true);
}

void GlobalEvent::OnDisableTarget(Object* target) {
    if (target) target->SetActive(false);
}

void GlobalEvent::OnDestroyObj(Object* target) {
    if (target) target->Destroy();
}

void GlobalEvent::OnLoadPrefab(const std::string& key) { PutUpTemplate(key, GetTransform().Position()); }

void GlobalEvent::OnLoadPrefabByAIModule(const std::string& key) {
    if (const auto* unit = Get<AIModule>()) PutUpTemplate(key, unit->Position());
}

void GlobalEvent::OnSetTriggetAnimParam(const std::string& trigger) {
    // The animator may also sit on a child, unlike in the two methods below, which look on this
    // object alone.
    if (auto* animator = GetInChildren<Animator>()) return animator->SetTrigger(trigger);
    Log::Error("\"{}\" has no animator for the trigger \"{}\"", Name(), trigger);
}

void GlobalEvent::OnChangeAnimatorController(const std::string& key) {
    const auto controller = ResourceManager::Instance()->Load<AnimatorController>(key);
    // If the asset does not load, the animator is not looked up and keeps its old controller.
    if (auto* animator = controller ? Get<Animator>() : nullptr) animator->SetController(controller);
}

void GlobalEvent::OnChangeAnimationClip(const std::string& key) {
    const auto asset = ResourceManager::Instance()->Load<AnimationClipAsset>(key, true);
    if (auto* animator = asset ? Get<Animator>() : nullptr) animator->OverrideClip(asset->clip);
}

void GlobalEvent::OnPlayAudio(const std::string& key) { AudioManager::Instance()->PoolPlayAudio(key); }

void GlobalEvent::OnShowUIPrefab(const std::string& screen) { UIManager::Instance()->Show(screen); }
