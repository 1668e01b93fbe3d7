/*
 * Measures a message in a text of fixed width and sets the fitters by whether it wrapped. Drawing
 * the text only posts the work; Match runs later, copies the text and treats both fitters alike.
 */
#include "ui/layout/TMPContentSizeMatch.h"

#include "engine/object/World.h"

void TMPContentSizeMatch::OnEnabled() {
    _target = Get<Text>();
    if (!_target) return;
    _target->Box().SetSize({TargetSizeX, 0});
    _target->BeforeDrawing.Add(this, &TMPContentSizeMatch::OnBeforeDrawing);
}

void TMPContentSizeMatch::OnDisabled() {
    if (_target) _target->BeforeDrawing.Remove(this, &TMPContentSizeMatch::OnBeforeDrawing);
}

// Nothing may change while the canvas is being drawn.
void TMPContentSizeMatch::OnBeforeDrawing() {
    World::Current().Post(Guard(this, [this] { Match(); }));
}

void TMPContentSizeMatch::Match() {
    if (!_target) return;
    if (RealTarget) RealTarget->SetText(_target->GetText());
    const bool wraps = Wraps();
    SetFit(Get<ContentSizeFitter>(), wraps);
    SetFit(RealFitter, wraps);
}

bool TMPContentSizeMatch::Wraps() const {
    const std::vector<Text::Line>& lines = _target->Lines();
    // A line that ends without a line feed was broken for lack of width. The last line has no
    // break after it and is judged by its length below.
    for (std::size_t i = 0; i + 1 < lines.size(); ++i)
        if (_target->Character(lines[i].last) != '\n') return true;
    return !lines.empty() && lines.back().length >= TargetSizeX;
}

void TMPContentSizeMatch::SetFit(ContentSizeFitter* fitter, bool wraps) const {
    if (!fitter) return;
    fitter->horizontalFit = wraps ? FitMode::Unconstrained : FitMode::PreferredSize;
    // With the horizontal fit off, nothing else would set the width.
    if (wraps) RectTransform::Of(fitter->GetObject()).SetWidth(TargetSizeX);
}
