/*
 * Runs two kinds of arrow that go after one unit on behalf of a zone. SetTarget or SerTarget
 * starts a run, and OnLateFrame then advances _prograss by the target's own time, keeps the arrow
 * at him until a strike, and has the zone deal the damage through DamageActive. The simple arrow
 * hands itself back to the zone at the end, while the richer one merely stops advancing at 1.
 */
#include "combat/projectiles/ArrowCustomParticle.h"

#include "combat/projectiles/AreaHitProjectile.h"
#include "combat/units/AIModule.h"
#include "core/scene/SceneHelpers.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"

namespace {

void StandBelow(Transform& arrow, const AIModule& target) {
    arrow.SetPosition(target.Position());
    // Reads the local position that the line above has just changed, so the order matters.
    arrow.SetLocalPosition(ExtensionMethod::Vector2(arrow.LocalPosition()));
}

}  // namespace

void ArrowCustomParticleSimple::SetTarget(AreaHitProjectile& zone, AIModule& target, int count) {
    _areaHitProjectile = &zone;
    _target = &target;
    // Capped so that _localCount stays a valid index: a count of 5 with three marks gives three
    // strikes.
    _count = std::min(count, static_cast<int>(_damageTime.size()));
    _localCount = 0;
    _prograss = 0;
    // Hides the look of the run before, since another one may be drawn now.
    if (_look) _look->SetActive(false);
    _look = objs.empty() ? nullptr : objs[Random::Range(0, static_cast<int>(objs.size()))];
    StandBelow(GetTransform(), target);
    SetActive(true);
}

void ArrowCustomParticleSimple::OnLateFrame() {
    if (!_areaHitProjectile) return;
    if (_target) {
        _prograss += _target->UnitDeltaTime() * _speed;
        // Takes one mark at most per frame, so marks passed together are struck on successive
        // frames.
        if (_localCount < _count && _prograss > _damageTime[_localCount]) {
            ++_localCount;
            if (_look) _look->SetActive(true);
            _areaHitProjectile->DamageActive(*_target);
        } else if (_localCount == 0) {
            StandBelow(GetTransform(), *_target);
        }
    }
    // Checked after the strike, so that a mark reached in the last frame still counts.
    if (!_target || _prograss > 1) _areaHitProjectile->DisposeArrow(*this);
}

// Returns 1 for fully dissolved and 0 for fully there. With windows 0.1 to 0.3 and 0.8 to 1, it
// gives 1 at 0.05, 0.5 at 0.2, 0 at 0.5 and 0.5 at 0.9.
float ArrowCustomParticle::ArrowData::DissolveAt(float prograss) const {
    const auto shareOf = [&](glm::vec2 window) {
        // A window without length counts as passed, which avoids a division by zero.
        return window.x == window.y ? 1 : Clamp01((prograss - window.x) / (window.y - window.x));
    };
    if (prograss >= _disolveStart.x && prograss <= _disolveStart.y) return 1 - shareOf(_disolveStart);
    if (prograss >= _disolveEnd.x) return shareOf(_disolveEnd);
    return prograss < _disolveStart.x ? 1 : 0;
}

void ArrowCustomParticle::ArrowData::UpdatePrograss(float prograss) const {
    Transform& piece = _pos->GetTransform();
    // The curve drives the local x; y and z stay as they are.
    piece.SetLocalPosition({_posYCurve(prograss), piece.LocalPosition().y, piece.LocalPosition().z});
    MaterialValues values;
    values.SetFloat(_perpertyKey, DissolveAt(prograss));
    for (Renderer* renderer : _pos->GetAllInChildren<Renderer>()) renderer->SetOverrides(values);
}

void ArrowCustomParticle::SerTarget(AreaHitProjectile& zone, AIModule& target) {
    _areaHitProjectile = &zone;
    _target = &target;
    _prograss = 0;
    _particle->SetActive(false);
    SetActive(true);
}

void ArrowCustomParticle::OnLateFrame() {
    if (_prograss >= 1 || !_target || !_areaHitProjectile) return;
    // Stops at exactly 1, so the pieces get one update with their final values before the check
    // above ends the run.
    _prograss = std::min(_prograss + _target->UnitDeltaTime() * _speed, 1.0f);
    if (_prograss <= _particleTime) {
        // The particle's active state doubles as the mark that the strike is done, which is why
        // SerTarget has to hide it.
        StandBelow(GetTransform(), *_target);
    } else if (!_particle->ActiveSelf()) {
        _particle->SetActive(true);
        _areaHitProjectile->DamageActive(*_target);
    }
    for (const ArrowData& arrow : _arrows) arrow.UpdatePrograss(_prograss);
}
