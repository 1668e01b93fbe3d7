/*
 * Turns the rows of an option table into text lines for a scrolling list. Each time the popup
 * opens, it makes its records anew from the rows of the given group, and the scroll then activates
 * one cell for each record.
 */
#include "screens/equipment/UIEquipEngraveInfoPopup.h"

#include "screens/equipment/OptionRows.h"
#include "state/helpers/StatHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

// The chances are in hundredths of a percent.
template <class Row>
UIEquipEngraveInfoPopupOptioinCellData OptionLine(const Row& row) {
    const std::string unit = ExtensionMethod::ToOptionString(row.opt_01_type);
    // A rate of 2500 reads as 25%. A rate of zero gives an empty text, so that an unused place
    // among the three stays blank.
    const auto roll = [&](float value, int rate) {
        return rate > 0 ? Format("{0}{1}  <color=#8493C0>{2}%</color>", value, unit, rate / 100) : "";
    };
    return {ExtensionMethod::GetStatString(row, ""),
            ToText(row.opt_01_min) + unit,
            ToText(row.opt_01_max) + unit,
            {roll(row.retune_01, row.retune_01_rate), roll(row.retune_02, row.retune_02_rate),
             roll(row.retune_03, row.retune_03_rate)}};
}

}  // namespace

void UIEquipEngraveInfoPopupOptioinCell::ShowRecord(UIEquipEngraveInfoPopupOptioinCellData& record) {
    _typeText->SetText(record.Name);
    _minValueText->SetText(record.Min);
    _maxValueText->SetText(record.Max);
    // The shorter of the two lists sets the end.
    for (std::size_t i = 0; i < std::min(_rollTexts.size(), record.Rolls.size()); ++i)
        _rollTexts[i]->SetText(record.Rolls[i]);
}

void UIEquipEngraveInfoPopup::Show(const std::string& group) {
    SetActive(true);
    _optionCellData.clear();
    VisitOptions(_tableType, group, [this](const auto& row) {
        _optionCellData.push_back(std::make_shared<UIEquipEngraveInfoPopupOptioinCellData>(OptionLine(row)));
    });
    // The cells are handed the list only at the first opening. Later openings clear and refill
    // that same vector, so it must not be swapped for another.
    if (!std::exchange(_isPrepared, true)) {
        _optionScroll->Init();
        for (const auto& cell : _optionScroll->GetCellToList<UIEquipEngraveInfoPopupOptioinCell>())
            cell->SetCellDatas(_optionCellData);
    }
    _optionScroll->ActivateCells(static_cast<int>(_optionCellData.size()));
}
