/*
 * Plays the opening or closing animation of a menu in turn, one with each click.
 */
#include "ui/widgets/UINpcButton.h"

#include "engine/ui/Button.h"

void UINpcButton::OnStarted() { _navButton->OnClick.Add(this, &UINpcButton::ButtonClick); }

void UINpcButton::ButtonClick() {
    // A trigger that is still waiting from an earlier click would otherwise play as well.
    _animator->ResetTrigger("Open");
    _animator->ResetTrigger("Close");
    _animator->SetTrigger(_isOpen ? "Close" : "Open");
    _isOpen = !_isOpen;
}
