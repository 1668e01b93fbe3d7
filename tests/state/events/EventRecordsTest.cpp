/*
 * Sends event records one after another and checks that they merge into what the player holds, and
 * that red dots, event times, offers and minigames follow. The records in a test build on each
 * other, so their order counts.
 */
#include "core/QNPlayerPrefs.h"
#include "engine/base/Clock.h"
#include "state/RecordTest.h"
#include "state/events/EventInfo.h"
#include "state/events/HotdealInfo.h"
#include "state/events/MiniGameInfo.h"
#include "state/progress/RewardInfo.h"

#include <fmt/format.h>

using testing::ElementsAre;

namespace {

class EventRecordsTest : public RecordTest {};

TEST_F(EventRecordsTest, APassIsLitWhileARewardOfItsTracksWaits) {
    GiveRedDots({{"pass"}, {"reddot_pass_tab", 1, -1, {"pass"}}});
    for (const int tab : {0, 1}) dots.Renew("reddot_pass_tab", tab);
    const auto litAfter = [&](const std::string& passes) {
        player.EventInfo.UpdateEvent(Wrapped(R"({"pass": )" + passes + "}"));
        return Lit("reddot_pass_tab");
    };
    // Passes are tabs in the order of the record: spring is 0, summer 1. Summer has L at 2 and P2
    // not yet taken, so tab 1 is lit; the key odd makes no difference.
    EXPECT_THAT(
        litAfter(
            R"({"spring": {"L": 0}, "summer": {"L": 2, "B": "free", "NP": {"P1": 1, "P2": 0, "odd": 1}}})"),
        ElementsAre(1));
    EXPECT_THAT(litAfter(R"({"summer": {"NP": {"P2": 1}}})"), ElementsAre());
    // Premium opens the second track, where P1 is taken but P2 waits.
    EXPECT_THAT(litAfter(R"({"summer": {"B": "premium", "PP": {"P1": 1}}})"), ElementsAre(1));
}

TEST_F(EventRecordsTest, EventsRunByTheServersClockWhereverTheDeviceIs) {
    // Nine o'clock on the server is midnight UTC, so the hours below count from the start. CT, one
    // hour later, still belongs to the event; the device's offset changes nothing.
    const DateTime start(2026, 6, 1, 9);
    EventInfo& events = player.EventInfo;
    events.UpdateEvent(Wrapped(R"({"attendance": {"week": {"N": 2}}, "gacha": {"P": 4}})"));
    EXPECT_THAT(
        events.UpdateEvent(Wrapped(fmt::format(
            R"({{"attendance": {{"month": {{"N": 9}}}}, "gacha": {{}}, "event": {{"fair": {{"ST": {}, "CT": {}}}}}}})",
            start.Ticks(), start.AddHours(1).Ticks()))),
        ElementsAre(std::pair("month", 9)));
    // An empty gacha keeps the 4 of the record before.
    EXPECT_EQ(events.PickupPoint, 4);
    Clock::SetLocalOffset(TimeSpan::FromHours(-5));
    for (const auto& [hours, isOpen] : {std::pair(-1, false), {0, true}, {1, true}, {2, false}}) {
        Clock::FreezeUtc(DateTime(2026, 6, 1).AddHours(hours));
        EXPECT_EQ(events.IsEventOpened("fair"), isOpen) << hours;
    }
}

TEST_F(EventRecordsTest, AnOfferEndsAfterItsHours) {
    tables.Give<Hot_Deal_Table>({{.tid = "bargain", .deal_period = 24}});
    HotdealInfo& deals = player.HotdealInfo;
    deals.UpdateHotdealInfo(Wrapped(R"({"HD": {"bargain": {"ST": 1000}, "empty": {}}})"));
    // Marks the offers held at this moment, so unlisted, which comes later, stays unchecked.
    deals.UpdateCheck();
    deals.UpdateHotdealInfo(Wrapped(R"({"HD": {"bargain": {"PS": 1}, "unlisted": {"ST": 5}}})"));
    EXPECT_THAT(KeysOf(deals.InfoDic), ElementsAre("bargain", "unlisted"));
    // 1000 plus 24 hours of 36,000,000,000 ticks; the second record has no ST and does not move
    // it. An offer without values, such as empty, is not kept.
    EXPECT_EQ(deals.InfoDic["bargain"].EndTick, 864'000'001'000);
    EXPECT_TRUE(deals.InfoDic["bargain"].IsPurchased());
    EXPECT_TRUE(deals.IsChecked("bargain") && !deals.IsChecked("unlisted"));
}

TEST_F(EventRecordsTest, TheRunningMinigameIsLitUntilItIsEnteredAndItsRewardsAreTaken) {
    tables.Give<Minigame_Table>({{"june", "snake", "06/01/2026 00:00", "07/01/2026 00:00"}});
    tables.Give<Minigame_Mission_Table>({{.tid = "thousand",
                                          .mission_condition_type = "Score",
                                          .game_group = "snake",
                                          .completed_value = 1000}});
    GiveRedDots({{"reddot_minigame"}, {"reddot_minigame_mission"}});
    const auto lit = [&] {
        player.MiniGameInfo.UpdateReddotData();
        return std::pair(IsLit("reddot_minigame"), IsLit("reddot_minigame_mission"));
    };
    player.SetNowTime(DateTime(2026, 6, 1));
    EXPECT_EQ(MiniGameInfo::GetMinigameInProgress(), "june");
    player.SetNowTime(DateTime(2026, 6, 2));
    EXPECT_EQ(lit(), std::pair(true, false)) << "without a record";
    // The key holds the game group, snake, not the row's tid, june.
    QNPlayerPrefs::SetString(MiniGameInfo::LastEnteredKey, "snake");
    // A score of exactly 1000 completes the mission.
    player.MiniGameInfo.UpdateInfo(Wrapped(R"({"snake": {"HS": 1000}})"));
    EXPECT_EQ(lit(), std::pair(false, true));
    player.RewardInfo.AddRewardData(RewardType::snake, "thousand");
    EXPECT_EQ(lit(), std::pair(false, false));
}

}  // namespace
