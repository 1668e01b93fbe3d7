/*
 * Checks helpers that look things up in a scene or measure it: the unit behind a collider, the
 * free way ahead, the safe area, the width of cells, stars and key labels. The tests build the few
 * objects they need by hand and compare what the helpers return or change. Key labels need no
 * scene, so their test goes without the fixture.
 */
#include "core/scene/SceneHelpers.h"

#include "combat/projectiles/AiHitLink.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/ScreenHelpers.h"
#include "engine/device/Device.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "support/game/HelpersTest.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"

namespace {

using SceneHelpersTest = HelpersTest;

TEST_F(SceneHelpersTest, PartsBelongToTheirUnit) {
    Object& body = Object::Create("unit");
    auto& unit = body.Add<AIModule>();
    Object& shield = Object::Create("shield", &body);
    shield.Add<AiHitLink>();
    const auto& collider = shield.Add<BoxCollider>();
    world.Frame(0.02f);

    AIModule* found = nullptr;
    // The unit comes back through the second argument, while the result tells how it was met, here
    // by the hit link on the shield.
    EXPECT_EQ(Utils::GetAiModule(collider, found), AIFindType::AiHitLink);
    EXPECT_EQ(found, &unit);
    EXPECT_EQ(Utils::GetAiModule(body.GetTransform()), &unit);
    EXPECT_EQ(Utils::GetAiModule(Object::Create("rock").GetTransform()), nullptr);
    EXPECT_EQ(Util::Find<AIModule>("unit"), &unit);
    EXPECT_EQ(Util::Find<Canvas>("nowhere"), nullptr);
}

TEST_F(SceneHelpersTest, TheFreeWayEndsAtTheNearestWall) {
    const auto wall = [](glm::vec3 position) {
        Object& object = Object::Create("wall");
        object.GetTransform().SetPosition(position);
        object.Add<BoxCollider>();
    };
    const auto free = [](glm::vec3 target) {
        return Utils::RayMagniude(target, {0, 0, 0}, 1, AllLayers).magnitude;
    };
    // The way is measured along the ground; with the height it would be about 11.2.
    EXPECT_FLOAT_EQ(free({0, 5, 10}), 10) << "heights don't count";
    wall({0, 0, 8});
    EXPECT_NEAR(free({0, 0, 10}), 7.5f, 0.01f);
    // The box begins at x = 0.5 and z = 3.5. A line through the middle would pass it by, so the
    // result of 3.5 shows that the way has a width.
    wall({1, 0, 4});
    EXPECT_NEAR(free({0, 0, 10}), 3.5f, 0.01f) << "it grazes the wall at its right";
    EXPECT_FLOAT_EQ(free({0, 0, 0}), 0);
}

TEST_F(SceneHelpersTest, BattlesKeepRoomForTheThumb) {
    // In a battle the left edge has to reach 48 here, and the right edge moves in by what was
    // missing: with 20 on the left 28 are missing, so 1600 becomes 1572. A left edge at 100 needs
    // nothing, and the narrower area of 1200 by 900 is left alone.
    const struct {
        glm::vec4 device;
        glm::vec4 combat;
    } cases[] = {
        {{0, 0, 1600, 900}, {48, 0, 1552, 900}},
        {{0, 0, 1200, 900}, {0, 0, 1200, 900}},
        {{100, 0, 1600, 900}, {100, 0, 1600, 900}},
        {{20, 0, 1600, 900}, {48, 0, 1572, 900}},
    };
    for (const auto& one : cases) {
        Device::SetSafeArea(one.device);
        const glm::vec4 area = Utils::GetSafeArea(false, true);
        for (int i = 0; i < 4; ++i) EXPECT_NEAR(area[i], one.combat[i], 0.01f);
        EXPECT_EQ(Utils::GetSafeArea(false, false), one.device);
    }
}

TEST_F(SceneHelpersTest, CellsAreAsWideAsTheirList) {
    Object& canvas = Object::Create("canvas");
    canvas.Add<Canvas>();
    Object& list = Object::Create("list", &canvas);
    // The cell finds this padding in a list three levels above it. The content's 500 less 10 and
    // 20 leaves 470, and the height of the cell stays.
    list.Add<RecycleScroll>()._padding = {.Left = 10, .Right = 20};
    Object& content = Object::Create("content", &Object::Create("view", &list));
    RectTransform::Of(content).SetSize({500, 900});
    Object& cell = Object::Create("cell", &content);
    RectTransform::Of(cell).SetSize({100, 70});
    Utils::SetResolutionUI(cell);
    EXPECT_EQ(RectTransform::Of(cell).Size(), glm::vec2(470, 70));
    EXPECT_EQ(&Utils::GetRootCanvas(cell)->GetObject(), &canvas);
}

TEST_F(SceneHelpersTest, GradesAboveFiveTurnStarsYellow) {
    std::vector<Image*> stars;
    for (int i = 0; i < 5; ++i) stars.push_back(&Object::Create("star").Add<Image>());
    const auto looks = [&](int grade) {
        Utils::UpdateGrade({}, stars, grade);
        std::string text;
        // A dot is a hidden star, and little blue in the colour means yellow.
        for (const Image* star : stars) text += !star->ActiveSelf() ? '.' : star->colour.b < 0.5f ? 'Y' : 'W';
        return text;
    };
    // Seven is two above five, so two stars are yellow. Going down to 3 afterwards shows that they
    // turn white again.
    EXPECT_EQ(looks(7), "YYWWW");
    EXPECT_EQ(looks(3), "WWW..");
    EXPECT_EQ(looks(10), "YYYYY");
}

TEST(KeyLabelTest, KeysHaveShortNames) {
    const auto label = [](KeyCode key) {
        const auto [size, text] = ExtensionMethod::GetConvertKeyCode(key);
        return fmt::format("{} {}", text, size);
    };
    EXPECT_EQ(label(KeyCode::Space), "SPC 3");
    EXPECT_EQ(label(KeyCode::Alpha7), "7 1");
    EXPECT_EQ(label(KeyCode::JoystickButton7), "Menu 4");
    // The size doesn't count bytes, as the arrow takes three in UTF-8, and it isn't the number of
    // letters either, as F1 gets 1 too.
    EXPECT_EQ(label(KeyCode::Joystick8Button12), "↑ 1");
    EXPECT_EQ(label(KeyCode::F1), "F1 1");
}

}  // namespace
