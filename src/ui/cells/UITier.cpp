/*
 * Picks the badge of a tier from the arena's table or from those of a ranked boss content. The
 * arena has a badge for unranked players and may add a second image for the step; the boss
 * contents hide the badge without a rank and never show a step.
 */
#include "ui/cells/UITier.h"

#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/ranking/RankData.h"
#include "tables/PlainTables.h"
#include "ui/cells/RankedTables.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

void UITier::ShowPvp(const std::string& tierTid) {
    if (tierTid.empty()) return ShowUnRank();
    SetActive(true);
    UpdatePvpTierImage(tierTid);
}

// No rank, or place 0, becomes an empty id and so the unranked badge.
void UITier::ShowPvp(const RankData* rank) { ShowPvp(rank && rank->Rank != 0 ? rank->Tier : ""); }

void UITier::ShowUnRank() {
    SetTierImage("Pvp_None");
    ActiveRankImage(false);
}

void UITier::UpdatePvpTierImage(const std::string& tierTid) {
    const auto* tier = Tables().PvP_Tier_Table().TryGetData(tierTid);
    if (!tier) return;
    // Needed because SetRankImage ignores an empty name and would leave the former step in view.
    ActiveRankImage(!tier->icon_tier_rank.empty());
    SetTierImage(tier->icon_tier);
    SetRankImage(tier->icon_tier_rank);
}

void UITier::ShowTotal(const RankData* rank, Consts::LEADERBOARDID id) {
    if (rank && rank->Rank > 0)
        ShowTotal(rank->Tier, id);
    else
        SetActive(false);
}

void UITier::ShowTotal(const std::string& tierTid, Consts::LEADERBOARDID id) {
    SetActive(true);
    WithRankedTables(id, [&](const auto&, const auto& tiers, const auto&) {
        const auto* tier = tiers.TryGetData(tierTid);
        // Leaves only the lambda; the badge is active by now and keeps its former images.
        if (!tier || tier->icon_tier.empty()) return;
        ActiveRankImage(false);
        SetTierImage(tier->icon_tier);
    });
}

void UITier::SetTierImage(const std::string& spriteName) {
    if (!spriteName.empty()) ExtensionMethod::SetSprite(*_tierImage, spriteName);
}

void UITier::SetRankImage(const std::string& spriteName) {
    if (_rankImage && !spriteName.empty()) ExtensionMethod::SetSprite(*_rankImage, spriteName);
}

void UITier::ActiveRankImage(bool shown) { SetShown(_rankImage, shown); }
