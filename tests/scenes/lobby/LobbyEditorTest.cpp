/*
 * Drives the lobby editor by taps and keys, then compares what the screens show with what
 * CustomLobbyManager holds. Each test picks a slot, changes the draft through the tabs for
 * background, illustration and hero, and saves or leaves. Buttons count from one and slots from
 * zero, so Lobby2 writes slot 1. The draft and the saved slots are separate: choices made in the
 * tabs reach a slot through saveBTN.
 */
#include "support/game/TapsTest.h"

#include "engine/render/Camera.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "scenes/lobby/presets/UILobbySetting.h"

namespace {

class LobbyEditorTest : public TapsTest {
protected:
    static CustomLobbyManager& Presets() { return *CustomLobbyManager::Instance(); }

    // Pictures are found by the group_id of their table row, not by object name. A group without a
    // cell taps nothing and reports nothing here, so the caller's next expectation has to notice
    // it.
    void TapsPicture(const std::string& group) {
        for (LobbyPreviewCell* cell : world.Find("Pictures")->GetAllInChildren<LobbyPreviewCell>(false))
            if (cell->Record()->Data->group_id == group)
                EXPECT_TRUE(EventSystem::Current()->Tap(cell->GetObject()));
        Rest();
    }
};

TEST_F(LobbyEditorTest, ANewLobbyNeedsAHeroAndIsSelectedWhenItIsSaved) {
    Taps({"OnClickLobbySetting", "OnClickReset"});
    ExpectToast("str_lobby_delet_deny_01");
    Taps({"Lobby2", "BackgroundTab"});
    TapsPicture("lobby_bg_forest");
    ExpectToast("str_lobby_forest_lock");
    TapsPicture("lobby_bg_plaza");
    Taps({"saveBTN"});
    // At this point the draft has a background but no hero, and the save is refused. The same
    // button on the illustration tab gives a different refusal, so the two toasts must not be
    // merged.
    ExpectToast("str_lobby_save_deny_01");
    Taps({"IllustrationTab", "saveBTN"});
    ExpectToast("str_lobby_save_deny_03");

    Taps({"CustomTab"});
    TapsHero("CH_shion_01");
    // The bag is opened over the unsaved draft and closed again. The save that follows succeeds
    // with the plaza and the hero, which shows that neither the key nor Escape disturbed the
    // draft.
    PressKey(KeyCode::I);
    Rest();
    EXPECT_TRUE(InSight("UIInventory"));
    PressKey(KeyCode::Escape);
    Rest();
    Taps({"saveBTN"});
    EXPECT_TRUE(InSight("UILobbySettingPreview"));
    EXPECT_EQ(Presets().SelectIndex(), 1);
    EXPECT_EQ(Presets().GetTableTid(1), "lobby_bg_plaza");
    EXPECT_EQ(Presets().GetCurrentCharacter(), "CH_shion_01");

    // Leaving without saving changes neither a slot nor the choice among them.
    Taps({"Lobby1", "CustomTab"});
    TapsHero("CH_vidovi_01");
    EXPECT_EQ(Presets().SelectIndex(), 1);
    Taps({"OnClickBack", "OnClickBack"});  // the open drawer, and the editor
    EXPECT_NE(Presets().GetCharacterTid(0), "CH_vidovi_01");
    // The model's object name holds more than the hero's id, so only a part of it is compared.
    EXPECT_THAT(LobbyController::Instance()->Character()->Name(), testing::HasSubstr("shion"));

    // Here the reset button is the one below Lobby2, so slot 1 is emptied while it is the selected
    // one. The choice must then fall back to slot 0 with random selection on.
    Press(*world.Find("Lobby2"), "OnClickReset");
    Taps({"conversion", "OnClickBack"});
    EXPECT_FALSE(Presets().HasData(1));
    EXPECT_EQ(Presets().SelectIndex(), 0);
    EXPECT_TRUE(Presets().IsRandomSelect());
}

TEST_F(LobbyEditorTest, ANewLobbyIsSeenAsItShouldWhenItWasChosenOverAHerosPage) {
    // Only the first entry spells out std::tuple; the second is converted to the same type. Each
    // round also brings its own camera height: 1.6 for the plaza, 1.2 for the default lobby. Both
    // rounds save to Lobby2, so the second one overwrites the first.
    for (const auto& [page, lobby, height] :
         {std::tuple{"UICharacter", "lobby_bg_plaza", 1.6f}, {"UISkinPage", "lobby_default", 1.2f}}) {
        SCOPED_TRACE(page);
        UIManager::Instance()->Show(page, {{UIOption::Tid, "CH_noa_01"}});
        Rest();
        UIManager::Instance()->Show("UILobbySettingPreview");
        Rest();
        Taps({"Lobby2", "CustomTab"});
        TapsHero("CH_shion_01");
        Taps({"BackgroundTab"});
        TapsPicture(lobby);
        Taps({"saveBTN", "OnClickBack"});
        // The lobby lies below a hero's page here, so its 3D background must not come up with the
        // save. It is expected only after the way home.
        EXPECT_TRUE(InSight(page) && !world.FindComponent<Lobby3DBGObject>());
        Taps({"OnClickHome"});
        EXPECT_TRUE(InSight("UILobby") && world.FindComponent<Lobby3DBGObject>());
        EXPECT_FLOAT_EQ(Camera::Main()->GetTransform().Position().y, height);
        EXPECT_FLOAT_EQ(Camera::Main()->fieldOfView, 30);
        // The hero hangs below the camera's own object, so whatever moves that camera moves the
        // hero too.
        EXPECT_EQ(LobbyController::Instance()->Character()->Parent(), &Camera::Main()->GetObject());
    }
}

TEST_F(LobbyEditorTest, AnIllustrationAndAHeroReplaceEachOther) {
    Win({"stage_main_01_01", "stage_main_01_02", "stage_main_01_03", "stage_main_01_04", "stage_main_01_05"});
    ASSERT_TRUE(GoToLobby() && SkipGreetings());
    UIManager::Instance()->Show("UILobbySettingPreview");
    Rest();
    Taps({"Lobby1", "IllustrationTab"});
    TapsPicture("lobby_illust_threads");
    Taps({"saveBTN"});
    EXPECT_EQ(Presets().GetTableTid(0), "lobby_illust_threads");
    // A slot holds either an illustration or a hero: saving the picture empties the hero's id. The
    // other way round, choosing just a hero puts lobby_default in the place of the illustration.
    EXPECT_EQ(Presets().GetCharacterTid(0), "");

    Taps({"Lobby1", "CustomTab"});
    TapsHero("CH_shion_01");
    Taps({"saveBTN"});
    EXPECT_EQ(Presets().GetTableTid(0), "lobby_default");
    EXPECT_EQ(Presets().GetCharacterTid(0), "CH_shion_01");
}

}  // namespace
