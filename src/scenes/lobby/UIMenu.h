#pragma once

#include "ui/UIBase.h"

#include <functional>
#include <vector>

class UIContentLcok;
class UIRedDot;

// An entry of the menu: it closes the menu and opens what its type stands for.
class UIMenuButton final : public Component {
public:
    void Init(std::function<void()> closeMenu) { _closeMenu = std::move(closeMenu); }
    void OnClickMenu();
    void ShowRedDot();
    void UpdateContentLock();

    FIELDS(UIMenuButton, _menuType, _uiContentLock)
    OPTIONAL_FIELDS(UIMenuButton, _uiReddot)
    OPERATIONS(UIMenuButton, OnClickMenu)

private:
    Consts::MenuType _menuType = Consts::MenuType::None;
    Ref<UIContentLcok> _uiContentLock;
    Ref<UIRedDot> _uiReddot;
    std::function<void()> _closeMenu;
};

// Everything that the game offers, in one list.
class UIMenu final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void UpdateRedDot();
    void UpdateContentLock();

    void OnClickQuit();
    void ShowSetting();

    OPTIONAL_FIELDS(UIMenu, _cehatObj)
    OPERATIONS(UIMenu, OnClickQuit, ShowSetting)

private:
    std::vector<UIMenuButton*> _uiMenuButtons;
    Ref<Object> _cehatObj;  // for the developers
};
