#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>

class Animator;

ENUM(SELCET_CATEGORY, ILLUST = 0, CUSTOM = 1)

// A tab or a switch, which its owner turns on and off. Its looks are two objects, or the states of an
// animator.
class UILobbyTypeTab final : public Component {
public:
    // The first begins with the look for off.
    void InitTab(int index, std::function<void(int index)> pressed);
    void InitTab(std::function<void()> pressed) { _pressed = std::move(pressed); }
    void On();
    void Off();
    void Set(bool isOn) { isOn ? On() : Off(); }
    // Only looks as if it were off.
    void Refresh();
    SELCET_CATEGORY SelectCategory() const { return _selectcategory; }

    void OnClickTab();
    void OnClickConversion() { Set(!_inOn); }

    void OnCreated() override { Set(_inOn); }

    FIELDS(UILobbyTypeTab, _selectcategory)
    OPTIONAL_FIELDS(UILobbyTypeTab, _on, _off, _anim)
    OPTIONAL_OPERATIONS(UILobbyTypeTab, OnClickTab, OnClickConversion)

private:
    void ShowLook(bool isOn);

    Ref<Object> _on;
    Ref<Object> _off;
    Ref<Animator> _anim;
    SELCET_CATEGORY _selectcategory{};

    std::function<void()> _pressed;
    bool _inOn = false;
};
