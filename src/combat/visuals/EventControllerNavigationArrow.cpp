/*
 * Holds one target at a time and turns an arrow at the parent's place towards it. Each change of
 * parent or target switches the object on and updates it at once, and that update may switch it
 * off again if the target is already within reach. Arriving also frees the priority, so that any
 * later request is taken.
 */
#include "combat/visuals/EventControllerNavigationArrow.h"

#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/scene/SceneHelpers.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/render/Renderer.h"

namespace {

// Where a task begins, the hero often stands already, which the stage finds out a frame or two later. Nobody
// sees an arrow that goes again so soon.
constexpr float SecondsToCome = 0.2f;

}  // namespace

void EventControllerNavigationArrow::Init(Transform* parent, Consts::SKILL_ACTION_TYPE, float, float) {
    _parent = parent ? &parent->GetObject() : nullptr;
    SetActive(true);
    LateUpdateArrow();
}

void EventControllerNavigationArrow::SetTargetTransform(Transform* target, float disableDistance,
                                                        int priority) {
    // An equal number replaces the target: while 5 is held, 5 and 3 get through and 10 is turned
    // away.
    if (_priority < priority) return;
    _target = target ? &target->GetObject() : nullptr;
    _priority = priority;
    _disableDistance = disableDistance;
    SetActive(true);
    LateUpdateArrow();
}

void EventControllerNavigationArrow::ClearTargetTransform() {
    // This is a request with priority 10 like any other, so a target held under a smaller number
    // stays.
    const AIModule* hero = GameManager::SelectedHero();
    // Pointing at the hero that it stands on, it has arrived.
    SetTargetTransform(hero ? &hero->GetTransform() : nullptr, 3, 10);
    if (!hero) _priority = NoPriority;
}

void EventControllerNavigationArrow::LateUpdateArrow() {
    const bool points = _parent && _target;
    if (_arrowSpriteRenderer) _arrowSpriteRenderer->SetEnabled(points);
    // Forgetting the time makes the arrow fade in afresh when it next has something to point at.
    if (!points) return _pointsSince.reset();

    const glm::vec3 place = _parent->GetTransform().Position();
    const glm::vec3 way = ExtensionMethod::Vector2(_target->GetTransform().Position() - place);
    const float distance = glm::length(way);
    if (distance <= _disableDistance) {
        _target = nullptr;
        _priority = NoPriority;
        _pointsSince.reset();
        return SetActive(false);
    }
    // This must be noted before the time is set, since the rotation below needs it too.
    const bool comes = !_pointsSince;
    if (comes) _pointsSince = Clock::Time();
    if (_arrowSpriteRenderer) {
        // The colour is set anew each frame, so the alpha factor below doesn't build up.
        _arrowSpriteRenderer->colour = distance < _nearDistance  ? _nearColor
                                       : distance > _farDistance ? _farColor
                                                                 : glm::vec4(1);
        // After 0.05 of the 0.2 seconds the arrow has a quarter of its alpha.
        _arrowSpriteRenderer->colour.a *=
            Clamp01(static_cast<float>(Clock::Time() - *_pointsSince) / SecondsToCome);
    }
    Transform& transform = GetTransform();
    transform.SetPosition(place);
    // A new arrow takes its direction at once; later a frame of 0.02 seconds covers a fifth of the
    // remaining turn.
    transform.SetRotation(
        glm::slerp(transform.Rotation(), LookRotation(way), comes ? 1 : Clamp01(10 * Clock::DeltaTime())));
}
