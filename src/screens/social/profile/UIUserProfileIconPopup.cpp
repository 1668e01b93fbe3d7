/*
 * Lets the player pick a picture from a scrolling list, either an icon or frame for himself or an
 * emblem for the clan. Show and ShowClanIcon build the list in their own way, then both pass it to
 * ShowCells and preselect the current picture through ChangePlayerIcon. That method also handles
 * every tap on a cell and keeps `_chosenTid`, which OnClickSumitButton reads. A profile picture is
 * equipped by a request, while an emblem is only handed to the caller.
 */
#include "screens/social/profile/UIUserProfileIconPopup.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Sort.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/social/profile/UIUserProfileImageCell.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "tables/content/Clan_Icon_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/cells/RankerProfile.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UITab.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIUserProfileIconPopup::Show(std::function<void()> onChanged) {
    _onChanged = std::move(onChanged);
    // Drops the callback of an earlier ShowClanIcon, so that this choice does not go to the clan
    // page.
    _onEmblemChosen = {};
    SetActive(true);
    UpdateButtonUI(UserProfileImageType::Icon);
}

void UIUserProfileIconPopup::ShowClanIcon(const std::string& clanIconTid,
                                          std::function<void(const std::string&)> onChosen) {
    _onEmblemChosen = std::move(onChosen);
    SetActive(true);
    SharedList<UIUserProfileImageCellData> emblems;
    // Every emblem counts as owned, so none is dimmed.
    for (const auto* row : Tables().Clan_Icon_Table().GetClanIdonDatas())
        emblems.push_back(std::make_shared<UIUserProfileImageCellData>(UIUserProfileImageCellData{
            .Tid = row->tid, .IconName = row->icon_id, .IsExist = true, .IsApply = row->tid == clanIconTid}));
    // Puts the current emblem first and leaves the others in table order: with b in use, a, b, c
    // becomes b, a, c.
    StableSort(emblems, [](const auto& a, const auto& b) { return a->IsApply > b->IsApply; });
    ShowCells(std::move(emblems));
    ChangePlayerIcon(clanIconTid);
}

void UIUserProfileIconPopup::UpdateButtonUI(UserProfileImageType type) {
    using enum Consts::ITEM_ETC_SUBGROUP;
    // Set before the loop, because EquippedTid answers for the current type.
    _currentImageType = type;
    SharedList<UIUserProfileImageCellData> pictures;
    for (const auto& item : Tables().Item_Table().DataArray()) {
        if (item.item_etc_subgroup != (type == UserProfileImageType::Icon ? icon : edge)) continue;
        pictures.push_back(std::make_shared<UIUserProfileImageCellData>(UIUserProfileImageCellData{
            .Tid = item.tid,
            .IconName = item.icon_id,
            .IsExist = item.tid == EquippedTid() || Player().GetAmount(item.tid) > 0}));
    }
    ExtensionMethod::ToSort(pictures);
    ShowCells(std::move(pictures));
    // The list of the other type may have been scrolled down.
    _scroll->FocusLine(0);
    ChangePlayerIcon(EquippedTid());
}

std::string UIUserProfileIconPopup::EquippedTid() const {
    const AccountInfo& account = Player().AccountInfo;
    return _currentImageType == UserProfileImageType::Icon ? account.IconTid() : account.LineTid();
}

void UIUserProfileIconPopup::ShowCells(SharedList<UIUserProfileImageCellData> pictures) {
    _pictures = std::move(pictures);
    // The callbacks are set on every new list, since each call brings fresh data objects.
    for (const auto& picture : _pictures)
        picture->Callback = [this](const std::string& tid) { ChangePlayerIcon(tid); };
    for (std::size_t i = 0; i < _typeButtons.size(); ++i) {
        // Emblems have no second type to switch to. Otherwise the button whose index equals the
        // number of the current type is lit, so their order must follow UserProfileImageType.
        _typeButtons[i]->SetActive(!IsClan());
        _typeButtons[i]->On(ToInt(_currentImageType) == static_cast<int>(i));
    }
    // The exchange returns the old flag, so the scroll and its cells are set up on the first call
    // only, whichever mode that is.
    if (!std::exchange(_isInit, true)) {
        _scroll->Init();
        for (const auto& cell : _scroll->GetCellToList<UIUserProfileImageCell>())
            cell->SetCellDatas(_pictures);
    }
    _scroll->ActivateCells(static_cast<int>(_pictures.size()));
}

// The pointer leads into `_pictures` and must not be kept past the next ShowCells. An unknown tid
// gives null.
const UIUserProfileImageCellData* UIUserProfileIconPopup::FindPicture(const std::string& tid) const {
    const auto found = std::ranges::find(_pictures, tid, [](const auto& picture) { return picture->Tid; });
    return found == _pictures.end() ? nullptr : &**found;
}

void UIUserProfileIconPopup::ChangePlayerIcon(const std::string& tid) {
    const UIUserProfileImageCellData* chosen = FindPicture(tid);
    // A tid that is not in the list clears the choice; no cell is then marked, and submitting a
    // profile picture just closes the popup.
    _chosenTid = chosen ? tid : "";
    for (const auto& picture : _pictures) picture->IsSelect = &*picture == chosen;
    _scroll->UpdateAllActivedCellData();
    // Only a picture that is listed but not owned dims the button.
    _buttonDimmedImage->SetActive(chosen && !chosen->IsExist);
    ShowPreview(chosen);
}

void UIUserProfileIconPopup::ShowPreview(const UIUserProfileImageCellData* chosen) {
    const bool isIcon = _currentImageType == UserProfileImageType::Icon;
    _playerProfileImage->SetActive(!IsClan());
    _clanIcon->SetActive(IsClan());
    if (IsClan())
        ExtensionMethod::SetSprite(*_clanIcon, chosen ? chosen->IconName : "UI_IC_character");
    else
        _playerProfileImage->Show(isIcon ? _chosenTid : Player().AccountInfo.IconTid(),
                                  isIcon ? Player().AccountInfo.LineTid() : _chosenTid);

    // Name and description are hidden unless the choice is a row of the item table.
    const auto* item = Tables().Item_Table().TryGetData(_chosenTid);
    _iconName->SetActive(item);
    _iconDesc->SetActive(item);
    if (!item) return;
    ExtensionMethod::ToTableText(*_iconName, item->item_name_text_id);
    ExtensionMethod::ToTableText(*_iconDesc, item->item_description_text_id);
}

void UIUserProfileIconPopup::OnClickSumitButton() {
    if (!_request.Ended()) return;
    if (IsClan()) {
        // Reached without a request; the caller gets the tid right after the popup closes.
        Close();
        return Call(_onEmblemChosen, _chosenTid);
    }
    const bool isIcon = _currentImageType == UserProfileImageType::Icon;
    const UIUserProfileImageCellData* chosen = FindPicture(_chosenTid);
    // Says why and stays open, so that another picture can be chosen.
    if (chosen && !chosen->IsExist)
        return Toast(isIcon ? "str_ui_profile_errer_01" : "str_ui_profile_errer_02");
    // Equipping what is already worn would change nothing, so no request is sent and `_onChanged`
    // is not called.
    if (!chosen || _chosenTid == EquippedTid()) return Close();
    const auto changed = Guard(this, [this](JToken) {
        Close();
        Call(_onChanged);
    });
    _request =
        isIcon ? Session().EquipmentIcon(_chosenTid, changed) : Session().EquipmentLine(_chosenTid, changed);
}
