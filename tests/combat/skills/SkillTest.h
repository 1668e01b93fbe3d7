/*
 * Fixture for the skill tests: it places heroes and dummies that survive any blow, presses their
 * skill buttons and reads the name of their animator's state.
 */
#pragma once

#include "combat/skills/SkillData.h"
#include "engine/animation/Animator.h"
#include "support/game/Arena.h"

// The arena with units that can't die.
class SkillTest : public ArenaTest {
protected:
    using enum CharacterState;

    // It has all its DP.
    AIUnit& Played(const std::string& tid) {
        AIUnit& unit = ArenaTest::Played(tid);
        unit.NeverDie = true;
        unit.WaitCheck();
        Frames(3);
        unit.SetDPByRate(100);
        return unit;
    }
    AIUnit& Dummy(glm::vec3 place, const std::string& tid = "MN_dongjasam_01") {
        AIUnit& unit = ArenaTest::Dummy(tid, place);
        unit.NeverDie = true;
        return unit;
    }

    // Both calls come in the same frame, so a skill that is aimed while its button is held gets no
    // time for it.
    static void Tap(AIUnit& unit, CharacterState slot) {
        unit.SkillButtonInputDown(slot);
        unit.SkillButtonInputUp(slot);
    }
    static std::string_view StateOf(const AIUnit& unit) { return unit.GetAnimator()->CurrentState().name; }
};
