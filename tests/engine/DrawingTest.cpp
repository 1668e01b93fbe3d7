/*
 * Draws small scenes into a test window and compares single pixels with the expected colours. A
 * test adds renderers, lights, lists or cameras, and At runs a frame, reads the window back and
 * looks up the pixel for a point of the world. Since such a read also lets 0.02 s pass, the order
 * of reads matters for things that change with time. Where pixels can't tell, tests ask the
 * painter how many triangles or calls the last frame took.
 */
#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Drawing.h"
#include "engine/render/Light.h"
#include "engine/render/Painter.h"
#include "engine/render/RenderComponents.h"
#include "engine/render/Renderer.h"
#include "engine/render/Volume.h"
#include "engine/render/WorldCover.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"
#include "support/TestWindow.h"

#include <gtest/gtest.h>
#include <glm/gtc/matrix_transform.hpp>

#include <array>
#include <vector>

namespace {

constexpr glm::vec4 Red(1, 0, 0, 1);
constexpr glm::vec4 Green(0, 1, 0, 1);
constexpr glm::vec4 Blue(0, 0, 1, 1);
constexpr glm::vec4 White(1, 1, 1, 1);
constexpr glm::vec4 Black(0, 0, 0, 1);

// A picture of 200 by 100 pixels; one unit of the world is ten pixels, and the world's origin is in the
// middle.
class DrawingTest : public testing::Test {
protected:
    static void SetUpTestSuite();

    void SetUp() override {
        window = TestWindow(200, 100);
        // A fatal failure here keeps the test body from running, so the tests may use the window
        // without asking.
        ASSERT_TRUE(window);
        camera = &Object::Create("Camera").Add<Camera>();
        camera->orthographic = true;
        camera->background = Black;
        // The camera looks along positive z, so of two things the one with the smaller z hides the
        // other.
        camera->GetTransform().SetPosition({0, 0, -10});
    }

    template <class T>
    T& Add(glm::vec4 colour, glm::vec3 position = glm::vec3(0), Surface surface = Surface::Unlit) {
        Object& object = Object::Create("thing");
        object.GetTransform().SetPosition(position);
        T& renderer = object.Add<T>();
        renderer.colour = colour;
        // The surface is set on the renderer's own material, so that no other renderer changes
        // with it. Unlit is the default because colours then come out as they were given.
        renderer.OwnMaterial().surface = surface;
        return renderer;
    }

    // Draws a frame and reads the colour at a point of the world.
    glm::vec4 At(glm::vec2 world) {
        // The point must lie inside the picture: x from -10 to below 10, y above -5 and up to 5.
        // Screen y grows upwards while rows count from the top, hence 100 - y; the origin is pixel
        // (100, 50), which starts at byte 4 * (100 + 200 * 50) = 40400.
        const auto picture = Draw();
        const glm::vec3 screen = camera->WorldToScreen({world, 0});
        const std::uint8_t* pixel =
            &picture->Pixels()[4 * (static_cast<int>(screen.x) + 200 * static_cast<int>(100 - screen.y))];
        // Rounds to tenths, so that colours can be compared exactly although bytes are coarse: 128
        // / 25.5 is 5.02, which becomes 0.5, as do the bytes from 115 to 140.
        return glm::round(glm::vec4(pixel[0], pixel[1], pixel[2], pixel[3]) / 25.5f) / 10.0f;
    }
    std::shared_ptr<Picture> Draw() {
        world.Frame(0.02f);
        return window->Read();
    }

    World world;
    Window* window = nullptr;
    Camera* camera = nullptr;
};

std::shared_ptr<Picture> OnePixel(glm::vec4 colour) {
    const auto picture = std::make_shared<Picture>(1, 1);
    for (int i = 0; i < 4; ++i) picture->Pixels()[i] = static_cast<std::uint8_t>(colour[i] * 255);
    return picture;
}

TEST_F(DrawingTest, CamerasShowTheirLayersAndWhatIsNearest) {
    auto& far = Add<MeshRenderer>(Red, {0, 0, 2});
    auto& near = Add<MeshRenderer>(Green, {0, 0, -2});
    // The far box now reaches 2 units from the middle and the near one half a unit, so (1, 1)
    // meets only the far box and (5, 0) neither.
    far.GetTransform().SetLocalScale(glm::vec3(4));
    EXPECT_EQ(At({0, 0}), Green);
    EXPECT_EQ(At({1, 1}), Red);
    EXPECT_EQ(At({5, 0}), Black);
    near.GetObject().SetLayer(9);
    camera->ShowLayer(9, false);
    EXPECT_EQ(At({0, 0}), Red);

    auto& above = Object::Create("above").Add<Camera>();
    above.orthographic = above.overlay = true;
    above.layers = 1u << 9;
    above.GetTransform().SetPosition({0, 0, -3});  // the near box lies before it, the far one is not its own
    EXPECT_EQ(At({0, 0}), Red) << "an overlay is nothing without a stack";
    camera->stack = {&above};
    EXPECT_EQ(At({0, 0}), Green);
    // With the far box gone, black at (1, 1) shows that the overlay draws over the first camera's
    // picture without filling in a background of its own.
    far.SetEnabled(false);
    EXPECT_EQ(At({1, 1}), Black);

    auto& last = Object::Create("last").Add<Camera>();
    // The greater depth makes this camera draw later. It shows no layer, but its red background
    // fills the picture, so the painter can leave out what the earlier cameras would have drawn.
    last.depth = 1;
    last.layers = 0;
    last.background = Red;
    EXPECT_EQ(At({0, 0}), Red);
    EXPECT_EQ(window->GetPainter().LastFrame().triangles, 0u) << "nobody sees what its background covers";
}

TEST_F(DrawingTest, MaterialsSharedPrivateAndOverridden) {
    const auto shared = std::make_shared<Material>();
    shared->surface = Surface::Unlit;
    shared->SetColour("_BaseColor", Red);
    auto& left = Add<MeshRenderer>(White, {-2, 0, 0});
    auto& right = Add<MeshRenderer>(White, {2, 0, 0});
    left.materials = right.materials = {shared};
    EXPECT_EQ(At({-2, 0}), Red);
    // Asking for the own material gives this renderer a private copy: the left box turns green
    // while the right one still shows the shared red.
    left.OwnMaterial().SetColour("_BaseColor", Green);
    EXPECT_EQ(At({-2, 0}), Green);
    EXPECT_EQ(At({2, 0}), Red);
    MaterialValues block;
    // Overrides lie over the material without changing it. Half alpha over black makes green 0.5,
    // and an empty set takes the override away again.
    block.SetFloat("_Alpha", 0.5f);
    left.SetOverrides(block);
    EXPECT_EQ(At({-2, 0}), glm::vec4(0, 0.5f, 0, 1));
    left.SetOverrides({});
    left.OwnMaterial().SetFloat("_DissolveValue", 1);
    EXPECT_EQ(At({-2, 0}), Black);
    left.materials = {shared};
    // The private copy is green and fully dissolved by now, so red can only come from the newly
    // assigned material.
    left.materials = {right.OwnMaterial().Copy()};
    EXPECT_EQ(At({-2, 0}), Red) << "another material ends the private copy";
}

TEST_F(DrawingTest, FlatThings) {
    auto& sprite = Add<SpriteRenderer>(White, {-6, 0, 0});
    const auto shown = std::make_shared<Sprite>();
    shown->picture = OnePixel(Red);
    // The area of 200 by 100 makes a sprite 2 units wide and 1 high, and the pivot at zero puts
    // its lower left corner on the object. It covers x from -6 to -4 and y from 0 to 1.
    shown->area = {0, 0, 200, 100};
    shown->pivot = {0, 0};
    sprite.sprite = shown;
    EXPECT_EQ(At({-5.9f, 0.1f}), Red);
    EXPECT_EQ(At({-4.1f, 0.9f}), Red);
    EXPECT_EQ(At({-6.1f, 0.1f}), Black);
    // The renderer's colour tints the sprite, so black makes it vanish against the background.
    sprite.colour = Black;

    auto& line = Add<LineRenderer>(White);
    line.points = {{-2, -3, 0}, {2, -3, 0}};
    // A width of 1 reaches half a unit to both sides of y = -3, so -3.4 is on the line and -3.6 is
    // off it.
    line.startWidth = line.endWidth = 1;
    line.startColour = line.endColour = Blue;
    EXPECT_EQ(At({0, -3.4f}), Blue);
    EXPECT_EQ(At({0, -3.6f}), Black);

    auto& quads = Add<QuadRenderer>(White);
    // Both quads are one unit wide around their centres, covering 3.5 to 4.5 and 5.5 to 6.5; x = 5
    // falls into the gap.
    quads.quads = {{{4, 0, 0}, glm::mat3(1), {0, 0, 1, 1}, Red},
                   {{6, 0, 0}, glm::mat3(1), {0, 0, 1, 1}, Green}};
    EXPECT_EQ(At({4.4f, 0.4f}), Red);
    EXPECT_EQ(At({6, 0}), Green);
    EXPECT_EQ(At({5, 0}), Black);

    auto& trail = Add<TrailRenderer>(Blue, {-3, 3, 0});
    trail.startWidth = trail.endWidth = 1;
    trail.endColour = White;
    // This frame lets the trail note where it starts. Without it the move would leave no stretch
    // through x = 0.
    Draw();
    trail.GetTransform().SetPosition({3, 3, 0});
    EXPECT_EQ(At({0, 3}), Blue);
    // 40 frames of 0.02 s are 0.8 s, longer than the trail's half second.
    for (int i = 0; i < 40; ++i) world.Frame(0.02f);
    EXPECT_EQ(At({0, 3}), Black) << "it lasts half a second";
}

TEST_F(DrawingTest, AQuadThatTheFloorCutsOffFadesIntoIt) {
    for (const Surface surface : {Surface::Transparent, Surface::Additive}) {
        auto& flash = Add<QuadRenderer>(White, {}, surface);
        // Four units high around y = 1, the quad reaches from -1 to 3 and the floor at y = 0 cuts
        // it. It must be invisible just above the floor, partly there at 0.5 and full from about
        // 1.
        flash.quads = {{{0, 1, 0}, glm::mat3(4)}};
        EXPECT_EQ(At({0, 0.05f}), Black);
        EXPECT_GT(At({0, 0.5f}).r, 0.2f);
        EXPECT_LT(At({0, 0.5f}).r, 0.8f);
        EXPECT_EQ(At({0, 1.05f}), White);
        flash.OwnMaterial().SetFloat("_OnTop", 1);
        EXPECT_EQ(At({0, 0.05f}), White) << "nothing cuts it off";
        flash.OwnMaterial().SetFloat("_OnTop", 0);
        // Only quads that are cut off low down fade. This one spans 0 to 2 and just touches the
        // floor; the next spans -2 to 2 and has its middle on it.
        flash.quads = {{{0, 1, 0}, glm::mat3(2)}};
        EXPECT_EQ(At({0, 0.05f}), White) << "it stands on the floor";
        flash.quads = {{{0, 0, 0}, glm::mat3(4)}};
        EXPECT_EQ(At({0, 0.05f}), White) << "a dome's half is meant";
        // Empties the renderer, whose object stays in the world, so that it can't cover what is
        // drawn next.
        flash.quads.clear();
    }

    auto& ring = Add<QuadRenderer>(White);
    // The quad is first laid flat and then tilted by one degree. Its edge 2 units out sinks by 2 *
    // sin(1°), about 0.035, so from a height of 0.04 it stays just above the floor and must not
    // fade.
    const glm::mat4 tilted = glm::rotate(glm::mat4(4), glm::radians(1.0f), {0, 0, 1});
    ring.quads = {{{0, 0.04f, 0}, glm::rotate(tilted, glm::radians(90.0f), {1, 0, 0})}};
    camera->GetTransform().SetPosition({0, 10, 0});
    camera->GetTransform().SetEulerAngles({90, 0, 0});
    for (const float x : {-1.8f, 0.0f, 1.8f}) EXPECT_EQ(At({x, 0}), White) << "it lies on the floor";
}

TEST_F(DrawingTest, TileMapsCoverTheirCells) {
    auto& map = Add<TileMap>(White);
    const auto sprite = [](glm::vec4 colour) {
        const auto made = std::make_shared<Sprite>();
        made->picture = OnePixel(colour);
        return made;
    };
    EXPECT_EQ(map.Bounds().size, glm::ivec2(0));
    map.SetTile({1, 2}, sprite(Red));
    map.SetTile({-1, 0}, sprite(Blue));
    // Bounds start at the lowest cell and count both ends: x from -1 to 1 and y from 0 to 2 give 3
    // by 3.
    EXPECT_EQ(map.Bounds().from, glm::ivec2(-1, 0));
    EXPECT_EQ(map.Bounds().size, glm::ivec2(3, 3));
    // Puts an entry without a sprite into cell (0, 0), where the point (0.1, 0.9) lies; it must
    // draw nothing and do no harm.
    map.tiles.push_back({0, 0, nullptr});  // as content that names no sprite gives it
    EXPECT_EQ(At({1.1f, 2.1f}), Red);
    EXPECT_EQ(At({-0.1f, 0.9f}), Blue);
    EXPECT_EQ(At({0.1f, 0.9f}), Black);
    map.SetTile({1, 2}, nullptr);
    EXPECT_EQ(map.Tile({1, 2}), nullptr);
    EXPECT_EQ(At({1.1f, 2.1f}), Black);
}

TEST_F(DrawingTest, DecalsPaintWhatLiesInTheirBox) {
    camera->GetTransform().SetPosition({0, 10, 0});
    camera->GetTransform().SetEulerAngles({90, 0, 0});
    auto& ground = Add<MeshRenderer>(Red);
    ground.mesh = "Plane";
    ground.GetTransform().SetLocalScale(glm::vec3(20));
    auto& decal = Add<DecalProjector>(Green, {0, 3, 0});
    decal.GetTransform().SetEulerAngles({90, 0, 0});
    decal.size = {2, 4, 10};
    // The turn makes the decal's depth point down, and the pivot moves the box's centre 5 along
    // it. From y = 3 the box then reaches down to -7, through the ground; its 2 by 4 face covers x
    // to 1 and z to 2 on both sides.
    decal.pivot = {0, 0, 5};
    // At reads points with z = 0, but here the ground is seen from above, so this takes x and z.
    // It returns only the green byte, which the red ground leaves at 0 and the decal raises.
    const auto at = [&](float x, float z) {
        const auto picture = Draw();
        const glm::vec3 screen = camera->WorldToScreen({x, 0, z});
        return picture
            ->Pixels()[4 * (static_cast<int>(screen.x) + 200 * static_cast<int>(100 - screen.y)) + 1];
    };
    EXPECT_EQ(at(0.8f, 1.8f), 255);
    EXPECT_EQ(at(1.2f, 0), 0);
    EXPECT_EQ(at(0, 2.2f), 0);
    decal.fade = 0.5f;
    EXPECT_NEAR(at(0, 0), 128, 2);
    decal.size.z = 2;  // no longer reaches the ground
    // Depth 2 with its centre 1 down spans only y = 3 to 1.
    decal.pivot.z = 1;
    EXPECT_EQ(at(0, 0), 0);
}

TEST_F(DrawingTest, ScreenListsCoverTheWorldInTheirOrder) {
    Add<MeshRenderer>(Red).GetTransform().SetLocalScale({30, 30, 1});
    // Builds a rectangle of two triangles. The caller has to keep the returned pointer, because a
    // shown list disappears when its last owner lets go.
    const auto box = [](glm::vec4 colour, int order, glm::vec2 from, glm::vec2 to) {
        const auto list = std::make_shared<DrawList>();
        list->order = order;
        for (const glm::vec2 corner : {from, glm::vec2(from.x, to.y), to, glm::vec2(to.x, from.y)})
            list->vertices.push_back({{corner, 0}, {0, 0}, colour});
        list->indices = {0, 1, 2, 0, 2, 3};
        list->batches = {{nullptr, std::nullopt, 0, 6}};
        return list;
    };
    auto upper = box(Green, 2, {0, 0}, {100, 50});
    auto lower = box(Blue, 1, {0, 0}, {200, 50});
    Drawing::Current().Show(upper);
    // The lower list is shown last but still lies beneath, as the order number decides and not the
    // order of the calls. Corners are pixels from the lower left: (-5, -2) is pixel (50, 30),
    // inside both, and (5, 2) is (150, 70), above both.
    Drawing::Current().Show(lower);
    EXPECT_EQ(At({-5, -2}), Green);
    EXPECT_EQ(At({5, -2}), Blue);
    EXPECT_EQ(At({5, 2}), Red);

    // The clip starts at pixel 150, so x = 4 at pixel 140 loses the blue and x = 6 at pixel 160
    // keeps it. Unlike changed vertices, a changed clip takes effect without a new version.
    lower->batches[0].clip = glm::vec4(150, 0, 200, 100);
    EXPECT_EQ(At({4, -2}), Red);
    EXPECT_EQ(At({6, -2}), Blue);
    for (auto& vertex : upper->vertices) vertex.colour = White;
    EXPECT_EQ(At({-5, -2}), Green) << "a list without a new version counts as unchanged";
    ++upper->version;
    EXPECT_EQ(At({-5, -2}), White);
    upper = nullptr;
    EXPECT_EQ(At({-5, -2}), Red) << "a list goes with its owner";

    auto sign = box(Green, 0, {-8, 1}, {-2, 4});
    // Off the screen, corners are units of the world and the transform places them. At z = -2 the
    // sign stands in front of the red box, whose face is at -0.5.
    sign->onScreen = false;
    sign->transform[3].z = -2;
    Drawing::Current().Show(sign);
    EXPECT_EQ(At({-5, 2}), Green);
    sign = nullptr;
    EXPECT_EQ(At({-5, 2}), Red) << "also one that stands in the world";

    Drawing::Current().fade = {0, 0, 0, 0.5f};
    EXPECT_EQ(At({5, 2}), glm::vec4(0.5f, 0, 0, 1));
}

TEST_F(DrawingTest, ArtThatDoesNotExistHasAStandInWithItsName) {
    auto& hero = Add<MeshRenderer>(Red, {0, -2, 0});
    hero.mesh = "CH_canna_01";
    EXPECT_EQ(At({0, -1.5f}), Red);
    int lettered = 0;
    const auto picture = Draw();
    // Rows 20 to 59 show heights from 3 down to about -0.9, above the point probed on the body;
    // bright pixels are counted there as lettering.
    for (int y = 20; y < 60; ++y)
        for (int x = 0; x < 200; ++x) lettered += picture->Pixels()[4 * (x + 200 * y)] > 100;
    EXPECT_GT(lettered, 20);
}

TEST_F(DrawingTest, AVolumeAppliesTheActiveEffectsOfItsProfile) {
    camera->background = {0.8f, 0.4f, 0.2f, 1};
    Add<MeshRenderer>(Green, {0, 3, 0});
    const auto profile = std::make_shared<VolumeProfile>();
    profile->colorAdjustments.saturation = 0;
    profile->splitToning.shadows = profile->splitToning.highlights = {0.5f, 0.5f, 0, 1};
    profile->vignette.intensity = 1;
    auto& volume = Object::Create("volume").Add<Volume>();
    volume.sharedProfile = profile;
    // The effects already have values, but none is active yet, so the colours must come through
    // unchanged.
    EXPECT_EQ(At({0, 0}), camera->background);
    EXPECT_EQ(At({0, 3}), Green);

    profile->colorAdjustments.active = true;
    // Without saturation the background becomes a grey of its brightness, 0.47 or slightly more by
    // the usual weights, which At rounds to 0.5.
    EXPECT_EQ(At({0, 0}), glm::vec4(0.5f, 0.5f, 0.5f, 1));
    profile->splitToning.active = profile->vignette.active = true;
    EXPECT_EQ(At({0, 0}), glm::vec4(0.5f, 0.5f, 0, 1));
    // This point is two pixels from the corner, where the vignette is strongest, while the middle
    // keeps its colour.
    EXPECT_EQ(At({9.8f, 4.8f}), Black);
    volume.SetEnabled(false);
    EXPECT_EQ(At({9.8f, 4.8f}), camera->background);
}

TEST_F(DrawingTest, NothingOfTheWorldIsDrawnBehindACover) {
    Add<MeshRenderer>(Red).mesh = "Box";
    EXPECT_EQ(At({0, 0}), Red);
    WorldCover& cover = Object::Create("Backdrop").Add<WorldCover>();
    EXPECT_EQ(At({0, 0}), Black);
    EXPECT_EQ(window->GetPainter().LastFrame().triangles, 0u);
    cover.SetActive(false);
    EXPECT_EQ(At({0, 0}), Red);
}

TEST_F(DrawingTest, TheWorldIsNoFinerThanTheCardAllows) {
    Screen::SetSize(8200, 8);  // twice that is more than a texture may have here
    Screen::SetRenderScale(2);
    camera->background = Green;
    const auto picture = Draw();
    // Reads the green byte of the very last pixel, to show that the picture is filled to its end.
    // At would not do, since it counts on 200 by 100 pixels.
    EXPECT_EQ(picture->Pixels()[picture->Pixels().size() - 3], 255);
}

TEST_F(DrawingTest, WhoeverSavesTimeSeesTheSame) {
    constexpr int lamplit = 9;
    Screen::SetRenderScale(2);
    for (const int layer : {0, lamplit}) {
        auto& light = Object::Create("light").Add<Light>();
        light.colour = {0.5f, 0.3f, 0.2f, 1};
        // The first light reaches all layers and casts shadows; the second reaches only layer 9
        // and casts none. Boxes on layer 9 are thus lit by both.
        light.layers = layer == lamplit ? 1u << lamplit : ~0u;
        light.shadows = layer != lamplit;
    }
    const auto add = [&](float x, const char* value, float number) -> MeshRenderer& {
        auto& box = Add<MeshRenderer>(White, {x, 2, 0}, Surface::Lit);
        box.OwnMaterial().SetFloat(value, number);
        return box;
    };
    add(-6, "_Toon", 0);
    add(-3, "_Toon", 1);
    add(0, "_DissolveValue", 0.99f);
    add(3, "_Toon", 0).GetObject().SetLayer(lamplit);
    add(6, "_Toon", 1).GetObject().SetLayer(lamplit);

    const auto screen = [](glm::vec4 colour, int order) {
        const auto list = std::make_shared<DrawList>();
        list->order = order;
        for (const glm::vec2 corner : {glm::vec2(0, 0), {0, 50}, {200, 50}, {200, 0}})
            list->vertices.push_back({{corner, 0}, {0, 0}, colour});
        list->indices = {0, 1, 2, 0, 2, 3};
        list->batches = {{OnePixel(White), std::nullopt, 0, 6}};
        Drawing::Current().Show(list);
        return list;
    };
    // The lists are kept in variables so that they last through both rounds. They cover the lower
    // half only, and the boxes at y = 2 stay free; half red over green gives (0.5, 0.5, 0).
    const auto background = screen(Green, 1), veil = screen({1, 0, 0, 0.5f}, 2);

    const auto seen = [&] {
        std::vector<glm::vec4> colours{At({0, -3})};
        // Three points on a diagonal of each box, so that a difference towards its edges is
        // noticed as well as one in the middle.
        for (const float x : {-6, -3, 0, 3, 6})
            for (const float within : {-0.3f, 0.0f, 0.3f}) colours.push_back(At({x + within, 2 + within}));
        return colours;
    };
    window->GetPainter().SaveTime(true);
    const auto saving = seen();
    EXPECT_EQ(saving[0], glm::vec4(0.5f, 0.5f, 0, 1));
    window->GetPainter().SaveTime(false);
    EXPECT_EQ(seen(), saving);
    // The render scale isn't held by the fixture, so the test puts it back itself.
    Screen::SetRenderScale(1);
}

// Two boxes on joints, drawn in one go.
class TwoBoxes final : public Renderer {
public:
    void Draw(RenderQueue& queue) override {
        const auto box = Mesh::Shape("Box");
        auto body = std::make_shared<Mesh>();
        for (std::uint32_t joint = 0; joint < 2; ++joint) {
            const auto first = static_cast<std::uint32_t>(body->vertices.size());
            for (Mesh::Vertex vertex : box->vertices) {
                // The vertex is a copy, so the shared box stays as it is. Its uv.x carries the
                // number of the joint that moves it.
                vertex.uv = {joint, 0};
                body->vertices.push_back(vertex);
            }
            // Indices count from the start of their own box, so the second box's are shifted by
            // the vertices already there.
            for (const std::uint32_t index : box->indices) body->indices.push_back(first + index);
        }
        mesh = body;
        queue.AddJointed(*this, mesh, mesh, joints);
    }

    std::shared_ptr<const Mesh> mesh;
    std::array<glm::mat4, 2> joints{glm::translate(glm::mat4(1), {-3, 0, 4}),
                                    glm::translate(glm::mat4(1), {3, 0, 4})};
};

// Defined down here because registering TwoBoxes needs the whole class.
void DrawingTest::SetUpTestSuite() {
    RegisterRenderComponents();
    REGISTER_COMPONENT(TwoBoxes, Renderer);
}

TEST_F(DrawingTest, ABodyIsOnePieceAndMayShowThroughWhatHidesIt) {
    TwoBoxes& body = Add<TwoBoxes>(Red);
    EXPECT_EQ(At({-3, 0}), Red);
    EXPECT_EQ(At({3, 0}), Red);
    EXPECT_EQ(At({0, 0}), Black);
    EXPECT_EQ(window->GetPainter().LastFrame().calls, 1u);

    body.OwnMaterial().SetFloat("_ShowsThrough", 1);
    // Both boxes now stand at x = 3, one from z = 3.5 to 4.5 and the other from 4.6 to 5.6, so the
    // body hides a part of itself.
    body.joints[0] = glm::translate(glm::mat4(1), {3, 0, 5.1f});
    EXPECT_EQ(At({3, 0}), Red) << "it never shows through itself, however deep it is";
    body.joints[0] = glm::translate(glm::mat4(1), {-3, 0, 4});

    body.OwnMaterial().SetFloat("_ShowsThrough", 0);
    Add<MeshRenderer>(Green, {3, 0, 0}).mesh = "Box";
    EXPECT_EQ(At({3, 0}), Green);
    // The green box at z = 0 hides the right half at z = 4. It was checked with the setting off
    // first, so the bluish colour must come from the setting.
    body.OwnMaterial().SetFloat("_ShowsThrough", 1);
    const glm::vec4 through = At({3, 0});
    EXPECT_GT(through.b, through.g) << "his outline, in a colour of its own";
    EXPECT_EQ(At({-3, 0}), Red) << "nothing hides this half";
}

}  // namespace
