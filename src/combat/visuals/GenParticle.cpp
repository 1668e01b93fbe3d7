/*
 * Scales a group of particle effects, waits as long as the longest of them lasts, then switches
 * the object off and hands it to the current battle.
 */
#include "combat/visuals/GenParticle.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "engine/animation/ParticleEffect.h"

void GenParticle::Show(float scale) {
    if (_particleSystems.empty())
        for (ParticleEffect* effect : GetObject().GetAllInChildren<ParticleEffect>())
            _particleSystems.emplace_back(effect);
    float longest = 0;
    for (const Ref<ParticleEffect>& effect : _particleSystems) {
        effect->GetTransform().SetLocalScale(glm::vec3(scale));
        longest = std::max(longest, effect->duration);
    }
    // Showing it again drops the earlier wait; effects of 1 and 2.5 seconds end it after 2.5.
    _end.Restart(*this, EndAfter(longest));
}

Routine GenParticle::EndAfter(float seconds) {
    co_await RealSeconds(seconds);
    EndParticle();
}

void GenParticle::EndParticle() {
    // An inactive object has ended already, so a second call doesn't hand it back twice.
    if (!ActiveSelf()) return;
    SetActive(false);
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        battle->DisposeGenParticleCache(PoolKey, *this);
}
