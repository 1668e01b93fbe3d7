/*
 * Runs the pools of projectiles, effects and indicators, and passes hits and damage numbers on to
 * two batched displays. All these pools share one path: Prepare makes a hidden origin and
 * registers it under a key, TakeFromPool lends a copy, ReturnToPool hides it and gives it back. A
 * copy has to go back under the key it was taken with. CombatPool::Clear destroys the pooled
 * objects, units included.
 */
#include "combat/battle/CombatControllerBase.h"

#include "combat/projectiles/ProjectileBase.h"
#include "combat/units/AIModule.h"
#include "combat/visuals/BRG_DamageUI.h"
#include "combat/visuals/BRG_HitUI.h"
#include "combat/visuals/BuffObject.h"
#include "combat/visuals/GenParticle.h"
#include "combat/visuals/IndicatorObject.h"
#include "core/ResourceManager.h"

namespace {

// Made ahead by InitializeProjectileCash. A projectile first asked for in GetProjectile starts
// with none.
constexpr int ProjectileCopies = 10;
constexpr int EffectCopies = 5;

// The caller chooses by shown whether the copy appears at once. Projectiles and one-time particles
// come hidden, so they can be placed first; GenParticles and indicators come visible.
template <class T>
T* TakeFromPool(MultiObjectPool<std::string, T>& pool, const std::string& key, bool shown) {
    T* copy = pool.GetObject(key);
    if (!copy) return nullptr;
    // Types with a PoolKey remember where they belong, so the right key is at hand for the return.
    // For types without that member the line is left out when the template is compiled.
    if constexpr (requires { copy->PoolKey = key; }) copy->PoolKey = key;
    copy->GetObject().CreateHidden();
    copy->GetObject().SetActive(shown);
    return copy;
}

template <class T>
void ReturnToPool(MultiObjectPool<std::string, T>& pool, const std::string& key, T& copy) {
    // Hidden before it goes back, so that no idle copy remains on the screen.
    copy.GetObject().SetActive(false);
    pool.DisposeObject(key, &copy);
}

template <class T>
void DestroyPool(MultiObjectPool<std::string, T>& pool) {
    // Walks the children of the pool's parents, so a lent copy that still hangs there is destroyed
    // along with the idle ones.
    for (const Object* parent : pool.GetPoolParents())
        for (Object* copy : parent->Children()) copy->Destroy();
    // Comes last, because the parents are asked of the pool itself.
    pool.Clear();
}

}  // namespace

void CombatPool::Clear() {
    DestroyPool(IndicatorCachPool);
    DestroyPool(GenParticleCachPool);
    DestroyPool(BuffParticleCachPool);
    DestroyPool(ProjectileCashPool);
    DestroyPool(UnitCashPool);
}

// Makes the one inactive object from which a pool takes its copies. It hangs under _origins, away
// from the copies, and bears the name of the template's root. A missing template gives null, which
// callers must check.
Object* CombatControllerBase::MakeOrigin(const std::string& key) {
    const auto original = ResourceManager::Instance()->Load<Template>(key, true);
    if (!original) return nullptr;
    Object& origin = original->Instantiate(_origins);
    origin.SetName(original->Root().Name());
    origin.SetActive(false);
    return &origin;
}

template <class T>
void CombatControllerBase::Prepare(MultiObjectPool<std::string, T>& pool, const std::string& key,
                                   const std::string& asset, int copies) {
    // The first call for a key settles it. After InitializeProjectileCash has made 10 copies, the
    // call with 0 in GetProjectile therefore changes nothing.
    if (key.empty() || pool.HasKey(key)) return;
    const Object* origin = MakeOrigin(asset);
    // A key without a template is kept too, so that it isn't looked for again at every blow.
    T* component = origin ? origin->Get<T>() : nullptr;
    // With no component there is nothing to copy, so the number is forced to 0 and the key alone
    // is registered.
    pool.CashObject(key, component, _anyPoolParent, component ? copies : 0);
}

void CombatControllerBase::InitializeProjectileCash(const std::string& key) {
    Prepare(_combatPool.ProjectileCashPool, key, key, ProjectileCopies);
}

ProjectileBase* CombatControllerBase::GetProjectile(const std::string& key) {
    // Projectiles prepare themselves when asked for. GetOneTimeParticle, GetGenParticle and
    // GetIndicatorObject don't, so their keys must have been initialized before.
    Prepare(_combatPool.ProjectileCashPool, key, key, 0);
    return TakeFromPool(_combatPool.ProjectileCashPool, key, false);
}

ProjectileBase* CombatControllerBase::GetProjectile(const std::string& key, const ProjectileLaunch& launch) {
    ProjectileBase* projectile = GetProjectile(key);
    if (!projectile) return nullptr;
    Transform& place = projectile->GetTransform();
    // Each part that isn't given leaves the copy as it is. All of them are set before Shoot, so
    // that it starts from the right place.
    if (launch.basePosition) place.SetPosition(*launch.basePosition);
    if (launch.baseRotation) place.SetRotation(*launch.baseRotation);
    if (launch.baseScale) place.SetLocalScale(*launch.baseScale);
    projectile->Shoot(key, launch);
    return projectile;
}

void CombatControllerBase::DisposeProjectileCash(const std::string& key, ProjectileBase& projectile) {
    ReturnToPool(_combatPool.ProjectileCashPool, key, projectile);
}

void CombatControllerBase::InitializeOneTimeParticleCache(const std::string& key) {
    Prepare(_combatPool.BuffParticleCachPool, key, key, EffectCopies);
}

BuffObject* CombatControllerBase::GetOneTimeParticle(const std::string& key) {
    return TakeFromPool(_combatPool.BuffParticleCachPool, key, false);
}

BuffObject* CombatControllerBase::TryGetOneTimeParticle(const std::string& key) {
    // Costs little when repeated, since Prepare returns at once for a key it knows.
    InitializeOneTimeParticleCache(key);
    return GetOneTimeParticle(key);
}

void CombatControllerBase::DisposeOneTimeParticleCache(const std::string& key, BuffObject& particle) {
    ReturnToPool(_combatPool.BuffParticleCachPool, key, particle);
}

void CombatControllerBase::InitializeGenParticleCache(const std::string& key) {
    Prepare(_combatPool.GenParticleCachPool, key, key, EffectCopies);
}

GenParticle* CombatControllerBase::GetGenParticle(const std::string& key) {
    return TakeFromPool(_combatPool.GenParticleCachPool, key, true);
}

void CombatControllerBase::DisposeGenParticleCache(const std::string& key, GenParticle& particle) {
    ReturnToPool(_combatPool.GenParticleCachPool, key, particle);
}

void CombatControllerBase::InitializeIndicatorCache(const std::string& key) {
    // The prefix belongs to the asset alone: key "X" loads "Indicator/X", while taking and
    // returning use plain "X".
    Prepare(_combatPool.IndicatorCachPool, key, "Indicator/" + key, EffectCopies);
}

IndicatorObject* CombatControllerBase::GetIndicatorObject(Consts::INDICATOR_TYPE type) {
    using enum Consts::INDICATOR_TYPE;
    // The three variants of a shape share one pool. A type that is neither box nor circle gives
    // null, and ShowIndicator then shows nothing.
    if (type == box || type == box_projectile || type == box_absolute)
        return GetIndicatorObject(BoxIndicatorKey);
    if (type == circle || type == circle_projectile || type == circle_absolute)
        return GetIndicatorObject(CircleIndicatorKey);
    return nullptr;
}

IndicatorObject* CombatControllerBase::GetIndicatorObject(const std::string& key) {
    return TakeFromPool(_combatPool.IndicatorCachPool, key, true);
}

void CombatControllerBase::DisposeIndicatorObjectCache(const std::string& key, IndicatorObject& indicator) {
    ReturnToPool(_combatPool.IndicatorCachPool, key, indicator);
}

void CombatControllerBase::ShowIndicator(const IndicatorArea& area, float duration) {
    IndicatorObject* mark = GetIndicatorObject(area.type);
    if (!mark) return;
    // The copy may have served another area before, so it gets the new one before its progress
    // starts.
    mark->Init(area);
    mark->StartPrograss(duration);
}

void CombatControllerBase::InitBatchedDisplays() {
    // The displays are searched for just while they are unknown, but their Init runs at each call
    // with the camera's current base angle. Until they are found, the display methods below do
    // nothing.
    if (!_bRG_DamageUI) _bRG_DamageUI = GetInChildren<BRG_DamageUI>();
    if (!_bRG_HitUI) _bRG_HitUI = GetInChildren<BRG_HitUI>();
    if (_bRG_DamageUI) _bRG_DamageUI->Init(_camera.baseAngle);
    if (_bRG_HitUI) _bRG_HitUI->Init(_camera.baseAngle);
}

void CombatControllerBase::InitializeHitObjectCash(const std::string& key, bool isPlayer) {
    // An empty key means that there is no hit effect, here as in DisplayHitObject.
    if (_bRG_HitUI && !key.empty()) _bRG_HitUI->Init(key, isPlayer ? 2000 : 100);
}

void CombatControllerBase::DisplayHitObject(const std::string& key, glm::vec3 position) {
    if (_bRG_HitUI && !key.empty()) _bRG_HitUI->Display(key, position);
}

void CombatControllerBase::DisplayNumber(int value, DamageUIType type, glm::vec3 position) {
    if (_bRG_DamageUI) _bRG_DamageUI->Display(value, position, type);
}
