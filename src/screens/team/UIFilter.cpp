/*
 * Lets the player narrow a list of heroes by attribute, class and kind. Opening the panel copies
 * the confirmed selection into a working one, and the buttons take their state from it; a click
 * flips a button, which writes its value into the working selection through its parent. Submitting
 * confirms the working selection, tells the listener and closes, while changes that are not
 * submitted are lost when the panel next opens. The button base at the end has no part in this and
 * just keeps a flag and its look.
 */
#include "screens/team/UIFilter.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

template <class T>
void SetFilterValue(std::set<T>& values, T value, bool isSelected) {
    // `none` takes the erasing branch, which finds nothing because it is never inserted here. A
    // caller can thus pass `none` for the categories that it leaves alone.
    if (isSelected && value != T::none)
        values.insert(value);
    else
        values.erase(value);
}

}  // namespace

void UIFilterButton::Init() {
    using namespace ExtensionMethod;
    // Attribute wins over class, and class over kind. Select and Follow test in the same order, so
    // that label, click and state speak of the same value.
    if (Attribute != Consts::ATTRIBUTE::none) {
        if (_buttonIcon) SarnCharacterPropertyIcon(*_buttonIcon, Attribute, 1);
        _buttonText->SetText(ToTableText(AttributeString(Attribute)));
    } else if (ClassType != Consts::CLASS_TYPE::none) {
        if (_buttonIcon) SetSprite(*_buttonIcon, GetIconString(ClassType));
        _buttonText->SetText(ToTableText(ClassType));
    } else if (SubType != Consts::CHAR_SUBTYPE::none) {
        _buttonText->SetText(ToTableText(GetCharacterSubTypeString(SubType)));
    }
    SetSelectImage();
}

void UIFilterButton::Select() {
    IsSelect = !IsSelect;
    // The parent is set by UpdateButtonUI. Until then a click flips the flag but reaches neither a
    // selection nor the image.
    if (!parent) return;
    if (Attribute != Consts::ATTRIBUTE::none)
        parent->SetFilter(IsSelect, Attribute, {}, {});
    else if (ClassType != Consts::CLASS_TYPE::none)
        parent->SetFilter(IsSelect, {}, ClassType, {});
    else
        parent->SetFilter(IsSelect, {}, {}, SubType);
    SetSelectImage();
}

void UIFilterButton::Follow(const RosterFilter& selection) {
    if (Attribute != Consts::ATTRIBUTE::none)
        IsSelect = selection.attributes.contains(Attribute);
    else if (ClassType != Consts::CLASS_TYPE::none)
        IsSelect = selection.classes.contains(ClassType);
    else if (SubType != Consts::CHAR_SUBTYPE::none)
        IsSelect = selection.subTypes.contains(SubType);
    SetSelectImage();
}

void UIFilterButton::SetSelectImage() { SetShown(_onObject, IsSelect); }

void UIFilter::ShowFilter() {
    SetActive(true);
    _working = _confirmed;
    UpdateButtonUI();
}

void UIFilter::UpdateButtonUI() {
    for (UIFilterButton* button : GetObject().GetAllInChildren<UIFilterButton>()) {
        button->parent = this;
        button->Follow(_working);
    }
}

void UIFilter::SetFilter(bool isSelected, Consts::ATTRIBUTE attribute, Consts::CLASS_TYPE classType,
                         Consts::CHAR_SUBTYPE subType) {
    SetFilterValue(_working.attributes, attribute, isSelected);
    SetFilterValue(_working.classes, classType, isSelected);
    SetFilterValue(_working.subTypes, subType, isSelected);
}

void UIFilter::Submit() {
    _confirmed = _working;
    Call(FilterUpdateCallback, _confirmed.Completed());
    Close();
}

void UIFilter::ResetFilter() {
    _working = {};
    // On a hidden panel the confirmed selection must go as well, or ShowFilter would copy it back.
    // On an open one it stays, so closing without Submit keeps the old filter.
    if (!GetObject().ActiveSelf()) _confirmed = {};
    UpdateButtonUI();
}

// Shows the state by colour, whereas InitSelectIamge shows it by switching the image on or off.
// Neither touches the other's look.
void UIFilterButtonBase::Toggle() {
    isSelect = !isSelect;
    SetSelectImageColor();
}

void UIFilterButtonBase::SetSelectImageColor() {
    _selectImage->colour = isSelect ? _selectColor : _unSelectColor;
}

void UIFilterButtonBase::SetSelectImageOnOff() { _selectImage->SetActive(isSelect); }

void UIFilterButtonBase::InitSelectIamge(bool selected) {
    isSelect = selected;
    SetSelectImageOnOff();
}
