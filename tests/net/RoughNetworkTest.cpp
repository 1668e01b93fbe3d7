/*
 * Plays random actions while replies come back cut, late or damaged, and checks that the game goes
 * on, tells the player or quits, but doesn't hang. Pester stands between the game and the test
 * server and spoils the answers, SendSomething picks a request, and PlayOn runs frames and presses
 * pop-ups away until the queue is empty. All of them draw from one dice with a fixed seed, so a
 * run can be repeated. At the end the account, asked without disturbance, has to agree with the
 * game's state.
 */
#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "net/ServerCanvas.h"
#include "server/Dice.h"
#include "state/clan/HelperInfo.h"
#include "support/game/SignedInTest.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"

namespace {

using boost::json::value;

// Collects the value itself and everything nested in it, so the whole reply can be hit as well as
// a single number. The pointers hold only as long as the tree is not changed.
void CollectValues(value& json, std::vector<value*>& values) {
    values.push_back(&json);
    if (auto* members = json.if_object())
        for (auto& member : *members) CollectValues(member.value(), values);
    if (auto* items = json.if_array())
        for (value& item : *items) CollectValues(item, values);
}

// Between game and server stands something that cuts connections, and delays, truncates and scrambles
// replies.
class RoughNetworkTest : public SignedInTest {
protected:
    template <class List>
    const auto& AnyOf(const List& list) {
        // Both bounds are included, hence the - 1; the list must not be empty.
        return list[dice.Between(0, static_cast<int>(std::size(list)) - 1)];
    }

    std::string Scrambled(const std::string& body) {
        // Values of the wrong type or at the edge of their range, such as the largest 32-bit and
        // 64-bit integers, numbers written as strings, and containers that are empty or hold
        // something unexpected.
        static const char* junk[] = {"null",
                                     "true",
                                     "-1",
                                     "2147483647",
                                     "9223372036854775807",
                                     "1e308",
                                     "\"\"",
                                     "\"x\"",
                                     "\"-7\"",
                                     "\"2147483647\"",
                                     "[]",
                                     "[[]]",
                                     "[null, 1]",
                                     "{}",
                                     R"({"M": 3})",
                                     R"({"L": [{}]})",
                                     R"({"N": "x"})",
                                     R"({"S": null})"};
        value json = *ParseJson(body);
        for (int damage = dice.Between(1, 3); damage > 0; --damage) {
            // Gathered anew for each damage, since the one before may have removed or replaced
            // values that old pointers led to.
            std::vector<value*> values;
            CollectValues(json, values);
            value& victim = *AnyOf(values);
            // Either a member disappears or the value turns into junk. Empty objects, arrays and
            // plain values can only be replaced.
            if (auto* members = victim.if_object(); members && !members->empty() && dice.Chance(5000))
                members->erase(members->begin() + dice.Between(0, static_cast<int>(members->size()) - 1));
            else
                victim = *ParseJson(AnyOf(junk));
        }
        return WriteJson(json);
    }

    void Pester(const server::Request& request, TestServer::Answer answer) {
        // The server answers first and the answer is spoilt afterwards. So a request may have
        // taken effect although the game hears of a failure, and trying it again meets an account
        // that has already changed.
        HttpReply reply = peer->Ask(request);
        // Without these the game would seldom get far enough to be troubled by the rest.
        if (request.path == "account/login" || request.path == "account/renewal") return answer(reply);
        ++spoilt;
        // Of the 20 numbers, 0 to 4 stand for one special trouble each and the other 15 for a
        // scrambled body.
        switch (dice.Between(0, 19)) {
            case 0: reply = {}; break;
            case 1: reply.body.resize(reply.body.size() / 2); break;
            case 2: reply.status = AnyOf(std::array{201, 300, 401, 404, 500}); break;
            case 3: reply = {401, R"({"message": "Verification Failed."})"}; break;
            // Keeps copies of answer and reply, because this call ends before they are used.
            // PlayOn delivers them some frames later; until then the request stays unanswered.
            case 4: late.push_back([=] { answer(reply); }); return;
            default: reply.body = Scrambled(reply.body);
        }
        answer(reply);
    }

    void SendSomething() {
        using enum ResultType;
        RestApiManager& session = Session();
        const RestApiManager::OnReply checkClan = [](JToken reply) {
            Session().CheckIsEmptyResult(reply, {});
        };
        // The lambdas hold references to locals, which is enough because the chosen one is called
        // before the function returns.
        const std::function<void()> actions[] = {
            [&] { session.RequestStageClear({Victory, {1, 1, 1}, 1, "stage_main_01_01"}); },
            [&] { session.RequestStageClear({Victory, {1, 1, 1}, 1, "stage_main_01_05"}); },
            [&] { session.RequestDungeonClear({Victory, "con_relay_boss_01_lv1"}, nullptr); },
            [&] { session.RequestEventStoryClear({Victory, {1, 0, 0}, 1, "event_moon_01"}); },
            [&] { session.RequestQuestReward("feat_heroes", Consts::QUEST_TYPE::feat, {}, {}); },
            [&] { session.RequestRewardUseRandomBox("i_box_equip_01", 2, true); },
            [&] { session.RequestUserPurchaseTicket("buy_i_action_point", 1); },
            [&] {
                session.AddExpLikeAbility("CH_noa_01", "gift", ItemEntries{CountedItem("i_like_gift_01", 1)});
            },
            [&] { session.GetAllPassReward("pass_character_01"); },
            [&] { session.RequestMiniGameResult("minigame_flappybird", 9); },
            [&] { session.RequestSupplyUpdate({}); },
            [&] { session.EventCheck(); },
            [&] { session.AddExpPellet("CH_noa_01", 1, {CountedItem("i_exp_pellet_01", 1)}); },
            [&] { session.Draw("draw_character_01", "i_character_gacha_ticket_01", 1); },
            [&] { session.RequestStoreUseStore("goods_general_01_01", 1, "store"); },
            [&] { session.RequestGetPvpList(0); },
            [&] { session.RequestPvpGetBattleData("player_marigold", true); },
            [&] { session.RequestPvpGetOffenceConfig(); },
            [&] { session.RequestPvpGetRanking(0, 9); },
            [&] { session.RequestGetDefenceList(); },
            [&] { session.RequestTotalGetData(Consts::LEADERBOARDID::Total); },
            [&] { session.RequestClanGetList(); },
            [&] { session.RequestClanJoin("clan_moonwalk", nullptr, checkClan); },
            [&] { session.RequestClanJoinCancel("clan_daybreak", checkClan); },
            [&] { session.RequestClanGetClanData("clan_moonwalk", {}, false, true, checkClan); },
            [&] { session.RequestClanAttendance(); },
            [&] { session.RequestHelperChoose("", "player_dalmuri", "data_1", {}, {}); },
            [&] { State().CheckIsUpdateUserConfig([] { State().CheckClanConfig(); }); },
            [&] { State().InvokeResetTimeEvent(true); }};
        AnyOf(actions)();
    }

    // Presses every pop-up away until the requests have ended or the game has quit.
    void PlayOn() {
        for (int frames = 0; !Session().IsIdle() && !hasQuit; ++frames) {
            // A game that waits for ever would otherwise hang the test. The assertion only leaves
            // this method, so callers wrap it in ASSERT_NO_FATAL_FAILURE.
            ASSERT_LT(frames, 2000) << "the queue stands still after " << peer->Sent.back().path;
            Frames(1);
            if (!late.empty() && dice.Chance(2000))
                for (const auto& deliver : std::exchange(late, {})) deliver();
            if (!ServerMessage()) continue;
            UIPopupAlert& alert = *ServerCanvas::Current()->OpenAlert();
            // Where the pop-up leaves a choice, both buttons are pressed by chance; otherwise OK
            // is the only way on.
            const bool canRetry = alert.ButtonType == Consts::PopupButtonType::OK_CANCEL;
            if (canRetry && dice.Chance(5000))
                alert.OnClickCancel();
            else
                alert.OnClickOk();
        }
        UIManager::Instance()->CloseAllPopup();
        // Spoilt replies are expected to log errors here, so these are taken away after each
        // action.
        TestLog::TakeErrors();
    }

    // The fixed seed gives the same order of troubles and actions each time.
    server::Dice dice{20260603};
    std::vector<std::function<void()>> late;
    int spoilt = 0;
    bool hasQuit = false;
};

TEST_F(RoughNetworkTest, TheGameGoesOnOrTellsThePlayer) {
    // Happens before the go-between is set and therefore undisturbed. The stocks are large so that
    // the actions don't soon fail for want of tickets or boxes.
    Give({{"i_cash", 1'000'000}, {"i_box_equip_01", 500}, {"i_boss_ticket", 500}, {"i_action_point", 900}});
    Device::QuitAsked().Add([this] { hasQuit = true; });
    peer->GoBetween = [this](const server::Request& request, TestServer::Answer answer) {
        Pester(request, answer);
    };
    // Counts spoilt replies and not rounds, because a round may end early when the game quits or
    // loses its session.
    while (spoilt < 3000) {
        // Has to be cleared for each round, or PlayOn would return at once and no action would
        // follow.
        hasQuit = false;
        Clock::SetTimeScale(1);
        Frames(30, 0.1f);  // a lost session leads to the intro, which begins with an empty canvas
        ForgetPlayer();
        ServerCanvas::SetUp();
        Session().Login(LoginType::GUEST, {});
        ASSERT_NO_FATAL_FAILURE(PlayOn());
        // At most 30 actions follow one login, so signing in is tried again and again too.
        for (int action = 0; action < 30 && !hasQuit && Session().isLogin; ++action) {
            SendSomething();
            ASSERT_NO_FATAL_FAILURE(PlayOn());
        }
    }

    // Nothing of it has harmed the account.
    peer->GoBetween = {};
    ServerCanvas::SetUp();
    SignInAgain();
    ExpectSameAfterSignIn();
}

}  // namespace
