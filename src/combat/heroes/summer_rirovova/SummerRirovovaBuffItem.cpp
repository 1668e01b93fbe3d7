/*
 * Takes a pooled treat from the throw to its pick-up or its end. ItemDataSetting has to come
 * first, since it binds the owner, the buff and the callback that the rest relies on. SpawnItem
 * then places the treat, turns it and starts a routine, which marks the landing point after a
 * second and looks for the owner in each frame from then on. Both endings hand the treat to the
 * callback.
 */
#include "combat/heroes/summer_rirovova/SummerRirovovaBuffItem.h"

#include "combat/heroes/summer_rirovova/SummerRirovovaUnit.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

#include <algorithm>

glm::vec3 SummerRirovovaBuffItemParticleColl::GetParticlePosition() const {
    const auto* effect = Get<ParticleEffect>();
    return effect ? effect->FirstParticlePosition().value_or(glm::vec3(0)) : glm::vec3(0);
}

void SummerRirovovaBuffItemParticleColl::SetSpeed(float timeScale) const {
    // The flight has to keep the owner's time, because SpawnAfterCo waits for the landing by that
    // clock.
    for (ParticleEffect* effect : GetObject().GetAllInChildren<ParticleEffect>()) effect->speed = timeScale;
}

void SummerRirovovaBuffItem::ItemDataSetting(int index, SummerRirovovaUnit& owner, Callback endCallback) {
    ItemIndex = index;
    _aiModule = &owner;
    // The row is chosen once, by the breakthrough at this moment; later throws use the same one.
    _buff = HeroUnit::BuffRow(owner.Breakthrough >= 6 ? _awakenBuffID : _buffID);
    _endCallback = std::move(endCallback);
}

void SummerRirovovaBuffItem::OnFrame() {
    if (!_aiModule) return GetObject().Destroy();
    _collCheckObj->SetSpeed(_aiModule->UnitTimeScale());
}

void SummerRirovovaBuffItem::SpawnItem(glm::vec3 position) {
    constexpr float height = 0.6f;
    GetTransform().SetPosition({position.x, _aiModule->Position().y + height, position.z});
    _collCheckObj->SetActive(true);
    _positionCheckObj->SetActive(false);
    CheckRay();
    _spawnAfterCo.Restart(*this, SpawnAfterCo());
}

// With walls all around, it comes back to the direction that it began with.
void SummerRirovovaBuffItem::CheckRay() {
    constexpr int step = 10;
    constexpr float reach = 3;
    glm::vec3 angles = GetTransform().EulerAngles();
    const float start = Random::Range(0.0f, 360.0f);
    // Tries directions ten degrees apart from a random start and keeps the first clear one. With a
    // start of 200 and walls at 200 and 210, it stays at 220.
    for (int turn = 0; turn <= 360; turn += step) {
        angles.y = start + static_cast<float>(turn);
        GetTransform().SetRotation(Euler(angles));
        if (!_checkLayer.DistanceAhead(_aiModule->Position(), GetTransform().Forward(), reach)) return;
    }
}

glm::vec3 SummerRirovovaBuffItem::LandingPoint() const {
    return _positionCheckObj->GetTransform().Position();
}

Routine SummerRirovovaBuffItem::SpawnAfterCo() {
    co_await _aiModule->UnitSeconds(1);
    _positionCheckObj->GetTransform().SetLocalPosition(_collCheckObj->GetParticlePosition());
    _positionCheckObj->SetActive(true);
    for (float time = 0; _aiModule && time < _during;) {
        // Without a buff row nothing can be picked up, and the treat just lies until its time is
        // over.
        if (_buff && IsOwnerOnIt()) co_return UseItem(*_buff);
        time += _aiModule->UnitDeltaTime();
        co_await NextFrame();
    }
    DisableItem();
}

bool SummerRirovovaBuffItem::CheckOwner(const AIUnit* unit) const { return unit && unit == _aiModule.Get(); }

bool SummerRirovovaBuffItem::IsOwnerOnIt() const {
    const glm::vec3 point = LandingPoint();
    const auto isOwners = [this](const Collider* collider) { return CheckOwner(collider->Get<AIUnit>()); };
    // The cheap distance test spares the physics query while she is far away. Both must hold.
    return glm::distance(_aiModule->Position(), point) < 1 &&
           std::ranges::any_of(Physics::OverlapSphere(point, _itmeCheckRadius), isOwners);
}

void SummerRirovovaBuffItem::UseItem(const Buff_TableData& row) {
    _aiModule->AddBuff({.row = &row, .source = _aiModule});
    _aiModule->ClearDebuffToBuffItem();
    DisableItem();
}

void SummerRirovovaBuffItem::DisableItem() {
    // Stopped before the treat goes back, so that nothing of this throw can act on the next.
    _spawnAfterCo.Stop();
    _endCallback(*this);
}
