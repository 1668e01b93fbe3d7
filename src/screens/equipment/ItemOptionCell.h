#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "state/items/OptionInfo.h"

#include <functional>
#include <optional>

class CanvasGroup;
class ExTMPUI;
class Slider;

// One random option of a piece of equipment, with a bar for how good its roll was. Its screen places it.
class ItemOptionCell final : public Component {
public:
    void Init(std::function<void(ItemOptionCell&)> onClick);
    // Back to where it stood, unselected and in full sight.
    void StateInit();
    void CellUpdate();
    void Fade(bool toVisible);
    void OnClickOption();
    void SetSelect(bool selected) { Selected = selected; }

    std::optional<OptionInfo> _optionData;  // none: an empty line
    int index = 0;
    float resultValue = 0;
    bool Selected = false;
    glm::vec3 OriginPos{0};

    FIELDS(ItemOptionCell, _activeStat, _text, _value, _slider, _canvas)
    OPTIONAL_FIELDS(ItemOptionCell, _emptyStat)
    OPERATIONS(ItemOptionCell, OnClickOption)

private:
    Routine FadeTo(float target);

    Ref<Object> _activeStat;
    Ref<Object> _emptyStat;
    Ref<ExTMPUI> _text;
    Ref<ExTMPUI> _value;
    Ref<Slider> _slider;
    Ref<CanvasGroup> _canvas;
    RoutineSlot _fadeCo;
    std::function<void(ItemOptionCell&)> _clickCallback;
};
