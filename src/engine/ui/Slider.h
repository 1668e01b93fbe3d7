#pragma once

#include "engine/base/Enum.h"
#include "engine/object/CallEvent.h"
#include "engine/ui/Selectable.h"

ENUM(SlideDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

// The way along which sliders and scrollbars move their parts.
struct SlideTrack {
    SlideDirection direction;

    int Axis() const { return direction >= SlideDirection::BottomToTop ? 1 : 0; }
    bool Backwards() const {
        return direction == SlideDirection::RightToLeft || direction == SlideDirection::TopToBottom;
    }
    // Where a point of the screen is on the track, from 0 to 1 and beyond.
    float ShareAt(const RectTransform& track, glm::vec2 screenPoint) const;
    // Stretches a part of the track from one share to another.
    void Cover(RectTransform& part, float from, float to) const;
};

// Chooses a number between two ends by moving a handle.
class Slider : public Selectable, public InitialiseDragHandler, public DragHandler {
public:
    // Values are kept between the ends. A change raises the event once.
    float Value() const { return value; }
    void SetValue(float to) { Set(to, true); }
    void SetValueWithoutNotice(float to) { Set(to, false); }
    float Min() const { return minValue; }
    float Max() const { return maxValue; }
    void SetMin(float min);
    void SetMax(float max);
    // Where the value stands between the ends, from 0 to 1.
    float NormalisedValue() const;
    void SetNormalisedValue(float share);

    SlideDirection direction = SlideDirection::LeftToRight;
    bool wholeNumbers = false;
    Ref<RectTransform> fill;    // stretched up to the value
    Ref<RectTransform> handle;  // stands at the value
    CallEvent<float> OnValueChanged;
    FIELDS(Slider, minValue, maxValue, value, direction, wholeNumbers, OnValueChanged)
    OPTIONAL_FIELDS(Slider, fill, handle)

    Slider();
    void OnCreated() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnInitialiseDrag(PointerEvent&) override {}
    void OnDrag(PointerEvent& event) override;

private:
    void Set(float to, bool tell);
    void ShowValue();
    RectTransform& Track() const;

    float minValue = 0;
    float maxValue = 1;
    float value = 0;
    float _grip = 0;  // how far from the value the pointer took hold
};
