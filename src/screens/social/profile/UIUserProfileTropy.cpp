/*
 * Finds the medal for the player's last ranked result and shows it with the rank. LastResult
 * supplies rank, tier and season, GetMedalItem turns season and tier into an item id, and
 * UpdateData looks that item up for its icon. UpdateData also stores the click callback, so it has
 * to run before OnClick can lead anywhere.
 */
#include "screens/social/profile/UIUserProfileTropy.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/ranking/Leaderboards.h"
#include "state/ranking/PvpInfo.h"
#include "state/ranking/RankData.h"
#include "state/ranking/SeasonInfo.h"
#include "tables/content/Profile_Trophy_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using Consts::LEADERBOARDID;

namespace {

// The arena's score goes on from season to season, so there the present tier counts, with the season 0.
SeasonRankData LastResult(LEADERBOARDID id) {
    if (id == LEADERBOARDID::PvP) {
        const auto& present = Player().PvpInfo.UserRankData;
        return present ? SeasonRankData{.Rank = present->Rank, .Tier = present->Tier} : SeasonRankData();
    }
    const SeasonRankData* last = Player().Leaderboards.GetLastSeasonRankData(id);
    return last ? *last : SeasonRankData();
}

}  // namespace

// The season leads to a trophy row, and the tier's index picks the medal from that row's list. A
// leaderboard without seasons or a season without a row gives an empty id.
std::string Utils::GetMedalItem(LEADERBOARDID leaderboard, int season, const std::string& tier) {
    const SeasonData* seasons = Player().SeasonInfo.GetSeasonInfo(leaderboard);
    const auto* trophy =
        seasons ? Tables().Profile_Trophy_Table().TryGetData(seasons->TrophyIds.Get(season)) : nullptr;
    return trophy ? ItemAt(trophy->medal_item_all_info, GetTierIndex(leaderboard, tier)) : "";
}

void UIUserProfileTropy::UpdateData(std::function<void(LEADERBOARDID)> onClick) {
    _callback = std::move(onClick);
    const SeasonRankData result = LastResult(Type);
    // A rank below 1 skips the lookup: the image is hidden, the notice shown and the text is "-".
    const auto* medal =
        result.Rank < 1
            ? nullptr
            : Tables().Item_Table().TryGetData(Utils::GetMedalItem(Type, result.Seaon, result.Tier));
    _tropyImage->SetActive(medal);
    _notiObj->SetActive(!medal);
    if (medal) ExtensionMethod::SetSprite(*_tropyImage, medal->icon_id);
    _rankText->SetText(medal ? ExtensionMethod::ToTableArgs("str_ui_rank_value", {result.Rank}) : "-");
}

void UIUserProfileTropy::OnClick() { Call(_callback, Type); }
