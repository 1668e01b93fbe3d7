#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>

class InputField;

// Asks for a word to be typed before the player's account is deleted.
class UISettingAccountLeavePopup final : public Component {
public:
    void Show(std::function<void()> successCallback);
    void Close() { SetActive(false); }

    void OnClickSubmit();
    void OnclickClose() { Close(); }
    bool CheckEqualsString() const;

    FIELDS(UISettingAccountLeavePopup, _inputField)
    OPERATIONS(UISettingAccountLeavePopup, OnClickSubmit, OnclickClose)

private:
    Ref<InputField> _inputField;
    std::function<void()> _successCallback;
};
