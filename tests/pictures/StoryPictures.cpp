/*
 * Plays stories, story effects and tutorials and stops them at the moments to be pictured. Stories
 * come from the game's own sheets or, for the effects, from rows built here, and go on by taps on
 * the touch area. The StorySkipper object is removed before a story or tutorial starts. After each
 * tap the tests let time or frames pass, so that the next picture shows the new step.
 */
#include "core/GameManager.h"
#include "engine/ui/EventSystem.h"
#include "pictures/Pictures.h"
#include "story/list/UIStoryInfo.h"
#include "story/list/UIStoryList.h"
#include "story/player/SequenceManager.h"
#include "story/player/SequencePlayerUI.h"
#include "story/player/StoryNameInput.h"
#include "story/tutorial/TutorialManager.h"
#include "support/game/LobbyTest.h"
#include "tables/screens/Sequence_Table.h"

namespace {

// Does nothing if the object is not there, so it may be called again before each story.
void SkipNothing() {
    if (Object* skipper = World::Current().Find("StorySkipper")) skipper->DestroyNow();
}

// Plays a story as far as a step.
void PlayStory(const std::string& sheet, const std::string& name, int steps) {
    SkipNothing();
    ASSERT_TRUE(GameManager::Instance()->StoryPlay("Sequence_Table_" + sheet, name, {}, {}));
    auto& words = *World::Current().FindComponent<SequenceManager>(true)->GetInChildren<SequencePlayerUI>();
    // Taps count only once the player is running, so the wait comes before the loop. A failed
    // ASSERT here leaves PlayStory alone, not the test that called it.
    ASSERT_TRUE(WaitFor([&] { return words.IsPlay(); }));
    Pass(2);
    // The first step is on screen already, so steps of 1 sends no taps, and 3 gives two rounds of
    // two taps.
    for (; steps > 1; --steps) {
        for (int taps = 0; taps < 2; ++taps) Tap("OnClickTouchArea");
        Pass(1);
    }
    Pass(4);
}

// Goes on by one step with two taps, as PlayStory does, but lets two frames run after each so that
// the first is handled before the second.
void ReadOn() {
    for (int taps = 0; taps < 2; ++taps) {
        Tap("OnClickTouchArea");
        Frames(2);
    }
    Pass(3);
}

}  // namespace

PICTURE(Story) {
    PlayStory("S01_01", "S01_01_001", 1);
    Take("narration");
    for (const char* step : {"one", "two"}) {
        ReadOn();
        Take(step);
    }
    // Together with the two steps above, this makes six steps after the narration before the
    // answers are pictured and the first is chosen.
    for (int step = 0; step < 4; ++step) ReadOn();
    Take("answers");
    Tap("optionButton0");
    Pass(3);
    Take("three");
    Tap("OnClickLog");
    Pass(1);
    Take("log");
    // The log is closed before the skip button is tapped, so that its window is not in the closing
    // picture.
    Press(*World::Current().Find("sequenceLogWindow"), "Close");
    Frames(2);
    Tap("OnClickSkip");
    Pass(1);
}

// What can happen around a scene.
PICTURE(StoryEffects) {
    SkipNothing();
    const auto sheet = std::make_shared<Sequence_Table>();
    std::vector<Sequence_TableData> rows;
    using enum Consts::SEQUENCE_EFFECT;
    for (const auto effect : {Smoke, Rain, Rockfall, ConcentrateLine, BlackandWhite}) {
        auto& row = rows.emplace_back();
        row.group_id = "effects";
        // The size is read after the row is added, so the ids run from 1 to 5. The overlay below
        // takes the same numbers, which puts a different one in each row.
        row.sequence_id = static_cast<int>(rows.size());
        row.bg_name = "BG_story_fair_dusk";
        row.char01_code = "CH_noa_01";
        row.char01_emotion = "surprised";
        row.char01_position = Consts::CHARACTER_POSITION::LeftMiddle_stand;
        row.char01_effect = Consts::CHARACTER_EFFECT::exclamation;
        row.char02_code = "CH_raraze_01";
        row.char02_emotion = "smile2";
        row.char02_position = Consts::CHARACTER_POSITION::RightMiddle_stand;
        row.char02_overlay = static_cast<int>(rows.size());
        row.sequence_effect = {effect};
    }
    sheet->Load(std::move(rows));
    auto& story = *World::Current().FindComponent<SequenceManager>(true);
    const auto data = std::make_shared<StoryPlayData>();
    data->sequenceTable = sheet;
    // The same name as the group_id of the rows above; the two have to agree.
    data->storyName = "effects";
    ASSERT_TRUE(story.PlayStory(data, false));
    ASSERT_TRUE(WaitFor([&] { return story.GetInChildren<SequencePlayerUI>()->IsPlay(); }));
    Pass(1.6f);
    // Four names for five effects: each round takes the current row and taps on to the next, so
    // BlackandWhite is left for the closing picture. The names follow the order of the rows.
    for (const char* step : {"smoke", "rain", "rocks", "lines"}) {
        Take(step);
        Tap("OnClickTouchArea");
        Pass(0.5f);
    }
}

PICTURE(StoryNameInput) {
    PlayStory("S01_00", "S01_00_P02", 1);
    World::Current().FindComponent<StoryNameInput>(true)->Show({});
    Frames(20);
}

PICTURE(UIStoryList) { Show<UIStoryList>(); }

PICTURE(UIStoryInfo) {
    Win({"stage_main_01_01"});
    Show<UIStoryList>();
    Frames(5);
    // The second cell of the list; at throws if there are fewer than two.
    World::Current().FindComponents<StoryListCell>().at(1)->OnClickStoryCell();
    Frames(20);
}

// Each step on the way to the first stage.
PICTURE(UITutorial) {
    ASSERT_TRUE(GoToLobby());
    SkipNothing();
    TutorialManager::Instance()->StartTutorial("tutorial_first_steps");
    // Each name is both the thing to tap and the name of the picture, as in UITutorial_Card. The
    // picture comes before the tap, while the tutorial still points at its target, and the order
    // must be that of the tutorial's steps.
    for (const char* target : {"touchButton", "OnClickStage", "OnClickOpenStage", "Card", "Medal"}) {
        ASSERT_TRUE(WaitFor([] { return TutorialManager::Instance()->isTutorialing; }));
        Settle();
        Pass(1);
        Take(target);
        ASSERT_TRUE(Tap(target)) << target;
        Pass(1);
    }
}

// A lesson of the first battle, beside the hero whom it is about.
PICTURE(UITutorialInBattle) {
    // The team is chosen before the scene opens, so that the battle starts with the hero of the
    // lesson.
    UseTeam({"CH_raraze_01"}, 1);
    SkipNothing();
    ASSERT_TRUE(Open("r_prologue_01"));
    ASSERT_TRUE(WaitFor([] { return TutorialManager::Instance()->isTutorialing; }, 30));
    Pass(2);
}
