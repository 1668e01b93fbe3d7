#pragma once

#include "engine/base/Fields.h"
#include "engine/ui/RectTransform.h"

#include <functional>
#include <string>
#include <vector>

class ExTMPUI;

// The button of the options screen that opens a short list, whose texts stand in the layout.
class UIDropDownButton final : public Component {
public:
    // Writes the items into the texts that the list shows, and selects one.
    void Init(int initIdx, std::function<void()> onClickAction, const std::vector<std::string>& itemList);
    // The button shows the text of an item; nothing for one that isn't there.
    void SelectItem(int idx);

    void OnClickButton();
    void Close() { SetActive(false); }
    void ToggleActiveDropDownList() { SetActive(!GetActive()); }
    void SetActive(bool isActive);
    bool GetActive() const { return _dropdownList && _dropdownList->ActiveSelf(); }
    Object* DropDownListObj() const { return _dropdownList; }

    FIELDS(UIDropDownButton, _dropdownList, _dropdownTxt)
    OPTIONAL_FIELDS(UIDropDownButton, _arrowRT)
    OPERATIONS(UIDropDownButton, OnClickButton, Close)

private:
    Ref<Object> _dropdownList;
    Ref<ExTMPUI> _dropdownTxt;
    Ref<RectTransform> _arrowRT;
    std::function<void()> _onClickAction;
    std::vector<Ref<ExTMPUI>> _itemTxtList;
};
