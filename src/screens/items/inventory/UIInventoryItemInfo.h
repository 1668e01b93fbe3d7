#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class ExTMPUI;
class ItemCell;
class UIItemPopupNavigation;
struct Item_TableData;

// The inventory's panel about one item, or where it is found. Boxes can be opened from it.
class UIInventoryItemInfo final : public Component {
public:
    // Shows nothing for an unknown item.
    void UpdateItem(const std::string& tid);
    // Goes to and fro between the item and where it is found.
    void OnClickNavButton() { UpdateLayer(!_infoLayer->ActiveSelf()); }
    void OnClickUseButton();
    void Close() { SetActive(false); }

    FIELDS(UIInventoryItemInfo, _itemCell, _itemNameText, _itemDescText, _buttonText, _haveAmountText,
           _consumableUseObj, _infoLayer, _navLayer, _nav)
    OPERATIONS(UIInventoryItemInfo, OnClickNavButton, OnClickUseButton)

private:
    void UpdateLayer(bool isInfoLayer);

    Ref<ItemCell> _itemCell;
    Ref<ExTMPUI> _itemNameText;
    Ref<ExTMPUI> _itemDescText;
    Ref<ExTMPUI> _buttonText;
    Ref<ExTMPUI> _haveAmountText;
    Ref<Object> _consumableUseObj;  // the button that opens a box
    Ref<Object> _infoLayer;
    Ref<Object> _navLayer;
    Ref<UIItemPopupNavigation> _nav;
    const Item_TableData* _data = nullptr;
};
