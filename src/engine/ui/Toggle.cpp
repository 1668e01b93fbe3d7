/*
 * Switches toggles and keeps those of one group from being on together. A toggle stands in its
 * group's list only while it is active. SetOn applies the group's rule, then Change sets the
 * state, shows the mark and raises the event.
 */
#include "engine/ui/Toggle.h"

#include <algorithm>

Toggle* ToggleGroup::ActiveToggle() const {
    for (const Ref<Toggle>& toggle : _toggles)
        if (toggle && toggle->IsOn()) return toggle;
    return nullptr;
}

void Toggle::LeaveGroup() {
    if (group)
        std::erase_if(group->_toggles, [&](const Ref<Toggle>& one) { return !one || one.Get() == this; });
}

void Toggle::SetGroup(ToggleGroup* to) {
    // Leaving first keeps a toggle from being listed twice, as OnEnabled passes the same group
    // again.
    LeaveGroup();
    group = to;
    if (!to || !ActiveAndEnabled()) return;
    to->_toggles.emplace_back(this);
    if (isOn) TurnOthersOff();
}

void Toggle::TurnOthersOff() {
    // A copy, as listeners called by Change may alter the group's list. Change is used because
    // SetOn could refuse to switch off.
    const auto toggles = group->_toggles;
    for (const Ref<Toggle>& other : toggles)
        if (other && other.Get() != this && other->isOn) other->Change(false);
}

void Toggle::SetOn(bool on) {
    if (on == isOn) return;
    const bool grouped = group && group->ActiveAndEnabled() && ActiveAndEnabled();
    if (grouped && !on && !group->allowSwitchOff) return;
    // The others go off first, so no listener finds two on.
    if (grouped && on) TurnOthersOff();
    Change(on);
}

void Toggle::Change(bool on) {
    isOn = on;
    ShowMark();
    OnValueChanged.Raise(on);
}

void Toggle::ShowMark() {
    if (checkMark) checkMark->SetEnabled(isOn);
}

void Toggle::OnCreated() {
    Box();
    ShowMark();
}

void Toggle::OnEnabled() {
    if (group) SetGroup(group);
}

void Toggle::OnDisabled() {
    Selectable::OnDisabled();
    LeaveGroup();
}

void Toggle::OnPointerClick(PointerEvent& event) {
    if (event.button == 0 && IsInteractable()) SetOn(!isOn);
}
