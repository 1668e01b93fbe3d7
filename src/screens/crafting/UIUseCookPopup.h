#pragma once

#include "core/SharedList.h"
#include "core/consts/Content.h"
#include "net/RestRequest.h"
#include "screens/crafting/UIUseCookItemCellData.h"
#include "ui/UIPopup.h"
#include "ui/lists/RecordCell.h"

#include <functional>
#include <string>

class ExTMPUI;
class ItemCell;
class RecycleScroll;
class UIUseCookFilter;

// A dish among those to choose from, marked while it is the one in use.
class UIUseCookItemCell final : public RecordCell<UIUseCookItemCellData> {
public:
    FIELDS(UIUseCookItemCell, _itemCell, _usingObject)

private:
    void ShowRecord(UIUseCookItemCellData& record) override;

    Ref<ItemCell> _itemCell;
    Ref<Object> _usingObject;
};

// Chooses the dish that the player's team eats before the battles of one content, or puts it back.
//
// Options: EnumType (`CONTENTS_TYPE_ID`), Callback (whenever it closes).
class UIUseCookPopup final : public UIPopup {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void Close(bool needCached = true) override;
    void OnClickSubmit();
    void OnClickFilterButton();

    FIELDS(UIUseCookPopup, _scroll, _selectItemLayer, _nonSelectItemLayer, _selectItem, _selectItemNameText,
           _selectItemDescText, _submitDimmedImage, _submitText, _filter)
    OPERATIONS(UIUseCookPopup, OnClickSubmit, OnClickFilterButton)

private:
    void UpdateCell();
    void Select(const std::string& tid);

    Ref<RecycleScroll> _scroll;
    Ref<Object> _selectItemLayer;
    Ref<Object> _nonSelectItemLayer;
    Ref<ItemCell> _selectItem;
    Ref<ExTMPUI> _selectItemNameText;
    Ref<ExTMPUI> _selectItemDescText;
    Ref<Object> _submitDimmedImage;
    Ref<ExTMPUI> _submitText;
    Ref<UIUseCookFilter> _filter;

    SharedList<UIUseCookItemCellData> _cellData;  // those that are listed
    std::string _selected;
    std::string _useItemStirng;  // the dish in use
    std::function<void()> _closeCallback;
    Consts::CONTENTS_TYPE_ID _content{};
    RestRequest _request;
};
