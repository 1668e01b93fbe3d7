/*
 * Plays with random taps, drags and keys, and checks that no error is logged and that the lobby
 * can be reached again. The dice are seeded with the test's parameter, so a seed repeats its
 * choices as long as the game answers alike. The tests share one pattern: show a screen when he
 * stands at the default one, take a step, look for errors, and at the end call FindsHome. A
 * failure prints the trail of his latest actions. Some tests set peer->GoBetween, which stands
 * between game and server, to watch, delay, drop or refuse what passes.
 */
#include "core/TimeHelpers.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/object/Registration.h"
#include "engine/ui/Selectable.h"
#include "engine/window/Screen.h"
#include "server/Player.h"
#include "state/clan/ClanInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "support/game/TapsTest.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/SceneManager.h"
#include "ui/lists/ScrollCell.h"

#include <deque>
#include <map>
#include <random>
#include <set>

namespace {

// Notes that the widget was clicked beside which it stands, which may close at once.
class ClickWitness final : public Component, public PointerClickHandler {
public:
    // The flag is static because the click may destroy the widget and this witness with it, and
    // the answer has to outlive both. TouchClicks reads and resets it.
    void OnPointerClick(PointerEvent&) override { clicked = true; }
    static inline bool clicked = false;
};

// A player who taps, drags and presses keys without a plan, on a laptop, a tablet or a phone. The parameter
// is his seed.
class RandomPlayerTest : public TapsTest, public testing::WithParamInterface<int> {
protected:
    // Runs once for each suite. RandomNewcomerTest inherits it and so has the witness registered
    // too.
    static void SetUpTestSuite() {
        TapsTest::SetUpTestSuite();
        REGISTER_COMPONENT(ClickWitness, Component);
    }
    void SetUp() override {
        TapsTest::SetUp();
        // Seed 1 plays in 1280x720 and seed 4 in 1280x800, so four seeds in a row meet each window
        // once.
        constexpr glm::ivec2 windows[] = {{1280, 800}, {1280, 720}, {960, 720}, {1600, 720}};
        const glm::ivec2 window = windows[GetParam() % std::ssize(windows)];
        Screen::SetSize(window.x, window.y);
        // This seeds the game's own random numbers. The player has separate dice, so what the game
        // draws doesn't shift his choices.
        Random::Seed(GetParam());
    }

    // One action: each of the first five cases comes once in twenty steps, and a plain tap in the
    // remaining fifteen.
    void Step() {
        constexpr KeyCode battleKeys[] = {KeyCode::J,      KeyCode::K,     KeyCode::L, KeyCode::U,
                                          KeyCode::R,      KeyCode::T,     KeyCode::D, KeyCode::Space,
                                          KeyCode::Alpha1, KeyCode::Alpha2};
        switch (Below(20)) {
            case 0: return Presses(KeyCode::Escape);
            case 1: return Presses(battleKeys[Below(std::size(battleKeys))]);
            case 2: return Drags();
            case 3: return TapsTwice();
            case 4: return TapsFourTimesASecond();
            default: return TapsAnything();
        }
    }

    // The back key does where it can; what it doesn't close must have some button that does.
    [[nodiscard]] bool FindsHome() {
        // Gives up after 1500 tries, so that a screen without a way out fails the test instead of
        // hanging it. Being home takes both the lobby in sight and the UIManager at its default.
        for (int tries = 0; tries < 1500; ++tries) {
            if (InSight("UILobby") && UIManager::Instance()->IsDefault()) return true;
            const bool inBattle = SceneManager::Current() != SceneState::LobbyScene;
            // Outside a battle three of four tries press Escape, within one only one of four; the
            // others tap.
            Below(4) < (inBattle ? 1 : 3) ? Presses(KeyCode::Escape) : TapsAnything();
        }
        return false;
    }

    void Wander(int walks) {
        // The first walk begins wherever he stands, the second from OnClickStage, the third from
        // OnClickContent, and so on in turn.
        for (int walk = 0; walk < walks; ++walk) {
            // The lobby has many buttons; most walks begin where the battles are.
            if (walk > 0) Tap(walk % 2 ? "OnClickStage" : "OnClickContent");
            for (int step = 0; step < 250; ++step) {
                Step();
                // Asked after each step, so that the last entry of the trail is the action that
                // led to the error.
                ASSERT_THAT(TestLog::TakeErrors(), testing::IsEmpty()) << Trail();
            }
            // An ASSERT leaves only this method, not the test that calls it; the callers therefore
            // have Wander as their last statement.
            ASSERT_TRUE(FindsHome()) << Trail();
            Rest();
        }
    }

    std::string Trail() const { return testing::PrintToString(_trail); }

    // Taps on and on in one place, through whatever comes there. What was not there at his last tap he can't
    // have seen, so he doesn't close it, nor pay for it. What he aims at he knows, also when a veil lay over
    // it while it was saved, and the cells of a list that glides below his finger pass before his eyes.
    void TapsOn(int taps, float pause) {
        // A Ref, since his own first tap may destroy the widget.
        const Ref<Object> widget = AnyWidget();
        if (!widget) return;
        Note(fmt::format("{} taps on {}", taps, widget->Name()));
        // Worked out once: the finger stays there even if the widget moves or goes away.
        const glm::vec2 place = MiddleOf(*widget);
        Ref<Object> seen;
        for (int tap = 0; tap < taps; ++tap) {
            // Looked up before each tap, as it is whatever now lies at that place that would take
            // the click.
            const Ref<Object> target =
                EventSystem::HandlerAbove(EventSystem::TopHit(place), PointerEventKind::Click);
            const bool hasGlided = target && seen && IsInPassingCell(*target, *seen);
            // True if something new has come under his finger. If he taps a buy button twice and a
            // popup puts its OK there after the first tap, the second must not click that OK.
            if (tap > 0 && target && target != seen && target != widget && !hasGlided) {
                // The name is read before the touch, which may destroy the object.
                const std::string name = target->Name();
                EXPECT_FALSE(TouchClicks(*target, place)) << name << " went unseen" << Trail();
            } else {
                TouchFor(place);
            }
            // From now on he has seen it, so the next tap may click it. If nothing was there, what
            // he saw last still counts.
            if (target) seen = target;
            Pass(pause);
        }
    }
    // A cell, or what stands in another cell of the same list.
    static bool IsInPassingCell(const Object& target, const Object& seen) {
        // Climbs from the target to a cell whose parent also holds what he saw last, that is, a
        // cell of the same list. If he saw a button in cell A and now meets one in cell B, the
        // list has glided and the answer is yes; two buttons within A give no. The cell itself as
        // the target counts as passing too.
        for (const Object* cell = &target; cell->Parent(); cell = cell->Parent()) {
            if (!cell->Get<ScrollCell>() || !seen.IsBelow(*cell->Parent())) continue;
            return cell == &target || !seen.IsBelow(*cell);
        }
        return false;
    }
    // Puts a witness on the widget for a single touch and tells whether a click reached it. If the
    // widget is gone afterwards, so is the witness, and there is nothing left to remove. The
    // exchange sets the flag back for the next touch.
    static bool TouchClicks(Object& widget, glm::vec2 place) {
        const Ref<ClickWitness> witness = &widget.Add<ClickWitness>();
        TouchFor(place);
        if (witness) Object::DestroyNow(*witness);
        return std::exchange(ClickWitness::clicked, false);
    }
    void TapsTwice() { TapsOn(2, 0); }
    void TapsFourTimesASecond() { TapsOn(8, 0.15f); }

    // From 0 up to but not including end, which must not be 0. Each call moves the dice on, so one
    // more call anywhere changes all that a seed does after it.
    std::size_t Below(std::size_t end) { return _dice() % end; }

    void Note(std::string what) {
        _trail.push_back(std::move(what));
        // Keeps the latest sixteen, the oldest first.
        if (_trail.size() > 16) _trail.pop_front();
    }

    void Presses(KeyCode key) {
        Note(key == KeyCode::Escape ? "Escape" : "a key");
        PressKey(key);
    }

    void Drags() {
        Note("a drag");
        const auto somewhere = [&] { return glm::vec2{Below(Screen::Width()), Below(Screen::Height())}; };
        // Drawn in a statement of its own: the order in which the arguments of a call are
        // evaluated isn't fixed, and a seed should drag the same way with every compiler.
        const glm::vec2 from = somewhere();
        Drag(from, somewhere());
    }

    // One that can be touched.
    Object* AnyWidget() {
        // These end the session, which the tests of the intro play.
        static const std::set<std::string> avoided = {"OnClickLogout", "OnClickAccountLeave", "OnClickCache"};
        // Takes every selectable in the world, also hidden or covered ones; the loop below sorts
        // those out.
        std::vector<Selectable*> widgets = world.FindComponents<Selectable>();
        // Shuffled even when they are sorted afterwards, so that the order among widgets tapped
        // equally often still depends on the dice.
        std::ranges::shuffle(widgets, _dice);
        // Half of the time he prefers what he has tapped least, and so gets further in.
        if (Below(2)) std::ranges::sort(widgets, {}, [&](Selectable* one) { return _taps[one->Name()]; });
        // The first one that a finger could reach wins: what lies on top at its middle must be the
        // widget or something below it, such as its label. Taps are counted by name, so the equal
        // buttons in the cells of a list share one count.
        for (Selectable* widget : widgets) {
            const std::string name = widget->Name();
            const Object* hit = EventSystem::TopHit(MiddleOf(widget->GetObject()));
            if (avoided.contains(name) || !hit || !hit->IsBelow(widget->GetObject())) continue;
            ++_taps[name];
            return &widget->GetObject();
        }
        return nullptr;
    }

    void TapsAnything() {
        // Without a current EventSystem he can't tap, so only time passes.
        if (Object* widget = EventSystem::Current() ? AnyWidget() : nullptr) {
            Note(widget->Name());
            EventSystem::Current()->Tap(*widget);
        }
        // One or two frames, so that the next action sometimes comes while the last one is still
        // taking effect.
        Frames(1 + Below(2), 0.1f);
    }

private:
    // googletest sets the parameter before it constructs the fixture, so it can be read here
    // already.
    std::mt19937 _dice{static_cast<unsigned>(GetParam())};
    std::map<std::string, int> _taps;
    std::deque<std::string> _trail;
};

// Odd seeds begin with five stages won, even ones with nothing won. Five walks of 250 steps make
// 1250 steps for a seed.
TEST_P(RandomPlayerTest, MeetsNoErrorAndAlwaysFindsTheLobbyAgain) {
    if (GetParam() % 2) {
        Win({"stage_main_01_01", "stage_main_01_02", "stage_main_01_03", "stage_main_01_04",
             "stage_main_01_05"});
        ASSERT_TRUE(GoToLobby());
    }
    Wander(5);
}

class RandomNewcomerTest : public RandomPlayerTest {
protected:
    // Set in the constructor because SetUp runs after it, so the flag holds by the time the
    // account is prepared.
    RandomNewcomerTest() { isNewcomer = true; }
};

// The first walk taps neither OnClickStage nor OnClickContent beforehand, so he begins wherever a
// newcomer is led.
TEST_P(RandomNewcomerTest, GetsThroughStoriesAndTutorials) { Wander(3); }

TEST_P(RandomPlayerTest, GrowsHeroesWithoutAPlan) {
    // Enough for some growth, but not without end, so he also meets the point where something runs
    // out.
    Give({{"i_gold", 1'000'000},
          {"i_exp_pellet_02", 100},
          {"i_char_breakthrough_01", 300},
          {"i_piece_CH_noa_01", 100},
          {"i_equip_option_change_01", 20},
          {"i_equip_option_change_02", 20},
          {"equip_01_aries_t0", 2},
          {"equip_02_aries_t0", 1}});
    ASSERT_TRUE(GoToLobby());
    for (const char* hero : {"CH_noa_01", "CH_canna_01", "CH_shion_01"}) {  // Canna is not his yet
        for (int step = 0; step < 200; ++step) {
            // The hero's screen comes up again only once he has left everything; until then he may
            // stray as far as his steps take him.
            if (UIManager::Instance()->IsDefault())
                UIManager::Instance()->Show("UICharacter", {{UIOption::Tid, std::string(hero)}});
            Step();
            ASSERT_THAT(TestLog::TakeErrors(), testing::IsEmpty()) << Trail();
        }
        ASSERT_TRUE(FindsHome()) << Trail();
        Rest();
    }
}

// Whatever he touches, he can pay for it.
TEST_P(RandomPlayerTest, SpendsNothingOnWhatHeHasNotSeen) {
    // With a thousand of each stacking item a stray tap on a buy button would go through and not
    // be stopped by an empty purse. What is checked here stands in TapsOn, which reports a click
    // on something he has not seen.
    Edit([](server::Player& player) {
        for (const auto& item : TableManager::Instance()->Item_Table().DataArray())
            if (item.item_overlap == Consts::ITEM_OVERLAP::Stack) player.Grant(item.tid, 1000);
        player.Grant({{"i_gold", 10'000'000}, {"i_cash", 100'000}, {"equip_01_gemini_t3", 3}});
        player.Hero("CH_noa_01").Set("L", 20);
    });
    ASSERT_TRUE(GoToLobby());
    for (const char* screen : {"UICharacter", "UIStore", "UIInventory", "UICraft", "UIAbilityBonus"}) {
        for (int step = 0; step < 200; ++step) {
            if (UIManager::Instance()->IsDefault())
                UIManager::Instance()->Show(screen, {{UIOption::Tid, std::string("CH_noa_01")}});
            // Three of four times he taps twice without a pause, otherwise eight times with one.
            Below(4) ? TapsTwice() : TapsFourTimesASecond();
            ASSERT_THAT(TestLog::TakeErrors(), testing::IsEmpty()) << Trail();
        }
        ASSERT_TRUE(FindsHome()) << Trail();
        Rest();
    }
}

// Half of them have fought there before, and are attacked.
TEST_P(RandomPlayerTest, MeetsTheArenaWithoutAPlan) {
    if (GetParam() % 2) {
        Edit([](server::Player& player) {
            player.Private("arena").Set("score", 1490);
            player.Private("arena").Set("attackCount", 1);
            // Two days ahead, so that the attack is still open however long the test plays.
            const DateTime end = Clock::UtcNow().AddDays(2);
            player.Private("arena")["attacks"].Set(
                "1", server::JsonObject{{"by", "player_marigold"}, {"R", 0}, {"ET", end.Ticks()}, {"S", 0}});
        });
        ASSERT_TRUE(GoToLobby());
    }
    for (int step = 0; step < 500; ++step) {
        // The scene is asked for as well, so that the arena's screen is not put over a battle.
        if (UIManager::Instance()->IsDefault() && SceneManager::Current() == SceneState::LobbyScene)
            UIManager::Instance()->Show("UIPvP");
        Step();
        ASSERT_THAT(TestLog::TakeErrors(), testing::IsEmpty()) << Trail();
    }
    ASSERT_TRUE(FindsHome()) << Trail();
}

// Half of them lead a clan, the others look for one.
TEST_P(RandomPlayerTest, MeetsClansWithoutAPlan) {
    if (GetParam() % 2) {
        // Kept in a variable until the answer is there, because the request takes a bare pointer
        // to it.
        const auto own = State().ClanInfo.GetUserClanConfig();
        ASSERT_TRUE(Await(Session().RequestClanCreate("Lanterns", own.get())));
    }
    // Two days of 150 steps. He is home and at rest before the day is skipped, then signs in
    // again, so the second day begins with what the server says of it.
    for (int day = 0; day < 2; ++day) {
        for (int step = 0; step < 150; ++step) {
            if (UIManager::Instance()->IsDefault()) UIManager::Instance()->Show("UIClanMenu");
            Step();
            ASSERT_THAT(TestLog::TakeErrors(), testing::IsEmpty()) << Trail();
        }
        ASSERT_TRUE(FindsHome()) << Trail();
        Rest();
        Skip(TimeSpan::FromDays(1));
        SignInAgain();
        ASSERT_TRUE(GoToLobby());
    }
}

// Seasons, an event and raids end at any moment, and whoever asks in vain was told before he asked.
TEST_P(RandomPlayerTest, MeetsTheEndOfSeasonsWithoutARefusal) {
    Win({"stage_main_01_01", "stage_main_01_02", "stage_main_01_03", "stage_main_01_04", "stage_main_01_05"});
    Give({{"i_boss_ticket", 50}});
    ASSERT_TRUE(GoToLobby());
    // Passes each request on unchanged and only reads the reply on its way back.
    peer->GoBetween = [&](const server::Request& request, TestServer::Answer answer) {
        const HttpReply reply = peer->Ask(request);
        const bool isAboutThem =
            request.path.starts_with("total/") || request.path.starts_with("eventstory/");
        // For these paths a 401 is accepted only if it asks for a new log-in key. With any other
        // the game has asked for something already over, which it should have told him first.
        if (isAboutThem && reply.status == 401)  // an old log-in key is renewed
            EXPECT_THAT(reply.body, testing::HasSubstr("Verification")) << request.path << Trail();
        answer(reply);
    };
    // The fights play themselves, so they go on while he taps at random.
    QNPlayerPrefs::SetInt(CombatControllerBase::AutoPreference, ToInt(AutoControllState::AllAuto));
    using Consts::LEADERBOARDID;
    const std::pair<const char*, UIOptions> screens[] = {
        {"UITotal", {}},
        {"UIChallenge", {{UIOption::EnumType, LEADERBOARDID::Challenge}}},
        {"UIChallenge", {{UIOption::EnumType, LEADERBOARDID::Trial}}},
        {"UIEventStage", {{UIOption::Tid, std::string("201")}, {UIOption::Index, 1}}}};
    // Some thirty of these 600 steps let time pass, five hours on average, which makes about six
    // days in all.
    for (int step = 0; step < 600; ++step) {
        if (UIManager::Instance()->IsDefault() && SceneManager::Current() == SceneState::LobbyScene) {
            const auto& [name, options] = screens[Below(std::size(screens))];
            UIManager::Instance()->Show(name, options);
        }
        if (GameManager::CurrentBattle()) {
            // Keeps the fights short, so that the steps reach results and what follows them.
            WeakenMonsters();
            Pass(0.5f);
        }
        if (Below(20) == 0) {
            // Settles first, so that no request is on its way while the clock jumps.
            Settle();
            Skip(TimeSpan::FromMinutes(static_cast<std::int64_t>(Below(600))));
        }
        // Most ways lead elsewhere.
        constexpr const char* ways[] = {"enterObj",       "reEnterObj", "uiCombatButton",   "OnClickEnter",
                                        "sweepButtonObj", "OnClickOk",  "OnClickStageNode", "nextObj"};
        // One step in three tries a button that leads into or on from a fight; with random taps
        // alone he would seldom get there.
        if (Below(3) == 0)
            Tap(ways[Below(std::size(ways))]);
        else
            Step();
        ASSERT_THAT(TestLog::TakeErrors(), testing::IsEmpty()) << Trail();
    }
    ASSERT_TRUE(FindsHome()) << Trail();
}

// A season may end while he fights.
TEST_P(RandomPlayerTest, FindsTheLobbyThoughHisResultsAreRefused) {
    using enum Consts::CONTENTS_TYPE_ID;
    constexpr Consts::CONTENTS_TYPE_ID contents[] = {stage_main, gold,  event_main, challenge,
                                                     total,      trial, elemental,  manjang};
    int refused = 0;
    // Answers the listed requests itself and never asks the server, so there the fight stays
    // without a result. All other requests pass.
    peer->GoBetween = [&](const server::Request& request, TestServer::Answer answer) {
        static const std::set<std::string> results = {"userdata/stageclear",   "userdata/dungeonclear",
                                                      "eventstory/clear",      "userguide/clear",
                                                      "total/challengeresult", "total/result"};
        if (!results.contains(request.path)) return answer(peer->Ask(request));
        ++refused;
        answer({401, R"({"message": "This season is over."})"});
    };
    OrganizationInfo& teams = State().OrganizationInfo;
    const Stage_Table& stages = TableManager::Instance()->Stage_Table();
    // Two fights for each seed: seed 1 plays gold and total, seed 8 stage_main and challenge. Over
    // the seeds 1 to 8 each content comes twice.
    for (const int battle : {GetParam(), GetParam() + 3}) {
        const Consts::CONTENTS_TYPE_ID content = contents[battle % std::ssize(contents)];
        SCOPED_TRACE(NameOf(content));
        // The team of the main story is used for every content, so none needs a team of its own.
        teams.SelectedTeam = teams.GetLastTeam(stage_main);
        QNPlayerPrefs::SetInt(CombatControllerBase::AutoPreference, ToInt(AutoControllState::AllAuto));
        State().LoadStageScene(*stages.GetDatas(content).front());
        // There is no current battle while the scene loads, and when there is one it can't be
        // steered at once.
        ASSERT_TRUE(WaitFor([] {
            const CombatControllerBase* begun = GameManager::CurrentBattle();
            return begun && begun->UseController() == ControllType::CanUse;
        }));
        // The count goes on through both fights, so the second needs a refusal of its own and
        // can't pass on that of the first.
        const int before = refused;
        // Weakens the monsters at each look, as new ones may have come since the last.
        EXPECT_TRUE(WaitFor(
            [&] {
                if (GameManager::CurrentBattle()) WeakenMonsters();
                return refused > before;
            },
            240));
        ASSERT_TRUE(FindsHome()) << Trail();
        Rest();
    }
}

// The server is slow or gone for a while, and days end, on whatever screen he is. He is never refused
// anything.
TEST_P(RandomPlayerTest, GetsThroughRoughDaysWithoutARefusal) {
    Win({"stage_main_01_01", "stage_main_01_02", "stage_main_01_03", "stage_main_01_04", "stage_main_01_05"});
    ASSERT_TRUE(GoToLobby());
    QNPlayerPrefs::SetInt(CombatControllerBase::AutoPreference, ToInt(AutoControllState::AllAuto));
    // Decides what happens to a request at the moment it is made. Those held back while it is slow
    // stay in the queue, in order, until clearsUp.
    enum class Weather { Fine, Slow, Gone } weather = Weather::Fine;
    std::deque<std::function<void()>> late;
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        // An empty reply, and the server never hears of the request.
        if (weather == Weather::Gone) return answer({});
        // Request and answer are copied, since this may run long after the call that brought them
        // has returned. The server is asked only then, so a late request also meets the server's
        // state and clock of that later time.
        const auto arrives = [&, request, answer] {
            const HttpReply reply = peer->Ask(request);
            if (reply.status == 401)  // an old log-in key is renewed
                EXPECT_THAT(reply.body, testing::HasSubstr("Verification")) << request.path << Trail();
            answer(reply);
        };
        weather == Weather::Slow ? late.push_back(arrives) : arrives();
    };
    const auto clearsUp = [&] {
        // Set before the queue is emptied: requests that the replies lead to then go straight
        // through and don't join it again.
        weather = Weather::Fine;
        for (; !late.empty(); Frames(1)) {
            // Taken out of the queue before it runs, so that the queue is in order whatever the
            // reply sets off. A frame follows each one, as replies don't all arrive at once.
            const auto reply = late.front();
            late.pop_front();
            reply();
        }
        // A last attempt may still be failing.
        for (Settle(); ServerMessage(); Settle()) ServerCanvas::Current()->OpenAlert()->OnClickCancel();
    };
    constexpr const char* screens[] = {"UIContent",  "UICharacter",  "UIStore",    "UIInventory",
                                       "UICraft",    "UIPvP",        "UIClanMenu", "UIPost",
                                       "UIQuest",    "UISeasonPass", "UISarnTalk", "UIMiniGame_flappybird",
                                       "UIEventMain"};
    for (int step = 0; step < 300; ++step) {
        if (UIManager::Instance()->IsDefault() && SceneManager::Current() == SceneState::LobbyScene)
            UIManager::Instance()->Show(screens[Below(std::size(screens))],
                                        {{UIOption::Tid, std::string("CH_noa_01")}});
        if (GameManager::CurrentBattle()) {
            WeakenMonsters();
            Pass(0.5f);
        }
        // In 30 steps the server turns slow once and disappears once on average, a day ends once,
        // and four steps clear up, counting the one that ends the day. Trouble thus lasts for some
        // seven steps.
        switch (Below(30)) {
            case 0: weather = Weather::Slow; break;
            case 1: weather = Weather::Gone; break;
            case 2:
                // No request may be left over from the day before; then the clock jumps to the
                // very moment of the reset, and the state is told of it.
                clearsUp();
                Skip(State().DailyResetTime - ExtensionMethod::ServerNow());
                State().InvokeResetTimeEvent(true);
                break;
            case 3:
            case 4:
            case 5: clearsUp(); break;
            default: break;
        }
        // He doesn't quit when he is asked whether to try again.
        ServerMessage() ? Presses(KeyCode::Escape) : TapsAnything();
        ASSERT_THAT(TestLog::TakeErrors(), testing::IsEmpty()) << Trail();
    }
    // The way home is tried with a server that answers, since what is asked here is whether he
    // recovers.
    clearsUp();
    ASSERT_TRUE(FindsHome()) << Trail();
}

// Seeds 1 to 8: each window comes twice, and the tests that split by odd and even get four seeds
// for either half.
INSTANTIATE_TEST_SUITE_P(Seeds, RandomPlayerTest, testing::Range(1, 9));
// Seeds 1 to 4, so that a newcomer meets each window once.
INSTANTIATE_TEST_SUITE_P(Seeds, RandomNewcomerTest, testing::Range(1, 5));

}  // namespace
