/*
 * Tests the way from a launch to the lobby: language, terms, log in, country and title, and what
 * interrupts it, such as server errors, slow answers, log outs and links. The base fixture
 * supplies the world, the server and the steps of the player. Tests bend single answers through
 * the server's GoBetween, and Start launches the game again on the same device data. The order of
 * the steps matters, since each one waits for a window that the step before it brings up.
 */
#include "core/DeepLinkManager.h"
#include "core/GameManager.h"
#include "core/LocalizeManager.h"
#include "core/ManagerLoader.h"
#include "core/QNPlayerPrefs.h"
#include "core/UISettingAudioListData.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/net/Http.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Text.h"
#include "net/RestApiManager.h"
#include "scenes/intro/IntroSoundManager.h"
#include "scenes/intro/IntroTexts.h"
#include "state/GameInfoManager.h"
#include "support/game/WholeGameTest.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/dialogs/UIPopupGameClose.h"

#include <gtest/gtest.h>
#include <glm/geometric.hpp>

#include <algorithm>
#include <memory>

namespace {

// The helpers that use ASSERT leave only themselves when it fails; the test that called them runs
// on with the failure recorded.
class IntroTest : public WholeGameTest {
protected:
    // The server answers one path in this way from now on.
    void Answer(std::string path, HttpReply reply) {
        // Path and reply are copied into the handler, since it is used long after this call. A new
        // call replaces the handler before it, so one path at a time is bent and the others reach
        // the real test server.
        server->GoBetween = [=, this](const server::Request& request, TestServer::Answer answer) {
            answer(request.path.ends_with(path) ? reply : server->Ask(request));
        };
    }
    // The message of the next pop-up, after whose OK the game has to end.
    std::string LastWords() {
        if (!WaitFor([&] { return world->FindComponent<UIPopupAlert>() != nullptr; }, 30))
            return "(no pop-up)";
        // The message is copied before OK is tapped, as the pop-up may be gone afterwards.
        const std::string message = world->FindComponent<UIPopupAlert>()->Message;
        // The listener stays registered after this function has returned, so the flag is shared
        // with it and doesn't live on the stack.
        const auto quits = std::make_shared<bool>();
        Device::QuitAsked().Add([quits] { *quits = true; });
        EXPECT_TRUE(Taps("OnClickOk") && *quits) << message;
        return message;
    }
    void LogOut() {
        const RoutineHandle clearing = ManagerLoader::Instance()->Clear();
        // The intro is loaded only when the clearing has ended, so that it doesn't start among
        // managers still being taken down.
        ASSERT_TRUE(WaitFor([&] { return !clearing.Running(); }));
        SceneManager::Instance()->ChangeSceneState(SceneState::IntroScene);
        ASSERT_TRUE(WaitFor([&] { return world->ActiveScene().Name() == "IntroScene"; }));
    }
    // Expects the e-mail window to be open already.
    void LogInByEmail(const std::string& password) {
        Type("email", "noa@valley.example");
        Type("pw", password);
        ASSERT_TRUE(Taps("Login"));
    }
    std::string Toast() const {
        // No toast counts as an empty text, so callers can poll this before the first one appears.
        const Object* toast = world->Find("emailToast");
        return toast ? TextOf(*toast, "tmp") : "";
    }
    // Stands for the account in comparisons: the same key before and after means the same player.
    static std::string PublicKey() { return RestApiManager::Instance()->publicKey; }
};

TEST_F(IntroTest, ANewPlayerChoosesALanguageAndEntersTheLobby) {
    ReachTitle("Japanese");
    EnterLobby();
    EXPECT_TRUE(ManagerLoader::Instance()->IsLoadEnd);
    EXPECT_EQ(LocalizeManager::Instance()->CurrnetLanguage(), SystemLanguage::Japanese);
    EXPECT_EQ(SceneManager::Current(), SceneState::LobbyScene);
}

// Steers the pointer with the stick and clicks with a pad button, without a mouse or a touch in
// the steps up to the country choice.
TEST_F(IntroTest, APadAloneLeadsThroughTheFirstStart) {
    InputEvents::Pad(0, "Pad");
    const auto clicks = [&](const char* name) {
        // The condition also does the steering: at each poll it measures the way to the goal again
        // and sets the stick anew. It reports false while the widget isn't there, which keeps the
        // wait going.
        const auto isThere = [&] {
            const EventSystem* events = EventSystem::Current();
            Object* widget = world->Find(name);
            if (!events || !widget) return false;
            constexpr float slow = 100;  // pixels before the goal
            // The stick is pushed fully from 100 pixels on and less when nearer: 250 pixels give
            // 2.5, held to 1, and 40 give 0.4. The goal counts as reached below 0.3, which is
            // within 30 pixels.
            const glm::vec2 way = (MiddleOf(*widget) - events->CurrentModule()->PointerPosition()) / slow;
            InputEvents::Axis(InputEvents::PadAxis::LeftX, std::clamp(way.x, -1.0f, 1.0f));
            InputEvents::Axis(InputEvents::PadAxis::LeftY, std::clamp(way.y, -1.0f, 1.0f));
            return glm::length(way) < 0.3f;
        };
        if (!WaitFor(isThere, 30)) return false;
        Pass(0.5f);
        PressKey(KeyCode::JoystickButton0);
        return true;
    };
    for (const char* name : {"Japanese", "OnClickOk", "OnClickAllProvisionAgree", "Guest", "OnClickSubmit"})
        ASSERT_TRUE(clicks(name)) << name;
    EXPECT_EQ(LocalizeManager::Instance()->CurrnetLanguage(), SystemLanguage::Japanese);
    ChooseCountry();
    ASSERT_TRUE(Sees("touch"));
    // The same button opens the question and then takes it back.
    for (const bool asks : {true, false}) {
        PressKey(KeyCode::JoystickButton7);
        EXPECT_EQ(UIManager::Instance()->IsInSight("UIPopupGameClose"), asks);
    }
}

TEST_F(IntroTest, TheDevicesLanguageIsMarkedAtTheFirstStart) {
    // Traditional Chinese leads to the one Chinese entry, Korean to its own, and Hindi, which has
    // none here, to English.
    for (const auto& [language, name] : {std::pair{SystemLanguage::ChineseTraditional, "Chinese"},
                                         {SystemLanguage::Hindi, "English"},
                                         {SystemLanguage::Korean, "Korean"}}) {
        Start();
        Device::SetLanguage(language);
        ASSERT_TRUE(Sees("uiTextLanguageList"));
        const Object* choice = world->Find("uiTextLanguageList")->FindDescendant(name);
        EXPECT_TRUE(choice->FindDescendant("Mark")->ActiveSelf()) << name;
    }
}

TEST_F(IntroTest, ALogOutLeadsBackToTheTitleInTheNewLanguage) {
    // The label is looked up at each call, because the intro scene is loaded anew after the log
    // out and the old object is gone.
    const auto version = [this] { return world->Find("uiVersion")->Get<Text>()->GetText(); };
    ReachTitle("Japanese");
    const std::string firstVersion = version();
    EnterLobby();
    QNPlayerPrefs::SetInt("SystemLanguage", ToInt(SystemLanguage::English), true);
    // The log out has to work while game time stands still.
    Clock::SetTimeScale(0);
    LogOut();
    AgreeToTerms();
    EXPECT_EQ(version(), firstVersion);
    PlayAsGuest();
    ChooseCountry();
    EnterLobby();
    EXPECT_EQ(LocalizeManager::Instance()->CurrnetLanguage(), SystemLanguage::English);
}

TEST_F(IntroTest, TheNextStartKnowsTheDevice) {
    ReachTitle("Japanese");
    GameManager::Instance()->SetFrame(0);
    GameManager::Instance()->SetScreenMode(false);
    const std::string account = PublicKey();
    Start();
    ASSERT_TRUE(Sees("touch")) << "nothing is asked again";
    // The same key shows that the stored account was used and no new guest was made.
    EXPECT_EQ(PublicKey(), account);
    EXPECT_EQ(LocalizeManager::Instance()->CurrnetLanguage(), SystemLanguage::Japanese);
    EXPECT_EQ(GameManager::Instance()->Frame(), 0);
    EXPECT_FALSE(GameManager::Instance()->ScreenMode());
}

TEST_F(IntroTest, AnAccountThatTheServerHasForgottenBeginsWithTheTermsAgain) {
    ReachTitle();
    // Only the server's side is wiped; the device still holds its log in and offers it at the next
    // start.
    std::filesystem::remove_all(folder.Folder() / "accounts");
    Start();
    AgreeToTerms();
    PlayAsGuest();
    EXPECT_TRUE(Sees("uiSelectCountry"));
}

TEST_F(IntroTest, AnEmailAccountIsMadeFoundAgainAndGivenANewPassword) {
    ChooseLanguage();
    AgreeToTerms();
    ASSERT_TRUE(Taps("Google") && Taps("OnClickCloseFailure")) << "other accounts say that they don't work";
    ASSERT_TRUE(Taps("Email") && Taps("ToSignUp"));
    Type("email", "noa@valley.example");
    // Seven letters typed twice fail by length alone; the second pair is long enough and fails
    // only because the two differ.
    for (const auto& [first, second, complaint] :
         {std::tuple{"letters", "letters", "8 to 16"}, {"river123", "river124", "differ"}}) {
        Type("pw1", first);
        Type("pw2", second);
        ASSERT_TRUE(Taps("SignUp"));
        EXPECT_THAT(Toast(), testing::HasSubstr(complaint));
    }
    // The first field still holds river123 from the loop, so correcting the second one is enough.
    Type("pw2", "river123");
    ASSERT_TRUE(Taps("SignUp") && Taps("ReSend"));
    Pass(1.2f);
    // The button counts down from 180 seconds, and 1.2 seconds later it shows 179.
    EXPECT_EQ(TextOf(*world->Find("ReSend"), "Caption"), "179s");
    Type("number", "wrong");
    // Five wrong tries use the code up; the sixth is told that it is no longer good.
    for (int tries = 0; tries < 6; ++tries) ASSERT_TRUE(Taps("Check"));
    EXPECT_TRUE(WaitFor([&] { return Toast().starts_with("This code is no longer"); }));
    ASSERT_TRUE(Taps("ReSend")) << "five tries have used the code up";
    // Gives the request time to reach the server, so that LastCode is the new code.
    Pass(1.2f);
    Type("number", server->LastCode());
    ASSERT_TRUE(Taps("Check"));
    ChooseCountry();
    EnterLobby();
    const std::string account = PublicKey();

    LogOut();
    AgreeToTerms();
    ASSERT_TRUE(Taps("Email") && Taps("ToFindChange"));
    Type("email", "noa@valley.example");
    ASSERT_TRUE(Taps("ReSend"));
    // The wait belongs to the address: another one may ask for a code at once, while the first has
    // to wait and gets its block back when it is typed again.
    for (const auto& [address, mayAsk] :
         {std::pair{"moa@valley.example", true}, {"noa@valley.example", false}}) {
        Type("email", address);
        Pass(1);
        EXPECT_EQ(world->Find("ReSend")->Get<Button>()->interactable, mayAsk) << address;
    }
    ASSERT_TRUE(Taps("OnClickClose"));
    // The whole wait passes with the window closed, so the countdown can't depend on the window
    // being open.
    Pass(180);
    ASSERT_TRUE(Taps("Email") && Taps("ToFindChange"));
    EXPECT_TRUE(world->Find("ReSend")->Get<Button>()->interactable) << "the wait has run out meanwhile";
    Type("email", "noa@valley.example");
    // No new code was asked for, so the one sent before the wait has to be good still.
    Type("number", server->LastCode());
    for (const char* input : {"pw1", "pw2"}) Type(input, "moon4567");
    ASSERT_TRUE(Taps("Check") && Taps("Email"));
    LogInByEmail("river123");
    EXPECT_TRUE(WaitFor([&] { return Toast().ends_with("is wrong."); })) << "the old password is refused";
    LogInByEmail("moon4567");
    ASSERT_TRUE(Sees("touch"));
    // Only the password has changed; the account behind the address is the same.
    EXPECT_EQ(PublicKey(), account);
}

TEST_F(IntroTest, WhatKeepsThePlayerOutIsSaidAndLetsHimLeave) {
    // The end is given as 1:05 on 4 March. The message expected below says 17:05 on 3 March for a
    // device one hour ahead of UTC, so the server's time is taken to be nine hours ahead of UTC:
    // 1:05 less nine hours is 16:05, plus one is 17:05.
    const auto maintenance =
        fmt::format(R"({{ "result": {{ "M": {{ "ST": {{ "N": "0" }}, "ET": {{ "N": "{}" }} }} }} }})",
                    (DateTime(2999, 3, 4) + TimeSpan::FromMinutes(65)).Ticks());
    // Each case bends one request of the start and names a part of the message that has to follow.
    // A reply left empty stands for a server that gives no answer.
    const struct {
        const char* path;
        HttpReply reply;
        const char* words;
    } cases[] = {{"getserverversion", {}, "Server Down"},
                 {"getserverversion", {200, R"({ "result": "null", "url": "file:///etc" })"}, "new version"},
                 {"getserverversion", {401, R"({ "message": "Not you", "code": 7 })"}, "Not you : 7"},
                 {"getserverversion", {404, R"({ "result": "gone" })"}, "maintenance"},
                 {"getserverversion", {500, R"({ "code": 9999 })"}, "another device"},
                 {"getserverversion", {200, "{ \"resu"}, ""},
                 {"geturl", {}, "went wrong"},
                 {"getnowtimenonecheck", {200, R"({ "result": 3 })"}, "went wrong"},
                 {"getmaintenance", {200, "<html>"}, "went wrong"},
                 {"getmaintenance", {200, maintenance}, "2999-3-3 17:05"}};
    // The choice is stored, so the launches in the loop go straight on to the requests under test.
    ChooseLanguage();
    for (const auto& [path, reply, words] : cases) {
        Start();
        Clock::SetLocalOffset(TimeSpan::FromHours(1));
        // Set after Start, so that it applies to the launch that has just begun.
        Answer(path, reply);
        EXPECT_THAT(LastWords(), testing::HasSubstr(words)) << path << ": " << reply.body;
    }
}

TEST_F(IntroTest, WhatKeepsAChinesePlayerOutIsSaidInChinese) {
    // The language is written straight to the preferences, as if chosen at an earlier launch.
    QNPlayerPrefs::SetInt("SystemLanguage", ToInt(SystemLanguage::ChineseSimplified), true);
    for (const auto& [path, words] :
         {std::pair{"geturl", "出现问题，请稍后重试。"}, {"getserverversion", "无法连接服务器。"}}) {
        Start();
        Answer(path, {});
        // The whole message is compared, so the wording itself is fixed here.
        EXPECT_EQ(LastWords(), words);
    }
}

TEST_F(IntroTest, AFailedVersionCheckCanBeTriedAgainAndOnlyAHostNameIsFollowed) {
    Answer("getserverversion", {});
    ASSERT_TRUE(Sees("uiPopupAlert"));
    // The game asks three times by itself before it troubles the player.
    EXPECT_EQ(server->CountOf("global/getserverversion"), 3);
    // This also lifts the failure of the version check, since Answer holds a single handler. The
    // address now given has a path and a question mark behind the host name.
    Answer("geturl", {200, R"({ "result": "elsewhere.test/steal?" })"});
    // Here the other button of the alert means another try, and the start goes on from it.
    ASSERT_TRUE(Taps("OnClickCancel"));
    const std::string usual = ManagerLoader::Url;
    ChooseLanguage();
    ASSERT_TRUE(Sees("uiProvision"));
    // The address was refused without stopping the start; the usual one stays in use.
    EXPECT_EQ(ManagerLoader::Url, usual);
}

TEST_F(IntroTest, APhoneThatSleepsDuringTheStartGoesOnWithIt) {
    // The first launch settles language, terms and account, so the second can reach the title
    // without a tap.
    ReachTitle();
    Start();
    std::function<void()> late;
    server->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        if (request.path.starts_with("global/geturl"))
            late = [=, this] { answer(server->Ask(request)); };
        else
            answer(server->Ask(request));
    };
    ASSERT_TRUE(WaitFor([&] { return late != nullptr; }));
    // One long frame stands for the sleep. The answer arrives after it, when a plain time limit
    // would have run out, and has to be accepted.
    world->Frame(600, 0.25f);
    Frames(2);
    late();
    EXPECT_TRUE(Sees("touch"));
}

TEST_F(IntroTest, WhatIsSaidOfASlowServerGoesWhenItAnswers) {
    // Nothing is said after 5 seconds, one text stands there after 15 and a stronger one after 40.
    for (const auto& [seconds, words] :
         {std::pair(5, ""), {15, "str_ui_server_error_dec_01"}, {40, "str_ui_server_error_dec_02"}}) {
        Start();
        std::function<void()> late;
        server->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
            // Every request is held back while this handler is in place, and a later one would
            // overwrite the one kept.
            late = [=, this] { answer(server->Ask(request)); };
        };
        Pass(static_cast<float>(seconds));
        ASSERT_TRUE(late);
        const auto* notice = world->FindComponent<UIPopupAlert>();
        EXPECT_EQ(notice ? notice->Message : "", *words ? IntroText(words) : "") << seconds;
        // Lifted before the held answer is given, so the requests that follow from it are answered
        // right away.
        server->GoBetween = nullptr;
        late();
        EXPECT_TRUE(Sees("uiTextLanguageList")) << seconds;
        EXPECT_FALSE(world->FindComponent<UIPopupAlert>()) << seconds;
    }
}

TEST_F(IntroTest, ALogInThatComesToNothingIsOfferedAgain) {
    Answer("account/login", {401, R"({ "message": "Not now." })"});
    ChooseLanguage();
    AgreeToTerms();
    PlayAsGuest();
    ASSERT_TRUE(Taps("OnClickOk"));
    // With the refusal lifted, the same guest button has to work without a new launch.
    server->GoBetween = nullptr;
    PlayAsGuest();
    EXPECT_TRUE(Sees("uiSelectCountry"));
}

TEST_F(IntroTest, TheBackKeyClosesTheWindowsOfTheLogIn) {
    // Opens a window by its button and closes it with the back key. The window is looked up while
    // open, so that its state can be read afterwards.
    const auto closes = [&](std::string_view button, std::string_view window) {
        ASSERT_TRUE(Taps(button) && Sees(window)) << window;
        const Object* open = world->Find(window);
        InputEvents::Key(KeyCode::Escape, true);
        InputEvents::Key(KeyCode::Escape, false);
        Pass(0.5f);
        EXPECT_FALSE(open->ActiveInHierarchy()) << window;
        // There may be no UIManager at this point of the intro. If there is one, the key must have
        // closed the window without asking about the end of the game as well.
        const UIManager* screens = UIManager::Instance();
        EXPECT_FALSE(screens && screens->GetUI<UIPopupGameClose>());
    };
    const auto closesAll = [&] {
        ASSERT_TRUE(Sees("uiProvision"));
        closes("Read", "Page0");
        AgreeToTerms();
        closes("Guest", "guestLoginPopup");
        closes("Email", "emailLogin");
        PlayAsGuest();
    };
    ChooseLanguage();
    closesAll();
    ChooseCountry();
    EnterLobby();
    // The round is repeated after a log out, when the intro comes up in a game that has already
    // run.
    LogOut();
    closesAll();
}

TEST_F(IntroTest, TheBackKeyAsksBeforeTheGameEnds) {
    ReachTitle("Japanese");
    // Returns whether the question is open after the press, so it can be called in turn for
    // opening and closing.
    const auto pressBack = [&] {
        InputEvents::Key(KeyCode::Escape, true);
        InputEvents::Key(KeyCode::Escape, false);
        Pass(0.5f);
        return UIManager::Instance()->GetUI<UIPopupGameClose>() != nullptr;
    };
    EXPECT_TRUE(pressBack());
    EXPECT_FALSE(pressBack()) << "a second time takes the question back";
    EXPECT_TRUE(pressBack());
    const auto& question = *UIManager::Instance()->GetUI<UIPopupGameClose>();
    InputEvents::Mouse({50, 50});  // beside the window
    InputEvents::Key(KeyCode::Mouse0, true);
    InputEvents::Key(KeyCode::Mouse0, false);
    Pass(0.5f);
    EXPECT_FALSE(question.ActiveInHierarchy());
}

TEST_F(IntroTest, ItsSoundsAreAsLoudAsThePlayerWantsThem) {
    using enum Consts::UISETTING_VOLUME_TYPE;
    // The flag mutes and the number is the volume: the music is saved at half, the effects at full
    // but muted, which has to come out as 0.
    for (const auto& saved :
         {UISettingAudioListData{bgm, false, 0.5f}, UISettingAudioListData{effect, true, 1}})
        saved.Save();
    Start();
    ASSERT_TRUE(WaitFor([&] { return IntroSoundManager::Instance() != nullptr; }));
    // The sources are told apart by their order on the object, the music first and the clicks
    // second.
    const auto sources = IntroSoundManager::Instance()->GetObject().GetAll<AudioSource>();
    EXPECT_EQ(sources.at(0)->volume, 0.5f) << "the music";
    EXPECT_EQ(sources.at(1)->volume, 0) << "the clicks";
}

TEST_F(IntroTest, ALinkWaitsForTheEndOfABattle) {
    ReachTitle("Japanese");
    EnterLobby();
    // Only the recorded state is changed; the lobby scene stays loaded, so a restart that comes
    // too early would show.
    SceneManager::Instance()->sceneState = SceneState::CombatScene;
    Device::LinkOpened().Raise("sarn://sarn/any?adplatform=x&y=1");
    Pass(5);
    EXPECT_EQ(DeepLinkManager::Instance()->AdPlatform, "x");
    EXPECT_EQ(world->ActiveScene().Name(), "LobbyScene");
    SceneManager::Instance()->sceneState = SceneState::LobbyScene;
    EXPECT_TRUE(WaitFor([&] { return world->ActiveScene().Name() == "IntroScene"; }));
    EXPECT_FALSE(RestApiManager::Instance()->isLogin) << "nothing is left of the player's session";
    // The terms and the log in don't come up again, so the player's account is still known on the
    // device.
    EnterLobby();
}

class NewcomerIntroTest : public IntroTest {
protected:
    // Set in the constructor, which runs before SetUp, so the first launch already sees a
    // newcomer.
    NewcomerIntroTest() { isNewcomer = true; }
};

TEST_F(NewcomerIntroTest, ANewDayOnTheTitleLeadsNobodyPastThePrologue) {
    ReachTitle();
    // The start button of the title has to lead a newcomer into the prologue, not the lobby.
    const auto begins = [] {
        return Taps("GameStart") &&
               WaitFor([] { return SceneManager::Current() == SceneState::PrologueSequence; });
    };
    ASSERT_TRUE(begins());
    // The prologue is left partway, so the player is still a newcomer when he comes back.
    Pass(5);
    LogOut();
    AgreeToTerms();
    PlayAsGuest();
    ChooseCountry();
    ASSERT_TRUE(Sees("touch"));
    // The event of a new day is raised while the title stands open; the next tap must still lead
    // to the prologue.
    GameInfoManager::Instance()->InvokeResetTimeEvent(true);
    Pass(1);
    EXPECT_TRUE(begins());
}

}  // namespace
