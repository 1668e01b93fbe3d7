/*
 * Checks what the player holds: currencies, items, option values, ticket purchases and supplies.
 * Amounts and rolls are pushed past their limits to show where each one stops. The records show
 * which updates merge, which replace, and what is left after one that can't be read. The test of
 * supplies freezes the clock, as its answers depend on the time since the last fill.
 */
#include "core/TimeHelpers.h"
#include "engine/base/Clock.h"
#include "state/RecordTest.h"
#include "state/items/CurrencyInfo.h"
#include "state/items/ItemInfo.h"
#include "state/items/OptionInfo.h"
#include "state/items/SupplyInfo.h"
#include "state/items/TicketInfo.h"

#include <fmt/format.h>

#include <limits>

namespace {

class HoldingsTest : public RecordTest {};

TEST_F(HoldingsTest, OnlyActionPointsHaveACap) {
    constexpr int most = std::numeric_limits<int>::max();
    player.ActionMaxCount = 999;
    CurrencyInfo& purse = player.CurrencyInfo;
    purse.UpdateCurrency(Wrapped(R"({"G": 500, "A": 990, "shells": 3})"));
    // 990 + 1000 action points stop at ActionMaxCount. i_cash was in no record, and adding to it
    // doesn't create it.
    for (const char* currency : {"i_gold", "i_action_point", "i_cash"}) purse.AddCurrency(currency, 1000);
    // 3 more than the largest int would overflow, so the sum stays at that largest value.
    purse.AddCurrency("shells", most);
    EXPECT_EQ(purse.GetCurrency("i_gold"), 1500);
    EXPECT_EQ(purse.GetCurrency("i_action_point"), 999);
    EXPECT_EQ(purse.GetCurrency("shells"), most);
    EXPECT_FALSE(purse.GetCurrency("i_cash"));

    tables.Give<Item_Table>({{.tid = "ore"}});
    ItemInfo ore("ore", 5), unknown("unknown", 1);
    ore.AddAmount(most);
    EXPECT_EQ(ore.Amount, 99'999'999);
    // An item without a row counts as full.
    EXPECT_TRUE(unknown.IsMax());
}

TEST_F(HoldingsTest, ARollBecomesAValueWithOneDecimal) {
    using enum Consts::OPT_TYPE;
    // The value is 10 + roll * 10, with the roll held between 0 and 1. Further decimals are cut
    // off, not rounded: 0.199 gives 11.99 and shows 11.9. rate and float_value are kept as a
    // fraction and shown in percent, while add_rate keeps the 15.5 itself.
    const struct {
        Consts::OPT_TYPE type;
        float roll, value;
        const char* shown;
    } cases[] = {{rate, 0.55f, 0.155f, "15.5%"},    {value, 0.55f, 15.5f, "15.5"},
                 {add_rate, 0.55f, 15.5f, "15.5%"}, {value, 0.199f, 11.9f, "11.9"},
                 {value, 1.5f, 20, "20"},           {float_value, -0.2f, 0.1f, "10%"}};
    for (const auto& expected : cases) {
        // Replaces the row of the case before, so it has to come ahead of Init.
        tables.Give<Equipment_SubOption_Table>(
            {{.tid = "option", .opt_01_type = expected.type, .opt_01_min = 10, .opt_01_max = 20}});
        OptionInfo option;
        option.Init("option", expected.roll, SUBOPTION_TABLE_TYPE::equip);
        EXPECT_FLOAT_EQ(option.Value, expected.value);
        EXPECT_EQ(option.ValueString, expected.shown);
    }
}

TEST_F(HoldingsTest, PurchasesOfTicketsAreMergedOrReplaced) {
    TicketInfo& tickets = player.TicketInfo;
    tickets.SetTicketInfo(Members(R"({"T": "today", "NRT": 5, "BT": 2})"));
    tickets.UpdateTicketInfo(Members(R"({"PT": 1})"));
    // PT should be a number. The failed record must leave the earlier purchases in place, so BT
    // still counts 2 below.
    tickets.SetTicketInfo(Members(R"({"PT": []})"));
    TestLog::ExpectError("ticket.PT");
    EXPECT_EQ(tickets.TryGetPurchaseCount("i_boss_ticket"), 2);
    // Unlike UpdateTicketInfo, this replaces all purchases, and BT is gone because the record
    // doesn't name it.
    tickets.SetTicketInfo(Members(R"({"PT": 1})"));
    EXPECT_FALSE(tickets.TryGetPurchaseCount("i_boss_ticket"));
}

TEST_F(HoldingsTest, SuppliesAreAskedForOnceAFillIsDueAndThereIsRoom) {
    constexpr auto content = Consts::CONTENTS_TYPE_ID::stage_main;
    tables.Give<Supplies_Table>({{.tid = "s", .supplies_lv = 1, .supplies_time_value = 3}});
    tables.Give<Define_Table>({{.tid = "qn_supplies_time", .opt_01_int = 600}});
    // Frozen before the record is built, because SRT is taken from the current time.
    Clock::FreezeUtc(DateTime(2026, 5, 5));
    SupplyInfo& supplies = player.SupplyInfo;
    supplies.UpdateSupplyInfo(
        Wrapped(fmt::format(R"({{"stage_main": {{"RC": 2, "SRT": {}, "SI": {{"i_gold": 5}}}}}})",
                            ExtensionMethod::ServerNow().Ticks())));
    // 2 of 3 fills are used, so there is room, and the gold in SI is waiting to be collected.
    EXPECT_TRUE(supplies.SupplyDatas[content].EnableUpdate() && supplies.SupplyDatas[content].IsRecieve());
    // Room alone isn't enough: no time has passed since SRT. A day later the same record is due.
    EXPECT_FALSE(supplies.IsRequestUpdate(content));
    Clock::FreezeUtc(DateTime(2026, 5, 6));
    EXPECT_TRUE(supplies.IsRequestUpdate(content));
    // With 3 of 3 there is no room left, however much time has passed, and an empty SI leaves
    // nothing to collect.
    supplies.UpdateSupplyInfo(Wrapped(R"({"stage_main": {"RC": 3, "SI": {}}})"));
    EXPECT_FALSE(supplies.IsRequestUpdate(content) || supplies.SupplyDatas[content].IsRecieve());
}

}  // namespace
