#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"

// One step of a piece's awakening, lit when it was taken.
class UIEquipAwakenIcon final : public Component {
public:
    void ActiveIcon(bool lit) {
        _onIcon->SetActive(lit);
        if (lit) _onIcon->colour.a = 1;
    }
    void ActiveAnimator(bool plays) {
        if (_ani) _ani->SetEnabled(plays);
    }

    FIELDS(UIEquipAwakenIcon, _onIcon)
    OPTIONAL_FIELDS(UIEquipAwakenIcon, _ani)

private:
    Ref<Animator> _ani;
    Ref<Image> _onIcon;
};
