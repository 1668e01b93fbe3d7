/*
 * Plays short battles through keys, mouse, touch and pad and checks what the heroes, the clock,
 * the camera and the light do. A test first chooses its team and then calls `Begin`, which opens
 * the scene; from there `Frames`, `Pass` and `WaitFor` let the game run. `Hero(i)` is the hero at
 * a place in the team and `Selected()` the place of the one who is played. Many tests fill the
 * gauges and clear the cooldowns first, so that a skill fails to start only for the reason under
 * test.
 */
#include "combat/battle/hud/AutoButtonController.h"
#include "combat/battle/script/UIBossScene.h"
#include "combat/heroes/daduvor/DaduvorActiveA.h"
#include "combat/heroes/shion/ShionUnit.h"
#include "combat/skills/SkillData.h"
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "core/input/InputManager.h"
#include "core/input/Joystick.h"
#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Drawing.h"
#include "engine/render/Renderer.h"
#include "engine/render/VirtualCamera.h"
#include "engine/ui/RectTransform.h"
#include "server/Player.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/stats/RuntimeStat.h"
#include "support/game/StageTest.h"

#include <glm/geometric.hpp>

namespace {

// A team on an empty field, played with the keyboard.
class BattleControlTest : public StageTest {
protected:
    // The mode is stored before the scene opens, and always, so that no test begins with the mode
    // that another one left behind.
    void Begin(int storedAutoMode = ToInt(AutoControllState::AutoOff)) {
        QNPlayerPrefs::SetInt("Auto", storedAutoMode);
        GameManager::Instance()->Controller.SetValue(ControllerType::Keyboard);
        ASSERT_TRUE(Open("CombatScene"));
    }
    // The frame lets the game see the change; the key stays down until a second call with false.
    // The tests use J, K and L for the first three skills, T for automatic play, R for the time
    // stop and the number keys for swaps.
    static void Hold(KeyCode key, bool down = true) {
        InputEvents::Key(key, down);
        Frames(1);
    }
    static int Selected() { return Battle().SelectModule()->Index(); }
    // 1 is the normal light. While a skill or a swap is aimed, the tests expect less than 0.1.
    static float Brightness() { return Drawing::Current().globals.Float("GlobalDim"); }
};

// Begins with automatic play on, so that the key D has something to take over from.
TEST_F(BattleControlTest, SteeringTakesOverFromAutomaticPlayAndTheCameraFollows) {
    Begin(77);
    EXPECT_TRUE(Battle().AutoButtonController()->IsOn()) << "an unknown mode counts as none stored";
    Hold(KeyCode::D);
    Pass(1.5f);
    Hold(KeyCode::D, false);
    // Steering also has to store the new mode, not only to change it for this battle.
    EXPECT_EQ(QNPlayerPrefs::GetInt("Auto"), ToInt(AutoControllState::AutoOff));
    EXPECT_GT(Hero(0).Position().x, 3);
    EXPECT_NEAR(Hero(0).Position().z, 0, 0.3f);
    // The camera gets time to catch up with the hero, who stands still by now, before his place on
    // the screen is measured; (0.5, 0.5) is the middle.
    Pass(1.5f);
    const glm::vec3 seen = Battle().MainCamera()->WorldToViewport(Hero(0).Position());
    EXPECT_NEAR(seen.x, 0.5f, 0.02f);
    EXPECT_NEAR(seen.y, 0.5f, 0.1f);

    PressKey(KeyCode::T);
    EXPECT_EQ(Hero(0).GetAiState(), AiState::Automatic);
    // A key that is pressed and let go within the pause must not count as steering once the battle
    // goes on.
    Battle().Pause(true);
    PressKey(KeyCode::D);
    Battle().Pause(false);
    EXPECT_EQ(Hero(0).GetAiState(), AiState::Automatic) << "the arrows have led through the pause";
}

TEST_F(BattleControlTest, ASkillThatIsPressedWhileTheHeroStaggersStartsWhenHeCanAct) {
    Begin();
    // Holds the hero in a state in which he can't act, until it is set to false again.
    Hero(0).ForceCC = true;
    PressKey(KeyCode::J);
    Pass(0.2f);
    EXPECT_FALSE(Hero(0).IsSkillActive());
    // The press is only 0.2 seconds old here, so it is still expected to count.
    Hero(0).ForceCC = false;
    EXPECT_TRUE(WaitFor([] { return Hero(0).IsSkillPlay(); }, 0.3f));

    // Too long ago to be meant any more, also while the time stands still for all others.
    for (const bool stopsTime : {false, true}) {
        // Lets the skill from before come to its end, so that `IsSkillPlay` can only mean a new
        // one.
        Pass(3);
        Battle().TheWorldPointChange(9999);
        if (stopsTime) Battle().TheWorldEvent();
        // Without a time stop this is true at once. With one it waits until the hero's own time
        // runs faster, because a full gauge slows him at first.
        ASSERT_TRUE(WaitFor([&] { return !stopsTime || Hero(0).UnitTimeScale() > 1; }, 3));
        Hero(0).ForceCC = true;
        PressKey(KeyCode::J);
        // Two seconds in place of the 0.2 above: the press has to be forgotten by now.
        Pass(2);
        Hero(0).ForceCC = false;
        EXPECT_FALSE(WaitFor([] { return Hero(0).IsSkillPlay(); }, 0.5f)) << stopsTime;
    }

    Pass(3);
    Hero(0).ForceCC = true;
    PressKey(KeyCode::J);
    // The story takes the controls away and stops the time between the press and the moment when
    // the hero can act again.
    Battle().SetUseController(ControllType::EventController);
    Battle().TimeStopStart("story");
    Pass(2);
    Hero(0).ForceCC = false;
    Battle().TimeStopEnd("story");
    Battle().SetUseController(ControllType::CanUse);
    EXPECT_FALSE(WaitFor([] { return Hero(0).IsSkillPlay(); }, 0.5f)) << "a story has come between";
}

// A press during a skill is remembered and starts its own skill when the first one lets it. The
// second half does the same with a time stop in between.
TEST_F(BattleControlTest, ASkillThatIsPressedAtTheEndOfAnotherFollowsIt) {
    using enum CharacterState;
    Begin();
    PressKey(KeyCode::K);
    ASSERT_EQ(Hero(0).CurrentActiveSkill(), Skill2);
    Pass(0.2f);
    PressKey(KeyCode::L);
    // The second press must not break off the skill that is running.
    EXPECT_EQ(Hero(0).CurrentActiveSkill(), Skill2);
    EXPECT_TRUE(WaitFor([] { return Hero(0).CurrentActiveSkill() == Skill3; }, 0.8f));
    EXPECT_TRUE(WaitFor([] { return !Hero(0).IsSkillActive(); }, 5));
    EXPECT_FALSE(WaitFor([] { return Hero(0).IsSkillActive(); }, 1)) << "it follows once";

    // Gives the skills time to cool down before the gauges are filled for the second half.
    Pass(10);
    Hero(0).SetDPByRate(100);
    Battle().TheWorldPointChange(9999);
    PressKey(KeyCode::K);
    ASSERT_EQ(Hero(0).CurrentActiveSkill(), Skill2);
    Pass(0.2f);
    PressKey(KeyCode::R);
    PressKey(KeyCode::L);
    // The wait is longer than the 0.8 seconds above, as the hero is slowed for a while after R.
    EXPECT_TRUE(WaitFor([] { return Hero(0).CurrentActiveSkill() == Skill3; }, 2))
        << "a time stop first slows the hero, too";
}

// A remembered press must be dropped when the player dodges or turns on automatic play before its
// skill begins.
TEST_F(BattleControlTest, ASkillDoesNotFollowWhenThePlayerHasTurnedToSomethingElse) {
    using enum CharacterState;
    Begin();
    PressKey(KeyCode::K);
    Pass(0.1f);
    // This is the press that is remembered, and that the dash then has to wipe out.
    PressKey(KeyCode::J);
    // Waits until the running skill may be broken off, so that the dash starts at once and not
    // later.
    ASSERT_TRUE(WaitFor([] { return Hero(0).GetSkillCancelState() != SkillCancelState::None; }, 2));
    PressKey(Battle().GetStateToKeycode(Dash));
    ASSERT_EQ(Hero(0).CurrentActiveSkill(), Dash);
    ASSERT_TRUE(WaitFor([] { return !Hero(0).IsSkillActive(); }, 1));
    EXPECT_FALSE(WaitFor([] { return Hero(0).IsSkillActive(); }, 1)) << "he dodges and stays away";

    PressKey(KeyCode::L);
    Pass(0.1f);
    PressKey(KeyCode::J);
    PressKey(KeyCode::T);
    Pass(2);
    // If the remembered J were still carried out, it would count as the player's own play and
    // could switch automatic play off again.
    EXPECT_TRUE(Battle().AutoButtonController()->IsOn());
}

// Presses the attack key at the moment when the animation already goes back to idle, after one
// blow and after two.
TEST_F(BattleControlTest, ABlowThatBeginsWhileAnotherFadesOutIsOneOfItsOwn) {
    Begin();
    const SkillData& blow = *Hero(0).GetSkillData(CharacterState::Skill1);
    // The animator names the state that it is blending into, so this is true only during the fade.
    const auto fadesOut = [] { return Hero(0).GetAnimator()->NextState().name == "Idle"; };
    for (const int blowsBefore : {1, 2}) {
        for (int i = 0; i < blowsBefore; ++i) {
            PressKey(KeyCode::J);
            Pass(0.3f);
        }
        ASSERT_TRUE(WaitFor(fadesOut, 2));
        const int uses = blow.UseCount();
        ASSERT_TRUE(WaitFor(
            [&] {
                // Presses in each round until the use count goes up, since the exact frame in
                // which the next blow is accepted isn't known here.
                PressKey(KeyCode::J);
                return blow.UseCount() > uses;
            },
            0.2f));
        // After 0.2 seconds the old blow has had time to end. Its end must not stop the new one,
        // which the use count alone would not show.
        Pass(0.2f);
        EXPECT_TRUE(Hero(0).IsSkillPlay()) << "he strikes, and doesn't only look so, after " << blowsBefore;
        Pass(3);
    }
}

// Being unable to act holds back skills, but not the two orders that concern the whole battle.
TEST_F(BattleControlTest, WhoeverReelsCanStillTurnToAutomaticPlayAndStopTheTime) {
    Begin();
    Battle().TheWorldPointChange(9999);
    Hero(0).ForceCC = true;
    PressKey(KeyCode::R);
    EXPECT_TRUE(Battle().ActiveTheWorldEvent());
    PressKey(KeyCode::T);
    EXPECT_TRUE(Battle().AutoButtonController()->IsOn());
}

// What a button stands for can change while a skill runs. K is pressed for `Skill2`, which becomes
// `Skill7` before the hero is free, and the new one is expected to start.
TEST_F(BattleControlTest, ASkillThatChangesBeforeItFollowsIsTheOneThatItsButtonShows) {
    using enum CharacterState;
    UseTeam({"CH_zazu_01"}, 20);
    Begin();
    Hero(0).SetDPByRate(100);
    Hero(0).GetSkillData(Skill4)->CoolTimeClear();
    PressKey(Battle().GetStateToKeycode(Skill4));
    ASSERT_EQ(Hero(0).CurrentActiveSkill(), Skill4);
    // `SelectSkillState` tells what the button would start now. K is pressed as long as that is
    // still `Skill2`; after the change the loop only lets frames pass, so the last press was made
    // for the old skill.
    while (Hero(0).CurrentActiveSkill() == Skill4)
        Hero(0).SelectSkillState(Skill2) == Skill2 ? PressKey(KeyCode::K) : Frames(1);
    EXPECT_EQ(Hero(0).CurrentActiveSkill(), Skill7);
}

// L takes effect at once, even while another skill runs. It must not also be remembered and
// carried out a second time afterwards.
TEST_F(BattleControlTest, ASkillThatNeedsNoCastStrikesOnceAPress) {
    using enum CharacterState;
    UseTeam({"CH_shion_01"}, 20);
    Begin();
    // The cast to a reference throws if the hero is of another class, so the test can't go on with
    // a wrong unit.
    auto& shion = dynamic_cast<ShionUnit&>(Hero(0));
    AIModule& goblin = BringMonster("MN_kkaebi_01", {2, 0, 0}, 60);
    // The goblin is held, so that it doesn't disturb the counting.
    CombatControllerBase::HoldUnit(goblin);
    shion.SetDPByRate(100);
    PressKey(KeyCode::K);
    ASSERT_EQ(shion.CurrentActiveSkill(), Skill2);
    shion.AddThreadObject(goblin, 1);
    PressKey(KeyCode::L);
    // The thread is used up although `Skill2` is still running.
    EXPECT_EQ(shion.ThreadStacksOn(goblin), 0);
    // A new thread shows a second strike: if the press were carried out again after `Skill2`, this
    // one would be gone, too.
    shion.AddThreadObject(goblin, 1);
    ASSERT_TRUE(WaitFor([&] { return !shion.IsSkillActive(); }, 5));
    Pass(0.2f);
    EXPECT_GT(shion.ThreadStacksOn(goblin), 0) << "those that came later are left";
}

// Goes through six control schemes on two platforms. The stick is shown for `Mobile` everywhere,
// for `Keyboard` and `XBoxPad` only on a phone, and for the three schemes with a mouse never.
TEST_F(BattleControlTest, TheStickIsOnTheScreenOfWhoeverWalksWithIt) {
    using enum ControllerType;
    Begin();
    // The desktop comes last, so the loop ends with that platform set.
    for (const auto platform : {DevicePlatform::Android, DevicePlatform::Desktop}) {
        Device::SetPlatform(platform);
        const bool isPhone = platform == DevicePlatform::Android;
        for (const auto& [scheme, isShown] :
             {std::pair(KeyboardMouse, false), std::pair(Keyboard, isPhone), std::pair(Mouse, false),
              std::pair(Mobile, true), std::pair(MouseNav, false), std::pair(XBoxPad, isPhone)}) {
            GameManager::Instance()->SetControllerType(scheme);
            EXPECT_EQ(Battle().Joystick()->ActiveSelf(), isShown) << NameOf(scheme) << isPhone;
        }
    }
}

// Three clicks, of which only the last may end automatic play: the first falls into a pause, and
// the second hits a button and not the ground.
TEST_F(BattleControlTest, AClickToWalkTakesOverFromAutomaticPlay) {
    Begin(ToInt(AutoControllState::AllAuto));
    GameManager::Instance()->SetControllerType(ControllerType::MouseNav);
    // The button goes down and up without a frame of its own in between; the second that follows
    // gives the hero time to walk.
    const auto click = [](glm::vec2 place) {
        InputEvents::Mouse(place);
        for (const bool down : {true, false}) InputEvents::Key(KeyCode::Mouse1, down);
        Pass(1);
    };
    // A point 3 to the right of the hero, taken while the camera still shows the place from which
    // he starts.
    const glm::vec2 ground = Battle().MainCamera()->WorldToScreen(Hero(0).Position() + glm::vec3(3, 0, 0));
    Battle().Pause(true);
    click(ground);
    Battle().Pause(false);
    click(MiddleOf(Battle().AutoButtonController()->GetObject()));
    EXPECT_EQ(Battle().AutoControllMode(), AutoControllState::AllAuto);
    click(ground);
    EXPECT_EQ(Battle().AutoControllMode(), AutoControllState::AutoOff);
    EXPECT_GT(Hero(0).Position().x, 1) << "a click is enough";
}

// No frame runs between the change and the check. The new scheme has to reach the battle within
// the call, as a pause would not bring it there later.
TEST_F(BattleControlTest, ControlsThatAreChosenInAPauseActAtOnce) {
    Begin();
    GameManager::Instance()->SetControllerType(ControllerType::KeyboardMouse);
    EXPECT_EQ(Battle().ControlleCoupler().SelectControllerState(), ControllerType::KeyboardMouse);
}

// Two goblins stand at the same distance on either side of the hero, so neither the distance nor
// his facing may decide, only the pointer.
TEST_F(BattleControlTest, ThePointerAimsSkillsThatDontTurnTheHero) {
    UseTeam({"CH_zuvuze_01"}, 20);
    Begin();
    GameManager::Instance()->SetControllerType(ControllerType::KeyboardMouse);
    GameManager::Instance()->SetUseAutoTarget(true);
    const std::array goblins{&BringMonster("MN_kkaebi_01", {3, 0, 0}, 60),
                             &BringMonster("MN_kkaebi_01", {-3, 0, 0}, 60)};
    for (AIModule* goblin : goblins) goblin->BuffValue(1, 1, 1);
    // He faces the goblin at x = 3. The first one aimed at is the other, behind his back.
    Hero(0).SetRotation(Euler({0, 90, 0}));
    for (AIModule* aimed : {goblins[1], goblins[0]}) {
        // Each round has to begin with unhurt goblins, or the hit from the first would count in
        // the second.
        for (AIModule* goblin : goblins) goblin->SetMapHp();
        InputEvents::Mouse(Battle().MainCamera()->WorldToScreen(aimed->Position()));
        // The game needs frames to take in the new place of the pointer before the skill asks for
        // it.
        Frames(2);
        Hero(0).SetDPByRate(100);
        Hero(0).SkillButtonInputDown(CharacterState::Skill2);
        Pass(1);
        // Compares two truths: the goblin that was aimed at must be hurt, and the other one must
        // not be.
        for (const AIModule* goblin : goblins)
            EXPECT_EQ(goblin->CurrentHitPoint() < goblin->MaxHitPoint(), goblin == aimed);
    }
}

// The goblin on the left is farther away, 3.5 against 3. Help in aiming that took the nearest
// would hit the wrong one.
TEST_F(BattleControlTest, ZuvuzesBladesGoWhereTheStickPointsAlsoWithHelpInAiming) {
    UseTeam({"CH_zuvuze_01"}, 20);
    Begin();
    GameManager::Instance()->SetUseAutoTarget(true);
    AIModule &near = BringMonster("MN_kkaebi_01", {3, 0, 0}, 60),
             &steered = BringMonster("MN_kkaebi_01", {-3.5f, 0, 0}, 60);
    Hold(KeyCode::A);
    Frames(2);
    Hero(0).SetDPByRate(100);
    Hero(0).SkillButtonInputDown(CharacterState::Skill2);
    // The key is let go only after the skill has begun, so the direction is there when the skill
    // reads it.
    Hold(KeyCode::A, false);
    Pass(1);
    // `HitPointWeight` is the share of health that is left; 1 means unhurt.
    EXPECT_EQ(near.HitPointWeight(), 1);
    EXPECT_LT(steered.HitPointWeight(), 1);
}

// The goblin behind is nearer, 2.5 against 4, so an aim by distance alone would turn away from the
// one that the hero faces.
TEST_F(BattleControlTest, WhoHasTurnedToAnEnemyShootsAtThatOneAlsoInTheAir) {
    UseTeam({"CH_budle_01"}, 20);
    Begin();
    GameManager::Instance()->SetUseAutoTarget(true);
    Hero(0).SetRotation(Euler({0, 0, 0}));
    AIModule &ahead = BringMonster("MN_kkaebi_01", {0, 0, 4}, 60),
             &behind = BringMonster("MN_kkaebi_01", {0, 0, -2.5f}, 60);
    for (AIModule* goblin : {&ahead, &behind}) goblin->BuffValue(1, 1, 1);
    Frames(2);
    PressKey(KeyCode::J);
    for (int frame = 0; frame < 50; ++frame) {
        // Put back in each frame, since a goblin in the air would fall during the shot.
        ahead.SetPosition({0, 2.5f, 4});
        Frames(1);
    }
    EXPECT_LT(ahead.HitPointWeight(), 1);
    EXPECT_EQ(behind.HitPointWeight(), 1);
}

// Tries the thrown skill with two settings for aiming. Both must hit a goblin under the pointer.
TEST_F(BattleControlTest, WithTheMouseTooAThrownRingReachesTheEnemyHoweverItIsAimed) {
    using enum Consts::SKILL_ACTION_TYPE;
    // The hero has to belong to the player first, as her skill settings are read from the state
    // further down.
    Edit([](server::Player& player) { player.AddHero("CH_nano_01"); });
    UseTeam({"CH_nano_01"}, 20);
    Begin();
    GameManager::Instance()->SetControllerType(ControllerType::Mouse);
    GameManager::Instance()->SetUseAutoTarget(true);
    // Moves the pointer, gives the game two frames to notice it, presses the key of the slot and
    // waits until the skill is over.
    const auto useAt = [](glm::vec3 place, CharacterState slot) {
        InputEvents::Mouse(Battle().MainCamera()->WorldToScreen(place));
        Frames(2);
        PressKey(Battle().GetStateToKeycode(slot));
        Pass(3);
    };
    for (const auto aim : {auto_aim, time_stop}) {
        auto& choices = State().CharacterInfo.GetSarn("CH_nano_01")->CustomeSkillKey;
        choices[CharacterState::Skill3][0].SkillActionType = aim;
        Hero(0).SetPosition({0, 0, 0});
        // First an attack at a place right beside her, before the goblin is there. The throw
        // afterwards has to follow the new place of the pointer.
        useAt({0.7f, 0, 0}, CharacterState::Skill1);
        AIModule& goblin = BringMonster("MN_kkaebi_01", {5, 0, 0}, 60);
        goblin.BuffValue(1, 1, 1);
        Hero(0).SetDPByRate(100);
        Hero(0).GetSkillData(CharacterState::Skill3)->CoolTimeClear();
        useAt(goblin.Position(), CharacterState::Skill3);
        EXPECT_LT(goblin.HitPointWeight(), 1) << NameOf(aim);
        // Removes the goblin, so that the next round has only its own.
        Kill(goblin);
    }
}

// Automatic play must aim upwards as well, not only along the ground.
TEST_F(BattleControlTest, TheComputersShotsRiseToAnEnemyInTheAir) {
    UseTeam({"CH_budle_01"}, 20);
    Begin();
    AIModule& goblin = BringMonster("MN_kkaebi_01", {4, 0, 0}, 60);
    PressKey(KeyCode::T);
    ASSERT_TRUE(WaitFor([] { return Hero(0).IsMainTargetLive(); }, 2));
    goblin.SetPosition(Hero(0).Position() + glm::vec3(3, 3, 0));
    // The goblin is 3 to the side and 3 up, an angle of 45 degrees. A direction of length 1 then
    // has a height of 0.707, and turning (0, 0, 1) by the aim gives that direction.
    EXPECT_NEAR((Hero(0).FreeAim() * glm::vec3(0, 0, 1)).y, 0.7f, 0.1f);
}

// The finger is put down once during the entrance and never moved. The stick has to pick it up
// when the entrance is over, in both modes.
TEST_F(BattleControlTest, AThumbPutDownDuringABossesEntranceWalksAfterIt) {
    for (const auto mode : {AutoControllState::AutoOff, AutoControllState::SemiAuto}) {
        Begin();
        Battle().SetAutoControllMode(mode);
        Battle().SetController(ControllerType::Mobile);
        Battle().UIBossScene()->Init("boss", nullptr);
        Pass(0.5f);
        const auto corners = RectTransform::Of(Battle().Joystick()->GetObject()).WorldCorners();
        // A point 20 inside the right edge of the stick's area at half its height, which means
        // walking to the right.
        InputEvents::TouchDown(1, {corners[2].x - 20, (corners[0].y + corners[2].y) / 2});
        Pass(0.5f);
        // Half a second after the touch the entrance still holds the hero in place.
        EXPECT_EQ(Hero(0).Position().x, 0);
        Pass(2);
        EXPECT_GT(Hero(0).Position().x, 2) << NameOf(mode);
        // The finger is lifted, so that the next round doesn't begin with a touch from this one.
        InputEvents::TouchUp(1);
        Pass(0.1f);
    }
}

// Resting a thumb on the stick, even at its rim, is not yet steering; moving it is. The second
// round touches while the combat display is hidden and shows it again under the finger.
TEST_F(BattleControlTest, OnlyAPushOfTheStickEndsAutomaticPlay) {
    Begin(ToInt(AutoControllState::AllAuto));
    Battle().SetController(ControllerType::Mobile);
    const auto corners = RectTransform::Of(Battle().Joystick()->GetObject()).WorldCorners();
    const glm::vec2 rim(corners[2].x - 20, (corners[0].y + corners[2].y) / 2);
    const auto isAutomatic = [] { return Battle().AutoControllMode() == AutoControllState::AllAuto; };
    for (const bool isStoryAtFirst : {false, true}) {
        if (isStoryAtFirst) Battle().SetCombatCanvasGroupAlpha(0, false);
        InputEvents::TouchDown(1, rim);
        Pass(0.1f);
        if (isStoryAtFirst) Battle().SetCombatCanvasGroupAlpha(1, false);
        Pass(0.5f);
        EXPECT_TRUE(isAutomatic()) << isStoryAtFirst;
        // In the second round the finger stays down, because the push below has to belong to the
        // same touch.
        if (!isStoryAtFirst) InputEvents::TouchUp(1);
        Pass(0.1f);
    }
    // The finger moves 30 to the left but is still right of the middle, so the direction keeps
    // pointing to the right.
    InputEvents::TouchMoved(1, rim - glm::vec2(30, 0));
    Pass(0.1f);
    EXPECT_FALSE(isAutomatic());
    EXPECT_GT(Battle().Joystick()->Direction().x, 0.5f);
}

// Two ways of blocking are set and taken back in turn: one for a single skill, the other for the
// controls as a whole.
TEST_F(BattleControlTest, SkillKeysWorkOnlyWhileNobodyBlocksThem) {
    Begin();
    // Tells whether the key starts a skill within 0.3 seconds. The 3 seconds after it let the blow
    // end, so that the next call doesn't see it.
    const auto attacks = [] {
        PressKey(KeyCode::J);
        const bool isPlaying = WaitFor([] { return Hero(0).IsSkillPlay(); }, 0.3f);
        Pass(3);
        return isPlaying;
    };
    EXPECT_TRUE(attacks());
    Battle().AddIgnoreSkill(CharacterState::Skill1);
    EXPECT_FALSE(attacks());
    Battle().RemoveIgnoreSkill(CharacterState::Skill1);
    Battle().SetUseController(ControllType::EventController);
    EXPECT_FALSE(attacks());
    Battle().SetUseController(ControllType::CanUse);
    EXPECT_TRUE(attacks());

    // K belongs to `Skill7` as well as to `Skill2`. Slots and places in the team without a key
    // give `None`.
    EXPECT_EQ(Battle().GetStateToKeycode(CharacterState::Skill7), KeyCode::K);
    EXPECT_EQ(Battle().GetStateToKeycode(CharacterState::Skill9), KeyCode::None);
    EXPECT_EQ(Battle().GetIndexToChangeKeycode(4), KeyCode::None);
}

// The key goes up while the battle doesn't run. The aim must not hang on in slow motion afterwards
// but end in the swap.
TEST_F(BattleControlTest, ASwapKeyThatIsLetGoInAPauseSwapsAfterIt) {
    Begin();
    Hold(KeyCode::Alpha2);
    // Makes sure that the aim has begun before the pause; otherwise the check below would prove
    // nothing.
    ASSERT_TRUE(Battle().ActiveTimeScaleEvent());
    Battle().Pause(true);
    Hold(KeyCode::Alpha2, false);
    Frames(3);
    Battle().Pause(false);
    Frames(2);
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(Selected(), 1);
}

// Pressing the number key starts an aim, the direction keys turn it, and letting go brings the
// hero in.
TEST_F(BattleControlTest, ASwapIsAimedInSlowMotionAndCoolsDown) {
    Begin();
    EXPECT_FALSE(Hero(1).Active());
    Hold(KeyCode::Alpha2);
    Hold(KeyCode::A);
    Pass(0.5f);
    // Until the key is let go, the first hero stays the one who is played.
    EXPECT_EQ(Selected(), 0);
    EXPECT_FLOAT_EQ(Clock::TimeScale(), 0.05f);
    EXPECT_LT(Brightness(), 0.1f);
    // A is let go before the swap key, and the aim to the left still has to hold.
    Hold(KeyCode::A, false);
    Hold(KeyCode::Alpha2, false);
    EXPECT_EQ(Selected(), 1);
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(Brightness(), 1);
    // A forward direction of nearly -1 along x is the left.
    EXPECT_LT(Hero(1).GetTransform().Forward().x, -0.9f) << "he comes in as aimed";

    // Whoever has just come in cools down, not the one who is leaving.
    EXPECT_TRUE(Battle().IsChangeCoolTime(1));
    EXPECT_FALSE(Battle().IsChangeCoolTime(0));
    // The way back is free only when the first hero has left the field and the cooldown is over.
    ASSERT_TRUE(WaitFor([] { return !Hero(0).Active() && !Battle().IsChangeCoolTime(1); }, 5)) << Situation();

    // This key is never let go. The swap has to happen by itself when the time for aiming has run
    // out.
    Hold(KeyCode::Alpha1);
    Pass(5.2f);
    EXPECT_EQ(Selected(), 0) << "an aim doesn't last for ever";
    EXPECT_FALSE(Battle().ActiveTimeScaleEvent());
}

// Only one aim can run at a time. A finger that comes second must neither swap nor start a
// cooldown, whether the first one aims a swap or a skill.
TEST_F(BattleControlTest, ASecondFingerBringsNobodyInAndCostsNothing) {
    Begin();
    ASSERT_TRUE(Battle().SelectCharacterSwapSkillDown(1, {.pointerId = 1}));
    // The touch of another finger is refused while the first still aims.
    EXPECT_FALSE(Battle().SelectCharacterSwapSkillDown(2, {.pointerId = 2}));
    Battle().SelectCharacterSwapSkillUp(1);
    EXPECT_EQ(Selected(), 1);
    EXPECT_FALSE(Battle().IsChangeCoolTime(2));

    // The other finger aims a skill and is lifted first.
    UseTeam({"CH_bangno_01", "CH_noa_01"}, 5);
    Begin();
    Hero(0).SetDPByRate(100);
    Hero(0).GetSkillData(CharacterState::Skill4)->CoolTimeClear();
    Hero(0).SkillButtonInputDown(CharacterState::Skill4);
    ASSERT_TRUE(Battle().ActiveTimeScaleEvent());
    // This touch is accepted, although the skill is being aimed already.
    ASSERT_TRUE(Battle().SelectCharacterSwapSkillDown(1, {.pointerId = 1}));
    // Letting go of the skill ends the aim that both fingers share, so the swap finger has nothing
    // left to carry out when it is lifted.
    Hero(0).SkillButtonInputUp(CharacterState::Skill4);
    Battle().SelectCharacterSwapSkillUp(1);
    EXPECT_EQ(Selected(), 0);
    EXPECT_FALSE(Battle().IsChangeCoolTime(1));
}

// Lifts a monster up by 5 and slows everyone except the player's side. After a second it must
// hardly have fallen.
TEST_F(BattleControlTest, WhoeverIsInTheAirFallsAsSlowlyAsHisTimeRuns) {
    Begin();
    AIModule& monster = BringMonster("MN_kkaebi_01", {4, 0, 0});
    // Gives the monster time to settle on the ground before its height is changed.
    Pass(0.5f);
    monster.SetPosition(monster.Position() + glm::vec3(0, 5, 0));
    Battle().TimeScaleEventWithOutPlayer({.maxTime = 5, .skillState = CharacterState::Skill2});
    Pass(1);
    EXPECT_GT(monster.Position().y, 4.5f);
    // Once the slowing ends, the same fall has to be over within 1.5 seconds.
    Battle().TimeSclaeEventStop(false);
    Pass(1.5f);
    EXPECT_LT(monster.Position().y, 0.5f);
}

// A dead hero can't be brought in, so his key must not start an aim or a cooldown.
TEST_F(BattleControlTest, TheKeyOfAFallenHeroDoesNotSlowTheBattle) {
    Begin();
    Kill(Hero(1));
    // He leaves the field some time after his death; the key is pressed only then.
    ASSERT_TRUE(WaitFor([] { return !Hero(1).Active(); }, 10));
    Hold(KeyCode::Alpha2);
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_FALSE(Battle().IsChangeCoolTime(1));
}

// The left stick walks. The right one picks a hero while the swap key is held: pushed right it
// brings in hero 2, pushed left hero 1.
TEST_F(BattleControlTest, APadWalksWithItsLeftStickAndPicksAHeroWithItsRight) {
    using enum InputEvents::PadAxis;
    constexpr KeyCode SwapKey = KeyCode::Joystick8Button10;
    Begin();
    InputEvents::Pad(0, "Pad");
    Battle().SetController(ControllerType::XBoxPad);
    InputEvents::Axis(LeftX, 1);
    Pass(1.5f);
    InputEvents::Axis(LeftX, 0);
    EXPECT_GT(Hero(0).Position().x, 3);

    Hold(SwapKey);
    // Half a push has to be ignored, so that a stick that is only touched picks nobody.
    InputEvents::Axis(RightX, 0.5f);
    Pass(0.2f);
    EXPECT_FALSE(Battle().ActiveTimeScaleEvent()) << "the stick isn't pushed far enough";
    InputEvents::Axis(RightX, 1);
    Pass(0.2f);
    EXPECT_TRUE(Battle().ActiveTimeScaleEvent());
    // The stick goes back to the middle before the key is let go, and the hero picked must stay
    // the same.
    InputEvents::Axis(RightX, 0);
    Hold(SwapKey, false);
    EXPECT_EQ(Selected(), 2);

    Pass(1);
    Hold(SwapKey);
    InputEvents::Axis(RightX, -1);
    Pass(0.2f);
    // This time the stick is still pushed when the key goes up; that has to work as well.
    Hold(SwapKey, false);
    EXPECT_EQ(Selected(), 1);
    EXPECT_EQ(Clock::TimeScale(), 1);
}

// A striker can be called for his skill, but not be swapped in.
TEST_F(BattleControlTest, AStrikerStrikesAndLeavesButNeverTakesOver) {
    UseTeam({"CH_noa_01", "CH_canna_01"}, 5, PlayType::Striker);
    Begin();
    EXPECT_FALSE(Battle().SelectCharacterSwap(1, true));
    // He waits off the field, so that the order has to bring him in.
    Hero(1).SetActiveInBattle(false);
    Hero(1).DpChange(Hero(1).MaxDp());
    // The skill may not be ready at once after the gauge is filled, so the order waits for it.
    ASSERT_TRUE(
        WaitFor([] { return Hero(1).GetSkillData(CharacterState::Skill4)->SkillUseData.Possible(); }));
    Battle().ActiveStrikerSkill(1);
    EXPECT_TRUE(WaitFor([] { return Hero(1).GetCharacterState() == CharacterState::Skill4; }, 1));
    EXPECT_TRUE(WaitFor([] { return !Hero(1).Active(); }, 10)) << Situation();
    // The played hero stays the same through the striker's whole visit.
    EXPECT_EQ(Selected(), 0);

    // The striker is still alive, but he doesn't count as a replacement: the battle ends with the
    // one hero who is played.
    Kill(Hero(0));
    EXPECT_TRUE(WaitFor([] { return Battle().GameEnd; }, 10)) << Situation();
}

// Gives the same order in two kinds of play; only the last check differs between them.
TEST_F(BattleControlTest, OnlyInASquadDoesAMateCastHisSpecialOnOrder) {
    for (const PlayType type : {PlayType::Swarp, PlayType::Squad}) {
        UseTeam({"CH_noa_01", "CH_shion_01"}, 5, type);
        Begin();
        // The mate has to be on the field, so that a refusal isn't due to his absence.
        Hero(1).SetActiveInBattle(true);
        // Fills the gauge and clears the cooldown each time, so that a refusal can't come from an
        // earlier try.
        const auto castsOnOrder = [](int index) {
            Hero(index).DpChange(Hero(index).MaxDp());
            Hero(index).GetSkillData(CharacterState::Skill4)->CoolTimeClear();
            Battle().SquadSpecialSkill(index);
            return WaitFor([&] { return Hero(index).GetCharacterState() == CharacterState::Skill4; }, 0.5f);
        };
        EXPECT_FALSE(castsOnOrder(0)) << "the played hero has a key for it";
        // With this flag the order is refused in both kinds of play, the squad included.
        Battle().IgnoreLinkSkill = true;
        EXPECT_FALSE(castsOnOrder(1));
        Battle().IgnoreLinkSkill = false;
        EXPECT_EQ(castsOnOrder(1), type == PlayType::Squad);
    }
}

// Puts a hero on the field as a separate unit and hands her over to the team of one.
TEST_F(BattleControlTest, AHeroWhoStandsOnTheFieldJoinsTheTeam) {
    UseTeam({"CH_noa_01"}, 5, PlayType::Squad);
    Begin();
    // `BringMonster` is given a hero's id here, so the guest is a hero although she comes in like
    // a monster.
    AIModule& guest = BringMonster("CH_canna_01", {2, 0, 0}, 5);
    Battle().ChangePlayer(guest);
    ASSERT_EQ(Battle().TryGetPlayer(1), &guest);
    Pass(1);
    ASSERT_FALSE(guest.IsDead());
    Kill(Hero(0));
    // When the first hero falls, the battle has to go on with the guest, who must be unhurt.
    EXPECT_TRUE(WaitFor([] { return Selected() == 1; }, 10)) << Situation();
    EXPECT_EQ(guest.HitPointWeight(), 1);
}

// Opens four battles in a row: without food, with a soup that raises health, with noodles that
// raise attack speed, and without food again.
TEST_F(BattleControlTest, FoodStrengthensTheWholeTeamForOneBattleOnly) {
    Begin();
    // The value without food, which the last battle has to reach again exactly.
    const float hungry = Hero(1).CurrentHitPoint();
    State().AccountInfo.SelectedCookItemTid = "i_cook_fish_soup_01";
    Begin();
    EXPECT_GT(Hero(1).CurrentHitPoint(), hungry);
    // The current health has to rise along with the maximum; otherwise the hero would begin
    // wounded.
    EXPECT_EQ(Hero(1).HitPointWeight(), 1);
    State().AccountInfo.SelectedCookItemTid = "i_cook_noodles_01";
    Begin();
    EXPECT_GT(Hero(0).AttackSpeed(), 1) << "also the one who begins";
    State().AccountInfo.SelectedCookItemTid.clear();
    Begin();
    // Without a chosen dish both values are as in the first battle, so nothing has stayed with the
    // heroes.
    EXPECT_EQ(Hero(0).AttackSpeed(), 1);
    EXPECT_EQ(Hero(1).CurrentHitPoint(), hungry);
}

// Units ask for a veil in front of the camera by number, and each has its own strength.
TEST_F(BattleControlTest, EachUnitHasAGreyVeilOfItsOwnWhichOthersUseAfterIt) {
    Begin();
    const auto veils = [] {
        std::vector<float> shown;
        // Looks only at veils that are shown. A hidden one may still be there, waiting for another
        // unit.
        for (Renderer* veil : Battle().MainCamera()->GetObject().GetAllInChildren<Renderer>())
            if (veil->ActiveInHierarchy() && veil->Name().starts_with("Black_White"))
                shown.push_back(veil->OwnMaterial().Float("_Value"));
        return shown;
    };
    // Unit 1 asks twice and must still have one veil. With the change below the strengths are 1
    // for unit 1 and 0.5 for unit 2.
    for (const int unit : {1, 1, 2}) Battle().BlackWihteEnable(unit);
    Battle().SetBlackWihteValue(2, 0.5f);
    EXPECT_THAT(veils(), testing::ElementsAre(1, 0.5f));
    Battle().BlackWihteDisable(2);
    // Unit 3 comes after unit 2 has gone. When unit 1 leaves as well, one veil is left, and its
    // strength has to be 1, not the 0.5 that unit 2 had set.
    Battle().BlackWihteEnable(3);
    Battle().BlackWihteDisable(1);
    EXPECT_THAT(veils(), testing::ElementsAre(1));
}

// The second slot of the team is empty. The heroes close up, so the places are 0, 1 and 2 without
// a gap.
TEST_F(BattleControlTest, ChangesSkipEmptySlotsAndTheFallen) {
    UseTeam({"CH_noa_01", "", "CH_canna_01", "CH_shion_01"}, 5, PlayType::Squad);
    Begin();
    EXPECT_EQ(Hero(1).TableKey(), "CH_canna_01");
    // Going back from place 0 leads round to the last one, place 2.
    Battle().ChangePreSelectCharacter();
    EXPECT_EQ(Selected(), 2);
    EXPECT_TRUE(Hero(2).isActive());
    Pass(2);
    Hero(0).SetCharacterState(CharacterState::Death);
    // Going on from 2 would lead round to 0, but he is dead, so 1 follows.
    Battle().ChangeNextSelectCharacter();
    EXPECT_EQ(Selected(), 1);
    EXPECT_FALSE(Battle().SelectCharacterSwap(0, true));
    // Place 2 is alive and could be chosen; only the flag refuses the swap.
    Battle().IgnoreCharacterChange = true;
    EXPECT_FALSE(Battle().SelectCharacterSwap(2, true));
}

// Lets the computer play and measures the time from one swap to the next.
TEST_F(BattleControlTest, AutomaticPlaySwapsEveryFifteenSeconds) {
    Begin(ToInt(AutoControllState::AllAuto));
    // The first swap has only an upper limit, since it isn't measured from another swap.
    ASSERT_TRUE(WaitFor([] { return Selected() == 1; }, 16));
    for (const int next : {2, 0}) {
        const double since = Clock::Time();
        ASSERT_TRUE(WaitFor([&] { return Selected() == next; }, 16)) << Situation();
        EXPECT_NEAR(Clock::Time() - since, 15, 0.2);
    }
}

// Uses the gauge at three levels: 1.9 points are too few, 2 last for one second, and a full gauge
// lasts for five.
TEST_F(BattleControlTest, TheTimeStopLastsAsLongAsItsGaugeSays) {
    Begin();
    const SkillData& skill = *Hero(0).GetSkillData(CharacterState::Skill2);
    // Kept to see that skills are free during the stop and cost the same as before afterwards.
    const float cost = skill.GetCostDP(Hero(0));
    Battle().TheWorldPointChange(1.9f);
    PressKey(KeyCode::R);
    EXPECT_FALSE(Battle().ActiveTheWorldEvent());

    for (const auto [points, seconds] : {std::pair{99.0f, 5.0f}, std::pair{2.0f, 1.0f}}) {
        Battle().TheWorldPointChange(points);
        // Measured in unscaled time, which a change of the time scale doesn't stretch.
        const double since = Clock::UnscaledTime();
        PressKey(KeyCode::R);
        // With 2 points the heroes keep their speed of 1 at once; with 99 they must have another
        // one at first.
        EXPECT_EQ(Battle().PlayerUnitTimeScale() == 1, points < 10)
            << "a full gauge slows the heroes at first";
        // After 0.6 seconds the slow beginning is over, and the small gauge of one second hasn't
        // run out yet.
        Pass(0.6f);
        // 20 is the inverse of the 0.05 at which the monsters' time runs.
        EXPECT_FLOAT_EQ(Hero(0).UnitTimeScale(), 20);
        EXPECT_FLOAT_EQ(Battle().MonsterTimeScale(), 0.05f);
        EXPECT_EQ(skill.GetCostDP(Hero(0)), 0);
        ASSERT_TRUE(WaitFor([] { return !Battle().ActiveTheWorldEvent(); }));
        EXPECT_NEAR(Clock::UnscaledTime() - since, seconds, 0.2);
        EXPECT_EQ(Hero(0).UnitTimeScale(), 1);
        EXPECT_EQ(skill.GetCostDP(Hero(0)), cost);
        // The gauge is spent, so no second stop can follow directly.
        EXPECT_FALSE(Battle().CanTheWorld());
    }
    Pass(1);
    EXPECT_EQ(Brightness(), 1);
}

// Holds the time in two ways at once and sets a speed in the meantime. The speed may take effect
// only when both holds have ended.
TEST_F(BattleControlTest, TimeRunsOnlyWhenTheLastHoldIsGone) {
    Begin();
    Battle().Pause(true);
    Battle().TimeStopStart("entrance");
    Battle().SetTimeScale(0.5f);
    // No swap can be aimed while the time stands still.
    EXPECT_FALSE(Battle().SelectCharacterSwapSkillDown(1));
    Battle().Pause(false);
    // The pause is over, but the hold named "entrance" is still there.
    EXPECT_EQ(Clock::TimeScale(), 0);
    Battle().TimeStopEnd("entrance");
    EXPECT_EQ(Clock::TimeScale(), 0.5f);
    // At half speed the hero's own scale is 2, and 0.5 × 2 = 1 keeps him at normal speed.
    EXPECT_EQ(Hero(0).UnitTimeScale(), 2);
}

// Counts how often the state of combat changes and how often the aggro is reduced while four hits
// follow each other.
TEST_F(BattleControlTest, AFightLastsWhileHitsKeepComing) {
    Begin();
    std::string changes;
    int decays = 0;
    Battle().OnCombatStateChangeEvent.Add([&](bool isCombat) { changes += isCombat ? "in " : "out "; });
    Battle().OnAggroReduceEvent.Add([&](int) { ++decays; });
    for (int hit = 0; hit < 4; ++hit) {
        Battle().RefreshRemainCombatTime();
        Battle().WaitNoneCombat();
        // 1.9 seconds between hits is short enough for the fight to go on, though it lasts far
        // longer in all.
        Pass(1.9f);
    }
    EXPECT_TRUE(InputManager::Instance()->IsCombat());
    // With the last 1.9 seconds, 3.3 have passed since the last hit, which has to be enough to end
    // the fight.
    Pass(1.4f);
    // One change each way: the four calls for each hit must not report the beginning again.
    EXPECT_EQ(changes, "in out ");
    EXPECT_FALSE(InputManager::Instance()->IsCombat());
    // The test has run for 4 × 1.9 + 1.4 = 9 seconds, and nine reductions are expected, so the
    // repeated calls must not add any.
    EXPECT_EQ(decays, 9);
}

// Starts a shake from left to right for half a second. It may move the camera along x only and has
// to bring it back to where it was.
TEST_F(BattleControlTest, AShakeDiesDown) {
    Begin();
    // The camera has to be at rest before its place is noted.
    Pass(2);
    const Transform& camera = Battle().MainCamera()->GetTransform();
    const glm::vec3 rest = camera.Position();
    Battle().CameraShakeCommander().CameraShakeStart(Consts::CAMERA_EFFECT::camera_effect_left_right, 1,
                                                     0.5f);
    Frames(2);
    EXPECT_NE(camera.Position().x, rest.x);
    EXPECT_NEAR(camera.Position().y, rest.y, 0.001f);
    Pass(0.5f);
    EXPECT_LT(glm::distance(camera.Position(), rest), 0.001f);
}

// The aimed skill slows the time and darkens the field. If the hero dies meanwhile, both must end,
// whether or not someone is left to take his place.
TEST_F(BattleControlTest, AnAimEndsWithItsHero) {
    for (const bool isLast : {false, true}) {
        UseTeam(isLast ? std::vector<std::string>{"CH_bangno_01"}
                       : std::vector<std::string>{"CH_bangno_01", "CH_noa_01"},
                5);
        Begin();
        Hero(0).SetDPByRate(100);
        Hero(0).GetSkillData(CharacterState::Skill4)->CoolTimeClear();
        Hold(Battle().GetStateToKeycode(CharacterState::Skill4));
        ASSERT_TRUE(Battle().ActiveTimeScaleEvent());
        Kill(Hero(0));
        // A single frame has to be enough for time and light to return.
        Frames(1);
        EXPECT_EQ(Clock::TimeScale(), 1);
        EXPECT_EQ(Brightness(), 1);
        // The key goes up only after the death, as it would with a player who was still aiming.
        Hold(Battle().GetStateToKeycode(CharacterState::Skill4), false);
        if (isLast) continue;
        // The next hero has to obey the keys, so nothing of the old aim may still hold them.
        PressKey(KeyCode::J);
        EXPECT_TRUE(WaitFor([] { return Hero(1).IsSkillPlay(); }, 0.5f));
    }
}

// The aim is not let go first; the other order alone has to end it and begin its own skill.
TEST_F(BattleControlTest, AnAimEndsWhenAnotherFingerStartsSomethingElse) {
    using enum CharacterState;
    UseTeam({"CH_bangno_01"}, 5);
    for (const CharacterState other : {Skill1, Skill2, Dash}) {
        Begin();
        Hero(0).SetDPByRate(100);
        Hero(0).GetSkillData(Skill4)->CoolTimeClear();
        // The keys are passed to the battle directly, which is the same way for all four orders.
        Battle().ForceSkillActive(Battle().GetStateToKeycode(Skill4));
        ASSERT_TRUE(Battle().ActiveTimeScaleEvent());
        Battle().ForceSkillActive(Battle().GetStateToKeycode(other));
        EXPECT_EQ(Hero(0).CurrentActiveSkill(), other);
        EXPECT_EQ(Clock::TimeScale(), 1);
    }
}

// Sends the hero back to idle in the middle of an aim. Time and light are checked without a frame
// in between, so the call itself has to restore them.
TEST_F(BattleControlTest, AnAimEndsWhenAStoryBegins) {
    UseTeam({"CH_bangno_01"}, 5);
    Begin();
    Hero(0).SetDPByRate(100);
    Hero(0).GetSkillData(CharacterState::Skill4)->CoolTimeClear();
    Hold(Battle().GetStateToKeycode(CharacterState::Skill4));
    ASSERT_TRUE(Battle().ActiveTimeScaleEvent());
    Hero(0).ForceChangeToIdle();
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(Brightness(), 1);
}

// The field is dark during the aim and during the skill itself, and it must not flash between the
// two. Three players are tried: one lets go, one also pauses right afterwards, and one never lets
// go.
TEST_F(BattleControlTest, AnUltimateThatWasAimedGoesOnInTheDark) {
    enum { LetsGo, Pauses, HoldsOn };
    for (const int player : {LetsGo, Pauses, HoldsOn}) {
        UseTeam({"CH_bangno_01"}, 5);
        Begin();
        Hero(0).SetDPByRate(100);
        Hero(0).GetSkillData(CharacterState::Skill4)->CoolTimeClear();
        Hold(Battle().GetStateToKeycode(CharacterState::Skill4));
        ASSERT_TRUE(Battle().ActiveTimeScaleEvent());
        // Sends the key without the frame that `Hold` would add, so the loop sees each frame from
        // here on.
        if (player != HoldsOn) InputEvents::Key(Battle().GetStateToKeycode(CharacterState::Skill4), false);
        // 60 frames of 0.01 are 0.6 seconds. The player who holds on gets 2.6 seconds, in which
        // the skill has to start without him.
        for (int frame = 0; frame < (player == HoldsOn ? 260 : 60); ++frame) {
            Frames(1, 0.01f);
            ASSERT_LT(Brightness(), 0.1f) << frame;
            // Pauses after frame 0 and goes on after frame 1, so one frame runs within the pause.
            if (player == Pauses && frame < 2) Battle().Pause(frame == 0);
        }
        EXPECT_TRUE(Hero(0).IsSkillPlay());
        Pass(3);
        EXPECT_EQ(Brightness(), 1);
    }
}

// Presses K while the hero is still busy with the skill of her arrival. The press takes effect at
// once and must not also be kept for later.
TEST_F(BattleControlTest, APressThatFiresAtOnceWhileItsHeroArrivesFiresOnce) {
    UseTeam({"CH_noa_01", "CH_daduvor_01"}, 5);
    Begin();
    Hero(1).SetDPByRate(100);
    PressKey(KeyCode::Alpha2);
    Pass(0.5f);
    // Makes sure that the arrival is still going on; otherwise the press would be an ordinary one.
    ASSERT_EQ(Hero(1).CurrentActiveSkill(), CharacterState::Skill6);
    PressKey(KeyCode::K);
    const DaduvorActiveA& orbs = *world.FindComponent<DaduvorActiveA>();
    EXPECT_EQ(orbs.AState(), DaduvorActiveA::State::Normal);
    Pass(2);
    // Looks again after two seconds, when a remembered press would have had its turn. The orbs
    // must still be in the state of the first one.
    EXPECT_EQ(orbs.AState(), DaduvorActiveA::State::Normal);
}

// In a time stop the hero's own time differs from that of the others, and the camera has to follow
// his.
TEST_F(BattleControlTest, TheCameraKeepsUpWithAHeroWhoRunsInStoppedTime) {
    Begin();
    Battle().TheWorldPointChange(99);
    PressKey(KeyCode::R);
    Hold(KeyCode::D);
    Pass(3);
    // The stop must still be on, or the checks below would only show ordinary walking.
    ASSERT_TRUE(Battle().ActiveTheWorldEvent());
    EXPECT_GT(Hero(0).Position().x, 5);
    // The limit is wider than for a hero who stands still, since the camera may trail behind one
    // who runs.
    EXPECT_NEAR(Battle().MainCamera()->WorldToViewport(Hero(0).Position()).x, 0.5f, 0.15f);
    Hold(KeyCode::D, false);
}

// Watches the distance of the camera for 60 frames, one second in all, while a hero is swapped in.
TEST_F(BattleControlTest, TheCameraBacksOffSmoothlyAtASwap) {
    Begin();
    Pass(2);
    const float rest = Battle().VirtualCamera()->distance;
    float before = rest, farthest = rest;
    const auto watch = [&] {
        const float now = Battle().VirtualCamera()->distance;
        // `std::exchange` gives the value of the frame before and stores the new one, so each
        // frame is compared with its neighbour. A jump of 0.3 or more fails.
        EXPECT_LT(std::abs(now - std::exchange(before, now)), 0.3f);
        farthest = std::max(farthest, now);
    };
    PressKey(KeyCode::Alpha2);
    for (int frame = 0; frame < 60; ++frame) {
        watch();
        Frames(1, 1.0f / 60);
    }
    // Without this check a camera that doesn't move at all would pass, too.
    EXPECT_GT(farthest, rest + 0.3f);
    // `before` holds the last value seen, so the camera has to be back after the second.
    EXPECT_NEAR(before, rest, 0.01f);
}

// Brings in a mate during automatic play, with a full gauge and an enemy that she already knows,
// so that she could use her other skills at once.
TEST_F(BattleControlTest, WhoIsBroughtInKeepsHisSkillsForAfterTheSwapSkill) {
    UseTeam({"CH_noa_01", "CH_rozozo_01"}, 30);
    Begin(ToInt(AutoControllState::AllAuto));
    AIModule& monster = BringMonster("MN_kkaebi_01", {0, 0, 3});
    // The monster can't die, so the fight is still going on when she arrives.
    monster.NeverDie = true;
    Pass(1);
    Hero(0).SetCurrentHitPoint(0.5f * Hero(0).MaxHitPoint());
    Hero(1).SetDPByRate(100);
    Hero(1).AddAggroValueToTargetObject(monster, 1);  // she has fought it before
    Battle().ActiveLinkSkill(1, true);
    // Her swap skill must be the one that runs. `Skill2` must still have its stack, so it hasn't
    // been spent on the way in.
    ASSERT_EQ(Hero(1).CurrentActiveSkill(), CharacterState::Skill6);
    EXPECT_TRUE(Hero(1).GetSkillData(CharacterState::Skill2)->HasStack());
}

// Vedodudir blocks in place of a dash.
TEST_F(BattleControlTest, AutomaticPlayGoesOnAfterABlock) {
    // Turns on automatic play while the hero still blocks, and waits for him to attack.
    UseTeam({"CH_vedodudir_01"}, 30);
    Begin();
    AIModule& monster = BringMonster("MN_kkaebi_01", {0, 0, 3});
    monster.NeverDie = true;
    // The monster is held, so the fight depends on the hero alone.
    monster.SetAiState(AiState::Hold);
    Hero(0).SkillButtonInputDown(CharacterState::Dash);
    // The block has begun but is not meant to be over when T is pressed.
    Pass(0.3f);
    PressKey(KeyCode::T);
    EXPECT_TRUE(WaitFor([&] { return monster.CurrentHitPoint() < monster.MaxHitPoint(); }, 5));
}

}  // namespace
