#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/CallEvent.h"

#include <string>

class ProjectileBase;

// Where the events of a model that is no unit arrive: each name stands for a list of calls.
class AnimationEventBase : public Component {
public:
    OrderedMap<std::string, CallEvent<std::string>> _animationEventBaseDataDic;
    FIELDS(AnimationEventBase, _animationEventBaseDataDic)

    void ActiveEvent(const std::string& key, const std::string& arg) const;
};

ENUM(ProjectileCustomAnimationEvent, Custom1, Custom2)

// Where the events of an animated projectile arrive.
class ProjectileAnimationEventBase : public Component {
public:
    OPTIONAL_FIELDS(ProjectileAnimationEventBase, _projectile)

    void CustomEventActive(ProjectileCustomAnimationEvent event) const;
    void AnimationEnd() const;

private:
    ProjectileBase* Projectile() const;

    Ref<ProjectileBase> _projectile;  // without one, the nearest above
};
