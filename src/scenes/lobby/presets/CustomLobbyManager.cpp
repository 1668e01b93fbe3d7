/*
 * Keeps the player's presets in a map by slot and passes them on to the lobby's scene.
 * ShowCharacter and its siblings change a slot in memory and the scene with it; SaveLobbyData has
 * to write the slot afterwards, whereas the selection, the random flag and a deletion reach the
 * save file at once. ActiveLobbyData shows a whole preset and leaves a copy in
 * `_currentLobbyData`, from which SetExitLobby knows what to take out. The account's key is part
 * of each save key, so it must be set before LoadLobbyData.
 */
#include "scenes/lobby/presets/CustomLobbyManager.h"

#include "engine/base/Random.h"
#include "engine/storage/SaveFile.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/UILobby.h"
#include "tables/TableManager.h"
#include "tables/screens/Define_Table.h"
#include "tables/screens/Lobby_Table.h"
#include "ui/UIManager.h"

namespace {

std::string SaveKey(std::string_view what) {
    return RestApiManager::Instance()->publicKey + "CustomLobby" + std::string(what);
}

std::string SaveKey(int slot) { return SaveKey(std::to_string(slot)); }

UILobby* LobbyInSight() {
    UILobby* lobby = UIManager::Instance()->GetUI<UILobby>();
    return lobby && lobby->ActiveInHierarchy() ? lobby : nullptr;
}

}  // namespace

void CustomLobbyData::SetCharacterTid(std::string tid) {
    // An empty tid takes the hero away and leaves the rest; only a real one pushes out the
    // illustration. The three setters below follow the same rule.
    if (!tid.empty()) _illustration.clear();
    _characterTid = std::move(tid);
}

void CustomLobbyData::SetIllustration(std::string key) {
    if (!key.empty()) _characterTid = _background2D = _background3D = "";
    _illustration = std::move(key);
}

void CustomLobbyData::SetBackground2D(std::string key) {
    if (!key.empty()) _illustration = _background3D = "";
    _background2D = std::move(key);
}

void CustomLobbyData::SetBackground3D(std::string key) {
    if (!key.empty()) _illustration = _background2D = "";
    _background3D = std::move(key);
}

CustomLobbyData CustomLobbyData::Clone() const {
    CustomLobbyData copy = *this;
    // Without a row's group, UsableSlot passes over the copy until one is set again.
    copy._tableTid.clear();
    return copy;
}

void CustomLobbyManager::LoadLobbyData() {
    for (int slot = 0; slot < MaxCount; ++slot)
        if (auto preset = SaveFile::Load<CustomLobbyData>(SaveKey(slot)))
            _customLobbyData.Set(slot, std::move(*preset));
    // A stored slot outside 0 to 4 is brought back into range; without one, the selection stays as
    // it is.
    if (const auto slot = SaveFile::Load<int>(SaveKey("SelectIndex")))
        _selectIndex = std::clamp(*slot, 0, MaxCount - 1);
    _isRandomSelect = SaveFile::Load<bool>(SaveKey("RandomSelect")).value_or(_isRandomSelect);
}

void CustomLobbyManager::SaveLobbyData(int slot) const {
    const CustomLobbyData* preset = _customLobbyData.Find(slot);
    if (preset && slot != WorkingCopy) SaveFile::Save(SaveKey(slot), *preset);
}

void CustomLobbyManager::DeleteCustomLobbyData(int slot) {
    if (_customLobbyData.Remove(slot)) SaveFile::Delete(SaveKey(slot));
}

void CustomLobbyManager::SetSelectIndex(int slot) {
    _selectIndex = slot;
    // The working copy is selected in memory alone, so the save file still names the last real
    // slot.
    if (slot != WorkingCopy) SaveFile::Save(SaveKey("SelectIndex"), slot);
}

void CustomLobbyManager::SetIsRandomSelect(bool isRandom) {
    _isRandomSelect = isRandom;
    SaveFile::Save(SaveKey("RandomSelect"), isRandom);
}

bool CustomLobbyManager::HasCustomLobby() const {
    return std::ranges::any_of(_customLobbyData, [](const auto& entry) { return entry.second.IsActive(); });
}

bool CustomLobbyManager::GetSavedData() const {
    // The working copy does not count: with two presets beside it, 3 - 1 = 2 passes, and with one,
    // 2 - 1 = 1 does not.
    return _customLobbyData.size() - (HasData(WorkingCopy) ? 1 : 0) > 1;
}

void CustomLobbyManager::ShowCharacter(int slot, const std::string& heroTid) {
    CustomLobbyDataCheck(slot).SetCharacterTid(heroTid);
    LobbyController::Instance()->SetCharacter(heroTid, false);
    LobbyController::Instance()->LobbyOptionSwitch(true);
}

void CustomLobbyManager::ShowBackground2D(int slot, const std::string& tableTid, const std::string& key) {
    // UsableSlot accepts a preset only with its row's group, so this is set along with the
    // picture.
    CustomLobbyDataCheck(slot).SetTableTid(tableTid);
    CustomLobbyDataCheck(slot).SetBackground2D(key);
    LobbyController::Instance()->SetBackground2D(key);
    LobbyController::Instance()->LobbyOptionSwitch(true);
}

void CustomLobbyManager::ShowBackground3D(int slot, const std::string& tableTid, const std::string& key) {
    CustomLobbyDataCheck(slot).SetTableTid(tableTid);
    CustomLobbyDataCheck(slot).SetBackground3D(key);
    LobbyController::Instance()->SetBackground3D(key);
    LobbyController::Instance()->LobbyOptionSwitch(true);
}

void CustomLobbyManager::ShowIllustration(int slot, const std::string& tableTid, const std::string& key) {
    CustomLobbyDataCheck(slot).SetTableTid(tableTid);
    CustomLobbyDataCheck(slot).SetIllustration(key);
    LobbyController::Instance()->SetIllustOptionLobby(key);
}

void CustomLobbyManager::ActiveTableData(const Lobby_TableData& row) {
    // A row of another type changes nothing.
    if (row.lobby_bg_type == "image")
        ShowBackground2D(_selectIndex, row.group_id, row.lobby_img);
    else if (row.lobby_bg_type == "mprefab")
        ShowIllustration(_selectIndex, row.group_id, row.lobby_img);
    else if (row.lobby_bg_type == "lprefab")
        ShowBackground3D(_selectIndex, row.group_id, row.lobby_img);
}

void CustomLobbyManager::ShowFirstPreset() {
    if (!HasCustomLobby()) return MakeDefaultPreset();
    // Chance decides only while nothing has been shown yet; later calls come back to the selected
    // slot. An empty slot may be drawn, and ActiveLobbyData then finds another.
    ActiveLobbyData(_isRandomSelect && !_currentLobbyData ? Random::Range(0, MaxCount) : _selectIndex);
}

void CustomLobbyManager::MakeDefaultPreset() {
    const TableManager& tables = *TableManager::Instance();
    const auto rows = tables.Lobby_Table().GetLobbyDataList(Consts::LOBBY_INTERACTION_TYPE::defaultlobby);
    if (rows.empty()) return;
    const auto* heroes = tables.Define_Table()["qn_default_sarn"];
    SetIsRandomSelect(false);
    // Selected before the row and the hero are shown, because both go into the selected slot.
    SetSelectIndex(0);
    ActiveTableData(*rows.front());
    // Takes the first of a comma-separated list. Without a comma, `find` gives npos and `substr`
    // takes the whole text.
    if (heroes) ActiveCharacter(heroes->opt_01_str.substr(0, heroes->opt_01_str.find(',')));
    SaveLobbyData();
    if (const CustomLobbyData* made = _customLobbyData.Find(0)) _currentLobbyData = *made;
}

std::optional<int> CustomLobbyManager::UsableSlot(int wanted) const {
    std::vector<int> usable;
    for (const auto& [slot, preset] : _customLobbyData) {
        // A hero is not asked for here but a row's group is, so a preset can pass IsActive and
        // still be unusable, or the other way round.
        if (preset.TableTid().empty() || (!preset.HasBackground() && preset.Illustration().empty())) continue;
        if (slot == wanted) return slot;
        usable.push_back(slot);
    }
    if (usable.empty()) return std::nullopt;
    return ItemAt(usable, Random::Range(0, static_cast<int>(usable.size())));
}

void CustomLobbyManager::ActiveLobbyData(int slot) {
    LobbyController* scene = LobbyController::Instance();
    if (!scene) return;
    const std::optional<int> shown = UsableSlot(slot);
    if (!shown) return MakeDefaultPreset();

    SetSelectIndex(*shown);
    // A copy, so later changes to the slot leave it alone until the preset is shown again.
    const CustomLobbyData& preset = _currentLobbyData.emplace(_customLobbyData.Get(*shown));
    scene->SetCharacter(preset.CharacterTid(), false);
    scene->SetBackground2D(preset.Background2D());
    scene->SetBackground3D(preset.Background3D());
    scene->SetIllustOptionLobby(preset.Illustration());
    if (preset.Illustration().empty()) scene->LobbyOptionSwitch(true);
}

void CustomLobbyManager::ShowNeighbour(int step) {
    for (int count = 1; count < MaxCount; ++count) {
        // A step of 4 goes back by one without a negative remainder: from slot 0 it tries 4, 3, 2
        // and 1. The count ends before it comes round to the start.
        const int slot = (_selectIndex + count * step) % MaxCount;
        if (!HasData(slot)) continue;
        if (UILobby* lobby = LobbyInSight()) lobby->StopCharacterInteraction();
        return ActiveLobbyData(slot);
    }
}

void CustomLobbyManager::SetExitLobby() {
    LobbyController* scene = LobbyController::Instance();
    if (!scene) return;
    scene->ReSettingCameraFOV();
    if (!_currentLobbyData) return;
    // Only what the shown preset had put in is emptied. `_currentLobbyData` itself stays, so
    // ShowFirstPreset does not draw by chance next time.
    if (!_currentLobbyData->Background2D().empty()) scene->SetBackground2D({});
    if (!_currentLobbyData->Background3D().empty()) scene->SetBackground3D({});
    if (!_currentLobbyData->Illustration().empty()) scene->SetIllustOptionLobby({});
}

void CustomLobbyManager::ActiveTalkBoxUI(const std::string& textTid, float seconds) {
    // With the lobby missing or hidden, the talk is dropped and not kept for later.
    if (UILobby* lobby = LobbyInSight()) lobby->ShowCharacterTalkBox(textTid, seconds);
}
