#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

// Links the account to an e-mail address, on the options screen.
class UIEmailLink final : public Component {
public:
    void Show() { NOT_BUILT(); }
    void Close() { SetActive(false); }
};
