/*
 * Runs the whole client against a test server in the same program. SetUp() first builds the server
 * and the managers and then logs in as a guest. Requests progress only while Settle() steps the
 * server, so the helpers that need an answer go through it. Changes to the player are made in the
 * server's records, and the client learns of them by dropping its own state and signing in again.
 */
#include "support/game/SignedInTest.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "state/quests/QuestBase.h"

#include "app/Registration.h"
#include "core/ManagerLoader.h"
#include "core/TimerManager.h"
#include "engine/base/Clock.h"
#include "engine/object/ComponentClass.h"
#include "engine/window/Screen.h"
#include "net/ServerCanvas.h"
#include "state/RedDotManager.h"
#include "support/game/ShippedContent.h"
#include "support/game/StateDigest.h"
#include "support/game/StorySkipper.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIPopupAlert.h"

#include <chrono>

namespace {

// Looked up by name in StartGame(), so RegisterGame() has to run before.
constexpr const char* ManagerClasses[] = {"RestApiManager",   "ResourceManager",        "GameManager",
                                          "TableManager",     "LocalizeManager",        "SceneManager",
                                          "UIManager",        "AudioManager",           "GameInfoManager",
                                          "InputManager",     "TimerManager",           "RedDotManager",
                                          "AnalyticsManager", "CustomLobbyManager",     "LevelPlayManager",
                                          "TutorialManager",  "WindowScreenModeChecker"};

// All the old managers are gone before the first new one is added, and all the new ones are
// initialized before any gets SettingDirect().
template <class... Manager>
void ReplaceManagers(Object& managers) {
    (Object::DestroyNow(*managers.Get<Manager>()), ...);
    (managers.Add<Manager>().InitializeDirect(), ...);
    (managers.Get<Manager>()->SettingDirect(), ...);
}

}  // namespace

void SignedInTest::SetUpTestSuite() { RegisterGame(); }

void SignedInTest::SetUp() {
    StartGame();
    SignIn();
}

void SignedInTest::StartGame(const std::filesystem::path& accountFolder) {
    Screen::SetSize(1920, 1080);
    Clock::FreezeUtc(DateTime(2026, 6, 3, 3));
    ASSERT_TRUE(OpenShippedContent());
    peer = std::make_unique<TestServer>(accountFolder, isNewcomer);

    Object& managers = Object::Create("Managers");
    // The object stays inactive until the load type is set and every manager has been added.
    managers.SetActive(false);
    managers.Add<ManagerLoader>()._managerLoadType = ManagerLoadType::FullLoad;
    for (const char* name : ManagerClasses) managers.Add(*ComponentClass::Find(name));
    managers.SetActive(true);
    ManagerLoader::Instance()->IsLoadEnd = true;
    ServerCanvas::SetUp();
    State().SetupSkillInfo();
    if (!isNewcomer) StorySkipper::Start();
}

void SignedInTest::SignIn() {
    Session().Login(LoginType::GUEST, {});
    Settle();
    ASSERT_TRUE(Session().isInit) << ServerMessage().value_or("");
}

void SignedInTest::ForgetPlayer() {
    // Only these four are replaced; the others, with the tables and screens, live on.
    ReplaceManagers<RestApiManager, GameInfoManager, TimerManager, RedDotManager>(
        ManagerLoader::Instance()->GetObject());
    // The GameInfoManager is a new one, so this step from StartGame() has to be repeated.
    State().SetupSkillInfo();
}

void SignedInTest::SignInAgain() {
    ForgetPlayer();
    SignIn();
}

void SignedInTest::Settle() {
    // Real time, because the game's own clock is frozen and would never reach a limit.
    const auto latest = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    // An open alert ends the wait too, even if requests are still pending. Callers therefore have
    // to look at ServerMessage() to tell success from refusal.
    while (!Session().IsIdle() && !ServerMessage()) {
        ASSERT_LT(std::chrono::steady_clock::now(), latest) << "the requests don't end";
        peer->Step();
    }
}

bool SignedInTest::Await(const RestRequest& request) {
    Settle();
    EXPECT_EQ(ServerMessage(), std::nullopt);
    return request.Answered();
}

std::string SignedInTest::RefusalOf(const RestRequest& request) {
    Settle();
    const auto message = ServerMessage();
    // The alert is closed once its text has been read; left open, it would make the next Settle()
    // return at once.
    if (message) ServerCanvas::Current()->OpenAlert()->OnClickOk();
    EXPECT_TRUE(message && request.Ended() && !request.Answered()) << "the request was not refused";
    return message.value_or("");
}

std::optional<std::string> SignedInTest::ServerMessage() {
    const ServerCanvas* canvas = ServerCanvas::Current();
    const UIPopupAlert* alert = canvas ? canvas->OpenAlert() : nullptr;
    return alert ? std::optional(alert->Message) : std::nullopt;
}

int SignedInTest::QuestCount(const std::string& key) {
    for (const auto& [type, set] : State().QuestBase.QuestSet())
        if (const auto quest = set.QuestDataDic.Get(key)) return quest->Value;
    // Tells an unknown quest from one whose count is still 0.
    return -1;
}

// The client doesn't see the change until it signs in again, which also discards whatever it held
// only locally.
void SignedInTest::Edit(const std::function<void(server::Player&)>& change) {
    peer->Server().Edit(Session().publicKey, change);
    SignInAgain();
}

void SignedInTest::Give(const server::Goods& goods) {
    Edit([&](server::Player& player) { player.Grant(goods); });
}

void SignedInTest::Win(const std::vector<std::string>& stageTids) {
    for (const std::string& tid : stageTids) {
        const Stage_TableData& stage = *TableManager::Instance()->Stage_Table().TryGetData(tid);
        // Grants exactly what the stage costs. This goes straight to the server without a new
        // sign-in, so the client's own figures don't show the grant yet.
        peer->Server().Edit(Session().publicKey, [&](server::Player& player) {
            player.Grant(stage.need_cost_type, stage.need_cost_value);
        });
        const std::string content = NameOf(stage.contents_type_id);
        const auto report = [&] {
            // The start of the content's name chooses the request: "stage_main" begins with "st"
            // and is reported as a stage, names with "event" as an event story, and the rest as
            // dungeons.
            if (content.starts_with("st"))
                return Session().RequestStageClear({ResultType::Victory, {1, 1, 1}, 1, tid});
            if (content.starts_with("event"))
                return Session().RequestEventStoryClear({ResultType::Victory, {1, 1, 1}, 1, tid});
            return Session().RequestDungeonClear({ResultType::Victory, tid}, nullptr);
        };
        ASSERT_TRUE(Await(report()));
    }
}

void SignedInTest::WinWithTheTeam(const std::string& stageTid) {
    auto team = State().OrganizationInfo.GetLastTeam(Consts::CONTENTS_TYPE_ID::stage_main)->GetTids();
    // Empty places in the team are dropped, so only real heroes are sent.
    std::erase(team, "");
    ASSERT_TRUE(Await(Session().RequestStageEnter(stageTid, team)));
    Win({stageTid});
}

void SignedInTest::Skip(TimeSpan time) {
    // Client and server have separate clocks. The server's is set from the client's new time, so
    // both show the same moment afterwards.
    Clock::FreezeUtc(Clock::UtcNow() + time);
    peer->Server().SetTime(Clock::UtcNow());
}

void SignedInTest::ExpectSameAfterSignIn() {
    // Pending answers could still change the state, so they are awaited before the digest is
    // taken.
    Settle();
    const std::string held = StateDigest(State());
    // Now the state comes from the server alone, so a difference means that the client had
    // reckoned something otherwise than the server stored it.
    SignInAgain();
    EXPECT_EQ(held, StateDigest(State()));
}
