#pragma once

#include "core/consts/Screen.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>

// One choice of an option: a quality of the shadows, a language and so on.
class UISettingButton final : public Component {
public:
    using Callback = std::function<void(Consts::UISETTING_TOGGLE_BUTTON_TYPE type, int value, bool on)>;

    Ref<Object> OnObj;  // shown while it is the one that is chosen
    int Value = 0;

    void InitButton(Consts::UISETTING_TOGGLE_BUTTON_TYPE type, Callback callback) {
        _type = type;
        _callback = std::move(callback);
    }
    void OnClickButton() {
        if (_callback) _callback(_type, Value, true);
    }

    FIELDS(UISettingButton, _type, OnObj, Value)
    OPERATIONS(UISettingButton, OnClickButton)

private:
    Consts::UISETTING_TOGGLE_BUTTON_TYPE _type{};
    Callback _callback;
};
