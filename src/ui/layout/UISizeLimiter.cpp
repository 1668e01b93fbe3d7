/*
 * Clamps its box when enabled and, with _onlyEnable off, at each size change.
 */
#include "ui/layout/UISizeLimiter.h"

#include <glm/common.hpp>

void UISizeLimiter::OnCreated() {
    if (!_onlyEnable) RectTransform::Of(GetObject()).SizeChanged.Add(this, &UISizeLimiter::CheckSize);
}

void UISizeLimiter::CheckSize() {
    RectTransform& box = RectTransform::Of(GetObject());
    const glm::vec2 size = glm::min(glm::max(box.Size(), _minSize), _maxSize);
    // Skipping an equal size ends the round that SetSize starts through SizeChanged.
    if (size != box.Size()) box.SetSize(size);
}
