#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/vec2.hpp>

#include <optional>
#include <vector>

class UIClickEffectCanvas;

// The spark where the player has touched the screen.
class UIClickEffect final : public Component {
public:
    void Initialize(UIClickEffectCanvas& canvas);
    void Show(float x, float y);

private:
    Routine EndLater();

    Ref<UIClickEffectCanvas> _parentCanvas;
    RoutineSlot _end;
};

// Answers every press with a spark: a finger's or the mouse's when it goes down, that of a pad's cursor when
// it goes up without having dragged. There are only a few, and they keep a short time apart.
class UIClickEffectCanvas final : public Component {
public:
    void Setting();
    void ShowEffect(float x, float y);
    void HideEffect(UIClickEffect& effect) { _cashEffectList.emplace_back(&effect); }

    void OnLateFrame() override;

    FIELDS(UIClickEffectCanvas, _totalCount, _defaultTime)

private:
    void ShowEffectAt(glm::vec2 screenPoint);
    void WatchCursor(glm::vec2 position);

    int _totalCount = 5;
    float _defaultTime = 0.05f;
    std::vector<Ref<UIClickEffect>> _cashEffectList;  // the free ones
    float _remainSpawnsTime = 0;
    bool _isSetting = false;
    std::optional<glm::vec2> _cursorTouchPosition;  // while the pad's button is held
    bool _isCursorDrag = false;
};
