/*
 * Switches a card between two images, the long one for heroes and the other for the rest, and
 * fades the picture of an empty card.
 */
#include "ui/cells/HeroPortrait.h"

#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Image.h"
#include "ui/cells/CellHelpers.h"
#include "ui/helpers/WidgetHelpers.h"

void HeroPortrait::Show(const std::string& spriteName, bool isHero) {
    _frontGradient->SetActive(true);
    _potraitImage->colour.a = 1;
    _potraitImage->Box().SetHeight(_isExtension ? 505 : 305);
    _potraitImage->SetActive(!isHero);
    _longPotraitImage->SetActive(isHero);
    ExtensionMethod::SetSprite(isHero ? *_longPotraitImage : *_potraitImage, spriteName);
}

void HeroPortrait::ShowEmpty() {
    Show("UI_EskillSlot_empty", false);
    // These two lines must follow Show, which sets the alpha back to 1 and turns the gradient on.
    _potraitImage->colour.a = 0.2f;
    _frontGradient->SetActive(false);
}

void HeroPortrait::SetFrame(const FrameColours& colours) { colours.Paint(*_lineImage, *_frameGradient); }
