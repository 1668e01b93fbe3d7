#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

class Button;

ENUM(ActiveMode, AlwaysOn, AlwaysOff, Toggle)

// Lets the button beside it show or hide something.
class UIActiveButton final : public Component {
public:
    void OnClickButton();
    bool IsShowButton() const { return _showButton; }
    void SetShowButton(bool shown);

    // Hides itself where there is no button.
    void OnCreated() override;

    FIELDS(UIActiveButton, _activeMode, _showButton)
    OPTIONAL_FIELDS(UIActiveButton, _targetObject)

private:
    Ref<Object> _targetObject;
    ActiveMode _activeMode = ActiveMode::Toggle;
    bool _showButton = true;
};
