/*
 * Shows the best players of an earlier season, one row each, taken from the player's leaderboards.
 */
#include "ui/cells/UIRankBoard.h"

#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/ranking/Leaderboards.h"
#include "state/ranking/RankData.h"
#include "ui/cells/CellHelpers.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIRank::Init(int rank, const std::string& name, const std::string& nationTid) {
    ExtensionMethod::SetSprite(*_rankIcon, "UI_Content_Rank_" + ToText(rank));
    _nameTMP->SetText(name);
    Utils::ShowFlag(*_nationImage, nationTid);
}

void UIRankBoard::Show(Consts::LEADERBOARDID id) {
    const auto* best = Player().Leaderboards.GetPrevRankBoards(id);
    // A missing list and an empty one both hide the board, but only the missing one must stop
    // here, before it is read.
    SetActive(best && !best->empty());
    if (!best) return;
    ShowFirst(_uiRanks, static_cast<int>(best->size()));
    // Stops at the shorter side: five players on three rows fill three.
    for (std::size_t i = 0; i < std::min(best->size(), _uiRanks.size()); ++i) {
        const RankBoard& player = *(*best)[i];
        _uiRanks[i]->Init(player.RankData.Rank, player.Name, player.Nation);
    }
}
