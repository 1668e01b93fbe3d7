/*
 * Plays made-up lists of steps through the world's SequenceManager and checks what the player
 * sees, where taps and skips lead, and how a story ends. Play wraps the rows in a table and a
 * StoryPlayData whose events raise two counters; PlayFromTheStart also waits until the first step
 * shows. Read then completes a line and goes on, and Ends waits for the exit event. The counters
 * live as long as the fixture, so a test that plays several stories sets left back before it
 * relies on Ends again.
 */
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "core/audio/AudioManager.h"
#include "engine/base/Clock.h"
#include "engine/render/WorldCover.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "net/ServerCanvas.h"
#include "story/player/SequenceManager.h"
#include "story/player/SequencePlayerUI.h"
#include "support/TempFolder.h"
#include "support/game/SignedInTest.h"
#include "tables/TableManager.h"
#include "tables/screens/Sequence_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/screens/FadeController.h"

namespace {

using enum Consts::SEQUENCE_TYPE;
using Consts::DISSOLVE_TYPE;
using Consts::SEQUENCE_EFFECT;
using Consts::SEQUENCE_NEXT_IF;

class StoryPlayerTest : public SignedInTest {
protected:
    StoryPlayerTest() { isNewcomer = true; }

    // The manager's object is inactive between stories, so the search has to reach inactive
    // objects as well.
    static SequenceManager& Story() { return *World::Current().FindComponent<SequenceManager>(true); }
    static SequencePlayerUI& Words() { return *Story().GetInChildren<SequencePlayerUI>(); }

    // The steps get their numbers from 1 on.
    bool Play(std::vector<Sequence_TableData> rows) {
        // The numbers follow the order of the rows, so a test can point to a step by its place:
        // the fourth row is step 4.
        for (std::size_t i = 0; i < rows.size(); ++i) {
            rows[i].group_id = "made_up";
            rows[i].sequence_id = static_cast<int>(i) + 1;
        }
        const auto sheet = std::make_shared<Sequence_Table>();
        sheet->Load(std::move(rows));
        const auto story = std::make_shared<StoryPlayData>();
        story->sequenceTable = sheet;
        story->storyName = "made_up";
        // Both events capture the fixture, and the counters show how often each of them came, not
        // just that it came.
        story->OnStoryEnterEvent = [this] { ++entered; };
        story->OnStoryExitEvent = [this] { ++left; };
        return Story().PlayStory(story, false);
    }
    // Until its first step shows.
    void PlayFromTheStart(std::vector<Sequence_TableData> rows) {
        ASSERT_TRUE(Play(std::move(rows)));
        ASSERT_TRUE(WaitFor([] { return Words().IsPlay(); }));
        // IsPlay turns true before the step has settled, so two more frames pass before a test
        // taps or reads.
        Frames(2);
    }
    static void TapOn() {
        Tap("OnClickTouchArea");
        Frames(1);
    }
    // A button in one of the windows.
    static bool TapIn(std::string_view window, std::string_view name) {
        Frames(1);
        // The search stays below the given window, because a name can occur twice: OnClickSkip is
        // a button of the player and also of the window that asks about skipping.
        const Object* where = World::Current().Find(window);
        Object* button = where ? where->FindDescendant(name) : nullptr;
        const bool tapped = button && EventSystem::Current()->Tap(*button);
        Frames(1);
        return tapped;
    }
    static bool IsWorldCovered() {
        return std::ranges::any_of(World::Current().FindComponents<WorldCover>(),
                                   &WorldCover::ActiveAndEnabled);
    }
    static std::string Line() { return TextOf(Story().GetObject(), "textField"); }
    // Completes the line that begins to show, and then goes on.
    static void Read(const std::string& line) {
        // The text field can hold the whole line while part of it is still held back, so equal
        // text doesn't mean that the line is complete. IsTextPlayEnd decides whether a first tap
        // is needed to complete it; the last tap goes on to the next step.
        EXPECT_TRUE(WaitFor([&] { return Line() == line; }, 3)) << Line();
        if (!Words().IsTextPlayEnd()) TapOn();
        EXPECT_TRUE(Words().IsTextPlayEnd());
        EXPECT_EQ(Line(), line);
        TapOn();
        Frames(3);
    }
    bool Ends() {
        // A left that is still above 0 from an earlier story ends the wait at once, and the result
        // then depends on whether the new story is already hidden.
        return WaitFor([this] { return left > 0; }, 10) && !Story().ActiveInHierarchy();
    }

    // Neither counter is reset by Play.
    int entered = 0;
    int left = 0;
};

// The narration text is given as the line itself, and what isn't set here keeps the defaults of
// the row.
Sequence_TableData Says(const std::string& line) {
    Sequence_TableData row;
    row.target_text_id = "str_CH_noa_01";
    row.narration_text_id = line;
    return row;
}

TEST_F(StoryPlayerTest, OneTapCompletesALineAndTheNextGoesOn) {
    // The mark {5} is a pause and doesn't appear in the text, and [@account] is replaced by the
    // public key of the session.
    PlayFromTheStart({Says("one"), Says("two{5} and a half"), Says("[@account]")});
    EXPECT_EQ(entered, 1);
    EXPECT_EQ(TextOf(Story().GetObject(), "nameText"), "노아");
    Read("one");
    // The pause holds the rest back, and a tap doesn't wait for it.
    EXPECT_TRUE(WaitFor([] { return Line() == "two and a half"; }));
    Pass(2);
    EXPECT_FALSE(Words().IsTextPlayEnd());
    Read("two and a half");
    Read(Session().publicKey);
    EXPECT_TRUE(Ends());
    // Time enough for a second exit event, which must not come.
    Pass(3);
    EXPECT_EQ(left, 1);
}

TEST_F(StoryPlayerTest, AnswersLeadWhereTheyPoint) {
    Sequence_TableData question = Says("well?");
    question.sequence_type = Option;
    question.option_id_1 = "yes";
    // Step 4 is "after yes", the last row, so this answer skips two lines and the story ends after
    // it.
    question.option_id_1_next = 4;
    question.option_id_2 = "no";  // to the next step
    question.option_id_3 = "what?";
    // There is no such step: the choice ends the story and logs an error, which the test expects
    // at its end.
    question.option_id_3_next = 99;
    const std::vector<Sequence_TableData> rows = {question, Says("after no"), Says("later"),
                                                  Says("after yes")};

    const auto asksForATap = [] { return Story().GetObject().FindDescendant("Next")->ActiveSelf(); };
    PlayFromTheStart(rows);
    EXPECT_FALSE(Tap("optionButton0"));  // before the question is complete
    EXPECT_TRUE(WaitFor(asksForATap, 2));
    TapOn();
    EXPECT_FALSE(asksForATap());
    TapOn();  // does nothing: an answer is awaited
    EXPECT_TRUE(Tap("optionButton0"));
    Read("after yes");
    ASSERT_TRUE(Ends());

    left = 0;
    PlayFromTheStart(rows);
    TapOn();
    EXPECT_TRUE(Tap("optionButton1"));
    Read("after no");
    // "later" still lies ahead on this path, so the story is stopped instead of read out.
    Story().ForceStop();
    ASSERT_TRUE(Ends());

    left = 0;
    PlayFromTheStart(rows);
    TapOn();
    EXPECT_TRUE(Tap("optionButton2"));
    ASSERT_TRUE(Ends());
    TestLog::ExpectError("has no step 99");
}

TEST_F(StoryPlayerTest, WhoTapsThroughAStoryChoosesNoAnswerThatHeHasNotSeen) {
    Sequence_TableData question = Says("well?");
    question.sequence_type = Option;
    question.option_id_1 = "yes";
    PlayFromTheStart({Says("one"), question, Says("after yes")});
    TapOn();
    TapOn();
    TapOn();
    // The first run only finds out where the answer will be on the screen. The runs below touch
    // that very point from the first line on, when the button isn't there yet.
    const glm::vec2 answer = MiddleOf(*World::Current().Find("optionButton0"));
    Story().ForceStop();
    ASSERT_TRUE(Ends());

    // Eight touches, at once or half a second apart, are more than enough to reach the question,
    // yet none of them may choose. Only after a full second without a touch does one count as an
    // answer.
    for (const float rhythm : {0.0f, 0.5f}) {
        PlayFromTheStart({Says("one"), question, Says("after yes")});
        for (int tap = 0; tap < 8; ++tap) {
            TouchFor(answer);
            Pass(rhythm);
        }
        EXPECT_TRUE(World::Current().Find("optionButton0"));
        Pass(1);
        TouchFor(answer);
        Read("after yes");
        // Ends would not wait here, since left has been above 0 since the first run.
        ASSERT_TRUE(WaitFor([] { return !Story().ActiveInHierarchy(); }));
    }
}

TEST_F(StoryPlayerTest, OneStoryPlaysAtATimeAndEndsOnce) {
    // A story without steps is refused, and so is a second one while the first still plays.
    EXPECT_FALSE(Play({}));
    EXPECT_FALSE(Story().ActiveInHierarchy());
    PlayFromTheStart({Says("one")});
    EXPECT_FALSE(Play({Says("another")}));
    Story().ForceStop();
    Frames(3);
    Story().ForceStop();
    EXPECT_TRUE(Ends());
    Pass(3);
    EXPECT_EQ(left, 1);

    // Stopped before it has begun, and again as it was.
    ASSERT_TRUE(Play({Says("one")}));
    Story().ForceStop();
    Pass(3);
    // The exit event comes even for a story that was stopped before its enter event, so whoever
    // waits for the end isn't left waiting: left rises to 2 while entered stays at 1.
    EXPECT_EQ(left, 2);
    EXPECT_EQ(entered, 1);
}

TEST_F(StoryPlayerTest, SkippingAsksUntilThePlayerDoesNotWantToBeAsked) {
    PlayFromTheStart({Says("one"), Says("two")});
    ASSERT_TRUE(Tap("OnClickSkip"));
    // Closing the window is a refusal, and the story goes on playing.
    ASSERT_TRUE(TapIn("sequenceSkipWindow", "Close"));
    Frames(2);
    EXPECT_TRUE(Words().IsPlay());
    ASSERT_TRUE(Tap("OnClickSkip"));
    // The tick is set before the skip is confirmed. It outlasts this story, so the next skip ends
    // the story without a window.
    ASSERT_TRUE(Tap("OnClickCheck"));
    ASSERT_TRUE(TapIn("sequenceSkipWindow", "OnClickSkip"));
    ASSERT_TRUE(Ends());

    left = 0;
    PlayFromTheStart({Says("one"), Says("two")});
    ASSERT_TRUE(Tap("OnClickSkip"));
    EXPECT_TRUE(Ends());
}

TEST_F(StoryPlayerTest, ASkipPointIsWhereTheFirstSkipLeads) {
    Sequence_TableData opening = Says("opening");
    opening.sequence_type = Subtitle;
    Sequence_TableData point = Says("the point");
    point.skip_point = true;
    PlayFromTheStart({opening, Says("two"), point, Says("behind it")});
    ASSERT_TRUE(Tap("OnClickSkip"));
    // The skip leads past the marked step: step 3 is the point, and step 4 is the line that shows.
    // From there the skip button can't be tapped any more.
    EXPECT_TRUE(WaitFor([] { return Line() == "behind it"; }, 1));
    EXPECT_FALSE(Tap("OnClickSkip"));
    Read("behind it");
    EXPECT_TRUE(Ends());
}

TEST_F(StoryPlayerTest, AutomaticPlayStopsOnlyAtAChoice) {
    Sequence_TableData title;
    title.sequence_type = Title;
    title.title_name = "A title";
    Sequence_TableData question = Says("well{0.5}?");
    question.sequence_type = Option;
    question.option_id_1 = "yes";
    Sequence_TableData timed = Says("one");
    timed.sequence_next_if = SEQUENCE_NEXT_IF::Time;
    // The step goes on by itself after its delay, so the three taps that follow would be noticed
    // if they cut it short.
    timed.delay_time = 3;
    PlayFromTheStart({timed, title, question, Says("two")});
    ASSERT_TRUE(Tap("OnClickAuto"));
    for (int tap = 0; tap < 3; ++tap) TapOn();
    EXPECT_EQ(Line(), "one") << "it goes on by itself";
    ASSERT_TRUE(WaitFor([] { return Words().IsOption(); }, 12));
    // Ten seconds without an answer: automatic play must still be waiting at the choice. Once it
    // is answered, "two" passes without a tap.
    Pass(10);
    ASSERT_TRUE(Tap("optionButton0"));
    EXPECT_TRUE(Ends());

    // The log has the answer, and opening it ends the automatic play.
    left = 0;
    PlayFromTheStart({question, Says("two")});
    TapOn();
    ASSERT_TRUE(Tap("optionButton0"));
    Frames(3);
    for (const KeyCode back : {KeyCode::Escape, KeyCode::JoystickButton7}) {
        ASSERT_TRUE(Tap("OnClickLog"));
        Frames(3);
        EXPECT_FALSE(Words().IsAuto());
        ASSERT_TRUE(World::Current().Find("sequenceLogWindow"));
        // The log shows the line without its pause mark: "well{0.5}?" becomes "well?". The chosen
        // answer has a text field of its own.
        EXPECT_EQ(TextOf(*World::Current().Find("sequenceLogWindow"), "text"), "well?");
        EXPECT_EQ(TextOf(*World::Current().Find("sequenceLogWindow"), "userText"), "yes");
        // The key closes just the log. The story behind it must not take the same press, which the
        // check after the loop confirms.
        PressKey(back);
        EXPECT_FALSE(World::Current().Find("sequenceLogWindow"));
    }
    EXPECT_TRUE(Story().IsPlaying());

    ASSERT_TRUE(Tap("OnClickAuto"));
    ServerCanvas::Current()->ShowServerAlert({.message = "The night will be short."});
    Frames(2);
    EXPECT_FALSE(Words().IsAuto()) << "it would go on behind the notice";
}

// From the darkness with which it begins to the one with which it ends.
TEST_F(StoryPlayerTest, ALostSessionTakesTheStoryAwayAtAnyMoment) {
    constexpr float read = 1.5f;
    // Up to 1.5 the story is dropped while it opens or plays; beyond that it is first stopped and
    // then dropped during its ending. A moment of 2.1 means 1.5 seconds of play, ForceStop, and
    // Drop 0.6 seconds later. The exit event has to come later than the last of these moments, or
    // left would not be 0.
    for (float moment = 0; moment < read + 1.5f; moment += 0.15f) {
        SCOPED_TRACE(moment);
        ASSERT_TRUE(Play({Says("one")}));
        Pass(std::min(moment, read));
        if (moment > read) {
            Story().ForceStop();
            Pass(moment - read);
        }
        // Drop hides the story at once and, unlike ForceStop, brings no exit event. It must also
        // take back a fade that is under way, or the screen would stay dark.
        Story().Drop();
        EXPECT_FALSE(Story().ActiveInHierarchy());
        Pass(2);
        ASSERT_EQ(left, 0);
        EXPECT_FALSE(UIManager::Instance()->FadeController()->IsCovering());
    }
    // After all these drops the manager must still accept a story and show it.
    PlayFromTheStart({Says("again")});
}

TEST_F(StoryPlayerTest, NoSkipPassesTheQuestionForTheName) {
    SceneManager::Instance()->sceneState = SceneState::PrologueSequence;
    Sequence_TableData timed = Says("one"), question = Says("your name?");
    timed.sequence_next_if = SEQUENCE_NEXT_IF::Time;
    timed.delay_time = 2;
    question.sequence_type = Input;
    const auto asks = [] { return World::Current().Find("storyNameInput") != nullptr; };

    // Automatic play stands still behind the question whether to skip.
    PlayFromTheStart({Says("one"), question, Says("two")});
    ASSERT_TRUE(Tap("OnClickAuto"));
    ASSERT_TRUE(Tap("OnClickSkip"));
    // Far longer than automatic play needs for one short line, so the question would have appeared
    // if play went on behind the window.
    Pass(20);
    EXPECT_FALSE(asks());
    ASSERT_TRUE(TapIn("sequenceSkipWindow", "OnClickSkip"));
    // The confirmed skip stops at the question and doesn't run to the end of the story.
    EXPECT_TRUE(WaitFor(asks, 2));
    Story().ForceStop();
    ASSERT_TRUE(Ends());

    // A step that ends by itself may have led there meanwhile.
    PlayFromTheStart({timed, question, Says("two")});
    ASSERT_TRUE(Tap("OnClickSkip"));
    ASSERT_TRUE(WaitFor(asks, 5));
    // The window was opened at "one", but the story has reached the question since. Confirming now
    // must not carry it past.
    ASSERT_TRUE(TapIn("sequenceSkipWindow", "OnClickSkip"));
    Pass(3);
    EXPECT_TRUE(asks());
}

// Everything that a step can ask for, by taps alone.
TEST_F(StoryPlayerTest, AStepMayAskForAnything) {
    std::vector<Sequence_TableData> rows;
    for (int type = 0; type <= ToInt(Subtitle); ++type) {
        rows.push_back(Says("type " + std::to_string(type)));
        rows.back().sequence_type = static_cast<Consts::SEQUENCE_TYPE>(type);
        // Each type gets an answer, so that a step which waits for a choice has a button to tap.
        rows.back().option_id_1 = "an answer";
    }
    for (int type = 0; type <= ToInt(DISSOLVE_TYPE::Red_2s_Off); ++type) {
        rows.emplace_back().dissolve_type = static_cast<DISSOLVE_TYPE>(type);
        // Odd dissolves go on by time and even ones by a tap, so both ways occur along the list.
        rows.back().sequence_next_if = type % 2 ? SEQUENCE_NEXT_IF::Time : SEQUENCE_NEXT_IF::click;
    }
    // The returned reference is good only until the next row is added, as the vector may move its
    // rows; each call sets its one field at once.
    const auto character = [&]() -> Sequence_TableData& {
        auto& row = rows.emplace_back(Says("character"));
        row.char01_code = "CH_noa_01";
        row.char02_code = "CH_noa_01_copy1";
        row.char03_code = "CH_nobody";
        row.char01_size = row.char02_size = row.char03_size = 1;
        return row;
    };
    // These bounds are written out as numbers, so a value added to one of the enums is not covered
    // until its bound is raised.
    for (int i = 0; i <= 14; ++i) character().char01_position = static_cast<Consts::CHARACTER_POSITION>(i);
    for (int i = 0; i <= 12; ++i) character().char01_movement = static_cast<Consts::CHARACTER_MOVEMENT>(i);
    for (int i = 0; i <= 18; ++i) character().char01_effect = static_cast<Consts::CHARACTER_EFFECT>(i);
    for (int i = 0; i <= 5; ++i) character().char02_overlay = i;
    for (const int fade : {1, 2, 10, 11, 12, 20, 21}) character().char01_dissolve = fade;
    for (int i = 1; i <= 7; ++i)
        rows.emplace_back(Says("effect")).sequence_effect = {static_cast<SEQUENCE_EFFECT>(i)};
    rows.emplace_back(Says("pictures")).bg_name = "BG_forest";
    rows.back().back_prefab_name = "story/Rain";
    rows.back().front_prefab_name = "story/Smoke";
    rows.back().bgm_sound = "bgm_lobby";
    rows.back().effect_sound = "sfx_blunt_02";
    rows.back().place_name = "a place";

    PlayFromTheStart(std::move(rows));
    EXPECT_TRUE(WaitFor(
        [this] {
            // An answer is tried first, because a tap on the screen doesn't get past a choice.
            if (!Tap("optionButton0")) TapOn();
            return left > 0;
        },
        200));
    EXPECT_EQ(left, 1);
}

TEST_F(StoryPlayerTest, AFastReaderCutsNoWalkOrJumpShort) {
    using enum Consts::CHARACTER_POSITION;
    const auto step = [](const std::string& line, auto noa, auto raraze) {
        Sequence_TableData row = Says(line);
        row.char01_code = "CH_noa_01";
        row.char01_position = noa;
        // With None the second portrait gets no code, so the first step shows one character alone.
        if (raraze != None) row.char02_code = "CH_raraze_01";
        row.char02_position = raraze;
        return row;
    };
    const auto x = [](const char* code) {
        // A portrait's object bears its code as its name, and it must exist by the time this is
        // called.
        return Story().GetObject().FindDescendant(code)->GetTransform().LocalPosition().x;
    };
    auto jumping = step("two", LeftMiddle_move, RightMiddle_move);
    jumping.char01_movement = Consts::CHARACTER_MOVEMENT::Jump_Up2;
    PlayFromTheStart({step("one", Middle_stand, None), jumping,
                      step("three", LeftMiddle_stand, RightMiddle_stand),
                      step("four", Right_stand, Left_stand)});
    Read("one");
    // Read has tapped on and let a few frames pass, so step two is under way: one has left the
    // middle, and the other is still beyond 960, half of a width of 1920.
    EXPECT_LT(x("CH_noa_01"), 0);
    EXPECT_GT(x("CH_raraze_01"), 960) << "she comes from outside";
    // Taps as fast as frames allow, for at most 20 frames of 0.01 or 0.2 seconds, until the third
    // line shows.
    for (int frame = 0; Line() != "three" && frame < 20; ++frame) {
        Tap("OnClickTouchArea");
        Frames(1, 0.01f);
    }
    // The third line is there, but both are still short of their places at -445 and 445, so the
    // new step has not put them there at once.
    EXPECT_GT(x("CH_noa_01"), -400);
    EXPECT_GT(x("CH_raraze_01"), 500);
    // The jump moves the Animator below the portrait, while the walk moves the portrait itself, so
    // the two can run together. A height that changes from one frame to the next shows that the
    // jump goes on.
    const Object& jumper = *Story().GetObject().FindDescendant("CH_noa_01")->FindDescendant("Animator");
    const float height = jumper.GetTransform().LocalPosition().y;
    Frames(1, 0.01f);
    EXPECT_NE(jumper.GetTransform().LocalPosition().y, height);
    Pass(0.5f);
    EXPECT_EQ(x("CH_noa_01"), -445);
    EXPECT_EQ(x("CH_raraze_01"), 445);
    Read("three");
    // A standing position is taken without a walk: a few frames after the tap the portrait is
    // exactly there.
    EXPECT_EQ(x("CH_noa_01"), 640);
}

TEST_F(StoryPlayerTest, APortraitMovesAfterEveryEffect) {
    std::vector<Sequence_TableData> rows;
    for (const auto effect : ValuesOf<Consts::CHARACTER_EFFECT>()) {
        for (const std::string line : {"", " and a jump"}) {
            auto& row = rows.emplace_back(Says(std::string(NameOf(effect)) + line));
            row.char01_code = "CH_noa_01";
            row.char01_position = Consts::CHARACTER_POSITION::Middle_stand;
        }
        // The effect goes to the first row of the pair and the jump to the second. The first is
        // reached by index, because a reference to it might not survive the adding of the second.
        rows[rows.size() - 2].char01_effect = effect;
        rows.back().char01_movement = Consts::CHARACTER_MOVEMENT::Jump_Up;
    }
    // The rows are copied, not moved, because the loop below still reads their lines.
    PlayFromTheStart(rows);
    const Object& jumper = *Story().GetObject().FindDescendant("CH_noa_01")->FindDescendant("Animator");
    // Taken before the first jump and used for all pairs, so an effect that left the portrait
    // displaced or unable to move would show later.
    const float floor = jumper.GetTransform().LocalPosition().y;
    for (std::size_t i = 0; i < rows.size(); i += 2) {
        // Gives the effect time to run. Read then taps on into the second row, where the jump must
        // have raised the portrait by more than 10 within a few frames.
        Pass(1.5f);
        Read(rows[i].narration_text_id);
        EXPECT_GT(jumper.GetTransform().LocalPosition().y, floor + 10) << rows[i].narration_text_id;
        Read(rows[i + 1].narration_text_id);
    }
}

TEST_F(StoryPlayerTest, AShakeShowsNothingBesideThePictureWhateverTheWindowsShape) {
    Sequence_TableData row = Says("The ground trembles.");
    row.bg_name = "BG_story_valley_gate";
    row.sequence_effect = {SEQUENCE_EFFECT::Shake_Long};
    PlayFromTheStart({row});
    const auto& picture = RectTransform::Of(*World::Current().Find("mainBG"));
    for (const glm::ivec2 size : {glm::ivec2(1920, 1080), {1440, 1080}, {2400, 1080}}) {
        Screen::SetSize(size.x, size.y);
        for (int frame = 0; frame < 60; ++frame) {
            Frames(1);
            // The corners are fractions of the screen: (1, 1) at 1440 by 1080 is the point (1440,
            // 1080). The picture must hold all four in each frame, or an edge would show beside
            // it.
            for (const glm::vec2 corner : {glm::vec2(0, 0), {0, 1}, {1, 0}, {1, 1}})
                ASSERT_TRUE(picture.ContainsScreenPoint(corner * Screen::Size())) << size.x << " " << frame;
        }
    }
}

TEST_F(StoryPlayerTest, ACutSceneHasTheScreenForItself) {
    // The folder stands in for game assets: the catalogue declares its templates, and the steps
    // below name them by file name. It stays alive until the story is over.
    const TempFolder folder;
    folder.Write("catalogue.json", R"({ "folders": { "templates": { "type": "Template" } } })");
    folder.Write("templates/Sunrise.json", R"({ "components": {
        "SequencePlayer_TimeLine": { "_playableDirector": "." },
        "TimelinePlayer": { "clip": { "length": 2 } } } })");
    folder.Write("templates/Hill.json", R"({
        "components": { "SequencePlayer_Prefab": { "_overlayCamera": "Eye" } },
        "children": [{ "name": "Eye", "components": { "Camera": {} } }] })");
    ASSERT_TRUE(Assets::Current().OpenFolder(folder.Folder().string()));
    Sequence_TableData scene = Says("before the hill");
    scene.back_prefab_name = "Hill";
    Sequence_TableData sunrise = Says("after the sunrise");
    sunrise.timeline_name = "Sunrise";

    PlayFromTheStart({scene, sunrise});
    EXPECT_TRUE(World::Current().Find("Eye"));
    // The step brings a camera of its own, so nothing may cover the world that this camera shows.
    EXPECT_FALSE(IsWorldCovered());
    Read("before the hill");
    // Halfway through the clip of 2 seconds. The scene plays before its step's line, and it can't
    // be skipped.
    Pass(1);
    EXPECT_TRUE(World::Current().Find("Sunrise(Clone)"));
    EXPECT_FALSE(IsWorldCovered());
    EXPECT_FALSE(Tap("OnClickSkip"));
    // Three seconds have now passed in all, more than the clip lasts, so the scene is gone, the
    // cover is back and the line can be read.
    Pass(2);
    EXPECT_FALSE(World::Current().Find("Sunrise(Clone)"));
    EXPECT_TRUE(IsWorldCovered());
    Read("after the sunrise");
    EXPECT_TRUE(Ends());
}

TEST_F(StoryPlayerTest, EveryStoryOfTheGameComesToItsEndWithEachAnswer) {
    for (const std::string& key : Assets::Current().KeysOf("SequenceTable")) {
        const auto sheet = Assets::Current().Load<Sequence_Table>(key);
        for (const auto& [name, data] : sheet->SequenceGroupDatas())
            for (int answer = 0; answer < 3; ++answer) {
                // Each story is played three times, once for each answer button. Where a question
                // has fewer answers the first is taken, so that run still reaches the end.
                SCOPED_TRACE(name);
                left = 0;
                // Goes through GameManager with the game's own tables instead of Play, so left is
                // raised by the callback given here.
                ASSERT_TRUE(GameManager::Instance()->StoryPlay(key, name, {}, [this] { ++left; }));
                EXPECT_TRUE(WaitFor(
                    [&] {
                        if (Words().IsOption() && Words().IsTextPlayEnd() &&
                            !Tap("optionButton" + std::to_string(answer)))
                            Tap("optionButton0");
                        TapOn();
                        return left > 0;
                    },
                    120));
            }
    }
}

}  // namespace
