/*
 * Checks which colliders overlap queries, rays and casts report, and how a body moves from frame
 * to frame. Static helpers put named objects into the world, the queries run through Physics, and
 * Names turns their results into lists whose order can be compared. No frame runs before a query,
 * so queries must see moves, hiding and layer changes without a step. Only the body test advances
 * the world.
 */
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsComponents.h"
#include "engine/physics/SphereCollider.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::FloatNear;
using testing::IsEmpty;

namespace {

constexpr float stepLength = 1.0f / 60;

class QueryTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterPhysicsComponents(); }

    static Object& At(const char* name, glm::vec3 position) {
        Object& object = Object::Create(name);
        object.GetTransform().SetPosition(position);
        return object;
    }
    static SphereCollider& Ball(const char* name, glm::vec3 position, float radius) {
        SphereCollider& ball = At(name, position).Add<SphereCollider>();
        ball.SetRadius(radius);
        return ball;
    }
    // The capsule keeps its default shape, which the expected numbers rely on: it stands on the
    // given position with its middle 1 above it, and its radius is 0.5.
    static CapsuleCollider& Unit(const char* name, glm::vec3 position) {
        return At(name, position).Add<CapsuleCollider>();
    }
    static BoxCollider& Box(const char* name, glm::vec3 position, glm::vec3 size) {
        BoxCollider& box = At(name, position).Add<BoxCollider>();
        box.SetSize(size);
        return box;
    }
    static std::vector<std::string> Names(const std::vector<Collider*>& colliders) {
        std::vector<std::string> names;
        for (const Collider* collider : colliders) names.push_back(collider->Name());
        return names;
    }
    static std::vector<std::string> Names(const std::vector<PhysicsHit>& hits) {
        std::vector<std::string> names;
        for (const PhysicsHit& hit : hits) names.push_back(hit.collider->Name());
        return names;
    }

    World world;
};

TEST_F(QueryTest, OverlapsComeByAgeAndSeeWhatMovedHidOrChangedLayerJustNow) {
    Unit("far", {30, 0, 0});
    Unit("old", {3, 0, 0});
    CapsuleCollider& hidden = Unit("hidden", {1, 0, 0});
    Unit("young", {0, 0, 0}).SetTrigger(true);
    Box("other layer", {0, 0, 0}, {1, 1, 1}).GetObject().SetLayer(3);
    hidden.SetActive(false);
    // A mask has one bit per layer, so 1 means layer 0 and 1 << 3 means layer 3. The sphere of
    // radius 3 reaches old, whose surface is 3 - 0.5 = 2.5 away.
    const auto around = [](LayerMask layers = 1, Triggers triggers = Triggers::Included) {
        return Names(Physics::OverlapSphere({0, 1, 0}, 3, layers, triggers));
    };
    EXPECT_THAT(around(), ElementsAre("old", "young"));
    EXPECT_THAT(around(1, Triggers::LeftOut), ElementsAre("old"));
    EXPECT_THAT(around(1 << 3), ElementsAre("other layer"));

    Object& mover = *world.Find("far");
    mover.GetTransform().SetPosition({0, 0, 2});
    hidden.SetActive(true);
    // Layer 10 isn't in the mask 1, so old drops out without having moved. far leads the result
    // because it was created first, although it is the farthest of the three.
    world.Find("old")->SetLayer(10);
    EXPECT_THAT(around(), ElementsAre("far", "hidden", "young"));
    hidden.SetEnabled(false);
    mover.DestroyNow();
    EXPECT_THAT(around(), ElementsAre("young"));
}

TEST_F(QueryTest, ShapesMeetExactlyWhereTheyShould) {
    // Turned by 45 degrees, the box reaches sqrt(2) = 1.41 along x, but its sides stay 1 from the
    // middle. So x = 1.35 is inside, while (0.8, 0, 0.8) is 1.13 out through a side.
    Box("turned box", {0, 0, 0}, {2, 2, 2}).GetTransform().SetEulerAngles({0, 45, 0});
    Unit("capsule", {10, 0, 0});
    Object& big = Ball("big ball", {20, 0, 0}, 0.5f).GetObject();
    // An uneven scale leaves the ball round and applies the largest factor: 0.5 * 2 = 1, so a
    // point 0.95 above the middle is inside.
    big.GetTransform().SetLocalScale({2, 1, 1});

    struct Case {
        const char* what;
        glm::vec3 center;
        glm::vec3 halfSize;
        bool meets;
    };
    // Touching isn't meeting: the box at y = 1.5 with half height 0.5 ends at 1, where the turned
    // box begins. A half size of 0 is allowed and still meets what it cuts.
    const Case cases[] = {
        {"beside the corner of the box", {1.35f, 0, 0}, {0.01f, 0.01f, 0.01f}, true},
        {"outside its side", {0.8f, 0, 0.8f}, {0.01f, 0.01f, 0.01f}, false},
        {"only touching", {0, 1.5f, 0}, {0.5f, 0.5f, 0.5f}, false},
        {"beside the capsule's middle", {10.45f, 1, 0}, {0.01f, 0.01f, 0.01f}, true},
        {"beside its round end", {10.45f, 1.9f, 0}, {0.01f, 0.01f, 0.01f}, false},
        {"in a ball that its largest scale makes", {20, 0.95f, 0}, {0.01f, 0.01f, 0.01f}, true},
        {"a flat box through the capsule", {10, 1, 0}, {5, 0.1f, 0}, true},
    };
    for (const Case& one : cases)
        EXPECT_EQ(!Physics::OverlapBox(one.center, one.halfSize, {0, 0, 0, 0}).empty(), one.meets)
            << one.what;
}

TEST_F(QueryTest, RaysLeaveOutWhereTheyStartAndComeNearToFar) {
    Unit("own", {0, 0, 0});
    Ball("third", {6, 1, 0}, 1);
    Box("second", {4, 1, 0}, {1, 1, 1});
    Unit("first", {2, 0, 0});
    // The direction has length 2, yet distances are in world units: 2 - 0.5 = 1.5 to the first
    // surface. own is left out because the ray starts inside it.
    const auto hits = Physics::RaycastAll({0, 1, 0}, {2, 0, 0}, 10);
    ASSERT_THAT(Names(hits), ElementsAre("first", "second", "third"));
    EXPECT_THAT(hits[0].distance, FloatNear(1.5f, 1e-4f));
    EXPECT_THAT(hits[1].point.x, FloatNear(3.5f, 1e-4f));
    EXPECT_THAT(hits[2].normal.x, FloatNear(-1, 1e-4f));
    EXPECT_THAT(Names(Physics::RaycastAll({0, 1, 0}, {1, 0, 0}, 3.4f)), ElementsAre("first"));
    EXPECT_FALSE(Physics::Raycast({0, 1, 0}, {0, 0, 0}));
    EXPECT_FALSE(Physics::Raycast({0, 1, 0}, {0, 1, 0}));
    // Standing on something and looking down finds it; looking up does not.
    EXPECT_TRUE(Physics::Raycast({4, 1.5f, 0}, {0, -1, 0}, 0.1f));
    EXPECT_FALSE(Physics::Raycast({4, 1.5f, 0}, {0, 1, 0}));
}

TEST_F(QueryTest, CastsReportWhatTheyStartInAtDistanceZero) {
    Unit("ahead", {4, 0, 0});
    Unit("own", {0, 0, 0});
    // Unlike a ray, a cast does report what it starts in. The surface of ahead is at 3.5 and the
    // sphere reaches 0.5 forward, so it travels 3.
    const auto hits = Physics::SphereCastAll({0, 1, 0}, 0.5f, {1, 0, 0}, 10);
    ASSERT_THAT(Names(hits), ElementsAre("own", "ahead"));
    EXPECT_EQ(hits[0].distance, 0);
    EXPECT_THAT(hits[1].distance, FloatNear(3, 1e-3f));
    EXPECT_THAT(Names(Physics::SphereCastAll({0, 1, 0}, 1, {0, 1, 0}, 0)), ElementsAre("own"));
    // The wide, flat box of a shot that strikes without flying.
    const auto box = Physics::BoxCastAll({0, 1, 0}, {1, 0.1f, 0}, Euler({0, 90, 0}), {1, 0, 0}, 10);
    // The quarter turn lays the wide side along z, so the box travels the full 3.5. Unturned, it
    // would reach 1 forward and arrive after 2.5.
    ASSERT_THAT(Names(box), ElementsAre("own", "ahead"));
    EXPECT_THAT(box[1].distance, FloatNear(3.5f, 1e-3f));
    EXPECT_THAT(Physics::BoxCastAll({0, 5, 0}, {1, 0.1f, 0}, {0, 0, 0, 0}, {1, 0, 0}, 10), IsEmpty());
}

TEST_F(QueryTest, ALevelMeshStopsRaysAndVolumesFromBothSides) {
    MeshCollider& ground = At("ground", {0, 1, 0}).Add<MeshCollider>();
    // Two triangles make the square. The third names vertex 9 of a mesh with four vertices, and
    // the other two must work all the same.
    ground.SetMesh({{-50, 0, -50}, {50, 0, -50}, {50, 0, 50}, {-50, 0, 50}}, {0, 1, 2, 0, 2, 3, 0, 1, 9});
    // The ray falls 20 - 1 = 19 and goes as far along x, so it lands at 10 + 19 = 29.
    const auto fromAbove = Physics::Raycast({10, 20, 10}, {1, -1, 0});
    ASSERT_TRUE(fromAbove);
    EXPECT_THAT(fromAbove->point.x, FloatNear(29, 1e-3f));
    EXPECT_THAT(fromAbove->normal.y, FloatNear(1, 1e-4f));
    EXPECT_TRUE(Physics::Raycast({10, -20, 10}, {0, 1, 0}));
    EXPECT_THAT(Physics::SphereCastAll({3, 5, 3}, 1, {0, -1, 0}, 10).at(0).distance, FloatNear(3, 1e-3f));
    EXPECT_THAT(Names(Physics::OverlapSphere({0, 1.5f, 0}, 1)), ElementsAre("ground"));
    EXPECT_THAT(Physics::OverlapSphere({0, 2.5f, 0}, 1), IsEmpty());
}

TEST_F(QueryTest, ABodyActsOnPushesInTheNextStep) {
    Body& body = At("shot", {0, 0, 0}).Add<Body>();
    body.useGravity = false;
    body.mass = 2;
    // An impulse is divided by the mass alone, 12 / 2 = 6, and the velocity doesn't show it until
    // the next frame.
    body.Add({0, 0, 12}, Push::Impulse);
    EXPECT_EQ(body.Velocity(), glm::vec3(0));
    world.Frame(stepLength);
    EXPECT_THAT(body.Velocity().z, FloatNear(6, 1e-5f));
    EXPECT_THAT(body.GetTransform().Position().z, FloatNear(0.1f, 1e-5f));
    body.SetVelocity({3, 0, 0});
    // A force also counts the length of the step: 120 / 2 / 60 = 1.
    body.Add({0, 120, 0}, Push::Force);
    world.Frame(stepLength);
    EXPECT_THAT(body.Velocity().y, FloatNear(1, 1e-5f));
    EXPECT_THAT(body.GetTransform().Position().x, FloatNear(0.05f, 1e-5f));

    // Put somewhere, it goes on from there.
    body.SetVelocity({6, 0, 0});
    body.MoveTo({10, 0, 0});
    world.Frame(stepLength);
    EXPECT_THAT(body.GetTransform().Position().x, FloatNear(10.1f, 1e-5f));
    // A kinematic body goes exactly where MoveTo puts it; with its velocity applied, x would
    // become 0.1.
    body.SetKinematic(true);
    body.SetVelocity({6, 0, 0});
    body.MoveTo({0, 7, 0});
    world.Frame(stepLength);
    EXPECT_EQ(body.GetTransform().Position(), glm::vec3(0, 7, 0));
    body.SetKinematic(false);
    body.useGravity = true;
    body.frozen = true;
    world.Frame(stepLength);
    EXPECT_EQ(body.GetTransform().Position(), glm::vec3(0, 7, 0));
    body.frozen = false;
    world.Frame(stepLength);
    EXPECT_LT(body.GetTransform().Position().y, 7);
}

}  // namespace
