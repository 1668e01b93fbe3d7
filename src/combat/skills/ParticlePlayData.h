#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/Ref.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include <optional>
#include <vector>

class Object;
class ParticleEffect;
enum class CharacterState : std::int32_t;

// A set shows in its place in the model, never (it only marks a place), or set free in the world.
ENUM(ParticleType, Basic, DoNotUse, OutSide)

// One set of particles of a unit's model, and the place in the model that it goes back to.
class ParticlePlayData : public Referable {
public:
    Ref<Object> Root;
    ::ParticleType ParticleType = ::ParticleType::Basic;
    float DestroyTime = 3;  // seconds that it shows; 0: until it is hidden
    bool DetachWhenStateChange = false;
    FIELDS(ParticlePlayData, Root, ParticleType, DestroyTime, DetachWhenStateChange)

    // The state that it is tied to, while it is.
    std::optional<CharacterState> CacheState;

    ParticleEffect* ParticleSystem() const;
    std::vector<ParticleEffect*> ParticleSystems() const;
    // Takes the place where it stands as its home.
    void SaveFirstTranOptionValue();
    void LoadTran() const;
    void OutSide() const;
    void ParticleTime(float time) const;
    // The unit has come into the tied state from another one.
    void StageChangeEvent(CharacterState from);

private:
    Ref<Object> _parent;
    glm::vec3 _saveLocalPosition{0};
    glm::quat _saveLocalRotation{1, 0, 0, 0};
    glm::vec3 _saveLocalScale{1};
};
