/*
 * Particles are not stored: births, paths and looks are worked out anew from _time, the settings
 * and a number for each particle. Start sets the marks of a play, Step moves _time on while the
 * effect plays unpaused, and Draw turns what VisitParticles finds into quads through QuadOf and
 * FlightOf. Play, Stop, Clear, Pause and Simulate reach the effects below as well, whereas Step,
 * SetPaused and SetEmission change this one alone. LastEnd derives when the last particle is gone,
 * and IsAlive asks that of the whole group.
 */
#include "engine/animation/ParticleEffect.h"

#include "engine/base/Numbers.h"
#include "engine/base/Smooth.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderQueue.h"

#include <glm/gtc/constants.hpp>
#include <glm/trigonometric.hpp>

#include <limits>

namespace {

constexpr double never = std::numeric_limits<double>::infinity();

// An even number from 0 to 1 that belongs to a particle for good.
float Scatter(std::uint32_t particle, std::uint32_t use) {
    std::uint32_t mixed = particle * 2654435761u + use * 40503u;
    mixed = (mixed ^ (mixed >> 15)) * 2246822519u;
    mixed ^= mixed >> 13;
    return static_cast<float>(mixed % 65536) / 65535.0f;
}

// What effects without a material are made of: a dot with a soft edge.
std::shared_ptr<const Material> SoftDot() {
    static const std::shared_ptr<const Material> dot = [] {
        constexpr int size = 32;
        const auto picture = std::make_shared<Picture>(size, size);
        std::fill(picture->Pixels().begin(), picture->Pixels().end(), 255);
        for (int i = 0; i < size * size; ++i) {
            const glm::vec2 place = (glm::vec2(i % size, i / size) + 0.5f) / (size / 2.0f) - 1.0f;
            const float light = std::max(0.0f, 1 - glm::length(place));
            picture->Pixels()[4 * i + 3] = static_cast<std::uint8_t>(255 * SmoothStep(light));
        }
        const auto material = std::make_shared<Material>();
        material->surface = Surface::Transparent;
        material->SetPicture("_BaseMap", picture);
        return material;
    }();
    return dot;
}

}  // namespace

void ParticleEffect::VisitAll(const std::function<void(ParticleEffect&)>& visit) const {
    for (ParticleEffect* effect : GetObject().GetAllInChildren<ParticleEffect>()) visit(*effect);
}

void ParticleEffect::Start(double time, bool paused) {
    _playing = true;
    _paused = paused;
    _time = time;
    _stoppedAt = never;
    _emissionStart = 0;
    _emissionEnd = _emission ? never : 0;
    _lastRound = 0;
}

void ParticleEffect::Play() {
    // goesOn is copied before the visit, which can release this effect before it reaches the
    // others. When Play ends a pause, effects that had run out stay so; otherwise those start
    // anew, and the ones still playing are left alone.
    VisitAll([goesOn = _paused](ParticleEffect& effect) {
        if (effect._paused)
            effect._paused = false;
        else if (!goesOn && (!effect._playing || effect._time >= effect.PlayEnd()))
            effect.Start(0, false);
    });
}

void ParticleEffect::Stop() {
    VisitAll([](ParticleEffect& effect) {
        effect._paused = false;
        // An earlier stop stands, so a second call can't let out particles born in between.
        effect._stoppedAt = std::min(effect._stoppedAt, effect._time);
    });
}

void ParticleEffect::Clear() {
    VisitAll([](ParticleEffect& effect) { effect._playing = effect._paused = false; });
}

void ParticleEffect::Pause() {
    VisitAll([](ParticleEffect& effect) { effect.SetPaused(true); });
}

void ParticleEffect::SetPaused(bool paused) { _paused = paused && _playing; }

void ParticleEffect::Simulate(float seconds) {
    VisitAll([&](ParticleEffect& effect) { effect.Start(seconds, true); });
}

void ParticleEffect::SetEmission(bool on) {
    if (std::exchange(_emission, on) == on) return;
    // Births at the rate are counted from here, and particles born before this moment are no
    // longer shown.
    if (on) _emissionStart = _time;
    _emissionEnd = on ? never : _time;
}

// Without a loop the round that runs is the last.
double ParticleEffect::PlayEnd() const {
    // If loop is switched off at 5 seconds with a duration of 2, _lastRound is 2 and the play runs
    // on to 6.
    return std::min(_stoppedAt, loop ? never : (_lastRound + 1) * RoundLength());
}

double ParticleEffect::Lifetime() const { return keepParticles ? never : startLifetime; }

double ParticleEffect::LastEnd() const {
    const double birthEnd = BirthEnd();
    if (PlayEnd() == never) return never;
    double lastBirth = -never;
    if (birthEnd > _emissionStart) {
        // Births lie strictly before birthEnd, hence ceil minus 1: one second at rate 10 has
        // births 0 to 9, the last at 0.9, so with a lifetime of 1 the end is 1.9.
        if (rate > 0) lastBirth = _emissionStart + (std::ceil((birthEnd - _emissionStart) * rate) - 1) / rate;
        const double lastRound = (std::ceil(birthEnd / RoundLength()) - 1) * RoundLength();
        if (burst > 0 && lastRound >= _emissionStart) lastBirth = std::max(lastBirth, lastRound);
    }
    return std::max(PlayEnd(), lastBirth + Lifetime());
}

bool ParticleEffect::IsAlive() const {
    bool alive = false;
    VisitAll(
        [&](const ParticleEffect& effect) { alive |= effect._playing && effect._time < effect.LastEnd(); });
    return alive;
}

void ParticleEffect::Step(float seconds) {
    if (!IsPlaying()) return;
    _time += std::max(seconds * speed, 0.0f);
    if (loop) _lastRound = static_cast<int>(_time / RoundLength());
    // The tolerance absorbs rounding, and the time is then lifted to the end, without which
    // IsAlive would still count this effect. While effects below live on, each step gets this far
    // and returns; the first one after them raises the event.
    if (_time + 1e-5 < LastEnd()) return;
    _time = std::max(_time, LastEnd());
    if (IsAlive()) return;
    // Cleared before the event, so that a handler which calls Play gets a new play that lasts.
    _playing = false;
    onEnded.Raise();
}

void ParticleEffect::OnCreated() {
    if (materials.empty()) materials = {SoftDot()};
}

void ParticleEffect::OnEnabled() {
    AnimationSteps::Current().Add(*this);
    if (playOnEnable) Start(0, false);
}

void ParticleEffect::OnDisabled() {
    AnimationSteps::Current().Remove(*this);
    // Hidden, the effect drops its play without raising onEnded; merely switched off, it keeps its
    // state.
    if (!ActiveInHierarchy()) _playing = _paused = false;
}

void ParticleEffect::VisitParticles(
    const std::function<void(std::uint32_t particle, float age)>& visit) const {
    if (!_playing) return;
    const double oldest = std::max(_time - Lifetime(), _emissionStart);
    const double newest = std::min(_time, BirthEnd());
    // Two effects of one kind don't look the same.
    const std::uint32_t first = static_cast<std::uint32_t>(GetObject().Id()) * 7919;
    int shown = 0;
    const auto show = [&](double birth, int number) {
        const bool flies = birth >= _emissionStart && birth + Lifetime() > _time && birth < BirthEnd();
        // Bursts are shown first and share the maximum with the rate. Kept particles outlive
        // startLifetime, so their age is held there and they rest with their last colour and size.
        if (flies && shown++ < maximum)
            visit(first + number, std::min(static_cast<float>(_time - birth), startLifetime));
    };
    // Burst numbers are negative while those at the rate count up from 0, which keeps them apart:
    // with a burst of 3, round 0 gives -1 to -3 and round 1 gives -4 to -6.
    if (burst > 0)
        for (int round = static_cast<int>(oldest / RoundLength()); round * RoundLength() <= newest; ++round)
            for (int i = 0; i < burst; ++i) show(round * RoundLength(), -1 - round * burst - i);
    if (rate > 0) {
        const int last = static_cast<int>((newest - _emissionStart) * rate);
        // Starting at last - maximum bounds the loop, which with keepParticles would otherwise run
        // through every birth since _emissionStart.
        for (int i = std::max(static_cast<int>((oldest - _emissionStart) * rate), last - maximum); i <= last;
             ++i)
            show(_emissionStart + i / rate, i);
    }
}

int ParticleEffect::ParticleCount() const {
    int count = 0;
    VisitParticles([&](std::uint32_t, float) { ++count; });
    return count;
}

std::optional<glm::vec3> ParticleEffect::FirstParticlePosition() const {
    std::optional<glm::vec3> first;
    VisitParticles([&](std::uint32_t particle, float age) {
        if (!first) first = GetTransform().InverseTransformPoint(FlightOf(particle, age).position);
    });
    return first;
}

ParticleEffect::Flight ParticleEffect::FlightOf(std::uint32_t particle, float age) const {
    if (flightTime > 0) age = std::min(age, flightTime);
    const Transform& transform = GetTransform();
    // The square root evens out the directions over the cone; a plain share would crowd them
    // around its axis.
    const float tilt = glm::radians(spread) * std::sqrt(Scatter(particle, 1));
    const float turn = glm::two_pi<float>() * Scatter(particle, 2);
    const glm::vec3 outward(std::cos(turn), std::sin(turn), 0);
    const glm::vec3 way = outward * std::sin(tilt) + glm::vec3(0, 0, std::cos(tilt));
    const glm::vec3 start = outward * radius * Lerp(hollow, 1, std::sqrt(Scatter(particle, 3)));
    const float pace = startSpeed * (1 - variety * Scatter(particle, 4));
    // This sums up a speed that decays by drag: at pace 1 and drag 2 the way nears 0.5 units.
    const float flown = pace * (drag > 0 ? (1 - std::exp(-drag * age)) / drag : age);
    // The object's present transform is used, so flying particles move along with it, while
    // gravity pulls down in the world and ignores drag.
    return {
        transform.TransformPoint(start + way * flown) - glm::vec3(0, gravity * age * age / 2, 0),
        transform.TransformDirection(way) * pace * std::exp(-drag * age) - glm::vec3(0, gravity * age, 0)};
}

QuadRenderer::Quad ParticleEffect::QuadOf(std::uint32_t particle, float age, const Transform& camera) const {
    const Transform& transform = GetTransform();
    const Flight flight = FlightOf(particle, age);
    const float life = age / startLifetime;

    glm::quat rotation = facing == ParticleFacing::Object ? transform.Rotation() : camera.Rotation();
    float angle = glm::radians(spin * age + (randomTurn ? 360 * Scatter(particle, 5) : 0));
    if (facing == ParticleFacing::Flight) {
        const glm::vec3 seen = camera.InverseTransformDirection(flight.velocity);
        // This replaces spin and random turn. Flight to the right in view, (1, 0), gives atan2(-1,
        // 0), a quarter turn clockwise that brings the top from up to right.
        angle = std::atan2(-seen.x, seen.y);
    }
    rotation *= glm::angleAxis(angle, glm::vec3(0, 0, 1));
    const float size = startSize * transform.Scale().x * (1 - variety * Scatter(particle, 6)) *
                       (sizes.Empty() ? 1 : sizes(life));

    Quad quad;
    quad.position = flight.position;
    quad.shape = glm::mat3_cast(rotation) * size;
    quad.shape[1] *= stretch;
    quad.colour = colours.Evaluate(life);
    return quad;
}

void ParticleEffect::Draw(RenderQueue& queue) {
    quads.clear();
    facesCamera = false;
    const Transform& camera = queue.GetCamera().GetTransform();
    VisitParticles(
        [&](std::uint32_t particle, float age) { quads.push_back(QuadOf(particle, age, camera)); });
    QuadRenderer::Draw(queue);
}
