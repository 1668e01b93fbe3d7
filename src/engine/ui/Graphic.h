#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/ui/RectTransform.h"

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

class UiMesh;

// Something visible in a rectangle. Its fields are free to change at any time; the canvas notices before it
// draws.
class Graphic : public Component {
public:
    glm::vec4 colour{1};
    // Whether pointers stop at it.
    bool takesPointers = true;
    FIELDS(Graphic, colour, takesPointers)

    RectTransform& Box() const { return RectTransform::Of(GetObject()); }

    // The room that it would take by itself along an axis, for layouts.
    virtual float NaturalSize(int /*axis*/) const { return 0; }
    // Whether a point, seen from the pivot, meets it; asked only within its rectangle.
    virtual bool Hit(glm::vec2 /*point*/) const { return true; }
    // Whether it looks different from when it was drawn last.
    virtual bool LookChanged() = 0;
    virtual void Draw(UiMesh& mesh) = 0;

    // What its widget multiplies the colour with: pressed, disabled and so on.
    glm::vec4 Tint() const { return _tint; }
    void SetTint(glm::vec4 tint) { _tint = tint; }

private:
    glm::vec4 _tint{1};
};
