/*
 * Times the foam, the splashes and the sharks of a ride on the board. Foam and splash wait until
 * their particles are gone and then call back, so that their lender can take them back. The shark
 * effect is such a lender: for a dive it takes a splash from its own pool, to which the splash's
 * callback returns it.
 */
#include "combat/heroes/summer_reruz/SurfEffects.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/units/AIModule.h"
#include "engine/animation/ParticleEffect.h"

namespace {

// The first look comes a frame after the start, so the end is never reported in the same step, not
// even without particles.
Routine WhileParticlesLive(Ref<ParticleEffect> particles) {
    do co_await NextFrame();
    while (particles && particles->IsAlive());
}

}  // namespace

void SummerReruzSkillBLoopEffect::ParticleStart(Callback callback) {
    _endCallback = std::move(callback);
    _particleStartCo.Restart(*this, WaitForParticles());
}

Routine SummerReruzSkillBLoopEffect::WaitForParticles() {
    co_await WhileParticlesLive(Get<ParticleEffect>());
    ParticleEndEvent();
}

void SummerReruzSkillBLoopEffect::ParticleEndEvent() {
    if (_endCallback) _endCallback(*this);
}

Routine SummerReruzSplashEffect::WaitForParticles() {
    co_await WhileParticlesLive(_ps);
    if (_callback) _callback(*this);
}

void SummerReruzSharkEffect::OnCreated() {
    _parent = GetInParent<AIModule>();
    if (!_parent) return;
    _splashEffect.Init(
        _splashEffectPrefab, &_parent->GetObject(), 5, [this](SummerReruzSplashEffect& splash) {
            splash.SetCallback(
                Guard(this, [this](SummerReruzSplashEffect& done) { _splashEffect.Return(done); }));
        });
}

// On the unit's own clock, index 1 dives past 0.5, 1.5 and 2.5 seconds, index 0 past 1, 2 and 3.
// If a frame jumps from 0.4 to 1.7, index 1 dives once in it and makes up the dive due at 1.5 in
// the next.
Routine SummerReruzSharkEffect::PlaySharkParticleCo() {
    constexpr int divesOfEach = 3;
    // A shark dives once a second, and at most once in a frame.
    struct Shark {
        float nextDive;
        int dives = 0;
    };
    Shark sharks[] = {{1}, {0.5f}};
    for (float time = 0; _parent && sharks[0].dives + sharks[1].dives < 2 * divesOfEach;) {
        for (std::size_t side = 0; Shark & shark : sharks) {
            if (shark.dives < divesOfEach && time > shark.nextDive) {
                ActiveEndSplashEffect(side);
                ++shark.dives;
                shark.nextDive += 1;
            }
            ++side;
        }
        time += _parent->UnitDeltaTime();
        co_await NextFrame();
    }
}

void SummerReruzSharkEffect::ActiveEndSplashEffect(std::size_t index) {
    // The index is tested first, so that no splash leaves the pool without a place to go.
    SummerReruzSplashEffect* splash = index < _splashEndEffectPoint.size() ? _splashEffect.Take() : nullptr;
    if (!splash) return;
    const glm::vec3 point = _splashEndEffectPoint[index]->GetTransform().Position();
    splash->GetTransform().SetPosition({point.x, _parent->Position().y + 0.1f, point.z});
    splash->StartParticle();
}

void SummerReruzSharkEffect::ParticleEnd() {
    HeroEffects::Switch(_otherEffect, false);
    for (ParticleEffect* shark : _sharkEffectArr)
        if (shark) shark->GetObject().SetParent(nullptr);
}

void SummerReruzSharkEffect::ParticleAllActive() {
    for (std::size_t i = 0; i < std::min(_sharkEffectArr.size(), _defaultPos.size()); ++i) {
        ParticleEffect* shark = _sharkEffectArr[i];
        if (!shark) continue;
        // It is off while it moves. The new parent comes before the local values, which count from
        // it.
        shark->SetActive(false);
        shark->GetObject().SetParent(&GetObject());
        shark->GetTransform().SetLocalPosition(_defaultPos[i]);
        shark->GetTransform().SetLocalRotation({1, 0, 0, 0});
        HeroEffects::Switch(shark, true);
    }
    HeroEffects::Switch(_otherEffect, true);
}
