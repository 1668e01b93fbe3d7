/*
 * Leads the player from the launch to the first touch. ShowNextFlow is the thread through it: it
 * runs FirstStart, or Return when the managers are already loaded, then logs in, waits for the
 * player's data, asks for a nation if none is set and shows the touch-to-start screen. Steps that
 * answer by callback are awaited through Awaited, so a step that never calls back holds the flow
 * where it is, under whatever pop-up it has shown. The touch ends in ShowLevelSelector, which
 * picks the prologue step or the lobby.
 */
#include "scenes/intro/IntroSceneManager.h"

#include "core/CDNData.h"
#include "core/GameManager.h"
#include "core/LocalizeManager.h"
#include "core/ManagerLoader.h"
#include "core/QNPlayerPrefs.h"
#include "core/input/ControllerCombiner.h"
#include "engine/base/Json.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "net/RestApiManager.h"
#include "net/ServerCanvas.h"
#include "scenes/intro/Awaited.h"
#include "scenes/intro/IntroCDNController.h"
#include "scenes/intro/IntroTexts.h"
#include "scenes/intro/UIIntroEmail.h"
#include "scenes/intro/UILanguageSetting.h"
#include "scenes/intro/UILogin.h"
#include "scenes/intro/UISelectCountry.h"
#include "state/GameInfoManager.h"
#include "state/account/AccountInfo.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/dialogs/UIPopupGameClose.h"
#include "ui/dialogs/UIProvision.h"
#include "ui/dialogs/UIServerSelector.h"
#include "ui/dialogs/UITouchtoStart.h"
#include "ui/screens/UILoading.h"

namespace {

constexpr int NothingSaved = -1;
constexpr int AccountRefused = 300;

// The loader can exist before it has finished, as FirstStart calls ManualLoad on it, so its
// existence alone is not enough.
bool AreManagersUp() { return ManagerLoader::Instance() && ManagerLoader::Instance()->IsLoadEnd; }

// Presses the cross of the window on top, if it has one.
void CloseWindow(const Object& screens) {
    // Searched from the back, so that of several open windows the last in the hierarchy is closed.
    // Without a cross nothing happens.
    const std::vector<Button*> buttons = screens.GetAllInChildren<Button>(false);
    const auto isCross = [](const Button* button) { return button->GetObject().Name() == "OnClickClose"; };
    const auto cross = std::find_if(buttons.rbegin(), buttons.rend(), isCross);
    if (cross != buttons.rend()) (*cross)->Click();
}

void PlayPrologueStory(const char* name) {
    GameManager::Instance()->CacheStoryName = name;
    SceneManager::Instance()->ChangeSceneState(SceneState::PrologueSequence);
}

void FightPrologue(const std::string& stageTid) {
    // The stage is stored before the scene is loaded. "prologue_01" leads to the scene
    // "r_prologue_01".
    GameInfoManager::Instance()->EnterStageTid = stageTid;
    SceneManager::Instance()->LoadCombatScene("r_" + stageTid);
}

}  // namespace

void IntroSceneManager::OnCreated() {
    _instance = this;
    Screen::SetMaySleep(false);
    // The scene needs its own event system only on a first start; later the screen manager has
    // brought one.
    _eventSystem->SetActive(!AreManagersUp());
    LoginRootSelect(SystemLanguage::Korean);
}

// The game's own keys begin with the lobby.
void IntroSceneManager::OnFrame() {
    if (!ControllerCombiner::GetBackDown()) return;
    // Until this screen shows, the managers may still be missing, so the back key is handled
    // without UIManager and only closes a window of the intro.
    if (!_uiTouchtoStart->ActiveInHierarchy()) return CloseWindow(GetObject());
    UIManager& screens = *UIManager::Instance();
    if (screens.IsDefault())
        screens.Show<UIPopupGameClose>();
    else
        screens.GoBack();
}

void IntroSceneManager::NextFlow() {
    _introCDNController->SetActiveDownloadSlider(false);
    StartRoutine(ShowNextFlow());
}

Routine IntroSceneManager::ShowNextFlow() {
    _uiVersion->SetText(fmt::format("{}_{}", Device::AppVersion(), CDNData::Load()->BundleVersionCode));
    co_await Fade(0, 1);
    // Everything below relies on the managers, which are up after either branch.
    co_await (AreManagersUp() ? Return() : FirstStart());
    ShowIntroTexts(GetObject());
    ServerCanvas::SetUp();
    GameInfoManager::Instance()->SetupSkillInfo();
    Login();
    // Login only sets things going; this is where the flow waits for the outcome. The nation is
    // read from the account afterwards, when the player's data is there.
    co_await WaitForPlayerData();
    if (!IsNationSelected()) {
        const Awaited chosen;
        ShowNationSelect(chosen);
        co_await chosen.Arrival();
    }
    ShowUITouchToStart({{UIOption::Action, std::function<bool()>([this] { return ShowLevelSelector(); })}});
}

Routine IntroSceneManager::Fade(float alpha, float seconds) {
    _dim->SetActive(true);
    // The start is the opposite end of the goal: Fade(0, 1) begins at 1 and stands at 0.75 after a
    // quarter of a second. It counts unscaled time, so a time scale of 0 doesn't stop it.
    const float from = alpha > 0 ? 0 : 1;
    for (float passed = 0; passed < seconds; passed += Clock::UnscaledDeltaTime()) {
        _dim->alpha = Lerp(from, alpha, passed / seconds);
        co_await NextFrame();
    }
    // The last step of the loop falls short of the goal, so it is set outright. With 0 seconds the
    // loop is skipped, and this line does all the work.
    _dim->alpha = alpha;
    if (alpha <= 0) _dim->SetActive(false);
}

Routine IntroSceneManager::FirstStart() {
    const Awaited current, spoken, reached, loaded;
    // The version reply comes first because it can send the player to the store and names the
    // content server that the download needs.
    _introCDNController->CDNVersionCheck(current);
    co_await current.Arrival();
    if (QNPlayerPrefs::GetInt("SystemLanguage", NothingSaved) == NothingSaved) {
        _uiLanguageSetting->Show(spoken);
        co_await spoken.Arrival();
    }

    const auto build = CDNData::Load();
    // During maintenance, or when the server fails, `reached` is never called; the routine stays
    // here, and the pop-up leaves only quitting. The managers are thus not loaded before
    // ManagerLoader::Url has its final host.
    ServerCheck(build->BundleVersionCode, reached);
    co_await reached.Arrival();

    co_await _introCDNController->DownloadSizeCheck(build->CDNServerType);
    _introCDNController->SetActiveDownloadSlider(false);
    _introCDNController->SetActiveDownloadBg(false);

    _waitLoadingTMP->SetText(IntroText("str_ui_intro_loading_000"));
    _waitLoadingTMP->SetActive(true);
    ManagerLoader::Instance()->ManualLoad(loaded);
    co_await loaded.Arrival();
    _waitLoadingTMP->SetActive(false);
    // The loaded managers have an event system of their own, so the scene's goes off here and not
    // earlier, when the player still needed it for pop-ups.
    _eventSystem->SetActive(false);
    UIManager::Instance()->UpdateCanvasRenderCamera(_mainCamera);
}

Routine IntroSceneManager::Return() {
    // Waits until the loading screen of the scene change is gone, so that the log-in doesn't begin
    // beneath it.
    co_await Until([] {
        const UILoading* loading = UIManager::Instance()->UILoading();
        return !loading || !loading->ActiveInHierarchy();
    });
    LocalizeManager::Instance()->SettingDirect();
}

void IntroSceneManager::Login() {
    ShowServerSelector();
    CheckLogin();
}

void IntroSceneManager::ShowServerSelector() {
    const auto build = CDNData::Load();
    const ServerType server = RestApiManager::Instance()->serverType;
    // A build for a server other than Live shows server names beside the version, and the selector
    // too unless the current server is live. Without build data neither appears.
    const bool isForTesters = build && build->GameServerType != ServerType::Live;
    if (isForTesters)
        _uiVersion->SetText(
            Format("{0} ({1}) {2}", NameOf(server), NameOf(build->CDNServerType), Device::AppVersion()));
    _uiServerSelector->SetActive(isForTesters && !IsLive(server));
}

void IntroSceneManager::CheckLogin() {
    // Set before any path can show the terms, so that closing them leads on to the log-in window.
    _uiProvision->CloseCallback = [this] { ShowUniversalLoginUI({}); };
    const int saved = QNPlayerPrefs::GetInt("loginType", NothingSaved);
    if (saved == NothingSaved || !CheckProvisionData()) return _uiProvision->Show();
    RestApiManager::Instance()->Login(static_cast<LoginType>(saved), {},
                                      Guard(this, [this](std::int64_t state) {
                                          // Only a refused account is handled here; after any
                                          // other failure, WaitForPlayerData notices the silence
                                          // and offers the log-in. DeleteAll also drops the saved
                                          // language and the accepted terms, so the player begins
                                          // again with the terms.
                                          if (state != AccountRefused) return;
                                          QNPlayerPrefs::DeleteAll();
                                          _uiProvision->Show();
                                      }));
}

bool IntroSceneManager::CheckProvisionData() {
    const auto terms =
        FromJsonText<std::vector<ProvisionData>>(QNPlayerPrefs::GetString("SarnProvisionData"));
    // Saved text that gives no list counts as not accepted, while an empty list passes, as
    // std::ranges::all_of is true for it.
    return terms && std::ranges::all_of(*terms, &ProvisionData::CheckEssential);
}

void IntroSceneManager::GuestLogin() { RestApiManager::Instance()->Login(LoginType::GUEST, {}); }

void IntroSceneManager::ShowUniversalLoginUI(std::function<void()> closed) {
    _uiLogin->Show(std::move(closed));
}

void IntroSceneManager::LoginRootSelect(SystemLanguage language) {
    if (language == SystemLanguage::Korean) _uiLogin->ShowCaptionsInKorean();
}

// While one of these is open, the flow waits for the player and not for the server, so
// WaitForPlayerData hides its progress text and counts no silence.
bool IntroSceneManager::IsAskingPlayer() const {
    return _uiProvision->ActiveSelf() || _uiLogin->ActiveSelf() || _emailLogin->ActiveSelf() ||
           ServerCanvas::IsSpeaking();
}

// Tells of the progress, and offers the log-in again when one has come to nothing.
Routine IntroSceneManager::WaitForPlayerData() {
    constexpr const char* steps[] = {"str_ui_intro_loading_001", "str_ui_intro_loading_002",
                                     "str_ui_intro_loading_003"};
    constexpr int requestsOfAStep = 10;
    constexpr float longestSilence = 2;
    float silence = 0;
    while (!RestApiManager::IsInstance() || !RestApiManager::Instance()->isInit) {
        if (const RestApiManager* session = RestApiManager::Instance()) {
            // Up to 10 completed requests show the first text, 11 to 20 the second, and more the
            // third; the clamp keeps 31, which would give 3, within the array.
            const int step = std::clamp((session->CompletedCount() - 1) / requestsOfAStep, 0, 2);
            _waitLoginTMP->SetText(IntroText(steps[step]));
            _waitLoginTMP->SetActive(!IsAskingPlayer());
            // Counts only unbroken idle time, since a running request or an open window sets it
            // back to 0. After more than two seconds the log-in is offered, and while its window
            // is open the count stays at 0.
            silence = session->IsIdle() && !IsAskingPlayer() ? silence + Clock::AwakeDeltaTime() : 0;
            if (silence > longestSilence) ShowUniversalLoginUI({});
        }
        co_await NextFrame();
    }
    _waitLoginTMP->SetActive(false);
    _uiLogin->SetActive(false);
    _uiServerSelector->SetActive(false);
}

bool IntroSceneManager::IsNationSelected() {
    return !GameInfoManager::Instance()->AccountInfo.Nation.empty();
}

void IntroSceneManager::ShowNationSelect(std::function<void()> closed) {
    // The country window is given the scene's pop-up before it is shown.
    _uiSelectCountry->Init(_uiMaintenancePopup);
    _uiSelectCountry->Show(std::move(closed));
}

void IntroSceneManager::CheckDeviceLanguge() {
    // A saved language is left alone. The setting is stored even when LocalizeManager isn't there
    // yet, and FirstStart then finds it and doesn't ask.
    if (QNPlayerPrefs::GetInt("SystemLanguage", NothingSaved) != NothingSaved) return;
    QNPlayerPrefs::SetInt("SystemLanguage", ToInt(Device::Language()), true);
    if (LocalizeManager* texts = LocalizeManager::Instance()) texts->ChangeLanguage(Device::Language());
}

void IntroSceneManager::ShowUITouchToStart(const UIOptions& options) {
    _uiTouchtoStart->SetActive(true);
    _uiTouchtoStart->Show(options);
}

void IntroSceneManager::TouchToStartRay(bool takesTouches) {
    _uiTouchtoStart->Group()->blocksPointers = takesTouches;
}

bool IntroSceneManager::ShowLevelSelector() {
    using enum AccountInfo::PrologueStep;
    AccountInfo& account = GameInfoManager::Instance()->AccountInfo;
    // With the prologue switched off, the step counts as End, which has no case of its own and so
    // leads to the lobby, however far the account has come.
    switch (ManagerLoader::Instance()->Prologue ? account.PrograssIndex : End) {
        case PrologueSequnece1: PlayPrologueStory("S01_00_P01"); break;
        case PrologueCombat1: FightPrologue("prologue_01"); break;
        case PrologueCombat2:
        case PrologueSequnece2:
            // The second story asks for a name, which the player may have given already.
            if (account.Name == RestApiManager::Instance()->publicKey) {
                PlayPrologueStory("S01_00_P02");
                break;
            }
            account.PrograssIndex = PrologueSequnece3;
            [[fallthrough]];
        case PrologueSequnece3: PlayPrologueStory("S01_00_P03"); break;
        case PrologueCombat3: FightPrologue("prologue_03"); break;
        case PrologueSequnece4: PlayPrologueStory("S01_00_P04"); break;
        default: SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
    }
    return true;
}
