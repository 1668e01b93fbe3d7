#pragma once

#include "ui/UIBase.h"

class ExTMPUI;
class Image;
class UILobbyTypeTab;

// One of the player's lobbies, with its picture and its hero.
class UILobbySettingSlot final : public Component {
public:
    void InitSlot(int index, std::function<void(int index)> pressed);
    void UpdateSlotUI();

    void OnClickSlot();
    // The last preset stays.
    void OnClickReset();

    FIELDS(UILobbySettingSlot, _slotNumber, _slotNonData, _characterImgObj, _slotBg, _charImg)
    OPERATIONS(UILobbySettingSlot, OnClickSlot, OnClickReset)

private:
    Ref<ExTMPUI> _slotNumber;
    Ref<Object> _slotNonData;
    Ref<Object> _characterImgObj;  // all that an empty slot lacks
    Ref<Image> _slotBg;
    Ref<Image> _charImg;

    int _slotIndex = 0;
    std::function<void(int)> _pressed;
};

// The player's five lobbies, of which each leads to its editor, and whether the game starts with one by
// chance.
class UILobbySettingPreview final : public UIBase {
public:
    void Show(const UIOptions&) override { UpdateUI(); }
    void Refresh() override;
    void Hide() override;

    void OnClickSetRandom();
    void OnClickSettingSlot(int index);

    FIELDS(UILobbySettingPreview, _conversion, _slots)
    OPERATIONS(UILobbySettingPreview, OnClickSetRandom)

private:
    void UpdateUI();

    Ref<UILobbyTypeTab> _conversion;
    std::vector<Ref<UILobbySettingSlot>> _slots;
    int _slotIndex = -1;  // whose editor is open
};
