/*
 * Swings a transform along the camera's right direction for a set time, swapping last frame's
 * offset for the new one.
 */
#include "combat/visuals/HorizontalShake.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "core/scene/SceneHelpers.h"
#include "engine/base/Clock.h"
#include "engine/render/Camera.h"

void HorizontalShake::ShakeStart() {
    // The direction is found at the first shake and kept; without a camera it is zero, and the
    // shake moves nothing.
    if (!_normal) {
        const CombatControllerBase* battle = GameManager::CurrentBattle();
        const Camera* camera = battle && battle->MainCamera() ? battle->MainCamera() : Camera::Main();
        _normal =
            camera ? SafeNormalize(ExtensionMethod::Vector2(camera->GetTransform().Right())) : glm::vec3(0);
    }
    // _aniTime keeps its value, so a hit during a shake prolongs it without a jump.
    _currentTime = 0;
    _isActive = true;
}

void HorizontalShake::OnLateFrame() {
    if (!_isActive) return;
    _currentTime += Clock::DeltaTime();
    _isActive = _currentTime < _maxTime;
    // When time is up the phase returns to 0, which makes the offset below zero and so removes the
    // last one.
    _aniTime = _isActive ? glm::fract(_aniTime + Clock::DeltaTime() * _aniSpeed) : 0;

    Transform& transform = GetTransform();
    glm::vec3 offset = *_normal * (_curve(_aniTime) - _curve(0)) * _aniForce;
    if (const Transform* parent = transform.Parent())
        offset = parent->InverseTransformDirection(offset) / parent->Scale();
    transform.SetLocalPosition(transform.LocalPosition() - std::exchange(_offset, offset) + offset);
}
