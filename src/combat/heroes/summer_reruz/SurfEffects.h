#pragma once

#include "combat/heroes/kit/HeroPool.h"
#include "engine/base/Fields.h"
#include "engine/object/Routine.h"

#include <functional>
#include <vector>

class AIModule;
class ParticleEffect;

// A patch of foam that Reruz's board leaves behind. It tells whoever lent it when its particles are gone.
class SummerReruzSkillBLoopEffect final : public Component {
public:
    using Callback = std::function<void(SummerReruzSkillBLoopEffect&)>;

    void ParticleStart(Callback callback);
    void ParticleEndEvent();

    OPERATIONS(SummerReruzSkillBLoopEffect, ParticleEndEvent)

private:
    Routine WaitForParticles();

    Callback _endCallback;
    RoutineSlot _particleStartCo;
};

// The same for the splash with which a shark dives.
class SummerReruzSplashEffect final : public Component {
public:
    using Callback = std::function<void(SummerReruzSplashEffect&)>;

    void SetCallback(Callback callback) { _callback = std::move(callback); }
    void StartParticle() { _particleEndCo.Restart(*this, WaitForParticles()); }

    OPTIONAL_FIELDS(SummerReruzSplashEffect, _ps)

private:
    Routine WaitForParticles();

    Ref<ParticleEffect> _ps;
    Callback _callback;
    RoutineSlot _particleEndCo;
};

// The sharks that leap beside Reruz while she surfs. They dive in turns, right and left, and each dive leaves
// a splash behind.
class SummerReruzSharkEffect final : public Component {
public:
    // Starts the dives over.
    void PlayParticle() { _playSharkParticleCo.Restart(*this, PlaySharkParticleCo()); }
    // From its animation: the sharks stay where they are, or come back to her side.
    void ParticleEnd();
    void ParticleAllActive();

    void OnCreated() override;

    OPTIONAL_FIELDS(SummerReruzSharkEffect, _sharkEffectArr, _otherEffect, _splashEffectPrefab,
                    _splashEndEffectPoint, _defaultPos)
    OPERATIONS(SummerReruzSharkEffect, ParticleEnd, ParticleAllActive)

private:
    Routine PlaySharkParticleCo();
    void ActiveEndSplashEffect(std::size_t index);

    std::vector<Ref<ParticleEffect>> _sharkEffectArr, _otherEffect;
    Ref<SummerReruzSplashEffect> _splashEffectPrefab;
    std::vector<Ref<Object>> _splashEndEffectPoint;  // left, right
    std::vector<glm::vec3> _defaultPos;              // of each shark

    Ref<AIModule> _parent;
    HeroPool<SummerReruzSplashEffect> _splashEffect;
    RoutineSlot _playSharkParticleCo;
};
