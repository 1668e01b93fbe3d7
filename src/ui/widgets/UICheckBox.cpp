/*
 * Keeps the tick and Checked in step, and reports clicks to the owner.
 */
#include "ui/widgets/UICheckBox.h"

#include "core/Call.h"
#include "state/helpers/StatHelpers.h"
#include "ui/widgets/ExTMPUI.h"

void UICheckBox::Show(bool checked) {
    Checked = checked;
    _checkImage->SetActive(checked);
}

void UICheckBox::OnClick() {
    // The tick's own state is flipped, so one left on in the layout goes off at the first click.
    Show(!_checkImage->ActiveSelf());
    Call(_onChangeChecked, Checked);
}

void UICheckStatBox::OnStarted() { _nameTMP->SetText(ExtensionMethod::ToTableText(_statApply)); }
