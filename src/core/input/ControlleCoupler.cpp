/*
 * Turns keys, sticks and the on-screen joystick into a walking direction and into calls of the
 * battle's callbacks. InitControllerType loads the key layout, and SetControllerType then binds
 * keys of that layout to events; after a change of type the old bindings stay until it is called
 * again. The update methods read the keys as they are in this frame, so they do nothing useful
 * before a layout is loaded. Polled keys and on-screen buttons meet in _skillEvents, so both reach
 * the same callbacks.
 */
#include "core/input/ControlleCoupler.h"

#include "core/Call.h"
#include "core/ResourceManager.h"
#include "core/input/ControllerCombiner.h"
#include "core/input/Joystick.h"

#include <glm/geometric.hpp>

void ControlleCoupler::InitControllerType(ControllerType controllerType) {
    _selectControllerState = controllerType;
    // The asset is found by the name of the type, so the two have to be renamed together.
    _selectControllerData = ResourceManager::Instance()->LoadAsset<ControllerData>(NameOf(controllerType));
}

void ControlleCoupler::SetControllerType(Joystick* joystick, Events events, const SkillEvents& skillEvents) {
    _joystick = joystick;
    _events = std::move(events);
    _skillEvents.clear();
    for (const auto& [group, event] : skillEvents)
        for (const KeyCode key : {group.KeyCode1, group.KeyCode2})
            if (key != KeyCode::None) _skillEvents.Set(key, event);
}

glm::vec2 ControlleCoupler::Direction(MoveSource source) const {
    if (source == MoveSource::Pad) return ControllerCombiner::GetCombatCursorDirection();
    if (source == MoveSource::Joystick) return _joystick ? _joystick->Direction() : glm::vec2(0);
    const ControllerData& keys = *_selectControllerData;
    const auto along = [](const KeyCodeGroup& forward, const KeyCodeGroup& back) {
        // Forward wins when both are held: right and left together give 1, not 0.
        return forward.KeyPress() ? 1.0f : back.KeyPress() ? -1.0f : 0.0f;
    };
    return {along(keys._moveRight, keys._moveLeft), along(keys._moveUp, keys._moveDown)};
}

glm::vec2 ControlleCoupler::InputUpdate() {
    glm::vec2 direction(0);
    // Without a way to move, neither OnMove nor OnStop is called.
    if (!_selectControllerData || _selectControllerData->moveBy.empty()) return direction;
    // The order in moveBy is a ranking: the first source that gives a direction wins, and the
    // later ones are not asked.
    for (const MoveSource source : _selectControllerData->moveBy)
        if (direction == glm::vec2(0)) direction = Direction(source);
    const float length = glm::length(direction);
    // Only what is shown is cut to length 1: (1, 1) shows as about (0.71, 0.71), while (0.5, 0)
    // stays as it is.
    if (_joystick) _joystick->ShowDirection(direction / std::max(length, 1.0f));
    Call(length > 0 ? _events.OnMove : _events.OnStop);
    return direction;
}

void ControlleCoupler::SkillInput1() {
    // The copy keeps the layout alive should a callback choose another controller during the loop.
    const auto data = _selectControllerData;
    if (!data) return;
    for (const KeyCodeGroup* group :
         {&data->_skill1, &data->_skill2, &data->_skill3, &data->_skill4, &data->_skill5, &data->_skill6,
          &data->_skill7, &data->_skill8, &data->_skill9, &data->_skill10, &data->_skill11, &data->_skill100,
          &data->_skill101, &data->_theWorld, &data->_dash, &data->_auto}) {
        const KeyCode key = group->MainKey();
        // The key was held at the last call and is now neither down nor just going up, so its
        // release was missed. A release in this very frame is left to SkillInput, or KeyUp would
        // be called twice.
        const bool wentUpUnseen = _heldSkillKeys.Remove(key) && !group->KeyPress() && !group->KeyUp();
        if (wentUpUnseen) SkillEventForceUnActive(key);
        SkillInput(*group);
        if (group->KeyPress()) _heldSkillKeys.Add(key);
    }
}

void ControlleCoupler::SkillInput2() {
    const auto data = _selectControllerData;
    if (!data) return;
    for (const KeyCodeGroup* group :
         {&data->_linkSkill1, &data->_linkSkill2, &data->_linkSkill3, &data->_linkSkill4})
        SkillInput(*group);
    SwapInput(data->_swap);
}

// In a slow frame a key may have gone down and up, or up and down again.
void ControlleCoupler::SkillInput(const KeyCodeGroup& group) {
    const bool isHeld = group.KeyPress();
    // Still held after a release means that the press came last, so up is told before down.
    // Otherwise the release came last and waits until down has been told.
    if (group.KeyUp() && isHeld) SkillEventForceUnActive(group.MainKey());
    if (group.KeyDownOnField()) SkillEventForceActive(group.MainKey());
    if (group.KeyUp() && !isHeld) SkillEventForceUnActive(group.MainKey());
}

void ControlleCoupler::SkillEventForceActive(KeyCode key) {
    if (const InputEventData* event = _skillEvents.Find(key)) Call(event->KeyDown);
}

void ControlleCoupler::SkillEventForceUnActive(KeyCode key) {
    if (const InputEventData* event = _skillEvents.Find(key)) Call(event->KeyUp);
}

void ControlleCoupler::SwapInput(const KeyCodeGroup& swap) {
    if (swap.KeyDown()) _maySwap = true;
    SkillInput(swap);
    const glm::vec2 stick = ControllerCombiner::GetRightStickDirection();
    // Compares the squared length, so the stick must be pushed beyond about 0.84: 0.8 gives 0.64
    // and is too little, 0.85 gives 0.72 and is enough.
    if (!swap.KeyPress() || !_maySwap || glm::dot(stick, stick) <= 0.7f) return;
    // Stays off until the swap key goes down anew, or a stick held to the side would pick a hero
    // in every frame.
    _maySwap = false;
    Call(_events.OnSwap);
}
