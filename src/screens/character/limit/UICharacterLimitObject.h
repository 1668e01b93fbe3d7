#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Ordered.h"
#include "screens/character/CameraProp.h"

#include <vector>

class Renderer;

// The totem beside the page of breakthroughs. It has a part for each level, which is lit once the level is
// reached, and comes closer to show the one that the player looks at.
class UICharacterLimitObject final : public CameraProp {
public:
    static constexpr int None = -1;

    struct View {
        glm::vec3 Pos{0};
        glm::vec3 Scale{1};
        FIELDS(View, Pos, Scale)
    };

    void Show(int level);
    // Lights as many parts as levels.
    void UpdateUI(int level);
    // Marks one part, or none.
    void UpdateSelectUI(int slotIndex);
    // Glides to one part, or back to the whole.
    void PivotMove(int slotIndex);

    FIELDS(UICharacterLimitObject, _meshDict, _pivot, _vectorDict, _animCurve)

private:
    void UpdateLook() const;
    Routine Move(View target);

    OrderedMap<int, std::vector<Ref<Renderer>>> _meshDict;
    Ref<Object> _pivot;
    OrderedMap<int, View> _vectorDict;  // by the part; -1 is the whole
    Curve _animCurve;
    RoutineSlot _pivotMoveCo;
    int _level = 0;
    int _selected = None;
};
