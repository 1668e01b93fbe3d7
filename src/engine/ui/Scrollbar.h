#pragma once

#include "engine/object/CallEvent.h"
#include "engine/ui/Slider.h"

// Shows and chooses which part of something long is seen.
class Scrollbar : public Selectable, public InitialiseDragHandler, public DragHandler {
public:
    float Value() const { return value; }
    void SetValue(float to) { Set(to, true); }
    void SetValueWithoutNotice(float to) { Set(to, false); }
    // The length of the handle as a share of the bar.
    float HandleSize() const { return size; }
    void SetHandleSize(float share);

    SlideDirection direction = SlideDirection::BottomToTop;
    Ref<RectTransform> handle;
    CallEvent<float> OnValueChanged;
    FIELDS(Scrollbar, value, size, direction, OnValueChanged)
    OPTIONAL_FIELDS(Scrollbar, handle)

    void OnCreated() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnInitialiseDrag(PointerEvent&) override {}
    void OnDrag(PointerEvent& event) override;

private:
    void Set(float to, bool tell);
    void ShowValue();
    RectTransform& Track() const;

    float value = 1;
    float size = 0.2f;
    float _grip = 0;  // how far from the handle's start the pointer took hold
};
