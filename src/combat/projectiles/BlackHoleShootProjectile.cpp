/*
 * Draws units towards a flying shot. BlackHoleFollow keeps the set of units in reach from trigger
 * events, and the BlackHole routine adds a pull to them at each physics step until its time is up,
 * then plays the collapse and ends the projectile.
 */
#include "combat/projectiles/BlackHoleShootProjectile.h"

#include "combat/heroes/kit/HeroArgs.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/scene/SceneHelpers.h"
#include "engine/navigation/PathFollower.h"
#include "engine/physics/CharacterMotor.h"
#include "engine/physics/Collider.h"
#include "engine/physics/SphereCollider.h"
#include "tables/battle/Skill_Hit_Table.h"

void BlackHoleFollow::Init(float radius) { _sphereCollider->SetRadius(radius); }

void BlackHoleFollow::OnTriggerEntered(Collider& other) {
    if (AIModule* unit = ExtensionMethod::GetAiModule(other.GetObject())) _aiModules.Add(*unit);
}

void BlackHoleFollow::OnTriggerLeft(Collider& other) { _aiModules.Remove(other.Get<AIModule>()); }

void BlackHoleShootProjectile::SetHitTableData(int hitIndex) {
    HorizontalProjectile::SetHitTableData(hitIndex);
    _blackHoleTime = HitArgs(_skillHitTableData, Key()).Custom(0, _blackHoleTime);
}

void BlackHoleShootProjectile::ShootEvent() {
    // Empties the set before the first pull, so that units left from an earlier shot aren't drawn
    // in.
    _blackHoleFollow->Clear();
    StartRoutine(BlackHole());
    HorizontalProjectile::ShootEvent();
}

Routine BlackHoleShootProjectile::BlackHole() {
    // Counts in the same fixed steps that scale the pull, so force and duration slow down or speed
    // up together.
    for (float time = 0; time < _blackHoleTime; time += UnitFixedDeltaTime()) {
        co_await PhysicsStep();
        Follow(UnitFixedDeltaTime());
    }
    ExplosionPointActive(false);
    Show(_end, true);
    co_await UnitSeconds(0.5f);
    PlayAttackSound();
    co_await Disable(2);
}

void BlackHoleShootProjectile::Follow(float seconds) const {
    for (const AIModule* unit : _blackHoleFollow->AiModules().Units()) {
        if (unit->SuperArmor()) continue;
        const glm::vec3 way = ExtensionMethod::Vector2(GetTransform().Position() - unit->Position());
        const float distance = glm::length(way);
        // The pull is full outside _radius and shrinks in proportion inside it, so units don't
        // shoot past the centre. With a force of 2 and a radius of 0.5, a unit 0.25 away gets a
        // pull of 1 a second.
        const glm::vec3 pull =
            SafeNormalize(way) * _force * seconds * (distance < _radius ? distance / _radius : 1);
        // Only one of the two movers gets the pull, or it would count twice; an enabled motor
        // comes first.
        if (CharacterMotor* motor = unit->Motor(); motor && motor->Enabled())
            motor->extraVelocity += pull;
        else if (unit->AiPath())
            unit->AiPath()->extraVelocity += pull;
    }
}

void BlackHoleShootProjectile::DisableEvent() {
    HorizontalProjectile::DisableEvent();
    Show(_end, false);
}
