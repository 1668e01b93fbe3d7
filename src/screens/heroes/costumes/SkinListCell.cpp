/*
 * Draws one costume in the list, with its state taken from UISkinPage, and reports a click
 * together with the costume's place and whether it is held.
 */
#include "screens/heroes/costumes/SkinListCell.h"

#include "core/Call.h"
#include "engine/ui/Image.h"
#include "screens/heroes/costumes/UISkinPage.h"
#include "tables/heroes/Costume_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

void SkinListCell::ShowRecord(SkinListCellData& data) {
    const Costume_TableData& costume = *data.CostumeData;
    _isHold = UISkinPage::IsWearing(costume);
    _nameTMP->SetText(UISkinPage::NameOf(costume));
    ExtensionMethod::SetSprite(*_skinImage, costume.costume_icon);
    _selectObj->SetActive(data.IsSelect);
    _nonHoldObj->SetActive(!_isHold);
    _holdObj->SetActive(_isHold && UISkinPage::IsWorn(costume));
}

void SkinListCell::OnClickSkinCell() {
    const auto data = Record();
    // The exchange marks the record and returns the old mark, so clicking a selected costume again
    // reports nothing.
    if (!data || std::exchange(data->IsSelect, true)) return;
    _selectObj->SetActive(true);
    Call(data->OnClickSkinCell, *data->CostumeData, DataIndex(), _isHold);
}
