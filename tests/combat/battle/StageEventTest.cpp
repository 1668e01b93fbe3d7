/*
 * Tests what a stage's script can do: prompts, timers, messages, linked objects, monster slots,
 * timelines, speech bubbles, portals and endless waves. Most tests open a small map from the
 * test's own content folder, trigger an action on an object found by name, let time pass and
 * compare what was broadcast. The fixture's listener collects these messages in heard, and Heard
 * empties it, so a check sees only what came since the last one. Many waits sit just before and
 * just after a deadline, so changing one duration usually means changing its neighbours.
 */
#include "combat/battle/hud/CombatToLobby.h"
#include "combat/battle/script/AiEventController.h"
#include "combat/battle/script/CombatMapSupport.h"
#include "combat/battle/script/EventControllerGenPrefab.h"
#include "combat/battle/script/GlobalEvent.h"
#include "combat/battle/script/SpawnPlaces.h"
#include "combat/battle/script/TimeLineController.h"
#include "combat/battle/script/UIBossScene.h"
#include "combat/battle/script/UIInteraction.h"
#include "combat/visuals/UISpeech.h"
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "core/ResourceManager.h"
#include "core/input/InputManager.h"
#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/content/Assets.h"
#include "engine/device/Device.h"
#include "engine/render/Volume.h"
#include "state/stats/CorrectionData.h"
#include "state/stats/RuntimeStat.h"
#include "support/TestLog.h"
#include "support/game/StageTest.h"
#include "tables/battle/StageRows.h"
#include "tables/heroes/CharacterRows.h"
#include "ui/UIManager.h"

#include <algorithm>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The heroes stand still, and the test listens to the stage's messages.
class StageEventTest : public StageTest {
protected:
    void SetUp() override {
        // The folder must be open before the base class sets up and before a test asks for one of
        // its maps.
        ASSERT_TRUE(Assets::Current().OpenFolder("tests/combat/battle/content"));
        StageTest::SetUp();
        // With automatic play on, the heroes would walk and fight and so disturb distances and hit
        // points.
        QNPlayerPrefs::SetInt("Auto", ToInt(AutoControllState::AutoOff));
        GameManager::Instance()->OnReceiveMessage.Add(
            [this](const std::string& text) { heard.push_back(text); });
    }
    template <class T = GlobalEvent>
    T& Placed(std::string_view name) const {
        // The name must exist and carry a T, because neither lookup is checked. Switched-off
        // objects are found too, which the tests of links and timelines need.
        return *world.Find(name, true)->Get<T>();
    }
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
    static void Say(const std::string& message) { GameManager::Instance()->BroadcastMsg(message); }
    static bool IsPromptOpen() { return UIManager::Instance()->IsInSight("UIInteraction"); }

    // A boss far from the heroes, who plays these slots from its first frame on.
    AIModule& Scripted(std::vector<AiSlot> slots) {
        // The monster exists before it comes out. Its slots are replaced first and it is released
        // afterwards, or its first frames would follow the old ones.
        AIModule& boss = *Battle().Monsters().at(0);
        boss.Get<AiEventController>()->_state = {{AiStateType::OnSpawn, std::move(slots)}};
        Placed<EventControllerGenPrefab>("Scripted").ActiveGenObject();
        return boss;
    }
    // The slot is named after its text, so another slot can jump to it by that text.
    static AiSlot Saying(const std::string& text, OrderedMap<AiConditionType, std::string> conditions = {}) {
        return {.SlotName = text,
                .Conditions = std::move(conditions),
                .Events = {{AiEventType::BroadcastMsg, text}}};
    }

    std::vector<std::string> heard;
};

TEST_F(StageEventTest, ThePromptOpensForWhoHasTheItemsAndOnlyOnce) {
    ASSERT_TRUE(Open("test_events"));
    GlobalEvent& chest = Placed("Coffer");
    // Moves the hero away from his starting place, so the condition is tested by the direct call
    // below.
    Hero(0).Teleport({-10, 0, 0});
    chest.OnCheckCondition("ConditionExistItem");
    Pass(0.3f);
    EXPECT_FALSE(IsPromptOpen());
    EXPECT_THAT(Heard(), ElementsAre("poor"));

    // Takes the missing item off the list of what is asked for, instead of giving it to the
    // player.
    chest.GlobalEventConfig[GlobalEventType::ConditionExistItem].Remove("i_cook_fish_soup_01");
    for (const bool byTouch : {false, true}) {
        chest.OnShowInteractionUI("str_ec_lantern");
        Pass(0.3f);
        ASSERT_TRUE(IsPromptOpen());
        // Both branches of ?: need the same type, so the result of Tap is cast to void.
        byTouch ? void(Tap("Prompt")) : PressKey(KeyCode::F);
        EXPECT_THAT(Heard(), ElementsAre("opened"));
        // The prompt has been answered, so asking for it again must show nothing.
        chest.OnShowInteractionUI("str_ec_lantern");
        EXPECT_FALSE(IsPromptOpen());
        // Switching the chest off and on makes it usable again, which the round with the touch
        // relies on.
        chest.SetActive(false);
        chest.SetActive(true);
    }
}

TEST_F(StageEventTest, NoKeyReachesTheStageBehindThePauseMenu) {
    ASSERT_TRUE(Open("test_events"));
    Placed("Far").OnShowInteractionUI("str_ec_lantern");
    ASSERT_TRUE(WaitFor(IsPromptOpen, 1));
    // Paused comes first: the key must leave the prompt uncompleted, and the same prompt must then
    // accept it. The other way round, it would already be completed.
    for (const bool isPaused : {true, false}) {
        Battle().Pause(isPaused);
        PressKey(KeyCode::F);
        EXPECT_EQ(Placed("Far").IsInteractionCompleted(), !isPaused);
    }
}

TEST_F(StageEventTest, ThePromptNamesItsKeyOnlyWhereThereIsOne) {
    ASSERT_TRUE(Open("test_events"));
    for (const auto platform : {DevicePlatform::Android, DevicePlatform::Desktop}) {
        Device::SetPlatform(platform);
        const auto* prompt = UIManager::Instance()->Show<UIInteraction>();
        // Compares two truths: the label is F on the desktop and must be something else on
        // Android.
        EXPECT_EQ(TextOf(prompt->GetObject(), "keyTMP") == "F", platform == DevicePlatform::Desktop);
    }
}

TEST_F(StageEventTest, TheHoldGaugeCompletesThePromptOnlyIfItIsHeldLongEnough) {
    ASSERT_TRUE(Open("test_events"));
    Placed("Far").OnShowInteractionUI("str_ec_lantern");
    ASSERT_TRUE(WaitFor(IsPromptOpen, 1));
    auto& prompt = *world.FindComponent<UIInteraction>();
    for (const bool letsGo : {true, false}) {
        // The gauge fills in about a second, so it stands near 0.5 after half of one. Another 0.7
        // seconds would complete it, unless the first round lets go, which keeps the prompt open
        // for the second.
        prompt.IsPress = true;
        prompt.StartRoutine(prompt.InteractionGaugeRoutine(true));
        Pass(0.5f);
        EXPECT_NEAR(prompt.FillAmount(), 0.5f, 0.1f);
        if (letsGo) prompt.OnCancelInteraction();
        Pass(0.7f);
        EXPECT_EQ(Placed("Far").IsInteractionCompleted(), !letsGo);
        EXPECT_EQ(IsPromptOpen(), letsGo);
    }
}

TEST_F(StageEventTest, ActionsSwitchLinkedObjectsAlsoInTheNextBattle) {
    // The second battle uses the same link names, so links remembered from the first would point
    // to objects that are gone.
    for (int battle = 0; battle < 2; ++battle) {
        ASSERT_TRUE(Open("test_events"));
        Placed("Trap").OnSetLink("gates");
        Placed("Far").OnDisableLinkObj("gates");
        EXPECT_FALSE(Placed("Gate").ActiveSelf() || Placed("Trap").ActiveSelf());
        // A name that the gate does not belong to must leave it switched off.
        Placed("Far").OnEnableLinkObj("others");
        EXPECT_FALSE(Placed("Gate").ActiveSelf());
        Placed("Far").OnEnableLinkObj("gates");
        EXPECT_TRUE(Placed("Gate").ActiveSelf() && Placed("Trap").ActiveSelf());
    }
}

TEST_F(StageEventTest, ActionsAnimateAndTurnTheirObject) {
    ASSERT_TRUE(Open("test_events"));
    GlobalEvent& gate = Placed("Gate");
    gate.OnChangeAnimatorController("test_gate");
    // The trigger works only on the controller set just before, and the new state needs time to be
    // reached.
    gate.OnSetTriggetAnimParam("Open");
    Pass(0.5f);
    EXPECT_EQ(gate.Get<Animator>()->CurrentState().name, "Opened");
    gate.OnChangeAnimationClip("test_rise");
    Pass(0.2f);
    EXPECT_EQ(gate.GetObject().Find("Bar")->GetTransform().Position().y, 3);

    // Both turns are ordered at once, but the second waits. At 4.8 seconds the gate still faces
    // the hero, and at 5.2 it has turned back.
    gate.OnLookAtTarget();
    gate.OnLookAtDefault();
    Pass(4.8f);
    EXPECT_NEAR(gate.GetTransform().Forward().z, -1, 0.01f) << "the hero stands south of it";
    Pass(0.4f);
    EXPECT_NEAR(gate.GetTransform().Forward().z, 1, 0.01f);

    const auto& plan = *gate.Get<MapGenData>();
    EXPECT_EQ(plan.GenArea, &Placed<GenArea>("Scripted"));
    // The plan has an area but no way point, and the missing one must stay null instead of being
    // replaced by a default.
    EXPECT_FALSE(plan.WayPoint) << "none is made up";
}

TEST_F(StageEventTest, ASlotPutsUpAPropAtItsMonsterAndAUnitThatFights) {
    ASSERT_TRUE(Open("test_events"));
    const auto loading = [](const std::string& key) {
        // MaxFlag 1 uses each slot up after one load, and NextTime 0 lets the second follow
        // without a wait.
        return AiSlot{.NextTime = 0, .MaxFlag = 1, .Events = {{AiEventType::Load_Prefab, key}}};
    };
    const AIModule& boss = Scripted({loading("stage/props/Crystal"), loading("FAB_MN_kkaebi_01")});
    Pass(1);
    // The unit was loaded last and is the last root, so the prop stands just before it. Swapping
    // the two slots would break this.
    const Object* prop = world.ActiveScene().Roots().end()[-2];
    EXPECT_LT(glm::distance(prop->GetTransform().Position(), boss.Position()), 0.5f) << prop->Name();
    // The boss is far away, so the wound must come from the unit that was loaded.
    EXPECT_TRUE(WaitFor([] { return Hero(0).HitPointWeight() < 1; }, 10)) << Situation();
}

TEST_F(StageEventTest, AMessageIsAnsweredOnceAndNotAfterTheBattle) {
    for (int battle = 0; battle < 2; ++battle) {
        ASSERT_TRUE(Open("test_events"));
        Say("ping");
        EXPECT_THAT(Heard(), ElementsAre("ping", "pong"));
        // One listener is the fixture's own and one belongs to the stage. A listener left over
        // from the first battle would make it three, and "ping" would be answered twice.
        EXPECT_EQ(GameManager::Instance()->OnReceiveMessage.Count(), 2u);
    }
}

TEST_F(StageEventTest, WaitsRestartAndOnlyACountdownThatRunsOutCounts) {
    ASSERT_TRUE(Open("test_events"));
    GlobalEvent& chest = Placed("Coffer");
    // At second 1 the countdown is stopped and the wait starts anew, so it ends at 4 and not at 3.
    // Nothing is heard up to 3.8, and "waited" has come by 4.2. The countdown would have lost the
    // battle at 2.
    chest.OnStartTimer(2);
    chest.OnWaitTimeSeconds(3);
    Pass(1);
    chest.StopLeftTime();
    chest.OnWaitTimeSeconds(3);
    Pass(2.8f);
    EXPECT_THAT(Heard(), IsEmpty());
    Pass(0.4f);
    EXPECT_THAT(Heard(), ElementsAre("waited"));
    EXPECT_FALSE(Script().IsEnd);
    // The same countdown, left alone this time, ends in defeat.
    chest.OnStartTimer(1);
    Pass(1.3f);
    EXPECT_EQ(Script().Result(), ResultType::Defeat);
}

TEST_F(StageEventTest, OnlyTheFirstDeathOfTheWatchedKindIsNoticed) {
    ASSERT_TRUE(Open("test_events"));
    // Each message brings one goblin, so two of them die later while "died" may be heard only
    // once.
    Say("goblin");
    Say("goblin");
    Pass(1);
    ASSERT_EQ(LiveMonsters().size(), 2u);
    EXPECT_NEAR(LiveMonsters()[0]->Position().x, 26, 1);
    Placed("Far").OnDeathAllMonster();
    Pass(6);
    EXPECT_THAT(LiveMonsters(), IsEmpty());
    EXPECT_THAT(Heard(), ElementsAre("goblin", "goblin", "died"));
}

TEST_F(StageEventTest, ActionsReachTheSelectedHero) {
    ASSERT_TRUE(Open("test_events"));
    GlobalEvent& trap = Placed("Trap");
    // The same skill is cast twice. As a hero's it must not hurt the hero, and as a monster's it
    // must, already within the call.
    trap.OnSarnSkill("MN_kkaebi_01_skill_normal_01");
    EXPECT_EQ(Hero(0).HitPointWeight(), 1);
    trap.OnMonsterSkill("MN_kkaebi_01_skill_normal_01");
    EXPECT_LT(Hero(0).HitPointWeight(), 1);
    Pass(2);
    trap.OnAddBuff("buff_shield_attack_01");
    EXPECT_TRUE(Hero(0).GetSubBuffDic(Hero(0).TableKey(), "buff_shield_attack_01"));
    trap.OnActiveSkill(1);
    EXPECT_TRUE(WaitFor([] { return Hero(0).GetCharacterState() == CharacterState::Skill1; }, 1));
    trap.TheWorld();
    EXPECT_TRUE(Battle().ActiveTheWorldEvent());
    // Comes last, because nothing can be tried on the hero once all are dead.
    trap.OnPlayerAllDeath();
    EXPECT_TRUE(WaitFor([] { return Script().Result() == ResultType::Defeat; }, 40)) << Situation();
}

TEST_F(StageEventTest, SlotsJumpAreUsedUpAndArePassedOverWhenAConditionFails) {
    using enum AiConditionType;
    ASSERT_TRUE(Open("test_events"));
    // A slot runs only if all its conditions hold. "hurt" fails while the boss has more than 50
    // percent, a probability of 0 never holds, and "far" holds as long as the heroes are over 20
    // away.
    std::vector slots{Saying("twice"), Saying("hurt", {{HP, "50"}, {Probability, ""}}),
                      Saying("never", {{Probability, "0"}}), Saying("far", {{Target_Distance_Out, "20"}}),
                      Saying("jumped over")};
    slots[0].MaxFlag = 2;
    // The jump back makes "jumped over" unreachable.
    slots[3].NextSlot = "twice";
    AIModule& boss = Scripted(slots);
    Pass(5.5f);
    // About one slot runs per second. "twice" and "far" alternate until "twice" has used up its
    // two turns; then the jump lands on it, passes on over "hurt" and "never", and "far" follows
    // "far".
    EXPECT_THAT(Heard(), ElementsAre("twice", "far", "twice", "far", "far"));
    // Exactly half must already satisfy the condition of 50.
    boss.SetCurrentHitPoint(boss.MaxHitPoint() / 2);
    Pass(1);
    EXPECT_THAT(Heard(), ElementsAre("hurt"));
}

TEST_F(StageEventTest, SlotsWaitForMessagesAndForAnotherHero) {
    using enum AiConditionType;
    ASSERT_TRUE(Open("test_events"));
    // Counted before the boss comes out, so it holds only the listeners that are not his.
    const std::size_t listeners = GameManager::Instance()->OnReceiveMessage.Count();
    const std::string wanted(NameOf(Hero(1).CharacterTableData()->class_type));
    AIModule& boss =
        Scripted({Saying("heard", {{ReceiveMsg, "go"}}), Saying("seen", {{Target_Class, wanted}})});
    // Time alone must not move the slot on: the message comes after two seconds of waiting.
    Pass(2);
    Say("go");
    Pass(2);
    // By now the script waits at "seen", so the second message is heard by the test but answered
    // by nobody.
    Say("go");
    EXPECT_THAT(Heard(), ElementsAre("go", "heard", "go"));
    ASSERT_TRUE(Battle().SelectCharacterSwap(1, true));
    Pass(2);
    EXPECT_THAT(Heard(), ElementsAre("seen"));
    // After "seen" the script is back at its first slot and listens again, with one listener and
    // not one per round.
    EXPECT_EQ(GameManager::Instance()->OnReceiveMessage.Count(), listeners + 1);
    // A boss taken out of the battle must remove his listener, even in the middle of a wait.
    boss.SetActiveInBattle(false);
    EXPECT_EQ(GameManager::Instance()->OnReceiveMessage.Count(), listeners);
}

TEST_F(StageEventTest, ASlotStillWaitsForItsMessageWhenTheWantedHeroComesTwice) {
    using enum AiConditionType;
    // Two heroes of the same class, so one condition can come true twice.
    UseTeam({"CH_noa_01", "CH_canna_01", "CH_canna_01"}, 5);
    ASSERT_TRUE(Open("test_events"));
    const std::string wanted(NameOf(Hero(1).CharacterTableData()->class_type));
    Scripted({Saying("both", {{Target_Class, wanted}, {ReceiveMsg, "go"}}), Saying("passed over")});
    // The slot has two conditions and the class is met twice. Counting events instead of
    // conditions would let it run here, before the message has come.
    for (const int hero : {1, 2}) {
        Pass(0.5f);
        ASSERT_TRUE(Battle().SelectCharacterSwap(hero, true));
    }
    Pass(0.5f);
    Say("go");
    // "passed over" must not appear, because a slot that waits is not skipped.
    EXPECT_THAT(Heard(), ElementsAre("go", "both"));
}

TEST_F(StageEventTest, AnOpenPromptClosesWithTheStage) {
    State().EnterStageTid = "stage_main_01_01";
    ASSERT_TRUE(Open("test_events"));
    Placed("Far").OnShowInteractionUI("str_ec_lantern");
    ASSERT_TRUE(WaitFor(IsPromptOpen, 1));
    // Ends the stage while the prompt is still open and unanswered.
    Battle().TimeOut();
    Pass(1);
    EXPECT_FALSE(IsPromptOpen());
}

TEST_F(StageEventTest, AScriptedMonsterCastsWhatItIsToldWhateverTheCooldown) {
    ASSERT_TRUE(Open("test_events"));
    // The two slots repeat in turn, so each "cast" that is heard stands for one finished round.
    AIModule& boss = Scripted({{.Events = {{AiEventType::UseSkill, "4"}}}, Saying("cast")});
    // The hero has to outlast three casts, or the battle would be lost before the count is full.
    Hero(0).PerfectDefenseEnable();
    Hero(0).Teleport({22, 0, 0});
    std::vector<CharacterState> casts;
    // last lives inside the lambda and keeps its value between calls, which mutable allows.
    const auto hasCastThrice = [&, last = CharacterState::Idle]() mutable {
        const CharacterState now = boss.GetCharacterState();
        // Notes a state only when it is entered, so a skill that lasts ten frames is one cast and
        // not ten.
        if (std::exchange(last, now) != now && IsSkillSlot(now)) casts.push_back(now);
        return heard.size() == 3;
    };
    ASSERT_TRUE(WaitFor(hasCastThrice, 25)) << Situation();
    // Three rounds, three times the fourth skill: had the cooldown been respected, casts would be
    // missing or replaced.
    EXPECT_EQ(casts, std::vector(3, CharacterState::Skill4));
}

TEST_F(StageEventTest, SkippingABossEntranceGoesOnAndLeavesNoNameCard) {
    // One skip comes right after the start and one when the entrance has been running for a
    // second.
    for (const float watched : {0.15f, 1.0f}) {
        SCOPED_TRACE(watched);
        ASSERT_TRUE(Open("r_stage_main_01_03"));
        Battle().PlayTimeLine("boss", [] { Say("over"); });
        Pass(watched);
        ASSERT_TRUE(Tap("SkipButton"));
        // The callback must run within the tap and only once.
        EXPECT_THAT(Heard(), ElementsAre("over"));
        Pass(0.5f);
        EXPECT_FALSE(UIManager::Instance()->IsInSight("UIBossNamecard"));
        // The button has gone with the entrance, so a second tap finds nothing.
        EXPECT_FALSE(Tap("SkipButton"));
    }
}

TEST_F(StageEventTest, TheWayOutOfABattleEndsInTheLobby) {
    ASSERT_TRUE(Open("test_events"));
    Object::Create("Leave").Add<CombatToLobby>().ToLooby();
    // The scene's name is asked anew in each step, as the active scene is replaced on the way.
    EXPECT_TRUE(WaitFor([&] { return world.ActiveScene().Name() == "LobbyScene"; }));
}

TEST_F(StageEventTest, TimelinesFollowEachOtherAndAnUnknownOneIsPassedOver) {
    ASSERT_TRUE(Open("test_events"));
    auto& timelines = Placed<TimeLineController>("Timelines");
    timelines.PlayTimeLine("two", [] { Say("given up"); });
    Pass(0.5f);
    // Starting again replaces the running timeline together with its callback, so "given up" is
    // never heard.
    timelines.PlayTimeLine("two", [] { Say("played"); });
    // Counted from the second start, nothing has happened after 1.8 seconds, while after 2.3 the
    // chest is on and the callback has run.
    Pass(1.8f);
    EXPECT_FALSE(Placed("Coffer").ActiveSelf());
    EXPECT_THAT(Heard(), IsEmpty());
    Pass(0.5f);
    EXPECT_TRUE(Placed("Coffer").ActiveSelf());
    // An unknown name logs one error but still calls back, or a script that waits for the timeline
    // would hang.
    timelines.PlayTimeLine("none", [] { Say("missed"); });
    // Takes the expected error out of the log as well as counting it.
    EXPECT_THAT(TestLog::TakeErrors(), testing::SizeIs(1));
    EXPECT_THAT(Heard(), ElementsAre("played", "missed"));
}

TEST_F(StageEventTest, TheBossEntranceHoldsEverythingAndGivesItBackAlsoWhenTheStageIsLeft) {
    ASSERT_TRUE(Open("test_events"));
    for (const bool leaves : {false, true}) {
        Battle().UIBossScene()->Init("boss", [] { Say("entered"); });
        Pass(0.5f);
        EXPECT_EQ(Clock::TimeScale(), 0);
        EXPECT_FALSE(InputManager::Instance()->EnableInput());
        // Opens a new stage in the middle of the entrance. The old one can no longer finish, yet
        // time and input must come back.
        if (leaves) ASSERT_TRUE(Open("test_events"));
        Pass(1.5f);
        EXPECT_EQ(Clock::TimeScale(), 1);
        EXPECT_TRUE(InputManager::Instance()->EnableInput());
        EXPECT_TRUE(Battle().CanUseController());
        EXPECT_FALSE(UIManager::Instance()->IsInSight("UIInputStopper"));
    }
}

TEST_F(StageEventTest, TextsWaitForEachOtherAndAHiddenBubbleForgetsThem) {
    ASSERT_TRUE(Open("test_events"));
    auto& bubble = *ResourceManager::Instance()->Create("UISpeech")->Get<UISpeech>();
    Object& chest = Placed("Coffer").GetObject();
    bubble.Show(chest, "lost", 9000, 0);
    // Hiding drops the text on show. Without that, "lost" would cover the others for 9 seconds.
    bubble.SetActive(false);
    const std::string texts[] = {"one\n\nthree", "and\n\nagain", "last"};
    // All three are handed over at once and have to queue, a second each.
    for (const std::string& text : texts) bubble.Show(chest, text, 1000, 0);
    for (const std::string& text : texts) {
        // Looks at 0.5, 1.6 and 2.7 seconds, which falls within the first, second and third text.
        Pass(0.5f);
        EXPECT_TRUE(bubble.Activated);
        EXPECT_EQ(TextOf(bubble.GetObject(), "Message"), text);
        // The texts of three lines lift the bubble by 0.4 over the place of a single line.
        EXPECT_FLOAT_EQ(bubble.GetTransform().Position().y, text == "last" ? 2 : 2.4f);
        Pass(0.6f);
    }
    Pass(0.2f);
    EXPECT_FALSE(bubble.Activated || bubble.ActiveSelf());

    bubble.Show(Hero(0).GetObject(), "I'll be back", 9000, 0);
    Frames(2);
    EXPECT_TRUE(bubble.Activated);
    // Hides the speaker and not the bubble, long before the 9 seconds are over.
    Hero(0).SetActive(false);
    Frames(2);
    EXPECT_FALSE(bubble.Activated || bubble.ActiveSelf()) << "it goes with whoever speaks";
}

TEST_F(StageEventTest, AMapShowsTheScriptOfTheStagesDifficulty) {
    // Levels 1 and 3 share a start at -8 and only level 2 starts at 8, so the map must follow the
    // stage in both directions.
    const std::pair<const char*, float> starts[] = {
        {"trial_01_lv1", -8}, {"trial_01_lv2", 8}, {"trial_01_lv3", -8}};
    for (const auto& [stage, x] : starts) {
        State().EnterStageTid = stage;
        ASSERT_TRUE(Open("test_map"));
        Pass(0.5f);
        EXPECT_NEAR(Hero(0).Position().x, x, 0.1f) << stage;
        // The fourth place is beside the start and moves with it: for level 2 it is (7.25, 0,
        // 0.75).
        EXPECT_EQ(Battle().CombatMapSupport()->GetStartPosition(3), glm::vec3(x - 0.75f, 0, 0.75f));
        EXPECT_EQ(Battle().CombatMapSupport()->GetSelectCombatMapData().Area->Name(), "Map_00");
        EXPECT_NEAR(Battle().BaseAngle().y, 30, 0.1f);
        ASSERT_TRUE(Volume::CurrentProfile()) << "a map without post-processing gets that of all maps";
        EXPECT_EQ(Volume::CurrentProfile()->Key(), "GlobalVolumeProfile");
    }
}

// Whoever is left behind on the other side of the map could never finish the way to the portal.
TEST_F(StageEventTest, OnlyThePlayedHeroOpensTheWayThroughAPortal) {
    State().EnterStageTid = "stage_main_01_04";
    ASSERT_TRUE(Open("r_stage_main_01_04"));
    // Asks for the current area at each call, since the map changes during the test.
    const auto area = [] { return Battle().CombatMapSupport()->GetSelectCombatMapData().Area->Name(); };
    AIModule& goblin = BringMonster("MN_kkaebi_01", {49, 0, 0});
    // Held in place, so that the monster neither walks nor attacks while the portal is watched.
    CombatControllerBase::HoldUnit(goblin);
    Script().ForceChangeTask("stage_main_01_04_group_005");
    ASSERT_TRUE(WaitFor([] { return Script().TaskGroup() == "stage_main_01_04_group_006"; }));
    // The task has moved on, but for two seconds nobody may change the area. It takes the played
    // hero, who is moved next.
    Pass(2);
    EXPECT_EQ(area(), "Gorge");
    Hero(0).SetPosition({24, 0, 0});
    EXPECT_TRUE(WaitFor([&] { return area() == "Heights"; }, 5));
    EXPECT_EQ(Script().TaskGroup(), "stage_main_01_04_group_007");
}

TEST_F(StageEventTest, EndlessWavesReplaceTheDeadAndDropTheKindsThatLeave) {
    State().EnterStageTid = "con_road_001";
    State().EnteredLobby = false;
    ASSERT_TRUE(Open("r_road_01"));
    // Keeps the hero alive among ten monsters for the whole test.
    Hero(0).PerfectDefenseEnable();
    Pass(1);
    // Ten are alive at a time, so twenty means that each has a successor already made.
    EXPECT_GE(Battle().Monsters().size(), 20u) << "each place has its replacement";
    // Ends after 24 rounds on the fifth floor, whose index is 4. The limit of 80 kills stops a
    // road that no longer moves on.
    for (int kills = 0, onTheFifthFloor = 0; onTheFifthFloor < 24; ++kills) {
        ASSERT_LT(kills, 80);
        ASSERT_EQ(LiveMonsters().size(), 10u) << Situation();
        if (Script().InfinifyIndex() == 4) ++onTheFifthFloor;
        auto monsters = LiveMonsters();
        // The boss is spared, because the end of the test counts whether exactly one is there.
        std::erase_if(monsters, [](const AIModule* one) { return one->IsBoss(); });
        // The lowest id belongs to the monster made first, so the oldest go first. The two stars
        // go through the iterator and then the pointer.
        Kill(**std::ranges::min_element(monsters, {}, [](AIModule* one) { return one->GetObject().Id(); }));
        // Gives the replacement time to come out before the next round asks for ten again.
        Pass(0.6f);
    }
    Pass(5);
    EXPECT_EQ(std::ranges::count(LiveMonsters(), "MN_haetae_01", &AIModule::TableKey), 1);
    // Looks at the monsters in reserve: a kind that has left the road must not be waiting to
    // return.
    for (const AIModule* monster : world.FindComponents<AIModule>(true))
        if (monster->IsInit && !monster->isActive()) EXPECT_NE(monster->TableKey(), "MN_dongjasam_01");
}

// Monsters are made floors before they come out, and so are the flames that the king fires of floor 20 leave.
TEST_F(StageEventTest, WhoeverComesOutOnTheRoadIsAsStrongAsItsFloorAsksAndCounts) {
    State().EnterStageTid = "con_road_016";
    State().EnteredLobby = false;
    ASSERT_TRUE(Open("r_road_01"));
    Hero(0).PerfectDefenseEnable();
    Pass(1);
    int flames = 0;
    for (int kills = 0;; ++kills) {
        ASSERT_LT(kills, 80);
        // Remembers who was alive before the kill, so that the newcomers can be told apart below.
        const auto before = LiveMonsters();
        // Read before the kill, which may finish the floor and put another task in this place.
        const auto [count, goal] = std::pair(Script().Tasks().back().count, Script().Tasks().back().goal);
        // The index wanders through the list, so old and new monsters and flames all get their
        // turn.
        Kill(*before.at(static_cast<std::size_t>(kills) % before.size()));
        // The kill that reaches the goal is left out: with 9 of 10 the floor ends and the count no
        // longer tells anything.
        if (count + 1 < goal) EXPECT_EQ(Script().Tasks().back().count, count + 1) << Situation();
        Pass(0.6f);
        // Leaves before the newcomers of this floor are compared.
        if (Script().InfinifyIndex() == 20) break;
        const Stage_TableData& floor = *State().GetCurrentStageData();
        for (const AIModule* monster : LiveMonsters()) {
            if (std::ranges::count(before, monster)) continue;
            if (monster->IsSummon) ++flames;
            // Works out independently what the floor asks for, from its level, the monster's table
            // row and the stage's own factors. A monster made floors earlier must match this and
            // not the floor it was made on.
            RuntimeStat asked(floor.apply_level, *monster->CharacterTableData(), nullptr);
            asked.StageStatInit(floor);
            EXPECT_EQ(monster->Level(), floor.apply_level) << floor.tid << " " << monster->TableKey();
            EXPECT_FLOAT_EQ(monster->MaxHitPoint(), asked.Max_Hp())
                << floor.tid << " " << monster->TableKey();
            // Raising the maximum must also fill the monster up, or it would come out wounded.
            EXPECT_FLOAT_EQ(monster->CurrentHitPoint(), asked.Max_Hp());
            EXPECT_FLOAT_EQ(monster->Stats().Correction().GetSettings().SuperArmourHp,
                            asked.Correction().GetSettings().SuperArmourHp);
        }
    }
    // Without a single flame, the comparison above would have said nothing about summoned
    // monsters.
    EXPECT_GT(flames, 0);
}

}  // namespace
