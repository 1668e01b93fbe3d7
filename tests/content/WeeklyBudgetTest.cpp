#include "content/ShippedTables.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Challenge_Reward_Table.h"
#include "tables/content/Challenge_Tier_Table.h"
#include "tables/content/Clan_Skill_Table.h"
#include "tables/content/Minigame_Mission_Table.h"
#include "tables/content/Quest_Table.h"
#include "tables/content/Total_Reward_Table.h"
#include "tables/content/Total_Tier_Table.h"
#include "tables/content/Trial_Reward_Table.h"
#include "tables/content/Trial_Tier_Table.h"
#include "tables/heroes/LikeAbility_Item_Table.h"
#include "tables/items/Attendance_Reward_Table.h"
#include "tables/items/Attendance_Table.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Pass_Reward_Table.h"
#include "tables/items/Replacement.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Table.h"
#include "tables/items/Supplies_Table.h"
#include "tables/screens/Define_Table.h"

#include <fmt/format.h>

#include <array>
#include <cmath>
#include <numeric>
#include <sstream>

// How much of everything a week may bring, and from where. A new source takes its share from its own column
// and never comes on top.
namespace {

constexpr std::size_t Sources = 8;

constexpr const char* WeeklyBudget = R"(
    good                         stages dungeons quests  mail  pass  free arena events
    i_gold                       110000   181000  77000  8000  2000  7000 32000   7000
    experience                   463000   371000  20000  2000  1000  7000     -      -
    i_cash                            -      190    550   130    50    80     -    100
    i_action_point                    -        -     50   150     -   210     -      -
    i_essence_01                      -      160     21     -     8     -     -      -
    i_essence_02                      -       21      3     -     -     -     -      -
    i_manual_01                       -       92      -     -     -     -     -      -
    i_manual_02                       -       16      -     -     -     -     -      -
    reinforcement                 11000    28500      -   250   250     -     -      -
    i_equip_reinforce_03              -       14      -     -     -     -     -      -
    i_equip_awaken_01                 -       42      -     -     -     -     -      -
    i_char_breakthrough_01            -       21      -     -     -     -     -      -
    i_character_gacha_ticket_01       -        -      7     -     1     1    10      7
    i_equip_option_change_01          -       15      -     -     -     -    15      -
    affection                         -        -    330    30     -     -     -      -
    i_pvp_coin                        -        -      -     -     -     -   600      -
    i_rank_coin                       -      660      -     -     -     -     -      -
    equipment_t1                      -        8      -     -     -     -     -      -
    equipment_t2                      5        -      -     -     -     -     -      -
)";

const TableManager& Sheets() { return *TableManager::Instance(); }

// What comes in, by the names of the budget. Pellets, stones and gifts count with what they are worth, and a
// box with what it holds on average.
class Income {
public:
    double Of(const std::string& good) const {
        const auto found = _goods.find(good);
        return found == _goods.end() ? 0 : found->second;
    }

    void Add(const std::string& tid, double amount) {
        using enum Consts::ITEM_USE_EFFECT;
        const auto* item = Sheets().Item_Table().TryGetData(tid);
        const auto effect = item ? item->item_use_effect : none;
        const std::string value = item ? item->item_use_effect_value : "";
        if (effect == single) return AddGroup(value, amount);
        if (effect == random || effect == choice) return AddOneOf(value, amount);

        const double worth = Parse<double>(value).value_or(0);
        if (effect == exp_pellet)
            _goods["experience"] += amount * worth;
        else if (effect == cost_equip_reinforce && tid != "i_equip_reinforce_03")
            _goods["reinforcement"] += amount * worth;
        else if (const auto* gift = Sheets().LikeAbility_Item_Table().TryGetData(tid))
            _goods["affection"] +=
                amount * std::max(gift->likeability_item_exp, gift->likeability_item_exp_bonus);
        else if (const auto* piece = Sheets().Equipment_Table().TryGetData(tid))
            _goods[fmt::format("equipment_{}", NameOf(piece->equip_grade))] += amount;
        else if (item && item->item_etc_subgroup == Consts::ITEM_ETC_SUBGROUP::edge)
            // He has this frame since his first season, and gets jade for it.
            _goods["i_cash"] += amount * Replacement::Of(*item, Sheets()).amount;
        else if (tid.starts_with("i_essence_") || tid.starts_with("i_manual_"))
            _goods[tid.substr(0, tid.find('_', 2)) + tid.substr(tid.rfind('_'))] += amount;
        else
            _goods[tid == "i_free_cash" ? "i_cash" : tid] += amount;
    }

    // Each row comes with the chance that its weight gives it, in ten-thousandths.
    void AddGroup(const std::string& group, double times) {
        for (const auto* row : Rows(group))
            Add(row->item_tid, times * std::min(row->weight_value, 10'000) / 10'000 * MeanAmount(*row));
    }
    void AddOneOf(const std::string& group, double times) {
        double whole = 0;
        for (const auto* row : Rows(group)) whole += row->weight_value;
        for (const auto* row : Rows(group))
            Add(row->item_tid, times * row->weight_value / whole * MeanAmount(*row));
    }
    void AddWins(const std::string& stageTid, double times, int heroes = 0) {
        const auto* stage = Sheets().Stage_Table().TryGetData(stageTid);
        ASSERT_TRUE(stage) << stageTid;
        for (const std::string& group : stage->reward_01_info) AddGroup(group, times);
        _goods["experience"] += times * heroes * stage->acquire_char_exp;
    }
    // As many as the store sells in a week.
    void AddPurchases(const std::string& goodsTid) {
        const auto* goods = Sheets().Store_Table().TryGetData(goodsTid);
        ASSERT_TRUE(goods) << goodsTid;
        AddGroup(goods->product, goods->use_daily * 7 + goods->use_weekliy + goods->use_month * 7 / 30.0);
    }

private:
    static const RowList<Reward_TableData>& Rows(const std::string& group) {
        const auto& rows = Sheets().Reward_Table().GetDatas(group);
        EXPECT_FALSE(rows.empty()) << "there is no reward \"" << group << '"';
        return rows;
    }
    static double MeanAmount(const Reward_TableData& row) { return (row.item_min + row.item_max) / 2.0; }

    std::map<std::string, double> _goods;
};

// How far a player is, and what he does in a week beside what he always does.
struct Progress {
    int dungeonLevel;
    int essenceRuns, manualRuns;    // of the week's 56 dungeon tickets
    std::array<int, 3> bossLevels;  // of the three that he hunts every day
    int rankingLevel;
    int feats, accountLevels;
    std::vector<int> caveFloors;  // that he passes in this week and the next
    int roadFloor;                // the highest one that he has won
};
const Progress thirdWeek = {.dungeonLevel = 3,
                            .essenceRuns = 11,
                            .manualRuns = 8,
                            .bossLevels = {2, 3, 3},
                            .rankingLevel = 2,
                            .feats = 7,
                            .accountLevels = 5,
                            .caveFloors = {9, 10, 11, 12, 13},
                            .roadFloor = 20};
const Progress eighthWeek = {.dungeonLevel = 5,
                             .essenceRuns = 15,
                             .manualRuns = 12,
                             .bossLevels = {5, 5, 5},
                             .rankingLevel = 3,
                             .feats = 0,
                             .accountLevels = 2,
                             .caveFloors = {},
                             .roadFloor = 28};

// How a week of play is counted, for a player who sits down twice a day. What comes only once, such as a
// first clear, is left out where no line names it.
struct WeekOfPlay {
    std::array<Income, Sources> income;

    explicit WeekOfPlay(const Progress& player) {
        auto& [stages, dungeons, quests, mail, pass, free, arena, events] = income;
        CountStages(stages);
        CountDungeons(dungeons, player);
        CountRankings(dungeons, player);
        CountQuests(quests, events, player);
        CountMail(mail);
        CountPass(pass);
        CountFreeGoods(free);
        CountArena(arena);
        CountClan(arena);
        CountMinigames(events);
        CountBeads(stages, events);
    }

private:
    static constexpr int Days = 7;
    static constexpr double Seasons = 0.5;  // a season takes two weeks

    static void CountStages(Income& week) {
        // His vigour is enough for 26 wins a day on hard 1-5, with three heroes.
        week.AddWins("stage_main_hard_01_05", 26 * Days, 3);
    }

    static void CountDungeons(Income& week, const Progress& player) {
        // Of eight dungeon tickets a day one a week goes into gold, and what the others leave into
        // experience.
        const auto sweep = [&](std::string_view dungeon, double runs) {
            week.AddWins(fmt::format("con_{}_lv{}", dungeon, player.dungeonLevel), runs);
        };
        sweep("gold_01", 1);
        sweep("exp_01", 8 * Days - 1 - player.essenceRuns - player.manualRuns);
        for (const char* attribute : {"red", "purple", "blue", "green"})
            sweep(fmt::format("elemental_{}", attribute), player.essenceRuns / 4.0);
        for (int position = 1; position <= 4; ++position)
            sweep(fmt::format("position_{:02}", position), player.manualRuns / 4.0);
        // He hunts three bosses a day, each in turn at each of his levels.
        for (int boss = 1; boss <= 3; ++boss)
            for (const int level : player.bossLevels)
                week.AddWins(fmt::format("con_relay_boss_{:02}_lv{}", boss, level), Days / 3.0);
        for (const std::string& group :
             Sheets().Stage_Table()[fmt::format("con_road_{:03}", player.roadFloor)]->daily_reward)
            week.AddGroup(group, Days);
        // As long as the cave has floors for him, he climbs on.
        for (const int floor : player.caveFloors) week.AddGroup(fmt::format("reward_cave_{:03}", floor), 0.5);
        // Supplies of level 2 fill up every ten minutes and never lie in wait for too long.
        for (const std::string& group : Sheets().Supplies_Table().GetItemList(2))
            week.AddGroup(group, 144 * Days);
    }

    static void CountRankings(Income& week, const Progress& player) {
        // Challenge and trial give their rewards three times a day.
        week.AddWins(fmt::format("challenge_01_lv{}", player.rankingLevel), 3 * Days);
        week.AddWins(fmt::format("trial_01_lv{}", player.rankingLevel), 3 * Days);
        // In each season he reaches all scores and the third tier.
        const auto count = [&](const auto& scores, const auto& tiers) {
            for (const auto& score : scores.DataArray()) week.AddGroup(score.point_reward, Seasons);
            week.AddGroup(tiers[2]->reward_season, Seasons);
        };
        count(Sheets().Challenge_Reward_Table(), Sheets().Challenge_Tier_Table());
        count(Sheets().Trial_Reward_Table(), Sheets().Trial_Tier_Table());
        count(Sheets().Total_Reward_Table(), Sheets().Total_Tier_Table());
        // For some of his coins he buys all tuning stones that there are.
        week.AddPurchases("goods_con_02_03");
    }

    static void CountQuests(Income& week, Income& events, const Progress& player) {
        // He finishes every quest of the day and the week, and those of the event.
        for (const auto& quest : Sheets().Quest_Table().DataArray())
            if (const int times = TimesAWeek(quest))
                (quest.quest_event_group_id.empty() ? week : events).AddGroup(quest.quest_reward, times);
        // Beside them he does some feats, gains some account levels and has eight conversations.
        week.AddGroup("reward_quest_feat", player.feats);
        week.AddGroup("reward_account_level", player.accountLevels);
        week.AddGroup("reward_talk", 8);
    }

    static void CountMail(Income& week) {
        // He gets a letter a day, and a day of each board that never ends.
        for (const auto& letter : Sheets().Push_Table().DataArray())
            for (const std::string& group : letter.reward_group_id) week.AddGroup(group, 1);
        for (const auto& board : Sheets().Attendance_Table().DataArray()) {
            const auto& days = Sheets().Attendance_Reward_Table().GetDatas(board.tid);
            for (const auto* day : days)
                if (board.loop_value)
                    week.AddGroup(day->attendance_reward, Days / static_cast<double>(days.size()));
        }
    }

    static void CountPass(Income& week) {
        // His quests fill the pass, and both its tracks are his.
        double earned = 0, whole = 0;
        for (const auto& quest : Sheets().Quest_Table().DataArray())
            earned += quest.quest_exp * TimesAWeek(quest);
        const auto& levels = Sheets().Pass_Reward_Table().GetDatasByGroupId("reward_pass_character_01");
        for (const auto* level : levels) whole += level->pass_exp;
        for (const auto* level : levels)
            for (const std::string& group : {level->free_reward, level->paid_reward})
                week.AddGroup(group, earned / whole);
    }

    static void CountFreeGoods(Income& week) {
        // He takes whatever the stores give away, and what is delivered daily.
        for (const auto& goods : Sheets().Store_Table().DataArray()) {
            if (goods.purchase_type != "free") continue;
            week.AddPurchases(goods.tid);
            for (const auto* day : Sheets().Attendance_Reward_Table().GetDatas(goods.tid))
                week.AddGroup(day->attendance_reward, Days);
        }
    }

    static void CountArena(Income& week) {
        // Of five fights a day he wins three or four, and he stands in the third tier.
        week.AddWins("instance_pvp_01", 3.5 * Days);
        const auto& tier = *Sheets().PvP_Tier_Table().TryGetData("3");
        week.AddGroup(tier.reward_daily, Days);
        week.AddGroup(tier.reward_weekly, 1);
        week.AddGroup(tier.reward_season, Seasons);
        // For some of his coins he buys all bells and tuning stones that there are.
        week.AddPurchases("goods_con_01_01");
        week.AddPurchases("goods_con_01_03");
    }

    static void CountClan(Income& week) {
        // He visits his clan every day, and each of its skills has the first level.
        const Define_Table& define = Sheets().Define_Table();
        week.AddGroup(define.Get("qn_clan_attendance").opt_01_str, Days);
        for (const auto& skill : Sheets().Clan_Skill_Table().DataArray())
            if (skill.clan_skill_level == 1)
                week.AddGroup(Sheets().Item_Bonus_Table().TryGetData(skill.bonus_id)->reward, Days);
        // He lends three heroes day and night, and each is borrowed three times a day.
        const auto& term = define.Get("qn_helper_set_reward");
        const int forTime = 24 * 3600 / term.opt_01_int * term.opt_02_int;
        const int forUses = 3 * define.Get("qn_helper_default").opt_02_int;
        week.Add("i_gold", 3 * (forTime + forUses) * Days);
    }

    static void CountMinigames(Income& week) {
        // One of the minigames is open, and he does all its missions.
        const auto games = static_cast<double>(Sheets().Minigame_Table().ArrayCount());
        for (const auto& mission : Sheets().Minigame_Mission_Table().DataArray())
            week.AddGroup(mission.minigame_reward, 1 / games);
    }

    static void CountBeads(const Income& stages, Income& week) {
        // Three times a month he buys pieces for curved beads, and for all the others gold.
        const double spent = 3 * Sheets().Store_Table()["goods_beads_01"]->material_01_value * Days / 30.0;
        week.AddGroup("reward_goods_beads_03", stages.Of("i_event_radovero_gokok_01") - spent);
    }

    static int TimesAWeek(const Quest_TableData& quest) {
        if (quest.quest_type == Consts::QUEST_TYPE::daily) return Days;
        return quest.quest_type == Consts::QUEST_TYPE::week ? 1 : 0;
    }
};

class WeeklyBudgetTest : public ShippedTables {};

// A fifth more or less is fine. Where a source is meant to give nothing, a hundredth of the week's whole is.
TEST_F(WeeklyBudgetTest, EachSourceGivesItsShareOfAWeek) {
    const WeekOfPlay week(thirdWeek);
    std::istringstream budget(WeeklyBudget);
    const auto readRow = [&] {
        std::array<std::string, 1 + Sources> cells;
        for (std::string& cell : cells) budget >> cell;
        return cells;
    };
    const auto names = readRow();
    for (auto row = readRow(); budget; row = readRow()) {
        std::array<double, Sources> aims;
        for (std::size_t i = 0; i < Sources; ++i) aims[i] = Parse<double>(row[i + 1]).value_or(0);
        const double whole = std::accumulate(aims.begin(), aims.end(), 0.0);
        for (std::size_t i = 0; i < Sources; ++i) {
            const double given = std::round(week.income[i].Of(row[0]));
            EXPECT_LE(std::abs(given - aims[i]), aims[i] > 0 ? aims[i] / 5 : whole / 100)
                << names[i + 1] << " give " << given << " " << row[0] << " a week in place of " << aims[i];
        }
    }
}

TEST_F(WeeklyBudgetTest, TheLaterWeeksHaveWhatTheLaterStepsOfGrowthNeed) {
    const WeekOfPlay week(eighthWeek);
    const std::pair<const char*, double> aims[] = {{"i_essence_01", 410},
                                                   {"i_essence_02", 65},
                                                   {"i_manual_01", 250},
                                                   {"i_manual_02", 50},
                                                   {"i_equip_reinforce_03", 42},
                                                   {"i_equip_awaken_01", 63},
                                                   {"i_equip_option_change_01", 70},
                                                   {"i_cash", 850}};
    for (const auto& [good, aim] : aims) {
        double given = 0;
        for (const Income& source : week.income) given += source.Of(good);
        EXPECT_LE(std::abs(given - aim), aim / 5) << given << " " << good << " a week in place of " << aim;
    }
}

}  // namespace
