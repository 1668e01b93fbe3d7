#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class ExTMPUI;

// Lets a title that is wider than its window run through it again and again.
class UITextRolling final : public Component {
public:
    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

    FIELDS(UITextRolling, _titleText, _rollingSpeed)

private:
    void RollIfTooWide();
    Routine Roll();
    void MoveTo(float x);

    Ref<ExTMPUI> _titleText;
    float _rollingSpeed = 50;  // units a second
    float _initialPosition = 0;
    RoutineSlot _rolling;
};
