#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

#include <memory>
#include <string>
#include <vector>

class AIModule;
class ParticleEffect;
class SkillData;

// The part of a hero's skill that plays on the screen, in front of the camera. It runs in real time, so it
// goes on while the battle stands still, and its own animation lands the skill's hits and raises the hero's
// events. Only the pause holds it. A battle has one of each kind; it belongs to whoever showed it last.
class CameraSkill final : public Component {
public:
    // Shows it from its start.
    void Init(AIModule& hero, const std::shared_ptr<SkillData>& skill, int prograssIndex);

    // From its animation.
    // From now on all particles below it are told the time.
    void SetMaterial();
    // Strikes around the place where the hero stands now.
    void CheckOnHit(int hitIndex);
    void CustomUnitEvent(const std::string& arg);
    // It goes with the next physics step.
    void Exit() { _end = true; }

    void OnFrame() override;
    void OnPhysicsStep() override;

    OPTIONAL_FIELDS(CameraSkill, _particles, _cameraPos)
    OPTIONAL_OPERATIONS(CameraSkill, SetMaterial, CheckOnHit, CustomUnitEvent, Exit)

private:
    void SetPaused(bool paused);

    std::vector<Ref<ParticleEffect>> _particles;  // their materials get the time as "_TimeValue"
    glm::vec3 _cameraPos{0};

    Ref<AIModule> _aIModule;
    std::shared_ptr<SkillData> _skillData;
    int _prograssIndex = 0;
    bool _end = false;
    bool _isPaused = false;
    float _time = 0;  // real seconds since it was shown
};
