#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

// The home screen.
class UILobby : public UIBase {
public:
    UILobby() { _uiType = UIType::Default; }

    void Show(const UIOptions& /*options*/) override { NOT_BUILT(); }

    // The player has hidden its buttons to look at the scene.
    bool IsLobbyHide() const { return false; }
    void OnClickLobbyUIShow() { NOT_BUILT(); }
    // Shows the player's currencies anew.
    void UpdataGoods() { NOT_BUILT(); }
    // Shows the button of the offers that are open.
    void ShowHotdeal() { NOT_BUILT(); }
};
