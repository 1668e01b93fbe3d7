#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class ExButton;

// Switches between automatic play and play by hand, and remembers the choice on the device.
class AutoButtonController final : public Component {
public:
    Ref<ExButton> _exButton;
    Ref<Object> _autoOff;
    Ref<Object> _autoOn;
    FIELDS(AutoButtonController, _exButton, _autoOff, _autoOn)

    bool IsOn() const { return _isOn; }
    void AutoButtonClick();
    void ToAutoOff() { Switch(false); }
    void ToAutomatic() { Switch(true); }
    // Shows the battle's mode; half automatic play becomes automatic.
    void UpdateButton();
    void ToForceAutoOff();

    void OnStarted() override;

private:
    Routine ShowWhenReady();
    void Switch(bool on);

    bool _isOn = false;
};
