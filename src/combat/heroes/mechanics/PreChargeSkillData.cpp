/*
 * Runs the charge of one slot as a coroutine on its unit. ChargeStart stores the callback and
 * starts Charge, which raises _selectRank as time passes; Active then calls the callback, and
 * ChargeStop drops it. Init has to come first, since the other steps reach the unit through
 * _master.
 */
#include "combat/heroes/mechanics/PreChargeSkillData.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "engine/animation/ParticleEffect.h"

void PreChargeSkillData::Init(AIModule& master, CharacterState slot) {
    _master = &master;
    _state = slot;
}

void PreChargeSkillData::ChargeStart(Request request) {
    if (const SkillData* skill = _master->GetSkillData(_state)) skill->CustomSkillOnEvent();
    StopChargeEffects();
    // StopChargeEffects leaves the end effect alone, so a new charge has to switch it off itself.
    HeroEffects::Switch(ChargeEndEffect, false);
    _callBack = std::move(request.fire);
    if (request.onStart) request.onStart();
    _chargeCoroutine.Restart(*_master, Charge(request.disCountChargeTime, std::move(request.onFull)));
}

Routine PreChargeSkillData::Charge(float disCountChargeTime, std::function<void()> onFull) {
    _selectRank = -1;
    CurrentChargeTime = disCountChargeTime;
    HeroEffects::Switch(ChargeStartEffect, true);
    while (true) {
        // A long frame can bring more than one rank.
        for (int next = _selectRank + 1;
             next < std::ssize(ChargeRank) && CurrentChargeTime >= ChargeRank[next].ChargeValue; ++next) {
            _selectRank = next;
            HeroEffects::Switch(ChargeRank[next].ChargeEffect, true);
        }
        // Checked after the ranks, so one that lies exactly at MaxChargeTime is still reached.
        if (CurrentChargeTime >= MaxChargeTime) break;
        co_await NextFrame();
        CurrentChargeTime += _master->UnitDeltaTime();
    }
    if (_selectRank >= 1) HeroEffects::Switch(ChargeRank[_selectRank - 1].ChargeEffect, false);
    if (onFull) onFull();
    HeroEffects::Switch(ChargeEndEffect, true);
    if (_master->IsAutomatic() && !_master->IsPress(_state)) Active();
}

void PreChargeSkillData::Active() {
    _chargeCoroutine.Stop();
    // The callback is moved out before it runs, so a ChargeStop inside it can't destroy it, nor
    // can it fire twice. The rank is reset only afterwards, because the callback may still ask for
    // GetAnimationKey.
    if (const auto fire = std::exchange(_callBack, {})) fire();
    ChargeStop();
}

void PreChargeSkillData::ChargeStop() {
    _chargeCoroutine.Stop();
    _selectRank = -1;
    _callBack = {};
    StopChargeEffects();
}

void PreChargeSkillData::StopChargeEffects() const {
    HeroEffects::Switch(ChargeStartEffect, false);
    for (const ChargeSubData& rank : ChargeRank) HeroEffects::Switch(rank.ChargeEffect, false);
}

std::optional<std::string> PreChargeSkillData::GetAnimationKey() const {
    if (_selectRank < 0) return {};
    return ChargeRank[_selectRank].ChangeSkillAnimationAddKey;
}

std::string PreChargeSkillData::GetLastAnimationKey() const {
    return ChargeRank.empty() ? "" : ChargeRank.back().ChangeSkillAnimationAddKey;
}
