#pragma once

#include "combat/visuals/NavigationArrow.h"

#include <limits>
#include <optional>

// Points from the hero to what the stage wants of him next, and goes when he is there. Of two targets the one
// with the smaller priority number wins.
class EventControllerNavigationArrow final : public NavigationArrow {
public:
    static constexpr int NoPriority = std::numeric_limits<int>::max();

    // Only the parent counts: another hero has the same target.
    void Init(Transform* parent, Consts::SKILL_ACTION_TYPE = {}, float = 0, float = 0) override;
    void SetTargetTransform(Transform* target, float disableDistance, int priority);
    void ClearTargetTransform();

    int Priority() const { return _priority; }
    Transform* TargetTrans() const { return _target ? &_target->GetTransform() : nullptr; }

    FIELDS(EventControllerNavigationArrow, _farColor, _nearColor, _farDistance, _nearDistance)
    OPTIONAL_FIELDS(EventControllerNavigationArrow, _arrowSpriteRenderer)

private:
    void LateUpdateArrow() override;

    Ref<SpriteRenderer> _arrowSpriteRenderer;
    glm::vec4 _farColor{1}, _nearColor{1};
    float _farDistance = 0, _nearDistance = 0;

    Ref<Object> _target;
    float _disableDistance = 0;
    int _priority = NoPriority;
    std::optional<double> _pointsSince;
};
