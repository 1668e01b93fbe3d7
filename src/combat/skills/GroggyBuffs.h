#pragma once

#include "combat/skills/BaseCustomBuff.h"

// Watches a monster's DP, and when they are gone puts the debuff on it whose name it was given.
class DefenceGroggyStartBuff : public BaseCustomBuff {
public:
    bool Check(float deltaTime) override;
    void ChangeEvent(bool active) override;
};

// The same, and whatever the monster was doing is cut off.
class GroggyStartBuff final : public DefenceGroggyStartBuff {
public:
    void ChangeEvent(bool active) override;
};

// That debuff. At its end the DP are back.
class GorggyBuff final : public BaseCustomBuff {
public:
    bool Check(float) override { return true; }
    void EndEvent() override;
};
