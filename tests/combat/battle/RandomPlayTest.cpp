/*
 * Plays a battle with random but seeded input and checks that it settles afterwards and can be
 * left at a bad moment. UseAnyTeam draws the heroes, Play drives the battle frame by frame, LetGo
 * takes back whatever is still pressed, and IsAtRest judges what remains. All chance comes from
 * _dice, so one more or one fewer draw, or another order of draws, changes everything that follows
 * for a given seed.
 */
#include "combat/battle/hud/AutoButtonController.h"
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/skills/SkillData.h"
#include "combat/units/Buff.h"
#include "core/GameManager.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "support/game/StageTest.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/SceneManager.h"

#include <random>
#include <set>

namespace {

// Any four heroes, a player who hammers on the keys, and blows of fate. Once all that stops, the battle must
// come to rest. The parameter is the seed; a wider range finds rarer faults.
class RandomPlayTest : public StageTest, public testing::WithParamInterface<int> {
protected:
    using enum CharacterState;

    void UseAnyTeam() {
        const auto& rows = TableManager::Instance()->Character_PC_Table().DataArray();
        std::vector<std::string> team;
        // A tid that is already in the team is drawn again, so the loop ends only if the table has
        // at least four different ones.
        while (team.size() < 4)
            if (const std::string& tid = AnyOf(rows).tid; !std::ranges::count(team, tid)) team.push_back(tid);
        // The remainder of the seed picks the play type: seed 4 gives 4 % 3 = 1, which is Squad.
        UseTeam(team, 5, std::array{PlayType::Swarp, PlayType::Squad, PlayType::Striker}[GetParam() % 3]);
        for (const auto& hero : State().OrganizationInfo.SelectedTeam->SarnInfos)
            hero->UpdateBreakthroughInfo(Below(11));
    }

    // Nobody dies unless fate wants it, so the stage goes on.
    void Play(int frames) {
        while (frames-- > 0 && !Script().IsEnd) {
            // Set again in each frame, because Befall clears it on a hero it kills and new
            // monsters may have come since.
            for (const auto& units : {Battle().PlayerArray(), LiveMonsters()})
                for (AIModule* unit : units) unit->NeverDie = true;
            HammerOnKeys();
            TapOnSkills();
            // A pause ends with a chance of 200 in 1000 per frame, so it lasts about 5 frames; a
            // running battle is paused about once in 125.
            if (Happens(Battle().IsPause() ? 200 : 8)) Battle().Pause(!Battle().IsPause());
            // Fate rests while time stands still. Half of the blows go to the played hero, since
            // the other half is spread over all four.
            if (Clock::TimeScale() > 0) Befall(Happens(500) ? *Battle().SelectModule() : Hero(Below(4)));
            Frames(1);
        }
    }

    void LetGo() {
        if (Battle().IsPause()) Battle().Pause(false);
        // The exchange empties _held before the keys go up, so a later Play starts with no key
        // believed to be down.
        for (const KeyCode key : std::exchange(_held, {})) InputEvents::Key(key, false);
        InputEvents::TouchUp(Thumb);
        Frames(1);
    }

    static bool IsAtRest() {
        const CombatController& battle = Battle();
        // Slow motion, blocked skill input and a dimmed screen are what an interrupted skill could
        // leave behind, so all three must be back to normal.
        return Clock::TimeScale() == 1 && battle.UseSkillInput() && !battle.IsSkillDim() &&
               std::ranges::all_of(battle.PlayerArray(), IsWhereHeBelongs) && IsFree(*battle.SelectModule());
    }

private:
    static bool IsWhereHeBelongs(const AIModule* hero) {
        // The order of these checks matters: a dead hero must be off the field, even if he is the
        // selected one. Among the living, only Swarp demands that the others are off the field
        // too.
        if (hero->IsDead()) return !hero->Active();
        if (hero->ChangeDisableSoon) return false;
        if (hero == Battle().SelectModule()) return hero->Active();
        return Battle().PlayMode() != PlayType::Swarp || !hero->Active();
    }

    static bool IsFree(const AIModule& hero) {
        const auto plays = [](const auto& entry) { return entry.second->IsAniPlay; };
        return std::ranges::none_of(hero.SkillInventory(), plays) && hero.BuffPassMove() &&
               hero.BuffPassSkill() && !hero.PerfectDefense() && !hero.SuperArmor() && hero.HitLag() == 1 &&
               hero.UnitTimeScale() == 1;
    }

    void HammerOnKeys() {
        // Goes through a copy, because erasing from the set that is being walked would invalidate
        // the iterator.
        for (const KeyCode key : std::set(_held)) {
            if (!Happens(200)) continue;
            _held.erase(key);
            InputEvents::Key(key, false);
        }
        CombatController& battle = Battle();
        // Chances are in a thousand per frame. The braces are evaluated from left to right and
        // draw a key even if it is not pressed afterwards, so the order of the dice is fixed.
        const std::pair<int, KeyCode> keys[] = {
            {220, battle.GetStateToKeycode(AnyOf(std::array{Skill1, Skill2, Skill3, Skill4, Dash}))},
            {25, AnyOf(std::array{KeyCode::W, KeyCode::A, KeyCode::S, KeyCode::D})},
            {35, battle.GetIndexToLinkKeycode(Below(4))},
            {4, battle.GetTheWorldKeycode()}};
        // insert reports false for a key that is already down, so no key goes down twice without
        // coming up.
        for (const auto& [chance, key] : keys)
            if (Happens(chance) && _held.insert(key).second) InputEvents::Key(key, true);
        if (Happens(6)) battle.AutoButtonController()->AutoButtonClick();
    }

    // Four times a second, for a while on the same button.
    void TapOnSkills() {
        // With _frame at 0 the thumb goes down, at 1 to 4 it is up, at 5 it goes down again.
        if (_frame++ % 5 > 0) return InputEvents::TouchUp(Thumb);
        // One tap in eight, on average, moves on to another button.
        if (Happens(125)) _tapped = AnyOf(std::array{Skill1, Skill2, Skill3, Skill4, Dash});
        if (const auto* button = Battle().CombatCanvas()->SkillButtonController->GetSkillButton(_tapped))
            InputEvents::TouchDown(Thumb, MiddleOf(button->GetObject()));
    }

    void Befall(AIModule& hero) {
        // Comes before the checks below, so that living heroes who are off the field are refreshed
        // as well.
        if (Happens(60) && !hero.IsDead()) Refresh(hero);
        const auto monsters = LiveMonsters();
        // The stun needs a monster as its source, so front() must not meet an empty list.
        if (!hero.isActive() || hero.PerfectDefense() || monsters.empty()) return;
        if (Happens(10))
            hero.AddBuff({.row = TableManager::Instance()->Buff_Table().TryGetData("debuff_stun_01"),
                          .source = monsters.front(),
                          .applyTarget = Consts::APPLY_TARGET::tg_enemy});
        if (Happens(6) && !hero.SuperArmor()) hero.ToAerial({1, 5, 0});
        if (Happens(8) && !hero.SuperArmor()) hero.ToStiffness({3, 0, 0}, 0.4f);
        // A kill needs another living hero to take over. NeverDie has to go first, and Play sets
        // it again in the next frame.
        if (Happens(4) && Battle().PlayMode() != PlayType::Striker && Battle().OtherAnyModuleLive()) {
            hero.NeverDie = false;
            Kill(hero);
        }
    }

    static void Refresh(AIModule& hero) {
        hero.SetDPByRate(100);
        for (const auto& [slot, skill] : hero.SkillInventory()) skill->CoolTimeClear();
        float& swapWait = Battle().GetSwapCoolTime(hero.Index())->remaining;
        // Only ever shortens the wait: 3 seconds become 0.01, while 0 stays 0.
        swapWait = std::min(swapWait, 0.01f);
        Battle().TheWorldPointChange(1e6f);
    }

    // Gives 0 to count - 1, and count must not be 0. The plain remainder gives the same numbers
    // with any standard library, which std::uniform_int_distribution does not promise.
    int Below(int count) { return static_cast<int>(_dice() % static_cast<unsigned>(count)); }
    bool Happens(int inAThousand) { return Below(1000) < inAThousand; }
    template <class List>
    const List::value_type& AnyOf(const List& list) {
        // The reference points into the list. Callers that pass a temporary array must copy the
        // value within the same expression.
        return list[Below(static_cast<int>(list.size()))];
    }

    std::mt19937 _dice{static_cast<unsigned>(GetParam())};
    std::set<KeyCode> _held;

    static constexpr int Thumb = 1;
    CharacterState _tapped = Skill1;
    int _frame = 0;
};

TEST_P(RandomPlayTest, NothingStaysStuckAndTheBattleCanBeLeftInMidSkill) {
    GameManager::Instance()->Controller.SetValue(ControllerType::Keyboard);
    UseAnyTeam();
    ASSERT_TRUE(Enter("stage_main_01_01"));
    Play(600);
    LetGo();
    // Automatic play would keep starting skills, and the battle would have no reason to come to
    // rest.
    Battle().ToForceAutoOff();
    for (AIModule* monster : LiveMonsters()) monster->BuffValue(1, 1, 1);
    ASSERT_TRUE(WaitFor(IsAtRest, 40)) << Situation();

    // This time nobody waits for rest, so the scene changes while skills may still be running.
    Play(40);
    LetGo();
    SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
    ASSERT_TRUE(WaitFor([] { return !GameManager::CurrentBattle(); }));
    Settle();
    EXPECT_EQ(Clock::TimeScale(), 1);
}

// Seeds 0 to 5, so each of the three play types gets two battles.
INSTANTIATE_TEST_SUITE_P(Seeds, RandomPlayTest, testing::Range(0, 6));

}  // namespace
