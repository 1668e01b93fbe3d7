/*
 * Slows the battle while the player aims a skill, and turns the input's direction into a direction
 * in the world. StartAim stores the request and slows time, TimeSacleEventCheck moves the aim on,
 * and TimeSclaeEventStop restores speed, slider, arrow and input. The request's callback is taken
 * out before it is called, so it runs once at most, whether the key goes up or the time runs out.
 */
#include "combat/battle/CombatControllerBase.h"

#include "combat/battle/hud/CombatCanvas.h"
#include "combat/units/AIModule.h"
#include "combat/visuals/NavigationArrow.h"
#include "core/Call.h"
#include "engine/base/Clock.h"
#include "engine/ui/Slider.h"

namespace {

// A twentieth of the normal speed.
constexpr float AimTimeScale = 0.05f;
constexpr const char* AimBlocker = "TimeScale";

}  // namespace

void CombatControllerBase::TimeScaleEvent(AimRequest request) { StartAim(std::move(request), AimTimeScale); }

// Differs from TimeScaleEvent only in the hero's speed, which stays at 1.
void CombatControllerBase::TimeScaleEventWithOutPlayer(AimRequest request) {
    StartAim(std::move(request), 1);
}

void CombatControllerBase::StartAim(AimRequest request, float heroSpeed) {
    ShowHoldSlider(true);
    _aim.clock = 0;
    _aim.request = std::move(request);
    _aim.isActive = true;
    // AimKeys reads the stored request, so this comes after the request has been moved in.
    // UpdateAim compares against it to notice a release.
    _aim.isKeyHeld = AimKeys() && AimKeys()->KeyPress();
    UpdateUserSkillInput(AimBlocker, true);
    TimeScaleManual(AimTimeScale, heroSpeed, AimTimeScale);
    if (_selectModule) _aim.direction = _selectModule->LastPivotRotate;
}

void CombatControllerBase::TimeSacleEventCheck() {
    if (IsTimeHeld()) return;
    // An aim goes before _theWorld, which isn't updated until the aim is over.
    if (_aim.isActive)
        UpdateAim();
    else if (_theWorld.isActive)
        UpdateTheWorld();
}

void CombatControllerBase::UpdateAim() {
    _aim.clock += Clock::AwakeDeltaTime();
    // With a maxTime of 3, a clock of 1.5 gives 0.5. A maxTime of 0 counts as complete instead of
    // dividing by zero.
    _aim.prograss = _aim.request.maxTime > 0 ? _aim.clock / _aim.request.maxTime : 1;
    OnTimeScaleEventPrograssChange.Raise(_aim.prograss);
    ShowHoldSlider(true, _aim.prograss);
    // The stop has already taken the callback, so a key that goes up in this same frame doesn't
    // run it again.
    if (_aim.clock > _aim.request.maxTime) TimeSclaeEventStop(true);
    if (_selectModule) _aim.direction = _selectModule->LastPivotRotate;
    const KeyCodeGroup* keys = AimKeys();
    if (!keys) return;
    // In a pause nobody sees the key go up.
    const bool wasHeld = std::exchange(_aim.isKeyHeld, keys->KeyPress());
    if (keys->KeyUp() || (wasHeld && !keys->KeyPress())) Call(std::exchange(_aim.request.callback, nullptr));
}

const KeyCodeGroup* CombatControllerBase::AimKeys() const {
    const AimRequest& request = _aim.request;
    // Link keys go first, then the swap key, which counts only on a pad, and last the keys of the
    // skill's slot. Skill11 has none, so such an aim ends without a key release.
    if (const KeyCodeGroup* keys = LinkKeys(request.customIndex)) return keys;
    if (request.customIndex == AimRequest::PadSwapKey) {
        const ControllerData* keys = _input.coupler.SelectControllerData();
        const bool isPad = _input.coupler.SelectControllerState() == ControllerType::XBoxPad;
        return keys && isPad ? &keys->_swap : nullptr;
    }
    return request.skillState == CharacterState::Skill11 ? nullptr : SkillKeys(request.skillState);
}

void CombatControllerBase::TimeSclaeEventStop(bool runCallback) {
    // A hero who stands still turns to where he aimed; one who is being moved keeps his direction.
    if (!_input.isMoveInput && _selectModule)
        _selectModule->SetRotation(ToWorld(_selectModule->LastPivotRotate));
    _aim.request.hitCancel = false;
    // While _theWorld is active, the end of an aim returns to its slow speed, not to 1.
    const float scale = _theWorld.isActive ? AimTimeScale : 1;
    TimeScaleManual(scale, 1, scale);
    SkillNavigationOff();
    ShowHoldSlider(false);
    UpdateUserSkillInput(AimBlocker, false);
    // The callback may still ask how far the aim has got, and what it begins can go on in the dark.
    const auto callback = std::exchange(_aim.request.callback, nullptr);
    if (runCallback) Call(callback);
    SetSkillDim(false);
    _aim.isActive = false;
    _aim.prograss = 0;
}

void CombatControllerBase::CancelSkillAim() {
    if (TimeScaleHitCancel()) TimeSclaeEventStop(false);
}

glm::quat CombatControllerBase::NavigationRot() const { return ToWorld(_aim.direction); }

// An aim has the input's up in x and its right in z, which is the mirror image of what the camera sees.
glm::quat CombatControllerBase::ToWorld(glm::vec3 aim) const {
    // With a camera yaw of 0, the input's right (0, 0, 1) gives a yaw of 90 and its up (1, 0, 0)
    // gives 90 - 90 = 0, straight ahead.
    return Euler({0, _camera.baseAngle.y + 90, 0}) * glm::inverse(LookRotation(aim));
}

void CombatControllerBase::ShowHoldSlider(bool shown, float share) const {
    Slider* slider = _combatCanvas ? _combatCanvas->TimeStopSlider.Get() : nullptr;
    if (!slider) return;
    slider->SetValue(share);
    slider->SetActive(shown);
}

void CombatControllerBase::SkillNavigationOn(Consts::SKILL_ACTION_TYPE kind, float min, float max) {
    if (!_selectModule) return;
    // The aim begins where the hero looks.
    _selectModule->LastPivotRotate =
        glm::inverse(_selectModule->Rotation()) * ToWorld(glm::vec3(0)) * glm::vec3(0, 0, 1);
    // The hero's pivot is set by now, so the aim has its starting direction even without an arrow.
    NavigationArrow* arrow = _aim.arrow;
    if (!arrow) return;
    if (kind == Consts::SKILL_ACTION_TYPE::charge_area || kind == Consts::SKILL_ACTION_TYPE::charge_range)
        OnTimeScaleEventPrograssChange.Add(arrow, &NavigationArrow::UpdateScale);
    arrow->Init(&_selectModule->GetTransform(), kind, min, max);
    arrow->SetActive(true);
}

void CombatControllerBase::SkillNavigationOff() {
    // Removes each listener of this event, not just the arrow. Whoever else listens has to add
    // itself again.
    OnTimeScaleEventPrograssChange.Clear();
    if (_aim.arrow) _aim.arrow->SetActive(false);
}
