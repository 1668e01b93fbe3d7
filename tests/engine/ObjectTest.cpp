/*
 * Checks the life of objects and components: when their hooks run, what a clone copies, how one
 * scene replaces another and how transforms combine. Watcher writes its hooks into the shared text
 * heard, and Hooks() takes that text away, so each comparison covers just what happened since the
 * last one. Watcher has to be registered before a test runs, which the suite does once.
 */
#include "engine/object/Registration.h"
#include "engine/object/World.h"

#include <gtest/gtest.h>

namespace {

std::string heard;

class Watcher : public Component {
public:
    Ref<Watcher> friendOfMine;
    Ref<Object> outside;
    int number = 0;
    // Left out of FIELDS, so a clone starts with 0 here instead of the original's value.
    int runTime = 0;
    CallEvent<int> onChange;
    bool hidesItself = false;
    FIELDS(Watcher, friendOfMine, outside, number, onChange)
    OPERATIONS(Watcher, SetNumber)

    void SetNumber(int value) { number = value; }

    void OnCreated() override {
        heard += Name() + ":created ";
        // Switches the object off in the middle of the call that is switching it on.
        if (hidesItself) SetActive(false);
    }
    void OnEnabled() override { heard += Name() + ":on "; }
    void OnStarted() override { heard += Name() + ":started "; }
    void OnFrame() override { heard += Name() + ":frame "; }
    void OnDisabled() override { heard += Name() + ":off "; }
    void OnDestroyed() override { heard += Name() + ":destroyed "; }
};

class ObjectTest : public testing::Test {
protected:
    static void SetUpTestSuite() { REGISTER_COMPONENT(Watcher, Component); }
    void SetUp() override { heard.clear(); }

    std::string Hooks() { return std::exchange(heard, ""); }

    World world;
};

TEST_F(ObjectTest, HooksRunInsideTheCallThatSwitches) {
    Object& parent = Object::Create("parent");
    parent.SetActive(false);
    Object& child = Object::Create("child", &parent);
    child.Add<Watcher>();
    // Below a hidden parent even OnCreated waits until the object is shown for the first time.
    EXPECT_EQ(Hooks(), "");
    parent.SetActive(true);
    EXPECT_EQ(Hooks(), "child:created child:on ");
    // OnStarted comes with the first frame, ahead of OnFrame, and is not repeated after hiding and
    // showing.
    world.Frame(0.01f);
    world.Frame(0.01f);
    EXPECT_EQ(Hooks(), "child:started child:frame child:frame ");
    parent.SetActive(false);
    world.Frame(0.01f);
    parent.SetActive(true);
    EXPECT_EQ(Hooks(), "child:off child:on ");
    const Ref<Object> remembered(&child);
    // Destroy() takes effect in the next frame, after the hooks of that frame have run; until then
    // references hold.
    parent.Destroy();
    EXPECT_TRUE(remembered);
    world.Frame(0.01f);
    EXPECT_FALSE(remembered);
    EXPECT_EQ(Hooks(), "child:frame child:off child:destroyed ");
}

TEST_F(ObjectTest, AnObjectMayHideItselfWhileItIsCreated) {
    Object& object = Object::Create("shy");
    object.SetActive(false);
    object.Add<Watcher>().hidesItself = true;
    object.SetActive(true);
    EXPECT_FALSE(object.ActiveSelf());
    EXPECT_EQ(Hooks(), "shy:created ");
    // OnCreated has had its one run, so showing the object again brings OnEnabled alone.
    object.SetActive(true);
    EXPECT_EQ(Hooks(), "shy:on ");
}

TEST_F(ObjectTest, CloningPointsReferencesIntoTheCopyAndStartsRunTimeFieldsFresh) {
    Object& original = Object::Create("unit");
    Object& arm = Object::Create("arm", &original);
    Watcher& watcher = original.Add<Watcher>();
    watcher.friendOfMine = &arm.Add<Watcher>();
    watcher.outside = &Object::Create("elsewhere");
    watcher.number = 7;
    watcher.runTime = 8;
    // A call kept as data: target, operation and arguments. The clone gets it with the target
    // turned to itself, whereas handlers added in code stay behind.
    watcher.onChange.calls.push_back({&watcher, "SetNumber", {}});
    watcher.onChange.Add([](int) { FAIL() << "the copy must not call the original's handlers"; });

    // The copy is placed below the original's own arm, which is itself among the things copied.
    // Find("arm") on the copy must lead to the new arm.
    Watcher& copy = *original.Clone(&arm).Get<Watcher>();
    EXPECT_EQ(copy.Name(), "unit(Clone)");
    EXPECT_EQ(copy.friendOfMine, copy.GetObject().Find("arm")->Get<Watcher>());
    EXPECT_EQ(copy.outside, watcher.outside);
    EXPECT_EQ(copy.runTime, 0);
    // The 9 reaches SetNumber of the copy through the stored call; the original keeps its 7.
    copy.onChange.Raise(9);
    EXPECT_EQ(copy.number, 9);
    EXPECT_EQ(watcher.number, 7);
}

TEST_F(ObjectTest, SceneChangeTellsOfTheOldSceneBeforeTheNewObjectsAreMade) {
    std::string order;
    world.SetSceneBuilder([&](const std::string& name, Scene&) {
        order += "make " + name + " ";
        Object::Create(name + "Root");
        return true;
    });
    world.SceneUnloaded.Add([&](const std::string& name) { order += "unloaded " + name + " "; });
    world.SceneLoaded.Add([&](const std::string& name) { order += "loaded " + name + " "; });
    Object& manager = Object::Create("manager");
    world.MakePersistent(manager);

    const auto first = world.LoadScene("A");
    // While activation is held back, frames pass without the scene being built.
    first->AllowActivation(false);
    for (int i = 0; i < 3; ++i) world.Frame(0.01f);
    EXPECT_EQ(order, "");
    first->AllowActivation(true);
    world.Frame(0.01f);
    world.LoadScene("B");
    world.Frame(0.01f);
    world.Frame(0.01f);
    EXPECT_EQ(order, "make A loaded A unloaded A make B loaded B ");
    EXPECT_FALSE(world.Find("ARoot"));
    EXPECT_TRUE(world.Find("BRoot"));
    EXPECT_TRUE(world.Find("manager"));
}

TEST_F(ObjectTest, PositiveYawTurnsForwardTowardsX) {
    Transform& transform = Object::Create("it").GetTransform();
    transform.SetEulerAngles({0, 90, 0});
    EXPECT_NEAR(transform.Forward().x, 1, 1e-6);
    Transform& child = Object::Create("child", &transform.GetObject()).GetTransform();
    // Two units ahead of a parent turned by 90 degrees are two units along the world's x.
    child.SetLocalPosition({0, 0, 2});
    EXPECT_NEAR(child.Position().x, 2, 1e-5);
    transform.SetPosition({0, 5, 0});
    EXPECT_NEAR(child.Position().y, 5, 1e-5);
    child.SetEulerAngles({10, 20, 30});
    const glm::vec3 angles = child.EulerAngles();
    EXPECT_NEAR(angles.x, 10, 1e-3);
    EXPECT_NEAR(angles.y, 20, 1e-3);
    EXPECT_NEAR(angles.z, 30, 1e-3);
    // A quaternion of length zero has no direction and can't be normalised; it has to count as no
    // rotation.
    child.SetRotation(glm::quat(0, 0, 0, 0));
    EXPECT_NEAR(child.Forward().z, 1, 1e-6);
}

}  // namespace
