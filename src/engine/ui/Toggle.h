#pragma once

#include "engine/object/CallEvent.h"
#include "engine/ui/Selectable.h"

#include <vector>

class Toggle;

// Lets at most one of its toggles be on.
class ToggleGroup final : public Component {
public:
    bool allowSwitchOff = false;  // whether all may be off
    FIELDS(ToggleGroup, allowSwitchOff)

    Toggle* ActiveToggle() const;

private:
    friend class Toggle;

    std::vector<Ref<Toggle>> _toggles;
};

// A switch that is on or off.
class Toggle : public Selectable, public PointerClickHandler {
public:
    bool IsOn() const { return isOn; }
    // Raises the event once when this changes it.
    void SetOn(bool on);

    ToggleGroup* Group() const { return group; }
    void SetGroup(ToggleGroup* to);

    Ref<Graphic> checkMark;  // shown while it is on
    CallEvent<bool> OnValueChanged;
    FIELDS(Toggle, isOn, OnValueChanged)
    OPTIONAL_FIELDS(Toggle, group, checkMark)

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    friend class ToggleGroup;

    void Change(bool on);
    void TurnOthersOff();
    void ShowMark();
    void LeaveGroup();

    bool isOn = false;
    Ref<ToggleGroup> group;
};
