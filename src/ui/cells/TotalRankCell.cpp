/*
 * Fills the lines of two kinds of ranking: the boss contents, with score, tier and difficulty, and
 * the endless road, with a team and a clear text. ShowRecord or UpdateUI takes a whole line and
 * leaves the place to UpdateRank, which can also be called alone. Both kinds compare public keys
 * to tell the player's own line, because ShowTeam draws his heroes in their costumes and others'
 * without.
 */
#include "ui/cells/TotalRankCell.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/stage/popups/RankedPopups.h"
#include "ui/UIManager.h"
#include "ui/cells/CellHelpers.h"
#include "ui/cells/RankedTables.h"
#include "ui/cells/RankerProfile.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/cells/UITier.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

bool IsOwn(const RankData& rank) { return rank.PublicKey == RestApiManager::Instance()->publicKey; }

}  // namespace

void TotalRankCell::Init() { Utils::SetResolutionUI(GetObject()); }

void TotalRankCell::ShowRecord(TotalRankCellData& data) {
    const TotalConfig& player = data.Config;
    _profile->Show(player, RankerProfile::NoNation);
    // Must run before the fourth slot is checked below, since it sets the PcTid read there and
    // switches a filled slot on. An empty Frame asks for index -1 instead of the first team.
    ShowTeam(_slotList, ItemAt(player.UsedTeam, player.Frame.empty() ? -1 : 0), ItemAt(player.Levels, 0),
             IsOwn(data.RankData));
    // Only the trial knows a fourth hero, and not every team has one.
    if (!_slotList.empty())
        _slotList.back()->SetActive(data.Id == Consts::LEADERBOARDID::Trial &&
                                    !_slotList.back()->PcTid().empty());
    UpdateRank(data.RankData);
    UpdateTier(data.Id, player.HighestTid, data.RankData.Tier);
}

void TotalRankCell::UpdateRank(const RankData& rank) {
    Utils::ShowRankBadge(_rankObjList, rank.Rank);
    _rankTMP->SetText(ToText(rank.Rank));
    _scoreTMP->SetText(ToText(rank.Score, "N0"));
}

void TotalRankCell::UpdateTier(Consts::LEADERBOARDID id, const std::string& bestTid,
                               const std::string& tierTid) {
    using enum Consts::LEVEL_DIFFICULTY;
    // WithRankedTables hands over the tables that belong to `id`, and the lambda's result becomes
    // the difficulty. A boss without a row counts as normal, and a value below normal is raised to
    // it.
    const auto difficulty = WithRankedTables(id, [&](const auto& bosses, const auto&, const auto&) {
        const auto* boss = bosses.TryGetData(bestTid);
        return boss ? std::max(boss->level_difficulty, normal) : normal;
    });
    ExtensionMethod::SetSprite(*_difficultyImage,
                               "UI_AllOut_Rank_" + ExtensionMethod::ToConvertLevel(difficulty));
    // The badge follows the tier's own id; `bestTid` served only the difficulty.
    _uiTier->ShowTotal(tierTid, id);
}

void TotalRankCell::OnClickDetail() {
    if (const auto data = Record())
        UIManager::Instance()->Show<UIPopupUsedTeam>(
            {{UIOption::Data, data->Config}, {UIOption::Bool, IsOwn(data->RankData)}});
}

void InfinityRankCell::UpdateUI(const RankData& rank, const InfinityConfig& config) {
    _profile->Show(config, RankerProfile::NoNation);
    ExtensionMethod::ToTableArgs(*_clearTMP, {rank.Score});
    ShowTeam(_slots, config.Team, config.Levels, IsOwn(rank));
    UpdateRank(rank);
}

void InfinityRankCell::UpdateRank(const RankData& rank) {
    Utils::ShowRankBadge(_rankObjList, rank.Rank);
    _rankTMP->SetText(ToText(rank.Rank));
}

// Changes the profile alone; place, team and clear text stay as they are.
void InfinityRankCell::UpdateMain(const InfinityConfig& config) { _profile->Show(config); }

void InfinityRankCell::AllEmpty(const std::string& name) {
    // Empty lists leave no hero for any slot, so the whole row is emptied.
    ShowTeam(_slots, {}, {}, true);
    Utils::ShowRankBadge(_rankObjList, 0);
    _profile->ShowOwn(name);
    _clearTMP->SetText("-");
    _rankTMP->SetText("-");
}
