#pragma once

#include "engine/object/Routine.h"

#include <glm/vec3.hpp>

#include <memory>
#include <string>
#include <string_view>

class AIModule;
class CustomSkillCollider;
class SkillData;
class SkillInfo;
struct Skill_Hit_TableData;
struct Skill_TableData;

// What one skill of one unit does beyond its tables: a charge that grows, a change of the whole skill set. It
// has no frame of its own. The unit starts it whenever the skill's state is played and stops it when its
// skills are cut off; the animation's events switch it; its routines run on the unit.
class CustomSkill : public Referable {
public:
    // Stage objects that cast skills know fewer of them than heroes and monsters do.
    enum class Owner { Unit, Caster };
    // The custom skill of a skill's name; most skills have none.
    static std::shared_ptr<CustomSkill> Create(std::string_view skillName, Owner owner);

    virtual ~CustomSkill() = default;

    virtual void CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                                 std::shared_ptr<SkillData> skillData);
    // A monster passes the place of its target.
    virtual void CustomSkillStart(glm::vec3 targetPos);
    virtual void CustomSkillStop();
    virtual void CustomSkillActive() {}
    virtual void CustomSkillOn() {}
    virtual void CustomSkillOff() {}
    // The skill's own end, such as the release of its button.
    virtual void ExitCustomEvent() {}

protected:
    // What runs from the start on.
    virtual Routine CustomSkillIEnumerator();

    Ref<AIModule> _aiModule;
    std::string _skillName;
    std::shared_ptr<SkillData> _skillData;
    std::shared_ptr<SkillInfo> _skillInfo;
    const Skill_TableData* _skillTableData = nullptr;
    const Skill_Hit_TableData* _skillHitTableData = nullptr;
    RoutineSlot _iEnumerator;
    Ref<CustomSkillCollider> _customSkillCollider;
};

// Changes a hero into its other form, with other skills on its buttons, until the buffs of the skill's second
// hit end.
class SkillChangeBase : public CustomSkill {
public:
    void CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                         std::shared_ptr<SkillData> skillData) override;
    void CustomSkillStart(glm::vec3) override {}
    void CustomSkillOn() override;
};
