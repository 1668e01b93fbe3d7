#pragma once

#include "core/ControllerType.h"
#include "core/input/ControllerData.h"
#include "engine/base/Ordered.h"
#include "engine/base/Ref.h"

#include <glm/vec2.hpp>

#include <functional>
#include <memory>
#include <utility>
#include <vector>

class Joystick;

// What happens when a key goes down and when it goes up again. Either may be empty.
struct InputEventData {
    std::function<void()> KeyDown;
    std::function<void()> KeyUp;
};

// Connects the player's controller with what a battle does. The battle asks it once a frame:
//
//     coupler.InitControllerType(ControllerType::Keyboard);
//     const auto& keys = *coupler.SelectControllerData();
//     coupler.SetControllerType(joystick, {.OnSwap = PickHero}, {{keys._dash, {.KeyDown = Dash}}});
class ControlleCoupler {
public:
    struct Events {
        std::function<void()> OnStop;  // in each frame without a direction to walk in
        std::function<void()> OnMove;  // in each frame with one
        std::function<void()> OnSwap;  // the right stick picks a hero, once each time the swap key is held
    };
    using SkillEvents = std::vector<std::pair<KeyCodeGroup, InputEventData>>;

    void InitControllerType(ControllerType controllerType);
    ControllerType SelectControllerState() const { return _selectControllerState; }
    // With the right button, to where the pointer is.
    bool WalksByMouse() const {
        return _selectControllerState == ControllerType::Mouse ||
               _selectControllerState == ControllerType::MouseNav;
    }
    // None before a type was chosen.
    const ControllerData* SelectControllerData() const { return _selectControllerData.get(); }
    // Of two groups that share a key, the later one gets it.
    void SetControllerType(Joystick* joystick, Events events, const SkillEvents& skillEvents);

    // Where to walk: right and up are positive. With keys, a diagonal is longer than 1.
    glm::vec2 InputUpdate();
    // The hero's own skills. A key that was let go while nobody asked, as in a pause, goes up now.
    void SkillInput1();
    // The skills by which heroes take turns.
    void SkillInput2();
    // Does what the group's keys ask for in this frame.
    void SkillInput(const KeyCodeGroup& group);
    // Does what the group does when a key of it goes down, without asking the keys.
    void SkillInputDownInTutorial(const KeyCodeGroup& group) { SkillEventForceActive(group.MainKey()); }
    // As if a key went down or up: buttons on the screen do this.
    void SkillEventForceActive(KeyCode key);
    void SkillEventForceUnActive(KeyCode key);

private:
    glm::vec2 Direction(MoveSource source) const;
    void SwapInput(const KeyCodeGroup& swap);

    ControllerType _selectControllerState{};
    std::shared_ptr<const ControllerData> _selectControllerData;
    Ref<Joystick> _joystick;
    Events _events;
    OrderedMap<KeyCode, InputEventData> _skillEvents;
    OrderedSet<KeyCode> _heldSkillKeys;
    bool _maySwap = false;
};
