#pragma once

#include "combat/units/AIFindType.h"
#include "combat/units/UnitStates.h"
#include "core/consts/Combat.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include <optional>
#include <string>

class AIModule;
class SkillData;
struct HitPhysics;
struct Skill_Hit_TableData;

// The records that a blow is handed on in. They live for the length of a call.

// Where a blow comes from, and which way it goes.
struct HitOrigin {
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
};

// What an attack event of an animation says beside the hit itself.
struct AttackEvent {
    int eventIndex = -1;
    std::string customSkillEventKey;  // raised as a unit event when somebody is struck
    std::string hitDisplayEvent;      // particles shown when somebody is struck
};

// One hit of a skill, looking for whom it strikes.
//
//     shooter.CheckOnHit({.skill = skill, .prograssIndex = step, .hitIndex = hit, .aggro = 10,
//                         .projectile = HitOrigin{position, rotation}});
struct HitQuery {
    SkillData* skill = nullptr;
    const Skill_Hit_TableData* row = nullptr;  // none: the skill's own for this step and hit
    int prograssIndex = 0;
    int hitIndex = 0;
    int eventIndex = -1;
    int aggro = 0;
    // The volume stands where the projectile is. Without one it is turned as the attacker is, and stands at
    // `attackPos` or with the attacker.
    std::optional<HitOrigin> projectile;
    std::optional<glm::vec3> attackPos;
    // Where pushes and pulls start from, when that is neither the projectile nor the attacker.
    std::optional<HitOrigin> origin;
    bool useHitSound = true;
    std::string customSkillEventKey;
    AIModule* ignore = nullptr;              // is not struck
    AIModule* particleViewTarget = nullptr;  // shows the hit and takes its buffs, but no damage
    bool hitEvent = true;                    // whether those struck raise OnHitEvent
};

// NowHp: a share of the hit points that the target has left comes on top.
ENUM(CustomDamageDataType, None, NowHp)
struct CustomDamageData {
    CustomDamageDataType CustomDamage = CustomDamageDataType::None;
    float Value = 0;
};

// One hit on one unit, on its way through ApplySkill and HitToOther of the attacker, then HitFromOther and
// HitFromOtherActive of the target. Whoever wants to change it hands a copy on.
struct Hit {
    // What ApplySkill needs.
    SkillData* skill = nullptr;
    int prograssIndex = 0;
    int hitIndex = 0;
    AIModule* target = nullptr;
    AIFindType findType = AIFindType::AiModule;
    std::optional<HitOrigin> origin;  // none: where the attacker stands
    int aggro = 0;
    bool needBuff = false;
    bool isFirstHit = true;  // the first target of its query, which the attacker remembers
    bool useHitSound = true;
    bool linkCheck = true;
    std::string customSkillEventKey;
    AIModule* particleViewTarget = nullptr;
    bool hitEvent = true;
    CustomDamageData customDamageData;

    // What ApplySkill works out, and HitToOther needs beside the target. That adds the attacker.
    AIModule* attacker = nullptr;
    glm::vec3 point{0};
    Consts::HIT_USE_TYPE hitUseType = Consts::HIT_USE_TYPE::damage;
    float multiplier = 0;
    float sendDp = 0;
    const HitPhysics* hitPhysics = nullptr;  // none: the target isn't moved
};

// What the attacker learns of one hit, once, after all its targets.
struct HitReport {
    SkillData* skill = nullptr;
    int prograssIndex = 0;
    int hitIndex = 0;
    int count = 0;          // of those struck
    bool linkCheck = true;  // whether it counts for the combo
    bool useSound = true;
};

// An amount that a unit loses, or gains when its type is one of healing.
struct HpChange {
    float amount = 0;
    DamageUIType type = DamageUIType::Normal;
    AIModule* source = nullptr;
    std::optional<glm::vec3> point;  // of its number; none: at the unit
    AIFindType findType = AIFindType::None;
    bool displayNumber = true;
    bool ignorePrefectDefence = false;

    bool IsHeal() const { return type == DamageUIType::Heal || type == DamageUIType::ContinuousHeal; }
};

struct DamageResult {
    float damage = 0;
    float lifeSteal = 0;
    DamageUIType type = DamageUIType::Normal;
};
