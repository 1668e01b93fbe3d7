#pragma once

#include "combat/projectiles/ProjectileBase.h"
#include "engine/base/Enum.h"
#include "engine/render/Material.h"

#include <map>

class Animator;
class DaduvorGunbitProjectile;
class Renderer;
class ZivuveUnit;

// A formation of gun bits: small guns that float, moved by one animator. It plays one pattern at a time: it
// follows Zivuve, or attacks for one of her skills. Its hits are hers, but land where it stands. She fades it
// in and out, and each bit takes a part of that time for itself.
//
// It stands free in the scene from its first pattern until some time after Off.
class ZivuveGunbit : public Component {
public:
    ENUM_IN_CLASS(GunbitState, None, Normal, ActiveA, ActiveB, Special)

    struct Gunbit {
        Ref<Object> Pivot;                                // its muzzle
        std::vector<Ref<ParticleEffect>> NormalParticle;  // shots, which take turns
        Ref<ParticleEffect> ActiveAParticle, SpecialParticle;
        Ref<::Renderer> Renderer;
        glm::vec2 Seed{0};  // from when to when in a blend it fades; equal ends mean not at all
        bool IsOn = false;
        bool Shoot = false;     // it has fired since its fade began
        float OriginValue = 0;  // how far the last fade-out got
        float FadeValue = 0;    // and how much of it had dissolved by then
        std::size_t NextShot = 0;

        void DisplayNormalParticle();
        void DisplaySpecialParticle() const;
        // How much of it has dissolved at a moment of a fade.
        float OnDissolve(float time) const;
        float OffDissolve(float time) const;
        void SetDissolve(float value) const;
    };

    // The skill behind one of its patterns.
    void Init(GunbitState state, SkillData& skill);
    GunbitState State() const { return _gunbitState; }
    Object* CameraPivot1() const { return _cameraPivot1; }
    Object* CameraPivot2() const { return _cameraPivot2; }

    // Begin a fade; the time of the others goes from 0 to 1.
    void ToOn();
    void ToOff();
    bool IsOn() const { return _isOn; }
    void SetSeed(int index);
    void UpdateOnDissolve(float time);
    void UpdateOffDissolve(float time);
    // Goes on from where a fade-out was cut short.
    void ForceUpdateOffDissolve(float time);

    void PlayIdle();
    void PlayNormal();
    // The normal attack lasts its full time from now on.
    void NormalTimeClear() { _localNormalTime = 0; }
    void PlayActiveA();
    void PlayActiveB(DaduvorGunbitProjectile& projectile);
    void PlaySpecial();
    // Ends the pattern, and hides it once its effects have had time to end.
    void Off();

    // From its animation; the numbers are those of bits and of effects.
    void ActiveNormal(int bit);
    void ActiveADamage() { Strike(0); }
    void ActiveADisplayReady();
    void ActiveADisplay(int effect);
    void SpecialDamage1Active() { _specialDamage1.Restart(*this, StrikeOnAndOn(0)); }
    void SpecialDamage1UnActive() { _specialDamage1.Stop(); }
    void SpecialDamage2Active() { _specialDamage2.Restart(*this, StrikeOnAndOn(1)); }
    void SpecialDamage2UnActive() { _specialDamage2.Stop(); }
    void SpecialDamage3() { Strike(2); }
    void ActiveSpecial(int bit);
    void ActiveSpecialObject(int effect);
    void DisableSpecialGunbit();

    void OnLateFrame() override;

    FIELDS(ZivuveGunbit, _animator, _normals, _toOn, _toOff, _speed, _rotationSpeed, _maxActiveATime,
           _maxNormalTime)
    OPTIONAL_FIELDS(ZivuveGunbit, zivuve, _cameraPivot1, _cameraPivot2, _activeA, _specialObjs)
    OPTIONAL_OPERATIONS(ZivuveGunbit, ActiveNormal, ActiveADamage, ActiveADisplayReady, ActiveADisplay,
                        SpecialDamage1Active, SpecialDamage1UnActive, SpecialDamage2Active,
                        SpecialDamage2UnActive, SpecialDamage3, ActiveSpecial, ActiveSpecialObject,
                        DisableSpecialGunbit)

private:
    // Finds the bits below "Armature" by the names of their parts.
    void SetGunbit();
    void BeginFade(bool isOn);
    void Show(bool shown);
    Routine WaitDisable(float seconds);

    void Begin(GunbitState pattern, std::string_view animation);
    void Strike(int hitIndex) const;
    float LoopTime(int hitIndex) const;
    Routine WaitNormalEnd();
    Routine AddtiveAttack();
    // One frame of the normal attack.
    void FireWhenDue(float& sinceHit) const;
    Routine WaitActiveA();
    Routine StrikeOnAndOn(int hitIndex);
    DaduvorGunbitProjectile* HeldProjectile() const;
    void DropProjectile();
    void SitOnTarget(DaduvorGunbitProjectile& projectile);
    void FollowOwner();

    Ref<ZivuveUnit> zivuve;
    Ref<Animator> _animator;
    std::vector<std::string> _normals;  // animations of the normal attack, to pick from
    std::shared_ptr<const Material> _toOn, _toOff;
    float _speed = 0.3f;           // about how many seconds it lags behind her
    float _rotationSpeed = 0.07f;  // the share of its turn that it makes in a frame
    float _maxActiveATime = 1.3f;
    float _maxNormalTime = 2;
    Ref<Object> _cameraPivot1, _cameraPivot2;
    std::vector<Ref<ParticleEffect>> _activeA;
    std::vector<Ref<Object>> _specialObjs;

    std::vector<Gunbit> _gunbits;
    std::map<GunbitState, std::shared_ptr<SkillData>> _skillDatas;
    std::shared_ptr<SkillData> _selectSkillData;  // of its first pattern, for good
    GunbitState _gunbitState = GunbitState::None;
    bool _isOn = false;
    float _localNormalTime = 0;
    float _localNormalDamageTime = 0;
    ShotHandle _activeBProjectile;
    glm::vec3 _velocity{0};
    RoutineSlot _normalCoroutine, _addtiveAttack, _waitActiveA, _waitDisable, _specialDamage1,
        _specialDamage2;
};

// Holds the sizes of a formation and of its bits, whatever its animation does to them.
class ZivuveGunbitScaler : public Component {
public:
    void OnLateFrame() override;

    FIELDS(ZivuveGunbitScaler, _parent, _parentScale, _chiled, _chiledScale)

private:
    Ref<Object> _parent;
    glm::vec3 _parentScale{1};
    std::vector<Ref<Object>> _chiled;
    glm::vec3 _chiledScale{1};
};

// Templates may call the two by these names as well.
class DaduvorGunbit final : public ZivuveGunbit {};
class DaduvorGunbitScaler final : public ZivuveGunbitScaler {};
