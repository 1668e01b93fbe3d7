#pragma once

#include "engine/base/Ordered.h"
#include "engine/base/Ref.h"

class FlappyBlockControl;
class FlappyCharacterControl;

// Something that lasts a while and then ends by itself.
class FlappyBuff {
public:
    FlappyBuff(int id, float duration) : Duration(duration), _id(id) {}
    virtual ~FlappyBuff() = default;

    virtual void OnBuffStarted() { CurrentTime = 0; }
    virtual void OnBuffUpdated(float seconds) { CurrentTime += seconds; }
    virtual void OnBuffEnded() {}

    int Id() const { return _id; }
    bool IsOver() const { return CurrentTime > Duration; }

    float Duration;
    float CurrentTime = 0;

private:
    int _id;
};

// Walls can't hurt the character, who blinks shortly before the end.
class FlappyInvincibleBuff final : public FlappyBuff {
public:
    explicit FlappyInvincibleBuff(float duration) : FlappyBuff(0, duration) {}

    void OnBuffStarted() override;
    void OnBuffUpdated(float seconds) override;
    void OnBuffEnded() override;

    Ref<FlappyCharacterControl> Target;

private:
    float _currentBlinkTime = 0;
};

// Walls come and move faster, in the same proportion, so that they keep their distance.
class FlappySpeedBuff final : public FlappyBuff {
public:
    FlappySpeedBuff(FlappyBlockControl* target, float duration, float multiplier);

    void OnBuffStarted() override;
    void OnBuffEnded() override;

    float Multiplier;

private:
    void ChangeMultiplier(float by);

    Ref<FlappyBlockControl> _target;
    float _given = 0;  // what the end has to take back, also after the setting has changed
};

// The buffs of one target, at most one of each id. It doesn't own them.
class FlappyBuffControl {
public:
    // One that runs already begins anew.
    void AddBuff(FlappyBuff& buff);
    void UpdateBuff(float seconds);
    void ClearBuff();

private:
    OrderedMap<int, FlappyBuff*> _buffDic;
};

// What a candy works on.
class IFlappyBuffControl {
public:
    virtual ~IFlappyBuffControl() = default;
    virtual void AddBuff(FlappyBuff& buff) = 0;
};
