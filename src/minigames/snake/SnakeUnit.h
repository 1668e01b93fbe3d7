#pragma once

#include "engine/object/Component.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

class Animator;
class SpriteRenderer;

// One of those who walk in the line. Within a step it glides from its tile to the next.
class SnakeUnit : public Component {
public:
    void Initialize(glm::ivec2 tile);
    void MoveTo(glm::ivec2 tile);
    // The share of the step that has passed.
    void UpdateMovement(float progress);
    // Who has joined the line is no longer found by it.
    void SetFindable(bool findable);

protected:
    virtual void InitializeAnimation() {}
    // With the direction of the step.
    virtual void UpdateAnimation(glm::ivec2 /*direction*/) {}

private:
    glm::vec3 _direction{0};
    glm::vec3 _prevPosition{0};
};

// The one who leads.
class SnakeCharacter final : public SnakeUnit {
public:
    OPTIONAL_FIELDS(SnakeCharacter, _animator)

private:
    void InitializeAnimation() override { UpdateAnimation({0, 0}); }
    void UpdateAnimation(glm::ivec2 direction) override;

    Ref<Animator> _animator;
};

// An animal; its picture looks left.
class SnakeAnimal final : public SnakeUnit {
private:
    void InitializeAnimation() override { UpdateAnimation({-1, 0}); }
    void UpdateAnimation(glm::ivec2 direction) override;
};
