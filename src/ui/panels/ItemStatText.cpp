/*
 * Fills one line of a stat panel from a plain stat, an option or a piece that can be reinforced.
 * The public methods differ in where the value comes from and share ShowName, ShowNext and
 * ShowIcon. StatApply links them: ShowIcon picks its picture by it, so it must be set first. Parts
 * the layout may leave out are tested before use.
 */
#include "ui/panels/ItemStatText.h"

#include "engine/base/Format.h"
#include "state/helpers/StatHelpers.h"
#include "state/items/EquipInfo.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

using Consts::OPT_TYPE;
using Consts::STAT_APPLY;

void ItemStatText::ShowName(STAT_APPLY stat, const std::string& name) {
    SetActive(true);
    // Stored for ShowIcon and for readers outside, as the field is public.
    StatApply = stat;
    _statNameTMP->SetText(name);
    if (_nextStatNameTMP) _nextStatNameTMP->SetText(name);
}

void ItemStatText::ShowNext(const std::string& value) {
    // Without a field for the next value this returns early, so the icon isn't touched either.
    if (!_nextStatValueTmp) return;
    _nextStatValueTmp->SetText(value);
    ShowIcon();
}

void ItemStatText::ShowIcon() {
    if (_statIcon) ExtensionMethod::SetSprite(*_statIcon, ExtensionMethod::ToIconName(StatApply));
}

void ItemStatText::Show(STAT_APPLY stat, float value) {
    SetShown(_lockObj, false);
    ShowName(stat, ExtensionMethod::ToTableText(stat));
    // A stat that counts as a plain value stands alone, others get a percent sign: 12 becomes "12"
    // or "12%".
    _statValueTMP->SetText(ToText(value) + (ExtensionMethod::IsValue(stat) ? "" : "%"));
}

void ItemStatText::Show(const OptionInfo& option, bool isLocked) {
    ShowName(option.GetStatApply(), option.OptionName());
    _statValueTMP->SetText(option.ValueString);
    ShowIcon();
    // Must stay last: ShowName switches the line on, and this hides it again for a locked option.
    SetActive(!isLocked);
}

void ItemStatText::ShowToCustomReinforce(const EquipInfo& piece, STAT_APPLY stat, OPT_TYPE type, float value,
                                         int nextReinforce) {
    Lock(false);
    ShowName(stat, ExtensionMethod::ToTableText(stat));
    // The present value comes from the caller, while the next one is worked out from the piece.
    // Both use the one-decimal form, so 12 reads "12.0".
    _statValueTMP->SetText(ToText(value, "0.0") + (type == OPT_TYPE::rate ? "%" : ""));
    if (_nextStatValueTmp)
        _nextStatValueTmp->SetText(ToText(piece.GetReinforceBasicStat(nextReinforce, stat), "0.0"));
    ShowIcon();
}

void ItemStatText::ShowInfinityPackReinforceStat(const EquipInfo& pack, int nextReinforce) {
    Lock(false);
    // The stat is looked up at the present level, and its name stands for the next value as well.
    const STAT_APPLY stat = PackTexts::StatOf(pack, pack.Reinforce);
    ShowName(stat, ExtensionMethod::ToTableText(stat));
    _statValueTMP->SetText(PackTexts::StatAt(pack, pack.Reinforce));
    ShowNext(PackTexts::StatAt(pack, nextReinforce));
}

void ItemStatText::ShowInfinityPackReinforceExtra(const EquipInfo& pack, int nextReinforce,
                                                  PackTexts::Line line) {
    Lock(false);
    // ShowName is skipped here, so the line is switched on and StatApply set by hand; ShowNext
    // needs the latter for the icon.
    SetActive(true);
    StatApply = PackTexts::StatOf(pack, pack.Reinforce);  // the layout names the lines
    _statValueTMP->SetText(PackTexts::LineAt(pack, pack.Reinforce, line));
    ShowNext(PackTexts::LineAt(pack, nextReinforce, line));
}

void ItemStatText::Lock(bool isLocked) {
    // The lock and the stat take each other's place, so a layout lacking either one is left as it
    // is.
    if (!_lockObj || !_statObj) return;
    _statObj->SetActive(!isLocked);
    _lockObj->SetActive(isLocked);
}

void ItemStatText::UpdateTextColor(std::string_view code) {
    ExtensionMethod::SetColor(*_statNameTMP, code);
    ExtensionMethod::SetColor(*_statValueTMP, code);
}
