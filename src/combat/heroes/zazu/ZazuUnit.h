#pragma once

#include "combat/heroes/kit/HeroGlow.h"
#include "combat/heroes/kit/HeroUnit.h"

// Zazu's special stops the battle's time, strikes through an effect in front of the camera, and leaves her
// glowing in her other form; see ZazuSpecial. Her own animation stands still with the battle, so it is that
// effect which says when time goes on. Whatever takes her out of the skill gives the time back, too.
class ZazuUnit final : public HeroUnit {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void CustomUnitEvent(const std::string& arg) override;

    // A second set of looping particles, for animations to switch. With `stop`, no more come out at once.
    void OutParticleStart();
    void OutParticleStop(bool stop);

    OPTIONAL_FIELDS(ZazuUnit, _inParticles, _outParticles, _glowColour, _cameraSkillKey)
    OPTIONAL_OPERATIONS(ZazuUnit, OutParticleStart, OutParticleStop)

private:
    void PassiveInit() override;
    void ForceDisposeSkillEvent() override { ReleaseTime(); }
    void StatDeathEvent() override;

    void AddFirstPassiveThatLands();
    void ShowCameraSkill();
    void HoldTime();
    Routine WatchHeldTime();
    void ReleaseTime();
    void SetForm(bool on);

    std::vector<Ref<ParticleEffect>> _inParticles;  // they loop while she is in her other form
    std::vector<Ref<ParticleEffect>> _outParticles;
    glm::vec4 _glowColour{0};
    std::string _cameraSkillKey = "FX_zazu_special_camera_01";

    HeroGlow _specialEffect;
    bool _holdsTime = false;
    RoutineSlot _timeWatch;
};
