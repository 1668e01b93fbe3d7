/*
 * Shows the player's lobby slots and the switch for picking one at random. UILobbySettingPreview
 * numbers its slots from 0 and gives them a callback; a slot draws itself from CustomLobbyManager,
 * and a click on it comes back through that callback to open UILobbySetting with the slot's index.
 */
#include "scenes/lobby/presets/UILobbySettingPreview.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "scenes/lobby/presets/UILobbySetting.h"
#include "scenes/lobby/presets/UILobbyTypeTab.h"
#include "state/Shorthands.h"
#include "state/helpers/HeroHelpers.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/screens/Lobby_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UILobbySettingSlot::InitSlot(int index, std::function<void(int)> pressed) {
    // Must be set before UpdateSlotUI, which looks up the presets by it.
    _slotIndex = index;
    _pressed = std::move(pressed);
    _slotNumber->SetText(Format(ExtensionMethod::ToTableText("str_lobby_slot_title_default"), index + 1));
    UpdateSlotUI();
}

void UILobbySettingSlot::UpdateSlotUI() {
    using namespace ExtensionMethod;
    const CustomLobbyManager& presets = *CustomLobbyManager::Instance();
    const auto* row = Tables().Lobby_Table().GetData(presets.GetTableTid(_slotIndex));
    const auto* hero = Tables().Character_PC_Table().TryGetData(presets.GetCharacterTid(_slotIndex));
    _slotNonData->SetActive(!row);
    _characterImgObj->SetActive(row != nullptr);
    _slotBg->SetActive(row != nullptr);
    // The hero needs a lobby row as well: an empty slot shows _slotNonData and no portrait.
    _charImg->SetActive(row && hero);
    if (row) SetSprite(*_slotBg, row->lobby_slot_img);
    if (hero) SetSprite(*_charImg, ToCostumeKey(hero->char_icon_square_01, hero->tid));
}

void UILobbySettingSlot::OnClickSlot() { Call(_pressed, _slotIndex); }

void UILobbySettingSlot::OnClickReset() {
    CustomLobbyManager& presets = *CustomLobbyManager::Instance();
    // An empty slot is passed over silently; a filled one that may not be deleted answers with a
    // message.
    if (!presets.HasData(_slotIndex)) return;
    if (!presets.GetSavedData() || !presets.HasCustomLobby()) return Toast("str_lobby_delet_deny_01");
    presets.DeleteCustomLobbyData(_slotIndex);
    UpdateSlotUI();
}

void UILobbySettingPreview::UpdateUI() {
    // Lets the same slot open again after its editor was left.
    _slotIndex = -1;
    for (int index = 0; const auto& slot : _slots)
        slot->InitSlot(index++, [this](int at) { OnClickSettingSlot(at); });
    _conversion->Set(CustomLobbyManager::Instance()->IsRandomSelect());
}

void UILobbySettingPreview::Refresh() {
    UIBase::Refresh();
    UpdateUI();
}

void UILobbySettingPreview::Hide() {
    UIBase::Hide();
    if (LobbyController* scene = LobbyController::Instance()) scene->ActiveDissolve(false);
}

void UILobbySettingPreview::OnClickSetRandom() {
    CustomLobbyManager& presets = *CustomLobbyManager::Instance();
    presets.SetIsRandomSelect(!presets.IsRandomSelect());
    // Reads the value back from the manager, so the switch shows what is stored there.
    _conversion->Set(presets.IsRandomSelect());
}

void UILobbySettingPreview::OnClickSettingSlot(int index) {
    // Opens the editor once: from -1 a click on slot 2 opens it, and another click on 2 does
    // nothing until UpdateUI resets the index.
    if (std::exchange(_slotIndex, index) != index)
        UIManager::Instance()->Show<UILobbySetting>({{UIOption::Index, index}});
}
