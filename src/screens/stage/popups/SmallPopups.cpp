/*
 * Holds three small pop-ups: a costume picture, an event currency with a way to its store, and a
 * download question that fades out.
 */
#include "screens/stage/popups/SmallPopups.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "screens/store/UIStore.h"
#include "state/Shorthands.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

void UIPopupSkinIllust::Show(const UIOptions& options) {
    ExtensionMethod::SetSprite(*_costumeImg, options.Get(UIOption::Name).Get<std::string>());
    // The native size comes from the sprite, so this must follow SetSprite.
    _costumeImg->SetNativeSize();
}

void UIEventFindRedivadiGokok::ShowCurrency() {
    // An unknown item id leaves the cell as it was.
    if (const auto* item = Tables().Item_Table().TryGetData(_currenyItemId))
        _eventCurrencyCell->UpdateData(item->tid, item->item_type, Consts::ItemCustomValueType::Amount,
                                       Player().GetAmount(item->tid));
}

void UIEventFindRedivadiGokok::OnClickEventShop() {
    UIManager::Instance()->Show<UIStore>({{UIOption::Index, "none"}, {UIOption::Tid, _eventStoreTid}});
}

// This only starts the fade, over 0.05 s; the pop-up closes when the animation calls OnCloseEvent.
void UIPopupDownload::StartDownload() { Get<Animator>()->CrossFadeFixedTime("Close", 0.05f); }
