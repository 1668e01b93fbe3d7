/*
 * Declares a pickup that holds the buffs it gives away, so it has to exist for as long as they
 * run.
 */
#pragma once

#include "engine/object/Component.h"
#include "minigames/flappy/FlappyBuff.h"

#include <optional>

// Makes whoever catches it invincible, and the walls fast.
class FlappyItemCandy final : public Component {
public:
    void Initialize(FlappyBlockControl* blocks);
    void SetData(float duration, float multiplier);
    void Use(IFlappyBuffControl& character);

    void OnTriggerEntered(Collider& other) override;

private:
    Ref<FlappyBlockControl> _blockController;
    FlappyInvincibleBuff _invincibleBuff{5};
    // Empty until Initialize, because its constructor needs the block control.
    std::optional<FlappySpeedBuff> _speedBuff;
};
