/*
 * Blends the formations of one group, so that one comes while another goes. StartBlend replaces
 * the running Blend, and what that left half done stays in _dissolveGunbits for
 * CacheDissolveCheck, which moves it to the list of those that finish fading beside the new pair.
 * A formation that leaves is switched off only when a blend runs to its end.
 */
#include "combat/heroes/zivuve/ZivuveUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/zivuve/DaduvorGunbitProjectile.h"
#include "engine/base/Random.h"

namespace {

struct FormationRole {
    ZivuveGunbit::GunbitState pattern;
    CharacterState slot;
};
// By ZivuveUnit::GunbitState.
constexpr std::array<FormationRole, 5> FormationRoles{
    {{ZivuveGunbit::GunbitState::Normal, CharacterState::Skill1},
     {ZivuveGunbit::GunbitState::Normal, CharacterState::Skill1},
     {ZivuveGunbit::GunbitState::ActiveA, CharacterState::Skill2},
     {ZivuveGunbit::GunbitState::ActiveB, CharacterState::Skill3},
     {ZivuveGunbit::GunbitState::Special, CharacterState::Skill4}}};
// Blends a second, by ZivuveGunbit::GunbitState.
constexpr std::array<float, 5> BlendSpeeds{1, 2, 5, 2, 3};

}  // namespace

void ZivuveUnit::GunbitGroup::Init(ZivuveUnit& master) {
    _master = &master;
    for (const auto& [key, formation] : _gunbitDic) {
        const FormationRole& role = FormationRoles.at(static_cast<std::size_t>(key));
        if (SkillData* skill = master.GetSkillData(role.slot)) formation->Init(role.pattern, *skill);
    }
    ZivuveGunbit* first = Formation(GunbitState::Normal1);
    if (!first) return;
    // The group that has Normal1 shows it whole from the start, with no blend.
    first->ToOn();
    first->UpdateOnDissolve(1);
    first->PlayIdle();
}

void ZivuveUnit::GunbitGroup::Death() {
    // A blend already under way is left to finish rather than cut short.
    if (!_gunbitCoroutine.Running()) StartBlend({.off = Current()});
}

void ZivuveUnit::GunbitGroup::StartBlend(Change change) {
    if (Battle()) _gunbitCoroutine.Restart(*Battle(), Blend(std::move(change)));
}

// Takes over what a broken-off blend left, and tells whether `off` is among it. If A was giving
// way to B and now C replaces B, both A and B are cut short and the answer is true. `on` leaves
// the list, or it would be faded in and out at the same time.
bool ZivuveUnit::GunbitGroup::CacheDissolveCheck(const ZivuveGunbit* on, const ZivuveGunbit* off) {
    const auto isCutShort = [this](const ZivuveGunbit* formation) {
        return std::ranges::find(_cacheDissolveGunbits, formation, &Ref<ZivuveGunbit>::Get) !=
               _cacheDissolveGunbits.end();
    };
    for (ZivuveGunbit* formation : std::exchange(_dissolveGunbits, {}))
        if (formation && !isCutShort(formation)) _cacheDissolveGunbits.emplace_back(formation);
    std::erase_if(_cacheDissolveGunbits, [on](const Ref<ZivuveGunbit>& one) { return one.Get() == on; });
    return off && isCutShort(off);
}

void ZivuveUnit::GunbitGroup::Send(const Change& change) const {
    // Needs change.on, and for ActiveB a projectile as well; Blend and ActiveBGunbit see to that.
    switch (change.play) {
        case ZivuveGunbit::GunbitState::None: return change.on->PlayIdle();
        case ZivuveGunbit::GunbitState::Normal: return change.on->PlayNormal();
        case ZivuveGunbit::GunbitState::ActiveA: return change.on->PlayActiveA();
        case ZivuveGunbit::GunbitState::ActiveB: return change.on->PlayActiveB(*change.projectile);
        case ZivuveGunbit::GunbitState::Special: return change.on->PlaySpecial();
    }
}

Routine ZivuveUnit::GunbitGroup::Blend(Change change) {
    const bool isFading = CacheDissolveCheck(change.on, change.off);
    // One that was cut short goes on through ForceUpdateOffDissolve instead, and ToOff would show
    // again one that is already off.
    if (change.off && (isFading || !change.off->IsOn())) change.off = nullptr;
    _dissolveGunbits = {change.on, change.off};
    // Both formations get the same set, so a bit appears over the very span in which the bit of
    // the same index dissolves.
    const int seed = Random::Range(0, static_cast<int>(_master->SeedCacheList().size()));
    if (change.on) {
        change.on->SetSeed(seed);
        change.on->ToOn();
        change.on->UpdateOnDissolve(0);
        Send(change);
    }
    if (change.off) {
        change.off->ToOff();
        change.off->UpdateOffDissolve(0);
        change.off->SetSeed(seed);
    }

    const auto show = [&](float share) {
        if (change.on) change.on->UpdateOnDissolve(share);
        if (change.off) change.off->UpdateOffDissolve(share);
        for (ZivuveGunbit* formation : _cacheDissolveGunbits)
            if (formation) formation->ForceUpdateOffDissolve(share);
    };
    // This wait ends with her, and so with the group.
    co_await HeroEffects::Fade(*_master, show, BlendSpeeds.at(static_cast<std::size_t>(change.play)));

    if (change.off) change.off->Off();
    for (ZivuveGunbit* formation : std::exchange(_cacheDissolveGunbits, {}))
        if (formation) formation->Off();
    _dissolveGunbits = {};
}
