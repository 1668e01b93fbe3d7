#include "combat/visuals/EventControllerNavigationArrow.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/scene/SceneHelpers.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/render/Renderer.h"

void EventControllerNavigationArrow::Init(Transform* parent, Consts::SKILL_ACTION_TYPE, float, float) {
    _parent = parent ? &parent->GetObject() : nullptr;
    SetActive(true);
    LateUpdateArrow();
}

void EventControllerNavigationArrow::SetTargetTransform(Transform* target, float disableDistance,
                                                        int priority) {
    if (_priority < priority) return;
    _target = target ? &target->GetObject() : nullptr;
    _priority = priority;
    _disableDistance = disableDistance;
    SetActive(true);
    LateUpdateArrow();
}

void EventControllerNavigationArrow::ClearTargetTransform() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    const AIModule* hero = battle ? battle->SelectModule() : nullptr;
    // Pointing at the hero that it stands on, it has arrived.
    SetTargetTransform(hero ? &hero->GetTransform() : nullptr, 3, 10);
    if (!hero) _priority = NoPriority;
}

void EventControllerNavigationArrow::LateUpdateArrow() {
    const bool points = _parent && _target;
    if (_arrowSpriteRenderer) _arrowSpriteRenderer->SetEnabled(points);
    if (!points) return;

    const glm::vec3 place = _parent->GetTransform().Position();
    const glm::vec3 way = ExtensionMethod::Vector2(_target->GetTransform().Position() - place);
    const float distance = glm::length(way);
    if (distance <= _disableDistance) {
        _target = nullptr;
        _priority = NoPriority;
        return SetActive(false);
    }
    if (_arrowSpriteRenderer)
        _arrowSpriteRenderer->colour = distance < _nearDistance  ? _nearColor
                                       : distance > _farDistance ? _farColor
                                                                 : glm::vec4(1);
    Transform& transform = GetTransform();
    transform.SetPosition(place);
    transform.SetRotation(
        glm::slerp(transform.Rotation(), LookRotation(way), Clamp01(10 * Clock::DeltaTime())));
}
