#pragma once

#include "combat/units/Hit.h"
#include "combat/visuals/IndicatorLease.h"
#include "core/Consts.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class AudioSource;
class ParticleEffect;
class ProjectileBase;
struct ProjectileLaunch;
struct Skill_TableData;
class TimelinePlayer;

// One shot of a projectile, for an owner that may want to end it early. Once the projectile is back in its
// pool, or out again for somebody else, it is out of this handle's reach.
class ShotHandle {
public:
    ShotHandle() = default;
    explicit ShotHandle(ProjectileBase& projectile);

    // The projectile while this shot lasts, else none.
    ProjectileBase* Get() const;
    void ForceDisable(float displayTime) const;

private:
    Ref<ProjectileBase> _projectile;
    int _shot = 0;
};

// Everything that a skill sends into the battle: shots, beams, zones, shields. The battle's pool lends an
// instance for one shot, with one hit row. The base fixes the order of a shot's steps, and each kind changes
// a few of them:
//
//     Shoot    InitEvent, DataPreEvent, SetHitTableData, PreShootEvent, it is shown, ShootEvent
//     Hit      PreHitEvent, the sounds, HitEndEvent
//     Disable  a wait, DisableEvent, Dispose
//
// A projectile never works out damage: it asks its shooter to. It lives in the shooter's time, but its
// routines are its own, so it ends and goes back to the pool whatever becomes of the shooter. Without one it
// runs at normal speed and strikes nobody. Going back hides it, which ends all its routines.
class ProjectileBase : public Component {
public:
    virtual void Shoot(const std::string& key, const ProjectileLaunch& launch);
    // At most once a shot.
    virtual void Hit();
    // Ends the shot after some seconds of the shooter's time.
    void ForceDisable(float displayTime);
    // Gives it back to the pool, unless it is there already.
    void Dispose();

    // From its own animation.
    virtual void CustomEvent1() {}
    virtual void CustomEvent2() {}
    virtual void AnimationEnd() {}

    // Keeps its effects and animations in step with the shooter's time.
    virtual void UpdateSimulationSpeed(float timeScale);

    const std::string& Key() const { return _key; }
    bool IsOut() const { return _isOut; }
    int ShotNumber() const { return _shotNumber; }
    // For one that is part of a larger projectile: it is told in place of the pool.
    void SetOnReturn(std::function<void()> onReturn) { _onReturn = std::move(onReturn); }

    bool ExplosionSoundPlay() const { return _useExplosionSoundPlay; }
    void SetExplosionSoundPlay(bool play) { _useExplosionSoundPlay = play; }
    bool HitSoundPlay() const { return _useHitSoundPlay; }
    void SetHitSoundPlay(bool play) { _useHitSoundPlay = play; }

    void OnCreated() override;
    void OnDestroyed() override;

    FIELDS(ProjectileBase, _useExplosionSoundPlay, _useHitSoundPlay, _useCustomSound, _addtiveIndex,
           _hitSoundName)
    OPTIONAL_FIELDS(ProjectileBase, _audioSource, _scaledByRadius)
    OPERATIONS(ProjectileBase, ForceDisable, CustomEvent1, CustomEvent2, AnimationEnd)

protected:
    // One of the step's hit rows.
    struct HitRow {
        const Skill_Hit_TableData* row = nullptr;  // none: there is no such row, and so no strike
        int index = 0;
    };

    // A unit, and whether it was met itself or in one of its hit links.
    struct Found {
        Ref<AIModule> unit;
        AIFindType findType = AIFindType::None;
    };

    // Strikes one after another, in the shooter's time.
    struct Series {
        // Each wait begins after the last strike, or what a wait ran over is taken off the next one.
        enum class Pace { Waits, CatchesUp };

        int count = 1;
        float interval = 0;
        bool waitsFirst = false;
        Pace pace = Pace::Waits;
    };

    virtual void InitEvent() {}  // once in an instance's life
    virtual void DataPreEvent() {}
    virtual void SetHitTableData(int hitIndex);
    virtual void PreShootEvent() {}
    virtual void ShootEvent() {}
    virtual void PreHitEvent() {}
    virtual void HitEndEvent();
    virtual void DisableEvent() {}
    virtual Routine Disable(float displayTime);

    // Marks it as lent, for a kind whose Shoot is all its own.
    void BeginShot(const std::string& key, AIModule* shooter);
    void ShotInit();
    void DisableNow();  // DisableEvent and Dispose

    // The shooter's time.
    float UnitTimeScale() const;
    float UnitDeltaTime() const;
    float UnitFixedDeltaTime() const;
    Routine UnitSeconds(float seconds) const;
    // Calls `step` once a frame with the share of the time that has gone, the last time with 1.
    Routine OverUnitTime(float seconds, std::function<void(float share)> step) const;
    Routine Repeat(Series series, std::function<void(int index)> strike) const;

    glm::quat ShooterRotation() const;
    bool ShooterIsDead() const;
    bool IsEnemy(const AIModule* unit) const;  // one that takes part in the fight
    // As many as the carried row may strike, whatever its sector says.
    std::vector<Found> EnemiesAmong(std::vector<Collider*> colliders) const;
    std::vector<Found> EnemiesAround(glm::vec3 center, float radius) const;

    HitRow CarriedRow() const { return {_skillHitTableData, _hitIndex}; }
    HitRow RowAt(int index) const;
    HitOrigin Here() const;
    HitQuery Query(HitRow hit, HitOrigin at) const;
    // Has the shooter resolve a row, and says how many were struck.
    int Strike(const HitQuery& query) const;
    int Strike(HitRow hit, HitOrigin at) const { return Strike(Query(hit, at)); }
    // The same for kinds that play the hit sound themselves, unless their template says not to.
    int StrikeWithOwnSound(HitRow hit, HitOrigin at) const;
    // As many strikes as the carried row says, and at least one.
    Series CarriedSeries() const;

    // A hit on one unit, without a volume and without buffs, that comes from where the shooter stands.
    struct StepAndHit {
        int step = 0;
        int hit = 0;
    };
    ::Hit DirectHit(const Found& target, StepAndHit row) const;
    void Apply(const ::Hit& hit) const;
    // Tells the shooter that a direct hit has struck so many.
    void Report(const ::Hit& hit, int count) const;

    // Adds a circle of the attack radius to its marks on the ground. They go with the shot at the latest.
    void ShowCircleIndicator(HitOrigin at);
    Routine FillIndicators(float seconds);  // and stops them
    IndicatorGroup _indicators;

    // On its own channel.
    void PlaySound(const std::string& name, bool wanted = true, bool counted = false) const;
    void PlayAttackSound() const;
    void PlayHitSound() const;
    void PlayCustomSound() const;
    void PlayAllSound() const;
    // Quieter with every copy of the sound that plays already.
    void PlayAttackSoundCountCheck() const;
    void PlayHitSoundCountCheck() const;

    // Shows or hides a part that the template may do without.
    static void Show(Object* part, bool shown);
    static void Show(const std::vector<Ref<Object>>& parts, bool shown);

    // Leaves exactly so many hidden copies of one of its parts in a list; empty objects without such a part.
    void ProvideCopies(std::vector<Ref<Object>>& copies, const Object* origin, int count);
    // Puts each part somewhere on a disc, and says where.
    static std::vector<glm::vec3> ScatterOver(const std::vector<Ref<Object>>& parts, glm::vec3 center,
                                              float radius);

    struct Effect {
        Ref<ParticleEffect> particles;
        float ownSpeed = 1;
    };
    std::vector<Effect> _effects;
    std::vector<Ref<TimelinePlayer>> _timelines;

    bool _useExplosionSoundPlay = true;  // the attack sound
    bool _useHitSoundPlay = true;
    bool _useCustomSound = false;
    int _addtiveIndex = 0;  // added to the hit index that it is shot with

    // The shot.
    Ref<AIModule> _shooter;
    std::shared_ptr<SkillData> _skillData;
    const Skill_TableData* _skillTableData = nullptr;
    const Skill_Hit_TableData* _skillHitTableData = nullptr;
    int _progressIndex = 0;
    int _hitIndex = 0;
    int _eventIndex = -1;
    int _aggro = 0;
    float _multiplier = 0;
    float _speed = 0;
    float _distance = 0;
    float _realRange = 0;  // the distance squared
    float _endTime = 0;
    float _hitRadius = 0;
    float _attackRadius = 0;
    glm::vec3 _shootPosition{0};
    glm::vec3 _targetPosition{0};  // at the shooter's height
    Consts::INDICATOR_TYPE _indicatorType = Consts::INDICATOR_TYPE::none;
    bool _isHit = false;

private:
    void InitOnce();
    void AdoptEffects(const Object& part);
    void ReadRows(const ProjectileLaunch& launch);
    void FetchSoundNames();
    void DressEffects();

    std::string _key;
    int _shotNumber = 0;
    bool _isOut = false;
    bool _isInit = false;
    std::function<void()> _onReturn;
    // Effects that are drawn for a radius of 1 and take that of the hit row.
    std::vector<Ref<Object>> _scaledByRadius;

    Ref<AudioSource> _audioSource;
    std::string _audioGuid;
    bool _isCached = false;  // an instance keeps the sounds of its first shot
    std::string _attackSoundName, _customSoundName, _hitSoundName;
};
