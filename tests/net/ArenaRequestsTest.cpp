/*
 * Drives the arena and helper requests against the test server and checks what lands in State(). A
 * fight runs in a fixed order: fetch opponents, pay for entry, then report the result. Skip moves
 * the clock to bring on daily limits, mail and the pay of lent heroes, and signing in again shows
 * what the server has kept. Await is for requests that must succeed, RefusalOf for the text of
 * those that must not.
 */
#include "net/Replies.h"
#include "server/ServerTables.h"
#include "server/routes/SharedRules.h"
#include "state/account/PostInfo.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/HelperInfo.h"
#include "state/events/HotdealInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpInfo.h"
#include "support/game/SignedInTest.h"
#include "tables/PlainTables.h"

namespace {

using testing::HasSubstr;

class ArenaRequestsTest : public OverHttpTest {
protected:
    static PvpInfo& Arena() { return State().PvpInfo; }
    // A revenge of -1 reports an ordinary fight. From 0 on it is the index, in the defence list,
    // of the attack that is being avenged.
    static RestRequest Report(const std::string& opponent, bool isWon, int revenge = -1) {
        const PvpConfig team{.Name = "me", .Team = {"CH_noa_01"}, .Levels = {1}, .Positions = {0}};
        return Session().RequestPvpResult(team, nullptr, opponent, isWon, revenge);
    }
};

TEST_F(ArenaRequestsTest, AFightCostsATicketMovesTheScoreAndCanBeAvenged) {
    ASSERT_TRUE(Await(Session().RequestGetPvpList(0)));
    ASSERT_EQ(Arena().BattleData->Configs.size(), 5u);
    const std::string opponent = Arena().BattleData->GetPublicKey(2);
    ASSERT_TRUE(Await(Session().RequestPvpGetBattleData(opponent, false)));
    EXPECT_EQ(Arena().EnemyTeam->SarnInfos->size(), 4u);
    EXPECT_TRUE(Arena().EnemyTeam->SupporterInfo);

    // Without an entry even a win is refused. The tickets are counted after this line and must
    // fall by exactly one on entry.
    EXPECT_THAT(RefusalOf(Report(opponent, true)), HasSubstr("No battle"));
    const auto tickets = State().GetAmount("i_pvp_ticket");
    ASSERT_TRUE(Await(Session().RequesetPvpEnter()));
    EXPECT_EQ(State().GetAmount("i_pvp_ticket"), tickets - 1);
    ASSERT_TRUE(Await(Report(opponent, true)));
    EXPECT_EQ(Arena().UserRankData->Score, 1020);
    EXPECT_EQ(QuestCount("quest_week_03"), 1);
    EXPECT_EQ(Parse<int>(Arena().UserRankData->Tier), 1) << "the screens count with tiers";
    // The win is kept at index 2, the place from which the opponent was picked; the other four
    // stay 0.
    EXPECT_THAT(Arena().BattleData->States, testing::ElementsAre(0, 0, PvpBattleData::Won, 0, 0));

    ASSERT_TRUE(Await(Session().RequestGetDefenceList()));
    ASSERT_TRUE(Await(Session().RequestPvpGetRevengeData(0)));
    EXPECT_EQ(Arena().EnemyTeam->Publickey, opponent);
    ASSERT_TRUE(Await(Session().RequesetPvpEnter()));
    ASSERT_TRUE(Await(Report(opponent, false, 0)));
    // The lost revenge is written to the attack it answers and leaves the earlier win in the list
    // of opponents alone. RevengeIndex goes back to -1, which stands for no revenge.
    EXPECT_EQ(Arena().DefenceList->GetState(0), PvpBattleData::Lost);
    EXPECT_EQ(Arena().BattleData->GetState(2), PvpBattleData::Won);
    EXPECT_EQ(Arena().RevengeIndex, -1);

    ASSERT_TRUE(Await(Session().RequestPvpGetRanking(0, 99)));
    // Ranks count from 1 and the fetched list from 0, so rank 7 is found at index 6. The player
    // must be within the range asked for, or at() throws.
    const auto own = static_cast<std::size_t>(Arena().UserRankData->Rank - 1);
    EXPECT_THAT(Arena().GetRankingConfigs().at(own).Team, testing::ElementsAre("CH_noa_01"));
    ExpectSameAfterSignIn();
}

TEST_F(ArenaRequestsTest, AFighterKeepsHisDefenceAndGetsHisTiersRewardOnceADay) {
    const auto mails = [] { return State().PostInfo.GetPostDatas().Get("post_arena").size(); };
    ASSERT_TRUE(Await(Session().RequestGetTargetList("player_marigold")));
    ASSERT_TRUE(Await(Session().RequesetPvpEnter()));
    ASSERT_TRUE(Await(Report(Arena().BattleData->GetPublicKey(0), false)));
    RefusalOf(Session().RequestPvpSetDefenceConfig({.Team = {"CH_nobody"}}));
    ASSERT_TRUE(Await(Session().RequestPvpSetDefenceConfig({.Team = {"CH_shion_01"}})));

    const std::size_t before = mails();
    // The claims fall on the day of the fight, a day later, and once more on that later day. All
    // three are answered without a refusal, yet only one letter may come of them.
    for (const int days : {0, 1, 0}) {
        Skip(TimeSpan::FromDays(days));
        ASSERT_TRUE(Await(Session().RequestPvpGetReward()));
    }
    EXPECT_EQ(mails(), before + 1);
    SignInAgain();
    ASSERT_TRUE(Await(Session().RequestPvpGetDefenceConfig()));
    EXPECT_THAT(Arena().UserDefenceConfig->Team, testing::ElementsAre("CH_shion_01"));
}

TEST_F(ArenaRequestsTest, AnAttackCanBeAvengedForADay) {
    ASSERT_TRUE(Await(Session().RequestGetPvpList(0)));
    ASSERT_TRUE(Await(Session().RequesetPvpEnter()));
    // The beaten opponent strikes back, and his attack is entry 0, the one that the revenge
    // requests below ask for.
    ASSERT_TRUE(Await(Report(Arena().BattleData->GetPublicKey(0), true)));
    Skip(TimeSpan::FromHours(23));
    EXPECT_TRUE(Await(Session().RequestPvpGetRevengeData(0)));
    // 23 + 2 = 25 hours after the fight, just past the day in which an attack can be avenged.
    Skip(TimeSpan::FromHours(2));
    EXPECT_THAT(RefusalOf(Session().RequestPvpGetRevengeData(0)), HasSubstr("late"));
}

TEST_F(ArenaRequestsTest, ADefenceThatHeldBringsCoinsByMail) {
    // A combat power of a million is sent along so that attackers fail; the test needs a defence
    // that holds.
    ASSERT_TRUE(
        Await(Session().RequestPvpSetDefenceConfig({.CombatPower = 1'000'000, .Team = {"CH_shion_01"}})));
    ASSERT_TRUE(Await(Session().RequestGetDefenceList()));
    const auto mails = [] { return State().PostInfo.GetPostDatas().Get("post_arena").size(); };
    const std::size_t before = mails();
    // An attack may take days to come, so the test waits up to 20 and stops at the first.
    // DefenceList can still be null here, hence the null check before Configs is read.
    for (int day = 0; day < 20 && (!Arena().DefenceList || Arena().DefenceList->Configs.empty()); ++day) {
        Skip(TimeSpan::FromDays(1));
        ASSERT_TRUE(Await(Session().RequestGetDefenceList()));
    }
    ASSERT_FALSE(Arena().DefenceList->Configs.empty());
    EXPECT_NE(Arena().DefenceList->GetResult(0), 0);
    SignInAgain();
    EXPECT_GT(mails(), before);
}

TEST_F(ArenaRequestsTest, WhoStrikesBackInVainBringsCoinsWithTheDaysLetter) {
    ASSERT_TRUE(
        Await(Session().RequestPvpSetDefenceConfig({.CombatPower = 1'000'000, .Team = {"CH_shion_01"}})));
    ASSERT_TRUE(Await(Session().RequestGetPvpList(0)));
    ASSERT_TRUE(Await(Session().RequesetPvpEnter()));
    ASSERT_TRUE(Await(Report(Arena().BattleData->GetPublicKey(0), true)));
    ASSERT_TRUE(Await(Session().RequestGetDefenceList()));
    ASSERT_NE(Arena().DefenceList->GetResult(0), 0);
    // One number per letter, so the checks below see both how many letters came and what each
    // holds.
    const auto coins = [] {
        std::vector<int> found;
        for (const auto& [key, letter] : State().PostInfo.GetPostDatas().Get("post_arena"))
            found.push_back(letter.Items.Get("i_pvp_coin"));
        return found;
    };
    ASSERT_TRUE(Await(Session().RequestPvpGetReward()));
    EXPECT_THAT(coins(), testing::IsEmpty());
    Skip(TimeSpan::FromDays(1));
    ASSERT_TRUE(Await(Session().RequestPvpGetReward()));
    // The claim on the day of the fight gave no letter. A day later both sums, 5 and 30, must lie
    // in one letter: ElementsAre with a single value fails on two.
    EXPECT_THAT(coins(), testing::ElementsAre(5 + 30)) << "with what his tier brings";
}

TEST_F(ArenaRequestsTest, OnlyTheRefreshDuringTheCooldownIsPaid) {
    const auto cash = State().GetAmount("i_cash");
    ASSERT_TRUE(Await(Session().RequestGetPvpList(1)));
    EXPECT_THAT(RefusalOf(Session().RequestGetPvpList(1)), HasSubstr("yet"));
    ASSERT_TRUE(Await(Session().RequestGetPvpList(2)));
    // Three requests cost 20 in all: the first with 1 was free, the second with 1 was refused, and
    // the one with 2 was paid.
    EXPECT_EQ(State().GetAmount("i_cash"), cash - 20);
}

TEST_F(ArenaRequestsTest, TheChosenPresetBecomesThePlayersSide) {
    PvpOffenceData presets{.Index = 1};
    // Teams and Positions run in parallel: CH_noa_01 stands at position 3, the empty second slot
    // has -1, and the third hero is the supporter.
    presets.Teams[1] = {"CH_noa_01", "", "CH_shion_01"};
    presets.Positions[1] = {3, -1, PvPTeam::SupporterPosition};
    ASSERT_TRUE(Await(Session().RequestPvpSetOffenceConfig(presets)));
    SignInAgain();
    ASSERT_TRUE(Await(Session().RequestPvpGetOffenceConfig()));
    const PvPTeam& side = *Arena().MyTeam;
    // The key is the index in the team, not the position: CH_noa_01 is found at 0 although its
    // position is 3.
    EXPECT_EQ(side.SarnInfos->Get(0)->Tid, "CH_noa_01");
    EXPECT_EQ(side.SarnInfos->size(), 2u);
    EXPECT_EQ(side.SupporterInfo->Tid, "CH_shion_01");
    // The presets above carry no power, so the side's stored figure must have been reckoned from
    // the loaded heroes.
    EXPECT_EQ(side.CombatPower, side.GetCombatPower(false));
}

// The server can't reckon it, so the rows say what the game makes of each team.
TEST_F(ArenaRequestsTest, EveryOpponentIsAsStrongAsHisRowSays) {
    const server::ServerTables tables;
    for (const auto& row : tables.Account_Table().DataArray()) {
        if (row.pvp_score == 0) continue;
        ASSERT_TRUE(Await(Session().RequestPvpGetBattleData(row.tid, true)));
        EXPECT_EQ(Arena().EnemyTeam->GetCombatPower(true), row.combat_power) << row.tid;
        EXPECT_EQ(Arena().EnemyTeam->SarnInfos->size(), 4u) << row.tid;
        // The guess knows only the level, so it may miss the hero's real power by a fifth: for
        // 1000, anything from 800 to 1200 passes.
        for (const auto& [slot, hero] : *Arena().EnemyTeam->SarnInfos)
            EXPECT_NEAR(server::GuessCombatPower(hero->Level), hero->CombatPower, hero->CombatPower * 0.2)
                << "what the list of helpers says of " << hero->Tid << " of " << row.tid;
    }
}

using HelperRequestsTest = OverHttpTest;

TEST_F(HelperRequestsTest, ALentHeroEarnsGoldByTheHour) {
    const auto hero = std::make_shared<HelperData>(std::string("CH_noa_01"));
    ASSERT_TRUE(Await(Session().RequestHelperSetData({{"data_0", hero}})));
    EXPECT_THAT(RefusalOf(Session().RequestHelperSetData({{"data_1", hero}})), HasSubstr("already"));
    EXPECT_THAT(RefusalOf(Session().RequestHelperGetReward("data_0")), HasSubstr("No reward"));

    Skip(TimeSpan::FromMinutes(150));
    const auto gold = State().GetAmount("i_gold");
    ASSERT_TRUE(Await(Session().RequestHelperGetReward("data_0")));
    EXPECT_EQ(State().GetAmount("i_gold"), gold + 50);
    // A null hero empties the slot. The entry itself stays, with an empty PcTid, so it can still
    // be looked up and read.
    ASSERT_TRUE(Await(Session().RequestHelperSetData({{"data_0", nullptr}})));
    EXPECT_EQ(State().HelperInfo.Helpers.Get("data_0")->PcTid, "");
    ExpectSameAfterSignIn();
}

TEST_F(HelperRequestsTest, WhatALentHeroHasBroughtWaitsUntilItIsTaken) {
    const auto usesAfterDays = [this](int days) {
        Skip(TimeSpan::FromDays(days));
        SignInAgain();
        return State().HelperInfo.Helpers.Get("data_0")->UsedCount;
    };
    const auto hero = std::make_shared<HelperData>(std::string("CH_noa_01"));
    ASSERT_TRUE(Await(Session().RequestClanCreate("Lanterns", nullptr, {})));
    ASSERT_TRUE(Await(Session().RequestHelperSetData({{"data_0", hero}})));
    EXPECT_EQ(usesAfterDays(3), 0) << "there is nobody who could borrow him";
    ASSERT_TRUE(Await(Session().RequestClanDelete(State().ClanInfo.GetUserClanId())));

    // Whoever has just left a clan is kept from joining for a while; a day is enough to get past
    // that.
    Skip(TimeSpan::FromDays(1));
    ASSERT_TRUE(Await(Session().RequestClanJoin("clan_moonwalk", nullptr)));
    ASSERT_TRUE(Await(Session().RequestHelperSetData({{"data_0", hero}})));
    int uses = 0;
    for (int visit = 0; visit < 6; ++visit) {
        // usesAfterDays runs before the exchange, so before gets the last visit's count and uses
        // the new one. No reward is taken in these 30 days, so the count may grow or stay but not
        // fall.
        const int before = std::exchange(uses, usesAfterDays(5));
        EXPECT_GE(uses, before) << visit;
    }
    EXPECT_GT(uses, 0);
}

TEST_F(HelperRequestsTest, WhoLeavesHisClanGetsHisHeroesBackAndTheirPayByMail) {
    ASSERT_TRUE(Await(Session().RequestClanJoin("clan_moonwalk", nullptr)));
    const auto hero = std::make_shared<HelperData>(std::string("CH_noa_01"));
    ASSERT_TRUE(Await(Session().RequestHelperSetData({{"data_0", hero}})));
    Skip(TimeSpan::FromHours(5));
    ASSERT_TRUE(Await(Session().RequestClanLeave("clan_moonwalk")));
    // Leaving empties the slot, and the pay for the five hours comes as one letter instead of
    // being lost.
    EXPECT_EQ(State().HelperInfo.Helpers.Get("data_0")->PcTid, "");
    EXPECT_EQ(State().PostInfo.GetPostDatas().Get("post_helper").size(), 1u);
    ExpectSameAfterSignIn();
}

TEST_F(HelperRequestsTest, OnlyAClansHeroesCanBeBorrowedAndEachOnceADay) {
    const std::string lender = "player_dalmuri";
    const auto borrow = [&] {
        // A borrowing that is turned down is still an answered request, so Await is true either
        // way and only the callback's flag tells. It starts as false in case the callback isn't
        // called.
        bool isBorrowed = false;
        EXPECT_TRUE(Await(Session().RequestHelperChoose("", lender, "data_1", {},
                                                        [&](JToken, bool is) { isBorrowed = is; })));
        return isBorrowed;
    };
    EXPECT_FALSE(borrow());
    ASSERT_TRUE(Await(Session().RequestClanJoin("clan_moonwalk", nullptr)));
    // The callback files the helpers in State(), where the check below looks for them.
    ASSERT_TRUE(Await(Session().RequestHelperGetClanHelpers("clan_moonwalk", [](JToken reply) {
        State().HelperInfo.UpdateClanHelperDatas(At(reply, {"result", "helperdatas"}));
    })));
    EXPECT_TRUE(State().HelperInfo.GetClanHelperData(lender, "data_1"));
    ASSERT_TRUE(borrow());
    EXPECT_TRUE(State().HelperInfo.HelperSarns.Get(lender).Get("data_1"));

    ASSERT_TRUE(Await(Session().RequestHelperUse(lender, "data_1")));
    EXPECT_TRUE(State().HelperInfo.IsUsedHelper(lender, "data_1"));
    EXPECT_THAT(RefusalOf(Session().RequestHelperUse(lender, "data_1")), HasSubstr("again"));
    EXPECT_TRUE(Await(Session().RequestStageClear({.resultType = ResultType::Victory,
                                                   .stageTid = "stage_main_01_01",
                                                   .helperPublicKey = lender,
                                                   .helperSlotKey = "data_1"})))
        << "a win counts all the same";
    Skip(TimeSpan::FromDays(1));
    ASSERT_TRUE(Await(Session().RequestHelperRefreshCount()));
    EXPECT_EQ(State().HelperInfo.UsedCount, 0);
    SignInAgain();
    EXPECT_FALSE(State().HelperInfo.IsUsedHelper(lender, "data_1"));
}

TEST_F(HelperRequestsTest, AHotDealOpensOnlyWhenItIsEarned) {
    // An unearned deal isn't refused: the request succeeds and adds nothing, so InfoDic has to be
    // looked at. The edit on the server then meets the condition, and the same request opens the
    // deal.
    ASSERT_TRUE(Await(Session().RequestHotdealAdd("deal_level_10")));
    EXPECT_FALSE(State().HotdealInfo.InfoDic.Contains("deal_level_10"));
    Edit([](server::Player& player) { player.Account().Set("L", 10); });
    ASSERT_TRUE(Await(Session().RequestHotdealAdd("deal_level_10")));
    EXPECT_TRUE(State().HotdealInfo.InfoDic.Contains("deal_level_10"));
}

}  // namespace
