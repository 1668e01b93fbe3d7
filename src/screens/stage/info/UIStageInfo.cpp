/*
 * Fills a full screen about one stage and starts an entry or a sweep from it. Show looks the row
 * up by its id and keeps it in _data, which the other methods read without a check, so nothing
 * here may run before a Show that found its row. Show and Refresh both go through UpdateData,
 * which redraws the parts one after another. The buttons first let the team panel make its choice
 * and then hand over to StageEntry.
 */
#include "screens/stage/info/UIStageInfo.h"

#include "core/text/TextHelpers.h"
#include "screens/stage/info/StageEntry.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/info/UICombatButton.h"
#include "screens/stage/info/UIConditionItem.h"
#include "screens/stage/info/UIFoodButton.h"
#include "screens/stage/info/UIStageRewardInfo.h"
#include "screens/stage/maps/UIStarReward.h"
#include "screens/team/UIContentTeam.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Mission_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Content_Table.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/helpers/Copies.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIStageInfo::Init() {
    UIBase::Init();
    _uiStageRewardInfo->init();
    // A change of preset redraws just the sweep button and its dimmed cover, not the whole screen.
    // The callback reads _data, so it may fire only once Show has set it.
    _uiContentTeam->PresetChanged = [this] { SetSweepButtonUI(); };
}

void UIStageInfo::Show(const UIOptions& options) {
    _data = Tables().Stage_Table().TryGetData(options.Get(UIOption::Tid).Get<std::string>());
    // An unknown id closes the screen before UpdateData would dereference the null row.
    if (!_data) return Close(true);
    _onEnterStage = options.Get(UIOption::Callback).Get<std::function<void()>>();
    UpdateData();
    // A stage without a cost type passes an empty list, not a list that holds one empty string.
    SetTicket(_data->need_cost_type.empty() ? std::vector<std::string>()
                                            : std::vector{_data->need_cost_type});
}

void UIStageInfo::Refresh() {
    UIBase::Refresh();
    UpdateData();
}

void UIStageInfo::UpdateData() {
    _stageNameTMP->SetText(GameInfoManager::GetStageName(_data->tid));
    _needLevelTxt->SetActive(StageRules::FamilyOf(*_data) != StageFamily::Road);
    ExtensionMethod::ToTableText(*_needLevelTxt, "str_ui_content_dungeon_condition_power_01",
                                 {_data->need_team_power});
    _useHelperGoodsTMP->SetText(ToText(Player().UseHelperNeedGold));
    ShowMissions(_conditions, *_data, StageRules::StarsOf(*_data));
    _uiStar->Show(StageRules::StarsOf(*_data));
    // The stars need at least two missions, while the heading below needs just a non-empty
    // stage_mission. With a mission count of 1 the star row stays hidden.
    _uiStar->SetActive(Tables().Stage_Mission_Table().GetMissionCount(_data->tid) > 1);
    _missionHeading->SetActive(!_data->stage_mission.empty());
    SetMonsterInfo();
    _uiContentTeam->Show(*_data);
    _uiStageRewardInfo->Show(*_data);
    _foodButton->Show(_data->contents_type_id);
    _uiCombatButton->Init(_data->tid);
    SetSweepButtonUI();
    UpdateStageTip();
}

void UIStageInfo::SetMonsterInfo() {
    const auto enemies = Tables().Stage_Table().GetEnemyTidList(_data->tid);
    // The loop indexes _monsterSlotList up to the number of enemies, so the copies have to be
    // there first.
    ShowCopies(_monsterSlotList, *_monsterItem, enemies.size());
    for (std::size_t i = 0; i < enemies.size(); ++i) _monsterSlotList[i]->SetupMonster(enemies[i], "", false);
}

void UIStageInfo::SetSweepButtonUI() {
    // A stage_clearing of 1 takes the sweep away even where the rules of the content allow it.
    const bool isOffered = StageRules::Of(*_data).canSweep && _data->stage_clearing != 1;
    _sweepButton->SetActive(isOffered);
    // The cover lies over the button when SweepRefusal gives a reason, and goes away with the
    // button when no sweep is offered.
    _sweepDimmed->SetActive(isOffered && !StageEntry::SweepRefusal(*_data).empty());
}

void UIStageInfo::UpdateStageTip() {
    using enum StageFamily;
    const StageFamily family = StageRules::FamilyOf(*_data);
    // The second chapter has a tip of its own; dungeons of one kind share that of the first.
    const auto& contents = Tables().Content_Table().GetDataByTypeID(_data->contents_type_id);
    // With a theme_id of 2, the first row of chapter 2 that has a text wins. If there is none, the
    // first row of the kind is used, and the tip is hidden when that has no text either.
    const auto own = std::ranges::find_if(contents, [this](const auto* row) {
        return row->content_chapter_id == _data->theme_id && !row->str_desc_content_stage.empty();
    });
    const auto* content = own != contents.end() ? *own : ItemAt(contents, 0);
    const bool hasTip = content && family != Road && !content->str_desc_content_stage.empty();
    _stageTipTMP->SetActive(hasTip);
    if (hasTip) ExtensionMethod::ToTableText(*_stageTipTMP, content->str_desc_content_stage);
}

void UIStageInfo::OnClickEnterStage() {
    _uiContentTeam->Choose();
    // Ranked stages leave here, so they neither ask about the helper nor pass on _onEnterStage.
    if (StageRules::FamilyOf(*_data) == StageFamily::Ranked) return StageEntry::EnterRanked(*_data);
    const auto enter = [this] { StageEntry::Enter(*_data, _onEnterStage); };
    // The question comes up only with a helper in the team. If the alert is already open, another
    // press enters at once.
    if (!StageEntry::HasHelper() || _uiUseHelperAlert->ActiveSelf()) return enter();
    _uiUseHelperAlert->Show(Consts::PopupButtonType::OK_CANCEL,
                            ExtensionMethod::ToTableText("str_team_formation_battle_msg_01"), true, {},
                            enter);
}

void UIStageInfo::OnClickSweep() {
    _uiContentTeam->Choose();
    StageEntry::OfferSweep(*_data);
}

// The dimmed button takes the same path, so a refused sweep is left for OfferSweep to deal with.
void UIStageInfo::OnClickSweepDimd() { OnClickSweep(); }
