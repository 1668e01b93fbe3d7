/*
 * Drives the settings window through its own buttons, tabs and sliders, then reads the outcome
 * from the managers, the stored preferences and the lit marks. The fixture puts the game in the
 * lobby state and opens the window once per test. Tests name a line of the window by its object
 * and a button by its place in that line, so both the object names and the button order of the
 * layout are part of what is checked here. Where a window opens or closes, time is passed before
 * the next step.
 */
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "core/UISettingAudioListData.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/audio/AudioSource.h"
#include "engine/ui/Slider.h"
#include "engine/window/Screen.h"
#include "support/Play.h"
#include "support/game/SignedInTest.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/options/UISetting.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/UISettingButton.h"

#include <algorithm>

namespace {

class OptionsTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        SceneManager::Instance()->sceneState = SceneState::LobbyScene;
        options = UIManager::Instance()->Show<UISetting>();
        Pass(0.5f);
    }
    // Searches below the window that options refers to now, so a test that opens the window again
    // has to store the new reference first. The name must exist in the layout, because the result
    // is dereferenced at once.
    Object& Line(std::string_view name) const { return *options->GetObject().FindDescendant(name); }
    // Places count from 0 in the order in which the buttons are found, and at() throws beyond the
    // last one. The handler is called directly instead of tapping, so the tab that holds the line
    // need not be open.
    void Choose(std::string_view line, std::size_t place) const {
        Line(line).GetAllInChildren<UISettingButton>().at(place)->OnClickButton();
    }
    // Asks for the mark's own switch, not for that of its parents, so it also answers for a line
    // on a closed tab.
    bool IsLit(std::string_view line, std::size_t place) const {
        return Line(line).GetAllInChildren<UISettingButton>().at(place)->OnObj->ActiveSelf();
    }

    Ref<UISetting> options;
};

TEST_F(OptionsTest, ChoicesActAtOnceAndAreLitWhenItOpensAgain) {
    const GameManager& game = *GameManager::Instance();
    Choose("Frames", 0);
    // Place 1 is the "off" button in the lines for shadows and bars, as the expectations below
    // show; it isn't the number of a value.
    Choose("Shadows", 1);
    Choose("HpBars", 1);
    Choose("Controls", 1);
    EXPECT_EQ(game.Frame(), 0);
    EXPECT_FALSE(game.UseShadow());
    EXPECT_FALSE(game.UseHpBar());
    EXPECT_EQ(game.Controller.Value(), ControllerType::KeyboardMouse);

    // The window is closed and shown anew, so the marks have to come from what the game keeps and
    // not from the clicks above.
    options->Close(false);
    Pass(0.5f);
    options = UIManager::Instance()->Show<UISetting>();
    EXPECT_TRUE(IsLit("Frames", 0) && IsLit("Shadows", 1) && IsLit("HpBars", 1) && IsLit("Controls", 1));
    // Without this, a line that lights all its buttons would pass as well.
    EXPECT_FALSE(IsLit("Frames", 1));
}

TEST_F(OptionsTest, ControlsThatAreChosenFromAllLightTheirLine) {
    ASSERT_TRUE(Tap("CombatTab") && Tap("AllControls"));
    Pass(0.5f);
    ASSERT_TRUE(Tap("SetControllerMouseNav") && Tap("OkButton"));
    Pass(0.5f);
    EXPECT_EQ(GameManager::Instance()->Controller.Value(), ControllerType::MouseNav);
    // Place 1 is also the button that gives KeyboardMouse in the test above. The line has to light
    // it for MouseNav too, although that type was picked in another list.
    EXPECT_TRUE(IsLit("Controls", 1));
}

TEST_F(OptionsTest, OnlyOneListIsOpenAndAChoiceClosesIt) {
    const auto isOpen = [&](const char* line) {
        return Line(line).FindDescendant("dropdownList")->ActiveSelf();
    };
    Press(Line("ScreenMode"), "DropDownButton");
    // Opening the second list has to close the first; nothing else here does.
    Press(Line("Resolution"), "DropDownButton");
    EXPECT_TRUE(isOpen("Resolution") && !isOpen("ScreenMode"));
    Choose("Resolution", 1);
    EXPECT_FALSE(isOpen("Resolution"));
    EXPECT_EQ(GameManager::Instance()->ResolutionPC(), 1);
}

TEST_F(OptionsTest, NoWindowIsLargerThanTheDisplay) {
    // Counts the size buttons whose own switch is on, which works while the list is closed. Sizes
    // that don't fit are expected to be switched off.
    const auto offered = [&] {
        return std::ranges::count_if(Line("Resolution").GetAllInChildren<UISettingButton>(),
                                     [](const auto* one) { return one->GetObject().ActiveSelf(); });
    };
    EXPECT_EQ(offered(), 3) << "up to 1920x1080";
    Press(Line("Resolution"), "DropDownButton");
    // The list isn't pressed again after this, so the open window has to notice the new display by
    // itself within the next 0.1 seconds.
    Screen::SetDisplaySize({3840, 2160});
    Pass(0.1f);
    EXPECT_EQ(offered(), 5) << "the window was moved to a larger one under the open list";
    Screen::SetDisplaySize({1920, 1080});
    // Place 4 is the largest of the five sizes and doesn't fit into 1920x1080. The choice falls
    // back to place 2, which is 1920x1080, and the stored number has to follow the real size.
    GameManager::Instance()->SetResolutionPC(4);
    EXPECT_EQ(Screen::Size(), glm::vec2(1920, 1080)) << "it was chosen for another display";
    EXPECT_EQ(GameManager::Instance()->ResolutionPC(), 2);
}

TEST_F(OptionsTest, AFullScreenIsAsFineAsTheDisplayUntilASizeIsChosen) {
    // This size is set past the window, so it doesn't count as a choice of the player. Full screen
    // then takes the 2560x1440 of the display, which is place 3, and leaving it brings back
    // 1600x900.
    Screen::SetSize(1600, 900);
    Screen::SetDisplaySize({2560, 1440});
    Choose("ScreenMode", 0);
    EXPECT_EQ(Screen::Size(), glm::vec2(2560, 1440));
    EXPECT_TRUE(Screen::FullScreen() && GameManager::Instance()->ResolutionPC() == 3);
    Choose("ScreenMode", 1);
    EXPECT_EQ(Screen::Size(), glm::vec2(1600, 900));

    // Now a size is chosen, 1280x720 at place 0, and full screen has to keep it instead of taking
    // the size of the display.
    Choose("Resolution", 0);
    Choose("ScreenMode", 0);
    EXPECT_EQ(Screen::Size(), glm::vec2(1280, 720));
    Choose("ScreenMode", 1);
    EXPECT_EQ(Screen::Size(), glm::vec2(1280, 720));
}

TEST_F(OptionsTest, ALogOutKeepsTheLanguageOfTheVoicesAndTheControls) {
    // Differs from the "jp" expected below, so that result can't be a leftover of this line.
    QNPlayerPrefs::SetString("_selectedLanguage", "ko", true);
    Choose("Speech", 1);
    Choose("Controls", 1);
    QNPlayerPrefs::DeleteAll();
    EXPECT_EQ(State().GetSavedSoundLan(), "jp");
    EXPECT_EQ(QNPlayerPrefs::GetString("_selectedControllerType"), "KeyboardMouse");
}

TEST_F(OptionsTest, ADeviceThatIsResetKeepsNoVolumesEither) {
    ASSERT_TRUE(Tap("SoundTab"));
    Line("Music").GetInChildren<Slider>()->SetValue(0.25f);
    ASSERT_TRUE(Tap("OtherTab") && Tap("Reset"));
    Pass(0.5f);
    ASSERT_TRUE(Tap("OnClick"));
    // Comes after the reset, since a volume still held in memory could be written on quitting.
    // Saved returns an optional: false means there is no entry at all, not a volume of 0.
    world.NotifyQuit();
    EXPECT_FALSE(UISettingAudioListData::Saved(Consts::UISETTING_VOLUME_TYPE::bgm));
}

TEST_F(OptionsTest, VolumesActAndAreSavedWhenItCloses) {
    using enum Consts::UISETTING_VOLUME_TYPE;
    ASSERT_TRUE(Tap("SoundTab"));
    Line("Music").GetInChildren<Slider>()->SetValue(0.25f);
    Line("Effects").GetInChildren<Slider>()->SetValue(0.5f);
    Press(Line("Voices"), "OnClickMuteIcon");

    AudioManager& audio = *AudioManager::Instance();
    EXPECT_FLOAT_EQ(audio.GetBgmVolume(), 0.25f);
    // Plays the key on a new speaker each time, so the volume that is read can't stem from an
    // earlier sound.
    const auto loudnessOf = [&](const std::string& key) {
        auto& source = Object::Create("Speaker").Add<AudioSource>();
        EXPECT_TRUE(audio.PoolAudioOutSide(key, AudioPlayType::Cycle, {key}, source));
        return source.volume;
    };
    EXPECT_FLOAT_EQ(loudnessOf("sfx_blunt_01"), 0.5f);
    // This key starts with "sfx" like the one above, yet it has to follow the muted voices and
    // give 0, not the 0.5 of the effects.
    EXPECT_FLOAT_EQ(loudnessOf("sfx_CH_noa_01_v_start_01"), 0);

    PressKey(KeyCode::Escape);
    Pass(0.5f);
    // The value and the mute are saved as separate fields, and they are read only after Escape has
    // closed the window.
    EXPECT_FLOAT_EQ(UISettingAudioListData::Saved(bgm).value().Value, 0.25f);
    EXPECT_TRUE(UISettingAudioListData::Saved(voice).value().IsMute);
}

TEST_F(OptionsTest, AnotherLanguageIsOnlyStoredAfterTheQuestion) {
    // The same -1 is the default in the last check, so that check means no choice was written,
    // whether the key is still there or not.
    QNPlayerPrefs::SetInt("SystemLanguage", -1, true);
    Choose("Texts", 2);
    // The new button is lit while the question is open, and leaving the question has to take the
    // light back.
    EXPECT_TRUE(UIManager::Instance()->IsInSight("UIPopupAlert") && IsLit("Texts", 2));
    Pass(0.5f);
    ASSERT_TRUE(Tap("OnClickExit"));
    EXPECT_FALSE(IsLit("Texts", 2));
    EXPECT_EQ(QNPlayerPrefs::GetInt("SystemLanguage", -1), -1);
}

TEST_F(OptionsTest, AGuestLogsOutOnlyWhenHeMeansIt) {
    ASSERT_TRUE(Tap("AccountTab") && Tap("OnClickLogout"));
    EXPECT_EQ(UIManager::Instance()->GetUI<UIPopupAlert>()->Message,
              ExtensionMethod::ToTableText("str_account_logout_guest"));
    // For a guest the buttons are turned round: OK stays signed in, and the cancel button further
    // down is the one that logs out.
    ASSERT_TRUE(Tap("OnClickOk"));
    Pass(0.5f);
    EXPECT_TRUE(Session().isInit);
    ASSERT_TRUE(Tap("OnClickLogout"));
    Pass(0.5f);
    const Object& question = UIManager::Instance()->GetUI<UIPopupAlert>()->GetObject();
    EXPECT_EQ(question.FindDescendant("OnClickCancel")->Get<ExButton>()->TouchSoundType(),
              Consts::ButtonTouchSound::sfx_button_01)
        << "it doesn't lead back";
    ASSERT_TRUE(Tap("OnClickCancel"));
    // The log out goes through a change of scene, which takes time, so the test waits for the
    // scene instead of checking at once.
    EXPECT_TRUE(WaitFor([&] { return world.ActiveScene().Name() == "IntroScene"; }));
}

}  // namespace
