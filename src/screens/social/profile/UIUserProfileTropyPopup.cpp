/*
 * Lists the medals of one leaderboard's past seasons in a recycled scroll. Show collects the
 * records into _cellDatas, sets up the scroll and its cells at the first opening, and then
 * activates as many entries as there are medals. ShowRecord draws an entry from its item's icon
 * and its season number.
 */
#include "screens/social/profile/UIUserProfileTropyPopup.h"

#include "core/Cases.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "screens/social/profile/UIUserProfileTropy.h"
#include "state/Shorthands.h"
#include "state/ranking/Leaderboards.h"
#include "tables/items/Item_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIUserProfileTropyCell::ShowRecord(UIUserProfileTropyCellData& medal) {
    if (const auto* item = Tables().Item_Table().TryGetData(medal.ItemTid))
        ExtensionMethod::SetSprite(*_icon, item->icon_id);
    ExtensionMethod::ToTableText(*_seasonText, "str_ui_profile_season", {medal.Season});
}

void UIUserProfileTropyPopup::Show(Consts::LEADERBOARDID id) {
    using enum Consts::LEADERBOARDID;
    SetActive(true);
    ExtensionMethod::ToTableText(*_titleTMP,
                                 CaseOf<const char*>(id,
                                                     {{Challenge, "str_ui_profile_challenge_medal_01"},
                                                      {Trial, "str_ui_profile_challenge_medal_02"}},
                                                     "str_ui_profile_pvp_medal_01"));
    _cellDatas.clear();
    if (const auto* seasons = Player().Leaderboards.GetSeasonRanksDatas(id)) {
        for (const auto& [season, result] : *seasons) {
            // Seasons ranked 2, 0 and 5 give two entries at most, as rank 0 is skipped and so is a
            // season without a medal item.
            const std::string medal = result.Rank > 0 ? Utils::GetMedalItem(id, season, result.Tier) : "";
            if (medal.empty()) continue;
            _cellDatas.push_back(
                std::make_shared<UIUserProfileTropyCellData>(UIUserProfileTropyCellData{medal, season}));
        }
    }
    // The exchange returns the old flag, so this runs at the first opening; later ones refill the
    // same _cellDatas member.
    if (!std::exchange(_isInit, true)) {
        _scroll->Init();
        for (const auto& cell : _scroll->GetCellToList<UIUserProfileTropyCell>())
            cell->SetCellDatas(_cellDatas);
    }
    _scroll->ActivateCells(static_cast<int>(_cellDatas.size()));
}
