/*
 * Runs two screens: the player's progress on the endless road and its ranking. The first reads the
 * last cleared and the next floor from the player's state on both Show and Refresh, while the rank
 * comes only with the options of Show. A click requests the ranking from the server and passes the
 * parsed lines and the player's own entry to the second screen as options.
 */
#include "screens/contents/dungeons/UIInfinity.h"

#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/contents/ranked/RankingReply.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/progress/DungeonInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/TotalRankCell.h"
#include "ui/helpers/Shown.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIInfinity::Init() {
    UIBase::Init();
    _uiStageInfoSide->Init();
}

void UIInfinity::Show(const UIOptions& options) {
    _uiStageInfoSide->InitializeAnim();
    UpdateInfoUI();
    // Rank 0 stands for no rank and shows a dash.
    if (const int rank = options.Get(UIOption::Data).Get<RankData>().Rank; rank != 0)
        ExtensionMethod::ToTableArgs(*_rankTMP, {rank});
    else
        _rankTMP->SetText("-");
}

void UIInfinity::Refresh() {
    UIBase::Refresh();
    UpdateInfoUI();
}

void UIInfinity::UpdateInfoUI() {
    constexpr auto content = Consts::CONTENTS_TYPE_ID::infinity;
    const DungeonInfo& progress = Player().DungeonInfo;
    const Stage_TableData* cleared = progress.GetLastCleared(content);
    // Everything is hidden first, because ShowDailyRewards only switches on what it fills. Without
    // this, cells from an earlier floor would stay when the new one has fewer rewards or none is
    // cleared.
    SetShown(_dailyRewardCells, false);
    if (_packsNote) _packsNote->SetActive(false);
    if (cleared) ShowDailyRewards(*cleared);
    // An optional field, so a layout may lack it. The label's own localized text serves as the
    // pattern for the floor number.
    if (_clearTMP)
        _clearTMP->SetText(
            cleared ? ExtensionMethod::ToTableArgs(_clearTMP->GetLocalizeID(), {cleared->stage_id}) : "-");

    if (const Stage_TableData* next = progress.GetNextStage(content)) {
        _uiStageInfoSide->SetStageInfo(*next);
        _uiStageInfoSide->Active();
    }
}

// Spreads the rewards of all groups over one row of cells: groups of 2 and 3 rewards fill cells 0
// to 4. The iterator runs on across the groups.
void UIInfinity::ShowDailyRewards(const Stage_TableData& floor) {
    auto cell = _dailyRewardCells.begin();
    for (const std::string& group : floor.daily_reward)
        for (const auto* reward : Tables().Reward_Table().GetDatas(group)) {
            // Leaves both loops once the cells run out; further rewards are not shown.
            if (cell == _dailyRewardCells.end()) return;
            (*cell)->SetActive(true);
            (*cell++)->ShowReward(*reward);
            if (_packsNote && reward->item_type == Consts::ITEM_TYPE::infinity_pack)
                _packsNote->SetActive(true);
        }
}

void UIInfinity::OnClickGoRank() {
    RestApiManager::Instance()->RequestInfinityGetRanking(
        0, FirstRankingPageEnd, WhileInSight(this, [](JToken reply) {
            using ExtensionMethod::Member;
            // An empty ranking ends in a toast, and the ranking screen isn't opened.
            const auto lines = ReadEndlessRanking(reply);
            if (lines.empty()) return Toast("str_ui_rank_info_empty");
            const RankData mine(Member(Member(reply, "result"), "myRankData"));
            // UIInfinityRank::Show reads these values back by type, so both ends must agree on the
            // types.
            UIManager::Instance()->Show<UIInfinityRank>({{UIOption::List, lines}, {UIOption::Data, mine}});
        }));
}

void UIInfinityRank::Init() {
    UIBase::Init();
    _scroll->Init();
    // The list is still empty here; Show assigns new contents to the same object.
    for (const auto& cell : _scroll->GetCellToList<InfinityRankCell>()) cell->SetDatas(_rankCellDatas);
}

void UIInfinityRank::Show(const UIOptions& options) {
    // The player's line joins the rank from the options with the team and levels of his saved
    // config. Without a config it shows just his name.
    if (const auto& mine = Player().DungeonInfo.Infinity.Config)
        _myRankCell->UpdateUI(options.Get(UIOption::Data).Get<RankData>(),
                              InfinityConfig::OfPlayer(mine->Team, mine->Levels));
    else
        _myRankCell->AllEmpty(Player().AccountInfo.Name);

    _rankCellDatas = options.Get(UIOption::List).Get<SharedList<InfinityRankCellData>>();
    // An empty list hides the scroll, and its cells are not activated.
    _scroll->SetActive(!_rankCellDatas.empty());
    if (!_rankCellDatas.empty()) _scroll->ActivateCells(static_cast<int>(_rankCellDatas.size()));
}
