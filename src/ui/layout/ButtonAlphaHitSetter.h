#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

// Lets touches pass through the transparent parts of the button beside it.
class ButtonAlphaHitSetter final : public Component {
public:
    void OnStarted() override;

    FIELDS(ButtonAlphaHitSetter, _value)

private:
    float _value = 0.1f;  // the alpha from which on a touch counts
};
