#include "core/input/UICursor.h"

#include "engine/base/Clock.h"
#include "engine/object/Object.h"
#include "engine/ui/Canvas.h"
#include "engine/window/Screen.h"

#include <glm/common.hpp>

void UICursor::Move(glm::vec2 velocity) {
    const auto* canvas = GetInParent<Canvas>();
    const float pixels = (canvas ? canvas->ScaleFactor() : 1) * Clock::UnscaledDeltaTime();
    // A window that has shrunk may have left it outside.
    glm::vec2 position = glm::clamp(GetScreenPos(), glm::vec2(0), Screen::Size());
    // At one edge it can still go along it.
    for (const int axis : {0, 1}) {
        const float next = position[axis] + velocity[axis] * pixels;
        if (next > 0 && next < Screen::Size()[axis]) position[axis] = next;
    }
    GetTransform().SetPosition({position, GetTransform().Position().z});
}

glm::vec2 UICursor::GetScreenPos() const { return GetTransform().Position(); }
