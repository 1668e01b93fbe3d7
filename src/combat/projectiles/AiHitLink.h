#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class AIModule;

// A part of a unit that can be hit by itself, such as a limb or a shield: what touches it has touched the
// unit.
class AiHitLink : public Component {
public:
    // The unit that the part belongs to.
    virtual AIModule* AiModule() const;
    // Shows or hides the part, unless it is always as it stands.
    virtual void Active(bool active);
    bool ForceActive() const { return _forceActive; }
    FIELDS(AiHitLink, _forceActive)

    void OnStarted() override;

private:
    bool _forceActive = false;
    Ref<AIModule> _aiModule;
};

// A hit link that stands for another one, wherever that is. It is never switched.
class SubAiHitLink final : public AiHitLink {
public:
    AIModule* AiModule() const override { return _parent ? _parent->AiModule() : nullptr; }
    void Active(bool /*active*/) override {}

    OPTIONAL_FIELDS(SubAiHitLink, _parent)

private:
    Ref<AiHitLink> _parent;
};
