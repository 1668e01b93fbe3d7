/*
 * Turns the player's input, or the lack of it, into movement, aim and combos. Each update goes
 * through two tables of events: the AI state picks automatic or manual control, and under manual
 * control the chosen controller picks how to steer. All schemes end in Steer, which is where the
 * battle can hold the unit still. The pointer schemes first turn the mouse position into a point
 * on the ground.
 */
#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/SkillData.h"
#include "core/Consts.h"
#include "engine/input/Input.h"
#include "engine/navigation/PathFollower.h"
#include "engine/object/Transform.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "tables/battle/SkillRows.h"

namespace {

constexpr int RightMouseButton = 1;

// Empty without a camera or when the ray meets no ground, as when the pointer is on the sky.
std::optional<glm::vec3> GroundUnder(glm::vec2 pointer, const CombatControllerBase& battle) {
    if (!battle.MainCamera()) return {};
    const Ray ray = battle.MainCamera()->ScreenRay(pointer);
    const auto hit =
        Physics::Raycast(ray.origin, ray.direction, Physics::Unlimited, Consts::Layer::LayerMaskGround);
    return hit ? std::optional(hit->point) : std::nullopt;
}

}  // namespace

void AIUnit::PreControllerEventInit() {
    const auto onState = [this](AiState state, void (AIUnit::*handler)()) {
        // Handlers are registered per state, so a state without one simply does nothing on update.
        AiStateEvents.GetAiEvent(state).AddOnCustomEvent(AiEventAiStateEvent::ControllerUpdate, this,
                                                         handler);
    };
    onState(AiState::Automatic, &AIUnit::ControlAutomatically);
    onState(AiState::SemiAutomatic, &AIUnit::ControlAutomatically);
    onState(AiState::Manual, &AIUnit::ControlByHand);

    const auto onScheme = [this](ControllerType type, void (AIUnit::*handler)()) {
        ControllerStateEvents.GetAiEvent(type).AddOnCustomEvent(AiEventControllerStateEvent::MoveInput, this,
                                                                handler);
    };
    onScheme(ControllerType::Keyboard, &AIUnit::SteerByAxes);
    onScheme(ControllerType::Mobile, &AIUnit::SteerByAxes);
    onScheme(ControllerType::XBoxPad, &AIUnit::SteerByAxes);
    onScheme(ControllerType::Mouse, &AIUnit::SteerByMouse);
    onScheme(ControllerType::MouseNav, &AIUnit::SteerByClicks);
    onScheme(ControllerType::KeyboardMouse, &AIUnit::SteerByKeysAndMouse);
}

void AIUnit::ControllerUpdate() {
    AiStateEvents.AiEvnetActive(GetAiState(), AiEventAiStateEvent::ControllerUpdate);
}

void AIUnit::ControlAutomatically() {
    // While the unit reels from a hit it neither looks for a target nor changes its combo.
    if (GetHitState() != HitState::None) return;
    if (_mainTargetNullEnter && !IsMainTargetLive()) FindLostTarget();

    const SkillData* skill = GetActiveSkillData();
    const Skill_TableData* step = skill ? skill->CurrnetSkillTalbeData() : nullptr;
    if (!step || GetControllState() == ControllState::Follow) return;
    // A combo goes on while there is somebody to hit; linked steps follow each other in any case.
    if (IsMainTargetLive() || step->skill_atk_type == Consts::SKILL_ATK_TYPE::a_link)
        SetCombo(true);
    else if (step->skill_atk_type != Consts::SKILL_ATK_TYPE::a_combo_link)
        SetCombo(false);
}

void AIUnit::ControlByHand() {
    const CombatControllerBase* battle = Battle();
    // A hit takes control away, except during a time scale event. The battle is tested here
    // because the steering methods below use it without asking again.
    if (!battle || Interaction || (GetHitState() != HitState::None && !battle->ActiveTimeScaleEvent()))
        return;
    if (!Focurs()) return Steer(glm::vec3(0));  // the pointer is for who comes in its place
    ControllerStateEvents.AiEvnetActive(battle->ControlleCoupler().SelectControllerState(),
                                        AiEventControllerStateEvent::MoveInput);
}

void AIUnit::Steer(glm::vec3 input) {
    // Input that is not allowed becomes zero but is still passed on, so that the unit gets the
    // order to stand.
    if (!Battle()->CanUseController()) input = glm::vec3(0);
    MoveUpdate(input.x, input.z, SafeNormalize(input));
}

void AIUnit::SteerTowards(glm::vec3 way) {
    const glm::vec3 input = ToInputDirection(way);
    // The values are stored as well, so they match the way the pointer chose and not the last
    // press of a key.
    HorizontalValue = input.x;
    VerticalValue = input.z;
    Steer(input);
}

// The same mirror and turn that take input into the world also bring a way back.
glm::vec3 AIUnit::ToInputDirection(glm::vec3 way) const {
    // Height is dropped before normalising, so a slope does not shorten the way: (3, 5, 4) becomes
    // (-0.6, 0, 0.8) before the turn.
    return InputRotation() * SafeNormalize({-way.x, 0, way.z});
}

void AIUnit::AimAt(std::optional<glm::vec3> point) {
    // Set even without a point; the skill then keeps to the last aim that was found.
    IsSKillRotation = true;
    if (!point) return;
    LastPivotPoint = *point;
    LastPivotRotate = ToInputDirection(*point - Position());
}

void AIUnit::SteerByAxes() {
    const glm::vec3 input(VerticalValue, 0, HorizontalValue);
    // With the axes at rest the last direction is kept, but skills are no longer turned towards
    // it.
    IsSKillRotation = input != glm::vec3(0);
    if (IsSKillRotation) LastPivotRotate = input;
    Steer(input);
}

void AIUnit::SteerByKeysAndMouse() {
    Steer({VerticalValue, 0, HorizontalValue});
    AimAt(GroundUnder(Input::MousePosition(), *Battle()));
}

void AIUnit::SteerByMouse() {
    const auto point = GroundUnder(Input::MousePosition(), *Battle());
    AimAt(point);
    // The unit aims at the pointer all the time but walks only while the button is held and the
    // skill being played allows it. Otherwise the zero way makes it stand.
    const bool walks = point && Input::MouseHeld(RightMouseButton) && IsSkillPlayCanMove();
    SteerTowards(walks ? *point - Position() : glm::vec3(0));
}

// The path follower only says which way to go; the motor does the walking. A quick click begins and ends
// within one frame.
void AIUnit::SteerByClicks() {
    const bool isClick = Input::MouseDown(RightMouseButton);
    // On the frame of a click the place of the press counts, as the pointer may have moved on
    // since.
    const glm::vec2 pointer = isClick ? Input::MouseDownPosition(RightMouseButton) : Input::MousePosition();
    const auto point = GroundUnder(pointer, *Battle());
    // The click is asked for besides the held button because a quick one may already be released
    // by now.
    if (point && (isClick || Input::MouseHeld(RightMouseButton))) {
        AiMove(*point);
        AiPathUpdate(true, false);
        _motor->SetEnabled(true);
    }
    const glm::vec3 way = CanAiMove() ? _aiPath->DesiredVelocity() : glm::vec3(0);
    SteerTowards(way);
    // A path still being worked out has no velocity either, so standing still alone does not mean
    // that the unit has arrived.
    if (way == glm::vec3(0) && !_aiPath->PathPending()) _aiPath->drivesPosition = false;
    AimAt(point);
}
