#pragma once

#include "combat/projectiles/ProjectileBase.h"
#include "engine/animation/Curve.h"

class SphereCollider;
class ZuvuzeUnit;

// The edge of a blade: it tells Zuvuze of each enemy that it touches. Only the first of a flight makes a
// sound, and with her active A shortens the cooldown of her special.
class ZuvuzeNormalLink final : public Component {
public:
    void Init(int prograss, int hit, ZuvuzeUnit* mastar);
    void MoveStart() { _isHit = false; }

    void OnTriggerEntered(Collider& other) override;

    FIELDS(ZuvuzeNormalLink, _key)

private:
    // "ActiveA1" for a single blade, "ActiveA2" in a volley; any other is the normal attack.
    std::string _key;

    Ref<ZuvuzeUnit> Master;
    int _prograss = 0;
    int _hit = 0;
    bool _isHit = false;
};

// A blade that glides along a way of its own. The projectile stays where it was shot; only the blade moves.
class ZuvuzeProjectile : public ProjectileBase {
public:
    void OnCreated() override;

    FIELDS(ZuvuzeProjectile, _collider, _zuvuzeNormalLink, _moveObj, _startPosision, _endPosision, _pathSpeed,
           _curve, _useShootPos, _shootPos1, _shootPos2, _rotationOption, _cacheObj)
    OPTIONAL_FIELDS(ZuvuzeProjectile, _startObjs)

protected:
    void ShootEvent() override;
    void DisableEvent() override { Show(_startObjs, false); }

    virtual void SubShootEvent() {}
    virtual Routine MovementStart();
    Routine Glide();
    // One flight, in which it cuts. `place` is given the share of it that is done.
    Routine Fly(std::function<void(float lerp)> place);

    Ref<Object> _moveObj;
    Ref<ZuvuzeUnit> _zuvuzeUnit;

private:
    void TakeShootPos();

    Ref<SphereCollider> _collider;
    Ref<ZuvuzeNormalLink> _zuvuzeNormalLink;
    glm::vec3 _startPosision{0}, _endPosision{0};
    float _pathSpeed = 1;  // flights a second
    Curve _curve = Curve::Linear();
    // It starts from one side of her and the next from the other, and each counts towards her volley.
    bool _useShootPos = false;
    glm::vec3 _shootPos1{0}, _shootPos2{0};
    std::vector<Ref<Object>> _startObjs;
    bool _rotationOption = false;  // it flies where the player steers
    bool _cacheObj = false;        // it is part of a volley, and not of the pool
};

// The blade of her normal attack. It waits at the end of its way, and cuts again when it is called back.
class ZuvuzeNormalProjectile final : public ZuvuzeProjectile {
public:
    // Does nothing unless it waits.
    void ReturnObj();

    FIELDS(ZuvuzeNormalProjectile, _activeTime)
    OPTIONAL_FIELDS(ZuvuzeNormalProjectile, _finishObj, _returnObj)

private:
    void SubShootEvent() override;
    Routine MovementStart() override;
    void DisableEvent() override;
    Routine WaitActive();
    Routine MovementEnd();
    void StopWaiting();

    float _activeTime = 3;  // from the shot on
    Ref<Object> _finishObj;
    std::vector<Ref<Object>> _returnObj;

    bool _active = false;
    RoutineSlot _waitActive;
};

// A volley: it shoots the blades below it one after another, each from a place of its own.
class ZuvuzeMultiProjectile final : public ProjectileBase {
public:
    void Shoot(const std::string& key, const ProjectileLaunch& launch) override;

    FIELDS(ZuvuzeMultiProjectile, _projectiles, _waitTime)

private:
    Routine Wait(ProjectileLaunch launch);
    void DisableEvent() override;

    std::vector<Ref<ZuvuzeProjectile>> _projectiles;
    float _waitTime = 0.1f;
};
