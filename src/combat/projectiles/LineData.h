#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "engine/render/Renderer.h"

#include <vector>

class AIModule;

// One link of a chain strike, between two things that may move: ribbons that stay until the strike is over,
// or a mesh that is stretched between them and shows for a while.
class LineData final : public Component {
public:
    ENUM_IN_CLASS(LineType, LineRenderer, MeshRenderer)

    struct Link {
        int index = 0;
        Ref<Object> start, target;
        Ref<AIModule> shooter;  // in whose time it shows
        float displayTime = 0;
    };

    void ShowHitParticle(const Link& link);
    void HideParticle();

    void OnLateFrame() override;

    FIELDS(LineData, _lineType, _lineParent, _lines, _rotation)
    OPTIONAL_FIELDS(LineData, _firstHitParticle, _targetHitParticle)

private:
    void Stretch() const;

    LineType _lineType = LineType::LineRenderer;
    Ref<Object> _firstHitParticle;  // at the start of the first link
    Ref<Object> _targetHitParticle;
    Ref<Object> _lineParent;
    std::vector<Ref<LineRenderer>> _lines;
    glm::vec3 _rotation{0};  // the tilt that lays a mesh's height along the link

    Link _link;
    float _localTime = 0;
};
