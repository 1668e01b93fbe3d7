#pragma once

#include "combat/skills/BaseCustomBuff.h"
#include "engine/base/Enum.h"

// The scripts of heroes' passive buffs. Their heroes trigger them through the flag or the counter.

// In force for the buff's time after each setting of the flag.
class VirezidPassiveBuff : public BaseCustomBuff {
public:
    bool Check(float deltaTime) override;
    void SetCustomBool(bool value) override;

protected:
    void OnBuffAdded() override;

private:
    float _limit = 0;
};

// The same by chance, with the hero's effect showing meanwhile.
class DezidevPassiveBuff final : public VirezidPassiveBuff {
public:
    void SetCustomBool(bool value) override;
};

// In force while the hero has a share of the hit points that he began with.
class DevorevoPassiveBuff final : public BaseCustomBuff {
public:
    bool Check(float deltaTime) override;

private:
    void OnBuffAdded() override;

    float _limit = 0;
};

// In force for the buff's time once the flag is set; after that it has to cool down.
class ZovurPassiveBuff final : public BaseCustomBuff {
public:
    ENUM_IN_CLASS(ZovurPassiveState, Wait, CoolTime, Running)
    ZovurPassiveState ZovurState = ZovurPassiveState::Wait;

    bool Check(float deltaTime) override;
    void ChangeEvent(bool active) override;
    void SetCustomBool(bool value) override;

private:
    void OnBuffAdded() override;

    float _limit = 0;
    float _coolTime = 0;
    float _nowCoolTime = 0;
};

// Setting the counter to 1 adds a stack, and the counter then says how many there are. All of them go when
// none was added for the buff's time.
class AttackPassiveBuff : public BaseCustomBuff {
public:
    bool Check(float deltaTime) override;
    void EndEvent() override { CustomEvent.Raise(); }
    void SetCustomValue(int value) override;

protected:
    void OnBuffAdded() override;

private:
    float _limitTime = 0;
};

// The same, with StaticInt at 1 while the stacks are full; then setting the counter to 2 renews their time.
class VadodivPassiveBuff final : public AttackPassiveBuff {
public:
    void SetCustomValue(int value) override;

private:
    void SetFull(bool full);
};

// Setting the counter to 1 adds a stack, and to 2 takes one; they never run out.
class VodiderePassiveBuff final : public BaseCustomBuff {
public:
    bool Check(float) override { return _customValue > 0; }
    void SetCustomValue(int value) override;
};

// In force for the played hero outside of fights.
class NoneCombatPassiveBuff final : public BaseCustomBuff {
public:
    bool Check(float deltaTime) override;
};
