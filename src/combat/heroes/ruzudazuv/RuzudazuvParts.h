#pragma once

#include "combat/units/UnitSet.h"
#include "combat/units/UnitStates.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

#include <functional>

class RuzudazuvUnit;

// The trigger around Ruzudazuv that knows which enemies her active A can reach.
class RuzudazuvActiveAUseCheck final : public Component {
public:
    // Without a master it notices nobody.
    void SetMaster(AIModule& master);
    std::vector<AIModule*> MonsterList() const { return _monsterList.Units(); }
    // Whether one of them lives.
    bool IsInMonster() const;

    void OnTriggerEntered(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;
    void OnDisabled() override { _monsterList.Clear(); }

private:
    AIModule* EnemyOf(const Collider& collider) const;

    Ref<AIModule> _master;
    UnitSet _monsterList;
};

// The thorns of her active A. They turn to a target, strike once from where they stand, and show for a
// second.
class RuzudazuvActiveAObject final : public Component {
public:
    using EndCallback = std::function<void(RuzudazuvActiveAObject&)>;

    void SetEndCallback(RuzudazuvUnit& master, EndCallback callback);
    // Without a target it ends at once.
    void Active(const AIModule* target);

private:
    Routine EndCo();

    Ref<RuzudazuvUnit> _master;
    EndCallback _endCallback;
    RoutineSlot _endCo;
};

// The mark on the ground that widens while she charges her active B. It tells her how far it got.
class RuzudazuvActiveBObject final : public Component {
public:
    void SetMaster(RuzudazuvUnit& master);
    void ChargeStart(float startProgress);
    // Also for a charge that never began; that one reports what the last has left. One whose time has run
    // out is full, though the mark is a frame or two behind the battle's clock.
    void End(bool hasRunOut);

    void OnCreated() override;

    FIELDS(RuzudazuvActiveBObject, _maxSizeMul)

private:
    Routine ChargeCo(float startProgress);

    float _maxSizeMul = 2;  // its width when it is full

    Ref<RuzudazuvUnit> _master;
    glm::vec3 _defalutScale{1};
    float _progress = 0;
    RoutineSlot _chargeCo;
};
