/*
 * Shows the standing of a ranked player: the result after a battle, the total scores, and the
 * teams used. The first two read the player's state afresh on each Show, while the team list is
 * built from the TotalConfig in the options and handed to the cells of a recycled scroll.
 */
#include "screens/stage/popups/RankedPopups.h"

#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/RankerConfigs.h"
#include "ui/cells/RankedTables.h"
#include "ui/cells/StageCells.h"
#include "ui/cells/UITier.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIPopupTotalResult::Show(const UIOptions& options) {
    UIPopup::Show(options);
    const auto leaderboard = options.Get(UIOption::EnumType).Get(Consts::LEADERBOARDID::Trial);
    const BossInfo& record = Player().GetBossInfo(ExtensionMethod::ToCombatContentID(leaderboard));
    const bool reachesNewReward = WithRankedTables(leaderboard, [&](const auto&, const auto&,
                                                                    const auto& rewards) {
        // HighScore already contains the rise, so subtracting RiseHighScore gives the score before
        // the battle. With 210 and a rise of 30, the indexes of 210 and 180 are compared, and only
        // a higher one counts as a new reward.
        return rewards.GetIndex(record.HighScore) > rewards.GetIndex(record.HighScore - record.RiseHighScore);
    });

    _uiTier->ShowTotal(record.RankData ? &*record.RankData : nullptr, leaderboard);
    // A player without a rank has no RankData; the tier then gets null and the rank reads "-".
    ExtensionMethod::ToTableArgs(*_rankTMP, {record.RankData ? FormatArgument(record.RankData->Rank) : "-"});
    _increaseRankTMP->SetActive(record.RiseRank >= 1);
    ExtensionMethod::ToTableArgs(*_increaseRankTMP, {record.RiseRank});
    _highScoreTMP->SetText(ToText(record.HighScore, "N0"));
    // A better score that stays within the same reward index doesn't show its rise.
    _increaseHighScoreTMP->SetActive(reachesNewReward);
    _increaseHighScoreTMP->SetText("(+" + ToText(record.RiseHighScore, "N0") + ")");
}

void UIPopupTotalScore::Show(const UIOptions& options) {
    UIPopup::Show(options);
    _highScoreTMP->SetText(ToText(Player().TotalInfo.HighScore));
    _totalScoreTMP->SetText(ToText(Player().TotalInfo.TotalScore));
}

void UIPopupUsedTeam::Init() {
    UIPopup::Init();
    _scroll->Init();
}

void UIPopupUsedTeam::Show(const UIOptions& options) {
    UIPopup::Show(options);
    const auto config = options.Get(UIOption::Data).Get<TotalConfig>();
    const bool isOwn = options.Get(UIOption::Bool).Get<bool>();
    _cellDatas.clear();
    // Levels and teams are paired by position, and Levels alone sets the number of cells.
    for (int place = 0; const auto& levels : config.Levels)
        _cellDatas.push_back(std::make_shared<TeamCellData>(levels, ItemAt(config.UsedTeam, place++), isOwn));
    for (const auto& cell : _scroll->GetCellToList<TeamCell>()) cell->SetDatas(_cellDatas);
    _scroll->ActivateCells(static_cast<int>(_cellDatas.size()));
}
