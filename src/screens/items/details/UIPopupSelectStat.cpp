/*
 * Lets the player mark one box of the main or the other stats and reports its stat on OK. Show
 * picks the group, OnClickStat moves the mark, and OnClickOk passes the stat to the callback and
 * closes.
 */
#include "screens/items/details/UIPopupSelectStat.h"

#include "core/Call.h"
#include "ui/widgets/UICheckBox.h"

void UIPopupSelectStat::Show(const UIOptions& options) {
    UIPopup::Show(options);
    if (const Value* pick = options.Find(UIOption::Callback))
        _onClick = pick->IsNone() ? nullptr : pick->Get<Pick>();
    if (const Value* isMain = options.Find(UIOption::Bool)) {
        _isMain = isMain->Get<bool>();
        UpdateUI();
    }
}

std::vector<UICheckStatBox*> UIPopupSelectStat::Boxes() const {
    return (_isMain ? _mainStat : _subStat)->GetAllInChildren<UICheckStatBox>();
}

void UIPopupSelectStat::UpdateUI() {
    _mainStat->SetActive(_isMain);
    _subStat->SetActive(!_isMain);
    for (UICheckStatBox* box : Boxes()) box->DeSelect();
}

void UIPopupSelectStat::OnClickStat(int index) {
    _index = index;
    // The index counts down to 0 at the chosen box: for 2 the boxes see 2, 1, 0, -1, so the third
    // is selected and the rest are cleared.
    for (UICheckStatBox* box : Boxes()) index-- == 0 ? box->Select() : box->DeSelect();
}

void UIPopupSelectStat::OnClickOk() {
    const auto boxes = Boxes();
    // An index beyond the group's boxes reports nothing, but the popup still closes.
    if (_index >= 0 && _index < std::ssize(boxes)) Call(_onClick, boxes[_index]->StatApply());
    Close(true);
}
