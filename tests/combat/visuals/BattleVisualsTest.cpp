/*
 * Shows the signs of a battle, such as damage numbers, hit marks, ground indicators, buff effects
 * and arrows, and checks where they stand, how long they last and how they end. Two tests go
 * through the shipped tables to see that the effects named there can be had. The others take a
 * visual from the battle, from an asset or from a new object, set it going and look again after a
 * measured time. What comes from the battle is lent and used again, so much of this is about
 * visuals that let go of their last user in time.
 */
#include "combat/visuals/BRG_DamageUI.h"
#include "combat/visuals/BRG_HitUI.h"
#include "combat/visuals/BuffManualParticleShieldObject.h"
#include "combat/visuals/BuffObject.h"
#include "combat/visuals/EventControllerNavigationArrow.h"
#include "combat/visuals/GenParticle.h"
#include "combat/visuals/HorizontalShake.h"
#include "combat/visuals/IndicatorObject.h"
#include "combat/visuals/NumberCacheData.h"
#include "combat/visuals/RendererSwitch.h"
#include "engine/base/Clock.h"
#include "engine/content/Template.h"
#include "engine/render/Camera.h"
#include "support/game/Arena.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/Skill_Hit_Table.h"

namespace {

using BattleVisuals = ArenaTest;

// Makes an instance of the asset and gives its component of type T. The key has to name an asset
// that carries one, since the result is used as it is.
template <class T>
T& MakeVisual(const std::string& key) {
    return *Assets::Current().Instantiate(key)->Get<T>();
}

TEST_F(BattleVisuals, ExistForEveryKeyOfTheTables) {
    auto& marks = Object::Create("Marks").Add<BRG_HitUI>();
    for (const Skill_Hit_TableData& hit : TableManager::Instance()->Skill_Hit_Table().DataArray()) {
        // An empty key means that the hit has no projectile, so there is nothing to find.
        if (!hit.projectile_prefab.empty())
            EXPECT_TRUE(battle->GetProjectile(hit.projectile_prefab)) << hit.tid;
        for (const std::string& mark : hit.hit_fxs) marks.Init(mark, 1);
    }
    for (const Buff_TableData& buff : TableManager::Instance()->Buff_Table().DataArray())
        for (const std::string& key : {buff.status_fx, buff.tick_fx})
            if (!key.empty()) EXPECT_TRUE(battle->TryGetOneTimeParticle(key)) << buff.tid;
}

TEST_F(BattleVisuals, AShieldHasItsBubbleAndWhatTicksShowsEachTick) {
    using enum Consts::BUFF_CLASSIFICATION;
    for (const Buff_TableData& buff : TableManager::Instance()->Buff_Table().DataArray()) {
        // The cast gives null both for an effect of another type and for one that is not there, so
        // this covers a wrong key as well.
        if (buff.buff_classification == c_shield)
            EXPECT_TRUE(
                dynamic_cast<BuffManualParticleShieldObject*>(battle->TryGetOneTimeParticle(buff.status_fx)))
                << buff.tid;
        // An interval alone is not enough: only damage or healing over time has to show its ticks.
        if (buff.interval > 0 && (buff.buff_classification == c_dot || buff.buff_classification == c_heal))
            EXPECT_NE(buff.tick_fx, "") << buff.tid;
    }
}

TEST_F(BattleVisuals, AnIndicatorFillsFadesAndGoesBackOutOfItsLastOwnersReach) {
    const IndicatorArea sector{
        .type = Consts::INDICATOR_TYPE::circle, .position = {1, 5, 2}, .circleAngle = 60};
    battle->InitializeIndicatorCache("CircleIndicator");
    IndicatorObject& indicator = *battle->GetIndicatorObject(sector.type);
    // Init hands out a lease on the indicator, and the next Init makes that one void. The steps
    // below use the old lease to show it.
    const IndicatorLease first = indicator.Init(sector);
    // The height of 5 is not kept: the sign lies just above the ground wherever its owner is.
    EXPECT_EQ(indicator.GetTransform().Position(), glm::vec3(1, 0.11f, 2));
    // Half of the 60 degrees, the turn that a sector of this width gets.
    EXPECT_NEAR(indicator.GetTransform().EulerAngles().y, 30, 0.01);

    // Shown anew during its fade, it stays.
    first.Stop();
    Frames(1);
    indicator.Init(sector);
    // Both calls go through the outdated lease and must change nothing: neither end the new
    // showing nor fill it.
    first.Stop();
    first.SetPrograss(1);
    Pass(1);
    EXPECT_TRUE(indicator.IsShown());
    EXPECT_EQ(indicator.Prograss(), 0);

    indicator.StartPrograss(1);
    Pass(0.5f);
    EXPECT_NEAR(indicator.Prograss(), 0.5f, 0.06f);
    // 1.4 s after the start it has filled, which took 1 s, and then faded without being told to.
    Pass(0.9f);
    EXPECT_FALSE(indicator.ActiveSelf());
}

TEST_F(BattleVisuals, NumbersAreCentredAndKeepToFiveDigits) {
    const auto numbers = Assets::Current().Load<NumberCacheData>("NumberCacheData");
    // Reads the digits back from the picture: a glyph's left edge divided by its width is its
    // column in the strip, which equals the digit. The layout begins with the last digit, so each
    // further one goes in front.
    const auto digitsOf = [&](int value) {
        std::string digits;
        for (const NumberCacheData::Glyph& glyph : numbers->Layout(value, DamageUIType::Critical))
            digits.insert(0, std::to_string(std::lround(glyph.area.x / glyph.area.z)));
        return digits;
    };
    EXPECT_EQ(digitsOf(12345), "12345");
    // Values that do not fit are held at the nearest that do, so 123456 shows as 99999 and -3 as
    // 0.
    EXPECT_EQ(digitsOf(123456), "99999");
    EXPECT_EQ(digitsOf(-3), "0");
    const auto glyphs = numbers->Layout(42, DamageUIType::Normal);
    // The first glyph is the 2 of 42 and stands to the right, with the 4 equally far to the left.
    EXPECT_GT(glyphs[0].position, 0);
    EXPECT_FLOAT_EQ(glyphs[1].position, -glyphs[0].position);
    // A miss is a single picture, whatever the value.
    EXPECT_EQ(numbers->Layout(42, DamageUIType::Miss).size(), 1u);
}

TEST_F(BattleVisuals, NumbersAndMarksMakeRoomWhenFullAndEndInRealTime) {
    auto& numbers = Object::Create("Numbers").Add<BRG_DamageUI>();
    auto& marks = Object::Create("Marks").Add<BRG_HitUI>();
    marks.Init(glm::vec3(0));
    marks.Init("FX_hit_slash", 3);
    // A mark that is already set up keeps its room of 3, as the count below shows, so asking for
    // 100 has no effect.
    marks.Init("FX_hit_slash", 100);
    // 5000 numbers of five digits would be 25,000 glyphs, of which 20,000 are kept, the room of
    // 4000 numbers. The unknown mark is asked for just as often but reported once.
    for (int i = 0; i < 5000; ++i) {
        numbers.Display(12345, {}, DamageUIType::Normal);
        marks.Display("FX_hit_slash", {});
        marks.Display("FX_hit_unknown", {});
    }
    EXPECT_EQ(TestLog::TakeErrors("FX_hit_unknown"), 1);
    EXPECT_EQ(numbers.GetCount(), 20'000);
    EXPECT_EQ(marks.GetCount("FX_hit_slash"), 3);

    // With the time scale at 0 game time stands still, so the marks and numbers can end only if
    // they count real time. The marks are gone after 13 frames and the numbers one frame later.
    Clock::SetTimeScale(0);
    Frames(13);
    EXPECT_EQ(marks.GetCount("FX_hit_slash"), 0);
    EXPECT_EQ(numbers.GetCount(), 20'000);
    Frames(1);
    EXPECT_EQ(numbers.GetCount(), 0);
}

// Twenty blows a second on one unit, and nine at once.
TEST_F(BattleVisuals, ANumberMakesRoomForTheNextOne) {
    auto& numbers = Object::Create("Numbers").Add<BRG_DamageUI>();
    numbers.Init(glm::vec3(0));
    // Refers to the live list, so the checks see the digits as they are after each frame.
    const auto& quads = numbers.GetInChildren<QuadRenderer>()->quads;
    // Counts the pairs of large digits that overlap. Each pair is met twice, once from either
    // side, which does not matter as only zero is accepted. Digits no taller than 0.6 are left
    // out, so a number may make room by shrinking as well as by moving.
    const auto covered = [&] {
        const auto isInFullSize = [](const QuadRenderer::Quad& digit) { return digit.shape[1].y > 0.6f; };
        int count = 0;
        for (const QuadRenderer::Quad& one : quads | std::views::filter(isInFullSize))
            for (const QuadRenderer::Quad& other : quads | std::views::filter(isInFullSize)) {
                const glm::vec3 distance = glm::abs(one.position - other.position);
                count += &one != &other && distance.x < 0.3f && distance.y < 0.5f;
            }
        return count;
    };
    for (int blow = 0; blow < 40; ++blow) {
        numbers.Display(123, {}, DamageUIType::Normal);
        Frames(1);
        ASSERT_EQ(covered(), 0) << "after blow " << blow;
    }
    // Clears the numbers of the first part, so that the 45 quads below are the nine new numbers of
    // five digits alone.
    Pass(1);
    for (int blow = 0; blow < 9; ++blow) numbers.Display(12345, {}, DamageUIType::Normal);
    Frames(1);
    EXPECT_EQ(quads.size(), 45);
    EXPECT_EQ(covered(), 0);
}

TEST_F(BattleVisuals, EffectsFollowTheirUnitAndGoBackByThemselves) {
    AIUnit& goblin = Dummy("MN_kkaebi_01");
    BuffObject &tick = *battle->TryGetOneTimeParticle("FX_burn"),
               &shield = *battle->TryGetOneTimeParticle("FX_shield");
    // The tick ends by its own lifetime, while the shield, without that flag, stays until it is
    // disposed of.
    tick.Init({.effectKey = "FX_burn", .target = &goblin, .useLifeTime = true});
    shield.Init({.effectKey = "FX_shield", .target = &goblin});
    battle->InitializeGenParticleCache("FX_spawn");
    GenParticle& spawn = *battle->GetGenParticle("FX_spawn");
    spawn.Show(1);
    goblin.SetPosition({3, 0, 0});
    // Just before the tick's end: it still shows here and is gone 0.2 s later. The spawn effect
    // was given 1 s and must be over.
    Pass(1.9f);
    EXPECT_FLOAT_EQ(tick.GetTransform().Position().x, 3);
    EXPECT_FLOAT_EQ(shield.GetTransform().Position().x, 3);
    EXPECT_TRUE(tick.ActiveSelf());
    EXPECT_FALSE(spawn.ActiveSelf());

    shield.Dispose();
    // A disposed effect is not cut off at once. It is still there after 0.2 s and gone after 0.7
    // s.
    Pass(0.2f);
    EXPECT_FALSE(tick.ActiveSelf());
    EXPECT_TRUE(shield.ActiveSelf());
    Pass(0.5f);
    EXPECT_FALSE(shield.ActiveSelf());
}

TEST_F(BattleVisuals, TheEffectOfABuffGoesWithItHoweverThatEnds) {
    const Buff_TableData* stun = TableManager::Instance()->Buff_Table()["debuff_stun_01"];
    // The buff runs out, its unit dies, or the unit's object is destroyed.
    const std::function<void(AIUnit&)> endings[] = {[](AIUnit&) {}, [](AIUnit& unit) { unit.Death(); },
                                                    [](AIUnit& unit) { unit.GetObject().Destroy(); }};
    for (const auto& end : endings) {
        AIUnit& goblin = Dummy("MN_kkaebi_01");
        // Still read after the goblin has been destroyed, so the effect must not be destroyed
        // along with its unit.
        const BuffObject* stars = goblin.AddBuff({.row = stun, .source = &goblin})->BuffObject;
        ASSERT_TRUE(stars && stars->ActiveInHierarchy());
        end(goblin);
        EXPECT_TRUE(WaitFor([&] { return !stars->ActiveSelf(); }, stun->buff_time_second + 0.2f));
    }
}

TEST_F(BattleVisuals, TheGuideArrowKeepsToWhatMattersMostUntilTheHeroIsThere) {
    auto& arrow = MakeVisual<EventControllerNavigationArrow>("EventControllerNavigationArrow");
    Transform &hero = Object::Create("Hero").GetTransform(), &gate = Object::Create("Gate").GetTransform(),
              &monster = Object::Create("Monster").GetTransform();
    // The height of 7 must not count. If it did, the arrow would tilt and its forward x would be
    // about 0.82 instead of 1.
    gate.SetPosition({10, 7, 0});
    monster.SetPosition({0, 0, -9});
    arrow.Init(&hero);
    arrow.SetTargetTransform(&gate, 3, 10);
    // Set later, yet the arrow stays with the gate: of the last arguments, 10 goes before 20.
    arrow.SetTargetTransform(&monster, 0, 20);
    const SpriteRenderer& sign = *arrow.GetInChildren<SpriteRenderer>();
    EXPECT_EQ(sign.colour.a, 0) << "it may go again at once";
    EXPECT_NEAR(arrow.GetTransform().Forward().x, 1, 0.01);
    Pass(1);
    EXPECT_EQ(sign.colour.a, 1);

    // 2.9 from the gate on the ground, just inside the 3 that it was set with, so the arrow goes.
    // After that even the less urgent monster is accepted.
    hero.SetPosition({7.1f, 0, 0});
    Frames(1);
    EXPECT_FALSE(arrow.ActiveSelf());
    arrow.SetTargetTransform(&monster, 0, 20);
    EXPECT_EQ(arrow.TargetTrans(), &monster);
}

TEST_F(BattleVisuals, TheAimArrowGrowsWithTheCharge) {
    auto& arrow = MakeVisual<NavigationArrow>("NavigationArrow");
    arrow.Init(&Object::Create("Hero").GetTransform(), Consts::SKILL_ACTION_TYPE::charge_range, 1, 6);
    const SpriteRenderer& band = *arrow.GetInChildren<SpriteRenderer>(false);
    // Between 1 and 6, half a charge reaches 3.5. A charge of 2 stops at 6, and with none the
    // arrow still shows 1.5 rather than 1.
    for (const auto& [charge, reach] : {std::pair(0.0f, 1.5f), {0.5f, 3.5f}, {2.0f, 6.0f}}) {
        arrow.UpdateScale(charge);
        EXPECT_FLOAT_EQ(band.GetTransform().LocalPosition().z + band.Size().y, reach);
    }
}

TEST_F(BattleVisuals, AShakeLeavesAModelWhereItHasBeenMovedMeanwhile) {
    Assets::Current().Instantiate("Cameras");
    auto& shake = Object::Create("Model").Add<HorizontalShake>();
    Transform& model = shake.GetTransform();
    shake.ShakeStart();
    Pass(0.25f);
    EXPECT_NE(model.Position().x, 0);
    // Moved in the middle of the shake. It must take back only its own offset, for a return to the
    // place where it began would undo this step.
    model.Translate({0, 0, 5});
    Pass(1);
    EXPECT_NEAR(glm::distance(model.Position(), {0, 0, 5}), 0, 1e-5);
}

TEST_F(BattleVisuals, HidingAModelTwiceStillBringsItBack) {
    Object& model = Object::Create("Model");
    model.SetLayer(4);
    model.Add<MeshRenderer>();
    auto& switcher = model.Add<RendererSwitch>();
    // The second hiding finds the model on the hidden layer already and must not take that for the
    // layer to go back to.
    for (const bool shown : {true, false, false}) switcher.Switch(shown);
    EXPECT_EQ(model.Layer(), RendererSwitch::HiddenLayer);
    switcher.Switch(true);
    EXPECT_EQ(model.Layer(), 4);
}

}  // namespace
