/*
 * Draws one tab as selected or not and reports a tap together with the tab's own item type. The
 * tap itself repaints nothing: the owner, told through the callback given to InitTab, has to call
 * UpdateTab, which also sets what Selected returns.
 */
#pragma once

#include "core/Call.h"
#include "core/consts/Item.h"
#include "engine/object/Object.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExImage.h"

#include <functional>

// A tab for one kind of item or one slot of equipment.
class UIEquipmentTab final : public Component {
public:
    void InitTab(std::function<void(Consts::ITEM_TYPE)> onClick) { _onClickCell = std::move(onClick); }
    void UpdateTab(bool isSelect) {
        _selected = isSelect;
        _activeObj->SetActive(isSelect);
        ExtensionMethod::SetColor(*_tabIconImage, isSelect ? "#FFFFFF" : "#000000");
        // An unselected icon is faded as well as black.
        ExtensionMethod::SetAlpha(*_tabIconImage, isSelect ? 1 : 0.6f);
    }
    void OnClickTab() { Call(_onClickCell, _itemSubType); }
    bool Selected() const { return _selected; }

    FIELDS(UIEquipmentTab, _itemSubType, _tabIconImage, _activeObj)
    OPERATIONS(UIEquipmentTab, OnClickTab)

private:
    Consts::ITEM_TYPE _itemSubType{};
    Ref<ExImage> _tabIconImage;
    Ref<Object> _activeObj;
    std::function<void(Consts::ITEM_TYPE)> _onClickCell;
    bool _selected = false;
};
