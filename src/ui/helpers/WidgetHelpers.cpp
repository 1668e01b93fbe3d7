/*
 * Puts sprites, colours and sizes on widgets and answers where widgets and pointers are. The
 * colour overloads share two converters, one for byte values and one for colour codes, and both
 * sprite overloads share one template. The functions keep no state of their own; they change the
 * widgets they are given, and GetOriginAnchoredPosition even moves its object for a moment.
 */
#include "ui/helpers/WidgetHelpers.h"

#include "core/LocalizeManager.h"
#include "engine/base/Colour.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "ui/lists/RecycleScroll.h"

namespace {

template <class Picture>
void ShowSprite(Picture& picture, const std::string& spriteName) {
    const LocalizeManager* language = LocalizeManager::Instance();
    if (auto sprite = language ? language->GetSprite(spriteName) : nullptr)
        picture.sprite = std::move(sprite);
}

Colour FromBytes(int r, int g, int b, int a = 255) {
    // The casts come before the division, as integer division would turn every part below 255 into
    // 0; 51 becomes 0.2.
    return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255,
            static_cast<float>(a) / 255};
}

// A code that can't be parsed becomes Colour::Clear(). The image overload then puts the image's
// own alpha back, while the text overload takes the colour whole.
Colour FromCode(std::string_view code) { return Colour::Parse(code).value_or(Colour::Clear()); }

}  // namespace

void ExtensionMethod::SetSprite(Image& image, const std::string& spriteName) {
    ShowSprite(image, spriteName);
}
void ExtensionMethod::SetSprite(SpriteRenderer& renderer, const std::string& spriteName) {
    ShowSprite(renderer, spriteName);
}

void ExtensionMethod::SetAlpha(Image& image, float alpha) { image.colour.a = alpha; }
void ExtensionMethod::SetColor(Image& image, int r, int g, int b, int a) {
    image.colour = FromBytes(r, g, b, a);
}
void ExtensionMethod::SetColor(Text& text, int r, int g, int b) { text.colour = FromBytes(r, g, b); }
void ExtensionMethod::SetColor(Image& image, std::string_view hexaCode) {
    image.colour = FromCode(hexaCode).WithAlpha(image.colour.a);
}
void ExtensionMethod::SetColor(Text& text, std::string_view code) { text.colour = FromCode(code); }

void ExtensionMethod::UpdateColors(Button& button, bool isSelected) {
    if (Graphic* graphic = button.TargetGraphic())
        graphic->colour = isSelected ? FromBytes(72, 90, 125) : Colour{0.5f, 0.5f, 0.5f};
}

void Utils::ChangeColorBlock(Consts::ButtonColorType state, Selectable& widget, Colour colour) {
    using enum Consts::ButtonColorType;
    if (state == Normal) widget.normalTint = colour;
    if (state == Highlight) widget.hoverTint = colour;
    if (state == Pressed) widget.pressedTint = colour;
    if (state == Disabled) widget.disabledTint = colour;
}

void Utils::UpdateCorner(std::span<Image* const> images, bool isSelect) {
    for (Image* image : images) ExtensionMethod::SetColor(*image, isSelect ? "#FDF043" : "#959595");
}

Canvas* Utils::GetRootCanvas(Object& object) {
    // Begins with the object itself, so its own canvas wins if it has an order; canvases without
    // one are passed over.
    for (const Object* above = &object; above; above = above->Parent())
        if (auto* canvas = above->Get<Canvas>(); canvas && canvas->HasOwnOrder()) return canvas;
    return nullptr;
}

void Utils::SetResolutionUI(Object& cell) {
    // The cell stands in the list's content, which stands in its viewport.
    Object* const content = cell.Parent();
    Object* const viewport = content ? content->Parent() : nullptr;
    // A cell that isn't nested this deep keeps its width.
    if (!viewport || !viewport->Parent()) return;
    const auto* list = viewport->Parent()->Get<RecycleScroll>();
    const float padding = list ? list->_padding.Left + list->_padding.Right : 0;
    // A content 1000 wide with paddings of 20 and 30 gives a cell of 950; without a RecycleScroll
    // the padding is 0.
    RectTransform::Of(cell).SetWidth(RectTransform::Of(*content).Width() - padding);
}

glm::vec2 Utils::GetOriginAnchoredPosition(RectTransform& target, Object& pivot,
                                           const RectTransform& myRect) {
    Object& object = target.GetObject();
    Object* const parent = object.Parent();
    // Has to be read before the move, which takes the object out of its parent's order.
    const int place = object.SiblingIndex();
    // Hung under the pivot for a moment, the object reports its anchored position relative to it.
    // Parent and place are restored before returning, so the hierarchy ends up as it was.
    object.SetParent(&pivot);
    const glm::vec2 position = target.AnchoredPosition();
    object.SetParent(parent);
    object.SetSiblingIndex(place);
    // Moves the origin by half a screen and adds the part of myRect beyond its pivot: at 1920 x
    // 1080, a position of (1000, 600) and a centred 200 x 100 rectangle give (140, 110).
    return position - Screen::Size() / 2.0f + myRect.SizeDelta() * (1.0f - myRect.Pivot());
}

bool Util::IsPointerOverUi(int pointerId) {
    const EventSystem* events = EventSystem::Current();
    return events && events->IsPointerOverUi(pointerId);
}
bool Util::IsPointerOverUi(const EventSystem& eventSystem, int pointerId) {
    return eventSystem.IsPointerOverUi(pointerId);
}
bool Util::IsPointerOverUIObject(glm::vec2 screenPosition) {
    return !EventSystem::FindHits(screenPosition).empty();
}
