#pragma once

struct RotationSubData;

// What the animation of one step of a skill lets its unit do.
struct SkillStep {
    int prograss = 0;            // which step it is
    bool comboControll = false;  // it opens the window for the next one
    bool useRotate = false;      // the unit turns to its aim at the start
    bool useMoveInput = false;
    float moveValue = 0;  // the share of its speed at which input moves the unit now
    bool useRotationInput = false;
    bool useAITargetRotation = false;                  // the computer turns the unit to its target
    const RotationSubData* rotationSubData = nullptr;  // none: turns are not blended
};
