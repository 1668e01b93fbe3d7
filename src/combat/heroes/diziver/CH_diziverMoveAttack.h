#pragma once

#include "combat/skills/CustomSkill.h"

class Object;

// Diziver rushes ahead until her fist meets an enemy, and strikes there; a shock wave follows if that has
// hurt anybody. The animator's "activeB" lets the skill go on after the rush: for a player only when she has
// met somebody.
class CH_diziverMoveAttack final : public CustomSkill {
public:
    void CustomSkillStart(glm::vec3 targetPos) override;
    // The rush is over.
    void CustomSkillOn() override;
    // It has met somebody.
    void CustomSkillActive() override;

private:
    Routine CustomSkillIEnumerator() override;
    void Disarm() const;

    Ref<Object> _particle01;  // around her fist
};
