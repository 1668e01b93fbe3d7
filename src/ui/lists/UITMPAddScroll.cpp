/*
 * Puts a scroll view around a text once it needs more height than its box has. CheckAndAddScroll
 * measures the text, has AddScroll build the frame the first time it is too high, and afterwards
 * only switches scrolling on or off and resizes the text. The frame stays even if the text gets
 * short again.
 */
#include "ui/lists/UITMPAddScroll.h"

#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/WidgetMaker.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

constexpr float RoomBelowText = 50;
constexpr float BottomMargin = 10;

}  // namespace

void UITMPAddScroll::InitExTMPUI(ExTMPUI& text) {
    _tmp = &text;
    CheckAndAddScroll();
}

void UITMPAddScroll::CheckAndAddScroll() {
    if (!_tmp) _tmp = Get<Text>();
    if (!_tmp) return;
    const float needed = _tmp->PreferredHeight();
    const auto room = [&] {
        // The text's own box grows with its content, so once there is a scroll view, its frame
        // tells the room.
        return (_scroll ? RectTransform::Of(_scroll->GetObject()) : _tmp->Box()).Height();
    };
    const bool isHigher = needed > room();
    if (isHigher && !_scroll) AddScroll();
    if (!_scroll) return;
    _scroll->vertical = isHigher;
    _scroll->movement = isHigher ? ScrollMovement::Elastic : ScrollMovement::Clamped;
    // A text of 400 in a room of 300 gets 400 + 50 = 450; one that fits fills the room.
    _tmp->Box().SetHeight(isHigher ? needed + RoomBelowText : room());
    _tmp->Box().SetAnchoredPosition({0, 0});
}

void UITMPAddScroll::AddScroll() {
    Object& text = _tmp->GetObject();
    RectTransform& box = _tmp->Box();
    if (!text.Parent()) return;
    RectTransform& place = MakeBox(*text.Parent(), text.Name() + "Scroll");
    place.GetObject().SetSiblingIndex(text.SiblingIndex());
    place.SetAnchors(box.AnchorMin(), box.AnchorMax());
    place.SetPivot(box.Pivot());
    place.SetSizeDelta(box.SizeDelta());
    place.SetAnchoredPosition(box.AnchoredPosition());
    place.GetTransform().SetLocalScale(box.GetTransform().LocalScale());

    RectTransform& viewport = MakeBox(place.GetObject(), "Viewport");
    viewport.SetOffsets({0, BottomMargin}, {0, 0});
    viewport.GetObject().Add<Mask>();
    viewport.GetObject().Add<Image>().colour = {0, 0, 0, 0};  // takes the finger between the letters
    text.SetParent(&viewport.GetObject(), false);
    box.SetAnchors({0, 1}, {1, 1});
    box.SetPivot({0.5f, 1});
    box.SetSizeDelta({0, 0});
    // The frame has taken over the scale, which would count twice if the text kept it.
    text.GetTransform().SetLocalScale({1, 1, 1});
    _scroll = &place.GetObject().Add<ScrollView>();
    _scroll->viewport = &viewport;
    _scroll->content = &box;
    _scroll->horizontal = false;
}
