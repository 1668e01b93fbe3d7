/*
 * Shows one option of an item and, where there is one, its change with a value and an arrow. The
 * overload with a Change calls the plain one and then adjusts what that has shown. Most widgets
 * may be absent from a layout, so they are checked before use.
 */
#include "screens/items/details/UIOptionResult.h"

#include "engine/ui/Image.h"
#include "state/items/OptionInfo.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/panels/ItemStatText.h"
#include "ui/widgets/ExTMPUI.h"

void UIOptionResult::ShowResult(bool shown) {
    SetShown(_upArrowIcon, shown);
    SetShown(_resultOptionValueTMP, shown);
    SetShown(_resultArrowIcon, shown);
}

void UIOptionResult::Show(const OptionInfo* info, const std::string& optionIconColor, bool isNextNewOption) {
    ShowResult(true);
    // Without an option, either the mark of a new one is shown or neither object is.
    SetShown(_newOptionObj, !info && isNextNewOption);
    SetShown(_curOptionObj, info != nullptr);
    if (!info) return;
    if (_optionIcon && !optionIconColor.empty()) ExtensionMethod::SetColor(*_optionIcon, optionIconColor);
    if (_itemStatText) _itemStatText->Show(*info);
}

void UIOptionResult::Show(const OptionInfo& info, const Change& change, const std::string& optionIconColor) {
    // This must come first, as it turns the result arrow on, which showsArrow may then hide again.
    Show(&info, optionIconColor);
    UpdateStatColor(change.textColour);
    SetShown(_resultArrowIcon, change.showsArrow);
    if (_resultOptionValueTMP) _resultOptionValueTMP->SetText(change.value);
    if (!_upArrowIcon) return;
    ExtensionMethod::SetColor(*_upArrowIcon, change.isIncrease ? "#88E745" : "#CB4040");
    // A loss turns the arrow over.
    _upArrowIcon->GetObject().GetTransform().SetLocalScale({1, change.isIncrease ? 1 : -1, 1});
}

void UIOptionResult::UpdateStatColor(const std::string& code) {
    if (_itemStatText) _itemStatText->UpdateTextColor(code);
}
