#pragma once

#include "engine/render/Renderer.h"

// Draws a ground indicator from what its material says: the whole area in `_BackColor`, the part that
// `_Prograss` has filled in `_FrontColor`, and a bright edge that is equally thin at any size. The area is
// the unit square or circle of its object's ground plane. A circle is cut to `_Fillpercentage` of a turn from
// the left on, and has a hole of `_FrontMinRadius`.
class IndicatorRenderer final : public Renderer {
public:
    void Draw(RenderQueue& queue) override;

    FIELDS(IndicatorRenderer, _box, _edgeWidth)

private:
    // A strip over the area's whole width.
    struct Patch {
        glm::vec2 along;  // from where to where, as shares of the way in which it fills
        glm::vec4 nearColour, farColour;
    };

    // `across` runs from 0 at its left side to 1 at its right.
    glm::vec3 PointAt(float across, float along) const;
    void AddPatch(RenderQueue& queue, const Patch& patch) const;
    void AddSideEdge(RenderQueue& queue, float across, glm::vec4 edgeColour) const;

    bool _box = false;
    float _edgeWidth = 0.06f;
};
