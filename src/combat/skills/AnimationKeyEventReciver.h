#pragma once

#include "combat/skills/AiModuleAnimationEventBase.h"
#include "combat/skills/CustomParticleSystem.h"
#include "combat/skills/ParticlePlayData.h"
#include "engine/base/Ordered.h"

#include <string>
#include <vector>

class CustomSkillCollider;

// A part of a model that is shown only for some moves, such as a conjured blade.
class CustomCilpObject : public Component {
public:
    Ref<Object> Clip;
    bool IsWhenExitOff = true;  // it goes when a skill's state is left
    FIELDS(CustomCilpObject, Clip, IsWhenExitOff)
    OPTIONAL_FIELDS(CustomCilpObject, _customSkillCollider)

    void Call() const;

private:
    Ref<CustomSkillCollider> _customSkillCollider;
};

// The extras of a unit's model, which animations, skills and heroes switch: sets of particles by their keys,
// and parts and lasting particles by their numbers. A key or number that it doesn't have is ignored.
class AnimationKeyEventReciver : public AiModuleAnimationEventBase {
public:
    FIELDS(AnimationKeyEventReciver, _dataCollection, _customClipObjects, _customParticles)

    // Remembers where each set belongs. From now on, sets can be tied to the states of the unit beside it.
    void Init();

    // Shows a set; with a time, as it is that many seconds after its start, and held there.
    void DisplayParticle(const std::string& key);
    void DisplayParticle(const std::string& key, float time);
    // The same, giving its root. A set that is made for it stays behind in the world when the unit comes back
    // into the state.
    Transform* DisplayParticleTransform(const std::string& key, CharacterState state, float time = 0);
    void DisableParticle(const std::string& key);
    // Hides it after its display time, counted from now.
    void DisableParticleLater(const std::string& key);
    // Whether it waits to be hidden.
    bool IsActive(const std::string& key) const;
    ParticlePlayData* GetParticlePlayData(const std::string& key) { return _dataCollection.Find(key); }
    std::vector<std::string> GetDataCollectionkeys() const;
    // Gives a set another place in the model.
    bool UpdateTranOptionValue(const std::string& key, glm::vec3 position, glm::quat rotation,
                               glm::vec3 scale);

    // Holds and releases all sets that show.
    void ParticlePause();
    void ParticlePlay();
    // Hides all sets and brings them back into the model.
    void LoadTrans();

    // A negative index means all of them; of those that go off, only the ones that go with a state.
    void CustomClipObjectOn(int index);
    void CustomClipObjectOff(int index);
    void CustomParticleObjectOn(int index);
    void CustomParticleObjectOff(int index, bool force = false);
    int CustomClipObjectCount() const { return static_cast<int>(_customClipObjects.size()); }
    int CustomClipParticleCount() const { return static_cast<int>(_customParticles.size()); }

    void OnDestroyed() override;

private:
    void Tie(ParticlePlayData& set, CharacterState state) const;
    void Untie(ParticlePlayData& set) const;
    Routine DisableIEnumerator(std::string key, float time);

    OrderedMap<std::string, ParticlePlayData> _dataCollection;
    std::vector<Ref<CustomCilpObject>> _customClipObjects;
    std::vector<CustomParticleSystem> _customParticles;
    OrderedMap<std::string, RoutineSlot> _disableCoroutines;
    OrderedSet<std::string> _activeParticles;
};
