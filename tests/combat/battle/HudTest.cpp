/*
 * Drives the battle's hud with simulated touches, mouse, keys and pads, and checks both what the
 * widgets show and what the heroes do. A test may choose a team first; then a scene is opened,
 * mostly through Begin, and the helpers reach the hud, the boxes and the buttons through the
 * running battle, so none of them works before that. Hold and Lift each run one frame to let the
 * hud react, while Pass and WaitFor let the battle go on. Many tests set up a state directly, such
 * as lost health or a buff, and then read the widgets' fields.
 */
#include "combat/battle/hud/AutoButtonController.h"
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/hud/CombatComboLink.h"
#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/battle/hud/DashButton.h"
#include "combat/battle/hud/DisplayUI.h"
#include "combat/battle/hud/FollowButtonController.h"
#include "combat/battle/hud/MiniMapSystem.h"
#include "combat/battle/hud/PlayerBoxBoss.h"
#include "combat/battle/hud/PlayerBoxSelect.h"
#include "combat/battle/hud/PlayerBoxUnSelect.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/battle/hud/UICombatInfinity.h"
#include "combat/battle/hud/UICombatToast.h"
#include "combat/battle/hud/UIEventController.h"
#include "combat/battle/hud/UIEventControllerCheat.h"
#include "combat/battle/hud/UIEventControllerInfo.h"
#include "combat/battle/hud/gauges/BuffDisplay.h"
#include "combat/battle/hud/gauges/CharacterCustomGaugeUI.h"
#include "combat/battle/hud/gauges/CharacterCustomStackUI.h"
#include "combat/skills/SkillChangeBuffs.h"
#include "combat/skills/SkillData.h"
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "core/input/InputManager.h"
#include "core/input/Joystick.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Slider.h"
#include "engine/window/Screen.h"
#include "state/Shorthands.h"
#include "support/game/StageTest.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/Stage_Table.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

#include <gmock/gmock.h>
#include <glm/geometric.hpp>

#include <deque>

namespace {

// A team on an empty field, played by hand.
class HudTest : public StageTest {
protected:
    using enum CharacterState;

    void SetUp() override {
        StageTest::SetUp();
        // Written before a scene opens, so that the battle starts with the player in control.
        QNPlayerPrefs::SetInt("Auto", ToInt(AutoControllState::AutoOff));
    }
    // The controls are chosen before the scene opens, since the hud binds its buttons and key
    // hints to them.
    static void Begin(ControllerType controller = ControllerType::Mobile) {
        GameManager::Instance()->Controller.SetValue(controller);
        ASSERT_TRUE(Open("CombatScene"));
    }
    static CombatCanvas& Hud() { return *Battle().CombatCanvas(); }
    static CombatPlayerDisplay& Boxes() { return *Hud().CombatPlayerDisplay; }
    static PlayerBoxUnSelect& BoxOf(int index) { return *Boxes().GetPlayerBoxInList(index); }
    static SkillButton& ButtonOf(CharacterState slot) {
        return *Hud().SkillButtonController->GetSkillButton(slot);
    }
    // A text that isn't shown reads "(not to be seen)", which the tests compare with to check that
    // something is hidden.
    static std::string Reads(const Component& where, const std::string& name) {
        return TextOf(where.GetObject(), name);
    }

    // Presses the middle between two opposite corners, moved by the offset: {90, 0} on the
    // joystick pushes it to the right. The finger stays down until Lift gets the same number, so a
    // test can hold one widget and touch another with a second finger.
    static void Hold(const Component& widget, int finger = 0, glm::vec2 offset = {}) {
        const auto corners = RectTransform::Of(widget.GetObject()).WorldCorners();
        InputEvents::TouchDown(finger, glm::vec2(corners[0] + corners[2]) / 2.0f + offset);
        Frames(1);
    }
    static void Lift(int finger = 0) {
        InputEvents::TouchUp(finger);
        Frames(1);
    }
    static void Touch(const Component& widget, int finger = 0) {
        Hold(widget, finger);
        Lift(finger);
    }

    static AIModule& StandingMonster(const std::string& tid, glm::vec3 offset, int level = 1) {
        AIModule& monster = BringMonster(tid, offset, level);
        CombatControllerBase::HoldUnit(monster);
        return monster;
    }
    // The share is one of the maximum, not of what is left: 0.1 and then 0.4 leave a half. A
    // negative share heals.
    static void Wound(AIModule& unit, float share) { unit.UpdateHp(-share * unit.MaxHitPoint()); }
    // A buff like a shipped one, with what `change` makes of it.
    Buff* Afflict(AIModule& unit, const std::string& tid,
                  const std::function<void(Buff_TableData&)>& change = {}) {
        // The row is copied, so that a change doesn't reach the table that other tests read. The
        // buff gets the address of the copy, and a deque keeps its elements in place when it grows
        // at the end; in a vector, the next affliction could leave earlier buffs with dangling
        // rows.
        Buff_TableData& row = _buffRows.emplace_back(*shorthands::Tables().Buff_Table().TryGetData(tid));
        if (change) change(row);
        return unit.AddBuff({.row = &row, .source = &unit});
    }

private:
    inline static std::deque<Buff_TableData> _buffRows;  // they outlast the units
};

TEST_F(HudTest, TwoThumbsWalkAndFightAtOnce) {
    Begin();
    EXPECT_EQ(Reads(ButtonOf(Skill1), "key"), "(not to be seen)") << "there are no keys to hint at";
    // One finger keeps the stick to the right while another taps the attack. Both have to act, so
    // neither finger may claim the input for itself.
    Hold(*Hud().Joystick, 0, {90, 0});
    Pass(1);
    EXPECT_GT(Hero(0).Position().x, 2);
    Touch(ButtonOf(Skill1), 1);
    EXPECT_TRUE(WaitFor([] { return Hero(0).CurrentActiveSkill() == Skill1; }, 0.3f));
    Lift(0);
    // He gets three seconds to finish his blow and come to a stop; in the second after that he
    // must not drift by more than 0.01.
    Pass(3);
    const glm::vec3 stop = Hero(0).Position();
    Pass(1);
    EXPECT_NEAR(Hero(0).Position().x, stop.x, 0.01f);
    EXPECT_TRUE(ButtonOf(Skill1)._active->ActiveSelf());

    // Under the event controller neither a skill's button nor a hero's box may have an effect.
    Battle().SetUseController(ControllType::EventController);
    Touch(ButtonOf(Skill1));
    Touch(BoxOf(1));
    EXPECT_FALSE(Hero(0).IsSkillActive());
    EXPECT_EQ(Battle().SelectModule(), &Hero(0));
}

// It points the way there, also where buttons are.
TEST_F(HudTest, TheRightMouseButtonMovesOnlyWhoIsPlayed) {
    Begin(ControllerType::Mouse);
    // The pointer lies on a skill's button on purpose: the press must still be read as an order to
    // walk, so the hero moves and no skill starts.
    InputEvents::Mouse(MiddleOf(ButtonOf(Skill2).GetObject()));
    InputEvents::Key(KeyCode::Mouse1, true);
    Pass(0.5f);
    EXPECT_FALSE(Hero(0).IsSkillActive());
    const glm::vec3 place = Hero(0).Position();
    EXPECT_GT(glm::length(place), 0.5f);
    // The swap comes while the mouse button is still down. From then on the order is for the
    // newcomer, and the former hero has to stay where he was.
    Battle().SelectCharacterSwap(1, true);
    Pass(0.5f);
    EXPECT_NEAR(glm::distance(Hero(0).Position(), place), 0, 0.1f) << "he only fades";
    EXPECT_GT(glm::distance(Hero(1).Position(), place), 1);
    InputEvents::Key(KeyCode::Mouse1, false);
}

TEST_F(HudTest, TheRightMouseButtonUsesItsOwnSkillAlsoWhereButtonsAre) {
    Begin(ControllerType::KeyboardMouse);
    // The pointer is over Skill3 while the press belongs to Skill2. If the widget under the
    // pointer took the press, the wrong skill would start.
    InputEvents::Mouse(MiddleOf(ButtonOf(Skill3).GetObject()));
    PressKey(KeyCode::Mouse1);
    EXPECT_EQ(Hero(0).CurrentActiveSkill(), Skill2);
}

TEST_F(HudTest, ASkillsButtonShowsItsCooldownAndItsCost) {
    Begin();
    SkillButton& button = ButtonOf(Skill2);
    const SkillData& skill = *Hero(0).GetSkillData(Skill2);
    EXPECT_EQ(Reads(button, "displayDp"), "25");
    Touch(button);
    ASSERT_TRUE(WaitFor([&] { return skill.IsCoolTime(); }, 3));
    // Looks at the button in the middle of the cooldown, where the remaining time and the fill are
    // both away from their ends and a value that is stuck would show.
    Pass(2);
    EXPECT_FALSE(button._active->ActiveSelf()) << "also while the DP come back";
    EXPECT_EQ(button._skillCoolTime->GetText(), ToText(skill.CurrentCoolTime, "F1"));
    EXPECT_FLOAT_EQ(button._coolTimeDim->fillAmount, skill.CoolTimeWeight());

    // The button shows whoever is played, so a swap must drop the dimming, and the swap back must
    // restore it from the skill's own state.
    Battle().SelectCharacterSwap(1, true);
    EXPECT_FALSE(button._coolTimeDim->ActiveSelf()) << "the other hero's skill is ready";
    Pass(2);
    Battle().SelectCharacterSwap(0, true);
    EXPECT_TRUE(button._coolTimeDim->ActiveSelf());
    ASSERT_TRUE(WaitFor([&] { return !skill.IsCoolTime(); }));
    EXPECT_TRUE(button._active->ActiveSelf());

    // The loss is larger than any stock and stops at 0, as the text below shows. Skill2 has a cost
    // and is dimmed, while Skill1 stays usable even without DP.
    Hero(0).DpChange(-1000);
    EXPECT_TRUE(button._mpDim1->ActiveSelf());
    EXPECT_FALSE(ButtonOf(Skill1)._mpDim1->ActiveSelf());
    EXPECT_EQ(Reads(Boxes().PlayerBoxSelect(), "currentDpText"), "0");
    // The cost is cut to one decimal, not rounded: 12.37 reads 12.3 and not 12.4. The 13 DP that
    // follow cover the new cost but not the former 25, so the dim goes only if the new one counts.
    button.ChangeNeedDp(12.37f, 25);
    EXPECT_EQ(Reads(button, "displayDp"), "12.3");
    Hero(0).DpChange(13);
    EXPECT_FALSE(button._mpDim1->ActiveSelf());
}

TEST_F(HudTest, TheDashsGaugeFillsAsDashesComeBack) {
    Begin();
    SkillButton& button = ButtonOf(Dash);
    const SkillData& dash = *Hero(0).GetSkillData(Dash);
    const auto most = static_cast<float>(dash.SkillUseData.MaxStack());
    EXPECT_EQ(button._gage->fillAmount, 1);
    Touch(button);
    // The gauge is the share of dashes in stock, including the part of the next one that is back.
    // Half way through the cooldown of one dash, with two at most, that is (2 - 0.5) / 2 = 0.75.
    // The tolerance is for the frame in which the wait ends.
    ASSERT_TRUE(WaitFor([&] { return dash.IsCoolTime() && dash.CoolTimeWeight() <= 0.5f; }, 5));
    EXPECT_NEAR(button._gage->fillAmount, (most - 0.5f) / most, 0.03f);
    EXPECT_FALSE(button._coolTimeDim->ActiveSelf());
    ASSERT_TRUE(WaitFor([&] { return dash.SkillUseData.IsStackFull(); }, 5));
    EXPECT_EQ(button._gage->fillAmount, 1);
}

TEST_F(HudTest, APadTakesOverWithItsOwnHintsAndNothingIsBoundTwice) {
    UseTeam({"CH_noa_01", "CH_canna_01"}, 5, PlayType::Squad);
    Begin(ControllerType::Keyboard);
    EXPECT_EQ(Reads(ButtonOf(Dash), "key"), "SPC");
    EXPECT_EQ(Reads(BoxOf(1), "key"), "2");
    GameManager::Instance()->SetControllerType(ControllerType::KeyboardMouse);
    EXPECT_EQ(Reads(ButtonOf(Skill2), "key"), "RM") << "chosen in the pause's settings";
    const auto& listeners = Hero(0).GetSkillData(Skill2)->OnSkillCoolTimeChangeEvent;
    // The number of listeners tells whether the buttons are bound properly. Each change of the
    // controls binds them anew and has to drop the former listener, so the number stays the same;
    // when another hero is selected, exactly one goes.
    const std::size_t bound = listeners.Count();

    InputManager::Instance()->StartControllerCheck();
    InputEvents::Pad(0, "Xbox Controller");
    // The change to the pad takes a while after it is plugged in. Waiting for one hint makes sure
    // that it is through before the others are read.
    ASSERT_TRUE(WaitFor([] { return Reads(ButtonOf(Dash), "key") == "A"; }, 5));
    EXPECT_EQ(Reads(BoxOf(1), "key"), "←");
    EXPECT_EQ(listeners.Count(), bound);
    // The pad's button has to work as well, not only be hinted at.
    PressKey(KeyCode::JoystickButton2);
    EXPECT_TRUE(WaitFor([] { return Hero(0).CurrentActiveSkill() == Skill1; }, 0.3f));
    Battle().SelectCharacterSwap(1, true);
    EXPECT_EQ(listeners.Count(), bound - 1);
}

TEST_F(HudTest, BlindnessCoversTheAttackAndSilenceAllElse) {
    Begin();
    // Lists the slots that have either cover, in the order of the loop, so that each comparison
    // also proves the remaining slots to be free.
    const auto covered = [] {
        std::vector<CharacterState> slots;
        for (const CharacterState slot : {Dash, Skill1, Skill2})
            if (ButtonOf(slot)._silence->ActiveInHierarchy() ||
                ButtonOf(slot)._bliendness->ActiveInHierarchy())
                slots.push_back(slot);
        return slots;
    };
    Afflict(Hero(0), "debuff_blindness_01");
    EXPECT_THAT(covered(), testing::ElementsAre(Skill1));
    Hero(0).AllRemoveBuff();
    // Turns two copies of the blindness into silences. Each has an id and a group of its own, so
    // they last side by side and "hush" can be ended alone.
    for (const char* tid : {"hush", "gag"})
        Afflict(Hero(0), "debuff_blindness_01", [&](Buff_TableData& row) {
            row.tid = row.buff_group = tid;
            row.buff_effect = Consts::BUFF_EFFECT::silence;
        });
    Hero(0).EndBuff("hush");
    Frames(2);
    EXPECT_THAT(covered(), testing::ElementsAre(Dash, Skill2)) << "as long as any silence lasts";
    // The covers follow the hero, not the button: the one who comes in has none of these buffs.
    Battle().SelectCharacterSwap(1, true);
    EXPECT_THAT(covered(), testing::IsEmpty());
}

TEST_F(HudTest, ButtonsThatMakeWayLetGoOfTheirSkillAndComeBackAsTheyWere) {
    Begin();
    // The finger is still down when the buttons make way, and no Lift follows. So the switch
    // itself has to release the skill, or it would stay pressed with no button to let go of.
    Hold(ButtonOf(Skill1));
    ASSERT_TRUE(Hero(0).IsPress(Skill1));
    Hud().InteractionButtonSwitch(true);
    EXPECT_FALSE(Hero(0).IsPress(Skill1));
    EXPECT_FALSE(ButtonOf(Skill2).ActiveSelf());
    Hud().InteractionButtonSwitch(false);
    EXPECT_TRUE(ButtonOf(Skill2).ActiveSelf());
    EXPECT_FALSE(ButtonOf(Skill7).ActiveSelf()) << "it would cover the other";
}

TEST_F(HudTest, ASecondFormBringsItsOwnButtonsWhichAlsoComeBackAfterASwap) {
    UseTeam({"CH_zazu_01", "CH_noa_01"}, 5);
    Begin(ControllerType::Keyboard);
    // Keeps the slots whose buttons are shown, in the order given here. The comparisons therefore
    // fail for a button too many as well as for a missing one.
    const auto shown = [] {
        std::vector slots{Skill1, Skill2, Skill3, Skill7, Skill8, Skill11};
        std::erase_if(slots, [](CharacterState slot) { return !ButtonOf(slot).ActiveSelf(); });
        return slots;
    };
    SetSkillSetChanged(Hero(0), true);
    EXPECT_THAT(shown(), testing::ElementsAre(Skill7, Skill8, Skill11));
    EXPECT_EQ(Reads(ButtonOf(Skill7), "key"), "K");
    for (const CharacterState slot : {Skill11, Skill7, Skill8}) {
        // Full DP before each skill rule out its cost as the reason for not starting, and the wait
        // at the end keeps one skill from blocking the next.
        Hero(0).DpChange(Hero(0).MaxDp());
        Touch(ButtonOf(slot));
        EXPECT_TRUE(WaitFor([&] { return Hero(0).GetCharacterState() == slot; }, 0.5f)) << NameOf(slot);
        ASSERT_TRUE(WaitFor([] { return !Hero(0).IsSkillActive(); }, 5));
    }
    // Skill8 was used last, so its button is either marked as not ready or its skill still accepts
    // a follow-up.
    EXPECT_TRUE(ButtonOf(Skill8)._deactive->ActiveSelf() || Hero(0).GetSkillData(Skill8)->CanComboInput);

    // The form belongs to the hero. The other one has to get the first set of buttons, and the way
    // back must show the second set without another change of form.
    ASSERT_TRUE(Battle().SelectCharacterSwap(1, true));
    EXPECT_THAT(shown(), testing::ElementsAre(Skill1, Skill2, Skill3));
    Pass(1);
    ASSERT_TRUE(Battle().SelectCharacterSwap(0, true));
    EXPECT_THAT(shown(), testing::ElementsAre(Skill7, Skill8, Skill11));
}

TEST_F(HudTest, WhoIsSwappedOutInHisUltimateFindsItCoolingWhenHeComesBack) {
    UseTeam({"CH_noa_01", "CH_shion_01"}, 5);
    Begin();
    // The ultimate is made ready first, so that the touch can start it at once.
    Hero(0).GetSkillData(Skill4)->CoolTimeClear();
    Touch(ButtonOf(Skill4));
    Battle().ActiveLinkSkill(1, true);
    // He is fetched back only after he has left the field. The button was bound to the other hero
    // in the meantime and has to take the cooldown from the skill when it is bound again.
    ASSERT_TRUE(WaitFor([] { return !Hero(0).Active(); }, 10));
    ASSERT_TRUE(Battle().SelectCharacterSwap(0, true));
    EXPECT_TRUE(ButtonOf(Skill4)._deactive->ActiveSelf());
}

TEST_F(HudTest, InTheMiddleOfASkillItsButtonShowsWhatTheNextUseCosts) {
    Begin();
    SkillButton& button = ButtonOf(Skill3);
    Touch(button);
    // Once the index is above 0, the skill is past its first step. The controls change just then,
    // so the new binding has to ask for the cost at that step instead of assuming a skill that
    // hasn't begun.
    ASSERT_TRUE(WaitFor([] { return Hero(0).GetSkillData(Skill3)->PrograssIndex > 0; }, 2));
    GameManager::Instance()->SetControllerType(ControllerType::Keyboard);
    EXPECT_EQ(Reads(button, "displayDp"), "30") << "other controls bind it anew";
    // The huge number fills the time stop's gauge whatever its maximum is, so that it can be set
    // off at once.
    Battle().TheWorldPointChange(1e6f);
    Battle().TheWorldEvent();
    EXPECT_EQ(Reads(button, "displayDp"), "0");
}

TEST_F(HudTest, SecondFormsAreShownFreeInTheTimeStopAndCostAgainAfterIt) {
    UseTeam({"CH_riza_01"}, 5);
    Begin();
    Touch(ButtonOf(Skill4));
    // Remembered and compared after the stop, so the test holds whatever the tables say the skill
    // costs.
    const std::string cost = Reads(ButtonOf(Skill7), "displayDp");
    Battle().TheWorldPointChange(1e6f);
    Battle().TheWorldEvent();
    EXPECT_EQ(Reads(ButtonOf(Skill7), "displayDp"), "0");
    // The time scale is back at 1 when the stop is over.
    ASSERT_TRUE(WaitFor([] { return Clock::TimeScale() == 1; }, 60));
    EXPECT_EQ(Reads(ButtonOf(Skill7), "displayDp"), cost);
}

TEST_F(HudTest, WhatIsLetGoInAPauseEndsWhenTheBattleGoesOn) {
    UseTeam({"CH_noa_01", "CH_bangno_01"}, 5);
    Begin(ControllerType::Keyboard);
    // Expects a skill that is already held by key or finger. It must still run after half a
    // second; then the release comes within the pause, with two frames in which it can be noticed,
    // and the skill has to end within three seconds of going on. A release that got lost would
    // leave it held forever. The selected hero is asked for each time, so the steps serve both
    // cases.
    const auto endsAfter = [](const std::function<void()>& letGo) {
        Pass(0.5f);
        EXPECT_TRUE(Battle().SelectModule()->IsSkillActive());
        Battle().Pause(true);
        letGo();
        Frames(2);
        Battle().Pause(false);
        return WaitFor([] { return !Battle().SelectModule()->IsSkillActive(); }, 3);
    };
    Hero(0).SetDPByRate(100);
    EXPECT_TRUE(ButtonOf(Skill3)._holdIcon->ActiveInHierarchy());
    // The key comes from the battle's own mapping, so the test holds whichever key Skill3 has.
    InputEvents::Key(Battle().GetStateToKeycode(Skill3), true);
    EXPECT_TRUE(endsAfter([] { InputEvents::Key(Battle().GetStateToKeycode(Skill3), false); })) << "a charge";

    Battle().SelectCharacterSwap(1, true);
    Pass(2);
    Hold(ButtonOf(Skill4));
    EXPECT_TRUE(endsAfter([] { Lift(); })) << "an aim in slow motion";
}

TEST_F(HudTest, AChargeThatWasAimedAwayFromAMonsterStrikesThatWay) {
    UseTeam({"CH_diziver_01"}, 5);
    Begin();
    // The goblin stands on the left and the stick will point to the right. A charge that turned to
    // the nearest monster would show both in the hero's facing and in the goblin's health.
    const AIModule& goblin = StandingMonster("MN_kkaebi_01", {-2, 0, 0}, 50);
    Hero(0).SetDPByRate(100);
    Pass(1);
    Hold(ButtonOf(Skill2), 1);
    Hold(*Hud().Joystick, 0, {90, 0});
    Pass(0.3f);
    // The skill is released first, while the stick still gives the direction.
    Lift(1);
    Lift(0);
    ASSERT_TRUE(WaitFor([] { return !Hero(0).IsSkillActive(); }));
    // Turns the forward axis, which is z, by the hero's rotation. An x above 0.9 means that he
    // faces right to within about 26 degrees.
    EXPECT_GT((Hero(0).Rotation() * glm::vec3(0, 0, 1)).x, 0.9f);
    EXPECT_EQ(goblin.HitPointWeight(), 1);
}

TEST_F(HudTest, BlowsAndBuffsCountAsACombo) {
    Begin();
    const Object& counter = *Hud().CombatComboLink->_comboObj;
    StandingMonster("MN_kkaebi_01", {1, 0, 0}, 50);
    for (const auto slot : {Dash, Skill1}) {
        // Also true in the second round only if the counter has gone out in the three seconds
        // after the first, so this checks the combo's end, too.
        EXPECT_FALSE(counter.ActiveSelf());
        Touch(ButtonOf(slot));
        EXPECT_TRUE(WaitFor([&] { return counter.ActiveSelf(); }, 1));
        Pass(3);
    }
}

TEST_F(HudTest, EverythingIsInReachInAWindowOfAnyShape) {
    // These are 4:3, 16:10 and 20:9, so narrower as well as wider windows are tried.
    for (const glm::ivec2 size : {glm::ivec2(1600, 1200), glm::ivec2(1280, 800), glm::ivec2(2400, 1080)}) {
        SCOPED_TRACE(size.x);
        Screen::SetSize(size.x, size.y);
        Begin();
        // Gives the place as a share of the window, so that the same limits fit each size: 0.7 of
        // the width is 1120 of 1600 but 1680 of 2400.
        const auto middle = [&](const Component& widget) {
            const auto corners = RectTransform::Of(widget.GetObject()).WorldCorners();
            return glm::vec2(corners[0] + corners[2]) / 2.0f / glm::vec2(size);
        };
        const glm::vec2 attack = middle(ButtonOf(Skill1)), stick = middle(*Battle().Joystick());
        EXPECT_TRUE(attack.x > 0.7f && attack.x < 1 && attack.y > 0 && attack.y < 0.4f) << attack.x;
        EXPECT_TRUE(stick.x > 0 && stick.x < 0.3f && stick.y > 0 && stick.y < 0.4f) << stick.x;
    }
}

TEST_F(HudTest, TheRoadCheersForAMomentOnly) {
    Begin();
    UICombatInfinity& road = *Hud().UICombatInfinity;
    road.SetActive(true);
    // The cheer has to be there at once and to go by itself within the three seconds, without a
    // further call.
    road.Clear("con_road_002");
    EXPECT_TRUE(road._nextObj->ActiveSelf());
    Pass(3);
    EXPECT_FALSE(road._nextObj->ActiveSelf());
}

TEST_F(HudTest, TheRoadAlsoPromisesPacks) {
    Begin();
    UICombatInfinity& road = *Hud().UICombatInfinity;
    road.Clear("con_road_010");
    EXPECT_TRUE(road._rewardTMPs[1]->ActiveSelf());
    // Name and amount are compared as one text, so a wrong reward shows here as well as a wrong
    // number.
    EXPECT_EQ(road._rewardTMPs[1]->GetText(), "정밀의 보따리 X 1");
}

TEST_F(HudTest, AStrikersButtonShowsHisSpecialWhoeverIsPlayed) {
    UseTeam({"CH_noa_01", "CH_shion_01"}, 5, PlayType::Striker);
    Begin();
    SkillButtonController& buttons = *Hud().SkillButtonController;
    // Uses a copy of Skill7's button for the striker. It is entered under Skill100 first, then the
    // second hero's data are added, and after Initialize it has to be shown.
    SkillButton& button = Instantiate(ButtonOf(Skill7), &buttons.GetObject());
    buttons.SkillButtonDic.Set(Skill100, &button);
    buttons.AddStrikerSkillButtonData(Skill100, Hero(1));
    buttons.Initialize();
    EXPECT_TRUE(button.ActiveSelf());

    // The striker is off the field, with full DP and his Skill4 ready. The button has to follow
    // these although another hero is played.
    Hero(1).SetActiveInBattle(false);
    Hero(1).DpChange(Hero(1).MaxDp());
    Hero(1).GetSkillData(Skill4)->CoolTimeClear();
    EXPECT_TRUE(button._active->ActiveSelf());
    Battle().ActiveStrikerSkill(1);
    EXPECT_TRUE(WaitFor([&] { return button._deactive->ActiveSelf(); }, 5)) << "it cools down";
    // The played hero has a Skill4 of his own, whose button must not take over the striker's
    // cooldown.
    EXPECT_FALSE(ButtonOf(Skill4)._deactive->ActiveSelf());
}

TEST_F(HudTest, AButtonThatIsHeldSinceTheLastSkillHoldsItsOwn) {
    UseTeam({"CH_zudur_02"}, 20);
    Begin();
    Hero(0).SetDPByRate(100);
    Touch(ButtonOf(Skill3));
    // This press comes while Skill3 still runs and stays down. Skill2 must start from it once
    // Skill3 is over and must know that it is held.
    Hold(ButtonOf(Skill2));
    ASSERT_EQ(Hero(0).CurrentActiveSkill(), Skill3);
    ASSERT_TRUE(WaitFor([] { return Hero(0).CurrentActiveSkill() == Skill2; }, 1));
    // This wait is meant to run out: the skill goes on for as long as the finger is down, and ends
    // within a second of the lift below.
    EXPECT_FALSE(WaitFor([] { return !Hero(0).IsSkillActive(); }, 1));
    Lift();
    EXPECT_TRUE(WaitFor([] { return !Hero(0).IsSkillActive(); }, 1));
}

TEST_F(HudTest, HoldingAHerosBoxAimsHimAndLettingGoSwapsHimIn) {
    Begin();
    EXPECT_FALSE(BoxOf(3).ActiveSelf());
    // The hold alone slows the time to less than a tenth; the swap waits for the lift of this same
    // finger.
    Hold(BoxOf(1));
    EXPECT_LT(Clock::TimeScale(), 0.1f);
    Touch(BoxOf(0), 1);
    EXPECT_TRUE(Battle().ActiveTimeScaleEvent()) << "another finger on another box doesn't end the aim";
    Lift();
    // Whatever shows who is played has to agree after the swap: the large box, the skill buttons
    // and the arrow on his small box. The dim on that box then has to go by itself.
    EXPECT_EQ(Boxes().PlayerBoxSelect().AiModule(), &Hero(1));
    EXPECT_EQ(ButtonOf(Skill1).AIModule(), &Hero(1));
    EXPECT_TRUE(BoxOf(1)._swapActiveArrow->ActiveSelf());
    EXPECT_FALSE(BoxOf(0)._swapActiveArrow->ActiveSelf());
    EXPECT_TRUE(BoxOf(1)._coolTimeDim->ActiveSelf());
    EXPECT_TRUE(WaitFor([] { return !BoxOf(1)._coolTimeDim->ActiveSelf(); }, 5));

    Wound(Hero(1), 0.25f);
    EXPECT_NEAR(BoxOf(1)._hitPoint->Value(), 0.75f, 0.01f);
    EXPECT_NEAR(Boxes().PlayerBoxSelect()._hitPoint->Value(), 0.75f, 0.01f);
    Kill(Hero(2));
    EXPECT_TRUE(BoxOf(2)._deathDim->ActiveSelf());
    // A dead hero can't come in, so holding his box must not slow the time either.
    Hold(BoxOf(2));
    EXPECT_FALSE(Battle().ActiveTimeScaleEvent());
}

// Otherwise the story goes on in slow motion, and the hero bursts into it.
TEST_F(HudTest, AStoryEndsTheAimOfAnEntrance) {
    // Begin would open the empty field, but this needs a stage with a story, so the stage and the
    // controls are set here before its scene opens.
    State().EnterStageTid = "stage_main_01_03";
    GameManager::Instance()->Controller.SetValue(ControllerType::Mobile);
    ASSERT_TRUE(Open("r_stage_main_01_03"));
    ASSERT_TRUE(WaitFor([] { return Battle().CanUseController(); }));
    Pass(1);
    Hold(BoxOf(1));
    ASSERT_TRUE(Battle().ActiveTimeScaleEvent());
    // Jumps to the story while the finger is still down. Taking the controls away has to cancel
    // the aim, and the lift that follows must not count as an order to swap: the first hero is
    // still selected afterwards.
    Script().ForceChangeTask("stage_main_01_03_group_story");
    ASSERT_TRUE(WaitFor([] { return !Battle().CanUseController(); }, 5));
    EXPECT_FALSE(Battle().ActiveTimeScaleEvent());
    Lift();
    ASSERT_TRUE(WaitFor([] { return Battle().CanUseController(); }, 60));
    EXPECT_EQ(Battle().SelectModule(), &Hero(0));
}

TEST_F(HudTest, ABoxThatShowsAnotherHeroForgetsTheFormerOne) {
    Begin();
    // The box now belongs to the third hero. If it still listened to the second one, his death
    // would dim it and empty its bar.
    BoxOf(1).ImportPlayer(Hero(2));
    Kill(Hero(1));
    EXPECT_FALSE(BoxOf(1)._deathDim->ActiveSelf());
    EXPECT_EQ(BoxOf(1)._hitPoint->Value(), 1);
    // Level 150 reads "99", which is the highest number that the box shows.
    Hero(2).SetLevel(150);
    EXPECT_EQ(Reads(BoxOf(1), "characterLevel"), "99");
}

TEST_F(HudTest, TheTimeStopLightsUpWhenItIsEarnedAndMakesSkillsFree) {
    Begin();
    const Object& button = *Hud().GetObject().FindDescendant("theWorldButton");
    const Object& light = *button.FindDescendant("gage");
    // Nothing has been earned yet, so this touch must neither light the button nor stop the time.
    Touch(*button.Get<RectTransform>());
    EXPECT_FALSE(light.ActiveSelf() || Battle().ActiveTheWorldEvent());
    Battle().TheWorldPointChange(1e6f);
    EXPECT_TRUE(light.ActiveSelf());
    Touch(*button.Get<RectTransform>());
    ASSERT_TRUE(Battle().ActiveTheWorldEvent());
    // The swap falls within the stop, so the newcomer has to get the free skills at once, though
    // the stop began without him. Later his DP are taken away to show that the cost counts again.
    Battle().SelectCharacterSwap(1, true);
    EXPECT_EQ(Reads(ButtonOf(Skill2), "displayDp"), "0");
    ASSERT_TRUE(WaitFor([] { return !Battle().ActiveTheWorldEvent(); }));
    EXPECT_FALSE(light.ActiveSelf());
    Hero(1).DpChange(-1000);
    EXPECT_TRUE(ButtonOf(Skill2)._mpDim1->ActiveSelf()) << "a hero who came in meanwhile pays again, too";
}

TEST_F(HudTest, TheButtonsAtTheTopSwitchAutomaticPlayCallTheTeamAndPause) {
    Begin();
    Touch(*Hud().AutoButtonController);
    EXPECT_EQ(Hero(0).GetAiState(), AiState::Automatic);
    EXPECT_FALSE(Hud().FollowButtonController->ActiveSelf()) << "the others wait off the field";
    // The button is hidden as long as FollowMode is among the ignored skills. Init has to run
    // again for the change to show.
    Battle().RemoveIgnoreSkill(FollowMode);
    Hud().FollowButtonController->Init();
    // The same button leads there and back, so the second tap has to restore the normal order.
    for (const auto order : {CharacterControllerType::ForceFollow, CharacterControllerType::Normal}) {
        ASSERT_TRUE(Tap("FollowButtonController"));
        EXPECT_EQ(Battle().CharacterControllerState(), order);
    }
    Battle().SetCombatCanvasGroupAlpha(0, false);
    EXPECT_FALSE(Tap("AutoButtonController")) << "nobody presses what he doesn't see";
    Battle().SetCombatCanvasGroupAlpha(1, false);
    // At the end of a stage the button can still be tapped, as the assertion shows, but the pause
    // has to be refused.
    State().IsEndStage = true;
    ASSERT_TRUE(Tap("OnClickPause"));
    EXPECT_FALSE(Battle().IsPause());
    State().IsEndStage = false;
    ASSERT_TRUE(Tap("OnClickPause"));
    EXPECT_TRUE(Battle().IsPause());
}

TEST_F(HudTest, ABosssSecondBarTrailsABurstOfDamage) {
    Begin();
    AIModule& boss = StandingMonster("MN_jangseunggwi_01", {20, 0, 0}, 150);
    // The box belongs to another monster first. The second call has to hand it over, with a full
    // bar, so that only the new boss's losses count.
    Boxes().SetBossBox(StandingMonster("MN_haetae_01", {-20, 0, 0}));
    Boxes().SetBossBox(boss);
    const auto& box = *Boxes().GetInChildren<PlayerBoxBoss>();
    EXPECT_EQ(box._bossHPBackground->Value(), 1);
    // The front bar drops to 0.5 at once. The second one still stands at 0.9, where the first blow
    // left it, after 0.3 seconds; at 0.8 it is about half way down, near 0.7, and by 1.8 both have
    // met.
    Wound(boss, 0.1f);
    Wound(boss, 0.4f);
    Pass(0.3f);
    EXPECT_NEAR(box._bossHPPoint->Value(), 0.5f, 0.01f);
    EXPECT_NEAR(box._bossHPBackground->Value(), 0.9f, 0.01f);
    Pass(0.5f);
    EXPECT_NEAR(box._bossHPBackground->Value(), 0.7f, 0.06f);
    Pass(1);
    EXPECT_EQ(box._bossHPBackground->Value(), box._bossHPPoint->Value());
    Boxes().CloseBossBox();
    EXPECT_FALSE(box.ActiveSelf());
    // Closing hides the box but doesn't forget the boss.
    EXPECT_EQ(Boxes().CurrentBossAIModule(), &boss);

    Boxes().SetBossBox(boss);
    Kill(boss);
    EXPECT_TRUE(WaitFor([&] { return !box.ActiveSelf(); }, 6)) << "the battle may go on without him";
}

TEST_F(HudTest, ABossShowsTheAttributeThatHeFightsWith) {
    Begin();
    for (const auto& [stage, icon] :
         {std::pair("stage_main_02_04", "UI_type_blue_big"), {"con_elemental_red_lv1", "UI_type_red_big"}}) {
        // The monster is the same in both rounds, so the icon has to come from the stage. Its id
        // must therefore be set before the monster and the box are.
        State().EnterStageTid = stage;
        Boxes().SetBossBox(StandingMonster("MN_haetae_01", {20, 0, 0}));
        const Object& box = Boxes().GetInChildren<PlayerBoxBoss>()->GetObject();
        EXPECT_EQ(box.Find("elementIcon")->Get<ExImage>()->LocalizeId(), icon);
    }
}

TEST_F(HudTest, AMonstersBarShowsForThreeSecondsAfterItsLastLoss) {
    Begin();
    AIModule& goblin = StandingMonster("MN_kkaebi_01", {20, 0, 0});
    DisplayUI& bar = *goblin.DisplayUi();
    EXPECT_FALSE(bar.ActiveInHierarchy());
    // The second blow falls 2.8 seconds after the first and starts the three seconds anew, so the
    // bar still shows at 5.6. It is gone another 0.4 later, 3.2 after the last loss.
    for (int blow = 0; blow < 2; ++blow) {
        Wound(goblin, 0.2f);
        Pass(2.8f);
        EXPECT_TRUE(bar.ActiveInHierarchy());
    }
    EXPECT_NEAR(bar._hitpoint->GetTransform().LocalScale().x, 0.6f, 0.01f);
    Pass(0.4f);
    Wound(goblin, -0.1f);
    EXPECT_FALSE(bar.ActiveInHierarchy()) << "healing doesn't show it";
    Wound(goblin, 0.1f);
    GameManager::Instance()->SetUseHpBar(false);
    Frames(1);
    EXPECT_FALSE(bar.ActiveInHierarchy()) << "also one that was showing";
    Wound(goblin, 0.1f);
    EXPECT_FALSE(bar.ActiveInHierarchy());

    const std::size_t listeners = goblin.OnAddBuffEvent.Count();
    // Setting the bar up again for the same unit must not add listeners, or one buff would be
    // handled twice.
    bar.Init(goblin, 1);
    EXPECT_EQ(goblin.OnAddBuffEvent.Count(), listeners) << "each life has one sign over its head";
}

// In a pause, too, and in every stage: few of them have a map object.
TEST_F(HudTest, TheShadowOptionActsInTheRunningBattle) {
    Begin();
    // Sets the option and counts the renderers on the hero and below him that cast a shadow. Just
    // the difference matters, as some may not cast one in either case.
    const auto casting = [](bool use) {
        GameManager::Instance()->SetUseShadow(use);
        return std::ranges::count(Hero(0).GetObject().GetAllInChildren<Renderer>(), true,
                                  &Renderer::castsShadow);
    };
    const auto without = casting(false);
    EXPECT_GT(casting(true), without);
}

TEST_F(HudTest, BuffsComeAndGoAsIconsAndAsASignOverTheHead) {
    Begin();
    const auto icons = [] { return Boxes().PlayerBoxSelect().GetObject().GetAllInChildren<BuffUI>(false); };
    Hero(0).AllRemoveBuff();
    Frames(1);
    // Counted after his buffs are removed and a frame has passed. What follows is compared with
    // this number, so icons that remain do no harm.
    const std::size_t before = icons().size();
    const auto stacking = [](Buff_TableData& row) { row.reiteration_count = 3; };
    Afflict(Hero(0), "debuff_bleed_01", stacking);
    ASSERT_EQ(icons().size(), before + 1);
    const BuffUI& icon = *icons().back();
    EXPECT_TRUE(icon._deBuffObj->ActiveSelf());
    EXPECT_EQ(Reads(icon, "count"), "(not to be seen)");
    // Up to three stacks are allowed, so the second one adds to the icon that is there and makes
    // it read 2. With a single stack the number is hidden.
    Afflict(Hero(0), "debuff_bleed_01", stacking);
    Pass(0.2f);
    EXPECT_EQ(Reads(icon, "count"), "2");
    Hero(0).EndBuff("debuff_bleed_01");
    // The icon goes in the frames after the buff has ended, not within the call.
    Frames(2);
    EXPECT_EQ(icons().size(), before);

    // A sign's pictures go by the buff's id and its stacks.
    AIModule& goblin = StandingMonster("MN_kkaebi_01", {20, 0, 0});
    const SpriteRenderer& sign = *goblin.DisplayUi()->_customBuffSpriteIcon;
    const auto marking = [](Buff_TableData& row) {
        row.tid = "IMG_loading";
        row.buff_icon_haed = true;
        row.reiteration_count = 2;
    };
    Afflict(goblin, "debuff_bleed_01", marking);
    const auto first = sign.sprite;
    Afflict(goblin, "debuff_bleed_01", marking);
    // Both stacks need a picture, and the second has to replace the first one's.
    EXPECT_TRUE(sign.ActiveInHierarchy() && first && sign.sprite != first);
    goblin.EndBuff("IMG_loading");
    Frames(2);
    EXPECT_FALSE(sign.ActiveInHierarchy());
}

TEST_F(HudTest, AHerosGaugeIsMadeOnceAndClosedWhenAnotherIsSelected) {
    Begin();
    // A hero who has no gauge gets null. Others' gauges are kept, so asking again has to return
    // the very same object.
    EXPECT_EQ(Boxes().GetCustomUI("CH_nobody_01"), nullptr);
    CharacterCustomUIBase& bar = *Boxes().GetCustomUI("CH_nano_01");
    EXPECT_EQ(Boxes().GetCustomUI("CH_nano_01"), &bar);
    bar.Init();
    bar.SetMaxValue(5);
    bar.SetValue(4);
    EXPECT_FALSE(bar._maxStackObj->ActiveSelf());
    // 4 of 5 isn't full yet. Adding 3 goes beyond the maximum, which must light the mark just as
    // reaching it would.
    bar.AddValue(3);
    EXPECT_TRUE(bar._maxStackObj->ActiveSelf());
    Battle().SelectCharacterSwap(1, true);
    EXPECT_FALSE(bar.ActiveSelf());

    // A cast to a reference throws when the gauge is of another type, so a wrong one ends the test
    // here.
    auto& stacks = dynamic_cast<SummerZazizCustomUI&>(*Boxes().GetCustomUI("CH_zaziz_02"));
    stacks.SetMaxValue(6);
    // One effect glows for each three stacks that are full: none at 2, one at 3 and still one at
    // 5, two at 6.
    for (const auto& [value, glows] : {std::pair{2.0f, 0}, {3.0f, 1}, {5.0f, 1}, {6.0f, 2}}) {
        stacks.SetValue(value);
        EXPECT_EQ(std::ranges::count_if(stacks._activeStackUseEffect,
                                        [](Object* one) { return one->ActiveSelf(); }),
                  glows);
    }
    // A smaller maximum has to put away the surplus: four of the six stacks stay.
    stacks.SetMaxValue(4);
    EXPECT_EQ(stacks.GetObject().GetAllInChildren<CharacterCustomStackObject>(false).size(), 4u);
}

TEST_F(HudTest, TheMapMarksAMonsterWhileAnyHeroHasItInMind) {
    Begin();
    auto& map = *Hud().GetInChildren<MiniMapSystem>();
    AIModule& goblin = StandingMonster("MN_kkaebi_01", {20, 0, 4});
    // Lets a frame pass before it reads the places, so that the map can follow the last change,
    // and finds the marks by the beginning of their names.
    const auto marks = [&] {
        Frames(1);
        std::vector<glm::vec2> places;
        for (const RectTransform* rect : map.GetObject().GetAllInChildren<RectTransform>(false))
            if (rect->Name().starts_with("monsterIcon")) places.push_back(rect->AnchoredPosition());
        return places;
    };
    // As if two heroes had noticed the goblin and one forgot it. The map has to count them: there
    // is a single mark, and it goes only with the second removal.
    map.AddMonster(goblin);
    map.AddMonster(goblin);
    map.RemoveMonster(goblin);
    for (int i = 0; i < 2; ++i) ASSERT_TRUE(Tap("ScaleUp"));
    EXPECT_EQ(Reads(map, "displayScale"), "x 1.5");
    ASSERT_EQ(marks().size(), 1u);
    // The map is turned by a quarter: the world's z runs along its x, and the world's x against
    // its y. With the goblin at (20, 0, 4) that makes 4 and -20, each times the scale of 1.5 and
    // the map's own factor.
    EXPECT_NEAR(marks()[0].x, 4 * 1.5f * map._uiMoveScale, 1);
    EXPECT_NEAR(marks()[0].y, -20 * 1.5f * map._uiMoveScale, 1);
    map.RemoveMonster(goblin);
    EXPECT_THAT(marks(), testing::IsEmpty());
}

TEST_F(HudTest, ToastsFollowEachOtherAlsoAfterTheHudWasHidden) {
    Begin();
    UICombatToast& toast = *Hud().UICombatToast;
    // They come all at once, so each has to wait for the one before.
    for (const char* text : {"one", "two", "three", "four"}) toast.ToastMessage(text, 0);
    // The first still stands at 2.2 seconds and the second has taken over by 3. Ending that one
    // early must bring the third within half a second.
    Pass(2.2f);
    EXPECT_EQ(Reads(toast, "tmp"), "one");
    Pass(0.8f);
    EXPECT_EQ(Reads(toast, "tmp"), "two");
    toast.ForceEndEvent();
    Pass(0.5f);
    EXPECT_EQ(Reads(toast, "tmp"), "three");
    // Hiding the hud interrupts the message that is on show. The queue must not get stuck by that,
    // so the last one follows once the hud is back.
    Battle().CombatControllerUISwitch(false);
    Battle().CombatControllerUISwitch(true);
    Pass(1);
    EXPECT_EQ(Reads(toast, "tmp"), "four");
    Pass(2);
    EXPECT_EQ(Reads(toast, "tmp"), "(not to be seen)");
}

TEST_F(HudTest, AMessageThatComesWhileTheTimeStandsStillIsSeenAtOnce) {
    Begin();
    Battle().TheWorldPointChange(9999);
    Battle().TheWorldEvent();
    // The stop is well under way before the message comes. Its fade has to be complete 0.4 seconds
    // later, so it can't depend on the time that stands still.
    Pass(1);
    Hud().UICombatToast->Init("str_ec_kill_boss_01", 0);
    Pass(0.4f);
    EXPECT_EQ(Hud().UICombatToast->_rect->GetObject().Get<CanvasGroup>()->alpha, 1);
}

TEST_F(HudTest, TheTaskListCountsKillsAndTheClockEndsTheStage) {
    ASSERT_TRUE(Enter("stage_main_01_01"));
    // Automatic play brings the team to the first monsters and is switched off once two are there.
    // Then they and the hero are held, so that the one kill that counts is the test's own.
    Hud().AutoButtonController->AutoButtonClick();
    ASSERT_TRUE(WaitFor([] { return LiveMonsters().size() >= 2; }, 60));
    Hud().AutoButtonController->AutoButtonClick();
    for (AIModule* monster : LiveMonsters()) CombatControllerBase::HoldUnit(*monster);
    CombatControllerBase::HoldUnit(Hero(0));
    const int goal = Script().Tasks().front().goal;
    Kill(*LiveMonsters().front());
    ASSERT_TRUE(WaitFor([] { return Script().Tasks().front().count == 1; }, 5));
    EXPECT_EQ(Reads(*Hud().UIEventController, "countText"), fmt::format("( 1 / {} )", goal));

    const Text& clock = *Hud().GetInChildren<MapInfoUI>()->_timeTmp;
    // The table has milliseconds, the battle seconds.
    EXPECT_LT(Battle().RemainTime() * 1000, State().GetCurrentStageData()->limit_time);
    Battle().Pause(true);
    const float left = Battle().RemainTime();
    Pass(1);
    EXPECT_EQ(Battle().RemainTime(), left);
    Battle().Pause(false);
    // Skips ahead in frames of a whole second until eight are left: with 180 to go, 172 frames. By
    // then the clock has to be red.
    Frames(SaturatingCast(left) - 8, 1);
    EXPECT_EQ(clock.GetText(), "00:08");
    EXPECT_EQ(clock.colour, glm::vec4(1, 0, 0, 1));
    // Nobody wins or dies any more, so the stage must end by its clock, which is a result apart
    // from a defeat.
    EXPECT_EQ(PlayToTheEnd(20), ResultType::TimeOut);
    EXPECT_FALSE(Hud().UIEventController->ActiveSelf());
}

TEST_F(HudTest, OfTheTwoTasksOfABosssFloorTheOneThatIsDoneIsTicked) {
    Begin();
    UIEventController& tasks = *Hud().UIEventController;
    // Has one entry for each line on show, so its length also tells how many tasks the player
    // sees.
    const auto ticks = [&] {
        std::vector<bool> shown;
        for (const auto* line : tasks.GetObject().GetAllInChildren<UIEventControllerInfo>(false))
            shown.push_back(line->_completeIconImage->ActiveSelf());
        return shown;
    };
    for (const int task : {0, 1}) {
        tasks.RefreshText(task, "Win");
        tasks.RefreshCount(task, 2);
    }
    tasks.AddCount(0, 2);
    EXPECT_THAT(ticks(), testing::ElementsAre(true, false));
    // With one line closed, a single task is left. Setting its goal again starts the count over,
    // so the two that follow complete it a second time.
    tasks.CloseText(1);
    tasks.RefreshCount(0, 2);
    tasks.AddCount(0, 2);
    EXPECT_THAT(ticks(), testing::ElementsAre(false)) << "a single task makes way for the next";
}

TEST_F(HudTest, DevelopersJumpAboutInTheScript) {
    State().UseCheat = true;
    ASSERT_TRUE(Enter("stage_main_01_01"));
    Dropdown& groups = *Hud().UIEventControllerCheat->_dropdown;
    // The fifth option is chosen below, so the list must have at least five.
    ASSERT_GT(groups.Options().size(), 4u);
    groups.SetValue(4);
    // Tries again until the button can be tapped, since it needn't be within reach in the first
    // frames.
    ASSERT_TRUE(WaitFor([] { return Tap("OnCilckForceChangeTask"); }));
    EXPECT_EQ(Script().TaskGroup(), groups.Options()[4]);
    ASSERT_TRUE(Tap("OnClickAllClear"));
    // Clearing the tasks has to lead to the regular end of the stage, result included.
    EXPECT_EQ(PlayToTheEnd(20), ResultType::Victory);
}

}  // namespace
