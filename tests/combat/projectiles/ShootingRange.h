#pragma once

#include "combat/projectiles/ProjectileBase.h"
#include "combat/skills/SkillData.h"
#include "support/game/Arena.h"

#include <map>

// Monsters that shoot only when they are told to, at heroes who stand still and count what hits them.
class ShootingRange : public ArenaTest {
protected:
    void SetUp() override {
        ArenaTest::SetUp();
        battle->InitializeIndicatorCache("CircleIndicator");
    }

    // "salbul" is MN_salbul_01. It stands at the origin and faces along z.
    AIUnit& Shooter(const std::string& name) {
        AIUnit& unit = Dummy("MN_" + name + "_01");
        GiveStats(unit);
        return unit;
    }

    AIUnit& Target(glm::vec3 position) {
        AIUnit& unit = Dummy("CH_noa_01", position);
        GiveStats(unit, [](CharacterTableExtension& row) { row.hp = 1e7; });
        unit.OnHitEvent.Add([this](AIModule& struck) { ++hits[&struck]; });
        return unit;
    }

    static SkillData& SkillOf(const AIModule& shooter, const std::string& name) {
        SkillData* skill = name == "pack"
                               ? shooter.GetSkillData(CharacterState::Skill100)
                               : shooter.GetSkillData(shooter.TableKey() + "_skill_" + name + "_01");
        if (!skill) throw std::invalid_argument("there is no skill " + name);
        return *skill;
    }

    // Shoots as the skill's animation would.
    static void Fire(AIModule& shooter, const std::string& skill, AIModule* target, int hit = 0) {
        shooter.StoreMainTarget(target);
        shooter.AnimationAttackActiveEvent(SkillOf(shooter, skill), 0, hit, {});
        shooter.StoreMainTarget(nullptr);
    }

    // All copies of a kind that there are, idle or out.
    template <class T = ProjectileBase>
    std::vector<T*> Copies() const {
        return world.Find("PoolParent")->GetAllInChildren<T>();
    }
    std::vector<ProjectileBase*> Out() const {
        std::vector<ProjectileBase*> out = Copies();
        std::erase_if(out, [](const ProjectileBase* copy) { return !copy->IsOut(); });
        return out;
    }
    bool AllComeBack(float seconds = 20) const {
        for (; seconds > 0 && !Out().empty(); --seconds) Frames(10, 0.1f);
        return Out().empty();
    }

    std::map<const AIModule*, int> hits;
};
