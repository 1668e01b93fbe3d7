/*
 * Turns the wider of the two side gaps into anchors, each frame.
 */
#include "ui/layout/SafeArea.h"

#include "core/ScreenHelpers.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"

void SafeArea::OnFrame() {
    const glm::vec4 safe = Utils::GetSafeArea(false, _isCombat);
    const float width = Screen::Size().x;
    // At a width of 2000, gaps of 100 and 50 give 0.05, so the anchors become 0.05 and 0.95.
    const float margin = std::max({safe.x, width - safe.x - safe.z, 0.0f}) / width;
    RectTransform& rect = RectTransform::Of(GetObject());
    if (rect.AnchorMin().x != margin)
        rect.SetAnchors({margin, rect.AnchorMin().y}, {1 - margin, rect.AnchorMax().y});
}
