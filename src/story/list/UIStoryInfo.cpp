/*
 * Fills the screen of one chapter and acts on a tap on one of its episodes. Show collects the
 * chapter's stages into the list that Init handed to the cells, then has the scroll activate one
 * cell for each. A cell draws itself from its stage and the player's progress. A tap starts a
 * battle or plays the story, and after a story the active cells are drawn again.
 */
#include "story/list/UIStoryInfo.h"

#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/stage/info/StageRules.h"
#include "state/Shorthands.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/progress/StageInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/screens/Story_Group_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"

#include <algorithm>

using namespace shorthands;
using Consts::LEVEL_TYPE;

void StoryEpisodeCell::ShowRecord(StoryEpisodeCellData& episode) {
    const Stage_TableData& stage = *episode.Data;
    const bool isClear = Player().StageInfo.IsClear(stage.tid);
    // A cleared stage stays open whatever its lock says; the lock is asked only for the others.
    const bool isOpen = isClear || Player().CheckOpend(stage.lock_tid);
    const bool isOfEvent = stage.contents_type_id == Consts::CONTENTS_TYPE_ID::story_event;
    _epTMP->SetText(ExtensionMethod::ToTableArgs("str_ui_episode_number", {stage.stage_id}));
    // Episodes of an event show their title even while locked; those of the main story show
    // question marks until they are open.
    _titleTMP->SetText(isOpen || isOfEvent ? ExtensionMethod::ToTableText(stage.str_stage) : "???????");
    _battleIcon->SetActive(stage.level_type == LEVEL_TYPE::basic);
    _uiContentLock->TID = stage.lock_tid;
    _uiContentLock->ContentStateUpdate();

    const auto* reward = Tables().Reward_Table().GetRewardDataByGroupId(ItemAt(stage.first_reward_clear, 0));
    // Without a reward the item is hidden and the method ends, so ShowReward never gets a missing
    // row.
    _itemCell->SetActive(reward && !isOfEvent);
    if (!reward) return;
    _itemCell->ShowReward(*reward);
    _itemCell->SetActiveAcquired(isClear);
}

void StoryEpisodeCell::OnClickEnterStory() {
    const auto episode = Record();
    if (!episode) return;
    const Stage_TableData& stage = *episode->Data;
    if (stage.level_type != LEVEL_TYPE::story) {
        // The tid is copied, so the request doesn't depend on the record that the cell shows by
        // then.
        return Player().OnEnterDungeon(stage.tid, [tid = stage.tid] {
            Session().RequestStageEnter(tid, Player().OrganizationInfo.GetTeam()->ExportTids());
        });
    }
    StageRules::WatchStory(stage, [] {
        if (auto* screen = UIManager::Instance()->GetUIInSight<UIStoryInfo>()) screen->UpdateUI();
    });
}

void UIStoryInfo::Init() {
    UIBase::Init();
    _scroll->Init();
    for (const auto& cell : _scroll->GetCellToList<StoryEpisodeCell>()) cell->SetCellDatas(_cellDatas);
}

void UIStoryInfo::Show(const UIOptions& options) {
    const auto chapter = options.Get(UIOption::Data).Get<const Story_Group_TableData*>();
    const auto type = options.Get(UIOption::EnumType).Get<Consts::CONTENTS_TYPE_ID>();
    // Emptied before the chapter is looked at, so that without one no cells are activated.
    _cellDatas.clear();
    if (chapter) {
        _numberTMP->SetLocalizeID(chapter->str_chapter);
        _typeTMP->SetLocalizeID(chapter->chapter_str);
        _titleTMP->SetLocalizeID(chapter->str_chapter_title_name);
        _descTMP->SetLocalizeID(chapter->str_chapter_summarize);
        for (const auto* stage : Tables().Stage_Table().GetStoryDatas(type, chapter->theme_id))
            _cellDatas.push_back(std::make_shared<StoryEpisodeCellData>(StoryEpisodeCellData{stage}));
    }
    _scroll->ActivateCells(static_cast<int>(_cellDatas.size()));
    const auto next = std::ranges::find_if(
        _cellDatas, [](const auto& episode) { return !Player().StageInfo.IsClear(episode->Data->tid); });
    if (next != _cellDatas.end()) _scroll->FocusLine(static_cast<int>(next - _cellDatas.begin()));
}

void UIStoryInfo::Refresh() {
    UIBase::Refresh();
    UpdateUI();
}

void UIStoryInfo::UpdateUI() { _scroll->UpdateAllActivedCellData(); }
