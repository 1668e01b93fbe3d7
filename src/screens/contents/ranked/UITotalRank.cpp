/*
 * Shows one board's ranking as a scroll list, with the player's own rank, score and tier beside
 * it. SetLines stores the board and its first lines but draws no list, so it comes before Show,
 * which reads both. From then on the list either grows at its end through RequestNextRanking and
 * Append, or is replaced whole by JumpTo, which serves both the tier icons and the button for the
 * player's own place. Two flags keep these requests apart: IsWaitMovement for a further page and
 * _isWait for a jump.
 */
#include "screens/contents/ranked/UITotalRank.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/contents/ranked/RankingReply.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/ranking/BossInfo.h"
#include "ui/cells/RankedTables.h"
#include "ui/cells/TotalRankCell.h"
#include "ui/cells/UITier.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

using namespace shorthands;

namespace {

constexpr int RankingPageSize = 30;

}  // namespace

// Has to run before the cells can show anything, since it hands each of them the list of lines.
void UITotalRank::Init() {
    _rankScroll->Init();
    for (const auto& cell : _rankScroll->GetCellToList<TotalRankCell>()) cell->SetDatas(_totalRankCellDatas);
}

void UITotalRank::SetLines(Consts::LEADERBOARDID id, SharedList<TotalRankCellData> lines) {
    _leaderboardId = id;
    _totalRankCellDatas = std::move(lines);
    RefreshTierTab();
}

void UITotalRank::Show() {
    SetActive(true);
    UpdateMyTier();
    UpdateCell();
}

// A rank of 0 counts as no place, just like missing rank data, so callers need only test for null.
const RankData* UITotalRank::MyRank() const {
    const auto& rank = Player().GetBossInfo(ExtensionMethod::ToCombatContentID(_leaderboardId)).RankData;
    return rank && rank->Rank != 0 ? &*rank : nullptr;
}

// SetLines brings the lines of the highest tier, so the icon to light is the one with the greatest
// tier_group. An empty table gives 0.
void UITotalRank::RefreshTierTab() {
    int highest = 0;
    WithRankedTables(_leaderboardId, [&](const auto&, const auto& tiers, const auto&) {
        for (const auto& tier : tiers.DataArray()) highest = std::max(highest, tier.tier_group);
    });
    SetActiveTierTab(highest);
}

void UITotalRank::SetActiveTierTab(int index) {
    _curtierIndex = index;
    // The icon is compared before the counter moves on, so index 2 lights the third icon and greys
    // the others.
    for (int i = 0; const auto& icon : _tierTabIcons)
        ExtensionMethod::SetColor(*icon, i++ == index ? "#FFFFFF" : "#666666");
}

void UITotalRank::UpdateMyTier() {
    const RankData* rank = MyRank();
    _highScoreTMP->SetText(rank ? ToText(rank->Score, "N0") : "-");
    if (rank) {
        _uiTier->ShowTotal(rank, _leaderboardId);
        ExtensionMethod::ToTableArgs(*_rankTMP, {rank->Rank});
    } else {
        _uiTier->ShowUnRank();
        _rankTMP->SetText("-");
    }
}

void UITotalRank::UpdateCell() {
    const bool isEmpty = _totalRankCellDatas.empty();
    _notiObj->SetActive(isEmpty);
    _rankScroll->SetActive(!isEmpty);
    if (isEmpty) return;
    _rankScroll->ActivateCells(static_cast<int>(_totalRankCellDatas.size()));
    // Set again on each full redraw, because Append takes the handler away at the end of the
    // ranking and a jump may lead back to the middle.
    _rankScroll->SetOverEndScrollEvent(Guard(this, [this] { RequestNextRanking(); }));
}

void UITotalRank::RequestNextRanking() {
    // Allows one page at a time and none during a jump. The test for an empty list also protects
    // back() below.
    if (_rankScroll->IsWaitMovement || _isWait || _totalRankCellDatas.empty()) return;
    _rankScroll->IsWaitMovement = true;
    // Paging goes on from the last line held: if that is rank 30, the request runs from 30 to 59.
    const int start = _totalRankCellDatas.back()->RankData.Rank;
    RestApiManager::Instance()
        ->RequestTotalGetRanking(
            _leaderboardId, start, start + RankingPageSize - 1,
            Guard(this, [this](JToken reply) { Append(ReadBossRanking(_leaderboardId, reply)); }))
        .WhenEnded(Guard(this, [this](bool) { _rankScroll->IsWaitMovement = false; }));
}

void UITotalRank::Append(const SharedList<TotalRankCellData>& page) {
    _totalRankCellDatas.insert(_totalRankCellDatas.end(), page.begin(), page.end());
    // The scroll is given the new total, not the size of the page: 30 lines and 30 more make 60.
    if (!page.empty()) _rankScroll->AddCellData(static_cast<int>(_totalRankCellDatas.size()));
    // A page of other than 30 lines is taken as the last one, so pulling past the end asks for
    // nothing more.
    if (page.size() != RankingPageSize) _rankScroll->SetOverEndScrollEvent({});
}

void UITotalRank::OnClickGoToMyRank() {
    const RankData* mine = MyRank();
    if (_isWait || !mine) return;
    JumpTo(mine->Rank, WithRankedTables(_leaderboardId, [&](const auto&, const auto& tiers, const auto&) {
               return tiers.GetIndex(mine->Rank);
           }));
}

void UITotalRank::OnClickTier(int index) {
    // Clicking the lit tier does nothing, even if the list has since been scrolled or extended
    // into other tiers.
    if (_isWait || index == _curtierIndex) return;
    WithRankedTables(_leaderboardId, [&](const auto&, const auto& tiers, const auto&) {
        if (const auto* tier = tiers.GetDataByIndex(index))
            JumpTo(tiers.GetTierRank(tier->tid)->Start, index);
    });
}

// The old lines and the old icon stay until the reply comes, and then change together.
void UITotalRank::JumpTo(int rank, int tierIndex) {
    const auto show = [this, rank, tierIndex](JToken reply) {
        _totalRankCellDatas = ReadBossRanking(_leaderboardId, reply);
        SetActiveTierTab(tierIndex);
        UpdateCell();
        const auto& lines = _totalRankCellDatas;
        // The line is sought by its rank, as its position in the window varies. If no line has
        // that rank, the list starts at its top.
        const auto found =
            std::ranges::find(lines, rank, [](const auto& line) { return line->RankData.Rank; });
        _rankScroll->FocusLine(found == lines.end() ? 0 : static_cast<int>(found - lines.begin()));
    };
    _isWait = true;
    // Puts the wanted rank near the middle of the window: rank 100 asks for 85 to 115, while rank
    // 5 is held at 0 and asks for 0 to 30.
    const int start = std::max(rank - RankingPageSize / 2, 0);
    RestApiManager::Instance()
        ->RequestTotalGetRanking(_leaderboardId, start, start + RankingPageSize, Guard(this, show))
        .WhenEnded(Guard(this, [this](bool) { _isWait = false; }));
}
