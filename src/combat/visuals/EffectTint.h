#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

class AIModule;
class Renderer;

// Gives the shared effects below it their colour: one of its own, or that of the attribute of whoever causes
// them. Only what has a material with `_Tinted` takes it, so cores stay white and smoke grey.
class EffectTint final : public Component {
public:
    void TakeAttributeOf(const AIModule& unit);

    void OnCreated() override { Paint(); }

    FIELDS(EffectTint, _colour, _byAttribute)

private:
    void Paint() const;

    glm::vec4 _colour{1, 0.72f, 0.25f, 1};
    bool _byAttribute = true;
};

// Lets a renderer show through, without touching its material or its other values.
void SetAlpha(Renderer& renderer, float alpha);
