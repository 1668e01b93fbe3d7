/*
 * Draws the node of a stage on a map together with its side stages, and opens a stage or plays its
 * story when tapped. InitData keeps the row, collects the side stages and then sets the parts in
 * an order that matters, because the final check reads what the earlier steps have set. Locked
 * nodes answer a tap with the stage that has to be cleared first. Progress is read from the
 * player's StageInfo and not stored in the cell.
 */
#include "screens/stage/maps/StageItemCell.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/info/UIStageInfo.h"
#include "screens/stage/maps/ChapterCell.h"
#include "state/Shorthands.h"
#include "state/progress/StageInfo.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using Consts::LEVEL_TYPE;
using ExtensionMethod::ToTableArgs;

namespace {

int NumberOnCard(const Stage_TableData& stage) {
    return Tables().Stage_Table().GetStageNumber(stage.theme_id, stage.level_difficulty, stage.level_type,
                                                 stage.tid);
}

bool IsOfAHero(const Stage_TableData& stage) {
    return stage.contents_type_id == Consts::CONTENTS_TYPE_ID::stage_character;
}

std::string LabelOnCard(const Stage_TableData& stage) {
    if (IsOfAHero(stage)) return GameInfoManager::GetStageName(stage.tid);
    const bool isStory = stage.level_type == LEVEL_TYPE::story;
    return ToTableArgs(isStory ? "str_story_main_number_default" : "str_stage_main_number_default",
                       {NumberOnCard(stage)});
}

void OpenStageOfCard(const Stage_TableData& stage) {
    UIManager::Instance()->Show<UIStageInfo>({{UIOption::Tid, stage.tid}});
}

}  // namespace

void SubStageItem::InitData(const Stage_TableData& stage, int mainStageNo) {
    _data = &stage;
    // Kept for the alert, which names the main stage along with the side stage.
    _mainstageno = mainStageNo;
    // A side stage shows a single star, that of its first mission.
    _star->SetEnabled(ItemAt(StageRules::StarsOf(stage), 0) == 1);
    _name->SetText(ToTableArgs("str_stage_sub_number_default", {stage.extra_id}));
}

void SubStageItem::SetSubStageDimd(bool isOn) { _dimd->SetActive(isOn); }

void SubStageItem::PlayAnimation() {
    _animator->Rebind();
    _animator->SetEnabled(true);
}

void SubStageItem::OnClickStage() { OpenStageOfCard(*_data); }

void SubStageItem::OnClickDimdStage() {
    // A tap on the locked side stage 3 asks for side stage 2 of the same main stage.
    ShowClearFirstAlert(ToTableArgs("str_stage_main_number_default", {_mainstageno}) + " " +
                        ToTableArgs("str_stage_sub_number_default", {_data->extra_id - 1}));
}

void StageItemCell::InitData(const Stage_TableData& stage, std::function<void()> storyClearCallback) {
    _data = &stage;
    _storyClearCallback = std::move(storyClearCallback);
    _subDatas = Tables().Stage_Table().GetSubStages(
        stage.theme_id, stage.stage_id, Consts::CONTENTS_TYPE_ID::stage_sub, stage.level_difficulty);
    // A hero's stage shows no side stages, so the ones just found are dropped and do not count
    // towards completion either.
    if (IsOfAHero(stage)) _subDatas.clear();
    // A node starts out dimmed, and whoever fills the map has to lift this from the stages that
    // are open.
    EnableDimd(true);
    ExtensionMethod::SetSprite(*_mStageImg, stage.stage_bg);
    _index->SetText(LabelOnCard(stage));

    const std::vector<int> taken = StageRules::StarsOf(stage);
    // Stars light by place and not by number: 1, 0, 1 lights the first and the third.
    for (int place = 0; const auto& star : _stars) star->SetEnabled(ItemAt(taken, place++) == 1);
    SetBossIcon();
    SetSubStages();
    CheckThisStageAllClear();
}

void StageItemCell::EnableDimd(bool isOn) { _dimd->SetActive(isOn); }

void StageItemCell::SetBossIcon() {
    const bool isStory = _data->level_type == LEVEL_TYPE::story;
    _starObj->SetActive(!isStory && !_data->stage_mission.empty());
    _boss->SetActive(isStory || _data->level_type == LEVEL_TYPE::boss);
    ExtensionMethod::SetSprite(*_boss, isStory ? "UI_StageNode_Story" : "UI_StageNode_Boss");
    // The icon of a hero's stage replaces what was just chosen, so this has to stay after the
    // general case.
    if (!IsOfAHero(*_data)) return;
    _boss->SetActive(true);
    ExtensionMethod::SetSprite(*_boss, _data->stage_boss_icon);
}

// Each side stage opens with the one before.
void StageItemCell::SetSubStages() {
    const StageInfo& progress = Player().StageInfo;
    // Side stages appear once the main stage is cleared, and no more of them than the layout has
    // places for.
    const std::size_t count = progress.IsClear(_data->tid) ? std::min(_subDatas.size(), _subStage.size()) : 0;
    ShowFirst(_subStage, static_cast<int>(count));
    for (std::size_t i = 0; i < count; ++i) {
        _subStage[i]->InitData(*_subDatas[i], NumberOnCard(*_data));
        // The first is open from the start. With the first cleared and the second not, the third
        // is still dimmed.
        _subStage[i]->SetSubStageDimd(i > 0 && !progress.IsClear(_subDatas[i - 1]->tid));
        _subStage[i]->PlayAnimation();
    }
}

bool StageItemCell::CheckIsComplete(const std::string& stageTid) {
    // Both are asked for, the clear and the full stars.
    return Player().StageInfo.IsClear(stageTid) && Player().StageInfo.IsMaxStar(stageTid);
}

bool StageItemCell::CheckIsMaxStars() const {
    return CheckIsComplete(_data->tid) &&
           std::ranges::all_of(_subDatas, [](const auto* side) { return CheckIsComplete(side->tid); });
}

void StageItemCell::CheckThisStageAllClear() {
    // A node without side stages or visible stars is complete once cleared; otherwise it and its
    // side stages need full stars. The look at _starObj means that SetBossIcon has to run first.
    const bool hasNoStars = _subDatas.empty() && !_starObj->ActiveSelf();
    _complete->SetActive(hasNoStars ? Player().StageInfo.IsClear(_data->tid) : CheckIsMaxStars());
}

void StageItemCell::OnClickStage() {
    if (_data->level_type == LEVEL_TYPE::story)
        PlayStory();
    else
        OpenStageOfCard(*_data);
}

void StageItemCell::PlayStory() {
    StageRules::WatchStory(*_data, Guard(this, [this] {
        // The node's own mark is brought up to date before the map hears that the story is
        // cleared.
        CheckThisStageAllClear();
        Call(_storyClearCallback);
    }));
}

void StageItemCell::OnClickDimdStage() {
    // The first stage of a row has none before it, so its message comes from the lock id instead.
    const auto* before = Tables().Stage_Table().GetPrevStageData(
        _data->theme_id, _data->stage_id, _data->contents_type_id, _data->level_difficulty);
    if (before)
        ShowClearFirstAlert("[" + LabelOnCard(*before) + "]");
    else
        Toast(Player().StageLockMessage(_data->lock_tid));
}
