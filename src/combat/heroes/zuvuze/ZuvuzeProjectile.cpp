/*
 * Flies Zuvuze's blades and turns what they touch into cuts. ShootEvent prepares a blade and
 * starts MovementStart, which moves it through Fly; Fly opens the collider for the flight, and the
 * link on the blade hands the enemies it meets to ZuvuzeUnit, which deals the damage. A normal
 * blade then joins the unit's list and waits for ReturnObj or for its time to run out. A volley
 * shoots its own blades one after another and disposes of them when it is disabled itself.
 */
#include "combat/heroes/zuvuze/ZuvuzeProjectile.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/zuvuze/ZuvuzeUnit.h"
#include "combat/units/UnitHelpers.h"
#include "engine/base/Numbers.h"
#include "engine/physics/SphereCollider.h"

namespace {

constexpr float BladeFadeSeconds = 2;
// To the right, up and ahead, as the volley faces.
constexpr glm::vec3 VolleyOffsets[] = {{1, 1.4f, 0},  {-1, 0.4f, 0}, {1, 0.4f, 0},
                                       {-1, 1.4f, 0}, {-1, 0.9f, 0}, {1, 0.9f, 0}};

}  // namespace

void ZuvuzeNormalLink::Init(int prograss, int hit, ZuvuzeUnit* mastar) {
    _prograss = prograss;
    _hit = hit;
    Master = mastar;
}

void ZuvuzeNormalLink::OnTriggerEntered(Collider& other) {
    AIModule* unit = nullptr;
    const AIFindType findType = Utils::GetAiModule(other, unit);
    if (!unit || !Master || !Master->AttackTribeCheck(*unit, true)) return;
    // Set only after the tribe check, so touching a friend or a wall doesn't use up the first hit
    // of the flight.
    const bool isFirst = !std::exchange(_isHit, true);
    const ZuvuzeUnit::Cut cut{unit, findType, GetTransform().Position(), _prograss, _hit, isFirst};
    if (_key == "ActiveA1")
        Master->ActiveADamage1(cut);
    else if (_key == "ActiveA2")
        Master->ActiveADamage2(cut);
    else
        return Master->NormalDamage(cut);
    if (isFirst) Master->SpecialCoolTimeDiscount();
}

void ZuvuzeProjectile::OnCreated() {
    ProjectileBase::OnCreated();
    // An empty handler replaces the return to the pool, because the volley keeps this blade and
    // shoots it again.
    if (_cacheObj) SetOnReturn([] {});
}

void ZuvuzeProjectile::ShootEvent() {
    _zuvuzeUnit = dynamic_cast<ZuvuzeUnit*>(_shooter.Get());
    _zuvuzeNormalLink->Init(_progressIndex, _hitIndex, _zuvuzeUnit);
    if (_rotationOption) GetTransform().SetRotation(_shooter->SteeredAim());
    if (_useShootPos && _zuvuzeUnit) TakeShootPos();
    SubShootEvent();
    PlayCustomSound();
    StartRoutine(MovementStart());
}

void ZuvuzeProjectile::TakeShootPos() {
    GetTransform().Translate(_zuvuzeUnit->ActiveIndex == 0 ? _shootPos1 : _shootPos2);
    Show(_startObjs, true);
    _zuvuzeUnit->ActiveIndex = 1 - _zuvuzeUnit->ActiveIndex;
    ++_zuvuzeUnit->ActiveCount;
}

Routine ZuvuzeProjectile::MovementStart() {
    co_await Glide();
    co_await Disable(BladeFadeSeconds);
}

Routine ZuvuzeProjectile::Glide() {
    return Fly([this](float lerp) {
        _moveObj->GetTransform().SetLocalPosition(
            glm::mix(_startPosision, _endPosision, Clamp01(_curve(lerp))));
    });
}

// The blade is placed at its start before the collider opens, so it can't cut where its last
// flight ended. With a _pathSpeed of 2 and steps of 0.02 seconds, lerp grows by 0.04 and the
// flight takes about 25 steps, half a second. The last step may pass 1, which is why the callers
// clamp.
Routine ZuvuzeProjectile::Fly(std::function<void(float)> place) {
    place(0);
    _zuvuzeNormalLink->MoveStart();
    _collider->SetEnabled(true);
    for (float lerp = 0; lerp < 1;) {
        co_await PhysicsStep();
        lerp += UnitFixedDeltaTime() * _pathSpeed;
        place(lerp);
    }
    _collider->SetEnabled(false);
}

void ZuvuzeNormalProjectile::SubShootEvent() {
    _active = false;
    // Runs beside the flight: with the default 3 seconds and a flight of 1, the blade waits for 2.
    _waitActive.Restart(*this, WaitActive());
}

Routine ZuvuzeNormalProjectile::WaitActive() {
    co_await UnitSeconds(_activeTime);
    StopWaiting();
    co_await Disable(BladeFadeSeconds);
}

Routine ZuvuzeNormalProjectile::MovementStart() {
    co_await Glide();
    Show(_finishObj, true);
    _active = true;
    if (_zuvuzeUnit) _zuvuzeUnit->AddNormalProjectile(*this);
}

void ZuvuzeNormalProjectile::StopWaiting() {
    _active = false;
    if (_zuvuzeUnit) _zuvuzeUnit->RemoveNormalProjectile(*this);
}

void ZuvuzeNormalProjectile::ReturnObj() {
    if (!_active) return;
    StopWaiting();
    Show(_finishObj, false);
    // Otherwise the time limit could disable the blade on its way back.
    _waitActive.Stop();
    StartRoutine(MovementEnd());
}

Routine ZuvuzeNormalProjectile::MovementEnd() {
    Show(_returnObj, true);
    co_await Fly([this, lastPos = _moveObj->GetTransform().Position()](float lerp) {
        // Without a shooter the blade stops, but the flight runs on so that Fly still closes the
        // collider.
        if (!_shooter) return;
        const Object* pivot = _shooter->CameraBasicPivot;
        const Transform& home = pivot ? pivot->GetTransform() : _shooter->HitTargetObject();
        _moveObj->GetTransform().SetPosition(glm::mix(lastPos, home.Position(), Clamp01(lerp)));
    });
    co_await Disable(BladeFadeSeconds);
}

void ZuvuzeNormalProjectile::DisableEvent() {
    StopWaiting();
    Show(_finishObj, false);
    Show(_returnObj, false);
}

void ZuvuzeMultiProjectile::Shoot(const std::string& key, const ProjectileLaunch& launch) {
    BeginShot(key, launch.shooter);
    if (!_shooter) return Dispose();
    GetTransform().SetRotation(_shooter->SteeredAim());
    SetActive(true);
    for (ZuvuzeProjectile* blade : _projectiles) blade->SetActive(false);
    StartRoutine(Wait(launch));
}

// Takes the launch by value, since the routine outlives the call to Shoot. At 0.1 seconds apart,
// the sixth blade leaves half a second after the first. A blade beyond the sixth has no offset and
// starts at the launch position itself.
Routine ZuvuzeMultiProjectile::Wait(ProjectileLaunch launch) {
    for (std::size_t i = 0; i < _projectiles.size() && _shooter; ++i) {
        ProjectileLaunch shot = launch;
        if (i < std::size(VolleyOffsets)) shot.shootPosition += GetTransform().Rotation() * VolleyOffsets[i];
        _projectiles[i]->Shoot(Key(), shot);
        co_await UnitSeconds(_waitTime);
    }
    co_await Disable(1);
}

// Its blades are hidden with it before they have faded.
void ZuvuzeMultiProjectile::DisableEvent() {
    for (ZuvuzeProjectile* blade : _projectiles) blade->Dispose();
}
