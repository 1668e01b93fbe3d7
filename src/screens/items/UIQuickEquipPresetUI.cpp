/*
 * Lists heroes in rows, with the pieces they wear and their preset buttons. UpdateUI looks the
 * heroes up and gives one to each row, which passes it on to its slots and buttons. A preset click
 * goes to the server first and changes the local hero in the reply. Clicks on a slot or the equip
 * button open other screens, which receive OnDataUpdateCallback so that the whole list can be
 * drawn again.
 */
#include "screens/items/UIQuickEquipPresetUI.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/VoiceRows.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/widgets/UIToggleButtonBase.h"

using namespace shorthands;

void UIQuickEquipPresetCharacterCellEquipCell::AwakeInit(
    std::function<void(Consts::ITEM_TYPE)> clickCallback) {
    _onClickCallback = std::move(clickCallback);
    _itemCell->IsUseItemPopup = false;
}

// Either the piece or the empty image is shown. The early return matters, since the lines after it
// dereference the piece.
void UIQuickEquipPresetCharacterCellEquipCell::UpdateCell(const SarnInfo& hero) {
    const auto piece = hero.GetEquipment(_itemType);
    _itemCell->SetActive(piece != nullptr);
    _emptyImage->SetActive(!piece);
    if (!piece) return;
    _itemCell->UpdateCell(*piece, Consts::ItemCustomValueType::Awake, ItemCell::Click());
    _itemCell->UpdateEquippedPortrait("", false);
}

void UIQuickEquipPresetCharacterCellEquipCell::OnClickButton() { Call(_onClickCallback, _itemType); }

void UIQuickEquipPresetCharacterCell::OnCreated() {
    // One handler serves all the slots, because a slot passes its own _itemType when clicked.
    for (const auto& slot : _equipCell)
        slot->AwakeInit([this](Consts::ITEM_TYPE type) { OnClickEquipCell(type); });
    for (const auto& button : _presetButtonList)
        button->InitButton([this](int index) { OnClickPresetButton(index); });
}

// The row keeps the hero for later clicks. With null it hides itself, and the click handlers do
// nothing.
void UIQuickEquipPresetCharacterCell::UpdateCell(std::shared_ptr<SarnInfo> hero) {
    _chracterInfo = std::move(hero);
    SetActive(_chracterInfo != nullptr);
    if (!_chracterInfo) return;
    _charCell->SetupTeam(_chracterInfo->Tid, _chracterInfo->Level);
    _nameTMP->SetText(ExtensionMethod::ToTableText(_chracterInfo->Row()->str));
    for (const auto& slot : _equipCell) slot->UpdateCell(*_chracterInfo);
    for (const auto& button : _presetButtonList) button->SetOnOffImage(_chracterInfo->SelectPreset());
}

// The index of the current preset goes along with the hero, so the opened screen knows which set
// of pieces is meant.
void UIQuickEquipPresetCharacterCell::OnClickEquipCell(Consts::ITEM_TYPE slot) {
    if (_chracterInfo)
        UIManager::Instance()->Show("UIEquipmentEquip", {{UIOption::EnumType, slot},
                                                         {UIOption::Name, _chracterInfo->Tid},
                                                         {UIOption::Index, _chracterInfo->SelectPreset()},
                                                         {UIOption::Action, OnDataUpdateCallback}});
}

void UIQuickEquipPresetCharacterCell::OnClickEquipButton() {
    if (_chracterInfo)
        UIManager::Instance()->Show("UICharacter", {{UIOption::Tid, _chracterInfo->Tid},
                                                    {UIOption::EnumType, CharacterMainMenuType::Equip},
                                                    {UIOption::Callback, OnDataUpdateCallback}});
}

// The reply holds its own pointer to the hero, so the preset is applied to the one that was
// clicked even if the row has been given another since. The hero must be updated before
// UpdateCell, which reads the pieces and the chosen preset from it.
void UIQuickEquipPresetCharacterCell::OnClickPresetButton(int index) {
    if (!_chracterInfo) return;
    Session().SetPreset({{{_chracterInfo->Tid, index}}}, Guard(this, [this, hero = _chracterInfo, index] {
                            hero->UpdateTotalEquipToPreset(index);
                            UpdateCell(hero);
                            if (UIBase* team = UIManager::Instance()->TopFullUI()) team->Refresh();
                        }));
}

void UIQuickEquipPresetUI::Init() {
    UIPopup::Init();
    // Set before the first Show, because the rows copy this callback into the options of the
    // screens they open.
    for (const auto& row : _characterCell) row->OnDataUpdateCallback = Guard(this, [this] { UpdateUI(); });
}

void UIQuickEquipPresetUI::Show(const UIOptions& options) {
    UIPopup::Show(options);
    // Without the option, the heroes of the previous Show stay.
    if (const Value* heroes = options.Find(UIOption::List))
        _charList = heroes->Get<std::vector<std::string>>();
    UpdateUI();
}

void UIQuickEquipPresetUI::UpdateUI() {
    bool isAny = false;
    for (std::size_t place = 0; const auto& row : _characterCell) {
        // Rows past the end of the list get null and hide: with 3 heroes and 5 rows, the last 2
        // disappear. An id for which GetSarn finds no hero hides its row in the same way, and
        // heroes beyond the number of rows aren't listed.
        const auto hero =
            place < _charList.size() ? Player().CharacterInfo.GetSarn(_charList[place]) : nullptr;
        row->UpdateCell(hero);
        isAny |= hero != nullptr;
        ++place;
    }
    _emptyText->SetActive(!isAny);
}
