#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Image;
class RectTransform;
struct Sprite;

// Sparks over the picture of a piece that has just grown, before a dark ground.
class UIHopaeReinforceEffect final : public Component {
public:
    void ShowEffect(const std::string& spriteKey, std::function<void()> endCallback = {});
    void SetSprite(std::shared_ptr<const Sprite> sprite);

    FIELDS(UIHopaeReinforceEffect, _obj, _maxTime, _hopae, _hopaeCurve, _dim, _dimCurve, _targetImage)
    OPTIONAL_FIELDS(UIHopaeReinforceEffect, _reSizeObjs)

private:
    Routine Ani();
    // How opaque the picture and the ground are at a share of the time.
    void UpdateColor(float progress);
    void End();

    Ref<Object> _obj;  // the sparks
    float _maxTime = 1;
    Ref<Image> _hopae;
    Curve _hopaeCurve = Curve::Linear(0, 1, 1, 0);
    Ref<Image> _dim;
    Curve _dimCurve = Curve::Linear(0, 0.8f, 1, 0);
    Ref<RectTransform> _targetImage;  // whose size the sparks take
    std::vector<Ref<RectTransform>> _reSizeObjs;
    std::function<void()> _endCallback;
    RoutineSlot _ani;
};
