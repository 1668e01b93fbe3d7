/*
 * Draws one reward line of a ranked boss content, either for a tier or for a score. ShowRecord
 * lets the record's IsRankReward switch the labels, then looks its Tid up in the tables that
 * belong to its leaderboard and fills in the text and the rewards. Whether the reward can be taken
 * is read from the player's RewardInfo, under the type that RewardType derives from the
 * leaderboard id.
 */
#include "screens/contents/ranked/TotalRewardCell.h"

#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "state/progress/RewardInfo.h"
#include "ui/cells/RankedTables.h"
#include "ui/cells/RewardRow.h"
#include "ui/cells/UITier.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// "1", "11~50", "1001~100%".
std::string RankRangeText(const TierRank& range) {
    // An End of 0 means that the range is open, and it has to be tested before isWide: for 1001
    // and 0 isWide is false, which would leave a bare "1001".
    const bool isWide = range.End > range.Start;
    const std::string end = range.End == 0 ? "100%" : isWide ? ToText(range.End) : "";
    return ToText(range.Start) + (end.empty() ? "" : "~") + end;
}

}  // namespace

RewardType TotalRewardCellData::RewardType() const {
    using enum Consts::LEADERBOARDID;
    // Each id other than Total and Challenge counts as trial.
    return Id == Total       ? ::RewardType::totalcontent
           : Id == Challenge ? ::RewardType::challenge
                             : ::RewardType::trial;
}

void TotalRewardCell::Init() { Utils::SetResolutionUI(GetObject()); }

void TotalRewardCell::ShowRecord(TotalRewardCellData& data) {
    _scoreObj->SetActive(!data.IsRankReward);
    _rankTMP->SetActive(data.IsRankReward);
    _uiTier->SetActive(data.IsRankReward);
    WithRankedTables(data.Id, [&](const auto&, const auto& tiers, const auto& scores) {
        if (const auto* tier = data.IsRankReward ? tiers.TryGetData(data.Tid) : nullptr) {
            _uiTier->ShowTotal(data.Tid, data.Id);
            _rankTMP->SetText(ExtensionMethod::ToTableArgs("str_ui_rank_end_txt_02",
                                                           {RankRangeText(*tiers.GetTierRank(data.Tid))}));
            // The same test decides the dimming below, so a tier reward shown as coming is one
            // that isn't dimmed.
            const bool isComing = Player().RewardInfo.IsReceivable(data.RewardType(), data.Tid);
            isComing ? _rewards->ShowComing(tier->reward_season) : _rewards->ShowGroup(tier->reward_season);
        } else if (const auto* score = scores.TryGetData(data.Tid)) {
            _scoreTMP->SetText(ToText(score->point, "N0"));
            _rewards->ShowGroup(score->point_reward);
        }
    });
    UpdateDimmed();
}

// Reads the current record again, so it can be called by itself after a reward was taken. It
// changes only the cover and does nothing while the cell has no record.
void TotalRewardCell::UpdateDimmed() {
    if (const auto data = Record())
        _dimmed->SetActive(!Player().RewardInfo.IsReceivable(data->RewardType(), data->Tid));
}
