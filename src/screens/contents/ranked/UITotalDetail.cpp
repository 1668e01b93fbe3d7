/*
 * Switches between the ranking and the rewards of one leaderboard. Show takes the id and the lines
 * already read, hands the lines to the ranking panel and opens the first tab. The chosen index
 * then decides the highlight, the visible panel and which of the two is redrawn.
 */
#include "screens/contents/ranked/UITotalDetail.h"

#include "screens/contents/ranked/UITotalRank.h"
#include "screens/contents/ranked/UITotalReward.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "tables/content/Content_Table.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/UIRedDot.h"

#include <algorithm>

using namespace shorthands;
using Consts::LEADERBOARDID;

void UITotalDetail::Init() {
    UIBase::Init();
    _uiTotalRank->Init();
    _uiTotalReward->Init();
}

void UITotalDetail::Show(const UIOptions& options) {
    _leaderboardId = options.Get(UIOption::EnumType).Get(_leaderboardId);
    const Value* lines = options.Find(UIOption::Data);
    // A call without lines leaves the tabs and the panels as they are.
    if (!lines) return;
    _uiTotalRank->SetLines(_leaderboardId, lines->Get<SharedList<TotalRankCellData>>());
    ShowTab(0);
    ShowRewardBadge();
}

void UITotalDetail::OnClickTab(int index) {
    // A click on the open tab is ignored, so its panel isn't drawn again.
    if (index != _tabIndex) ShowTab(index);
}

void UITotalDetail::ShowTab(int index) {
    _tabIndex = index;
    ShowOnly(_tabs, index);
    _uiTotalRank->SetActive(index == 0);
    _uiTotalReward->SetActive(index == 1);
    // The ranking already holds its lines from SetLines, which is why that comes before ShowTab.
    // The rewards need the id.
    if (index == 0)
        _uiTotalRank->Show();
    else
        _uiTotalReward->Show(_leaderboardId);
}

void UITotalDetail::ShowRewardBadge() {
    const bool hasBadge =
        _leaderboardId == LEADERBOARDID::Challenge || _leaderboardId == LEADERBOARDID::Trial;
    _rewardRedDot->SetActive(hasBadge);
    if (!hasBadge) return;
    const auto contents =
        Tables().Content_Table().GetDataByContentTab(std::array{Consts::CONTENTS_TAB_TYPE::rank});
    const auto found = std::ranges::find(contents, ExtensionMethod::ToCombatContentID(_leaderboardId),
                                         &Content_TableData::contents_type_id);
    // The badge is addressed by the position of the content among those of the rank tab: the third
    // one gives 2, and one that isn't listed gives -1.
    const int place = found == contents.end() ? -1 : static_cast<int>(found - contents.begin());
    _rewardRedDot->UpdateRedDot("reddot_content_battle_reward_tab", place, place);
}
