/*
 * Runs speeches through the real SpeechController while small test classes take the place of
 * balloons, boxes, units and the battle. Balloons and boxes write each line into the shared list
 * said, with different formats, so the tests can tell who spoke and by which means. Said empties
 * that list when read, and each check therefore sees only what came since the last one. Time
 * decides when a balloon ends, but a box ends only when the test closes it.
 */
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/script/EventController.h"
#include "combat/battle/script/GenPrefab.h"
#include "combat/units/AIModule.h"
#include "combat/visuals/UISpeech.h"
#include "engine/object/Registration.h"
#include "tables/battle/Speech_Table.h"
#include "ui/speech/DialogPrinter.h"
#include "ui/speech/SpeechController.h"
#include "ui/widgets/WidgetFixture.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

// Balloons, boxes and units that do just what a speech needs of them.
std::vector<std::string> said;

// Stays active for the display and delay times together and then closes itself, so lines that wait
// for it can go on.
class TestBalloon : public UISpeech {
public:
    void Show(Object& target, const std::string& text, int displayTime, int delayTime) override {
        SetActive(true);
        Activated = true;
        said.push_back(target.Name() + ": " + text);
        // The times are given in milliseconds: 1000 + 0 becomes 1 second.
        StartRoutine(End(static_cast<float>(displayTime + delayTime) * 0.001f));
    }
    void Close() override {
        Activated = false;
        SetActive(false);
    }

private:
    Routine End(float seconds) {
        co_await Seconds(seconds);
        Close();
    }
};
// Ignores the times it is given and stays active until Close is called, which lets a test decide
// when the next line may start.
class TestBox : public UISpeechBox {
public:
    void Show(const std::string& hero, const std::string& text, int, int) override {
        said.push_back("[" + hero + "] " + text);
        Activated = true;
    }
    void Close() override { Activated = false; }
};
// Can be dead while its object is still active, so a test can tell a fallen unit from one that
// hasn't appeared yet.
class TestUnit : public AIModule {
public:
    bool isActive() const override { return ActiveInHierarchy() && !dead; }
    bool dead = false;
};
class TestScript : public EventController {
public:
    // Only "gate" is a known place, and it stands where this script's own object is. Other names
    // give an empty list.
    std::vector<Object*> GetSpawnTr(const std::string& tid) const override {
        return tid == "gate" ? std::vector{&GetObject()} : std::vector<Object*>();
    }
};
class TestBattle : public CombatControllerBase, public GenPrefab {
public:
    std::vector<AIModule*> PlayerArray() const override { return heroes; }
    // The group "first" leads back to the battle itself, so its own monsters are searched. The
    // cast is needed because a const method returns a changeable pointer.
    GenPrefab* GetGenPrefab(const std::string& group) const override {
        return group == "first" ? const_cast<TestBattle*>(this) : nullptr;
    }
    OrderedMap<int, AIModule*> AreaObject() const override { return monsters; }
    using CombatControllerBase::FindEventController;

    std::vector<AIModule*> heroes;
    OrderedMap<int, AIModule*> monsters;
};

class SpeechTest : public WidgetTest {
protected:
    // Each test class is registered under the base type that the game code looks for. The shared
    // setup has to be called by hand, since this function hides the inherited one.
    static void SetUpTestSuite() {
        WidgetTest::SetUpTestSuite();
        REGISTER_COMPONENT(TestBalloon, UISpeech);
        REGISTER_COMPONENT(TestBox, UISpeechBox);
        REGISTER_COMPONENT(TestUnit, AIModule);
        REGISTER_COMPONENT(TestScript, EventController);
        REGISTER_COMPONENT(TestBattle, CombatControllerBase);
    }
    void SetUp() override {
        WidgetTest::SetUp();
        said.clear();
        // The balloon layout has to be replaced before the first balloon is made, or the real one
        // would appear and nothing would be recorded.
        Ship("UISpeech", R"({ "components": { "TestBalloon": {} } })");
        battle = &Object::Create("battle").Add<TestBattle>();
        battle->heroes = {&Unit("canna"), &Unit("shion"), &Unit("noa")};
        // Makes shion the controlled hero, who speaks when a line's target can't be found.
        battle->SetSelectModule(battle->heroes[1]);
        Object::Create("gate").Add<TestScript>();
        // The script object is created just before, because this call is what makes the battle
        // look for it.
        battle->FindEventController();
        speech = screens->GetObject().GetInChildren<SpeechController>();
    }
    static TestUnit& Unit(const char* name) {
        auto& unit = Object::Create(name).Add<TestUnit>();
        unit.SetTableKey(name);
        return unit;
    }
    // Builds a balloon line of one second whose text is its own id. Only a line with a follower
    // listens for "start", so the last line of a chain can be reached through speech_next_id but
    // not by the message.
    static Speech_TableData Line(std::string tid, std::vector<std::string> targets,
                                 const std::string& next = {},
                                 Consts::SPEECHTARGET kind = Consts::SPEECHTARGET::Player) {
        return {.tid = tid,
                .speech_type = Consts::SPEECH_TYPE::balloon,
                .speech_next_id = next,
                .speechtarget = kind,
                .receive_message = next.empty() ? "" : "start",
                .speech_target_id = std::move(targets),
                .speech_str_tid_01 = tid,
                .speech_display_time = 1000};
    }
    std::vector<std::string> Said() const { return std::exchange(said, {}); }

    TestBattle* battle = nullptr;
    SpeechController* speech = nullptr;
};

TEST_F(SpeechTest, LinesWaitForEachOther) {
    tables.Give<Speech_Table>({Line("one", {"canna", "noa"}, "two"), Line("two", {"nobody"})});
    screens->ShowSpeech("start");
    Pass(0.5f);
    EXPECT_THAT(Said(), ElementsAre("canna: one", "noa: one"));
    Pass(1);
    EXPECT_THAT(Said(), ElementsAre("shion: two")) << "the controlled hero speaks for the missing one";
    screens->ShowSpeech("start");
    // The speech is closed while the first line is still up. The two seconds after that are long
    // enough for the second line to appear if the chain were still running.
    Pass(0.1f);
    screens->CloseSpeech();
    Pass(2);
    EXPECT_THAT(Said(), ElementsAre("canna: one", "noa: one")) << "nothing follows";
}

TEST_F(SpeechTest, PlacesAndLateMonstersSpeak) {
    // Two wolves share one key. One is inactive for now and the other is dead, so neither can
    // speak at first, and the bear doesn't match.
    TestUnit& late = Unit("wolf");
    TestUnit& dead = Unit("wolf");
    late.SetActive(false);
    dead.dead = true;
    battle->monsters = {{0, &late}, {1, &dead}, {2, &Unit("bear")}};
    const auto line = Line("grr", {"wolf", "gate"}, {}, Consts::SPEECHTARGET::Monster);
    // The routine gets a pointer to the line, so the line has to live until the routine is over.
    // The gate could speak right away but waits for the wolf.
    screens->StartRoutine(speech->SpeechRoutine({&line}, "first"));
    Pass(0.3f);
    EXPECT_THAT(Said(), IsEmpty());
    late.SetActive(true);
    Pass(0.2f);
    EXPECT_THAT(Said(), UnorderedElementsAre("wolf: grr", "gate: grr"));
}

TEST_F(SpeechTest, BalloonsAreUsedAgain) {
    const auto balloons = [&] { return speech->GetObject().GetAllInChildren<UISpeech>().size(); };
    // Each round shows five balloons for 500 ms and waits 700 ms, so all have closed before the
    // next round. The count stays at 8 because closed balloons are taken again.
    for (int i = 0; i < 2; ++i) {
        for (int unit = 0; unit < 5; ++unit) speech->ShowSpeechBalloon(Unit("x").GetObject(), "hi", 500, 0);
        EXPECT_EQ(balloons(), 8u);
        Pass(0.7f);
    }
    Object& hero = battle->heroes[0]->GetObject();
    speech->ShowSpeechBalloon(hero, "first", 500, 0);
    speech->ShowSpeechOutSide(hero, "not now", 500, 0);
    // The speaker is named by its object id written as text. Closing ends the balloon before its
    // 500 ms are up, which frees the hero for the next line.
    speech->CloseSpeech(std::to_string(hero.Id()));
    speech->ShowSpeechOutSide(hero, "now", 500, 0);
    EXPECT_EQ(said.back(), "canna: now");
    EXPECT_EQ(balloons(), 8u);
}

TEST_F(SpeechTest, HeroesShareABox) {
    battle->_combatCanvas = &Object::Create("canvas").Add<CombatCanvas>();
    battle->_combatCanvas->SpeechBoxParent = &Object::Create("boxes");
    auto& box = Object::Create("box", battle->_combatCanvas->SpeechBoxParent).Add<TestBox>();
    auto first = Line("hello", {"canna", "noa"});
    first.speech_type = Consts::SPEECH_TYPE::box;
    const auto second = Line("after", {"canna"});
    screens->StartRoutine(speech->SpeechRoutine({&first, &second}));
    // The first line is spoken as soon as the routine starts, with no frame in between. Both
    // heroes use the same box, one after the other.
    EXPECT_THAT(Said(), ElementsAre("[canna] hello", "[noa] hello"));
    // The line's display time runs out here, yet the next line still waits, because what counts is
    // whether the box is active.
    Pass(1);
    EXPECT_THAT(Said(), IsEmpty());
    box.Close();
    Pass(0.2f);
    EXPECT_THAT(Said(), ElementsAre("canna: after"));
    Pass(1);
    // The hero is hidden once the balloon has ended. The same balloon line then goes to the box,
    // where the speaker needn't be visible.
    battle->heroes[0]->SetActive(false);
    screens->StartRoutine(speech->SpeechRoutine({&second}));
    EXPECT_THAT(Said(), ElementsAre("[canna] after")) << "a balloon would hang over nobody";
}

TEST_F(SpeechTest, APrinterWritesWholeLettersOneByOne) {
    auto& text = Make<Text>();
    auto& printer = text.GetObject().Add<DialogPrinter>();
    text.SetText("> ");
    // The first letter appears at once and one more follows after 0.05 s. Each of these Korean
    // letters takes three bytes in UTF-8, so printing byte by byte would show broken text.
    printer.SetText("한글!");
    EXPECT_EQ(text.GetText(), "> 한");
    world.Frame(0.05f);
    EXPECT_EQ(text.GetText(), "> 한글");
    // New text replaces a text that is still being written, but what stood there before it is
    // kept. Once a text is complete it becomes part of that beginning, which is why the last call
    // adds to "next".
    printer.SetText("next");
    Pass(0.5f);
    EXPECT_EQ(text.GetText(), "> next") << "the unfinished text is gone";
    printer.SetText("!");
    EXPECT_EQ(text.GetText(), "> next!");
}

}  // namespace
