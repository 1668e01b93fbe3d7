/*
 * Builds small scenes from JSON and tries the little components that move, fade, fill, skip or
 * turn things. Built reads the description and returns the root object, from which a test takes
 * the component, starts it if need be and looks at the outcome after some time. The expected
 * numbers follow from the fields in the description, so the two have to be changed together. The
 * last test instead takes whole assets with their fields left unset and goes by the error log.
 */
#include "combat/projectiles/SpawnParticle.h"
#include "combat/visuals/BuffObject.h"
#include "combat/visuals/CutSceneParts.h"
#include "combat/visuals/ImageMenuController.h"
#include "combat/visuals/IndicatorObject.h"
#include "combat/visuals/LandscapeController.h"
#include "combat/visuals/MaterialParts.h"
#include "combat/visuals/ModelParts.h"
#include "combat/visuals/ParticleControls.h"
#include "dev/BattleTools.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/base/Clock.h"
#include "engine/object/Registration.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "support/Built.h"
#include "support/game/Arena.h"

namespace {

using SmallParts = ArenaTest;

// Gives the place in the world of the part with this name, at whatever depth it lies. The part has
// to exist.
glm::vec3 PlaceOf(const Object& root, const char* name) {
    return AIUnit::FindTransform(name, root)->GetTransform().Position();
}

TEST_F(SmallParts, AMineAsksAboutEachUnitAndBurstsOnce) {
    // In these descriptions a field that refers to an object names it, and "." means the object
    // that has the component.
    Object& object = Built(R"({ "active": false, "position": [0, 0.3, 0],
        "components": { "SphereCollider": { "trigger": true }, "SpawnParticle": {
            "_sphereCollider": ".", "_mineParticle": "mineParticle", "_explosionObj": "explosionObj" } },
        "children": [{ "name": "mineParticle", "components": { "ParticleEffect": {} } }, { "name": "explosionObj" }] })");
    auto& mine = *object.Get<SpawnParticle>();
    const auto hasBurst = [&] { return object.Find("explosionObj")->ActiveSelf(); };
    // The callback decides about each unit that comes near, here in favour of the player's team.
    // So the goblin does not set the mine off, though it stands as near as the hero does later.
    const SpawnParticle::Arming arming{
        .hitCallback = [](int, glm::vec3, AIModule& unit) { return unit.IsPlayerTeam; }, .hitRadius = 1};
    mine.Show(arming);
    Dummy("MN_kkaebi_01", {0.9f, 0, 0});
    Frames(3);
    EXPECT_FALSE(hasBurst());
    Dummy("CH_noa_01", {-0.9f, 0, 0});
    Frames(3);
    // Showing it again does not arm a mine that has burst. Only Init makes it ready for another
    // round.
    mine.Show(arming);
    EXPECT_TRUE(hasBurst());
    // Described at a height of 0.3, the mine has been put on the ground.
    EXPECT_EQ(object.GetTransform().Position().y, 0);
    mine.Init();
    mine.Show(arming);
    EXPECT_FALSE(hasBurst());
}

TEST_F(SmallParts, APaintedIndicatorTakesItsSizeAndDeepensAsItFills) {
    Object& object = Built(R"({ "from": "effects/Decal", "components": { "DecalIndicatorObject": {
        "_decalProjector": ".", "_indicatgorColor": { "NormalFrontColor": [1, 0, 0, 1], "NormalBackColor": [1, 0, 0, 0] } } } })");
    auto& indicator = *object.Get<DecalIndicatorObject>();
    const DecalProjector& decal = *object.Get<DecalProjector>();
    indicator.Init({.type = Consts::INDICATOR_TYPE::box, .scale = {2, 4, 1}, .box = true});
    // The two colours differ only in their alpha, 0 at the back and 1 in front, so half of the
    // filling time gives about 0.5.
    indicator.StartPrograss(1);
    Pass(0.5f);
    EXPECT_EQ(decal.size, glm::vec3(2, 4, 1));
    EXPECT_NEAR(decal.colour.a, 0.5f, 0.1f);
    Pass(1);
    EXPECT_FALSE(indicator.IsShown());
}

TEST_F(SmallParts, FollowABoneOrHoldATurnWhateverTheModelDoes) {
    Object& model = Built(R"({ "components": { "Animator": {} }, "children": [{ "name": "Bone", "children": [
        { "name": "Anchor", "components": { "CopyUpdateTransform": {} }, "children": [{ "name": "Halo", "position": [0, 0, 1] }] },
        { "name": "Level", "components": { "RotationSorter": {} }, "children": [{ "name": "Sign", "position": [0, 0, 1] }] },
        { "name": "Eye", "components": { "RotationSorterLookAt": { "_target": "Lamp" } }, "children": [{ "name": "Lid", "position": [0, 0, 1] }] }] },
        { "name": "Lamp", "position": [2, 0, 9] }] })");
    Transform& bone = model.Find("Bone")->GetTransform();
    bone.SetPosition({2, 0, 0});
    // With this turn, parts that simply hung on the bone would lie at x 3. The Halo and the Sign
    // stay at z 1 instead, since their holders keep the place of the bone but not its turn.
    bone.SetEulerAngles({0, 90, 0});
    Frames(1);
    // The Lid lies at z -1 although the Lamp is at z 9: its holder turns its back to the target.
    for (const auto& [name, z] : {std::pair("Halo", 1), {"Sign", 1}, {"Lid", -1}})
        EXPECT_LT(glm::distance(PlaceOf(model, name), {2, 0, z}), 1e-4f) << name;

    // A Ref becomes empty when its object is destroyed, so it can still be asked after that. The
    // Halo has to share the fate of its Anchor, both when that is hidden and when it goes.
    const Ref<Object> halo = AIUnit::FindTransform("Halo", model);
    model.Find("Bone/Anchor")->SetActive(false);
    EXPECT_FALSE(halo->ActiveInHierarchy());
    model.Find("Bone/Anchor")->Destroy();
    // Destroy takes effect later, not within the call.
    Frames(2);
    EXPECT_FALSE(halo);
}

TEST_F(SmallParts, ATrailerCatchesUpWithItsParentAndASpinnerTurnsOnceInACycle) {
    Object& stage = Built(R"({ "children": [
        { "name": "Trailer", "components": { "CurveMove": { "_target": ".", "_animationCurve": [[0, 0], [10, 10]], "_moveSpeed": 2 } } },
        { "name": "Spinner", "components": { "MapRotationPlayer": {
            "_rotationY": true, "_rotationYData": { "_curve": [[0, 0], [1, 1]], "_speed": 0.25 } } } }] })");
    Frames(1);
    stage.GetTransform().SetPosition({5, 0, 0});
    Frames(1);
    // One frame after the parent's jump of 5 the trailer is on its way but not there: it neither
    // stays behind nor arrives at once.
    EXPECT_THAT(PlaceOf(stage, "Trailer").x, testing::AllOf(testing::Gt(0.1f), testing::Lt(2)));
    // About 5 s at a speed of 0.25 are one turn and a quarter, which reads as 90 degrees.
    Pass(4.95f);
    EXPECT_NEAR(stage.Find("Spinner")->GetTransform().EulerAngles().y, 90, 1);
}

TEST_F(SmallParts, AMarkerBobsInItsPlaceThroughPausesAndSlowMotion) {
    const Transform& marker = Built(R"({ "components": { "ArrowAnimation": {} } })").GetTransform();
    float highest = 0;
    // The peak is kept through normal time, a pause, slow motion and normal time again. Were the
    // marker to drift a little at each change, it would end up beyond 0.7.
    for (const float timeScale : {1.0f, 0.0f, 0.1f, 1.0f}) {
        Clock::SetTimeScale(timeScale);
        for (int frame = 0; frame < 100; ++frame) {
            Frames(1);
            highest = std::max(highest, std::abs(marker.Position().y));
        }
    }
    EXPECT_NEAR(highest, 0.7f, 0.05f);
}

TEST_F(SmallParts, AFadingBuffEffectBeginsAnewWithItsBuff) {
    Object& object = Built(R"({ "active": false, "components": {
        "MeshRenderer": {}, "BuffAlphaObject": { "_renderers": ["."], "_triggerValue": 0.5 } } })");
    auto& effect = *object.Get<BuffObject>();
    const auto alpha = [&] { return object.Get<MeshRenderer>()->Overrides().Float("_Alpha"); };
    effect.Init({.target = &Dummy("MN_kkaebi_01"), .buffTime = 2});
    // With a buff of 2 s and a trigger of 0.5 the fading begins at 1 s, so the effect is whole at
    // 0.9 s and half gone at 1.5 s. Renewal starts the time again, and the second round must look
    // like the first.
    for (int round = 0; round < 2; ++round) {
        Pass(0.9f);
        EXPECT_EQ(alpha(), 1);
        Pass(0.6f);
        EXPECT_NEAR(alpha(), 0.5f, 0.11f);
        effect.Renewal();
    }
}

TEST_F(SmallParts, ParticlesStartAheadAndRunBackwards) {
    Object& effect = Built(R"({ "components": { "ParticleEffect": { "duration": 2 },
        "ParticlePlaybackTime": { "_playBackTime": 1 }, "ParticleRewinder": {} } })");
    const ParticleEffect& particles = *effect.Get<ParticleEffect>();
    Pass(0.5f);
    // Half a second has passed, but the effect started 1 s ahead.
    EXPECT_NEAR(particles.Time(), 1.5f, 0.1f);
    bool ended = false;
    // Rewinding begins at the end of the 2 s, not at the present time: after 1.5 s it is at 0.5.
    // It reports its end once it has passed the start, and Play then runs forwards from there.
    effect.Get<ParticleRewinder>()->Rewind([&] { ended = true; });
    Pass(1.5f);
    EXPECT_NEAR(particles.Time(), 0.5f, 0.1f);
    Pass(0.7f);
    EXPECT_TRUE(ended);
    effect.Get<ParticleRewinder>()->Play();
    Pass(0.5f);
    EXPECT_NEAR(particles.Time(), 0.5f, 0.1f);
}

TEST_F(SmallParts, AMenuFansOutAndLendsItsButtonsAgain) {
    Object& object = Built(
        R"({ "active": false, "components": { "RectTransform": {}, "ImageMenuController": {} }, "children": [
        { "name": "view", "components": { "RectTransform": {} } },
        { "name": "origin", "active": false, "components": { "RectTransform": {}, "Button": {} } }] })");
    auto& menu = *object.Get<ImageMenuController>();
    const Object& view = *object.Find("view");
    std::string chosen;
    for (const char* word : {"old", "new"}) {
        // Opened a second time without being closed. The three buttons must be used again, not
        // joined by three more, and must have lost their old actions, or the click below would add
        // "old" as well.
        menu.EnableMenu(std::vector<ImageMenuData>(3, {"", [&chosen, word] { chosen += word; }}), object);
        Pass(0.6f);
    }
    const std::vector<Button*> items = view.GetAllInChildren<Button>();
    ASSERT_EQ(items.size(), 3u);
    std::vector<long> angles;
    for (const Button* item : items) {
        const glm::vec3 place = item->GetTransform().LocalPosition();
        EXPECT_NEAR(glm::length(place), 2, 1e-3);
        // The angle is taken from the middle of the menu, so the buttons lie on a circle of radius
        // 2, 20 degrees apart.
        angles.push_back(std::lround(glm::degrees(std::atan2(place.y, place.x))));
    }
    EXPECT_THAT(angles, testing::UnorderedElementsAre(0, 20, 40));
    items.front()->OnClick.Raise();
    EXPECT_EQ(chosen, "new");
}

TEST_F(SmallParts, ASkyIsBlendedToDayAndNight) {
    Object& object = Built(R"({ "components": {
        "MaterialBlockController": {}, "LandscapeController": { "_materialBlockController": "." } } })");
    auto& sky = *object.Get<LandscapeController>();
    const auto& shown = *object.Get<MaterialBlockController>();
    Frames(1);
    // Until it is told otherwise, the sky shows its progress half a cycle ahead: 0.75, for
    // instance, gives 0.25.
    EXPECT_FLOAT_EQ(shown.Value(), glm::fract(sky.Prograss + 0.5f));
    sky.ToSun();
    Pass(1.2f);
    EXPECT_EQ(shown.Value(), 1);
    sky.ToMoon();
    Pass(1.2f);
    EXPECT_EQ(shown.Value(), 0);
}

TEST_F(SmallParts, TheSkipButtonGoesWithItsCutSceneHoweverThatEnds) {
    for (const bool skips : {false, true}) {
        Object& scene = Built(R"({ "components": { "TimelinePlayer": { "clip": { "length": 2 } } },
            "children": [{ "name": "Skip", "components": { "TimeLineSkip": { "_playableDirector": "Built" } } }] })");
        auto& skip = *scene.GetInChildren<TimeLineSkip>();
        Pass(1);
        ASSERT_TRUE(skip.ActiveSelf());
        // Either the button is clicked or the clip of 2 s runs out, 2.2 s after it began.
        skips ? skip.OnClickSkip() : Pass(1.2f);
        EXPECT_FALSE(skip.ActiveSelf());
        EXPECT_FALSE(scene.Get<TimelinePlayer>()->IsPlaying());
        // The next scene refers to its root by the same name, so this one must be gone before that
        // is built.
        scene.DestroyNow();
    }
}

TEST_F(SmallParts, AKickedTestBodyFliesAndComesToRest) {
    Object& body = Built(R"({ "layer": 11, "components": { "CapsuleCollider": { "radius": 0.4, "height": 1 },
        "CharacterMotor": {}, "PhysicsTesterSimple": { "_motor": ".", "_force": [2, 5, 0] } } })");
    body.Get<PhysicsTesterSimple>()->Reset();
    // Lets the body settle before it is kicked.
    Pass(0.5f);
    body.Get<PhysicsTesterSimple>()->Shoot();
    // Under a gravity of 9.81 a throw at 5 upwards lasts about 1.02 s, and at 2 sideways it lands
    // near 2.04. The rest of the time shows that it does not slide on.
    Pass(3);
    EXPECT_NEAR(body.GetTransform().Position().x, 2, 0.3f);
}

TEST_F(SmallParts, CamerasLeadThoseStackedOnThemAndFitTheirBackground) {
    Object& rig = Built(R"({ "components": {
            "Camera": { "fieldOfView": 25, "stack": ["Above"] }, "CombatCameraController": { "_camera": "." } },
        "children": [{ "name": "Above", "components": { "Camera": {} } }] })");
    Frames(1);
    // The upper camera has no angle of its own in the description, so the 25 must come from the
    // one it is stacked on.
    EXPECT_EQ(rig.Find("Above")->Get<Camera>()->fieldOfView, 25);

    Object& flat = Built(R"({ "components": {
        "Camera": { "orthographic": true }, "SpriteRenderer": { "sprite": "IC_infinity_chain", "size": [19.2, 10.8] },
        "Animation2DController": { "_camera": ".", "_backGround": ".", "baseRatio": 1 } } })");
    const Camera& camera = *flat.Get<Camera>();
    // Twice the orthographic size is the height of the view, and times the aspect its width, which
    // has to match the 19.2 of the background whatever the shape of the screen.
    EXPECT_FLOAT_EQ(2 * camera.orthographicSize * camera.Aspect(), 19.2f);
}

TEST_F(SmallParts, GetByWithoutTheirOptionalFields) {
    for (const std::string part :
         {"AIModuleCurveMove", "AnimKeyEvent", "AnimationEventViewer", "AnimationSwap", "ArrowCustomParticle",
          "AvatarTransformCopy", "BuffAlphaObject", "CopyUpdateTransform", "HitFollowObject", "LightMapFog",
          "MaterialPropertyChanger", "ParentChange", "ParticleMaterialBlockController",
          "SetUIResolutionRatio", "SkinRendererSortOrder", "StartEnable", "TimeLineSkip", "TimeUnScaleShader",
          "TrailRendererSwitch"}) {
        SCOPED_TRACE(part);
        Object& object = Built(R"({ "from": ")" + part + R"(" })");
        // Shown, hidden and shown again, with frames in between, so that a part also runs after it
        // has been switched off once.
        for (const bool shown : {true, false, true}) {
            object.SetActive(shown);
            Frames(2);
        }
        object.DestroyNow();
        // Read after the object has been destroyed, so that errors on the way out count too.
        // Taking them also leaves the log empty for the next part.
        EXPECT_THAT(TestLog::TakeErrors(), testing::IsEmpty());
    }
}

}  // namespace
