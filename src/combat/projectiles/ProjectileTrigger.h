#pragma once

#include "combat/projectiles/ProjectileBase.h"

#include <functional>
#include <vector>

class Body;
class SphereCollider;

// A projectile that strikes by touching: the first enemy or wall for shots that its sphere meets makes it
// hit. Who is hurt is then up to the hit row's own volume. It has the usual parts of a flying shot, all
// optional; the kinds built on it make it fly.
class ProjectileTrigger : public ProjectileBase {
public:
    Body* Rigidbody() const { return _rigidbody; }

    // The body's speed follows too, except to a standstill: a stopped shooter's shots fly on.
    void UpdateSimulationSpeed(float timeScale) override;
    void OnTriggerEntered(Collider& other) override;

    FIELDS(ProjectileTrigger, _hitStop)
    OPTIONAL_FIELDS(ProjectileTrigger, _mainParticle, _explosionPoint, _particleSystem, _loopParticels,
                    _rigidbody, _collider)

protected:
    void InitEvent() override;
    void DataPreEvent() override;
    void PreShootEvent() override;
    void PreHitEvent() override;
    void DisableEvent() override;

    virtual void MainParticleActive(bool value) { Show(_mainParticle, value); }
    virtual void PreHit() { Hit(); }  // a contact counts
    void ColliderSwitch(bool on);
    void ExplosionPointActive(bool value) { Show(_explosionPoint, value); }
    void SetEmission(bool isOn);

    // Sets it off from a standstill, in the shooter's time.
    void Launch(glm::vec3 impulse);
    void StopBody();
    // Calls `step` in each physics step with the squared distance flown. It ends at the range, or when the
    // shot has had ample time to get there.
    Routine FlyToRange(std::function<void(float distance)> step = {});
    float MostFlightTime(float distance) const;

    static bool IsOnLayer(const Collider& collider, int layer);
    static bool IsShotWall(const Collider& collider);

    Ref<Object> _mainParticle;    // shown while it flies
    Ref<Object> _explosionPoint;  // shown from the hit on
    Ref<Body> _rigidbody;         // none: the one on its object, or a new one
    Ref<SphereCollider> _collider;
    bool _hitStop = false;  // a hit stops it, and it touches nothing more

private:
    // Trails, which emit while it flies.
    Ref<ParticleEffect> _particleSystem;
    std::vector<Ref<ParticleEffect>> _loopParticels;
    float _lastTimeScale = 1;  // that its velocity is for
};
