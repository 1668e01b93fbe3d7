/*
 * Drives path followers over small levels built from boxes and checks where they end up, how far
 * they still have to go and which way they face. A test builds the level first and then the mesh
 * from it, puts a follower down, sends it off and runs frames of a sixtieth of a second. Searches
 * are answered during frames, so a path can be examined after the first step at the earliest.
 * Expected places follow from speed 6, which makes 0.1 units a frame.
 */
#include "engine/base/Clock.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/PathFollower.h"
#include "engine/object/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterMotor.h"
#include "engine/physics/PhysicsComponents.h"
#include "support/Play.h"

#include <gmock/gmock.h>

#include <glm/geometric.hpp>

using testing::FloatNear;

namespace {

constexpr float frameTime = 1.0f / 60;

class PathFollowerTest : public testing::Test {
protected:
    // Runs once before the first test of the suite, because the components must be registered
    // before an object can add them.
    static void SetUpTestSuite() { RegisterPhysicsComponents(); }

    static Object& Box(glm::vec3 position, glm::vec3 size) {
        Object& object = Object::Create("level");
        object.SetTag("Ground");
        object.GetTransform().SetPosition(position);
        object.Add<BoxCollider>().SetSize(size);
        return object;
    }
    // A field with a wall across it, which leaves a gap at one end.
    static NavMesh& Field() {
        // The ground's top lies at height 0 and reaches from -20 to 20 both ways. The wall is 1
        // thick and covers z from -14 to 20, so the gap is z -20 to -14.
        Box({0, -0.5f, 0}, {40, 1, 40});
        Box({0, 2, 3}, {1, 4, 34});
        NavMesh& mesh = Object::Create("mesh").Add<NavMesh>();
        mesh.Build();
        return mesh;
    }
    static PathFollower& Put(glm::vec3 position) {
        Object& object = Object::Create("walker");
        object.GetTransform().SetPosition(position);
        PathFollower& follower = object.Add<PathFollower>();
        follower.maxSpeed = 6;
        return follower;
    }
    // Setting the destination and asking for the path are two calls; the search is then pending
    // until a frame has run.
    static void Send(PathFollower& follower, glm::vec3 destination) {
        follower.SetDestination(destination);
        follower.SearchPath();
    }
    static void Steps(int count) { ::Frames(count, frameTime); }
    static glm::vec3 Place(const PathFollower& follower) { return follower.GetTransform().Position(); }

    World world;
};

TEST_F(PathFollowerTest, WalksAroundWallsAndStopsAtTheEnd) {
    Field();
    PathFollower& follower = Put({-5, 0, 0});
    Send(follower, {5, 0, 0});
    EXPECT_TRUE(follower.PathPending());
    Steps(1);
    EXPECT_FALSE(follower.PathPending());
    EXPECT_FALSE(follower.ReachedEnd());
    // Straight lines from (-5, 0) to the wall's end at (0, -14) and on to (5, 0) are about 14.9
    // each, 29.7 together. Keeping clear of the corners adds the rest.
    EXPECT_THAT(follower.RemainingDistance(), FloatNear(31, 1.5f));
    float nearestToWall = 10;
    int steps = 0;
    // The limit of 600 frames, 10 seconds, ends the loop if the walker gets stuck. The counter
    // isn't raised once the end is reached, so it holds the number of frames walked.
    while (!follower.ReachedEnd() && steps++ < 600) {
        Steps(1);
        const glm::vec3 place = Place(follower);
        EXPECT_THAT(place.y, FloatNear(0, 0.001f));
        // Counts just while the walker is beside the wall; in the gap it has to cross x = 0. The
        // wall's face is at 0.5, so 0.7 leaves at least 0.2 between.
        if (place.z > -14) nearestToWall = std::min(nearestToWall, std::abs(place.x));
    }
    EXPECT_THAT(steps * frameTime, FloatNear(31 / 6.0f, 0.6f));
    EXPECT_GT(nearestToWall, 0.7f);
    EXPECT_THAT(glm::distance(Place(follower), glm::vec3(5, 0, 0)), FloatNear(0.45f, 0.1f));
    EXPECT_EQ(follower.DesiredVelocity(), glm::vec3(0));
    EXPECT_GT(
        glm::dot(follower.GetTransform().Forward(), SafeNormalize(glm::vec3(5, 0, 0) - Place(follower))),
        0.9f);
}

TEST_F(PathFollowerTest, GatesOpenAndCloseTheWay) {
    Field();
    Object& gate = Object::Create("gate");
    gate.GetTransform().SetPosition({0, 1, -17});
    // Inactive before the obstacle is added, so the first path still leads through the gap,
    // straight for 10 units.
    gate.SetActive(false);
    gate.Add<NavObstacle>();
    gate.GetTransform().SetLocalScale({1, 2, 8});
    PathFollower& follower = Put({-5, 0, -16});
    Send(follower, {5, 0, -16});
    Steps(1);
    EXPECT_THAT(follower.RemainingDistance(), FloatNear(10, 0.5f));
    gate.SetActive(true);
    Steps(180);
    // The end reached here is the end of the way that is left, short of the gate, and not the
    // destination.
    EXPECT_TRUE(follower.ReachedEnd());
    EXPECT_THAT(Place(follower).x, FloatNear(-1.3f, 0.5f));
    gate.SetActive(false);
    // Nothing is sent again: the follower has to notice by itself that the way is open. Three
    // seconds at speed 6 are ample for the rest.
    Steps(180);
    EXPECT_GT(Place(follower).x, 4);
}

TEST_F(PathFollowerTest, TakesTurnsWithTheMotor) {
    Field();
    PathFollower& follower = Put({-5, 0, 0});
    CharacterMotor& motor = follower.GetObject().Add<CharacterMotor>();
    // Facing +x while the path leads to +z, so that any turning by the follower would show. With
    // the motor enabled it just works out the desired velocity.
    follower.GetTransform().SetEulerAngles({0, 90, 0});
    Send(follower, {-5, 0, 10});
    Steps(10);
    EXPECT_THAT(Place(follower).z, FloatNear(0, 0.001f));
    EXPECT_THAT(follower.DesiredVelocity().z, FloatNear(6, 0.01f));
    EXPECT_GT(follower.GetTransform().Forward().x, 0.99f);
    motor.SetEnabled(false);
    Steps(20);
    EXPECT_GT(Place(follower).z, 1);
    // From here the follower still turns along its path but leaves the position alone.
    follower.drivesPosition = false;
    const glm::vec3 held = Place(follower);
    Send(follower, {-15, 0, held.z});
    Steps(30);
    EXPECT_EQ(Place(follower), held);
    EXPECT_LT(follower.GetTransform().Forward().x, -0.9f);
    follower.drivesPosition = true;
    follower.maxSpeed = 0;
    Steps(10);
    EXPECT_EQ(Place(follower), held);
    follower.extraVelocity = glm::vec3(3, 0, 0);
    Steps(10);
    // The extra velocity counts for one step of the ten: 3 / 60 = 0.05. Applied in all ten it
    // would give 0.5.
    EXPECT_THAT(Place(follower).x - held.x, FloatNear(0.05f, 0.001f));
    follower.maxSpeed = 6;
    follower.Stop();
    Steps(10);
    EXPECT_THAT(Place(follower).x - held.x, FloatNear(0.05f, 0.001f));
}

TEST_F(PathFollowerTest, StepsByHandAndTeleports) {
    NavMesh& mesh = Field();
    PathFollower& follower = Put({-5, 0, 0});
    follower.canMove = false;
    Send(follower, {-5, 0, 10});
    Steps(5);
    EXPECT_THAT(Place(follower).z, FloatNear(0, 0.001f));
    follower.canMove = true;
    glm::vec3 next;
    glm::quat rotation;
    for (int i = 0; i < 10; ++i) follower.Advance(0.1f, next, rotation);
    EXPECT_THAT(Place(follower).z, FloatNear(0, 0.001f));
    // Advance hands back the next place without moving the object, so all ten calls start from the
    // same place: 6 * 0.1 = 0.6, not 6.
    EXPECT_THAT(next.z, FloatNear(0.6f, 0.01f));

    // Inside the wall there is nowhere to stand.
    EXPECT_GT(std::abs(follower.ClampToMesh({0.1f, 0, 0}).x), 0.8f);
    EXPECT_THAT(mesh.Closest({7, 5, 7}).y, FloatNear(0, 0.2f));
    mesh.Build();
    // Building the mesh anew must not lose the path being followed.
    EXPECT_THAT(follower.RemainingDistance(), FloatNear(10, 0.5f));
    follower.Teleport({5, 0, 10});
    Steps(1);
    // Now the wall lies between the two: about 24 units down to its end and 24 back. No new search
    // is asked for here.
    EXPECT_GT(follower.RemainingDistance(), 40);
}

TEST_F(PathFollowerTest, NobodyIsPutOntoAWall) {
    NavMesh& mesh = Field();
    Box({12, 5, 0}, {4, 10, 10});
    mesh.Build();
    const auto expect = [&](glm::vec3 point, glm::vec3 place) {
        EXPECT_LT(glm::distance(mesh.Closest(point), place), 0.4f) << point.x << " " << point.y;
    };
    expect({10.5f, 0, 0}, {9.5f, 0, 0});  // in the wall
    expect({7, 5, 0}, {7, 0, 0});         // in the air
    expect({12, 11, 0}, {12, 10, 0});     // above the wall
    expect({7, -9, 0}, {7, 0, 0});        // below the ground
}

TEST_F(PathFollowerTest, WhoeverIsPutBesideTheLevelComesToItsNearestEdge) {
    // The floor ends at z = 5.5 on both sides, so these points lie beside it and the nearest edge
    // is straight across, with x unchanged.
    Box({0, -0.5f, 0}, {60, 1, 11});
    NavMesh& mesh = Object::Create("mesh").Add<NavMesh>();
    mesh.Build();
    for (float x = -28; x <= 28; x += 4)
        for (const float z : {-6.0f, -8.4f, -12.0f, 8.4f})
            EXPECT_NEAR(mesh.Closest({x, 0, z}).x, x, 0.1f) << "from " << z;
}

TEST_F(PathFollowerTest, FollowersPassAndMakeRoomForEachOther) {
    Field();
    PathFollower& one = Put({-18, 0, 0});
    PathFollower& two = Put({-8, 0, 0});
    Send(one, {-8, 0, 0});
    Send(two, {-18, 0, 0});
    float nearest = 10;
    // They swap places on one line and so meet head on. Ten units take under 2 seconds; 3 leave
    // time for stepping aside.
    for (int i = 0; i < 180; ++i) {
        Steps(1);
        nearest = std::min(nearest, glm::distance(Place(one), Place(two)));
    }
    EXPECT_TRUE(one.ReachedEnd() && two.ReachedEnd());
    EXPECT_GT(nearest, 0.7f);

    // Put exactly onto another follower, with no destination for either to walk to, they must
    // still move apart.
    PathFollower& third = Put(Place(one));
    Steps(60);
    EXPECT_GT(glm::distance(Place(one), Place(third)), 0.7f);
    // Without avoidance neither gives way, and the two stay in one spot.
    third.avoids = false;
    third.Teleport(Place(one));
    Steps(10);
    EXPECT_LT(glm::distance(Place(one), Place(third)), 0.01f);
}

TEST_F(PathFollowerTest, WhoeverHasTimeOfHisOwnWalksAsEverWhileOthersStandStill) {
    Field();
    Put({-8, 0, 0});  // in the way
    PathFollower& follower = Put({-18, 0, 0});
    std::vector<glm::vec3> usual;
    for (const float others : {1.0f, 0.05f}) {
        Clock::SetTimeScale(others);
        Clock::SetPhysicsStep(frameTime * others);
        // At 0.05 the world runs twenty times slower and the factor of 20 makes up for it. The
        // physics step shrinks alike, so a frame still holds one step.
        follower.timeFactor = 1 / others;
        follower.Teleport({-18, 0, 0}, {1, 0, 0, 0});
        Send(follower, {-3, 0, 0});
        for (std::size_t step = 0; step < 18; ++step) {
            Steps(10);
            // The first round records 18 places, one for every 10 frames, and the second is held
            // against them.
            if (others == 1) usual.push_back(Place(follower));
            EXPECT_LT(glm::distance(Place(follower), usual[step]), 0.05f) << step;
        }
        EXPECT_TRUE(follower.ReachedEnd());
    }
}

TEST_F(PathFollowerTest, WhoIsFarOffTheMeshHoldsUpNobodyElse) {
    Field();
    for (int i = 0; i < 100; ++i) {
        // The ground ends at x = 20, so neither start nor destination is on the mesh, and a
        // hundred such searches come before the one that matters.
        PathFollower& lost = Put({200, 0, 0});
        lost.canMove = false;
        Send(lost, {210, 0, 0});
    }
    Steps(60);
    PathFollower& follower = Put({-5, 0, 0});
    Send(follower, {5, 0, 0});
    Steps(10);
    EXPECT_FALSE(follower.PathPending());
}

TEST_F(PathFollowerTest, WithoutAMeshItWalksStraight) {
    Box({0, -0.5f, 0}, {40, 1, 40});
    PathFollower& follower = Put({0, 0, 0});
    Send(follower, {3, 0, 0});
    Steps(60);
    EXPECT_TRUE(follower.ReachedEnd());
    EXPECT_THAT(Place(follower).x, FloatNear(2.75f, 0.25f));
    // With no mesh to clamp to, the point comes back unchanged.
    EXPECT_EQ(follower.ClampToMesh({9, 9, 9}), glm::vec3(9));
}

}  // namespace
