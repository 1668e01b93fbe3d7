#pragma once

#include "engine/animation/ParticleEffect.h"

#include <utility>
#include <vector>

// Effects that keep pace with something of a hero's, each relative to the speed that it was made with.
class PacedEffects {
public:
    void Add(ParticleEffect& effect) { _effects.emplace_back(&effect, effect.speed); }

    void SetPace(float pace) const {
        for (const auto& [effect, ownSpeed] : _effects)
            if (effect) effect->speed = ownSpeed * pace;
    }

private:
    std::vector<std::pair<Ref<ParticleEffect>, float>> _effects;
};
