/*
 * Edits one lobby slot as a draft held in _data, _selectedCharacter and _currenttype. UpdateUI
 * loads the draft from CustomLobbyManager, clicks on tabs, preview cells and heroes change it, and
 * UpdateCustomBGUI passes it on to the LobbyController scene. OnClickSave asks WhatIsMissing first
 * and then writes the draft back. A tab click fills the drawer through OpenTab, OnClickSelectType
 * and UpdateLists, whose records carry the callback that leads to OnClickPreviewCell.
 */
#include "scenes/lobby/presets/UILobbySetting.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "scenes/lobby/presets/UILobbyTypeTab.h"
#include "screens/team/UICharacterList.h"
#include "state/Shorthands.h"
#include "state/heroes/SarnInfo.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// Counts index down to find the tab: with 1 the first tab sees 1 and goes off, the second sees 0
// and goes on. Closed (-1) never meets 0, so it turns all of them off.
void TurnOnOnly(const std::vector<Ref<UILobbyTypeTab>>& tabs, int index) {
    for (const auto& tab : tabs) tab->Set(index-- == 0);
}

}  // namespace

void LobbyPreviewCell::ShowRecord(LobbyPreviewCellData& record) {
    const Lobby_TableData& row = *record.Data;
    _selectObj->SetActive(record.IsSelect);
    ExtensionMethod::SetSprite(*_illust, row.lobby_preview_img);
    _number->SetText(ToText(DataIndex()));
    // A row counts as lockable only if it opens by "clear" and its stage exists in the table. With
    // an unknown stage the cover stays off.
    const bool hasLock = row.lobby_open_type == "clear" && Tables().Stage_Table().TryGetData(row.lobby_open);
    _dimd->SetActive(hasLock && !Tables().Lobby_Table().IsLobbyItemOpend(row));
}

void LobbyPreviewCell::OnClickCell() {
    if (const auto record = Record()) Call(record->OnClickSelect, DataIndex());
}

void LobbyPreviewCell::OnClickDimd() {
    if (const auto record = Record()) Toast(record->Data->lock_massage);
}

void UILobbySetting::Init() {
    UIBase::Init();
    _scroll->Init();
    for (const auto& cell : _scroll->GetCellToList<LobbyPreviewCell>()) cell->SetCellDatas(_cellDatas);
    _charList->UpdateCellDataCallback = [this](const auto&) { UpdateCharacterCellUIState(); };
    _charList->SetCharacterClickCallback([this](const auto& hero) { OnclickCharacterBtn(hero->Tid); });
    // Both groups count from 0, so the order of the tabs in the lists must match CustomTab,
    // IllustrationTab and HeroTab.
    for (int index = 0; const auto& tab : _selectTypeTabs)
        tab->InitTab(index++, [this](int at) { OnClickLeftTypeTab(at); });
    for (int index = 0; const auto& tab : _selectCustomTabs)
        tab->InitTab(index++, [this](int at) { OnClickSelectType(at); });
}

void UILobbySetting::Show(const UIOptions& options) {
    // Without an Index option the slot of the last visit is kept.
    _currentSlotIndex = options.Get(UIOption::Index).Get(_currentSlotIndex);
    _charList->StartOver();
    OnClickShowUI();
    UpdateUI();
}

// What was chosen stays until it is saved or given up.
void UILobbySetting::Refresh() {
    // UpdateUI is left out on purpose of the draft: it reads the presets again and would overwrite
    // an unsaved choice.
    UIBase::Refresh();
    _charList->SetCellData(CharacterListContent::NONE);
    _scroll->UpdateAllActivedCellData();
    UpdateCustomBGUI();
}

void UILobbySetting::Hide() {
    if (LobbyController* scene = LobbyController::Instance()) scene->IllistrationObjOnOff(false);
    UIBase::Hide();
}

// Only saving selects another slot. What lies below may be a hero's page, which wants no lobby behind it.
void UILobbySetting::Close(bool needCached) {
    CustomLobbyManager& presets = *CustomLobbyManager::Instance();
    presets.RefreshLobby();
    presets.SetExitLobby();
    UIBase::Close(needCached);
}

// With the drawer open the first step back merely closes it, and the next one leaves the editor.
void UILobbySetting::GoBack() { _tabIndex == Closed ? UIBase::GoBack() : OnClickHideList(); }

void UILobbySetting::UpdateUI() {
    const CustomLobbyManager& presets = *CustomLobbyManager::Instance();
    _slotnumber->SetText(ExtensionMethod::ToTableArgs("str_ui_lobby_slot", {_currentSlotIndex + 1}));
    _data = Tables().Lobby_Table().GetData(presets.GetTableTid(_currentSlotIndex));
    _currenttype = _data ? _data->lobby_interaction_type : Kind::none;
    _selectedCharacter = _data ? presets.GetCharacterTid(_currentSlotIndex) : "";
    _charList->SetCellData(CharacterListContent::NONE);
    // Closing first also resets _tabIndex. Otherwise OnClickLeftTypeTab could take CustomTab for
    // the open tab and return, and an empty slot would not start with its hero list.
    OpenTab(Closed);
    if (!_data) OnClickLeftTypeTab(CustomTab);
    UpdateCustomBGUI();
}

void UILobbySetting::UpdateCustomBGUI() {
    // An illustration stands without a hero. The id is cleared before the list is marked, so no
    // hero stays selected there.
    if (_data && _data->lobby_interaction_type == Kind::illust) _selectedCharacter.clear();
    UpdateCharacterCellUIState();
    LobbyController* scene = LobbyController::Instance();
    const Lobby_TableData* row = _data ? _data : Tables().Lobby_Table().GetDefaultLobbyData();
    if (!scene || !row) return;
    // Gives the image key to the one setter whose type matches the row; the others get an empty
    // string. A row of type "lprefab" thus reaches SetBackground3D alone.
    const auto keyIf = [row](std::string_view type) {
        return row->lobby_bg_type == type ? row->lobby_img : "";
    };
    scene->SetBackground2D(keyIf("image"));
    scene->SetBackground3D(keyIf("lprefab"));
    scene->SetIllustOptionLobby(keyIf("mprefab"));
    scene->LobbyOptionSwitch(true);
    scene->SetCharacter(_selectedCharacter, false);
}

void UILobbySetting::UpdateCharacterCellUIState() {
    // The marks live in the records, so the list is handed its own records again once they have
    // changed.
    for (const auto& record : _charList->Shown()) record->Selected = record->Tid == _selectedCharacter;
    _charList->ShowRecords(_charList->Shown(), Consts::CharacterSortType::Tid);
}

void UILobbySetting::OpenTab(int index) {
    _tabIndex = index;
    // Forgets the inner tab, so that OnClickSelectType does not return early. Going from the
    // heroes to the illustrations and back would otherwise leave the preview scroll in place of
    // the hero list.
    _customIndex = Closed;
    TurnOnOnly(_selectTypeTabs, index);
    PlayRightAnim(index != Closed);
    for (const Ref<Object>& part : {_closeDimd, _saveBTN}) part->SetActive(index != Closed);
    _illustTitleObj->SetActive(index == IllustrationTab);
    _customObj->SetActive(index != IllustrationTab);
}

void UILobbySetting::OnClickLeftTypeTab(int index) {
    if (index == _tabIndex) return;
    // Read before OpenTab overwrites _tabIndex. Coming from the custom tab, the draft's type
    // becomes illust; opening the drawer straight on the illustrations keeps the loaded type, so
    // that just looking does not change what WhatIsMissing asks for.
    const bool wasOpen = _tabIndex != Closed;
    OpenTab(index);
    if (index == CustomTab) OnClickSelectType(HeroTab);
    if (index != IllustrationTab) return;
    if (wasOpen) _currenttype = Kind::illust;
    ShowHeroList(false);
    UpdateLists(Kind::illust);
}

void UILobbySetting::OnClickSelectType(int index) {
    // Stores the new tab and compares the old one in a single step; a second click on the same tab
    // changes nothing.
    if (std::exchange(_customIndex, index) == index) return;
    TurnOnOnly(_selectCustomTabs, index);
    _currenttype = index == HeroTab ? Kind::character : Kind::bg;
    ShowHeroList(index == HeroTab);
    if (index != HeroTab) UpdateLists(Kind::bg);
}

void UILobbySetting::ShowHeroList(bool shown) {
    _charList->SetActive(shown);
    _scroll->SetActive(!shown);
}

void UILobbySetting::UpdateLists(Kind kind) {
    const Lobby_TableData* usual = Tables().Lobby_Table().GetDefaultLobbyData();
    const Lobby_TableData* chosen = _data ? _data : usual;
    auto rows = Tables().Lobby_Table().GetLobbyDataList(kind);
    // The default lobby leads the backgrounds, which makes it cell 0. The rows were copied by
    // auto, so the table's own list is not touched.
    if (kind == Kind::bg && usual) rows.insert(rows.begin(), usual);
    _cellDatas.clear();
    for (const Lobby_TableData* row : rows)
        _cellDatas.push_back(std::make_shared<LobbyPreviewCellData>(
            LobbyPreviewCellData{.Data = row,
                                 .OnClickSelect = [this](int index) { OnClickPreviewCell(index); },
                                 .IsSelect = chosen && chosen->group_id == row->group_id}));
    _scroll->ActivateCells(static_cast<int>(_cellDatas.size()));
    _scroll->FocusLine(0);
}

void UILobbySetting::OnClickPreviewCell(int index) {
    // The index must belong to the list filled last by UpdateLists; at() throws for one beyond it.
    _data = _cellDatas.at(index)->Data;
    _currenttype = _data->lobby_interaction_type;
    for (const auto& record : _cellDatas) record->IsSelect = record->Data == _data;
    _scroll->UpdateAllActivedCellData();
    UpdateCustomBGUI();
}

void UILobbySetting::OnclickCharacterBtn(const std::string& heroTid) {
    _selectedCharacter = heroTid;
    // An illustration in the draft has to go, or UpdateCustomBGUI would clear the hero that was
    // just chosen. With _data null the hero stands before the default lobby, while a chosen
    // background or the default row stays.
    if (_data && _data->lobby_interaction_type != Kind::bg &&
        _data->lobby_interaction_type != Kind::defaultlobby)
        _data = nullptr;
    // Marks the draft as one that may take the default background, so a hero alone is enough to
    // save.
    _currenttype = Kind::bg;
    UpdateCustomBGUI();
}

// Judges the draft by _currenttype. For bg and defaultlobby a hero is required and the default row
// may stand in for a missing one. For character both a hero and a row are required. The remaining
// types need a row, and a hero too unless that row is an illustration. For example, a hero with no
// row passes as bg if a default exists, but gives str_lobby_save_deny_02 as character.
const char* UILobbySetting::WhatIsMissing() const {
    const bool takesDefault = _currenttype == Kind::bg || _currenttype == Kind::defaultlobby;
    if (!takesDefault && _currenttype != Kind::character) {
        if (!_data) return "str_lobby_save_deny_03";
        // A background that was chosen on the other tab is no lobby without a hero.
        const bool isComplete = _data->lobby_interaction_type == Kind::illust || !_selectedCharacter.empty();
        return isComplete ? nullptr : "str_lobby_save_deny_03";
    }
    if (_selectedCharacter.empty()) return "str_lobby_save_deny_01";
    return _data || (takesDefault && Tables().Lobby_Table().GetDefaultLobbyData()) ? nullptr
                                                                                   : "str_lobby_save_deny_02";
}

void UILobbySetting::OnClickSave() {
    if (const char* missing = WhatIsMissing()) return Toast(missing);
    CustomLobbyManager& presets = *CustomLobbyManager::Instance();
    // The two calls that follow take no slot, so the slot is named first.
    presets.SetSelectIndex(_currentSlotIndex);
    // The default row is not null here: WhatIsMissing lets a draft without a row pass only if that
    // row exists.
    presets.ActiveTableData(_data ? *_data : *Tables().Lobby_Table().GetDefaultLobbyData());
    presets.ActiveCharacter(_selectedCharacter);
    presets.SaveLobbyData();
    Toast(Format(ExtensionMethod::ToTableText("str_lobby_save_complete"), _currentSlotIndex + 1));
    OnClickHideList();  // otherwise the way back would only do that
    UIManager::Instance()->GoBack();
}

// Closing the drawer leaves the draft as it is.
void UILobbySetting::OnClickHideList() { OpenTab(Closed); }

// Leaves just the button that brings the left panel back. The drawer stays closed after
// OnClickShowUI, since that does not reopen a tab.
void UILobbySetting::OnClickHideAllUI() {
    OpenTab(Closed);
    PlayLeftAnim(false);
    _showBtn->SetActive(true);
}

void UILobbySetting::OnClickShowUI() {
    PlayLeftAnim(true);
    _showBtn->SetActive(false);
}
