/*
 * Turns a click on the button beside it into showing or hiding the target.
 */
#include "ui/widgets/UIActiveButton.h"

#include "engine/ui/Button.h"

void UIActiveButton::OnCreated() {
    auto* button = Get<Button>();
    if (button) button->OnClick.Add(this, &UIActiveButton::OnClickButton);
    SetActive(button && _showButton);
}

void UIActiveButton::SetShowButton(bool shown) {
    _showButton = shown;
    SetActive(shown);
}

void UIActiveButton::OnClickButton() {
    if (!_targetObject) return;
    // Toggle asks for the state in the hierarchy, so a target under a hidden parent counts as
    // hidden and is switched on.
    const bool shows = _activeMode == ActiveMode::Toggle ? !_targetObject->ActiveInHierarchy()
                                                         : _activeMode == ActiveMode::AlwaysOn;
    _targetObject->SetActive(shows);
}
