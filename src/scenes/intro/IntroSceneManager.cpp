#include "scenes/intro/IntroSceneManager.h"

#include "core/LocalizeManager.h"
#include "core/ManagerLoader.h"
#include "core/QNPlayerPrefs.h"
#include "engine/base/Clock.h"
#include "engine/content/Assets.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "net/RestApiManager.h"
#include "net/ServerCanvas.h"
#include "scenes/intro/IntroTexts.h"
#include "scenes/intro/UILanguageSetting.h"
#include "state/GameInfoManager.h"
#include "tables/PlainTables.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/UIPopupGameClose.h"
#include "ui/dialogs/UITouchtoStart.h"

void IntroSceneManager::OnCreated() {
    _instance = this;
    Screen::SetMaySleep(false);
    _string_Intro_Table = Assets::Current().LoadBuiltIn<String_Intro_Table>("Tables/String_Intro_Table");
    _uiLanguageSetting->SetActive(false);
    _uiTouchtoStart->SetActive(false);
    _waitLoadingTMP->SetActive(false);
    _uiVersion->SetText(Device::AppVersion());
}

void IntroSceneManager::OnStarted() { StartRoutine(ShowNextFlow()); }

// The game's own keys begin with the lobby.
void IntroSceneManager::OnFrame() {
    if (!Input::KeyDown(KeyCode::Escape) || !_uiTouchtoStart->ActiveInHierarchy()) return;
    UIManager& screens = *UIManager::Instance();
    if (screens.IsDefault())
        screens.Show<UIPopupGameClose>();
    else
        screens.GoBack();
}

Routine IntroSceneManager::ShowNextFlow() {
    co_await Fade(0, 1);
    const ManagerLoader* managers = ManagerLoader::Instance();
    if (managers && managers->IsLoadEnd) {
        if (LocalizeManager* texts = LocalizeManager::Instance()) texts->SettingDirect();
    } else {
        if (QNPlayerPrefs::GetInt("SystemLanguage", -1) == -1) {
            const auto chosen = std::make_shared<bool>(false);
            _uiLanguageSetting->Show(_string_Intro_Table, [chosen] { *chosen = true; });
            while (!*chosen) co_await NextFrame();
        }
        co_await LoadManagers();
    }
    CheckLogin();
    ShowUITouchToStart({{UIOption::Action, std::function<bool()>([this] { return ShowLevelSelector(); })}});
}

void IntroSceneManager::ShowUITouchToStart(const UIOptions& options) {
    _uiTouchtoStart->SetActive(true);
    _uiTouchtoStart->Show(options);
}

Routine IntroSceneManager::Fade(float alpha, float seconds) {
    _dim->SetActive(true);
    const float from = _dim->alpha;
    for (float passed = 0; passed < seconds; passed += Clock::UnscaledDeltaTime()) {
        _dim->alpha = Lerp(from, alpha, passed / seconds);
        co_await NextFrame();
    }
    _dim->alpha = alpha;
    if (alpha <= 0) _dim->SetActive(false);
}

Routine IntroSceneManager::LoadManagers() {
    _waitLoadingTMP->SetText(IntroText(_string_Intro_Table.get(), "str_ui_intro_loading_000"));
    _waitLoadingTMP->SetActive(true);
    if (ManagerLoader* managers = ManagerLoader::Instance()) {
        const auto loaded = std::make_shared<bool>(false);
        managers->ManualLoad([loaded] { *loaded = true; });
        while (!*loaded) co_await NextFrame();
    }
    _waitLoadingTMP->SetActive(false);
}

void IntroSceneManager::CheckLogin() {
    RestApiManager* session = RestApiManager::Instance();
    if (!session) return;
    ServerCanvas::SetUp();
    GameInfoManager::Instance()->SetupSkillInfo();
    session->Login(LoginType::GUEST, {}, Guard(this, [this](std::int64_t code) {
                       // The server doesn't know the saved account.
                       if (code != 300) return;
                       QNPlayerPrefs::DeleteAll();
                       CheckLogin();
                   }));
}

bool IntroSceneManager::ShowLevelSelector() {
    SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
    return true;
}
