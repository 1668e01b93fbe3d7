/*
 * Keeps the confirmed choice of stats apart from the ticks on the buttons. Opening the panel
 * redraws the ticks from the choice, submitting copies them back, and closing without submitting
 * drops them. The listener hears of a change through the callback and can then ask Passes about
 * each dish.
 */
#include "screens/crafting/UIUseCookFilter.h"

#include "core/Call.h"
#include "state/helpers/StatHelpers.h"
#include "ui/helpers/Copies.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

void UICookFilterButton::SetStat(Consts::STAT_APPLY stat) {
    StatType = stat;
    _statTypeText->SetText(ExtensionMethod::ToTableText(stat));
}

void UICookFilterButton::Toggle() { InitSelectIamge(!isSelect); }

bool UIUseCookFilter::Passes(Consts::STAT_APPLY stat) const {
    return _currentFilterStat.empty() || std::ranges::count(_currentFilterStat, stat) > 0;
}

void UIUseCookFilter::Show() {
    SetActive(true);
    ShowCopies(_buttons, *_button, FiliterStat.size());
    for (std::size_t i = 0; i < FiliterStat.size(); ++i) {
        _buttons[i]->SetStat(FiliterStat[i]);
        _buttons[i]->InitSelectIamge(std::ranges::count(_currentFilterStat, FiliterStat[i]) > 0);
    }
}

void UIUseCookFilter::OnClickSubmit() {
    _currentFilterStat.clear();
    for (const auto& button : _buttons)
        if (button->isSelect) _currentFilterStat.push_back(button->StatType);
    Close();
    // Runs last, since the popup's callback rebuilds its list with Passes at once and needs the
    // finished choice.
    Call(_onChange, *this);
}

void UIUseCookFilter::OnClickClear() {
    for (const auto& button : _buttons) button->InitSelectIamge(false);
    FilterClear();
    Call(_onChange, *this);
}
