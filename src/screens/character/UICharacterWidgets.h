#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"
#include "engine/ui/PointerEvents.h"
#include "tables/heroes/VoiceRows.h"

#include <functional>
#include <string>

class Animator;
class ExTMPUI;

// A tab button with two looks and an animator that moves from one to the other.
class UICharacterMenuTab final : public Component {
public:
    std::function<void(CharacterMainMenuType)> OnClickCallback;

    CharacterMainMenuType MenuType() const { return _menuType; }
    void UpdateUI(bool isOn) { SetToggle(isOn); }
    void SetToggle(bool isOn);
    // Shows the pose of the present state at once.
    void PlayEndStateAnim();
    void OnClickButton();

    FIELDS(UICharacterMenuTab, _menuType, _selectedButton, _unselectedButton)
    OPTIONAL_FIELDS(UICharacterMenuTab, _anim)
    OPERATIONS(UICharacterMenuTab, OnClickButton)

private:
    Animator* Anim();
    const char* State() const { return _isOn ? "Equip_tab_on" : "Equip_tab_off"; }

    CharacterMainMenuType _menuType{};
    Ref<Object> _selectedButton;
    Ref<Object> _unselectedButton;
    Ref<Animator> _anim;  // none: the one beside it
    bool _isOn = false;
};

// Turns drags over a hero's model into turns, and two fingers into a zoom. After a pinch the last finger
// turns nothing until it is lifted, too.
class UICharacterModelTouchBox final : public Component,
                                       public PointerDownHandler,
                                       public PointerUpHandler,
                                       public DragHandler {
public:
    std::function<void(float)> ChangeRotXValueCallback;
    std::function<void(float)> ChangeRotYValueCallback;
    std::function<void(float)> ChangeZoomCallback;

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDisabled() override;

    float RotXMagnification = 0.05f;
    float RotYMagnification = 0.05f;
    float ZoomMagnification = 0.05f;
    FIELDS(UICharacterModelTouchBox, RotXMagnification, RotYMagnification, ZoomMagnification)

private:
    // Between the first two fingers.
    float Distance() const;

    OrderedMap<int, glm::vec2> _touchStartPosDict;
    float _touchSpaceDistance = 0;
    bool _rotAble = true;
};

class UICharacterName final : public Component {
public:
    void UpdateUI(const std::string& tid);

    FIELDS(UICharacterName, _nameTMP)

private:
    Ref<ExTMPUI> _nameTMP;
};
