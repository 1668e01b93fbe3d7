#pragma once

#include "engine/base/Enum.h"
#include "engine/object/Component.h"
#include "engine/object/Routine.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <functional>

class Animator;
class Body;
class ShaftCharacterControl;
class SpriteRenderer;

// A block that rises by a piece in every physics step, until it reaches the upper end of the shaft and goes
// back to its pool. The kinds differ in what they do to the character who lands on them. Each has a template
// of its own, "ShaftBlock<kind>".
class ShaftBlock : public Component {
public:
    ENUM_IN_CLASS(BlockType, Normal = 0, Jump = 1, Running = 2, Flip = 3, Siren = 4)

    virtual BlockType Type() const { return BlockType::Normal; }
    virtual void StepOn(ShaftCharacterControl&) {}   // landed
    virtual void Step(ShaftCharacterControl&) {}     // stands on it, in each physics step
    virtual void StepOut(ShaftCharacterControl&) {}  // has left the ground

    void Initialize(std::function<void()> disposeHandler) { _disposeHandler = std::move(disposeHandler); }
    void Dispose();
    // It shows a physics step later, when it stands where it was put.
    void SetActive(bool active);
    void SetPosition(glm::vec3 position);  // seen from the spawner
    void SetSpeed(float perStep) { _speed = perStep; }
    glm::vec2 Size() const { return _blockSize; }
    void UpdateBlockSize(glm::vec2 size);
    glm::vec3 Position() const;

    void OnPhysicsStep() override;
    void OnTriggerEntered(Collider& other) override;

    FIELDS(ShaftBlock, _blockSize)

protected:
    virtual void Appeared() {}

private:
    Routine Appear();

    glm::vec2 _blockSize{2, 0.4f};
    float _speed = 0;
    RoutineSlot _activeRoutine;
    std::function<void()> _disposeHandler;
};

// Throws the character up.
class ShaftBlockJump final : public ShaftBlock {
public:
    BlockType Type() const override { return BlockType::Jump; }
    void StepOn(ShaftCharacterControl& character) override;
    FIELDS(ShaftBlockJump, _jumpPower)

private:
    float _jumpPower = 15;
};

// Carries the character to one side, which chance chooses each time it comes.
class ShaftBlockRunning final : public ShaftBlock {
public:
    BlockType Type() const override { return BlockType::Running; }
    void StepOn(ShaftCharacterControl& character) override;
    void StepOut(ShaftCharacterControl& character) override;
    void OnEnabled() override;
    FIELDS(ShaftBlockRunning, _rotateForce, _rotateForceMultiplier)
    OPTIONAL_FIELDS(ShaftBlockRunning, _animator)

private:
    float _rotateForce = 0.8f;
    float _rotateForceMultiplier = 0;
    Ref<Animator> _animator;
    float _direction = 1;
};

// Gives way after a moment.
class ShaftBlockFlip final : public ShaftBlock {
public:
    BlockType Type() const override { return BlockType::Flip; }
    void StepOn(ShaftCharacterControl& character) override;
    void StepOut(ShaftCharacterControl&) override { _flipRoutine.Stop(); }
    void OnDisabled() override { _flipRoutine.Stop(); }
    FIELDS(ShaftBlockFlip, _flipWaitTime, _flipDuration)
    OPTIONAL_FIELDS(ShaftBlockFlip, _animator)

private:
    void Appeared() override;
    Routine GiveWay(Ref<ShaftCharacterControl> character);

    float _flipWaitTime = 0.5f;
    float _flipDuration = 1;
    Ref<Animator> _animator;
    RoutineSlot _flipRoutine;
};

// Hurts.
class ShaftBlockSiren final : public ShaftBlock {
public:
    BlockType Type() const override { return BlockType::Siren; }
    void StepOn(ShaftCharacterControl& character) override;
};
