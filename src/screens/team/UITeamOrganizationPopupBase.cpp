/*
 * Loads a preset's team into a working copy, fills the list of heroes, and writes the copy back.
 * Open comes first, as it sets the preset and the team that marking, checking and saving read. The
 * list reports taps and new records through callbacks to virtual methods, where each page gives
 * its own answer. CheckSumitAble leaves its result in _isNoSumit, which RefusesHelper reads at the
 * submit.
 */
#include "screens/team/UITeamOrganizationPopupBase.h"

#include "core/Call.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "screens/team/TeamRules.h"
#include "state/Shorthands.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/OrganizationInfo.h"
#include "tables/PlainTables.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIToggleButtonBase.h"

using namespace shorthands;

namespace {

int MostHelperUses() { return Define("qn_helper_use_max_count").opt_01_int; }
// Stops at 0, as the tests for "none left" compare with 0: 3 allowed and 4 used gives 0, not -1.
int HelperUsesLeft() { return std::max(MostHelperUses() - Player().HelperInfo.UsedCount, 0); }

}  // namespace

void UITeamOrganizationPopupBase::OnCreated() {
    for (const auto& tab : _characterTabButton)
        tab->InitButton([this](int index) { OnClickCharacterTab(index); });
    _charList->UpdateCellDataCallback = [this](const auto& records) {
        UpdateCharacterCellUIState(records, true);
    };
    _charList->SetCharacterClickCallback([this](Hero hero) { CharacterClickCallback(hero); },
                                         [this](int, Hero hero) { CharacterClickCallback(hero); });
}

bool UITeamOrganizationPopupBase::Open(Preset preset) {
    const auto team = Player().OrganizationInfo.GetContentTeam(preset.content, preset.index);
    if (!team) return false;
    _preset = std::move(preset);
    // Copies the list of places but shares the heroes, so the preset keeps its places until Save.
    // It has to be set before the tab is chosen, because the pages mark their records against it.
    _team = *team;
    SetActive(true);
    _charList->SetContent(_preset.content);
    OnClickCharacterTab(OwnTab);
    return true;
}

void UITeamOrganizationPopupBase::OnCloseToUIInteractive() {
    // A page that is still active itself was only hidden along with its screen, so it doesn't
    // count as closed.
    if (!GetObject().ActiveSelf()) Call(CloseCallback);
}

void UITeamOrganizationPopupBase::Reset() {
    Close();
    _charList->ContentType = CharacterListContent::Team;
    _charList->StartOver();
}

void UITeamOrganizationPopupBase::OnClickCharacterTab(int index) {
    _tabIndex = index;
    for (const auto& tab : _characterTabButton) tab->SetOnOffImage(index);
    _charList->SetCellData(index == OwnTab ? CharacterListContent::Team : CharacterListContent::Helper,
                           [this] {
                               _charList->SetFilter();
                               _charList->SetEventCharacter(_preset.eventTid);
                           });
    _helperCountText->SetActive(index == HelperTab);
    _helperCountText->SetText(Format(ExtensionMethod::ToTableText("str_team_formation_tab_02"),
                                     HelperUsesLeft(), MostHelperUses()));
}

// Finds the member by Tid, then compares the helper's key. If the player's own A is in the team,
// the record of that A gives the member, a borrowed A gets IsSame and the refusing text, and B
// gets index -1 and no text.
UITeamOrganizationPopupBase::Hero UITeamOrganizationPopupBase::MarkMember(CharacterCellData& record) const {
    const auto members = _team.Heroes();
    const auto member = std::ranges::find(members, record.Tid, &SarnInfo::Tid);
    const bool isInTeam = member != members.end();
    const bool isItself = isInTeam && (*member)->HelperTargetKey == record.helperTargetKey;
    // Clears the marks of an earlier showing; the pages set Selected after this call.
    record.IsAlreadySet = record.Selected = false;
    record.IsSame = isInTeam && !isItself;
    record.IncludePartyIndex = isInTeam ? static_cast<int>(member - members.begin()) : -1;
    record.SelectText = isItself   ? "str_ui_team_character_formation_001"
                        : isInTeam ? "str_team_formation_deny_txt_01"
                                   : "";
    return isItself ? *member : nullptr;
}

UICharacterList::Records UITeamOrganizationPopupBase::Sorted(const UICharacterList::Records& records,
                                                             bool isHelper) const {
    return ExtensionMethod::ToSort(records, _charList->SortType, _preset.content, _charList->IsAsc, isHelper);
}

void UITeamOrganizationPopupBase::CheckSumitAble(const Hero& hero) {
    _isNoSumit = TeamRules::IsHelper(hero) &&
                 (HelperUsesLeft() == 0 ||
                  Player().HelperInfo.IsUsedHelper(hero->HelperTargetKey, hero->HelperSlotIndex));
    _sumitDimmedObj->SetActive(_isNoSumit);
}

bool UITeamOrganizationPopupBase::RefusesHelper() const {
    // The flag is that of the last CheckSumitAble, so a page has to call it whenever its choice
    // changes. When no uses are left, that reason goes before "this helper was used already".
    if (_isNoSumit)
        Toast(HelperUsesLeft() == 0 ? "str_team_formation_deny_txt_04" : "str_team_formation_deny_txt_03");
    return _isNoSumit;
}

void UITeamOrganizationPopupBase::PlayOrganizationSound(const std::string& tid) const {
    const auto* row = Tables().Formation_Sound_Table().TryGetData(ExtensionMethod::GetOrgnizationString(tid));
    if (!row) return;
    const bool meetsFriend = _team.HasSarn(row->previous_character_01);
    AudioManager::Instance()->PoolPlayAudio(meetsFriend ? row->formation_sound_02 : row->formation_sound_01);
}

void UITeamOrganizationPopupBase::Save() {
    OrganizationInfo& teams = Player().OrganizationInfo;
    // Needs the stored team as it was, so it comes before SetTeam replaces it. SetTeam gets a copy
    // of its own, which later changes to _team don't reach. The page closes when the save answers.
    _team.NoteWhoMadeWay(*teams.GetTeam(_preset.content, _preset.index));
    teams.SetTeam(_preset.content, _preset.index, std::make_shared<SarnTeamData>(_team));
    teams.SaveTeam(_preset.content, _preset.index, Guard(this, [this](JToken) { Close(); }));
}
