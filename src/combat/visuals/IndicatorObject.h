#pragma once

#include "combat/visuals/IndicatorLease.h"
#include "core/Consts.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class DecalProjector;
class Material;
class Renderer;

// Where a blow is about to land.
struct IndicatorArea {
    Consts::INDICATOR_TYPE type = Consts::INDICATOR_TYPE::none;  // picks the colours
    glm::vec3 position{0};
    glm::vec3 scale{1};  // width, depth and height; the diameter for a circle
    glm::quat rotation{1, 0, 0, 0};
    float circleAngle = 0;  // half the opening of a sector, in degrees; 0 is a full circle
    bool box = false;
    float minRadius = 0;  // the hole of a ring, as a share of its radius
};

// The coloured shape on the ground that warns of a blow: a box, a circle, a ring or a sector. It fills while
// the blow winds up, fades when it is stopped, and then goes back to its pool. All that it shows stands in
// its material, where its renderer reads it.
class IndicatorObject : public Component {
public:
    struct IndicatgorColor {
        glm::vec4 NormalFrontColor{1}, NormalBackColor{1};
        glm::vec4 AbsoluteFrontColor{1}, AbsoluteBackColor{1};  // of blows that can't be avoided

        FIELDS(IndicatgorColor, NormalFrontColor, NormalBackColor, AbsoluteFrontColor, AbsoluteBackColor)
    };

    // Shows it anew, whatever it was doing. Whoever steers it from then on keeps the lease.
    IndicatorLease Init(const IndicatorArea& area);
    // Fills it over seconds of game time, then stops it.
    void StartPrograss(float duration);
    float Prograss() const;
    void SetPrograss(float prograss);
    void Stop();

    bool IsShown() const { return _active; }  // until its fade has ended
    int UseNumber() const { return _use; }

    // The part of its owner's animation in which it fills; only kept here.
    glm::vec2 IndicatorValue{0};
    // Set by the pool that lends it. One without a pool stays where it is, unseen.
    std::string PoolKey;

    FIELDS(IndicatorObject, _indicatgorColor, _prograssKey)
    OPTIONAL_FIELDS(IndicatorObject, _renderer)

protected:
    virtual void Place(const IndicatorArea& area);
    Material& OwnMaterial() const;

private:
    Routine Fill(float duration);
    Routine FadeOut();

    IndicatgorColor _indicatgorColor;
    std::string _prograssKey = "_Prograss";
    Ref<Renderer> _renderer;  // none: the one on its object

    int _use = 0;
    bool _active = false;
    bool _stoping = false;
    RoutineSlot _fill, _fade;
};

// An indicator that is painted on whatever lies below it, for ground that isn't level.
class DecalIndicatorObject final : public IndicatorObject {
public:
    // A decal has one colour, which turns from the back colour to the front one as it fills.
    void OnLateFrame() override;

    FIELDS(DecalIndicatorObject, _decalProjector, _baseValue, _basePivot)

private:
    void Place(const IndicatorArea& area) override;

    Ref<DecalProjector> _decalProjector;
    // How much of a box's picture is its inside, and how much its border.
    float _baseValue = 251.0f / 256;
    float _basePivot = 5.0f / 256;
};
