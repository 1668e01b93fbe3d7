/*
 * Fills a pop-up about a stage from a row that the caller passes in ready, not from an id. The row
 * is used during Show and not kept, so another stage needs another Show. The missions and the boss
 * picture share one role: at most one of them is visible.
 */
#include "screens/stage/info/UIStageInfoPopup.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "screens/stage/info/UIStageButtons.h"
#include "screens/stage/info/UIStageEnemyInfo.h"
#include "screens/stage/info/UIStageRewardInfo.h"
#include "screens/stage/info/UIStageStarList.h"
#include "screens/team/UIContentTeam.h"
#include "state/helpers/ContentHelpers.h"
#include "tables/battle/Stage_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

void UIStageInfoPopup::Init() {
    UIBase::Init();
    _uiStageRewardInfo->init();
}

void UIStageInfoPopup::Show(const UIOptions& options) {
    const auto* stage = options.Get(UIOption::Data).Get<const Stage_TableData*>();
    if (!stage) return Close(true);

    const bool hasMissions = !stage->stage_mission.empty();
    _uiStageStarList->SetActive(hasMissions);
    _uiStageStarList->Show(*stage);
    // The picture stands in when there are no missions and the stage names an icon. The sprite is
    // then set only if the picture is shown, so an empty name is never looked up.
    _stageImg->SetActive(!hasMissions && !stage->stage_boss_icon.empty());
    if (_stageImg->ActiveSelf()) ExtensionMethod::SetSprite(*_stageImg, stage->stage_boss_icon);

    ShowTitle(*stage);
    _uiStageEnemyInfo->Show(*stage);
    _uiContentTeam->Show(*stage);
    _uiStageRewardInfo->Show(*stage);
    _uiStageButtons->Show(*stage, true, false);
}

void UIStageInfoPopup::ShowTitle(const Stage_TableData& stage) {
    using namespace ExtensionMethod;
    const bool isSub = stage.contents_type_id == Consts::CONTENTS_TYPE_ID::stage_sub;
    const bool isInChapter = isSub || stage.contents_type_id == Consts::CONTENTS_TYPE_ID::stage_main;
    _difficultyTmp->SetActive(isInChapter);
    // Outside the main and side stages the number label takes the stage's own text, and the
    // difficulty stays hidden.
    if (!isInChapter) return ToTableText(*_stageNumberTmp, stage.str_stage, {stage.stage_id});

    // A side stage with an extra_id of 2 gets "Sub 2" after the text made from its chapter and
    // stage number; a main stage gets nothing more.
    _stageNumberTmp->SetText(ToTableArgs("str_ui_stage_value_default", {stage.theme_id, stage.stage_id}) +
                             (isSub ? "Sub " + ToText(stage.extra_id) : ""));
    ToTableText(*_difficultyTmp, ToStringTid(stage.level_difficulty));
}

void UIStageInfoPopup::OnClickInfosClose() {
    _uiStageStarList->CloseInfoPopup();
    _uiStageEnemyInfo->CloseInfoPopup();
}
