/*
 * Carries each option both ways: a setter keeps the value in a field, saves it and, where needed,
 * applies it to the screen, the physics clock or the running battle, and LoadOptions feeds saved
 * or default values back through most of those setters. A default is therefore saved too on the
 * first load. The window's size and mode are read without saving, so a player who has never chosen
 * can still be told apart. CheckLowSpec has to run before LoadOptions, which lowers its defaults
 * by it.
 */
#include "core/GameManager.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/script/CombatMapSupport.h"
#include "combat/units/AIModule.h"
#include "core/ManagerLoader.h"
#include "core/PCResolutionObject.h"
#include "core/QNPlayerPrefs.h"
#include "core/UISettingAudioListData.h"
#include "core/WindowScreenModeChecker.h"
#include "core/audio/AudioManager.h"
#include "engine/audio/Audio.h"
#include "engine/content/Assets.h"
#include "engine/device/Device.h"
#include "engine/object/World.h"
#include "engine/window/Screen.h"

#include <algorithm>
#include <array>

namespace {

// What a device starts with: Android, iPhone, PC.
constexpr std::array FrameDefaults{0, 0, 1};
constexpr std::array ResolutionDefaults{1, 1, 2};
constexpr std::array VibrationDefaults{0, 0, 1};
constexpr std::array ShadowDefaults{0, 0, 1};
constexpr std::array AutoTargetDefaults{1, 1, 1};
constexpr std::array HpBarDefaults{1, 1, 1};

constexpr const char* ControllerKey = "_selectedControllerType";
constexpr int LowSpecMegabytes = 4096;
constexpr float WindowRenderScale = 2;  // on the PC

// Options belong to the device: they stay when the player logs out.
void Save(const char* key, int value) { QNPlayerPrefs::SetInt(key, value, true); }

}  // namespace

Consts::BuildPlatform GameManager::CurrentPlatform() const {
    switch (Device::Platform()) {
        case DevicePlatform::IOS: return Consts::BuildPlatform::IOS;
        case DevicePlatform::Desktop: return Consts::BuildPlatform::Windows;
        default: return Consts::BuildPlatform::Android;
    }
}

// The enum value is the index, so the tables above must keep the order of BuildPlatform.
int GameManager::DefaultLevel(const std::array<int, 3>& byPlatform) const {
    return byPlatform[static_cast<std::size_t>(CurrentPlatform())];
}

void GameManager::CheckLowSpec() {
    // Exactly 4096 MB still counts as low. With cloud gaming the flag is left as it was.
    if (!Device::IsCloudGaming()) _isLowSpec = Device::MemoryMegabytes() <= LowSpecMegabytes;
}

void GameManager::SetResolutionMobile(int level) {
    constexpr std::array scales{0.33f, 0.66f, 1.0f};
    _resolutionMobile = level;
    Save(Consts::SettingKey::ResolutionMobile, level);
    if (level >= 0 && level < std::ssize(scales))
        Screen::SetRenderScale(scales[static_cast<std::size_t>(level)]);
}

void GameManager::SetResolutionPC(int index) {
    // Saved first, because ActiveResolutionPC reads the index back from the saved value and limits
    // it to the display.
    Save(Consts::SettingKey::ResolutionPC, index);
    ActiveResolutionPC();
}

void GameManager::SetScreenMode(bool fullScreen) {
    _screenMode = fullScreen;
    // The saved number runs against the flag: 0 is full screen and 1 a window. LoadWindowOptions
    // turns it back.
    Save(Consts::SettingKey::ScreenMode, fullScreen ? 0 : 1);
    ActiveScreenMode();
    ActiveResolutionPC();
}

void GameManager::ActiveScreenMode() { Screen::SetFullScreen(_screenMode); }

// For a player who has never chosen, a full screen is as fine as the display and a window as large as before.
void GameManager::ActiveResolutionPC() {
    LoadResolutionPC();
    if (!QNPlayerPrefs::HasKey(Consts::SettingKey::ResolutionPC)) return;
    const glm::ivec2 size = PCResolution().GetData(_resolutionPC);
    Screen::SetSize(size.x, size.y);
}

void GameManager::LoadResolutionPC() {
    // With a saved index of 5 and 4 sizes for the display, the result is 3. The saved 5 stays, so
    // a larger display gets it again.
    const int chosen =
        QNPlayerPrefs::GetInt(Consts::SettingKey::ResolutionPC, PCResolution().DefaultResolutionIdx());
    // The display may be a smaller one than when the size was chosen.
    _resolutionPC = std::min(chosen, PCResolution().CountForDisplay() - 1);
}

void GameManager::SetFrame(int level) {
    _frame = level;
    Save(Consts::SettingKey::Frame, level);
    Screen::SetVerticalSync(false);
    // Another level is saved but leaves the frame rate as it was. The physics step is 1/60 second
    // at either level.
    if (level == 0 || level == 1) Screen::SetTargetFrameRate(level == 0 ? 30 : 60);
    Clock::SetPhysicsStep(FixedDeltaTime());
}

void GameManager::SetUseShadow(bool use) {
    _useShadow = use;
    Save(Consts::SettingKey::Shadow, use);
    if (!_combatController) return;
    // A battle with a map object leaves the shadows to it and skips the loop over the units.
    if (CombatMapSupport* map = _combatController->CombatMapSupport()) return map->SettingShadow();
    // Most battles have a single area and no map object.
    for (AIModule* unit : World::Current().FindComponents<AIModule>(true)) unit->UseShadow(use);
}

void GameManager::SetUseVibration(bool use) {
    _useVibration = use;
    Save(Consts::SettingKey::Vibration, use);
}

void GameManager::SetUseAutoTarget(bool use) {
    _useAutoTarget = use;
    Save(Consts::SettingKey::AutoTarget, use);
}

void GameManager::SetUseHpBar(bool use) {
    _useHpBar = use;
    Save(Consts::SettingKey::HpBar, use);
}

void GameManager::SetControllerType(ControllerType type) {
    Controller.SetValue(type);
    // The battle gets the new type before its canvas is set up again; without a battle both steps
    // fall away. The choice is saved by name, which LoadOptions parses.
    if (_combatController) _combatController->SetController(type);
    if (CombatCanvas* hud = _combatController ? _combatController->CombatCanvas() : nullptr) hud->Init();
    QNPlayerPrefs::SetString(ControllerKey, NameOf(type), true);
}

const PCResolutionObject& GameManager::PCResolution() {
    if (!_pcResolution)
        _pcResolution = Assets::Current().LoadBuiltIn<PCResolutionObject>("Setting/Setting_PC_Resolution");
    // A default-built object stands in when the asset cannot be loaded, so the returned reference
    // is valid and the load is not tried again.
    if (!_pcResolution) _pcResolution = std::make_shared<PCResolutionObject>();
    return *_pcResolution;
}

// Also at 30 frames: with fewer steps, fast shots fly through their targets between two of them.
float GameManager::FrameSize() const { return 60; }
float GameManager::FixedDeltaTime() const { return 1 / FrameSize(); }

void GameManager::LoadOptions() {
    auto resolutions = ResolutionDefaults;
    // Only defaults are lowered: a phone with 4096 MB and no saved level starts at 0, a scale of
    // 0.33, while a saved level wins. The PC entry stays at 2.
    if (_isLowSpec) resolutions[0] = resolutions[1] = 0;

    // A switch that holds neither 0 nor 1 stays as it is.
    const auto loadSwitch = [&](const char* key, const auto& defaults, void (GameManager::*set)(bool)) {
        const int value = QNPlayerPrefs::GetInt(key, DefaultLevel(defaults));
        if (value == 0 || value == 1) (this->*set)(value == 1);
    };
    SetResolutionMobile(
        QNPlayerPrefs::GetInt(Consts::SettingKey::ResolutionMobile, DefaultLevel(resolutions)));
    loadSwitch(Consts::SettingKey::Vibration, VibrationDefaults, &GameManager::SetUseVibration);
    loadSwitch(Consts::SettingKey::AutoTarget, AutoTargetDefaults, &GameManager::SetUseAutoTarget);
    loadSwitch(Consts::SettingKey::HpBar, HpBarDefaults, &GameManager::SetUseHpBar);
    SetFrame(QNPlayerPrefs::GetInt(Consts::SettingKey::Frame, DefaultLevel(FrameDefaults)));
    loadSwitch(Consts::SettingKey::Shadow, ShadowDefaults, &GameManager::SetUseShadow);
    // Sets the value directly, since SetControllerType would also save it and reach into the
    // battle. A name that does not parse leaves the type as it was.
    if (const auto chosen = Parse<ControllerType>(QNPlayerPrefs::GetString(ControllerKey)))
        Controller.SetValue(*chosen);
    LoadVolumes();
    // Has to follow SetResolutionMobile: both set the render scale, and on the PC the later one
    // must win.
    if (CurrentPlatform() == Consts::BuildPlatform::Windows) LoadWindowOptions();
    _isLoadComplete = true;
}

// The choices are for a new window; after a log-out it stays as the player has left it.
void GameManager::LoadWindowOptions() {
    Screen::SetRenderScale(WindowRenderScale);
    _screenMode = Screen::FullScreen();
    LoadResolutionPC();
    const ManagerLoader* loader = ManagerLoader::Instance();
    if (loader && loader->IsLoadEnd) return;
    // -1 stands for no choice: it is neither 0 nor 1, so _screenMode keeps what the window
    // reported above.
    const int screenMode = QNPlayerPrefs::GetInt(Consts::SettingKey::ScreenMode, -1);
    if (screenMode == 0 || screenMode == 1) _screenMode = screenMode == 0;
    ActiveScreenMode();
    ActiveResolutionPC();
}

void GameManager::LoadVolumes() {
    using enum Consts::UISETTING_VOLUME_TYPE;
    AudioManager* audio = AudioManager::Instance();
    if (const auto all = UISettingAudioListData::Saved(master)) {
        Audio::SetVolume(all->Value);
        if (audio) audio->SetMute(all->IsMute);
    }
    if (const auto music = UISettingAudioListData::Saved(bgm); music && audio) {
        audio->SetBgmVolume(music->Value);
        audio->SetBgmMute(music->IsMute);
    }
    if (!audio) return;
    audio->SetEffectLoudness(UISettingAudioListData::SavedLoudness(effect));
    audio->SetVoiceLoudness(UISettingAudioListData::SavedLoudness(voice));
}

void GameManager::RegisterScreenMode() {
    const ManagerLoader* loader = ManagerLoader::Instance();
    auto* checker = loader ? loader->ScreenModeChecker() : nullptr;
    if (checker) checker->AddChangeScreenModeEvent("GameManager", this, [this] { ActiveScreenMode(); });
}
