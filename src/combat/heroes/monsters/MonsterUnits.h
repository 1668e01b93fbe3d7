#pragma once

#include "combat/units/AIUnit.h"

// Monsters, props and dummies that differ from the usual in a rule or two.

// Nothing hurts it. It dies at the first event of its animations, whatever that is named.
class BuldakFUnit final : public AIUnit {
public:
    void CustomUnitEvent(const std::string&) override { Death(); }

private:
    float HitFromOtherActive(const Hit& hit) override;
};

class BuldakMUnit final : public AIUnit {};

// No animation moves a unit here unless its state says so, so this one needs nothing of its own.
class NoAvataUnit final : public AIUnit {};

// Every hit that it takes gives it the first buff of its passive skill.
class DamagedPassiveUnit final : public AIUnit {
public:
    float HitFromOther(const Hit& hit) override;

private:
    void PassiveInit() override;

    const Buff_TableData* _passiveData = nullptr;
};

// The events of its animations choose which part of a picture its face shows.
class FaceChangeUnit final : public AIUnit {
public:
    struct FaceChangeData {
        int Renderer = 0;  // among those of its model
        int MaterialIndex = 0;
        glm::vec2 Offset{0};
        glm::vec2 Scale{1};
        FIELDS(FaceChangeData, Renderer, MaterialIndex, Offset, Scale)
    };

    void CustomUnitEvent(const std::string& arg) override;

    OPTIONAL_FIELDS(FaceChangeUnit, _faceChangeDataDic)

private:
    OrderedMap<std::string, FaceChangeData> _faceChangeDataDic;
};

// A blow makes it play "hit". The next does so again once that has raised "end".
class HitUnit final : public AIUnit {
public:
    void CustomUnitEvent(const std::string& arg) override;
    void DamageCheck(const HpChange& change) override;
    void OnDisabled() override;

private:
    bool _isHit = false;
};

// A flame that goes out with a puff.
class KkaebibulUnit final : public AIUnit {
public:
    void OnStarted() override;

    OPTIONAL_FIELDS(KkaebibulUnit, _playForceSpawnSound, _BodyParticle, _deathParticle)

private:
    void DeathAerialEnd() override { DeathAnimation(); }
    void DeathAnimation() override;
    void Reset() override;

    bool _playForceSpawnSound = false;
    Ref<Object> _BodyParticle, _deathParticle;
};

// It stays where it stands, and nothing hurts it.
class AiUnitTemp final : public AIUnit {
public:
    void AiMove(glm::vec3) override {}

private:
    Routine FollowMainTarget(bool) override { co_return; }
    void BuffInit() override;
    void ControllerEventInit() override {}
};
