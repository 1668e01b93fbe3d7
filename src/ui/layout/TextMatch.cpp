/*
 * Passes a change of size outwards: the fitter around the text tells its parent, which resizes
 * itself and the bubble and then tells its own parent.
 */
#include "ui/layout/TextMatch.h"

namespace {

constexpr float RoomAboveText = 45;  // for the name of who speaks

}  // namespace

void TextMatch::MatchParentOf(const Object& object) {
    if (auto* match = object.Parent() ? object.Parent()->Get<TextMatch>() : nullptr) match->Match();
}

void ContextBox::Match() {
    if (!CharContext) return;
    const glm::vec2 size = CharContext->Size() + AddSize;
    RectTransform::Of(GetObject()).SetSize(size);
    // A text of 200 x 50 with 20 added gives a box of 220 x 70 and a bubble of 220 x 115.
    if (parentRect) parentRect->SetSize(size + glm::vec2(0, RoomAboveText));
    MatchParentOf(GetObject());
}

void ContentSizeFitterExtentionTextMatch::OnCreated() {
    RectTransform::Of(GetObject()).SizeChanged.Add(this, &ContentSizeFitterExtentionTextMatch::OnSizeChanged);
}
void ContentSizeFitterExtentionTextMatch::OnSizeChanged() { TextMatch::MatchParentOf(GetObject()); }
