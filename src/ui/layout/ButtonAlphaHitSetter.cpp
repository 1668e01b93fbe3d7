/*
 * Hands its alpha threshold to the button's target graphic once at the start, if that is an Image.
 */
#include "ui/layout/ButtonAlphaHitSetter.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

void ButtonAlphaHitSetter::OnStarted() {
    const auto* button = Get<Button>();
    if (auto* image = button ? dynamic_cast<Image*>(button->TargetGraphic()) : nullptr)
        image->alphaHitMinimum = _value;
}
