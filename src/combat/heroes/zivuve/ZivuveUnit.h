#pragma once

#include "combat/heroes/mechanics/NoCastUnit.h"
#include "combat/heroes/zivuve/ZivuveGunbit.h"

#include <array>

// Zivuve fights through formations of gun bits. They fly, aim and strike by themselves; she decides which
// one comes and which one goes. Group A has the two that take turns at her side and in her normal attack, and
// that of her active A, which needs no cast. Group B has those of her active B and of her special.
//
// Her special is over when both her animation and its formation have ended; then an idle one comes back.
class ZivuveUnit final : public NoCastUnit {
public:
    ENUM_IN_CLASS(GunbitState, Normal1, Normal2, ActiveA, ActiveB, Special)
    ENUM_IN_CLASS(SpecialSkillState, None, Ready, Play, AniEnd, GunbitEnd, Wait)
    ENUM_IN_CLASS(SpecialCameraType, Origin, CameraType1, CameraType2)

    // For each bit of a formation, from when to when in a blend it fades.
    struct SeedCache {
        std::vector<glm::vec2> Seeds;
        FIELDS(SeedCache, Seeds)
    };

    // Formations of which one at a time is the current one. A blend fades one in and another out. It runs on
    // the battle, so it ends also while she is off the field; what a newer blend cuts short, that one
    // finishes.
    class GunbitGroup {
    public:
        // Either formation may be none, and one that is gone already stays so.
        struct Change {
            ZivuveGunbit::GunbitState play = ZivuveGunbit::GunbitState::None;
            Ref<ZivuveGunbit> on, off;
            Ref<DaduvorGunbitProjectile> projectile;
        };

        OrderedMap<GunbitState, Ref<ZivuveGunbit>> _gunbitDic;
        FIELDS(GunbitGroup, _gunbitDic)

        GunbitState State = GunbitState::Normal1;

        void Init(ZivuveUnit& master);
        ZivuveGunbit* Formation(GunbitState key) const { return _gunbitDic.Get(key); }
        ZivuveGunbit* Current() const { return Formation(State); }
        void StartBlend(Change change);
        void Death();

    private:
        Routine Blend(Change change);
        // Says whether the outgoing formation is fading already.
        bool CacheDissolveCheck(const ZivuveGunbit* on, const ZivuveGunbit* off);
        void Send(const Change& change) const;

        Ref<ZivuveUnit> _master;
        RoutineSlot _gunbitCoroutine;
        std::array<Ref<ZivuveGunbit>, 2> _dissolveGunbits;  // of the running blend: on and off
        std::vector<Ref<ZivuveGunbit>> _cacheDissolveGunbits;
    };

    ZivuveGunbit* Formation(GunbitState key) const;
    // What an idle formation follows.
    Transform& TargetPos() const { return _targetPos ? _targetPos->GetTransform() : GetTransform(); }
    const std::vector<SeedCache>& SeedCacheList() const { return _seedCacheList; }

    // Her shot has marked an enemy.
    void ActiveBGunbit(DaduvorGunbitProjectile& target);
    // A formation is done: that of active B, that of the special, and one of group A.
    void UnActiveBGunbit();
    void UnSpecialGunbit();
    void IdleGunbit();

    bool SkillAnimationEnterEvent(const SkillStep& step) override;
    void CustomUnitEvent(const std::string& arg) override;
    void OnDisabled() override;

    OPTIONAL_FIELDS(ZivuveUnit, _targetPos, _weapon, _gunbitGroupA, _gunbitGroupB, _seedCacheList)

private:
    void FSMInit() override;
    void StatDeathEvent() override;
    void NoCastSkillActive(CharacterState slot, SkillData& skill) override;
    void SetRandomSeeds();
    void OnStateChanged(CharacterState from, CharacterState to);

    bool IsOnNormalFormation() const { return _gunbitGroupA.State != GunbitState::ActiveA; }
    GunbitState OtherNormalFormation() const;
    // Brings a formation to where she stands, and gives it.
    ZivuveGunbit* Snap(GunbitState key) const;
    void NormalStep(int prograss);
    bool NormalGunbit();
    void ActiveAGunbit();
    glm::quat ActiveAAim() const;

    void SpecialGunbit();
    void EndSpecialAnimation();
    void FinishSpecial();
    void SetPivot(SpecialCameraType pivot);
    void FadeWeapon(bool appears);
    void SetWeaponDissolve(float value) const;

    Ref<Object> _targetPos;
    Ref<Renderer> _weapon;
    GunbitGroup _gunbitGroupA, _gunbitGroupB;
    std::vector<SeedCache> _seedCacheList;  // drawn at set-up where her template has none

    bool _isNormal = false;  // a combo has sent its formation
    glm::quat _lastNormalRotation{1, 0, 0, 0};
    SpecialSkillState _specialSkillState = SpecialSkillState::None;
    SpecialCameraType _specialCameraPivot = SpecialCameraType::Origin;
    Ref<Object> _ownPivot;  // while the camera follows the special
};
