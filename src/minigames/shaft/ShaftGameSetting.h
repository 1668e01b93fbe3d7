#pragma once

#include "engine/base/Event.h"

#include <glm/vec2.hpp>

// What the character and the blocks of the shaft share. Each change is told, also one to the same value.
class ShaftGameSetting {
public:
    ::Event<> Changed;

    glm::vec2 MapSize{8, 12};
    // The length of a physics step against a sixtieth of a second.
    float PhysicsScale() const { return _physicsScale; }
    void SetPhysicsScale(float scale) { Set(_physicsScale, scale); }
    float TimeScale() const { return _timeScale; }
    void SetTimeScale(float scale) { Set(_timeScale, scale); }
    int Difficulty() const { return _difficulty; }
    void SetDifficulty(int level) { Set(_difficulty, level); }

private:
    template <class T>
    void Set(T& field, T value) {
        field = value;
        Changed.Raise();
    }

    float _physicsScale = 1;
    float _timeScale = 1;
    int _difficulty = 0;
};
