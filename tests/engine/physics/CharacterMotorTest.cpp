/*
 * Runs a character motor in small box levels and compares the places it reaches with sums done by
 * hand. Walker is the motor's owner: in a step the motor asks it for a velocity, tells it of
 * ground hits and reports when the update is over. Walker keeps counts of these calls and the
 * position seen late in the frame. Steps are a sixtieth of a second, so 60 of them at speed 3
 * cover 3 units.
 */
#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CharacterMotor.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PhysicsComponents.h"
#include "support/Play.h"

#include <gmock/gmock.h>

using testing::FloatNear;

namespace {

constexpr float step = 1.0f / 60;

// Walks on the ground, falls in the air, and takes a push once.
class Walker : public Component, public MotorOwner {
public:
    glm::vec3 walk{0};
    int groundHits = 0;
    int updates = 0;
    glm::vec3 seen{0};
    bool hidesOnGround = false;

    void OnCreated() override {
        motor = &GetObject().Add<CharacterMotor>();
        motor->SetCapsule(0.3f, 1.6f);
        motor->SetOwner(this);
    }
    // On the ground the walk replaces the old velocity, so a push lasts one step there. In the air
    // gravity adds to it and a push stays in. Clearing the extra velocity keeps it from being
    // added again.
    void UpdateVelocity(glm::vec3& velocity, float seconds) override {
        if (motor->OnStableGround())
            velocity = walk;
        else
            velocity += glm::vec3(0, -10, 0) * seconds;
        velocity += motor->extraVelocity;
        motor->extraVelocity = glm::vec3(0, 0, 0);
    }
    // Hiding here switches the object off while the motor is still in the middle of its step.
    void OnGroundHit(Collider&) override {
        ++groundHits;
        if (hidesOnGround) SetActive(false);
    }
    void AfterMotorUpdate(float) override { ++updates; }
    // Kept because the place shown during a frame can differ from the one read after it.
    void OnLateFrame() override { seen = GetTransform().Position(); }

    Ref<CharacterMotor> motor;
};

class CharacterMotorTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        RegisterPhysicsComponents();
        REGISTER_COMPONENT(Walker, Component);
    }

    static void Box(glm::vec3 position, glm::vec3 size, glm::vec3 angles = glm::vec3(0)) {
        Object& object = Object::Create("box");
        object.GetTransform().SetPosition(position);
        object.GetTransform().SetEulerAngles(angles);
        object.Add<BoxCollider>().SetSize(size);
    }
    static void Ground() { Box({0, -0.5f, 0}, {100, 1, 100}); }
    static Walker& Put(glm::vec3 position) {
        Object& object = Object::Create("walker");
        object.GetTransform().SetPosition(position);
        return object.Add<Walker>();
    }
    static void Steps(int count) { ::Frames(count, step); }
    static glm::vec3 Place(const Walker& walker) { return walker.GetTransform().Position(); }

    World world;
};

TEST_F(CharacterMotorTest, FallsLandsAndReportsGroundInEveryStep) {
    Ground();
    Walker& walker = Put({0, 1, 0});
    EXPECT_FALSE(walker.motor->OnStableGround());
    // A fall of 1 unit at 10 per second squared takes about 0.45 seconds, or 27 steps. After 20 it
    // is still in the air, and 40 more bring it down.
    Steps(20);
    EXPECT_EQ(walker.groundHits, 0);
    Steps(40);
    EXPECT_TRUE(walker.motor->OnStableGround());
    EXPECT_THAT(Place(walker).y, FloatNear(0, 1e-3f));
    const int hits = walker.groundHits;
    Steps(5);
    EXPECT_EQ(walker.groundHits, hits + 5);
    // 20 + 40 + 5 steps: the update is reported in the air as well as on the ground.
    EXPECT_EQ(walker.updates, 65);
}

TEST_F(CharacterMotorTest, APushCountsOnceAndFliesOnlyWhenForcedOffTheGround) {
    Ground();
    Walker& walker = Put({0, 0, 0});
    Steps(2);
    walker.motor->extraVelocity = glm::vec3(6, 0, 0);
    Steps(10);
    // One step of the push: 6 / 60 = 0.1.
    EXPECT_THAT(Place(walker).x, FloatNear(0.1f, 1e-3f));

    walker.motor->ForceUnground(0.05f);
    // Forcing it off takes effect in the next step; until then the old answer stands.
    EXPECT_TRUE(walker.motor->OnStableGround());
    walker.motor->extraVelocity = glm::vec3(0, 5, 0);
    walker.groundHits = 0;
    Steps(30);
    EXPECT_FALSE(walker.motor->OnStableGround());
    // Thrown up at 5 against 10, it peaks after half a second, 30 steps, at 25 / 20 = 1.25. The 40
    // steps after that cover the way down.
    EXPECT_THAT(Place(walker).y, FloatNear(1.25f, 0.1f));
    EXPECT_EQ(walker.groundHits, 0);
    Steps(40);
    EXPECT_TRUE(walker.motor->OnStableGround());
}

TEST_F(CharacterMotorTest, WalksExactDistancesOverSlopesStepsAndAlongWalls) {
    struct Case {
        const char* what;
        std::function<void()> build;
        glm::vec3 walk;
        glm::vec3 place;  // after a second
    };
    // Boxes are given by their centre, so one of height 0.5 at 0 rises 0.25. Rises of 0.25 and 0.3
    // are climbed, 0.5 is not. Walls have their face at x = 1, where a radius of 0.3 stops the
    // walker at 0.7. On the slope the surface is at 1.72 for x = 3, and the capsule's round foot
    // adds about 0.05.
    const Case cases[] = {
        {"flat", [] {}, {3, 0, 0}, {3, 0, 0}},
        {"onto low steps",
         [] {
             Box({2, 0, 0}, {2, 0.5f, 9});
             Box({3, 0, 0}, {2, 1.1f, 9});
         },
         {3, 0, 0},
         {3, 0.55f, 0}},
        {"slowly onto a step", [] { Box({1.4f, 0, 0}, {2, 0.5f, 9}); }, {0.8f, 0, 0}, {0.8f, 0.25f, 0}},
        {"not onto a high one", [] { Box({2, 0, 0}, {2, 1, 9}); }, {3, 0, 0}, {0.7f, 0, 0}},
        {"up a slope of 30 degrees",
         [] { Box({5, 2.3f, 0}, {10, 1, 9}, {0, 0, 30}); },
         {3, 0, 0},
         {3, 1.77f, 0}},
        {"along a wall", [] { Box({1.5f, 0, 0}, {1, 9, 30}); }, {3, 0, 2}, {0.7f, 0, 2}},
        {"into a corner",
         [] {
             Box({1.5f, 0, 0}, {1, 9, 30});
             Box({0, 0, 1.5f}, {9, 9, 1});
         },
         {3, 0, 2},
         {0.7f, 0, 0.7f}},
    };
    Ground();
    for (const Case& one : cases) {
        // Made before the boxes as a marker: what follows it among the roots belongs to this case.
        Object& level = Object::Create("level");
        one.build();
        Walker& walker = Put({0, 0, 0});
        // Settles on the ground first, so that the measured second begins with a walk and not with
        // a fall.
        Steps(2);
        walker.walk = one.walk;
        Steps(60);
        EXPECT_THAT(Place(walker).x, FloatNear(one.place.x, 0.02f)) << one.what;
        EXPECT_THAT(Place(walker).z, FloatNear(one.place.z, 0.02f)) << one.what;
        EXPECT_THAT(Place(walker).y, FloatNear(one.place.y, 0.05f)) << one.what;
        EXPECT_TRUE(walker.motor->OnStableGround()) << one.what;
        walker.GetObject().DestroyNow();
        // Removes roots from the back until the marker comes up, leaving the shared ground, which
        // was made earlier.
        while (Object* box = level.GetScene().Roots().back()) {
            if (box == &level) break;
            box->DestroyNow();
        }
        level.DestroyNow();
    }
}

TEST_F(CharacterMotorTest, GlidesOnTheScreenOnly) {
    Ground();
    Walker& walker = Put({0, 0, 0});
    Steps(2);
    walker.walk = {6, 0, 0};
    CharacterMotor::SetInterpolation(true);
    const auto onScreen = [&](float seconds) {
        world.Frame(seconds);
        return walker.seen.x;
    };
    // The motor has already stepped to 0.1, but the screen starts from the place before that step.
    EXPECT_THAT(onScreen(step), FloatNear(0, 0.001f));
    // Half a step later no new step is due, so the picture is halfway between 0 and 0.1, while the
    // position read after the frame is the motor's own.
    EXPECT_THAT(onScreen(step / 2), FloatNear(0.05f, 0.001f));
    EXPECT_THAT(Place(walker).x, FloatNear(0.1f, 0.001f));
    EXPECT_THAT(onScreen(step / 2), FloatNear(0.1f, 0.001f));
    EXPECT_THAT(Place(walker).x, FloatNear(0.2f, 0.001f));
    // A position set by hand is shown at once, with no gliding from the old place.
    walker.motor->SetPosition({9, 0, 0});
    EXPECT_THAT(onScreen(step / 2), FloatNear(9, 0.001f));
    EXPECT_THAT(Place(walker).x, FloatNear(9, 0.001f));
}

TEST_F(CharacterMotorTest, AnOwnerMayHideItsUnitInTheMiddleOfAStep) {
    Ground();
    Walker& walker = Put({0, 0, 0});
    walker.hidesOnGround = true;
    Steps(3);
    // The first step reports the ground and is dropped when the owner hides, so its update isn't
    // reported. The other two steps do nothing.
    EXPECT_EQ(walker.groundHits, 1);
    EXPECT_EQ(walker.updates, 0);
}

}  // namespace
