#pragma once

#include "engine/animation/ParticleEffect.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/render/Renderer.h"

#include <vector>

// The space that opens around the heroes while a battle's time stands still. It fades in when it is shown,
// and `Stop` fades it out and hides it.
class AvoidSpace : public Component {
public:
    std::vector<Ref<ParticleEffect>> _particleSystems;
    std::vector<Ref<Renderer>> _spaces;
    FIELDS(AvoidSpace, _particleSystems, _spaces)

    void Stop() { _fading = -1; }

    void OnEnabled() override;
    void OnFrame() override;

private:
    float _fading = 1;  // 1 in, 0 not at all, -1 out
    float _alpha = 0;
    float _localTime = 0;
};
