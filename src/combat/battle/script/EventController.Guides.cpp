/*
 * Shows the player where to go, with an arrow over the ground and with portals taken from a pool.
 * LoadGuides comes first: it fills the pool, creates the arrow and subscribes to changes of the
 * combat state. Each aim of the arrow carries a priority, where a higher number gives way to a
 * lower one, so monsters are pointed at only while nothing more important is shown. A stage may
 * run without an arrow, and the methods that use it then do nothing with it.
 */
#include "combat/battle/script/EventController.h"

#include "combat/battle/CombatController.h"
#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/battle/script/EventControllerGenPrefab.h"
#include "combat/battle/script/EventControllerPortal.h"
#include "combat/units/AIModule.h"
#include "combat/visuals/EventControllerNavigationArrow.h"
#include "core/ResourceManager.h"
#include "state/GameInfoManager.h"

namespace {

constexpr const char* PortalKey = "EventControllerPortal";
constexpr std::string_view GroupWithoutArrow = "instance_daydungeon_02_group_001";

}  // namespace

void EventController::LoadGuides() {
    ResourceManager& resources = *ResourceManager::Instance();
    // The portal is created only while the pool lacks its key, so loading again adds no second
    // one.
    if (Object* portal =
            _portalPool.HasKey(PortalKey) ? nullptr : resources.Create(PortalKey, nullptr, true)) {
        portal->SetActive(false);
        _portalPool.CashObject(PortalKey, portal->Get<EventControllerPortal>(), 0);
    }
    // Leaving when the arrow exists also keeps the combat handler from being subscribed twice.
    if (_arrow || _taskGroup == GroupWithoutArrow) return;
    if (const Object* arrow = resources.Create("EventControllerNavigationArrow", nullptr, true))
        _arrow = arrow->Get<EventControllerNavigationArrow>();
    if (!_arrow) return;
    _combatController->OnCombatStateChangeEvent.Add(this, &EventController::OnCombatStateChange);
}

void EventController::SetGenPrefab(EventControllerGenPrefab& spawner) {
    _genPrefabs.Set(spawner.GetObject().Id(), &spawner);
}

void EventController::OnDetectAll(int spawnerId, AIModule* target, const AIModule* detector) {
    EventControllerGenPrefab* spawner = _genPrefabs.Get(spawnerId);
    // Add is asked last, so a call without a spawner or target does not use up the one detection
    // that a spawner passes on.
    if (spawner && target && _detectedGroup.Add(spawnerId)) spawner->OnDetectAll(target, detector);
}

void EventController::OnGenObjectEvent(AIModule* unit) {
    if (!unit || !_arrow) return;
    auto* display = _combatController->CombatPlayerDisplay();
    if (display && unit->CharType() == Consts::CHAR_TYPE::npc_boss) display->SetBossBox(*unit);
    GameInfoManager::Instance()->OnAddBuffGenObject(*unit);
    // A new unit gets the arrow only if it points at nothing, so a spawn does not draw it away
    // from a task.
    if (!_arrow->TargetTrans()) PointArrow(*unit, SpawnAim);
}

void EventController::SetNavigationArrowParentModule(AIModule* unit) {
    if (_arrow && unit) _arrow->Init(&unit->GetTransform(), Consts::SKILL_ACTION_TYPE::manual, 0, 0);
}

void EventController::PointArrow(const Component& target, ArrowAim aim) {
    if (_arrow) _arrow->SetTargetTransform(&target.GetTransform(), aim.disableDistance, aim.priority);
}

void EventController::ClearArrow() {
    if (_arrow) _arrow->ClearTargetTransform();
}

// Between fights an arrow with nothing better to show leads to the next monster.
void EventController::OnCombatStateChange(bool isCombat) {
    // A number below that of MonsterAim belongs to a more important target, which neither the
    // start nor the end of a fight may remove.
    if (!_arrow || _arrow->Priority() < MonsterAim.priority) return;
    if (isCombat) return ClearArrow();
    // The endless mode looks for no monster, so the arrow gets no new target here.
    AIModule* monster = _isInfinity ? nullptr : _combatController->FindNearestMonster();
    if (!monster) return;
    // The same monster can be picked after several fights. Removing the handler first keeps it
    // subscribed once.
    monster->OnDeathEvent.Remove(this, &EventController::OnArrowTargetMonsterDie);
    monster->OnDeathEvent.Add(this, &EventController::OnArrowTargetMonsterDie);
    // One that is out of reach comes back where the task is.
    const EventControllerNode* task = monster->IsIgnoreMainTarget ? CurrentNode() : nullptr;
    // The node keeps its own distance for hiding the arrow but takes the monster's priority, so
    // the next change of the combat state can still replace it.
    if (task) return PointArrow(*task, {NodeAim.disableDistance, MonsterAim.priority});
    PointArrow(*monster, MonsterAim);
}

void EventController::OnArrowTargetMonsterDie(AIModule& monster) {
    monster.OnDeathEvent.Remove(this, &EventController::OnArrowTargetMonsterDie);
    // The arrow may have been given a more important target since, and that one stays.
    if (_arrow && _arrow->Priority() >= MonsterAim.priority) ClearArrow();
}

EventControllerPortal* EventController::PortalOn(glm::vec3 position) {
    EventControllerPortal* portal = _portalPool.GetObject(PortalKey);
    // Callers must be ready for null, which comes when the pool has no portal to give.
    if (!portal) return nullptr;
    portal->GetTransform().SetPosition(position);
    portal->SetActive(true);
    return portal;
}

// This only disables the portal; PortalDispose is what hands it back to the pool.
void EventController::PortalOff(EventControllerPortal& portal) { portal.Disable(); }

void EventController::PortalDispose(EventControllerPortal& portal) {
    _portalPool.DisposeObject(PortalKey, &portal);
    portal.SetActive(false);
}
