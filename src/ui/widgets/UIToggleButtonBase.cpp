/*
 * Keeps an on/off state for a switch and shows one of two looks. As a tab it only reports its
 * `Index`, and the look comes from `SetOnOffImage`, which leaves `_isOn` alone.
 */
#include "ui/widgets/UIToggleButtonBase.h"

#include "ui/widgets/ExImage.h"

void UIToggleButtonBase::InitButton(bool isOn, std::function<void(bool)> clickCallback) {
    _isOn = isOn;
    _clickCallback = std::move(clickCallback);
    SetImage();
}

void UIToggleButtonBase::InitButton(std::function<void(int)> onClickIndexCallback) {
    // Sets neither the state nor the look; that is left to the owner.
    _onClickIndexCallback = std::move(onClickIndexCallback);
}

void UIToggleButtonBase::Show(bool on) {
    if (_onImage) _onImage->SetActive(on);
    if (_onImageObj) _onImageObj->SetActive(on);
    if (_offImage) _offImage->SetActive(!on);
    if (_offImageObj) _offImageObj->SetActive(!on);
}

void UIToggleButtonBase::OnClickButton() {
    _isOn = !_isOn;
    // The callback gets the new state, and the look follows after it.
    if (_clickCallback) _clickCallback(_isOn);
    SetImage();
}

void UIToggleButtonBase::OnClickIndexCallback() {
    if (_onClickIndexCallback) _onClickIndexCallback(Index);
}
