/*
 * Checks which objects are told when trigger volumes begin and stop touching others, and in what
 * order. Each Witness appends to one shared string, "a+b" when a hears that b entered and "a-b"
 * when it left. A test changes the scene, calls Step to run one frame, and compares the whole
 * text, so a notice that is missing, doubled or out of order fails it.
 */
#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsComponents.h"
#include "engine/physics/SphereCollider.h"

#include <gmock/gmock.h>

namespace {

std::string notices;

class Witness : public Component {
public:
    std::function<void(Collider&)> onEntered;

    void OnTriggerEntered(Collider& other) override {
        notices += Name() + "+" + other.Name() + " ";
        // Called after the notice is written down, so the text is complete even if the callback
        // hides or destroys something.
        if (onEntered) onEntered(other);
    }
    void OnTriggerLeft(Collider& other) override { notices += Name() + "-" + other.Name() + " "; }
};

class TriggerTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        RegisterPhysicsComponents();
        REGISTER_COMPONENT(Witness, Component);
    }
    void SetUp() override { notices.clear(); }

    static SphereCollider& Ball(const char* name, float x, Object* parent = nullptr) {
        Object& object = Object::Create(name, parent);
        object.GetTransform().SetPosition({x, 0, 0});
        object.Add<Witness>();
        return object.Add<SphereCollider>();
    }
    static SphereCollider& Zone(const char* name, float x) {
        SphereCollider& zone = Ball(name, x);
        zone.SetTrigger(true);
        return zone;
    }
    // A volume that a body carries.
    static SphereCollider& Unit(const char* name, float x) {
        SphereCollider& unit = Ball(name, x);
        unit.GetObject().Add<Body>().SetKinematic(true);
        return unit;
    }
    static void Put(Collider& collider, float x) { collider.GetTransform().SetPosition({x, 0, 0}); }

    std::string Step() {
        world.Frame(1.0f / 60);
        // Takes the text and empties it, so the next Step returns only what happened since.
        return std::exchange(notices, "");
    }

    World world;
};

TEST_F(TriggerTest, EveryPairTellsBothSidesOnceWhenItBeginsAndEnds) {
    SphereCollider& zone = Zone("zone", 0);
    SphereCollider& unit = Unit("unit", 5);
    Ball("limb", 5.2f, &unit.GetObject());
    Ball("wall", 0);  // nothing carries it
    EXPECT_EQ(Step(), "");
    // The limb is a child of the unit and moves along with it, from 5.2 to 0.7, so both reach the
    // zone in the same frame.
    Put(unit, 0.5f);
    // The unit's object hears of what its limb touches, too.
    EXPECT_EQ(Step(), "zone+unit unit+zone zone+limb limb+zone unit+zone ");
    EXPECT_EQ(Step(), "");
    Put(unit, 5);
    EXPECT_EQ(Step(), "zone-unit unit-zone zone-limb limb-zone unit-zone ");
    zone.SetRadius(5);
    EXPECT_EQ(Step(), "zone+unit unit+zone zone+limb limb+zone unit+zone ");
    zone.SetRadius(0);
    EXPECT_EQ(Step(), "zone-unit unit-zone zone-limb limb-zone unit-zone ");
}

TEST_F(TriggerTest, SwitchingAndShowingCountAsEnteringAndLeaving) {
    SphereCollider& zone = Zone("zone", 0);
    SphereCollider& unit = Unit("unit", 0);
    zone.SetEnabled(false);
    EXPECT_EQ(Step(), "");
    zone.SetEnabled(true);
    EXPECT_EQ(Step(), "zone+unit unit+zone ");
    // A unit that comes back within the same frame is found again: its lists have been cleared.
    unit.SetActive(false);
    unit.SetActive(true);
    EXPECT_EQ(Step(), "zone-unit unit-zone zone+unit unit+zone ");
    // A hidden unit hears nothing itself, so only the zone's side is told.
    unit.SetActive(false);
    EXPECT_EQ(Step(), "zone-unit ");
    unit.SetActive(true);
    // The result is dropped: this frame only brings the pair back, so that the layer change below
    // has something to end.
    Step();
    unit.GetObject().SetLayer(8);
    // The table lists only layer 3 for layer 8, so the unit's pair with the zone has to end though
    // neither has moved.
    Physics::SetLayerTable({{8, {3}}});
    EXPECT_EQ(Step(), "zone-unit unit-zone ");
}

TEST_F(TriggerTest, TwoTriggersMeetAndOneBodysVolumesDoNot) {
    SphereCollider& shot = Unit("shot", 0);
    shot.SetTrigger(true);
    Ball("own", 0, &shot.GetObject()).SetTrigger(true);
    Zone("reaction", 0);
    // reaction has no body, but the shot's body is enough for the pair. shot and own overlap as
    // well, yet belong to one body and stay silent. The shot hears its child's meeting right after
    // the child does.
    EXPECT_EQ(Step(), "shot+reaction reaction+shot own+reaction shot+reaction reaction+own ");
}

TEST_F(TriggerTest, NoticesMayHideAndDestroyWhatIsStillToBeTold) {
    SphereCollider& shot = Unit("shot", 0);
    shot.SetTrigger(true);
    SphereCollider& first = Unit("first", 0);
    SphereCollider& second = Unit("second", 0);
    SphereCollider& third = Unit("third", 0);
    // second is destroyed before its turn and never appears. The shot hides itself while it hears
    // of third, but third is still told of that meeting. In the next frame only first and third
    // hear the end, as the shot is hidden.
    shot.Get<Witness>()->onEntered = [&](Collider& other) {
        if (&other == &first) second.GetObject().DestroyNow();
        if (&other == &third) shot.SetActive(false);
    };
    EXPECT_EQ(Step(), "shot+first first+shot shot+third third+shot ");
    EXPECT_EQ(Step(), "first-shot third-shot ");
}

TEST_F(TriggerTest, WhoIsDestroyedLeavesAtOnceButAWholeSceneGoesSilently) {
    Zone("zone", 0);
    SphereCollider& unit = Unit("unit", 0);
    Unit("other", 0);
    Step();
    // The destroyed unit isn't told, only the zone is. other stays in the zone throughout, and its
    // pair gives no new notice.
    unit.GetObject().Destroy();
    EXPECT_EQ(Step(), "zone-unit ");
    EXPECT_EQ(Step(), "");
    world.SetSceneBuilder([](const std::string&, Scene&) { return true; });
    world.LoadScene("next");
    Step();
    EXPECT_EQ(Step(), "");
    EXPECT_EQ(world.Find("zone"), nullptr);
}

}  // namespace
