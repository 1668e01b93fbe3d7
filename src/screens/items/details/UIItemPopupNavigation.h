#pragma once

#include "core/SharedList.h"
#include "core/consts/Item.h"
#include "engine/base/DateTime.h"
#include "engine/base/Ordered.h"
#include "tables/items/Navi_Table.h"
#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"
#include "ui/widgets/UIContentLcok.h"

#include <optional>
#include <string>

class ExTMPUI;
class RecycleScroll;
struct Stage_TableData;

// One way to an item.
struct ItemPopupNavigationCellData {
    std::string ItemTid;
    Consts::ITEM_NAVI_SORT_TYPE NavigationType{};
    std::string NavigationValue;  // where the shortcut leads
    std::string ItemTitleId;
    std::string ItemDetailId;         // a text id or a text
    std::string LockTid;              // of the Lock table; for a stage, its own
    std::optional<DateTime> EndDate;  // a way with a lock is closed from then on
};

// Closes a way that the player can't take yet, and says why.
class ItemPopupNavigationCellLock final : public UIContentLcok {
public:
    void ContentStateUpdate(const ItemPopupNavigationCellData& way);
    void OnClickLockObject() override;

    // The cell says when to look.
    void OnEnabled() override {}

private:
    const Stage_TableData* _stage = nullptr;
    bool _isDateLock = false;
};

// One way, with the shortcut that takes the player there.
class ItemPopupNavigationCell final : public RecordCell<ItemPopupNavigationCellData> {
public:
    void OnClickShortcutButton();

    FIELDS(ItemPopupNavigationCell, _onlyTypeTmp, _typeTmp, _valueTmp, _onlyTypeObject, _typeValuePairObject,
           _shortcutButtonObject, _lockObject)
    OPERATIONS(ItemPopupNavigationCell, OnClickShortcutButton)

private:
    void ShowRecord(ItemPopupNavigationCellData& way) override;

    Ref<ExTMPUI> _onlyTypeTmp;  // for a way that needs no second line
    Ref<ExTMPUI> _typeTmp;
    Ref<ExTMPUI> _valueTmp;
    Ref<Object> _onlyTypeObject;
    Ref<Object> _typeValuePairObject;
    Ref<Object> _shortcutButtonObject;
    Ref<ItemPopupNavigationCellLock> _lockObject;
};

// The ways to an item, in the order of its row in the Navi table. The layout names the text of each kind of
// way and of each place, and the lock that guards it.
//
// Options: Tid.
class UIItemPopupNavigation final : public UIBase {
public:
    using NavigationIdDic = OrderedMap<std::string, std::string>;

    // The ways to a piece of equipment are those to its row.
    static std::string TidOf(const std::string& id);

    void Show(const UIOptions& options) override;
    void Show(const std::string& itemTid);

    FIELDS(UIItemPopupNavigation, _navigationStrDic, _navigationLockTidDic, _recycleScroll)

private:
    using Way = ItemPopupNavigationCellData;

    std::optional<Way> MakeWay(const std::string& itemTid, const NaviTypeValuePair& place) const;

    NavigationIdDic _navigationStrDic;
    NavigationIdDic _navigationLockTidDic;
    Ref<RecycleScroll> _recycleScroll;
    SharedList<Way> _dataList;
    bool _isInit = false;
};
