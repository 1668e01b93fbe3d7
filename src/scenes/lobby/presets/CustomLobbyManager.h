#pragma once

#include "core/Singleton.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"

#include <string>

struct Lobby_TableData;

// One arrangement of the lobby: a hero before a picture or a set, or an illustration. Whatever is put in
// takes out what does not go with it.
class CustomLobbyData {
public:
    // The group of the lobby's row that it was made from.
    const std::string& TableTid() const { return _tableTid; }
    const std::string& CharacterTid() const { return _characterTid; }
    const std::string& Illustration() const { return _illustration; }
    const std::string& Background2D() const { return _background2D; }
    const std::string& Background3D() const { return _background3D; }
    void SetTableTid(std::string tid) { _tableTid = std::move(tid); }
    void SetCharacterTid(std::string tid);
    void SetIllustration(std::string key);
    void SetBackground2D(std::string key);
    void SetBackground3D(std::string key);

    bool IsActive() const { return !_illustration.empty() || (!_characterTid.empty() && HasBackground()); }
    bool HasBackground() const { return !_background2D.empty() || !_background3D.empty(); }
    // All but the row.
    CustomLobbyData Clone() const;
    void ClearData() { *this = {}; }

    FIELDS(CustomLobbyData, _tableTid, _characterTid, _illustration, _background2D, _background3D)

private:
    std::string _tableTid;
    std::string _characterTid;
    std::string _illustration;
    std::string _background2D;
    std::string _background3D;
};

// The player's own arrangements of the lobby, in five slots that this device keeps for each account. Whatever
// shows one of them needs the lobby's scene.
class CustomLobbyManager final : public Singleton<CustomLobbyManager> {
public:
    static constexpr int MaxCount = 5;
    static constexpr int WorkingCopy = -1;  // the slot of the editor, which is never saved

    void LoadLobbyData();
    void SaveLobbyData() const { SaveLobbyData(_selectIndex); }
    void SaveLobbyData(int slot) const;
    void DeleteCustomLobbyData(int slot);

    // Both are saved at once.
    int SelectIndex() const { return _selectIndex; }
    void SetSelectIndex(int slot);
    bool IsRandomSelect() const { return _isRandomSelect; }
    void SetIsRandomSelect(bool isRandom);

    const OrderedMap<int, CustomLobbyData>& CustomLobbyDatas() const { return _customLobbyData; }
    // The last one that was shown, or none.
    const CustomLobbyData* CurrentLobbyData() const {
        return _currentLobbyData ? &*_currentLobbyData : nullptr;
    }
    std::string GetCurrentCharacter() const {
        return _currentLobbyData ? _currentLobbyData->CharacterTid() : "";
    }
    bool HasCustomLobby() const;
    // Whether there is more than one.
    bool GetSavedData() const;
    bool HasData(int slot) const { return _customLobbyData.Contains(slot); }
    std::string GetTableTid(int slot) const { return _customLobbyData.Get(slot).TableTid(); }
    std::string GetCharacterTid(int slot) const { return _customLobbyData.Get(slot).CharacterTid(); }
    CustomLobbyData& CustomLobbyDataCheck(int slot) { return _customLobbyData[slot]; }
    void CreatTempData(int slot) { _customLobbyData.Set(WorkingCopy, _customLobbyData.Get(slot).Clone()); }

    // Change a slot, or the selected one, and show the change.
    void ShowCharacter(int slot, const std::string& heroTid);
    void ShowBackground2D(int slot, const std::string& tableTid, const std::string& key);
    void ShowBackground3D(int slot, const std::string& tableTid, const std::string& key);
    void ShowIllustration(int slot, const std::string& tableTid, const std::string& key);
    void ActiveTableData(const Lobby_TableData& row);
    void ActiveCharacter(const std::string& heroTid) { ShowCharacter(_selectIndex, heroTid); }

    // What the lobby's scene begins with. An account without presets gets its first one.
    void ShowFirstPreset();
    // Selects and shows a slot. Another one, by chance, stands in for one that is empty.
    void ActiveLobbyData(int slot);
    void RefreshLobby() { ActiveLobbyData(_selectIndex); }
    void PreLobbyData() { ShowNeighbour(MaxCount - 1); }
    void NextLobbyData() { ShowNeighbour(1); }
    // Takes all but the hero out of the scene.
    void SetExitLobby();
    static void ActiveTalkBoxUI(const std::string& textTid, float seconds);

    Ref<Object> IllistrationObj;
    OPTIONAL_FIELDS(CustomLobbyManager, IllistrationObj)

private:
    void MakeDefaultPreset();
    std::optional<int> UsableSlot(int wanted) const;
    void ShowNeighbour(int step);

    OrderedMap<int, CustomLobbyData> _customLobbyData;
    std::optional<CustomLobbyData> _currentLobbyData;
    int _selectIndex = 0;
    bool _isRandomSelect = false;
};
