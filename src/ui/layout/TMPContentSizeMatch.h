#pragma once

#include "engine/ui/Layout.h"

// Decides how wide a chat bubble is: as wide as a short message, or a fixed width for one that has to be
// wrapped. It measures the message in a text of its own and hands it on to the one that is shown.
class TMPContentSizeMatch final : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(TMPContentSizeMatch, TargetSizeX)
    OPTIONAL_FIELDS(TMPContentSizeMatch, RealTarget, RealFitter)

private:
    void OnBeforeDrawing();
    void Match();
    bool Wraps() const;
    void SetFit(ContentSizeFitter* fitter, bool wraps) const;

    float TargetSizeX = 400;
    Ref<Text> RealTarget;
    Ref<ContentSizeFitter> RealFitter;
    Ref<Text> _target;
};
