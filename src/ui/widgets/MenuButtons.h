#pragma once

#include "core/consts/Screen.h"
#include "engine/base/Colour.h"
#include "ui/UIBase.h"

// Single buttons of the lobby and its menus.

class ExTMPUI;
class Image;

// Opens the screen of its kind; the kinds that the game doesn't offer here say so.
class UIMenuEvent final : public Component {
public:
    void Init(Consts::MenuType type) { _menuType = type; }
    void OnClickMenu();

    FIELDS(UIMenuEvent, _menuType)
    OPERATIONS(UIMenuEvent, OnClickMenu)

private:
    Consts::MenuType _menuType = Consts::MenuType::None;
};

// Opens the menu, unless enemies are near.
class UIHamburger final : public UIBase {
public:
    void Show(const UIOptions&) override { _redDot->SetActive(false); }
    void OnClickMenu();

    FIELDS(UIHamburger, _redDot)
    OPERATIONS(UIHamburger, OnClickMenu)

private:
    Ref<Object> _redDot;
};

// Switches the effect of the pass on and off.
class UIPass final : public Component {
public:
    void UpdateUI(bool isActive);
    void OnClickPass();

    void OnCreated() override { UpdateUI(false); }

    FIELDS(UIPass, _iconImage, _passTMP)
    OPERATIONS(UIPass, OnClickPass)

private:
    Ref<Image> _iconImage;
    Ref<ExTMPUI> _passTMP;
};
