/*
 * Writes the texts of hero potentials, either as a stat with its amount or as a numbered potential
 * whose name and description come from the text tables. Amounts pass through PotentialAmount in
 * both cases, so rates look alike everywhere. The last part picks the attribute picture for a
 * hero.
 */
#include "ui/panels/PotentialStatText.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

std::string PotentialAmount(PotentialStatText::Amount amount, const char* wholeFormat) {
    // A rate is stored in hundredths of a percent and is divided first: 1200 becomes "12%". The
    // format applies only to amounts that aren't rates.
    return amount.type == Consts::OPT_TYPE::rate ? ToText(amount.value / 100) + "%"
                                                 : ToText(amount.value, wholeFormat);
}

std::string PotentialName(int index) {
    // The number is part of the key: index 3 looks up "str_ui_core_potential_name_3".
    return ExtensionMethod::ToTableText("str_ui_core_potential_name_" + ToText(index));
}

std::string PotentialEffect(int index, PotentialStatText::Amount first, PotentialStatText::Amount second) {
    // The description holds the places for both amounts, so their order here must match the text.
    return Format(ExtensionMethod::ToTableText("str_ui_core_potential_desc_" + ToText(index)),
                  PotentialAmount(first, "N0"), PotentialAmount(second, "N0"));
}

}  // namespace

void PotentialStatText::Show(Consts::STAT_APPLY stat, Amount amount) {
    SetActive(true);
    _statNameTMP->SetText(ExtensionMethod::ToTableText(stat));
    _statValueTMP->SetText("+ " + PotentialAmount(amount, ""));
    if (_staticon) ExtensionMethod::SetSprite(*_staticon, ExtensionMethod::ToIconName(stat));
}

void PotentialStatText::Show(int index, Amount first, Amount second) {
    SetActive(true);
    // Name and effect share the value field, and the name field is left alone, unlike in
    // Show_detail.
    _statValueTMP->SetText(PotentialName(index) + " : " + PotentialEffect(index, first, second));
}

// Splits the same texts over both fields. It doesn't switch the line on, so it must already be
// visible.
void PotentialStatText::Show_detail(int index, Amount first, Amount second) {
    _statNameTMP->SetText(PotentialName(index));
    _statValueTMP->SetText(PotentialEffect(index, first, second));
}

void UIAddStat::Init(const std::string& heroTid) {
    // A hero without a row keeps the picture that was there before.
    if (const auto* row = shorthands::Tables().Character_PC_Table().TryGetData(heroTid))
        ExtensionMethod::SetAttributeSprite(*_attributeImage,
                                            isAttack ? row->attribute_attack : row->attribute_defence, false);
}
