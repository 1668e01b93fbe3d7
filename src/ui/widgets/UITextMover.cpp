/*
 * Puts a line of text at the right edge of its strip and moves it left each frame until it is out
 * of sight, then switches itself off. Another `Show` begins again from the right.
 */
#include "ui/widgets/UITextMover.h"

#include "engine/ui/Text.h"

void UITextMover::Show(const std::string& text) {
    GetObject().SetAsLastSibling();
    SetActive(true);
    _tmp->wrap = false;
    // The strip has room for one line.
    std::string line = text;
    std::ranges::replace(line, '\n', ' ');
    _tmp->SetText(line);
    RectTransform& label = _tmp->Box();
    // The whole label, wherever it is anchored, begins at the right edge.
    label.SetWidth(_tmp->PreferredWidth());
    const Rect& window = RectTransform::Of(GetObject()).Area();
    // If the label's left edge is at -50 and the window ends at 400, the label moves 450 to the
    // right.
    const float left = label.GetTransform().LocalPosition().x + label.Area().min.x;
    label.SetAnchoredPosition(label.AnchoredPosition() + glm::vec2(window.Max().x - left, 0));
}

void UITextMover::OnFrame() {
    RectTransform& label = _tmp->Box();
    label.SetAnchoredPosition(label.AnchoredPosition() -
                              glm::vec2(_moveSpeed * Clock::UnscaledDeltaTime(), 0));
    // The right edge decides, so the notice goes only after its last letter.
    const float right = label.GetTransform().LocalPosition().x + label.Area().Max().x;
    if (right < RectTransform::Of(GetObject()).Area().min.x) SetActive(false);
}
