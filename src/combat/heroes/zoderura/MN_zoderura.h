#pragma once

#include "combat/skills/CustomSkill.h"

// The monster Zoderura's ambush. It steps behind the nearest enemy and stands frozen over a mark on the
// ground, until the blow that the mark warns of.
class MN_zoderura final : public CustomSkill {
public:
    void CustomSkillOn() override;

private:
    Routine CustomSkillIEnumerator() override;
    AIModule* NearestEnemy() const;
};
