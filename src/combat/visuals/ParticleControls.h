#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <vector>

class ParticleEffect;
class TrailRenderer;

// Small components that steer the particle effects of their object.

// Lets a script fade effects.
class ParticleMaterialBlockController final : public Component {
public:
    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha);

    void OnCreated() override { SetAlpha(1); }

private:
    float _alpha = 1;
};

// Plays an effect forwards or backwards.
class ParticleRewinder final : public Component {
public:
    ParticleEffect* Particle() const;
    void Play();
    void Rewind(std::function<void()> endCallback = {});
    void Stop();

    OPTIONAL_FIELDS(ParticleRewinder, _particle)

private:
    Ref<ParticleEffect> _particle;  // none: the one on its object
    RoutineSlot _rewindRoutine;
};

// Makes all particles below it larger or smaller, each time it is asked to.
class ParticleSystemScaleController final : public Component {
public:
    void Active();

    FIELDS(ParticleSystemScaleController, _mul)
    OPERATIONS(ParticleSystemScaleController, Active)

private:
    float _mul = 1;
};

// Shows the effects below it as if they had been playing for a while already.
class ParticlePlaybackTime final : public Component {
public:
    // The effects start over when they are shown, so this comes after them.
    void OnEnabled() override { _pending = true; }
    void OnLateFrame() override;

    FIELDS(ParticlePlaybackTime, _playBackTime)

private:
    float _playBackTime = 0;
    bool _pending = false;
};

// Keeps trails from reaching back to where their object was last used.
class TrailRendererSwitch final : public Component {
public:
    void OnDisabled() override;

    FIELDS(TrailRendererSwitch, _trailRenderers)

private:
    std::vector<Ref<TrailRenderer>> _trailRenderers;
};
