/*
 * Draws the card of a chapter and opens its map, or tells the player what to clear first.
 * SetChapterCellData has to come before the clicks, since they take the chapter from the row it
 * keeps. ShowClearFirstAlert also serves other cells that are locked behind an earlier stage.
 */
#include "screens/stage/maps/ChapterCell.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "screens/stage/maps/UIStage.h"
#include "state/Shorthands.h"
#include "state/progress/StageInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Content_Table.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

void ChapterItem::InitData(const Content_TableData& chapter) {
    _chpaternoTitle->SetText(ToText(chapter.content_chapter_id));
    ExtensionMethod::ToTableText(*_title, chapter.str);
    ExtensionMethod::SetSprite(*_image, chapter.content_bg_icon);
    SetGauge(chapter.content_chapter_id);
}

void ChapterItem::SetGauge(int chapterNo) {
    const int total = Player().GetAllRewardStarCount(chapterNo);
    const int got = Player().GetRewardStarCount(chapterNo);
    _gauge->SetMax(static_cast<float>(total));
    _gauge->SetValue(static_cast<float>(got));
    _maxCount->SetText(ToText(total));
    _getCount->SetText(ToText(got));
    // The mark needs at least one star to win, so a chapter with 0 of 0 does not count as
    // finished.
    _checkObj->SetActive(total > 0 && got == total);
}

void ChapterCell::SetChapterCellData(const Content_TableData& chapter) {
    _data = &chapter;
    // The first chapter gets an empty id for its lock. The id is set before ContentStateUpdate,
    // which works out the state of the lock.
    _uiContentLock->TID = ChapterNo() > 1 ? chapter.str_error_guide : "";
    _uiContentLock->ContentStateUpdate();
    // The red dots count from 0, so chapter 3 asks for number 2.
    _uiReddot->UpdateRedDot("reddot_story_chapter", ChapterNo() - 1);
    _chapterItem->InitData(chapter);
}

int ChapterCell::ChapterNo() const { return _data->content_chapter_id; }

// The map opens at the furthest stage of the highest difficulty in which the player has cleared one.
void ChapterCell::OnClickChpaterCell() {
    const Stage_Table& stages = Tables().Stage_Table();
    // A player who has cleared nothing in the chapter starts at its first main stage on normal.
    const Stage_TableData* focus = stages.GetData(ChapterNo(), 1, Consts::CONTENTS_TYPE_ID::stage_main,
                                                  Consts::LEVEL_DIFFICULTY::normal);
    // Each level that has a cleared stage overwrites the focus, so the last such level wins. This
    // relies on the levels running from low to high and on each list ending with its furthest
    // stage.
    for (const auto& [level, cleared] : Player().StageInfo.ClearStageList.Get(ChapterNo()))
        if (!cleared.empty()) focus = stages.TryGetData(cleared.back());
    UIManager::Instance()->Show<UIStage>(
        {{UIOption::Index, ChapterNo()}, {UIOption::Data, focus}, {UIOption::Bool, true}});
}

void ChapterCell::OnClickChapterDimmed() {
    using ExtensionMethod::ToTableText;
    // The chapter group serves as the index into the rows of the chapter before, so the alert
    // names the row at that place. If there is no such row, the click does nothing.
    const auto* before = ItemAt(Tables().Content_Table().GetDataByChapter(ChapterNo() - 1),
                                static_cast<int>(_data->content_chapter_group));
    if (before)
        ShowClearFirstAlert("[" + ToTableText(before->str) + "]", ToTableText("str_ui_info_popup_title"));
}

void ShowClearFirstAlert(const std::string& what, const std::string& title) {
    UIManager::Instance()->ShowAlert(
        {.title = title,
         .message = what + " " + ExtensionMethod::ToTableText("str_content_total_difficulty_guide_02"),
         .isUseDimdClose = true});
}
