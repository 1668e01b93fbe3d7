/*
 * Converts between a value, its share of the range and a place on a track. Pointer input passes
 * through SlideTrack::ShareAt and SetNormalisedValue to Set, which limits the value, shows it and
 * raises the event if it changed. Scrollbar uses the same SlideTrack for its handle.
 */
#include "engine/ui/Slider.h"

#include "engine/ui/Image.h"

float SlideTrack::ShareAt(const RectTransform& track, glm::vec2 screenPoint) const {
    const auto point = track.ScreenToLocal(screenPoint);
    const Rect& area = track.Area();
    if (!point || area.size[Axis()] <= 0) return 0;
    const float share = ((*point)[Axis()] - area.min[Axis()]) / area.size[Axis()];
    // On a track that runs backwards, a point a quarter along the axis has the share 0.75.
    return Backwards() ? 1 - share : share;
}

void SlideTrack::Cover(RectTransform& part, float from, float to) const {
    glm::vec2 min = part.AnchorMin();
    glm::vec2 max = part.AnchorMax();
    // Backwards the two ends swap as well as flip, so min stays below max: 0 to 0.3 becomes 0.7 to
    // 1.
    min[Axis()] = Backwards() ? 1 - to : from;
    max[Axis()] = Backwards() ? 1 - from : to;
    part.SetAnchors(min, max);
}

// A slider that can't be moved serves as a gauge and keeps its colours.
Slider::Slider() { disabledTint = glm::vec4(1); }

void Slider::SetMin(float min) {
    minValue = min;
    Set(value, true);
    // Set returns early when the value stays, yet its share has changed: 5 stands at 0.5 between 0
    // and 10, but at 0.25 once the upper end is 20.
    ShowValue();
}

void Slider::SetMax(float max) {
    maxValue = max;
    Set(value, true);
    ShowValue();
}

float Slider::NormalisedValue() const {
    // Equal ends would divide by zero.
    return maxValue == minValue ? 0 : Clamp01((value - minValue) / (maxValue - minValue));
}

void Slider::SetNormalisedValue(float share) { SetValue(minValue + (maxValue - minValue) * Clamp01(share)); }

void Slider::Set(float to, bool tell) {
    // With the ends in the wrong order the smaller one counts.
    to = std::max(std::min(to, maxValue), std::min(minValue, maxValue));
    if (wholeNumbers) to = RoundHalfEven(to);
    if (to == value) return;
    value = to;
    ShowValue();
    if (tell) OnValueChanged.Raise(value);
}

void Slider::ShowValue() {
    const SlideTrack track{direction};
    const float share = NormalisedValue();
    if (handle) track.Cover(*handle, share, share);
    if (!fill) return;
    // A filled image shows the share by its fill amount and keeps its rectangle; other graphics
    // are stretched.
    if (auto* image = dynamic_cast<Image*>(fill->Parts().graphic); image && image->kind == ImageKind::Filled)
        image->fillAmount = share;
    else
        track.Cover(*fill, 0, share);
}

void Slider::OnCreated() {
    Box();
    // Brings a loaded value between the ends without raising the event. ShowValue follows because
    // Set draws nothing when the value already fits.
    Set(value, false);
    ShowValue();
}

void Slider::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (event.button != 0 || !IsInteractable()) return;
    // A handle that is taken at its edge does not jump.
    const bool onHandle = handle && handle->ContainsScreenPoint(event.position);
    // A value at 0.5 taken at 0.53 gives a grip of 0.03, which OnDrag subtracts again.
    _grip = onHandle ? SlideTrack{direction}.ShareAt(Track(), event.position) - NormalisedValue() : 0;
    if (!onHandle) OnDrag(event);
}

void Slider::OnDrag(PointerEvent& event) {
    if (event.button != 0 || !IsInteractable()) return;
    SetNormalisedValue(SlideTrack{direction}.ShareAt(Track(), event.position) - _grip);
}

RectTransform& Slider::Track() const {
    RectTransform* track = handle ? handle->Parent() : nullptr;
    if (!track && fill) track = fill->Parent();
    return track ? *track : Box();
}
