/*
 * Shows one arena tier with its conditions and its daily, weekly and seasonal rewards.
 * PvpRewardCellData turns the three group ids into table rows once, when it is built; ShowRecord
 * only reads those rows to fill the tiles.
 */
#include "screens/social/arena/PvpRewardCell.h"

#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "tables/PlainTables.h"
#include "tables/items/Reward_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/UITier.h"

using namespace shorthands;

PvpRewardCellData::PvpRewardCellData(std::string tierTid, std::string_view daily, std::string_view weekly,
                                     std::string_view season)
    : TierTid(std::move(tierTid)) {
    const Reward_Table& rewards = Tables().Reward_Table();
    DailyRewardData = rewards.GetDatas(daily);
    WeeklyRewardData = rewards.GetDatas(weekly);
    SeasonRewardDatas = rewards.GetDatas(season);
}

void PvpRewardCell::ShowRecord(PvpRewardCellData& data) {
    const auto show = [](ItemCell& tile, const Reward_TableData* reward) {
        // Hiding matters as much as showing, because the cell may have held another tier: with 2
        // season rewards and 4 tiles, the last two go.
        tile.SetActive(reward != nullptr);
        if (reward) tile.ShowReward(*reward);
    };
    ShowConditions(data.TierTid);
    _uiPvpTier->ShowPvp(data.TierTid);
    show(*_dailyRewardItem, ItemAt(data.DailyRewardData, 0));
    show(*_weeklyRewardItem, ItemAt(data.WeeklyRewardData, 0));
    for (int i = 0; const auto& tile : _sessonRewardItem) show(*tile, ItemAt(data.SeasonRewardDatas, i++));
}

void PvpRewardCell::ShowConditions(const std::string& tierTid) {
    using ExtensionMethod::ToTableArgs;
    std::vector<std::string> texts;
    if (const auto* tier = Tables().PvP_Tier_Table().TryGetData(tierTid)) {
        // Ranking points win over the ranking rate, and the arena points always follow. A tier
        // with 0 ranking points and a rate of 10 gets two texts, the rate and the arena points.
        if (tier->pvp_ranking_point > 0)
            texts.push_back(ToTableArgs("str_ui_pvp_reward_condition_01", {tier->pvp_ranking_point}));
        else if (tier->pvp_ranking_rate > 0)
            texts.push_back(ToTableArgs("str_ui_pvp_reward_condition_02", {tier->pvp_ranking_rate}));
        texts.push_back(ToTableArgs("str_ui_pvp_reward_condition_03", {tier->pvp_point}));
    }
    // An unknown tier has left the list empty, so the count is 0.
    ShowFirst(_conditions, static_cast<int>(texts.size()));
    for (int i = 0; const auto& label : _conditions) label->SetText(ItemAt(texts, i++));
}
