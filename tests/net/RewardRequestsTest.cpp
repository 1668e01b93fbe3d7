/*
 * Drives the ways in which an account earns rewards against the test server: quests, guide, pass,
 * mail, boxes, supplies, collection, affection, messenger and minigame. Edit, Give and Win bring
 * the account into a state and Skip moves the clock. Then Await sends a request that has to
 * succeed and RefusalOf one that has to fail, and the amounts in State(), the game's own copy of
 * the account, are compared with the expected ones. Many tests close with ExpectSameAfterSignIn,
 * which holds that copy, as the replies have changed it, against the one a new sign-in brings.
 */
#include "core/QNPlayerPrefs.h"
#include "core/TimeHelpers.h"
#include "engine/base/Clock.h"
#include "net/Replies.h"
#include "state/RedDotManager.h"
#include "state/account/PostInfo.h"
#include "state/account/TalkInfo.h"
#include "state/events/EventInfo.h"
#include "state/events/MiniGameInfo.h"
#include "state/helpers/RewardHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/SupplyInfo.h"
#include "state/progress/NaviQuestInfo.h"
#include "state/quests/QuestBase.h"
#include "support/game/SignedInTest.h"
#include "tables/TableManager.h"
#include "tables/content/MinigameRows.h"
#include "tables/screens/SarnTalk_Table.h"
#include "ui/cells/ItemCellData.h"

#include <map>

namespace {

using Consts::QUEST_TYPE;
using testing::HasSubstr;

class RewardRequestsTest : public OverHttpTest {
protected:
    // The same key fills both arguments. For a feat it is a fixed name such as feat_stage, while
    // the Tid in the data found moves on with each step. The key must exist, since the result is
    // dereferenced at once.
    static const QuestData& Quest(QUEST_TYPE type, const std::string& key) {
        return *State().QuestBase.GetQuestData(type, key, key);
    }
    // Only builds the request; it is up to Await or RefusalOf to send it and judge the answer. The
    // type all lets one list hold daily quests as well as feats.
    static RestRequest Claim(const RestApiManager::Tids& quests) {
        return Session().RequestQuestReward(quests, QUEST_TYPE::all, {}, {});
    }
    // Gives the keys of the mails of one kind that are not received yet, in the order of their
    // container. Time plays no part here: a mail that has expired still counts until it has been
    // taken out of the state.
    static std::vector<std::string> Waiting(const std::string& postTid) {
        std::vector<std::string> keys;
        for (const auto& [key, mail] : State().PostInfo.GetPostDatas().Get(postTid))
            if (!mail.Received) keys.push_back(key);
        return keys;
    }
    // The clock moves first and the sign-in follows, so that the sign-in is what has to notice the
    // new day.
    void SignInAfterDays(int days) {
        Skip(TimeSpan::FromDays(days));
        SignInAgain();
    }
};

TEST_F(RewardRequestsTest, QuestsCountWhatThePlayerDoesAndBeginAgainWithTheirDayOrWeek) {
    Win({"stage_main_01_01", "stage_main_01_01"});
    // Two wins are enough for quest_daily_01 but not for quest_daily_02. One unfinished quest has
    // to sink the whole list, so the finished one must still be claimable afterwards and nothing
    // may be half paid.
    RefusalOf(Claim({"quest_daily_01", "quest_daily_02"}));
    EXPECT_TRUE(Quest(QUEST_TYPE::daily, "quest_daily_01").IsClaimable());

    Win({"stage_main_01_01"});
    const int gold = State().GetAmount("i_gold");
    // quest_daily_01 stands in the list twice on purpose. It must count once: quest_daily_08 rises
    // to 2 for the two different quests, not to 3 for the three keys.
    ASSERT_TRUE(Await(Claim({"quest_daily_01", "quest_daily_02", "quest_daily_01"})));
    RefusalOf(Claim({"quest_daily_01"}));
    EXPECT_EQ(State().GetAmount("i_gold"), gold + 2000);
    EXPECT_EQ(Quest(QUEST_TYPE::daily, "quest_daily_08").Value, 2);
    EXPECT_EQ(State().EventInfo.GetPassData("pass_character_01")->CumulativeExp, 20);
    ExpectSameAfterSignIn();

    // After one day the daily values start from nothing, while the week keeps its 3 wins. Four
    // days later the week has begun again as well, and only the special quest still holds the 3.
    SignInAfterDays(1);
    EXPECT_TRUE(Quest(QUEST_TYPE::daily, "quest_daily_01").IsClaimable());
    EXPECT_EQ(Quest(QUEST_TYPE::daily, "quest_daily_02").Value, 0);
    EXPECT_EQ(Quest(QUEST_TYPE::week, "quest_week_01").Value, 3);
    SignInAfterDays(4);
    EXPECT_EQ(Quest(QUEST_TYPE::week, "quest_week_01").Value, 0);
    EXPECT_EQ(Quest(QUEST_TYPE::special, "quest_special_01").Value, 3);
}

TEST_F(RewardRequestsTest, FeatsAndGuideQuestsGoOnStepByStep) {
    RefusalOf(Session().RequestUserGetNaviQuestReward("navi_quest_01"));
    Win({"stage_main_01_01", "stage_main_01_03"});
    ASSERT_TRUE(Await(Session().RequestUserGetNaviQuestReward("navi_quest_01")));
    RefusalOf(Session().RequestUserGetNaviQuestReward("navi_quest_01"));
    EXPECT_EQ(State().NaviQuestInfo.Tid, "navi_quest_02");
    // Each guide quest asks for something of its own: the second is refused until the pellets are
    // used. The third can then be claimed straight away, without another action in between.
    RefusalOf(Session().RequestUserGetNaviQuestReward("navi_quest_02"));
    ASSERT_TRUE(Await(Session().AddExpPellet("CH_noa_01", 2, {CountedItem("i_exp_pellet_01", 10)})));
    ASSERT_TRUE(Await(Session().RequestUserGetNaviQuestReward("navi_quest_02")));
    ASSERT_TRUE(Await(Session().RequestUserGetNaviQuestReward("navi_quest_03")));

    // Both rounds send the same key. The first claim moves the feat on to its next step and the
    // second claims that one, which leads to quest_feat_stage_03; there the wins no longer suffice
    // and the third claim is refused.
    for (int step = 0; step < 2; ++step) ASSERT_TRUE(Await(Claim({"feat_stage"})));
    RefusalOf(Claim({"feat_stage"}));
    EXPECT_EQ(Quest(QUEST_TYPE::feat, "feat_stage").Tid, "quest_feat_stage_03");
    ExpectSameAfterSignIn();
}

TEST_F(RewardRequestsTest, WhoHadComeToTheEndGoesOnWhenTheTablesHaveGrown) {
    Win({"stage_main_01_01", "stage_main_01_02", "stage_main_01_03"});
    // Accounts that have come to the guide's end in older versions don't know with which step.
    for (const auto& [last, next] :
         {std::pair{"", "navi_quest_02"}, {"navi_quest_05", "navi_quest_21"}, {"navi_quest_20", ""}}) {
        SCOPED_TRACE(last);
        // Writes what an account looks like that had finished everything: the last feat step is
        // received and the guide's T is empty. The field left names the guide quest finished last,
        // and the first case leaves it empty.
        Edit([&](server::Player& player) {
            player.Data("quest")["feat"]["feat_stage"].Set("T", "quest_feat_stage_03");
            player.Data("quest")["feat"]["feat_stage"].Set("S", ToInt(Consts::RewardState::Received));
            player.Data("naviquest").Set("T", "");
            player.Private("guide").Set("left", last);
        });
        // The sign-in has to move both on. The feat goes from step 03 to 04, and the guide goes on
        // behind the quest it left, for example from navi_quest_05 to navi_quest_21; after
        // navi_quest_20 nothing follows and the Tid stays empty.
        SignInAfterDays(1);
        EXPECT_EQ(Quest(QUEST_TYPE::feat, "feat_stage").Tid, "quest_feat_stage_04");
        EXPECT_EQ(State().NaviQuestInfo.Tid, next);
    }
}

TEST_F(RewardRequestsTest, LaterGuideQuestsCountFromTheirBeginning) {
    // These three wins come before the quest begins and must not count. If they did, the claim
    // after the next two wins would go through, and the count at the end would be 6 instead of 3.
    Win({"con_gold_01_lv1", "con_gold_01_lv1", "con_gold_01_lv1"});
    Edit([](server::Player& player) { player.Data("naviquest").Set("T", "navi_quest_21"); });
    Win({"con_gold_01_lv1", "con_gold_01_lv1"});
    RefusalOf(Session().RequestUserGetNaviQuestReward("navi_quest_21"));
    Win({"con_gold_01_lv1"});
    EXPECT_EQ(State().NaviQuestInfo.Count, 3);
    ASSERT_TRUE(Await(Session().RequestUserGetNaviQuestReward("navi_quest_21")));
    EXPECT_EQ(State().NaviQuestInfo.Tid, "navi_quest_22");
    ExpectSameAfterSignIn();
}

TEST_F(RewardRequestsTest, AGuideQuestWaitsForNoFeatThatIsStillToBeCollected) {
    Give({{"i_char_breakthrough_01", 75}});
    Edit([](server::Player& player) { player.Data("naviquest").Set("T", "navi_quest_14"); });
    // Steps 1 to 3 don't fulfil the guide quest, step 4 does. By then feat_awaken still stands at
    // its first step, unclaimed, which must not hold the guide quest back.
    for (const int step : {1, 2, 3})
        ASSERT_TRUE(Await(Session().BreakthroughCharacter("CH_noa_01", step, "stone")));
    RefusalOf(Session().RequestUserGetNaviQuestReward("navi_quest_14"));
    ASSERT_TRUE(Await(Session().BreakthroughCharacter("CH_noa_01", 4, "stone")));
    EXPECT_EQ(Quest(QUEST_TYPE::feat, "feat_awaken").Tid, "quest_feat_awaken_01");
    ASSERT_TRUE(Await(Session().RequestUserGetNaviQuestReward("navi_quest_14")));
}

// One request with three gifts has to raise the weekly quest by 3, not by 1 for the request.
TEST_F(RewardRequestsTest, EachGiftCountsAlsoWhenSeveralAreGivenAtOnce) {
    ASSERT_TRUE(
        Await(Session().RequestCharacterAddLikeAbility("CH_noa_01", {CountedItem("i_like_gift_01", 3)})));
    EXPECT_EQ(Quest(QUEST_TYPE::week, "quest_week_05").Value, 3);
}

// As quests have filled the pass; at level 3 since its levels don't cost 200 any more.
void RaisePass(server::Player& player) {
    // Writes straight into the saved account, because AddPassExp is refused: a client may not
    // raise its pass by itself.
    player.Section("eventinfo")["pass"]["pass_character_01"].Set("CE", 400);
}

TEST_F(RewardRequestsTest, ThePassGivesBothRewardsOfTheLevelsReached) {
    const std::string pass = "pass_character_01";
    EXPECT_THAT(RefusalOf(Session().AddPassExp(pass, 450)), HasSubstr("Quests"));
    Edit(RaisePass);
    // At level 3 the free reward of level 2 can be taken once, and that of level 4 is out of
    // reach. Collecting all at the end has to skip what was taken singly and leave nothing of the
    // levels reached.
    ASSERT_TRUE(Await(Session().GetPassReward(pass, 2, "free")));
    RefusalOf(Session().GetPassReward(pass, 2, "free"));
    RefusalOf(Session().GetPassReward(pass, 4, "free"));
    ASSERT_TRUE(Await(Session().GetPassReward(pass, 1, "normal")));
    ASSERT_TRUE(Await(Session().GetAllPassReward(pass)));
    EXPECT_FALSE(State().EventInfo.GetPassData(pass)->HasUnclaimedReward());
    ExpectSameAfterSignIn();
}

TEST_F(RewardRequestsTest, ANewPassMailsWhatTheLastOneHadLeft) {
    Edit(RaisePass);
    // A reference to the state and no copy, so that the checks below see the pass as EventCheck
    // has left it.
    const auto& passes = State().EventInfo;
    ASSERT_TRUE(Await(Session().GetPassReward("pass_character_01", 1, "free")));
    // After 61 days a new pass runs under the same key. It begins at level 1 with nothing
    // collected, and what the old one still owed, all but the free reward of level 1, comes in a
    // single mail.
    Skip(TimeSpan::FromDays(61));
    ASSERT_TRUE(Await(Session().EventCheck()));
    EXPECT_EQ(passes.GetPassData("pass_character_01")->Level, 1);
    EXPECT_TRUE(passes.GetPassData("pass_character_01")->Normal.empty());
    ASSERT_EQ(Waiting("post_season").size(), 1u);
    EXPECT_EQ(State().PostInfo.GetPostDatas().Get("post_season").begin()->second.Items.Get("i_gold"), 1000);
}

TEST_F(RewardRequestsTest, AfterTheLastPassItsRestIsMailedOnceAndTheBadgeGoesOut) {
    Edit(RaisePass);
    // Reads the first badge entered under reddot_pass_tab; a value above 0 means that it is shown.
    const auto isLit = [] {
        return RedDotManager::Instance()->RedDotDic.Get("reddot_pass_tab").begin()->second->Value > 0;
    };
    EXPECT_TRUE(isLit());
    // The difference to the present puts the clock on 2 January 2100, whatever time the test began
    // at. No pass follows there, so the sign-in itself has to settle the old one.
    Skip(DateTime(2100, 1, 2) - Clock::UtcNow());
    // The second start must find the rest already mailed: there is still one mail and not two.
    for (int starts = 0; starts < 2; ++starts) {
        SignInAgain();
        EXPECT_FALSE(State().EventInfo.GetPassData("pass_character_01")->HasUnclaimedReward());
        EXPECT_FALSE(isLit());
        EXPECT_EQ(Waiting("post_season").size(), 1u);
    }
}

// A day, a week with its minigame, and a new pass.
TEST_F(RewardRequestsTest, ANewDayFindsWhoStayedSignedInAsASignInWould) {
    Win({"stage_main_01_01", "stage_main_01_02", "stage_main_01_03", "stage_main_01_04", "stage_main_01_05"});
    ASSERT_TRUE(Await(Session().GetAllPassReward("pass_character_01")));
    for (const DateTime midnight : {DateTime(2026, 6, 4), DateTime(2026, 6, 8), DateTime(2026, 7, 1)}) {
        // Goes to 23:00 on the evening before. The sign-in there takes in the days jumped over, so
        // that midnight is the only change left for the running game to find.
        Skip(midnight.AddHours(-1) - ExtensionMethod::ServerNow());
        const auto* minigame = MiniGameInfo::RunningMinigameSeason(true);
        ASSERT_TRUE(minigame);
        QNPlayerPrefs::SetString(MiniGameInfo::LastEnteredKey, minigame->minigame_group);
        SignInAgain();
        // From 23:00 this leads to 00:01. The reset event now has to bring the state, without a
        // sign-in, to where ExpectSameAfterSignIn finds it after one.
        Skip(TimeSpan::FromMinutes(61));
        State().InvokeResetTimeEvent(true);
        ExpectSameAfterSignIn();
    }
}

TEST_F(RewardRequestsTest, AttendanceMailsOneRewardADayAndOnlyTheDailyBoardStartsOver) {
    // A second sign-in on the first day must not mail again: the two letters are one from each
    // board, attendance_daily and attendance_new.
    SignInAgain();
    EXPECT_EQ(Waiting("post_attendance").size(), 2u);
    for (int day = 2; day <= 29; ++day) {
        Skip(TimeSpan::FromDays(1));
        ASSERT_TRUE(Await(Session().EventCheck()));
    }
    // On day 29 the daily board stands at 1 again, while the other one is over and shows -1.
    // Together they have mailed 29 daily rewards, one for each day, and 7 from the board for
    // newcomers.
    EXPECT_EQ(State().EventInfo.Attendance.Get("attendance_daily").Prograss, 1);
    EXPECT_EQ(State().EventInfo.Attendance.Get("attendance_new").Prograss, -1);
    EXPECT_EQ(Waiting("post_attendance").size(), 29u + 7u);
}

TEST_F(RewardRequestsTest, WhatThePlayerHasForGoodComesAsPiecesOrJade) {
    const server::Goods treasures{
        {"i_hero_CH_canna_01", 2}, {"i_costume_canna_spring", 1}, {"i_edge_moon", 1}};
    // Two equal mails, so that the second brings everything again that the first has already
    // given.
    Edit([&](server::Player& player) {
        for (int i = 0; i < 2; ++i) player.Mail("post_reward", treasures);
    });
    using Given = std::map<std::string, int>;
    // Takes the first waiting mail and adds up the reward cells of the reply by Tid, since one Tid
    // may fill several cells. The map is a local that the reader writes into, so the reply has to
    // be read before the lambda returns, which waiting for the request sees to.
    const auto receive = [&] {
        Given given;
        const auto read = [&](auto reply) {
            for (const auto& cell : Utils::ToRewardCellDatas(At(reply, {"result", "reward"})))
                given[cell->Tid] += cell->RewardAmount;
        };
        EXPECT_TRUE(Await(Session().RequestPostGetReward("0", {"post_reward"},
                                                         {Waiting("post_reward").front()}, true, read)));
        return given;
    };
    // The mail holds the hero twice. The first copy joins the account and the second turns into 10
    // pieces; costume and edge are new and come as they are.
    EXPECT_EQ(receive(), (Given{{"i_costume_canna_spring", 1},
                                {"i_edge_moon", 1},
                                {"i_hero_CH_canna_01", 1},
                                {"i_piece_CH_canna_01", 10}}));
    // The feat has to follow the heroes owned, so the copy that became pieces does not count.
    EXPECT_EQ(QuestCount("feat_heroes"), std::ssize(State().CharacterInfo.GetAllSarn()));
    // Now everything is owned already: both heroes become 10 pieces each, and costume and edge
    // together become 325 i_free_cash. With the 10 from before that makes 30 pieces.
    EXPECT_EQ(receive(), (Given{{"i_free_cash", 325}, {"i_piece_CH_canna_01", 20}}));
    EXPECT_EQ(State().GetAmount("i_piece_CH_canna_01"), 30);
    ExpectSameAfterSignIn();
}

TEST_F(RewardRequestsTest, MailIsReceivedOnceAndNotAfterItsTime) {
    std::int64_t refusal = 0;
    // A refused code still counts as a finished request, so Await is true either way and the
    // status comes through the callback. The reset to 0 makes 0 mean that no refusal was reported.
    const auto redeem = [&](const std::string& code) {
        refusal = 0;
        EXPECT_TRUE(Await(
            Session().RequestUseCoupon("coupon_welcome", code, [&](auto status) { refusal = status; })));
        return refusal;
    };
    EXPECT_EQ(redeem("GUESSED"), 230);
    EXPECT_EQ(redeem("안녕장승골"), 0);
    // This code is refused with 220 because another code of the same coupon has just been used. In
    // 2100, below, the same code gets 210, so the end of its time is looked at before its use.
    EXPECT_EQ(redeem("HELLOVALLEY"), 220);

    const int cash = State().GetAmount("i_cash");
    // The keys are kept before the mail is taken, since Waiting leaves out what is received and
    // the second request has to name the same mail again.
    const auto coupon = Waiting("post_coupon");
    ASSERT_TRUE(Await(Session().RequestPostGetReward("0", {"post_coupon"}, coupon, true)));
    RefusalOf(Session().RequestPostGetReward("0", {"post_coupon"}, coupon, true));
    EXPECT_EQ(State().GetAmount("i_cash"), cash + 100);
    ExpectSameAfterSignIn();

    Edit([](server::Player& player) { player.Mail("post_day", "reward_quest_event"); });
    // An expired mail gives nothing but stays in the list until RequestPostVerifyExpired clears it
    // away. That request may remove only what has expired: the mails of attendance and welcome
    // must still be there.
    Skip(TimeSpan::FromDays(10));
    RefusalOf(Session().RequestPostGetReward("0", {"post_day"}, {Waiting("post_day")[0]}, true));
    ASSERT_TRUE(Await(Session().RequestPostVerifyExpired(State().PostInfo.GetExpiredPostKeys())));
    EXPECT_TRUE(Waiting("post_day").empty());
    EXPECT_FALSE(Waiting("post_attendance").empty() || Waiting("post_welcome").empty());
    Skip(DateTime(2100, 1, 2) - Clock::UtcNow());
    EXPECT_EQ(redeem("HELLOVALLEY"), 210);
}

TEST_F(RewardRequestsTest, TheHighestFloorOfTheEndlessRoadPaysOnceADay) {
    const int gold = State().GetAmount("i_gold");
    // The lower floor is cleared last, which tells the highest floor from the latest one. Clearing
    // pays no gold at once; the reward comes by mail from the next day on.
    for (const char* floor : {"con_road_003", "con_road_002"})
        ASSERT_TRUE(Await(Session().RequestDungeonClear({ResultType::Victory, floor}, nullptr)));
    EXPECT_EQ(State().GetAmount("i_gold"), gold);
    for (std::size_t days = 1; days <= 2; ++days) {
        Skip(TimeSpan::FromDays(1));
        // Signing in twice on one day must mail only once, so the number of mails equals the
        // number of days.
        for (int starts = 0; starts < 2; ++starts) SignInAgain();
        EXPECT_EQ(Waiting("post_road").size(), days);
    }
    EXPECT_EQ(State().PostInfo.GetPostDatas().Get("post_road").begin()->second.Items.Get("i_gold"), 300);
}

TEST_F(RewardRequestsTest, ALetterComesEveryDayButTheFirst) {
    for (int asked = 0; asked < 2; ++asked) ASSERT_TRUE(Await(Session().RequestGetPushPost("p_push_1")));
    EXPECT_TRUE(Waiting("post_day").empty());

    // Stops five seconds before the letter is due. Asking for the time must not bring it early.
    Skip(TimeSpan::FromHours(17) - TimeSpan::FromSeconds(5.0));
    ASSERT_TRUE(Await(Session().RequestGetDailyPushTime()));
    EXPECT_TRUE(Waiting("post_day").empty());
    Skip(TimeSpan::FromSeconds(5.0));
    // 160 frames of 0.1 seconds give the running game 16 seconds to notice that the time has come
    // and fetch the letter by itself; the test sends no request for it.
    Frames(160, 0.1f);
    Settle();
    EXPECT_EQ(Waiting("post_day").size(), 1u);
    // Whoever comes back later finds it as well.
    SignInAfterDays(1);
    EXPECT_EQ(Waiting("post_day").size(), 2u);
}

TEST_F(RewardRequestsTest, BoxesAreUsedUpForWhatTheyHold) {
    Give({{"i_box_choice_01", 2}, {"i_box_gold_01", 1}});
    // Some come in stacks.
    const auto countPieces = [] {
        int count = static_cast<int>(State().AllEquipInfos.EquipInfos.size());
        for (const auto& [tid, held] : State().AllEquipInfos.StackEquipInfos) count += held;
        return count;
    };
    const int pieces = countPieces();
    const int gold = State().GetAmount("i_gold");
    ASSERT_TRUE(Await(Session().RequestRewardUseRandomBox("i_box_equip_01", 3, false)));
    // One gold box was given above, yet two can be opened, so the account began with one. The next
    // request finds none left.
    ASSERT_TRUE(Await(Session().RequestRewardUseRandomBox("i_box_gold_01", 2, true)));
    RefusalOf(Session().RequestRewardUseRandomBox("i_box_gold_01", 1, true));
    RefusalOf(Session().RequestRewardUseRandomBox("i_box_choice_01", 1, true));
    // Three choice boxes are held, the two given and one from the start. So 4 is more than there
    // are, and -1 must not pass as an amount and add boxes instead of using them.
    for (const int count : {4, -1})
        RefusalOf(Session().RequestRewardUseChoiceBox("i_box_choice_01", {{"i_essence_red_02", count}}));
    ASSERT_TRUE(Await(Session().RequestRewardUseChoiceBox("i_box_choice_01", {{"i_essence_red_02", 2}})));

    EXPECT_EQ(countPieces(), pieces + 3);
    EXPECT_EQ(State().GetAmount("i_gold"), gold + 10000);
    EXPECT_EQ(State().GetAmount("i_essence_red_02"), 6);
    EXPECT_EQ(State().GetAmount("i_box_choice_01"), 1);
    ExpectSameAfterSignIn();
}

TEST_F(RewardRequestsTest, SuppliesPileUpToTheLimitOfTheirLevel) {
    Win({"con_cave_001"});
    EXPECT_EQ(State().GetSupplyLevel(), 1);
    // Right after the win nothing has piled up, and an empty claim is refused.
    RefusalOf(Session().RequestSupplyGetReward({}));
    Skip(TimeSpan::FromMinutes(25));
    ASSERT_TRUE(Await(Session().RequestSupplyUpdate({})));
    EXPECT_EQ(State().SupplyInfo.GetSupplyDatas(Consts::CONTENTS_TYPE_ID::manjang)->Get("i_gold"), 100);

    Skip(TimeSpan::FromHours(11));
    const int gold = State().GetAmount("i_gold");
    // Claims without asking for an update first, so the server has to work out the supplies
    // itself. The limit is 60 portions of 50, which makes 3000 gold; after 25 minutes there were
    // two portions, 100.
    ASSERT_TRUE(Await(Session().RequestSupplyGetReward({})));
    EXPECT_EQ(State().GetAmount("i_gold"), gold + 60 * 50);
}

TEST_F(RewardRequestsTest, TheCollectionRewardsLevelsAndWholeGroups) {
    RefusalOf(Session().RequestRewardGetCollecionMissionReward({"collection_canna_level_10"}));
    RefusalOf(Session().RequestRewardReceiveCollection("threads", {0}));
    Edit([](server::Player& player) {
        for (const char* hero : {"CH_canna_01", "CH_bangno_01", "CH_sinsi_01"}) player.AddHero(hero);
        player.AddHeroExp("CH_canna_01", 1'000'000);
    });
    // Reads the new level right after Edit, without a sign-in of its own, and so relies on Edit to
    // bring the game up to date too.
    EXPECT_EQ(State().CharacterInfo.GetSarn("CH_canna_01")->Level, 20);
    const int cash = State().GetAmount("i_cash");
    ASSERT_TRUE(Await(Session().RequestRewardGetCollecionMissionReward({"collection_canna_level_10"})));
    ASSERT_TRUE(Await(Session().RequestRewardReceiveCollection("threads", {0})));
    // Step 0 has just been collected, and neither 1 nor a negative step may give anything.
    for (const int step : {0, 1, -1}) RefusalOf(Session().RequestRewardReceiveCollection("threads", {step}));
    EXPECT_GT(State().GetAmount("i_cash"), cash + 20);
    ExpectSameAfterSignIn();
}

TEST_F(RewardRequestsTest, GiftsAndTouchesRaiseAffectionWithinTheLimitsOfADay) {
    Give({{"i_like_gift_03", 100}});
    const std::string hero = "CH_noa_01";
    // Returns a copy, so each call shows the affection as it is at that moment.
    const auto affection = [&] { return *State().LikeAbilityinfo.GetData(hero); };
    const auto give = [&](int count, RestApiManager::OnReply done = {}) {
        return Session().AddExpLikeAbility(hero, "gift", ItemEntries{CountedItem("i_like_gift_03", count)},
                                           done);
    };
    bool hasLevelReward = false;
    ASSERT_TRUE(
        Await(give(3, [&](JToken reply) { hasLevelReward = At(reply, {"levelupreward", "reward"}); })));
    EXPECT_TRUE(hasLevelReward);
    EXPECT_EQ(affection().Level, 3);
    // 97 gifts are left, so it is not the stock that stops these 48. With the 3 given before they
    // would make 51 on one day.
    RefusalOf(give(48));

    int touches = 0;
    // The second touch is sent without waiting for the first, and its callback must not run. The
    // count is checked only after later requests have been answered, when a second reply would
    // have come in.
    for (int i = 0; i < 2; ++i)
        Session().AddExpLikeAbility(hero, "touch", std::nullopt, [&](JToken) { ++touches; });
    ASSERT_TRUE(Await(Session().SetLikeAbilityIndex(hero, 2)));
    RefusalOf(Session().SetLikeAbilityIndex(hero, 3));
    EXPECT_EQ(touches, 1);

    // Each round resets the affection's daily limits and gives 5 more. The 97 gifts left last for
    // 19 rounds at most; after that the refused gift ends the test, so the loop cannot go on for
    // ever.
    while (affection().Level < 10) {
        EXPECT_EQ(State().CharacterInfo.GetSarn(hero)->GetSpecialTouch(), 0);
        ASSERT_TRUE(Await(Session().ResetLikeAbility(hero)));
        ASSERT_TRUE(Await(give(5)));
    }
    EXPECT_EQ(State().CharacterInfo.GetSarn(hero)->GetSpecialTouch(), 1);
    ExpectSameAfterSignIn();
    SignInAfterDays(1);
    EXPECT_EQ(affection().GiftCount + affection().TouchCount, 0);
}

TEST_F(RewardRequestsTest, TheMessengerKeepsAnswersAndWhatWasRead) {
    const std::string last =
        TableManager::Instance()->SarnTalk_Table().GetTidsByChatGroupId("talk_canna_01").back();
    // Without the hero the talk has not begun, so nobody can jump to its last line for the reward.
    EXPECT_THAT(RefusalOf(Session().RequestTalkSetData({}, {{"room_canna", last}}, last)),
                HasSubstr("begun"));
    Win({"stage_main_01_01"});  // which brings her
    ASSERT_TRUE(Await(Session().RequestTalkSetData({{"talk_canna_01_03", 1}}, {}, {})));
    ASSERT_TRUE(Await(Session().RequestTalkSetData({}, {{"room_canna", "talk_canna_01_03"}}, {})));
    SignInAgain();
    EXPECT_EQ(State().TalkInfo.GetOptionData("talk_canna_01_03"), 1);
    EXPECT_EQ(State().TalkInfo.GetHistory("room_canna"), "talk_canna_01_03");
    // A talk belongs to its own room: a line of room_canna cannot be entered as read in room_noa.
    RefusalOf(Session().RequestTalkSetData({}, {{"room_noa", "talk_canna_01_03"}}, {}));

    const int gifts = State().GetAmount("i_like_gift_01");
    // Naming the last line as finished is not enough; the history has to reach it as well. Sent
    // together they are accepted twice, since a repeated request must not fail, but the gift comes
    // once.
    RefusalOf(Session().RequestTalkSetData({}, {}, last));
    for (int i = 0; i < 2; ++i)
        ASSERT_TRUE(Await(Session().RequestTalkSetData({}, {{"room_canna", last}}, last)));
    EXPECT_EQ(State().GetAmount("i_like_gift_01"), gifts + 1);
}

TEST_F(RewardRequestsTest, MinigameMissionsFollowTheBestScoreAndTheCountOfPlays) {
    // The lower score comes second and must not replace the best one, while both runs count as
    // plays. Two plays are still too few for minigame_flappybird_play_02.
    for (const int score : {120, 40})
        ASSERT_TRUE(Await(Session().RequestMiniGameResult("minigame_flappybird", score)));
    ASSERT_TRUE(Await(Session().RequestMiniGameRefresh("minigame_flappybird")));
    EXPECT_EQ(State().MiniGameInfo.GetMiniGameData("flappybird")->HighScore, 120);
    RefusalOf(Session().RequestMiniGameGetReward({"minigame_flappybird_play_02"}, "flappybird"));
    ASSERT_TRUE(Await(Session().RequestMiniGameGetReward({"minigame_flappybird_score_03"}, "flappybird")));
    RefusalOf(Session().RequestMiniGameGetReward({"minigame_flappybird_score_03"}, "flappybird"));
    ExpectSameAfterSignIn();
}

// Also the first one of its week, and one that the client has kept while there was no network.
TEST_F(RewardRequestsTest, ARunCountsUntilAnHourAfterItsMinigameHasClosed) {
    const auto plays = [] { return State().MiniGameInfo.GetMiniGameData("flappybird")->PlayCount; };
    const auto play = [] { return Session().RequestMiniGameResult("minigame_flappybird", 40); };
    // Half past midnight lies within the hour of grace, so the run counts. An hour later, at
    // 01:30, it is accepted without counting, and the number of plays stays at 1.
    Skip(DateTime(2026, 6, 8, 0, 30) - ExtensionMethod::ServerNow());
    ASSERT_TRUE(Await(play()));
    EXPECT_EQ(plays(), 1);
    Skip(TimeSpan::FromHours(1));
    ASSERT_TRUE(Await(play())) << "a refusal would hold up the sign-in that sends it";
    EXPECT_EQ(plays(), 1);
}

// A run that the client has kept comes before all else that a sign-in asks.
TEST_F(RewardRequestsTest, ARunThatBeginsANewWindowTakesNoRewardOfTheLastOne) {
    // Runs are played on day 0 and day 21, and the clock ends on day 42. Going 21 days back puts
    // the sign-in on the day of the second run, where the rewards left from the first window must
    // still arrive, in one mail.
    for (int window = 0; window < 2; ++window) {
        ASSERT_TRUE(Await(Session().RequestMiniGameResult("minigame_flappybird", 40)));
        Skip(TimeSpan::FromDays(21));
    }
    Skip(TimeSpan() - TimeSpan::FromDays(21));
    SignInAgain();
    EXPECT_EQ(Waiting("post_season").size(), 1u);
}

TEST_F(RewardRequestsTest, MissionsOfAClosedMinigameThatNobodyTookComeByMailOnce) {
    const auto play = [] { return Session().RequestMiniGameResult("minigame_flappybird", 40); };
    ASSERT_TRUE(Await(play()));
    // One mission is collected by hand, so the mail that comes after the closing may hold only the
    // others.
    ASSERT_TRUE(Await(Session().RequestMiniGameGetReward({"minigame_flappybird_score_02"}, "flappybird")));
    SignInAfterDays(1);
    EXPECT_THAT(Waiting("post_season"), testing::IsEmpty());

    // With the day already gone, 4 more lead to day 5 and 1 more to day 6. The mail is there on
    // the first of them, and the second sign-in must not send it again.
    for (int day = 5; day <= 6; ++day) {
        SignInAfterDays(day == 5 ? 4 : 1);
        ASSERT_EQ(Waiting("post_season").size(), 1u);
    }
    EXPECT_EQ(State().PostInfo.GetPostDatas().Get("post_season").begin()->second.Items.Get("i_free_cash"),
              20);
    // What has gone out by mail cannot be collected a second time from the closed game.
    RefusalOf(Session().RequestMiniGameGetReward({"minigame_flappybird_score_01"}, "flappybird"));
    ExpectSameAfterSignIn();

    // The next time that the game opens, its missions can be done again.
    SignInAfterDays(14);
    EXPECT_EQ(RedDotManager::Instance()->RedDotDic.Get("reddot_minigame_mission").begin()->second->Value, 0);
    ASSERT_TRUE(Await(play()));
    ASSERT_TRUE(Await(Session().RequestMiniGameGetReward({"minigame_flappybird_score_01"}, "flappybird")));
}

}  // namespace
