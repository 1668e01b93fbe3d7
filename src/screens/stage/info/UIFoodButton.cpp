/*
 * Keeps the button in step with the food stored for one content. Show picks the content, and the
 * same redraw runs again as the callback handed to the cook pop-up.
 */
#include "screens/stage/info/UIFoodButton.h"

#include "engine/object/Object.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/items/FoodInfo.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

void UIFoodButton::Show(Consts::CONTENTS_TYPE_ID content) {
    _content = content;
    UpdateFoodUI();
}

void UIFoodButton::UpdateFoodUI() {
    std::string* food = Player().FoodInfo.FoodDict.Find(ExtensionMethod::ToContentString(_content));
    const bool isHeld = food && Player().GetAmount(*food) > 0;
    // Empties the stored id in place through the pointer, so the player's state changes, not only
    // the picture.
    if (food && !isHeld) food->clear();

    _cookButtonIcon->SetActive(isHeld);
    _cookButtonEmptyIcon->SetActive(!isHeld);
    // `food` may be null when nothing is held, so it is read only behind isHeld.
    if (const auto* item = isHeld ? Tables().Item_Table().TryGetData(*food) : nullptr)
        ExtensionMethod::SetSprite(*_cookButtonIcon, item->icon_id);
}

void UIFoodButton::OnClickCook() {
    const UIManager::Action redraw = Guard(this, [this] { UpdateFoodUI(); });
    UIManager::Instance()->Show("UIUseCookPopup",
                                {{UIOption::Callback, redraw}, {UIOption::EnumType, _content}});
}
