#pragma once

#include "engine/ui/RectTransform.h"

// Keeps its box between two sizes. Where they contradict each other, the largest one holds.
class UISizeLimiter final : public Component {
public:
    void CheckSize();

    void OnCreated() override;
    void OnEnabled() override { CheckSize(); }

    FIELDS(UISizeLimiter, _minSize, _maxSize, _onlyEnable)

private:
    glm::vec2 _minSize{0};
    glm::vec2 _maxSize{0};
    bool _onlyEnable = true;  // and not whenever the size changes
};
