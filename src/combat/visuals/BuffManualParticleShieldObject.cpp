/*
 * Runs a shield effect through two phases that share one routine slot: building up when the object
 * is switched on, and vanishing after Dispose. _holds tells them apart, and only the end of Vanish
 * returns the object to the pool.
 */
#include "combat/visuals/BuffManualParticleShieldObject.h"

#include "combat/units/AIModule.h"
#include "core/YieldWaitCache.h"
#include "core/scene/SceneHelpers.h"
#include "engine/animation/Tween.h"
#include "engine/base/Clock.h"
#include "engine/render/Renderer.h"

void BuffManualParticleShieldObject::Block::Show(float time) const {
    if (!_renderer) return;
    _renderer->SetOverrides(ValuesAt(_propertys, time));
    _renderer->GetTransform().SetLocalScale(glm::vec3(_scaleCurve(time) * _scaleMul));
}

void BuffManualParticleShieldObject::Init(const Wearing& wearing) {
    SetActive(false);
    Wear(wearing);
    // Has to be set before the object is switched on below, because OnEnabled starts the build-up
    // only while it holds.
    _holds = true;
    _endObj->SetActive(false);
    _startObj->SetActive(true);
    SetActive(true);
}

// Also when the buff is renewed.
void BuffManualParticleShieldObject::OnEnabled() {
    if (_holds)
        _phase.Restart(*this, Tween(1, Clock::DeltaTime, [this](float time) { _startBlock.Show(time); }));
}

void BuffManualParticleShieldObject::Dispose() {
    // OnLateFrame calls this every frame once the unit is gone; without the flag, Vanish would
    // start over each time.
    if (!std::exchange(_holds, false)) return;
    _endObj->SetActive(true);
    _phase.Restart(*this, Vanish());
}

Routine BuffManualParticleShieldObject::Vanish() {
    // The end curves run by seconds, for one at most. A _disposeTime of 3 leaves 2 seconds to
    // wait; one of 0.5 plays the curves only up to 0.5.
    if (const float seconds = std::min(_disposeTime, 1.0f); seconds > 0)
        co_await Tween(seconds, Clock::DeltaTime, [&](float share) { _endBlock.Show(share * seconds); });
    co_await YieldWaitCache::WaitForSecondsAIModuleIEnumerator(_target, _disposeTime - 1);
    _startObj->SetActive(false);
    _endObj->SetActive(false);
    ReturnToPool();
}

void BuffManualParticleShieldObject::OnLateFrame() {
    if (!_target) return Dispose();
    GetTransform().SetPosition(ExtensionMethod::Vector2(_target->Position()));
}
