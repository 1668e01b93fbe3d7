#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "ui/UIManager.h"

// Links the account to an e-mail address, on the options screen.
class UIEmailLink final : public Component {
public:
    void Show() {
        NOT_BUILT();
        UIManager::Instance()->ShowToastNotImplement();
    }
    void Close() { SetActive(false); }
};
