/*
 * Writes amounts with grouped digits and picks their colour by whether the player has enough. One
 * form is given both numbers, the other looks up the gold itself.
 */
#include "ui/widgets/UIAmount.h"

#include "engine/base/Format.h"
#include "state/Shorthands.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIAmount::Init(int owned, int needed, std::string_view enoughColour, std::string_view shortColour,
                    std::string_view neededColour) {
    if (_curAmountTMP) {
        _curAmountTMP->SetText(ToText(owned, "N0"));
        // Having exactly the needed amount is enough: 3,000 of 3,000 gets enoughColour, 2,999 gets
        // shortColour.
        ExtensionMethod::SetColor(*_curAmountTMP, owned < needed ? shortColour : enoughColour);
    }
    _needAmountTMP->SetText(" / " + ToText(needed, "N0"));
    ExtensionMethod::SetColor(*_needAmountTMP, neededColour);
}

void UIAmount::Init(int neededGold, std::string_view enoughColour, std::string_view shortColour) {
    const bool isShort = Player().GetCurrency("i_gold") < neededGold;
    // Only the price is written here; the text for the owned amount keeps what it had.
    _needAmountTMP->SetText(ToText(neededGold, "N0"));
    ExtensionMethod::SetColor(*_needAmountTMP, isShort ? shortColour : enoughColour);
}
