/*
 * Shows the team that will play a stage and lets the player switch between presets. `Show` stores
 * the stage, then `ShowLastTeam` takes either the story's team or the last used preset, and both
 * ways end in `Select`, which draws the team and makes it the player's selected one. A click on a
 * tab also saves the preset and tells `PresetChanged`. The drawing methods read `_stageData`
 * unchecked, so `Show` has to come first.
 */
#include "screens/team/UIContentTeam.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "screens/team/TeamRules.h"
#include "screens/team/UITeam.h"
#include "screens/team/UITeamSlotTabs.h"
#include "state/Shorthands.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/ranking/BossInfo.h"
#include "ui/UIManager.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/panels/UIStageBuff.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIContentTeam::Show(const Stage_TableData& stage) {
    // Only the address is kept, and it is also the key of `_storyTeams`, so the stage must outlive
    // its use here.
    _stageData = &stage;
    Player().OrganizationInfo.SetUpLastSelectPreset();
    ShowLastTeam();
    _needPowerTMP->SetActive(stage.need_team_power != 0);
    _needPowerTMP->SetText(Format(ExtensionMethod::ToTableText("str_ui_content_dungeon_condition_power_01"),
                                  stage.need_team_power));
}

// No preset can take the place of a story's team.
void UIContentTeam::ShowLastTeam() {
    const auto content = _stageData->contents_type_id;
    _index = Player().OrganizationInfo.GetPresetIndex(content);
    if (_stageData->IsStroy())
        SetupStory();
    else
        UpdateTeam(content, _index);
    _uiTeamSlotTabs->SetCount(OrganizationInfo::GetContentTeamCount(content));
    _uiTeamSlotTabs->Init(_useSelectSlot && !_stageData->IsStroy(), _index,
                          [this](int index) { UpdateSlotData(index); });
}

// Presets count from 0 but are labelled from 1: index 0 reads as team 1.
void UIContentTeam::UpdateTeam(Consts::CONTENTS_TYPE_ID content, int index) {
    _index = index;
    _teamNumberTMP->SetText(Format(ExtensionMethod::ToTableText("str_ui_line_team"), index + 1));
    Select(Player().OrganizationInfo.GetTeam(content, index));
}

void UIContentTeam::SetupStory() {
    // A reference into the map, so a team made below is kept. It is built once for each stage, and
    // later visits get the same object back.
    auto& team = _storyTeams[_stageData];
    if (!team) {
        team = std::make_shared<SarnTeamData>();
        team->TeamType = PlayType::Swarp;
        team->SetStoryTeam(_stageData->stage_team_apply, true);
    }
    _teamNumberTMP->SetText(ExtensionMethod::ToTableText("str_ui_team_story"));
    Select(team);
}

// `team` may be null: the slots are then drawn empty, and an empty team stands in so that
// `_shownTeam` can be dereferenced. Both drawing calls must come before the move, which leaves
// `team` null.
void UIContentTeam::Select(std::shared_ptr<SarnTeamData> team) {
    UpdateSlot(team.get());
    SetEventBonusUI(team.get());
    _shownTeam = team ? std::move(team) : std::make_shared<SarnTeamData>();
    Player().OrganizationInfo.SelectedTeam = _shownTeam;
    TeamRules::ShowPower(*_powerTMP, *_shownTeam, _stageData);
    UpdateBuffData();
}

// `_shownTeam` is set only once a stage was shown, so this check also covers `_stageData`. The
// selected team is shared by the whole player state and is therefore set again here.
void UIContentTeam::Choose() {
    if (!_shownTeam) return;
    Player().OrganizationInfo.SelectedTeam = _shownTeam;
    Player().OrganizationInfo.SetLastPreset(_stageData->contents_type_id, _index);
}

// `Choose` saves the team and index that `UpdateTeam` has just set, and listeners are told only
// after that.
void UIContentTeam::UpdateSlotData(int index) {
    UpdateTeam(_stageData->contents_type_id, index);
    Choose();
    Call(PresetChanged);
}

void UIContentTeam::UpdateSlot(const SarnTeamData* team) {
    const auto content = _stageData->contents_type_id;
    for (int place = 0; const auto& slot : _slots) {
        // `place` moves on only while there is a team and a place left in it, so a null team or a
        // slot beyond `SlotCount` gives an empty slot.
        const auto hero = team && place < TeamRules::SlotCount ? team->SarnInfos[place++] : nullptr;
        if (!hero) {
            slot->SetupTeam("", 0, {.content = content});
            continue;
        }
        slot->SetupTeam(hero->Tid, hero->TotalLevel(),
                        {.content = content,
                         .isStory = hero->CharacterUseType == CHARACTER_USE_TYPE::Story,
                         .used = Player().TotalInfo.HasFought(hero->Tid),
                         .isHelper = TeamRules::IsHelper(hero)});
    }
}

// The panel is optional. For `event_main` it stays hidden even if the stage has buffs.
void UIContentTeam::UpdateBuffData() {
    if (!_stageBuff) return;
    const bool hasBuffs = !_stageData->stage_buff.empty() &&
                          _stageData->contents_type_id != Consts::CONTENTS_TYPE_ID::event_main;
    _stageBuff->SetActive(hasBuffs);
    if (hasBuffs) _stageBuff->SetTeamDataBuffCells(_stageData->stage_buff);
}

void UIContentTeam::SetEventBonusUI(const SarnTeamData* team) {
    if (!_eventbonusObj || !_bonuspercentTMP) return;
    _eventbonusObj->SetActive(_stageData->contents_type_id == Consts::CONTENTS_TYPE_ID::event_main);
    _bonuspercentTMP->SetText(TeamRules::EventBonusText(TeamRules::EventOf(_stageData), team));
}

void UIContentTeam::TeamSlotClear() {
    for (const auto& slot : _slots) slot->Empty();
}

// The shown team is saved before the team screen opens on the same stage and index. When that
// closes, `ShowLastTeam` reads the preset index anew, so a preset changed there shows up here.
void UIContentTeam::OnClickShowUITeam() {
    if (!_stageData) return;
    if (ScreenInSight("UIStageInfoPopup")) return Toast("str_ui_formation_ban_06");
    Choose();
    const std::function<void()> closed = Guard(this, [this] { ShowLastTeam(); });
    UIManager::Instance()->Show<UITeam>(
        {{UIOption::Tid, _stageData->tid}, {UIOption::Index, _index}, {UIOption::Callback, closed}});
}
