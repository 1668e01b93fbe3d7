/*
 * Connects the option buttons of the layout with the managers that hold the settings. Init
 * collects the buttons and volume lines, so it has to run before Show, which lights them. A press
 * travels through Choose to UpdateDeviceOption, and UpdateUI reads the state back through
 * ValueOfOption; these two switches must stay inverse to each other, or a button other than the
 * pressed one lights up. The text language takes a separate path, as it asks first and then
 * restarts from the title scene.
 */
#include "ui/options/UISetting.h"

#include "core/GameManager.h"
#include "core/LocalizeManager.h"
#include "core/ManagerLoader.h"
#include "core/PCResolutionObject.h"
#include "core/QNPlayerPrefs.h"
#include "core/WindowScreenModeChecker.h"
#include "core/input/InputManager.h"
#include "core/text/LanguageHelpers.h"
#include "core/text/TextHelpers.h"
#include "screens/social/profile/UIEmailLink.h"
#include "screens/social/profile/UIInputCouponPopup.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/dialogs/UISettingAccountLeavePopup.h"
#include "ui/helpers/Shown.h"
#include "ui/lists/UITab.h"
#include "ui/options/UISettingParts.h"

#include <algorithm>

namespace {

using Option = UISettingButtons::Option;

// Shared by the reading and the writing of the voice language, which is kept as a name and not as
// a number.
const std::string VoiceLanguageKey = "_selectedLanguage";

bool IsOnPc() { return GameManager::Instance()->CurrentPlatform() == Consts::BuildPlatform::Windows; }

// The value of the choice that is in force.
int ValueOfOption(Option option) {
    const GameManager& game = *GameManager::Instance();
    const LocalizeManager* texts = LocalizeManager::Instance();
    // Without a LocalizeManager the language counts as Korean, which lights choice 0.
    const SystemLanguage language = texts ? texts->CurrnetLanguage() : SystemLanguage::Korean;
    // The result is compared with the `Value` of each button. Flags turn into 0 or 1, so "on" is
    // choice 1, except for the screen mode, where true is choice 0.
    switch (option) {
        case Option::resolution_mobile: return game.ResolutionMobile();
        case Option::resolution_pc: return game.ResolutionPC();
        case Option::screen_mode: return game.ScreenMode() ? 0 : 1;
        case Option::frame: return game.Frame();
        case Option::shadow: return game.UseShadow();
        case Option::vibration: return game.UseVibration();
        case Option::auto_target: return game.UseAutoTarget();
        case Option::hp_gage: return game.UseHpBar();
        case Option::controller_type: return game.Controller.Value() != ControllerType::Keyboard;
        case Option::language: return language != SystemLanguage::Korean;
        case Option::text_language:
            // Whose device speaks traditional Chinese reads the simplified texts, too.
            return std::min(ToInt(ExtensionMethod::ToTextLangaugeType(language)),
                            ToInt(Consts::TEXT_LANGUAGE_TYPE::ChineseSimplified));
        // Only the exact name "jp" gives choice 1; any other text gives 0. The name written in
        // UpdateDeviceOption has to match this spelling.
        case Option::sound_language: return QNPlayerPrefs::GetString(VoiceLanguageKey) == "jp";
        default: return 0;
    }
}

// Takes the number of the pressed button and turns it back into what the manager expects. The text
// language falls to the default on purpose of the flow: Choose passes it on to
// OnTextLanguageChanged.
void UpdateDeviceOption(Option option, int value) {
    GameManager& game = *GameManager::Instance();
    switch (option) {
        case Option::resolution_mobile: return game.SetResolutionMobile(value);
        case Option::resolution_pc: return game.SetResolutionPC(value);
        // Mirrors the reading above: choice 0 sets true, choice 1 sets false.
        case Option::screen_mode: return game.SetScreenMode(value == 0);
        case Option::frame: return game.SetFrame(value);
        case Option::shadow: return game.SetUseShadow(value != 0);
        case Option::vibration: return game.SetUseVibration(value == 1);
        case Option::auto_target: return game.SetUseAutoTarget(value == 1);
        case Option::hp_gage: return game.SetUseHpBar(value == 1);
        case Option::controller_type:
            return game.SetControllerType(value == 1 ? ControllerType::KeyboardMouse
                                                     : ControllerType::Keyboard);
        case Option::sound_language:
            return QNPlayerPrefs::SetString(VoiceLanguageKey,
                                            NameOf(static_cast<Consts::SOUND_LANGUAGE_TYPE>(value)), true);
        default: return;
    }
}

// The choices that no layout can know.
std::vector<std::string> ItemsOfOption(Option option) {
    using ExtensionMethod::ToTableText;
    // The position in the list becomes the value, so the first text must be the one for which
    // ScreenMode() is true.
    if (option == Option::screen_mode)
        return {ToTableText("str_option_pc_displayselect_01"), ToTableText("str_option_pc_displayselect_02")};
    std::vector<std::string> items;
    const PCResolutionObject& sizes = GameManager::Instance()->PCResolution();
    // The test of the option sits in the loop condition, so for other options the list stays empty
    // and the buttons of the layout are kept. A size of 1920 by 1080 becomes "1920x1080", and its
    // place in the list is the value handed to SetResolutionPC.
    for (int i = 0; option == Option::resolution_pc && i < sizes.Count(); ++i)
        items.push_back(Format("{0}x{1}", sizes.GetData(i).x, sizes.GetData(i).y));
    return items;
}

}  // namespace

void UISetting::Init() {
    UIBase::Init();
    for (UISettingButtons* option : GetObject().GetAllInChildren<UISettingButtons>()) InitOption(*option);
    for (UISettingAudioList* volume : GetObject().GetAllInChildren<UISettingAudioList>()) {
        volume->Init();
        _soundSliderList.emplace_back(volume);
    }
    SetShown(_windowObjects, IsOnPc());
    SetShown(_mobileObjects, !IsOnPc());
    const ManagerLoader* loader = ManagerLoader::Instance();
    // Either the loader or its checker may be missing; then the screen just isn't told of changes
    // of the window mode.
    if (auto* checker = loader ? loader->ScreenModeChecker() : nullptr)
        checker->AddChangeScreenModeEvent("UISetting", this, [this] { UpdateUI(); });
    // The controller can change outside this screen as well, so its event lights the buttons anew.
    GameManager::Instance()->Controller.AddOnStateChangedEvent(this, &UISetting::UpdateUI);
}

// The callbacks hold the screen and the option by reference. Both must live as long as the buttons
// can be pressed, which holds while the option is a child of this screen.
void UISetting::InitOption(UISettingButtons& option) {
    _options.emplace_back(&option);
    option.Init(
        ItemsOfOption(option.ToggleType), [this, &option](int value) { Choose(option, value); },
        [this, &option] { UpdateDropDownUI(&option); });
}

void UISetting::Show(const UIOptions&) {
    SetShown(_hideObjectList, SceneManager::Current() == SceneState::LobbyScene);
    // Forced, because the stored tab may already be `graphic`, and without force SetTabType would
    // return before it sets the pages and lights the options.
    SetTabType(Consts::UISETTING_TAB_TYPE::graphic, true);
    ShowAccount();
}

// Also when a change of the scene, or the end of the game, takes the screen away without closing it.
void UISetting::OnDisabled() {
    for (const auto& volume : _soundSliderList)
        if (volume) volume->Save();
}

void UISetting::SetTabType(Consts::UISETTING_TAB_TYPE type, bool force) {
    // The exchange stores the new tab and compares the old one in a single step. Pressing the
    // current tab again ends here, and an open list stays open.
    if (std::exchange(_currentTabType, type) == type && !force) return;
    // Lists are closed before the pages switch, so none is still open when its page comes back.
    UpdateDropDownUI(nullptr);
    for (const UISettingTab& tab : _tabList) {
        tab.Layer->SetActive(tab.Type == type);
        tab.Tab->On(tab.Type == type);
    }
    UpdateUI();
}

void UISetting::UpdateUI() {
    SetShown(_padObjects, !IsOnPc() || InputManager::Instance()->IsXBoxPadConnect());
    for (const auto& option : _options) option->Light(ValueOfOption(option->ToggleType));
}

// The window may go to another display, also while the list of resolutions is open.
void UISetting::OnFrame() {
    if (!GameManager::IsInstance()) return;  // during a log-out
    // Asked in each frame, as the number of sizes that fit depends on the display. Offer only
    // hides buttons, so the values of the remaining ones still match the full list.
    for (const auto& option : _options)
        if (option->ToggleType == Option::resolution_pc)
            option->Offer(GameManager::Instance()->PCResolution().CountForDisplay());
}

// The pressed button is lit before the setting is applied. For the text language this light is
// provisional: nothing is stored yet, and UpdateUI takes it back if the player declines.
void UISetting::Choose(UISettingButtons& option, int value) {
    option.Light(value);
    UpdateDeviceOption(option.ToggleType, value);
    UpdateDropDownUI(nullptr);
    if (option.ToggleType == Option::text_language) OnTextLanguageChanged(value);
}

// An option is opened only if it was the one pressed and was closed; pressing an open one closes
// it. With null no option matches, so every list closes.
void UISetting::UpdateDropDownUI(UISettingButtons* toggled) {
    for (const auto& option : _options)
        option->SetDropDownOpen(option == toggled && !option->IsDropDownOpen());
}

// Another language takes a new start. Unless the player says yes, the one in force is lit again.
void UISetting::OnTextLanguageChanged(int index) {
    // Picking the language in force asks nothing. This compares with the capped value, so a device
    // set to traditional Chinese that picks the simplified texts stops here, too.
    if (index == ValueOfOption(Option::text_language)) return;
    // Captures only the number, so it doesn't depend on the screen.
    const auto restart = [index] {
        const auto language =
            ExtensionMethod::ToSystemLanguage(static_cast<Consts::TEXT_LANGUAGE_TYPE>(index));
        // Stored before the scene changes, so the choice is already in the preferences when the
        // title scene starts.
        QNPlayerPrefs::SetInt("SystemLanguage", ToInt(language), true);
        SceneManager::Instance()->ChangeSceneState(SceneState::IntroScene);
    };
    UIManager::Instance()->ShowAlert(
        {.message = ExtensionMethod::ToTableText("str_option_language_change_01"),
         .isUseDimdClose = true,
         .onClickOK = restart,
         .onClickClosed = Guard(this, [this] { UpdateUI(); }),
         .onClickExit = Guard(this, [this] { UpdateUI(); })});
}
