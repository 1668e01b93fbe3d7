/*
 * Fills the texts of a list and copies the chosen one onto the button. Init gathers those texts
 * anew each time, and SelectItem picks from them by index.
 */
#include "ui/widgets/UIDropDownButton.h"

#include "ui/widgets/ExTMPUI.h"

void UIDropDownButton::Init(int initIdx, std::function<void()> onClickAction,
                            const std::vector<std::string>& itemList) {
    _onClickAction = std::move(onClickAction);
    _itemTxtList.clear();
    // The list itself may be closed.
    const auto isUsed = [&](const Object* object) {
        while (object != _dropdownList && object->ActiveSelf()) object = object->Parent();
        return object == _dropdownList;
    };
    // A text counts if it and its parents below the list are switched on; the walk up stops at the
    // first that is off.
    for (ExTMPUI* text : _dropdownList->GetAllInChildren<ExTMPUI>())
        if (isUsed(&text->GetObject())) _itemTxtList.emplace_back(text);
    // The shorter side sets the end: spare texts keep their words, and spare items are dropped.
    for (std::size_t i = 0; i < std::min(itemList.size(), _itemTxtList.size()); ++i)
        _itemTxtList[i]->SetText(itemList[i]);
    // Comes last, as it reads the text just written.
    SelectItem(initIdx);
}

void UIDropDownButton::SelectItem(int idx) {
    const bool isThere = idx >= 0 && idx < std::ssize(_itemTxtList) && _itemTxtList[idx];
    _dropdownTxt->SetText(isThere ? _itemTxtList[idx]->GetText() : "");
}

void UIDropDownButton::OnClickButton() {
    if (_onClickAction) _onClickAction();
}

void UIDropDownButton::SetActive(bool isActive) {
    _dropdownList->SetActive(isActive);
    if (!_arrowRT) return;
    glm::vec3 scale = _arrowRT->GetTransform().LocalScale();
    // Mirrors the arrow upside down while the list is open.
    scale.y = isActive ? -1 : 1;
    _arrowRT->GetTransform().SetLocalScale(scale);
}
