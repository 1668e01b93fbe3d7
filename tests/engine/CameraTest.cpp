/*
 * Checks that a camera's conversions between world and screen agree with each other and with its
 * matrices, and which camera counts as the main one. The screen is fixed at 1600 by 800, so
 * expected pixels can be worked out by hand.
 */
#include "engine/render/Camera.h"

#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "engine/window/Screen.h"

#include <gtest/gtest.h>

namespace {

void ExpectNear(glm::vec3 value, glm::vec3 wanted) {
    for (int i = 0; i < 3; ++i) EXPECT_NEAR(value[i], wanted[i], 0.001f) << "part " << i;
}

class CameraTest : public testing::Test {
protected:
    static void SetUpTestSuite() { REGISTER_COMPONENT(Camera, Component); }

    CameraTest() : camera(Object::Create("Camera").Add<Camera>()) { Screen::SetSize(1600, 800); }

    // The world has to stay declared before the camera, because members are built in this order
    // and the camera's object is created in the initialiser.
    World world;
    Camera& camera;
};

TEST_F(CameraTest, ScreenAndWorldPointsAgree) {
    camera.fieldOfView = 90;
    camera.GetTransform().SetPosition({1, 2, 3});
    ExpectNear(camera.WorldToScreen({1, 2, 13}), {800, 400, 10});
    // With 90 degrees, 10 units ahead the 400 pixels of half the height show 10 units, so 10 units
    // right and up give 800 + 400 and 400 + 400; the third value is the distance ahead.
    ExpectNear(camera.WorldToScreen({11, 12, 13}), {1200, 800, 10});
    camera.GetTransform().SetEulerAngles({0, 90, 0});  // towards x; what is at the right lies at smaller z
    ExpectNear(camera.WorldToScreen({11, 2, -7}), {1200, 400, 10});
    for (const bool orthographic : {false, true}) {
        camera.orthographic = orthographic;
        camera.GetTransform().SetEulerAngles({30, 200, 10});
        const glm::vec3 point = camera.ScreenToWorld({100, 700, 25});
        ExpectNear(camera.WorldToScreen(point), {100, 700, 25});
        const Ray ray = camera.ScreenRay({100, 700});
        const float distance = glm::distance(ray.origin, point);
        ExpectNear(ray.At(distance), point);

        const glm::vec4 clip = camera.Projection() * camera.WorldToCamera() * glm::vec4(point, 1);
        // Pixels 0 to 1600 map to -1 to 1, so x = 100 gives -0.875 and y = 700 of 800 gives 0.75.
        EXPECT_NEAR(clip.x / clip.w, 100 / 800.0f - 1, 0.001f) << "what is drawn stands where it is computed";
        EXPECT_NEAR(clip.y / clip.w, 700 / 400.0f - 1, 0.001f);
    }
}

TEST_F(CameraTest, TheMainCameraIsTheOneThatIsOn) {
    EXPECT_EQ(Camera::Main(), nullptr);
    camera.GetObject().SetTag("MainCamera");
    EXPECT_EQ(Camera::Main(), &camera);
    Object& other = Object::Create("Other");
    other.SetTag("MainCamera");
    other.Add<Camera>();
    EXPECT_EQ(Camera::Main(), &camera);
    // The first camera stays off to the end, so destroying the second leaves no main camera.
    camera.SetEnabled(false);
    EXPECT_EQ(Camera::Main(), other.Get<Camera>());
    other.DestroyNow();
    EXPECT_EQ(Camera::Main(), nullptr);
}

}  // namespace
