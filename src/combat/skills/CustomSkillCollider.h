#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class AIModule;
class CustomSkill;
class ParticleEffect;

// The trigger volume of a custom skill, somewhere below its unit: it fires the skill whenever an enemy comes
// in.
class CustomSkillCollider : public Component {
public:
    std::string Key;  // by which its unit knows it: the name of its skill
    std::string HitParticleKey;
    FIELDS(CustomSkillCollider, Key, HitParticleKey)
    OPTIONAL_FIELDS(CustomSkillCollider, _particleSystem)

    void Init();
    // Switches the volume on for a skill.
    void InitCustomSkillOnly(CustomSkill& customSkill);
    void Stop();

    void OnTriggerEntered(Collider& other) override;

private:
    Ref<ParticleEffect> _particleSystem;  // plays while the volume is on
    Ref<AIModule> _aiModule;
    Ref<Collider> _collider;
    Ref<CustomSkill> _customSkill;
};
