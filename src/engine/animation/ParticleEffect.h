#pragma once

#include "engine/animation/AnimationSteps.h"
#include "engine/animation/Curve.h"
#include "engine/animation/Gradient.h"
#include "engine/object/CallEvent.h"
#include "engine/render/Renderer.h"

#include <functional>

// How a particle is turned: to the camera; as its object is, facing along the object's forward direction; or
// with its top in the direction in which it flies.
ENUM(ParticleFacing, Camera, Object, Flight)

// Small pictures that fly out of an object. Times and ends are exact; the picture is a modest one.
//
// An effect plays together with all effects below its object. Every particle follows from the time alone, so
// the effect can be set to any moment.
class ParticleEffect : public QuadRenderer, public Animated {
public:
    float duration = 1;  // seconds in which particles come out, each time round
    bool loop = false;
    bool playOnEnable = true;
    float speed = 1;  // of the whole simulation
    AnimationClock clock = AnimationClock::GameTime;

    float rate = 10;  // particles a second
    int burst = 0;    // particles at the start of each round
    int maximum = 1000;
    float startLifetime = 1;     // seconds
    bool keepParticles = false;  // they stay until there are more than the maximum
    float startSize = 0.2f;
    float startSpeed = 1;  // units a second
    float spread = 25;     // degrees to each side of the object's forward direction
    float gravity = 0;
    float drag = 0;        // how fast particles lose their speed; the way that they fly is speed / drag
    float flightTime = 0;  // seconds after which a particle lies where it has got to; 0: never
    float radius = 0;      // of the disc that they start on, across the forward direction
    float hollow = 0;      // the share of that radius which stays free; 1 is a ring
    float variety = 0;     // by which share of speed and size particles may fall short
    ParticleFacing facing = ParticleFacing::Camera;
    float stretch = 1;        // height by width
    float spin = 0;           // degrees a second
    bool randomTurn = false;  // each starts at an angle of its own
    Gradient colours;         // over a particle's life
    Curve sizes;              // the same for its size; without keys that stays
    // Raised once when a play has ended: nothing comes out any more, and the last particle is gone.
    CallEvent<> onEnded;
    FIELDS(ParticleEffect, duration, loop, playOnEnable, speed, clock, rate, burst, maximum, startLifetime,
           keepParticles, startSize, startSpeed, spread, gravity, drag, flightTime, radius, hollow, variety,
           facing, stretch, spin, randomTurn, colours, sizes, onEnded)
    OPERATIONS(ParticleEffect, Play, Stop, Pause)

    void Play();   // goes on after a pause, or else starts
    void Stop();   // nothing comes out any more; what flies lives on
    void Clear();  // everything is gone at once, without the notice
    void Pause();
    void SetPaused(bool paused);  // holds or releases this effect alone
    // Sets the effect to a time after its start and holds it there until it is played on.
    void Simulate(float seconds);
    // Whether particles come out while it plays.
    void SetEmission(bool on);
    bool Emission() const { return _emission; }

    bool IsPlaying() const { return _playing && !_paused; }
    bool IsPaused() const { return _paused; }
    // Whether it or an effect below it still plays or has particles.
    bool IsAlive() const;
    float Time() const { return static_cast<float>(_time); }  // seconds since the start
    int ParticleCount() const;
    // Where the first of them is, in the object's own space.
    std::optional<glm::vec3> FirstParticlePosition() const;

    AnimationClock StepClock() const override { return clock; }
    void Step(float seconds) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Draw(RenderQueue& queue) override;

private:
    // A particle's place and velocity in the world.
    struct Flight {
        glm::vec3 position, velocity;
    };

    void Start(double time, bool paused);
    void VisitAll(const std::function<void(ParticleEffect&)>& visit) const;
    double RoundLength() const { return std::max(duration, 0.001f); }
    double PlayEnd() const;
    double BirthEnd() const { return std::min(PlayEnd(), _emissionEnd); }
    double LastEnd() const;
    double Lifetime() const;
    // Particles that fly now, by a number of their own and their age.
    void VisitParticles(const std::function<void(std::uint32_t particle, float age)>& visit) const;

    Flight FlightOf(std::uint32_t particle, float age) const;
    Quad QuadOf(std::uint32_t particle, float age, const Transform& camera) const;

    bool _playing = false;
    bool _paused = false;
    bool _emission = true;
    double _time = 0;
    double _stoppedAt = 0;
    double _emissionStart = 0;
    double _emissionEnd = 0;
    int _lastRound = 0;
};
