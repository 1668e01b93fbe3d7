/*
 * Runs the screen on which a hero's slot gets its piece, made of a list, a panel for the chosen
 * piece and one for the worn piece. Init wires the callbacks; Show takes hero, preset and slot,
 * and ShowSlot fills the list. Changes from the panels, the switch and Refresh go through Reload,
 * which gathers the entries, and then UpdateUI, which draws the worn panel before it settles the
 * choice. SelectedItemUid carries the choice from one drawing to the next, so whatever wants a
 * fresh start clears it first.
 */
#include "screens/equipment/UIEquipmentEquip.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "screens/equipment/UIEquipmentList.h"
#include "screens/items/details/UIPopupEquipmentInfo.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCellData.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIToggleButtonBase.h"

using namespace shorthands;

using Consts::ITEM_TYPE;

void UIEquipmentEquip::Init() {
    UIBase::Init();
    _uiEquipmentList->Init([this](const ItemCellData* entry) { ShowChosen(entry); });
    for (const auto& panel : {_uiSelectedEquipmentInfo, _uiEquipedEquipmentInfo}) {
        // What is changed in the panel beside the chosen piece isn't chosen by that, unless both show the
        // same.
        const auto reload = [this, panel](const std::shared_ptr<EquipInfo>& piece) {
            // Null makes Reload keep the present choice. _isWornChosen is read when the callback
            // runs, so it tells what is chosen at that moment, not at Init.
            Reload(panel == _uiSelectedEquipmentInfo || _isWornChosen ? piece : nullptr);
        };
        panel->LockCallback = [reload](const std::string& uid) {
            reload(Player().AllEquipInfos.GetEquip(uid));
        };
        // The id is read from the panel at the time of the call, as the panel shows one piece
        // after another.
        panel->EquipDataUpdateCallback = [reload, panel] {
            reload(Player().AllEquipInfos.GetEquip(panel->ItemUid));
        };
        panel->OnClickEquipCallback = [this, reload](const std::shared_ptr<EquipInfo>& piece) {
            // One out of a stack went back there when it was taken off. The worn ones are listed without it.
            const bool isListed = piece->IsHaveUUID() || !piece->EquipCharacter.empty();
            // While worn pieces are listed, any piece is passed on. Among the free ones, a piece
            // out of a stack that no hero wears any more becomes null, and Reload settles the
            // choice.
            reload(isListed || _isOnlyEquipList ? piece : nullptr);
        };
    }
    for (const auto& button : _sideButtonList)
        button->OnClickCallback = [this](ITEM_TYPE slot) { ShowSlot(slot); };
}

void UIEquipmentEquip::Show(const UIOptions& options) {
    const Value* slot = options.Find(UIOption::EnumType);
    const Value* hero = options.Find(UIOption::Name);
    // Slot and hero are required. Without either, the screen keeps the state it had.
    if (!slot || slot->IsNone() || !hero || hero->IsNone()) return;
    _selectedSarnTid = hero->Get<std::string>();
    const Value* preset = options.Find(UIOption::Index);
    _equipPresetIndex = preset ? preset->Get<int>() : 0;
    const Value* onClose = options.Find(UIOption::Action);
    // Replaced on every Show, also by null, so that a callback from an earlier opening isn't
    // called when this one closes.
    _onCloseCallback = onClose && !onClose->IsNone() ? onClose->Get<std::function<void()>>() : nullptr;

    // The player's setting of the switch lasts from slot to slot, but not into the next opening.
    _wantsOnlyWorn.reset();
    // Both panels need the hero before ShowSlot, which draws them.
    _uiSelectedEquipmentInfo->SelectCharacterTid = _selectedSarnTid;
    _uiEquipedEquipmentInfo->SelectCharacterTid = _selectedSarnTid;
    ShowSlot(slot->Get<ITEM_TYPE>());
}

void UIEquipmentEquip::ShowSlot(ITEM_TYPE slot) {
    // Has to come first, because Worn() below looks into this slot.
    _equipType = slot;
    _taps->SetActive(slot != ITEM_TYPE::infinity_pack);
    for (const auto& button : _sideButtonList) button->UpdateSelectImage(slot);
    // The player's own setting wins. Until there is one, the worn half is listed if the hero wears
    // something in this slot, and the free half if not.
    ListOnlyWorn(_wantsOnlyWorn.value_or(Worn() != nullptr));
    _uiEquipmentList->Show(slot, _isOnlyEquipList);
    // The other half of the list may have something. What only other heroes wear isn't offered unasked.
    if (_uiEquipmentList->IsEmpty() && (_isOnlyEquipList || Worn())) {
        // This turn of the switch doesn't touch _wantsOnlyWorn, so the next slot goes by the
        // player's setting again.
        ListOnlyWorn(!_isOnlyEquipList);
        _uiEquipmentList->Show(slot, _isOnlyEquipList);
    }
    // An id from the slot before must not be looked for in this one. The worn panel is closed here
    // because UpdateUI leaves it as open or closed as it finds it.
    SelectedItemUid.clear();
    _uiEquipedEquipmentInfo->Close();
    UpdateUI(SortOption::Grade, _isOnlyEquipList ? Worn() : nullptr);
}

void UIEquipmentEquip::ListOnlyWorn(bool isOn) {
    _isOnlyEquipList = isOn;
    _onlyEquipedButton->InitButton(isOn, [this](bool isOnNow) { OnclickToggleButtonCallback(isOnNow); });
}

void UIEquipmentEquip::OnclickToggleButtonCallback(bool isOn) {
    _isOnlyEquipList = isOn;
    _wantsOnlyWorn = isOn;
    SelectedItemUid.clear();
    _uiEquipedEquipmentInfo->Close();
    Reload();
}

// Looked up anew each time, so the answer follows the hero, preset and slot of the moment. Null if
// the player has no such hero.
std::shared_ptr<EquipInfo> UIEquipmentEquip::Worn() const {
    const auto hero = Player().CharacterInfo.GetSarn(_selectedSarnTid);
    return hero ? hero->GetEquipments(_equipPresetIndex).Get(_equipType) : nullptr;
}

// A piece that was just put on stays among the free ones for as long as it is chosen. Another one in its
// place would have "Put on" under the finger.
void UIEquipmentEquip::Reload(std::shared_ptr<EquipInfo> chosen) {
    // The rest of its stack has the same id, also what other heroes wear of it.
    if (!chosen && !SelectedItemUid.empty()) chosen = _uiSelectedEquipmentInfo->WornPiece();
    // The chosen piece is passed along so that it is listed even where the switch would leave it
    // out.
    _uiEquipmentList->SetCellData(_isOnlyEquipList, chosen);
    UpdateUI(SortOption::NONE, chosen);
}

void UIEquipmentEquip::UpdateUI(SortOption option, const std::shared_ptr<EquipInfo>& chosen) {
    // ShowWorn opens the panel in order to fill it, so its earlier state is noted first and a
    // closed one is closed again. The expansion button comes after that, since it goes by the
    // ItemUid that ShowWorn clears when nothing is worn.
    const bool isWornShown = _uiEquipedEquipmentInfo->ActiveSelf();
    ShowWorn();
    if (!isWornShown) _uiEquipedEquipmentInfo->Close();
    _uiSelectedEquipmentInfo->ShowExpansionButton(IsShowAbleEquipedInfoUI());

    _uiEquipmentList->UpdateCell(option, _selectedSarnTid);
    // Asked only after UpdateCell, as the index counts places in the filtered and sorted list.
    // With a given piece, -1 stands and nothing is chosen; without one, it becomes 0, the first
    // row.
    const int index = _uiEquipmentList->IndexOf(chosen ? chosen->Uid : SelectedItemUid, chosen.get());
    // No other one takes the place of a hidden piece under the finger.
    Choose(chosen ? index : std::max(index, 0));
}

void UIEquipmentEquip::Choose(int index) {
    ShowChosen(_uiEquipmentList->SelectCell(index).get());
    _uiEquipmentList->ScrollTo(index);
}

// Clicks in the list and Choose both end here. No entry means that nothing is chosen: the id is
// emptied and the panel closed.
void UIEquipmentEquip::ShowChosen(const ItemCellData* entry) {
    SelectedItemUid = entry ? entry->Uid : "";
    if (entry)
        _uiSelectedEquipmentInfo->UpdateEquipmentUI(entry->Uid, _equipPresetIndex, entry->NoUUIDEquip);
    else
        _uiSelectedEquipmentInfo->Close();
    // The panel is asked after it has been given the entry, or it would answer for the piece
    // before.
    _isWornChosen = entry && _uiSelectedEquipmentInfo->IsEquipItem();
}

void UIEquipmentEquip::ShowWorn() {
    if (const auto worn = Worn()) {
        // The id of a piece out of a stack is shared by the whole stack, so the piece itself goes
        // along to tell which one is meant.
        _uiEquipedEquipmentInfo->UpdateEquipmentUI(worn->Uid, _equipPresetIndex,
                                                   worn->IsHaveUUID() ? nullptr : worn);
    } else {
        _uiEquipedEquipmentInfo->ItemUid.clear();
        _uiEquipedEquipmentInfo->Close();
    }
}

bool UIEquipmentEquip::IsShowAbleEquipedInfoUI() const { return !_uiEquipedEquipmentInfo->ItemUid.empty(); }

void UIEquipmentEquip::OnClickShowCharacaterEquipUI() {
    if (_uiEquipedEquipmentInfo->ActiveSelf())
        _uiEquipedEquipmentInfo->Close();
    else if (IsShowAbleEquipedInfoUI())
        ShowWorn();
}

void UIEquipmentEquip::OnClickBack() { UIManager::Instance()->GoBack(); }

void UIEquipmentEquip::Refresh() {
    UIBase::Refresh();
    // What was taken off is among the free ones by now.
    const bool isChosen = !SelectedItemUid.empty();
    // The switch is turned before Reload, so that the piece that was taken off is listed with the
    // half it now belongs to. With nothing chosen, the worn half stays.
    if (_isOnlyEquipList && isChosen && !_uiSelectedEquipmentInfo->IsWorn()) ListOnlyWorn(false);
    Reload();
}

void UIEquipmentEquip::Close(bool needCached) {
    UIBase::Close(needCached);
    Call(_onCloseCallback);
}

void UIEquipmentEquipSideIcon::OnCreated() {
    _indexText->SetText("0" + ExtensionMethod::GetEquipTypeText(_item_Type));
    _nameText->SetText(ExtensionMethod::ToTableText(ExtensionMethod::ItemTypeString(_item_Type)));
}

// Each side button gets the same slot and compares it with its own, which also puts out the one
// lit before.
void UIEquipmentEquipSideIcon::UpdateSelectImage(ITEM_TYPE shownSlot) {
    const bool isShown = shownSlot == _item_Type;
    _selectIcon->SetActive(isShown);
    _indexText->colour = isShown ? _onTextColor : _offTextColor;
}

void UIEquipmentEquipSideIcon::OnClick() { Call(OnClickCallback, _item_Type); }
