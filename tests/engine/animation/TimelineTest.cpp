/*
 * Feeds frames of chosen length to timelines, particle effects and tweens and checks their state
 * between the steps; curves and damping are checked by direct calls. Counter is the witness: clip
 * events and tween endings raise its count, while callbacks on onStopped and onEnded count the
 * ends. Most steps are fractions such as 0.25 that a float holds exactly, so times can be compared
 * with EXPECT_EQ.
 */
#include "engine/animation/AnimationComponents.h"
#include "engine/animation/Curve.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/animation/Tween.h"
#include "engine/base/Smooth.h"
#include "engine/content/AssetFile.h"
#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "support/TestLog.h"

#include <gtest/gtest.h>

namespace {

class Counter : public Component {
public:
    int count = 0;
    OPERATIONS(Counter, Count)
    void Count() { ++count; }
};

class TimelineTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        RegisterAnimationComponents();
        REGISTER_COMPONENT(Counter, Component);
    }

    World world;
};

TEST_F(TimelineTest, PlaysLoopsAndTellsItsEndOnce) {
    Object& object = Object::Create("scene");
    Object& boss = Object::Create("boss", &object);
    Counter& counter = object.Add<Counter>();
    TimelinePlayer& player = object.Add<TimelinePlayer>();
    player.playOnEnable = false;
    // The events stand with the later one first, yet both have to fire. The track hides boss at 0
    // and shows it from 0.5 seconds.
    player.clip = {.length = 1,
                   .events = {{1, "Count"}, {0, "Count"}},
                   .tracks = {{"boss", TrackKind::Active, "", {{0, {0, 0, 0, 0}}, {0.5f, {1, 0, 0, 0}}}}}};
    int stops = 0;
    player.onStopped.Add([&] { ++stops; });
    world.Frame(0.5f);
    EXPECT_EQ(counter.count, 0);

    player.Play();
    world.Frame(0.25f);
    EXPECT_FALSE(boss.ActiveSelf());
    EXPECT_EQ(player.Time(), 0.25f);
    world.Frame(0.5f);
    EXPECT_TRUE(boss.ActiveSelf());
    EXPECT_TRUE(player.IsPlaying());
    world.Frame(0.25f);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(counter.count, 2);
    EXPECT_EQ(stops, 1);

    player.SetLoop(true);
    player.Play();
    for (int i = 0; i < 9; ++i) world.Frame(0.25f);
    // Nine frames are 2.25 seconds: the event at 0 fired three times and the one at 1 twice, so 2
    // + 5 = 7.
    EXPECT_EQ(counter.count, 7);
    player.SetLoop(false);
    world.Frame(0.5f);
    // The loop is off, but the third round still runs to its end at 3 seconds. The rounds before
    // it told no stop.
    EXPECT_TRUE(player.IsPlaying());
    world.Frame(0.25f);
    EXPECT_EQ(counter.count, 8);
    EXPECT_EQ(stops, 2);

    player.Play();
    object.SetActive(false);
    EXPECT_EQ(stops, 3);
    player.Stop();
    EXPECT_EQ(stops, 3);

    // Without a clip it is over at once, so that whoever waits for its end goes on.
    TimelinePlayer& empty = Object::Create("empty").Add<TimelinePlayer>();
    empty.onStopped.Add([&] { ++stops; });
    world.Frame(0.1f);
    EXPECT_EQ(stops, 4);
}

TEST_F(TimelineTest, ParticleEffectsEndExactly) {
    Object& object = Object::Create("effect");
    ParticleEffect& effect = object.Add<ParticleEffect>();
    ParticleEffect& part = Object::Create("part", &object).Add<ParticleEffect>();
    effect.playOnEnable = part.playOnEnable = false;
    effect.duration = 1;
    effect.rate = 4;
    effect.burst = 3;
    effect.startLifetime = 0.5f;
    part.duration = 0.5f;
    part.rate = 0;
    int ends = 0;
    effect.onEnded.Add([&] { ++ends; });

    effect.Play();
    EXPECT_TRUE(part.IsPlaying());
    world.Frame(0.25f);
    // The burst of 3 and the particles of 0 and 0.25 seconds.
    EXPECT_EQ(effect.ParticleCount(), 5);
    world.Frame(0.5f);
    // Those of 0.5 and 0.75 are left; the one of 0.25 has just reached its lifetime.
    EXPECT_EQ(effect.ParticleCount(), 2);
    world.Frame(0.25f);
    EXPECT_TRUE(effect.IsAlive());  // the last particle came out at 0.75 seconds
    world.Frame(0.25f);
    EXPECT_FALSE(effect.IsAlive());
    EXPECT_EQ(ends, 1);

    // A loop ends with the round that runs; speed, pauses and emission are heeded.
    effect.loop = true;
    effect.speed = 2;
    effect.Play();
    for (int i = 0; i < 10; ++i) world.Frame(0.125f);
    effect.Pause();
    world.Frame(10);
    // Ten frames of 0.125 at double speed make 2.5; the pause adds nothing, and Time does not wrap
    // at a round.
    EXPECT_EQ(effect.Time(), 2.5f);
    effect.Play();
    effect.SetEmission(false);
    effect.loop = false;
    world.Frame(0.125f);
    EXPECT_TRUE(effect.IsPlaying());
    world.Frame(0.125f);
    EXPECT_EQ(effect.ParticleCount(), 0);
    EXPECT_EQ(ends, 2);

    effect.SetEmission(true);
    effect.Simulate(0.25f);
    // Simulate begins anew and leaves speed out: at 0.5 seconds just 2 particles would be left, as
    // the burst is gone by then.
    EXPECT_EQ(effect.ParticleCount(), 5);
    effect.keepParticles = true;
    effect.SetPaused(false);
    world.Frame(10);
    // The burst and the four particles of 0 to 0.75 seconds outlive their lifetime; hiding the
    // object then clears them without calling onEnded.
    EXPECT_EQ(effect.ParticleCount(), 7);
    object.SetActive(false);
    EXPECT_FALSE(effect.IsAlive());
    EXPECT_EQ(ends, 2);
}

TEST_F(TimelineTest, TweensPassBothEndsAndEndOnce) {
    Counter& host = Object::Create("host").Add<Counter>();
    std::vector<float> shares;
    const auto keep = [&](float share) { shares.push_back(share); };
    // Unscaled time moves on at a time scale of 0. Four frames give three shares, as nothing
    // follows the 1.
    host.StartRoutine(Tween(0.5f, Clock::UnscaledDeltaTime, keep, [&] { host.Count(); }));
    Clock::SetTimeScale(0);
    for (int i = 0; i < 4; ++i) world.Frame(0.25f);
    EXPECT_EQ(shares, (std::vector<float>{0, 0.5f, 1}));
    EXPECT_EQ(host.count, 1);
    host.StartRoutine(Tween(0.5f, Clock::DeltaTime, keep, [&] { host.Count(); }));
    host.SetActive(false);
    world.Frame(1);
    EXPECT_EQ(host.count, 1);
}

Curve ReadCurve(const std::string& keys, int problems = 0) {
    AssetFile file("curve", "curve.json", "{ \"curve\": " + keys + " }");
    Curve curve;
    file.Read("curve", curve);
    EXPECT_EQ(file.Problems(), problems) << keys;
    return curve;
}

TEST_F(TimelineTest, CurvesGoThroughTheirKeys) {
    const Curve line = ReadCurve("[[1, 10], [2, 20], [4, 0]]");
    EXPECT_EQ(line.LastTime(), 4);
    for (const auto& [time, value] :
         {std::pair{0.0f, 10.0f}, {1, 10}, {1.5f, 15}, {2, 20}, {3, 10}, {4, 0}, {9, 0}})
        EXPECT_FLOAT_EQ(line(time), value) << time;
    const Curve soft = ReadCurve("[[0, 0, 0], [1, 1, 0, 5]]");
    // With slopes of 0 at both ends the share is 3t² - 2t³, so 0.25 gives 0.1875 - 0.03125. The 5
    // applies behind the last key and changes nothing here.
    EXPECT_FLOAT_EQ(soft(0.25f), 0.15625f);
    EXPECT_EQ(Curve::Constant(0.1f)(0.7f), 0.1f);
    EXPECT_EQ(Curve()(1), 0);
    ReadCurve("[[0, 0], [0, 1]]", 1);
    ReadCurve("[[0]]", 1);
    TestLog::ExpectError("curve.json");
}

TEST_F(TimelineTest, SmoothDampArrivesWithoutSwinging) {
    float value = 0, velocity = 0;
    for (int i = 0; i < 200; ++i) {
        const float before = value;
        value = SmoothDamp(value, 1.0f, velocity, 0.2f, 1.0f / 60);
        EXPECT_GE(value, before);
        EXPECT_LE(value, 1);
    }
    EXPECT_NEAR(value, 1, 1e-4f);
    EXPECT_EQ(SmoothDamp(3.0f, 1.0f, velocity, 0.2f, 0), 3);
    glm::vec3 speed(0);
    // A top speed of 2 for 0.01 seconds allows 0.02 at most, however far the target is.
    const glm::vec3 capped = SmoothDamp(glm::vec3(0), glm::vec3(100, 0, 0), speed, 0.5f, 0.01f, 2);
    EXPECT_LE(capped.x, 0.02f);
}

}  // namespace
