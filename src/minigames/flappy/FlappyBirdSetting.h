#pragma once

#include "engine/base/Event.h"

#include <array>

struct Minigame_Flappybird_TableData;

// The numbers of the flight game, which the character and the walls take over whenever they change. Speeds
// are units of the canvas a second, before the size of the screen scales them. A run takes its numbers from
// `Minigame_Flappybird_Table.json`.
struct FlappyBirdSetting {
    float PassageSizeDelta =
        0.05f;               // by how much each difficulty step narrows the passage, as a share of the height
    float WallInterval = 2;  // seconds between two walls
    float Speed = 20;        // of the walls
    float JumpPower = 100;
    float FallSpeed = 100;       // the highest
    float Gravity = 9.8f;        // speed lost in each physics step
    int FirstItemDistance = 30;  // number of the first wall with a candy
    int ItemDistance = 100;      // walls from one candy to the next
    float ItemInvincibleTime = 5;
    float ItemSpeedMultiplier = 2;
    float PhysicsScale = 1;  // the length of a physics step against a sixtieth of a second
    float SizeScale = 1;
    int Difficulty = 0;                    // the step, up to 4
    std::array<int, 4> DifficultyScore{};  // how many walls end each step

    Event<const FlappyBirdSetting&> Changed;
    void NotifyObservers() { Changed.Raise(*this); }
    // All of it for a new run, told once.
    void SetGameSetting(const Minigame_Flappybird_TableData& row, float sizeScale, float physicsScale);
};
