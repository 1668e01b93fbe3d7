/*
 * Feeds server records to the player's account, maintenance notice, mailbox and talk log, and
 * checks what they keep, report and light up. Later steps of a test build on what earlier ones
 * left in the player, so their order matters. TalkInfoTest fills tables with small conversations,
 * which its tests walk through by sending a reading progress.
 */
#include "state/account/AccountInfo.h"
#include "state/account/MaintenanceInfo.h"
#include "state/account/PostInfo.h"
#include "state/account/TalkInfo.h"
#include "state/heroes/HeroTest.h"
#include "state/heroes/LikeAbilityinfo.h"

#include <fmt/format.h>

using testing::ElementsAre;

namespace {

class AccountRecordsTest : public HeroTest {};

// Level 3 arrives twice but is told once. In the second record N is a number where the name's text
// belongs, so reading stops there with one logged error: the name stays Mina, and AB, which comes
// later, stays hello.
TEST_F(AccountRecordsTest, TellsOfANewLevelOnceAndKeepsWhatAWrongRecordDoesNotReach) {
    AccountInfo& account = player.AccountInfo;
    std::vector<int> told;
    account.OnClearLevelUp.Add([&](int level) { told.push_back(level); });
    account.UpdateAccount(Wrapped(R"({"L": 3, "N": "Mina", "AB": "hello", "R": "CH_bo_01"})"));
    account.UpdateAccount(Wrapped(R"({"L": 3, "N": 5, "AB": "bye"})"));
    EXPECT_THAT(TestLog::TakeErrors(), ElementsAre(testing::StartsWith("account.M.N: ")));
    EXPECT_THAT(told, ElementsAre(3));
    EXPECT_FALSE(account.IsLevelUp);
    EXPECT_EQ(account.Name + account.About, "Minahello");

    Send(Ari, R"({"L": 1})");
    EXPECT_EQ(account.GetRepresentative()->Tid, Ari);
    tables.Give<Define_Table>(
        {{.tid = "qn_icon", .opt_01_str = "cat,dog"}, {.tid = "qn_edge", .opt_01_str = "no item"}});
    tables.Give<Item_Table>({{.tid = "cat", .icon_id = "IC_cat"}});
    // The first name in qn_icon picks the item whose icon is used; qn_edge names no known item and
    // adds an empty text.
    EXPECT_EQ(account.GetIconID() + account.LineTid(), "IC_cat");

    tables.Give<UserAccount_Level_Table>({{"1", 10}, {"2", 20}, {"3", 30}, {"4", 40}, {"5", 50}});
    // From level 3 the steps cost 30 and 40, which leaves 1000 - 70 = 930. Level 5 is the last
    // row, so the rest stays as Exp although it exceeds that row's 50.
    account.AddExp(1000);
    EXPECT_EQ(std::pair(account.Level, account.Exp), std::pair(5, 930));
}

TEST_F(AccountRecordsTest, TheNoticeOfAMaintenanceComesWholeMinutesBeforeIt) {
    tables.Give<Define_Table>({{.tid = "qn_maintance_popup", .opt_01_int = 90}});
    const DateTime start(2026, 3, 3, 12);
    MaintenanceInfo& maintenance = player.MaintenanceInfo;
    maintenance.SetInfo(Plain(fmt::format(
        R"({{"result": {{"M": {{"T": {{"S": "Emergency"}}, "ST": {{"N": "{}"}}}}}}}})", start.Ticks())));
    EXPECT_EQ(maintenance.Type, MaintenanceType::Emergency);
    // 90 seconds make one whole minute, so the notice is for 11:59, not 11:58:30.
    EXPECT_EQ(maintenance.GetStartTime(), DateTime(2026, 3, 3, 11, 59));
    maintenance.SetInfo(Plain(R"({"result": {"M": {}}})"));
    EXPECT_FALSE(maintenance.IsExist());
}

TEST_F(AccountRecordsTest, MailIsMergedReplacedAndDeleted) {
    tables.Give<Post_Table>({{.tid = "gift"}, {.tid = "bought", .post_type = Consts::POST_TYPE::payment}});
    GiveRedDots({{"reddot_menu_post_tab"}});
    PostInfo& box = player.PostInfo;
    box.UpdatePostData(Members(
        R"({"AC": 3, "DPPL": {"p_push_0": {"day_3": {"CT": 77}}}, "PL": {"bought": {"old": {"A": 0, "ET": 5}},
        "gift": {"old": {"A": 0, "ET": 5, "IL": {"i_gold": 9}}, "lasting": {"A": 0}, "taken": {"A": 1, "ET": 5}}}})"));
    // The mail called taken has A at 1, bought is of the payment type and lasting has no ET, so
    // none of them counts as expired.
    EXPECT_EQ(box.GetExpiredPostKeys(), (PostInfo::PostKeys{{"gift", {"old"}}}));
    EXPECT_EQ(box.GetPushPostDatas().Get("p_push_0").Get("day_3"), 77);

    // The new mail lacks A, so replacing the box fails with a logged error and the mail it held
    // stays, as the i_gold found further down shows.
    box.UpdatePostData(Members(R"({"AC": 0, "PL": {"gift": {"new": {"R": "no A"}}}})"), true);
    TestLog::ExpectError("postinfo.M.PL.M.gift.M.new.M");
    EXPECT_TRUE(IsLit("reddot_menu_post_tab"));

    // Merging sets A on old but keeps its items. The third argument deletes mail by group and key;
    // odd has no dot and is passed over. After this no mail is left that lights the tab.
    box.UpdatePostData(Members(R"({"AC": 0, "PL": {"gift": {"old": {"A": 1}}}})"), false,
                       Plain(R"(["gift.lasting", "odd", "bought.old"])"));
    EXPECT_EQ(box.GetPostDatas().Get("gift").Get("old").Items.Get("i_gold"), 9);
    EXPECT_FALSE(IsLit("reddot_menu_post_tab"));
    // Even when replacing, a record without PL leaves the mail alone; an empty PL clears it.
    box.UpdatePostData(Members(R"({"AC": 0})"), true);
    EXPECT_TRUE(box.IsExistPost("gift", "old"));
    box.UpdatePostData(Members(R"({"AC": 0, "PL": {}})"), true);
    EXPECT_TRUE(box.GetPostDatas().empty());
}

// Each room has a conversation whose second line is a choice between the third and the fourth, which both
// lead to the fifth. Ari's room has a second one.
class TalkInfoTest : public HeroTest {
protected:
    TalkInfoTest() {
        tables.Give<SarnTalk_Room_Table>({{"hall", "", "", "group", {"hall"}},
                                          {"bo", "", "", "private", {"bo"}},
                                          {"ari", "", "", "private", {"ari", "later"}}});
        std::vector<SarnTalk_TableData> lines;
        for (const std::string group : {"hall", "bo", "ari", "later"})
            for (int index = 1; index <= 5; ++index) {
                auto& line =
                    lines.emplace_back(SarnTalk_TableData{.tid = group + std::to_string(index),
                                                          .sarn_talk_id = group == "later" ? "ari" : group,
                                                          .chat_group_id = group,
                                                          .index = index});
                // A conversation opens once the named hero is there and likes the player at level
                // 2.
                if (index == 1) {
                    line.chat_first = true;
                    line.open_type = {"char", "like"};
                    line.open_type_value_01 = {line.sarn_talk_id == "ari" ? Ari : Bo, "2"};
                }
                if (index == 3) line.click_id_next = 5;
                if (index != 2) continue;
                line.chat_type = Consts::SEQUENCE_TYPE::Option;
                line.option_id_01 = "yes";
                line.click_id_next_01 = 3;
                line.click_id_next_02 = 4;
            }
        tables.Give<SarnTalk_Table>(lines);
    }

    std::string NextAfter(const std::string& progress) {
        talk.SetInfo(ReplyWith(R"({"talkinfo": )" + progress + "}"));
        return talk.GetReadTid("ari");
    }

    TalkInfo& talk = player.TalkInfo;
};

TEST_F(TalkInfoTest, GoesOnWhereThePlayerLeftOff) {
    EXPECT_EQ(NextAfter(R"({"O": {}, "H": {}})"), "ari1");
    EXPECT_EQ(NextAfter(R"({"O": {"ari2": 1}, "H": {"ari": "ari2"}})"), "ari4");
    EXPECT_EQ(NextAfter(R"({"O": {}, "H": {"ari": "ari2"}})"), "ari3");
    EXPECT_EQ(NextAfter(R"({"O": {}, "H": {"ari": "ari3"}})"), "ari5");
    // After the last line of ari the next conversation begins; after the last of that, nothing is
    // left.
    EXPECT_EQ(NextAfter(R"({"O": {}, "H": {"ari": "ari5"}})"), "later1");
    EXPECT_EQ(NextAfter(R"({"O": {"ari2": 1}, "H": {"ari": "later5"}})"), "");

    // UpdateInfo merges: the choice for ari2 from the step before stays, so the log runs through
    // ari4 and not ari3. The conversation later has no recorded choice and shows 0.
    talk.UpdateInfo(ReplyWith(R"({"talkinfo": {"H": {"ari": "later3"}}})"));
    const auto played = [&](const char* group) {
        std::string log;
        for (const auto& line : talk.GetLog("ari", group))
            log += line.Tid + (line.IsUser ? fmt::format("({}) ", line.UserChoice) : " ");
        return log;
    };
    EXPECT_EQ(played("ari"), "ari1 ari2(1) ari4 ari5 ");
    EXPECT_EQ(played("later"), "later1 later2(0) later3 ");
}

// Hall is a group room, so among the private ones bo has index 0 and ari index 1.
TEST_F(TalkInfoTest, LightsTheRoomByItsPlaceAmongItsKind) {
    const std::string rooms = "reddot_sarntalk_room_room";
    GiveRedDots({{"talk"}, {rooms, 1, -1, {"talk"}}});
    for (const int index : {0, 1}) dots.Renew(rooms, index);
    Send(Ari, R"({"L": 1})");
    talk.UpdateReddotData();
    EXPECT_FALSE(IsLit("talk")) << "she doesn't like the player enough yet";
    player.LikeAbilityinfo.GetData(Ari)->Level = 2;
    talk.UpdateReddotData();
    EXPECT_THAT(Lit(rooms), ElementsAre(1));
}

}  // namespace
