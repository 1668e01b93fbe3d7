/*
 * Plays one stage to victory once per control scheme, using simulated input events for movement
 * and attacks rather than calls on the hero. A polled step picks a goal, points the mouse at a
 * spot on the way there, then walks or attacks. Walking and attacking each branch on the test
 * parameter, so the same decisions come out as keys, mouse, pad axis or touches. Held input stays
 * down between polls until a later step changes it.
 */
#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "core/input/Joystick.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "support/game/StageTest.h"

#include <glm/geometric.hpp>

namespace {

// A player who walks up to the next monster, or else to the next task, and keeps pressing the attack.
class ByHandTest : public StageTest, public testing::WithParamInterface<ControllerType> {
protected:
    static glm::vec2 OnScreen(glm::vec3 place) { return Battle().MainCamera()->WorldToScreen(place); }

    static glm::vec2 MiddleOf(const Component& widget) {
        // Corners 0 and 2 lie diagonally opposite, so their average is the centre.
        const auto corners = RectTransform::Of(widget.GetObject()).WorldCorners();
        return glm::vec2(corners[0] + corners[2]) / 2.0f;
    }

    static void PushStickOnScreen(glm::vec2 stick) {
        // Lifting finger 0 first makes every push a fresh touch that starts from the stick's
        // middle; a zero stick ends here, released.
        InputEvents::TouchUp(0);
        Frames(1);
        if (stick == glm::vec2(0)) return;
        InputEvents::TouchDown(0, MiddleOf(*Battle().Joystick()) + 90.0f * stick);
        Pass(0.2f);
    }

    static void Attack() {
        if (GetParam() != ControllerType::Mobile)
            return PressKey(Battle().GetStateToKeycode(CharacterState::Skill1));
        const SkillButton& button = *Battle().SkillButtonController()->GetSkillButton(CharacterState::Skill1);
        // Finger 1 is used because finger 0 belongs to the stick. The frame in between keeps press
        // and release apart.
        InputEvents::TouchDown(1, MiddleOf(button));
        Frames(1);
        InputEvents::TouchUp(1);
    }

    // A way of no length lets go of everything.
    static void Walk(glm::vec3 way) {
        const glm::vec3 hero = Battle().SelectModule()->Position();
        const bool walks = way != glm::vec3(0);
        // The world direction is projected to the screen, since stick and keys steer relative to
        // the view. Zero is handled apart because it cannot be normalized.
        const glm::vec2 stick = walks ? glm::normalize(OnScreen(hero + way) - OnScreen(hero)) : glm::vec2(0);
        switch (GetParam()) {
            case ControllerType::Mouse:
            // Only the button is set here; the direction comes from the pointer, which PlayOn must
            // place first.
            case ControllerType::MouseNav: return InputEvents::Key(KeyCode::Mouse1, walks);
            case ControllerType::Mobile: return PushStickOnScreen(stick);
            case ControllerType::XBoxPad:
                InputEvents::Axis(InputEvents::PadAxis::LeftX, stick.x);
                return InputEvents::Axis(InputEvents::PadAxis::LeftY, stick.y);
            default:
                // A unit stick of (0.71, 0.71) holds D and W, while (0.97, 0.26) holds D alone.
                // Keys below the threshold are released in the same call.
                InputEvents::Key(KeyCode::D, stick.x > 0.3f);
                InputEvents::Key(KeyCode::A, stick.x < -0.3f);
                InputEvents::Key(KeyCode::W, stick.y > 0.3f);
                InputEvents::Key(KeyCode::S, stick.y < -0.3f);
        }
    }

    static bool PlayOn() {
        constexpr float Reach = 1.5f;
        const AIModule* monster = Battle().FindNearestMonster();
        const Transform* goal = monster ? &monster->GetTransform() : Script().GetCurrentEventControllerNode();
        // True means only that there is nothing left to walk to or the script has ended, not that
        // the stage is won.
        if (Script().IsEnd || !goal) return true;
        const glm::vec3 hero = Battle().SelectModule()->Position();
        const glm::vec3 way = goal->Position() - hero;
        const bool fights = monster && glm::length(way) < Reach;
        // Caps the step at length 2: a way of 10 is scaled by 0.2, a way of 1.2 stays whole.
        const glm::vec3 step = way * std::min(1.0f, 2 / glm::length(way));
        InputEvents::Mouse(OnScreen(hero + step));
        Walk(fights ? glm::vec3(0) : step);
        if (fights) Attack();
        return false;
    }
};

TEST_P(ByHandTest, TheFirstStageIsWon) {
    QNPlayerPrefs::SetInt("Auto", ToInt(AutoControllState::AutoOff));
    UseTeam({"CH_noa_01"}, 40);
    if (GetParam() == ControllerType::XBoxPad) InputEvents::Pad(0, "Pad");
    GameManager::Instance()->Controller.SetValue(GetParam());
    ASSERT_TRUE(Enter("stage_main_01_01"));
    // Without this check, a fallback to another scheme could pass under the wrong name.
    ASSERT_EQ(Battle().ControlleCoupler().SelectControllerState(), GetParam());
    ASSERT_TRUE(WaitFor(PlayOn, 90)) << Situation();
    EXPECT_EQ(PlayToTheEnd(10), ResultType::Victory);
}

INSTANTIATE_TEST_SUITE_P(Schemes, ByHandTest,
                         testing::Values(ControllerType::Keyboard, ControllerType::KeyboardMouse,
                                         ControllerType::Mouse, ControllerType::MouseNav,
                                         ControllerType::XBoxPad, ControllerType::Mobile),
                         [](const auto& scheme) { return std::string(NameOf(scheme.param)); });

}  // namespace
