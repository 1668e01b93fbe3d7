#pragma once

#include "combat/skills/SkillData.h"
#include "state/stats/RuntimeStat.h"
#include "support/game/Arena.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"

// A hero under the player's hand, with stats that are easy to reckon with, and targets that stay where they
// are.
class HeroTest : public ArenaTest {
protected:
    using enum CharacterState;

    template <class Kind = AIUnit>
    Kind& Hero(const std::string& name, int breakthrough = 0) {
        battle->TestAwaken = breakthrough;
        AIUnit& hero = Played("CH_" + name + (name.ends_with("_02") ? "" : "_01"));
        hero.IsSKillRotation = false;
        hero.SetDPByRate(100);
        Frames(3);
        return dynamic_cast<Kind&>(hero);
    }

    // A member of the team who stands aside and does nothing.
    AIUnit& Mate(const std::string& name, glm::vec3 position = {-30, 0, 0}) {
        AIUnit& mate = Dummy("CH_" + name + "_01", position);
        mate.Interaction = true;
        return mate;
    }

    AIUnit& Target(glm::vec3 position = {0, 0, 2}, const std::string& tid = "MN_kkaebi_01") {
        AIUnit& target = Dummy(tid, position);
        GiveStats(target, [](CharacterTableExtension& row) { row.hp = 1000000; });
        target.SuperArmorActive();
        return target;
    }

    // One whose hits are added to `hits`.
    AIUnit& CountedTarget(glm::vec3 position = {0, 0, 2}) { return CountHits(Target(position)); }

    AIUnit& CountHits(AIUnit& unit) { return CountHits(unit, hits); }

    static AIUnit& CountHits(AIUnit& unit, int& count) {
        unit.OnHitEvent.Add([&count](AIModule&) { ++count; });
        return unit;
    }

    static void MakeReady(AIUnit& hero, CharacterState slot) {
        hero.SetDPByRate(100);
        hero.GetSkillData(slot)->CoolTimeClear();
    }

    // Presses the button, lets go, and waits until the skill is over.
    static void Use(AIUnit& hero, CharacterState slot, float held = 0) {
        hero.SkillButtonInputDown(slot);
        Pass(held);
        hero.SkillButtonInputUp(slot);
        EXPECT_TRUE(WaitFor([&] { return !hero.IsSkillActive(); }, 10));
        Frames(2);
    }

    // Resolves one hit of a skill at once, and says how many it struck.
    static int Strike(AIUnit& unit, CharacterState slot, int step = 0, int hit = 0) {
        return unit.AnimationAttackActiveEvent(*unit.GetSkillData(slot), step, hit, {});
    }

    static float Lost(const AIModule& unit) { return unit.MaxHitPoint() - unit.CurrentHitPoint(); }

    // What the target loses by a deed in which no blow is critical.
    static float DamageBy(AIUnit& hero, AIUnit& target, const std::function<void()>& deed) {
        hero.Stats().Addtive_Critical_Rate.AddPlus("never", -1000);
        const float before = Lost(target);
        deed();
        return Lost(target) - before;
    }

    static int Stacks(const AIModule& unit, std::string_view buffTid) {
        for (const Buff* buff : unit.GetActiveBuffs())
            if (buff->BuffTableData().tid == buffTid) return buff->CurrentReiterationCount();
        return 0;
    }

    static void Afflict(AIModule& unit, AIModule& source, std::string_view buffTid) {
        ASSERT_TRUE(unit.AddBuff(
            {.row = TableManager::Instance()->Buff_Table().TryGetData(buffTid), .source = &source}));
    }

    int hits = 0;
};
