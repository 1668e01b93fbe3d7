#pragma once

#include "engine/base/Fields.h"
#include "engine/ui/PointerEvents.h"

class KeyHint;
class RectTransform;

// The button of the time stop. It fills from the bottom as the heroes earn it, and lights up when it is
// ready.
class TheWorldButton final : public Component, public PointerDownHandler {
public:
    Ref<RectTransform> _mask;  // shows as much of the next two as has been earned
    Ref<RectTransform> _gage;
    Ref<RectTransform> _dim;
    Ref<KeyHint> _keyHint;
    FIELDS(TheWorldButton, _mask, _gage, _dim, _keyHint)

    void Init();
    void ShowKey();
    void ActiveTheWorld();

    void OnPointerDown(PointerEvent& event) override {
        if (event.button == 0) ActiveTheWorld();
    }

private:
    void UpdateGage(float share);
    void CanTheWorld(bool isReady);
    void TheWorldActive(bool isActive);
    void Light(bool isLit);

    bool _isActive = false;
};
