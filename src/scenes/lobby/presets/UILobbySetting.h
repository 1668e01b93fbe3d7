#pragma once

#include "tables/screens/Lobby_Table.h"
#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

class ExTMPUI;
class Image;
class UICharacterList;
class UILobbyTypeTab;
struct CharacterCellData;

struct LobbyPreviewCellData {
    const Lobby_TableData* Data = nullptr;
    std::function<void(int index)> OnClickSelect;
    bool IsSelect = false;
};

// A background or an illustration to choose. Its cover stays on until its stage is cleared.
class LobbyPreviewCell final : public RecordCell<LobbyPreviewCellData> {
public:
    void OnClickCell();
    void OnClickDimd();

    FIELDS(LobbyPreviewCell, _illust, _number, _dimd, _selectObj)
    OPERATIONS(LobbyPreviewCell, OnClickCell, OnClickDimd)

private:
    void ShowRecord(LobbyPreviewCellData& record) override;

    Ref<Image> _illust;
    Ref<ExTMPUI> _number;
    Ref<Object> _dimd;
    Ref<Object> _selectObj;
};

// The editor of one of the player's lobbies: a hero before a background, or an illustration. The lobby's
// scene behind it shows each choice at once, but nothing is kept until it is saved; without that, the lobby
// that was selected before comes back.
//
// Options: Index (the slot).
class UILobbySetting final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void Hide() override;
    void Close(bool needCached = true) override;
    // First the open drawer.
    void GoBack() override;

    void OnClickLeftTypeTab(int index);
    void OnClickSelectType(int index);
    void OnClickPreviewCell(int index);
    void OnclickCharacterBtn(const std::string& heroTid);
    void OnClickSave();
    void OnClickHideList();
    void OnClickHideAllUI();
    void OnClickShowUI();

    FIELDS(UILobbySetting, _scroll, _charList, _slotnumber, _leftObj, _rightObj, _closeDimd, _saveBTN,
           _showBtn, _illustTitleObj, _customObj, _selectTypeTabs, _selectCustomTabs)
    OPERATIONS(UILobbySetting, OnClickSave, OnClickHideList, OnClickHideAllUI, OnClickShowUI)

private:
    using Kind = Consts::LOBBY_INTERACTION_TYPE;
    static constexpr int Closed = -1;
    static constexpr int CustomTab = 0;
    static constexpr int IllustrationTab = 1;
    static constexpr int HeroTab = 0;

    void UpdateUI();
    void UpdateCustomBGUI();
    void UpdateLists(Kind kind);
    void UpdateCharacterCellUIState();
    void OpenTab(int index);
    // Their animators let the panels slide in whenever they are switched on.
    void PlayRightAnim(bool isOpen) { _rightObj->SetActive(isOpen); }
    void PlayLeftAnim(bool isOpen) { _leftObj->SetActive(isOpen); }
    void ShowHeroList(bool shown);
    // The id of the text that says what the choice lacks, or none.
    const char* WhatIsMissing() const;

    Ref<RecycleScroll> _scroll;
    Ref<UICharacterList> _charList;
    Ref<ExTMPUI> _slotnumber;
    Ref<Object> _leftObj;
    Ref<Object> _rightObj;
    Ref<Object> _closeDimd;
    Ref<Object> _saveBTN;
    Ref<Object> _showBtn;
    Ref<Object> _illustTitleObj;
    Ref<Object> _customObj;
    std::vector<Ref<UILobbyTypeTab>> _selectTypeTabs;
    std::vector<Ref<UILobbyTypeTab>> _selectCustomTabs;  // the hero, the background

    SharedList<LobbyPreviewCellData> _cellDatas;
    const Lobby_TableData* _data = nullptr;  // none: the default lobby
    std::string _selectedCharacter;
    Kind _currenttype = Kind::none;
    int _currentSlotIndex = 0;
    int _tabIndex = Closed;
    int _customIndex = Closed;
};
