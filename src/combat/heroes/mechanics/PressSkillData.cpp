/*
 * Runs one held skill from its start to whichever end comes first: the button, the time limit or a
 * call from the unit. ActivePressSkill changes the unit and registers the button listener, WaitEnd
 * counts the time, and ExitSkill undoes it all once, guarded by _ing. PrograssCheck shows the
 * effect during the hold, and LeaveEffectBehind parts it from the unit afterwards. Init has to run
 * before any hold, as it sets the unit and records where the markers belong.
 */
#include "combat/heroes/mechanics/PressSkillData.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/HeroArgs.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/units/AIModule.h"
#include "combat/visuals/ParticleControls.h"
#include "core/GameManager.h"
#include "engine/base/Clock.h"

PressSkillData::Home PressSkillData::Home::Of(const Object* marker) {
    if (!marker) return {};
    return {marker->Parent(), marker->GetTransform().LocalPosition(), marker->GetTransform().LocalRotation()};
}

void PressSkillData::Home::Receive(Object* marker) const {
    if (!marker) return;
    // The parent comes first, since the position and rotation are local to it.
    marker->SetParent(parent);
    marker->GetTransform().SetLocalPosition(position);
    marker->GetTransform().SetLocalRotation(rotation);
}

void PressSkillData::Init(CharacterState slot, AIModule& unit) {
    _state = slot;
    _target = &unit;
    // The markers must sit at their place in the model now: this is the pose that PrograssCheck
    // brings them back to.
    _startHome = Home::Of(_start);
    _endHome = Home::Of(_end);
    UpdateActiveTime(_activeTime);
}

// The time has to stay above zero, because ExitSkill divides by it.
void PressSkillData::UpdateActiveTime(float seconds) {
    _activeTime = PositiveTime(seconds, UsualActiveTime, "The time of the held skill " + _activeParticleKey);
}

void PressSkillData::ActivePressSkill(std::function<void(float)> endEvent) {
    // Ending a running hold first restores the unit's own turning speed; otherwise the hold's
    // speed would be saved as the original.
    ExitSkill();
    _endEvent = std::move(endEvent);
    _originRotationSpeed = std::exchange(_target->RotationSpeed, _targerRotationSpeed);
    _ing = true;
    _active.Restart(*_target, WaitEnd());
    _target->SetBool("Custom", false);
    if (!_toggleMode) return _target->AddOnInputUpEvent(_state, _activeParticleKey, [this] { ExitSkill(); });

    // The press that has started it arrives here, too.
    _target->AddOnInputDownEvent(_state, _activeParticleKey, [this, activeFrame = Clock::FrameCount()] {
        if (Clock::FrameCount() != activeFrame) ExitSkill();
    });
}

Routine PressSkillData::WaitEnd() {
    for (_localTime = 0; _localTime < _activeTime; _localTime += _target->UnitDeltaTime())
        co_await NextFrame();
    // At the limit the button counts as released. In toggle mode no release listener is
    // registered, so the direct ExitSkill ends the hold; if the release has already ended it, that
    // call does nothing.
    _target->SkillButtonInputUp(_state);
    ExitSkill();
}

void PressSkillData::ExitSkill() {
    if (!std::exchange(_ing, false) || !_target) return;
    // Released after 2 of 5 seconds, the share is 0.4. At the time limit the last frame can carry
    // it slightly above 1.
    if (_endEvent) _endEvent(_localTime / _activeTime);
    _target->RotationSpeed = _originRotationSpeed;
    _target->SetBool("Custom", true);
    if (_toggleMode)
        _target->RemoveOnInputDownEvent(_state, _activeParticleKey);
    else
        _target->RemoveOnInputUpEvent(_state, _activeParticleKey);
    _active.Stop();
    _particleOff.Stop();
    if (_useParticle && _target->ActiveInHierarchy()) LeaveEffectBehind();
}

void PressSkillData::LeaveEffectBehind() {
    if (CombatControllerBase* battle = GameManager::CurrentBattle();
        battle && _particleMaterialBlockController) {
        // Without a parent the particles no longer follow the unit while they fade.
        _particleMaterialBlockController->GetObject().SetParent(nullptr);
        return _particleOff.Restart(*battle, AlphaOff());
    }
    if (!_start) return;
    _start->SetActive(false);
    _start->SetParent(nullptr);
    HeroEffects::Show(_end, true);
    if (_end) _end->SetParent(nullptr);
}

Routine PressSkillData::AlphaOff() {
    const auto show = [this](float share) {
        if (_particleMaterialBlockController) _particleMaterialBlockController->SetAlpha(1 - share);
    };
    co_await HeroEffects::Fade(*_target, show, 2);
    _target->HideParticle(_activeParticleKey);
    // Back under the unit, at its origin and without a turn of their own.
    if (_particleMaterialBlockController)
        Home{&_target->GetObject()}.Receive(&_particleMaterialBlockController->GetObject());
}

void PressSkillData::PrograssCheck(int prograss, CharacterState slot) {
    if (prograss != _targetPrograss || slot != _state || !_ing || !_useParticle) return;
    if (!_particleMaterialBlockController && _activeParticleKey.empty()) {
        // The last hold left both markers without a parent, so they return to the model before the
        // start marker shows.
        _startHome.Receive(_start);
        _endHome.Receive(_end);
        HeroEffects::Show(_start, true);
        return HeroEffects::Show(_end, false);
    }
    Transform* shown = _target->ShowParticle(_activeParticleKey);
    if (!shown || !_particleMaterialBlockController) return;
    // The fade of the last hold would hide this one.
    _particleOff.Stop();
    _particleMaterialBlockController = shown->GetObject().Get<ParticleMaterialBlockController>();
    if (_particleMaterialBlockController) _particleMaterialBlockController->SetAlpha(1);
}
