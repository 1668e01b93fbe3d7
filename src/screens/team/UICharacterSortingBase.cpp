/*
 * Gathers what the player sets on the sort bar and reports it to one callback. A key button, the
 * filter panel and the direction button each change their own part of the state, then
 * `SendFilterData` sends all three parts together. The owner therefore never has to merge a
 * partial change. Opening or closing the drop-down reports nothing.
 */
#include "screens/team/UICharacterSortingBase.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "screens/team/UIFilter.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/widgets/ExTMPUI.h"

void UICharacterSortingButton::SetCallback(std::function<void(Consts::CharacterSortType)> callback) {
    _clickCallback = std::move(callback);
}

void UICharacterSortingButton::OnClickSortButton() { Call(_clickCallback, SortType); }

void UICharacterSortingBase::OnCreated() {
    for (const auto& button : SortButtons)
        button->SetCallback([this](Consts::CharacterSortType sortType) { SetSortType(sortType); });
}

// `SetSortType` comes last because it reports: the direction and the new callback must be in place
// by then, or the first report would go to the former owner or carry the old direction.
void UICharacterSortingBase::Init(Callback callback) {
    _isAscending = false;
    UpdateAscUI();
    _uIFilter->FilterUpdateCallback = [this](const RosterFilter& filter) { UpdateFilterData(filter); };
    _uIFilter->Close();
    _onUpdateCallback = std::move(callback);
    SetSortType(Consts::CharacterSortType::Level);
}

// Choosing a key also closes the drop-down. The same key chosen again is reported again.
void UICharacterSortingBase::SetSortType(Consts::CharacterSortType sortType) {
    _currentSortType = sortType;
    _selectSortButtonText->SetText(ExtensionMethod::ToTableText(ExtensionMethod::GetLocalizeId(sortType)));
    SetSortButtonLayer(false);
    SendFilterData();
}

void UICharacterSortingBase::UpdateFilterData(const RosterFilter& filter) {
    _filter = filter;
    SendFilterData();
}

void UICharacterSortingBase::SendFilterData() {
    Call(_onUpdateCallback, _filter, _currentSortType, _isAscending);
}

void UICharacterSortingBase::SetSortButtonLayer(bool shown) {
    _sortButtonListLayer->SetActive(shown);
    _sortButtonListBgObj->SetActive(shown);
}

void UICharacterSortingBase::OnClickFilterButton() { _uIFilter->ShowFilter(); }

void UICharacterSortingBase::OnClickSortButton() { SetSortButtonLayer(!_sortButtonListLayer->ActiveSelf()); }

void UICharacterSortingBase::OnClickAscButton() {
    _isAscending = !_isAscending;
    UpdateAscUI();
    SendFilterData();
}

void UICharacterSortingBase::UpdateAscUI() {
    _ascImage->SetActive(_isAscending);
    _descImage->SetActive(!_isAscending);
}
