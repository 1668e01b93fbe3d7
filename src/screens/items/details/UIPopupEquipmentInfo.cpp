/*
 * Shows the record of one piece and lets the player wear, lock or reinforce it. UpdateEquipmentUI
 * finds the record, keeps it in _piece and has the Show helpers fill the panel from it; the click
 * handlers then work on that same record. SelectCharacterTid has to be set before that call,
 * because the set count and the label of the wear button depend on it. Wearing and locking share
 * _request, so neither starts while the other still waits for its reply. A lock reply leads back
 * into UpdateEquipmentUI, which looks the record up afresh.
 */
#include "screens/items/details/UIPopupEquipmentInfo.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/equipment/EquipMenuType.h"
#include "screens/items/details/PieceTexts.h"
#include "screens/items/details/UIItemPopupNavigation.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/EquipmentRows.h"
#include "tables/items/Navi_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/panels/UIEquipStatText.h"

using namespace shorthands;

// A record that is handed over wins over the id; otherwise the id is looked up among the equipment
// and then among the packs. If nothing is found, _piece is empty and the panel hidden, while
// ItemUid and the preset keep their former values.
void UIPopupEquipmentInfo::UpdateEquipmentUI(const std::string& uid, int preset, const Piece& noUuidEquip) {
    const AllEquipInfo& held = Player().AllEquipInfos;
    _piece = noUuidEquip ? noUuidEquip : held.GetEquipAllDict(uid);
    if (!_piece) _piece = held.GetInfinityPackAllDict(uid);
    // OnClickReinforce hands the record on when it was given here, as the id alone may not tell
    // which piece is meant.
    _isGiven = noUuidEquip != nullptr;
    SetActive(_piece != nullptr);
    if (!_piece) return;
    ItemUid = uid;
    _equipPresetIndex = preset;

    ShowHead();
    const bool isPack = _piece->InfinityPackData != nullptr;
    SetShown(_equipmentObjs, !isPack);
    SetShown(_infinityPackObjs, isPack);
    ShowEngraving();
    if (isPack) {
        ShowPack();
    } else {
        ShowSet();
        // ShowTierStats fills the lines and also reports whether there was anything to show, so
        // the layer for "none" is its opposite.
        _noSubStatLayer->SetActive(!PieceTexts::ShowTierStats(_subStat, *_piece));
        _basicStat->statApply = _piece->StatType();
        _basicStat->UpdateData(*_piece, _piece->Reinforce);
    }
    // Each update goes back to the details, even if the player was looking at where the piece is
    // found. It needs _piece, so it comes after the lookup.
    OnClickNavButton(true);
    ShowEquipText();
}

// Of a free stack there is nothing to say but how many there are.
void UIPopupEquipmentInfo::ShowHead() {
    // A piece without an id of its own stops counting as a stack once a hero wears it, and then
    // shows its level and lock like any other.
    const bool isStack = !_piece->IsHaveUUID() && !IsWorn();
    _itemCell->UpdateCell(*_piece, Consts::ItemCustomValueType::None, ItemCell::Click());
    _itemNameTMP->SetText(PieceTexts::NameOf(*_piece));
    _itemReinforceTMP->SetText(PieceTexts::LevelOf(*_piece));
    _itemReinforceTMP->SetActive(!isStack);
    _lockImage->SetActive(_piece->IsLock);
    _lockIconLayer->SetActive(!isStack);
    _stackAmountText->SetActive(isStack);
    ExtensionMethod::ToTableText(*_stackAmountText, "str_ui_amount_001",
                                 {Player().AllEquipInfos.GetStackEquip(_piece->Tid)});
}

// Six pieces are twice the set. A piece that the hero doesn't wear is seen as the next one.
void UIPopupEquipmentInfo::ShowSet() {
    const int setNumber = _piece->EquipmentData->equip_attribute;
    const auto* set = ExtensionMethod::GetEquipmentSetData(setNumber);
    if (!set) return;
    const int needed = PieceTexts::NeededOfSet();
    const int worn = PieceTexts::CountOfSet(SelectCharacterTid, setNumber);
    const bool isNext =
        Player().CharacterInfo.HasSarn(SelectCharacterTid) && _piece->EquipCharacter != SelectCharacterTid;
    // Takes one full set off, so that the count starts again. With 3 needed and 3 worn, a worn
    // piece gives 3 and the "on" colour, but one that would come next gives 0. With 4 worn both
    // give 1.
    const int counted = worn - ((isNext ? worn >= needed : worn > needed) ? needed : 0);
    ExtensionMethod::ToTableText(*_equipSetCountText, "str_ui_equip_set_name_02",
                                 {std::min(counted, needed)});
    _equipSetCountText->colour = counted >= needed ? _equipSetCountTextOnColor : _equipSetCountTextOffColor;
    _equipSetEffect->SetText(ExtensionMethod::ToTableText(set->set_effect_str_desc));
}

// Runs for packs too. Without a hero's row for Belonging the layer is hidden and its icon and text
// are left alone.
void UIPopupEquipmentInfo::ShowEngraving() {
    const auto* hero = Tables().Character_PC_Table().TryGetData(_piece->Belonging);
    _beloongingLayer->SetActive(hero != nullptr);
    if (!hero) return;
    ExtensionMethod::SetSprite(*_beloongingCharIcon, hero->char_icon_square_02);
    _beloongingEffectText->SetText(PieceTexts::EngravingOf(*_piece));
}

void UIPopupEquipmentInfo::ShowPack() {
    const auto texts = PieceTexts::OfPack(*_piece);
    if (!texts) return;
    _infinityPackBaseText->SetText(texts->effect);
    _infinityPackEnhanceText->SetText(texts->steps);
}

// The later test wins: a piece that this hero wears in this preset passes both, and would be
// labelled as another's if the two were swapped.
void UIPopupEquipmentInfo::ShowEquipText() {
    if (!_equipText) return;
    const char* label = "str_ui_recommend_equipment_005";
    if (IsWorn()) label = "str_ui_equip_take_over";
    if (IsEquipItem()) label = "str_ui__equipment_button_unequip";
    ExtensionMethod::ToTableText(*_equipText, label);
}

void UIPopupEquipmentInfo::ShowExpansionButton(bool shown) { SetShown(_expansionButtonObj, shown); }

// Pieces out of a stack all have the id of their row; the wearer and the preset tell them apart.
bool UIPopupEquipmentInfo::IsEquipItem() const {
    const auto hero = Player().CharacterInfo.GetSarn(SelectCharacterTid);
    const auto worn = hero && _piece ? hero->GetEquipments(_equipPresetIndex).Get(_piece->ItemType) : nullptr;
    // If two pieces of one stack are worn in presets 0 and 2, their ids are equal. With the panel
    // on preset 0 and the record from preset 2, the last comparison fails, and a click puts the
    // piece on instead of taking it off.
    return worn && worn->Uid == _piece->Uid && _piece->EquipCharacter == SelectCharacterTid &&
           _piece->EquipPreset == worn->EquipPreset;
}

// Goes by the record alone, so any hero and any preset count, unlike IsEquipItem.
bool UIPopupEquipmentInfo::IsWorn() const { return _piece && !_piece->EquipCharacter.empty(); }

// Looks in the wearer's own preset, not in that of the panel. The ids are compared because the
// slot may hold something else than what the record says.
UIPopupEquipmentInfo::Piece UIPopupEquipmentInfo::WornPiece() const {
    const auto hero = _piece ? Player().CharacterInfo.GetSarn(_piece->EquipCharacter) : nullptr;
    const auto worn = hero ? hero->GetEquipments(_piece->EquipPreset).Get(_piece->ItemType) : nullptr;
    return worn && worn->Uid == _piece->Uid ? worn : nullptr;
}

void UIPopupEquipmentInfo::OnClickNavButton(bool isEquipLayer) {
    _equipLayer->SetActive(isEquipLayer);
    _naviLayer->SetActive(!isEquipLayer);
    const bool hasWays = _piece && Tables().Navi_Table().ContainsNaviData(_piece->Tid);
    // Button 1 leads to where the piece is found and button 0 back to the details, so the one for
    // the other layer is shown. -1 stands for no button, when there are no ways to list.
    ShowOnly(_layerButtons, !hasWays ? -1 : isEquipLayer ? 1 : 0);
    if (!isEquipLayer) _navigation->Show(UIItemPopupNavigation::TidOf(ItemUid));
}

// The second half of a double tap would undo what the first has done.
void UIPopupEquipmentInfo::AwaitReply(const RestRequest& request) {
    _request = request;
    // The result is ignored, since a failed change must count for the taps as well.
    _request.WhenEnded([](bool) {
        if (EventSystem* events = EventSystem::Current()) events->Taps().NoteChange();
    });
}

void UIPopupEquipmentInfo::OnClickEquip() {
    const auto hero = Player().CharacterInfo.GetSarn(SelectCharacterTid);
    // A click while a request is still under way does nothing.
    if (!hero || !_piece || !OnClickEquipCallback || !_request.Ended()) return;
    AwaitReply(IsEquipItem() ? hero->UpdateUnEquipment(_equipPresetIndex, _piece, {})
                             : hero->UpdateEquipment(_equipPresetIndex, _piece->ItemType, _piece, {}));
    // A change that fails halfway has taken something off.
    _request.WhenEnded(Guard(this, [this, piece = _piece](bool) { Call(OnClickEquipCallback, piece); }));
}

void UIPopupEquipmentInfo::OnClickReinforce() {
    const auto update = Guard(this, [this](const std::string& uid, int preset, const Piece& piece) {
        UpdateEquipmentUI(uid, preset, piece);
    });
    // The reinforcement screen gets the record just when it was handed over here; otherwise it has
    // the id to go by. The explicit std::function gives the second callback a type that the
    // receiver can name.
    UIManager::Instance()->Show(
        "UIEquip", {{UIOption::Tid, ItemUid},
                    {UIOption::Name, SelectCharacterTid},
                    {UIOption::EnumType, EquipMenuType::Reinforce},
                    {UIOption::Callback, EquipDataUpdateCallback},
                    {UIOption::Callback2, std::function<void(const std::string&, int, const Piece&)>(update)},
                    {UIOption::Index, _equipPresetIndex},
                    {UIOption::Info, _isGiven ? _piece : nullptr}});
}

// A piece that another hero wears out of a stack may be in another preset than the one that the panel is
// about.
void UIPopupEquipmentInfo::OnClickLock() {
    if (!_piece || !_request.Ended()) return;
    // Sends the state wanted, not a toggle: "0" for a locked piece, "1" for an open one.
    AwaitReply(Session().UpdateEquiptmentDatas({{"key", ItemUid}, {"lock", _piece->IsLock ? "0" : "1"}},
                                               _piece->EquipCharacter, _piece->EquipPreset,
                                               Guard(this, [this](const std::string& uid, bool) {
                                                   // The id comes from the reply, as a piece out of a
                                                   // stack may have just received one. From then on it
                                                   // is looked up by that id, and _isGiven becomes
                                                   // false. LockCallback runs after the panel has been
                                                   // refreshed.
                                                   UpdateEquipmentUI(uid, _equipPresetIndex);
                                                   Call(LockCallback, uid);
                                               })));
}
