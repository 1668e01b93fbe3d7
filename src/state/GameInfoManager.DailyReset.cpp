#include "state/GameInfoManager.h"
#include "core/GameManager.h"
#include "core/TimerManager.h"
#include "core/consts/App.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/UILobby.h"
#include "state/Shorthands.h"
#include "state/account/PostInfo.h"
#include "state/events/EventInfo.h"
#include "state/events/MiniGameInfo.h"
#include "story/tutorial/TutorialManager.h"
#include "tables/BaseTable.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"

using namespace shorthands;

// The server says when its day ends: ours at midnight of its own clock, nine hours ahead of UTC
// (`server/Calendar.h`).

namespace {

// The server is given this long to begin the day before it is asked.
constexpr int SecondsAfterReset = 20;
constexpr float SecondsAfterPush = 10;

std::string DailyPushPost() { return NameOf(Consts::PUSH_POST_TYPE::p_push_1); }

// A battle and a minigame are played to their end before the player hears of the new day.
bool IsInGame() {
    const UIManager* screens = UIManager::Instance();
    return IsBattle(SceneManager::Current()) || (screens && screens->IsInSight("MinigamePlayer"));
}

void BeginDayInLobby() {
    if (SceneManager::Current() != SceneState::LobbyScene)
        return SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
    UIManager::Instance()->CloseAllUI();
    UIManager::Instance()->Show<UILobby>();
}

}  // namespace

void GameInfoManager::SetRefreshDailyTimer() {
    SetupResetTimeEvent();
    // Both times are the server's: the device's clock may be wrong.
    const int seconds = SaturatingCast((DailyResetTime - NowResetTime).TotalSeconds() + SecondsAfterReset);
    TimerManager::Instance()->StartStopwatchEvent(TimerKey::RefreshDayTimer, seconds, Guard(this, [this] {
                                                      SetupResetTimeEvent();
                                                      InvokeResetTimeEvent(true);
                                                  }));
}

void GameInfoManager::SetupResetTimeEvent() {
    if (!std::exchange(IsAddEvent, true)) OnStoreRefreshEvent.Add(this, &GameInfoManager::StoreRefresh);
    // The notice of the last day has ended this, unless a battle still holds it back.
    OnDailyInitializationEvent.Remove(this, &GameInfoManager::DailyInitialization);
    OnDailyInitializationEvent.Add(this, &GameInfoManager::DailyInitialization);
}

void GameInfoManager::InvokeResetTimeEvent(bool isStore) {
    IsDaily = true;
    OnStoreRefreshEvent.Raise(isStore);

    RestApiManager& session = Session();
    session.RequestUserRefreshTicket();
    session.RequestHelperRefreshCount();
    session.RequestPvpGetReward();
    session.AttendanceQuest();
    session.GetLikeAbilityData();
    session.RequestGetNowTime();
    session.EventCheck(Guard(this, [this](JToken) {
        EventInfo.GreetAgain();
        MiniGameInfo.UpdateReddotData();  // another game may have opened with the day
    }));
    SetContentsTIcketsRedDot();

    if (IsInGame() || IsDrawing) return;
    // Without a listener the player has been told before.
    if (OnDailyInitializationEvent.Count() == 0) IsDaily = false;
    IsDailyInitialization();
}

void GameInfoManager::IsDailyInitialization() {
    // A story or a tutorial goes to its end first, nobody is called back from the door of a battle, and the
    // prologue leads to the lobby anyway.
    const SceneState scene = SceneManager::Current();
    const TutorialManager* tutorial = TutorialManager::Instance();
    const bool isLed = GameManager::Instance()->IsStoryActive() || (tutorial && tutorial->isTutorialing);
    const bool waits =
        scene == SceneState::PrologueSequence || (!IsBattle(scene) && isLed) || _waitEnter.Running();
    if (IsDaily && !waits) OnDailyInitializationEvent.Raise(true);
}

void GameInfoManager::DailyInitialization(bool /*isDaily*/) {
    IsDaily = false;
    OnDailyInitializationEvent.Remove(this, &GameInfoManager::DailyInitialization);

    // The title leads to the lobby anyway, and a new player to the prologue first.
    UIManager* screens = UIManager::Instance();
    if (!screens || SceneManager::Current() == SceneState::IntroScene) return;
    using ExtensionMethod::ToTableText;
    screens->ShowAlert({.title = ToTableText("str_ui_info_popup_title"),
                        .message = ToTableText("str_ui_reset_time_01"),
                        .isUseDimdClose = true,
                        .onClickOK = BeginDayInLobby,
                        .onClickClosed = BeginDayInLobby,
                        .onClickExit = BeginDayInLobby});
}

DateTime GameInfoManager::GetRecieveTimeLimit(DateTime now) {
    return now.Date().AddDays(1) - TimeSpan::FromSeconds(std::int64_t{1});
}

bool GameInfoManager::IsRecievedTime(DateTime now) {
    const DateTime from = now.Date() + TimeSpan::FromMinutes(Define("qn_daily_push_time").opt_01_int);
    return from <= now && now <= GetRecieveTimeLimit(now);
}

void GameInfoManager::SetDailyPushTimer(std::int64_t nowTicks, std::int64_t pushTicks) {
    const DateTime now(nowTicks), push(pushTicks);
    const auto wait = [&] {
        TimerManager::Instance()->StartStopwatchEvent(
            TimerKey::DailyPushTimer, push, Guard(this, [this] { SendDailyPush(); }), SecondsAfterPush);
    };
    if (!IsRecievedTime(now)) {
        if (now < push) wait();
        return;
    }
    const auto* days = PostInfo.GetPushPostDatas().Find(DailyPushPost());
    if (!days) return;
    if (const auto* last = days->Find(fmt::format("day_{}", now.DayOfWeek()))) {
        if (!IsSameDay(DateTime(*last), now)) SendDailyPush();
    } else if (now >= push) {
        SendDailyPush();
    } else {
        wait();
    }
}

void GameInfoManager::SendDailyPush() { Session().RequestGetPushPost(DailyPushPost()); }
