/*
 * Puts the hero templates found on disk, at breakthroughs 0 and 10, through a whole stage, a PvP
 * match against the same team, and a comparison of their hits in normal and nearly stopped time.
 * The first two go through the server's player and the real scenes, so the heroes are added to the
 * player before a fight begins. The third works in the arena. In the stage an Examiner collects
 * what the skills do, and only when it has judged them is the hero killed and the battle played to
 * its end.
 */
#include "Examiner.h"
#include "HeroTest.h"

#include "combat/battle/hud/AutoButtonController.h"
#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/battle/hud/gauges/CharacterCustomUIBase.h"
#include "combat/battle/pvp/CombatControllerPvP.h"
#include "combat/skills/SkillData.h"
#include "core/GameManager.h"
#include "engine/object/Registration.h"
#include "server/Player.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "state/ranking/PvpInfo.h"
#include "support/game/StageTest.h"
#include "tables/TableManager.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/SceneManager.h"

#include <filesystem>

namespace {

struct HeroCase {
    std::string tid;
    int breakthrough;
};

// Tests are listed before any table is read, so the heroes are found by their templates.
std::vector<HeroCase> EveryHero() {
    std::vector<HeroCase> cases;
    // With an error code the iterator comes out empty when the folder is missing. Without it the
    // constructor would throw while the tests are still being listed.
    std::error_code noContentHere;
    // Dropping the first four characters turns "FAB_CH_noa_01" into the table id "CH_noa_01".
    for (const auto& file : std::filesystem::recursive_directory_iterator("content/units", noContentHere))
        if (const std::string name = file.path().stem().string(); name.starts_with("FAB_CH_"))
            for (const int breakthrough : {0, 10}) cases.push_back({name.substr(4), breakthrough});
    // The order in which a directory is read isn't specified, so sorting keeps the order of the
    // tests the same everywhere.
    std::ranges::sort(cases, {}, [](const HeroCase& one) { return std::tie(one.tid, one.breakthrough); });
    return cases;
}

// Whatever its own mechanics, a hero must get through this without an error in the log.
class EveryHeroTest : public StageTest, public testing::WithParamInterface<HeroCase> {
protected:
    using enum CharacterState;

    static void SetUpTestSuite() {
        StageTest::SetUpTestSuite();
        // Has to happen before a test calls Examiner::Bring, which creates one as a unit of the
        // stage.
        REGISTER_COMPONENT(Examiner, AIUnit);
    }

    void SetUp() override {
        StageTest::SetUp();
        // The base class has to be set up first, since the table is asked here. Skipping in SetUp
        // keeps the test body from running.
        if (!TableManager::Instance()->Character_PC_Table().TryGetData(GetParam().tid))
            GTEST_SKIP() << "only a part of another hero";
    }

    // Noa, except for Noa herself, so that a team doesn't hold the same hero twice.
    static std::string Partner() { return GetParam().tid == "CH_noa_01" ? "CH_bangno_01" : "CH_noa_01"; }

    static std::shared_ptr<SarnInfo> Record(const std::string& tid) {
        auto hero = std::make_shared<SarnInfo>(tid, 10, CHARACTER_USE_TYPE::None);
        hero->UpdateBreakthroughInfo(GetParam().breakthrough);
        return hero;
    }

    // Leaves the button down with the skill a quarter of a second old, so that what the caller
    // does next cuts into it. The release is left to the caller.
    static void Begin(AIModule& hero, CharacterState slot) {
        Examiner::MakeReady(hero);
        hero.SkillButtonInputDown(slot, true, true);
        Pass(0.25f);
    }
};

TEST_P(EveryHeroTest, UsesEverySkillIsSwappedOutAndFallsInAStage) {
    // The breakthrough goes into the server's record here and into the client's team below. The
    // check after entering makes sure that the fight uses it.
    Edit([](server::Player& player) {
        if (!player.Owns(GetParam().tid)) player.AddHero(GetParam().tid);
        player.Hero(GetParam().tid).Set("B", GetParam().breakthrough);
    });
    UseTeam({GetParam().tid, Partner()}, 30);
    State().OrganizationInfo.SelectedTeam->SarnInfos[0]->UpdateBreakthroughInfo(GetParam().breakthrough);
    ASSERT_TRUE(Enter("stage_main_01_01"));
    AIModule &hero = Hero(0), &partner = Hero(1);
    ASSERT_EQ(hero.Breakthrough, GetParam().breakthrough);
    // Both must outlast the trials. Only the hero's flag is lifted later, so the partner is sure
    // to be there to finish the stage.
    hero.NeverDie = partner.NeverDie = true;

    Battle().ToForceAutoOff();
    hero.IsSKillRotation = false;
    // The same amounts are taken off again before the fight is played out.
    for (AIModule* monster : LiveMonsters()) monster->BuffValue(1, 1, 1);
    Examiner& examiner = Examiner::Bring(hero);
    hero.SuperArmorActive();
    examiner.TryButtons();
    hero.SuperArmorUnActive();
    EXPECT_TRUE(Battle().CanTheWorld()) << "its skills don't fill the time stop";

    AIModule& body = hero.This();  // another one may have taken over
    // Of all her normal attacks, just the button of the one now selected may be showing.
    for (const CharacterState slot : body.NormalSkills)
        EXPECT_EQ(Battle().SkillButtonController()->GetSkillButton(slot)->ActiveSelf(),
                  slot == body.SelectNormalSkill())
            << "the HUD shows another normal attack";
    // Null for a hero without a gauge of its own, hence the checks below.
    const CharacterCustomUIBase* gauge = Battle().CombatPlayerDisplay()->GetCustomUI(GetParam().tid);
    for (const CharacterState slot : {Skill1, Skill2, Skill3, Skill4}) {
        Begin(body, slot);
        // The swap comes in the middle of the skill, with the button still down. The release
        // follows only when the hero is gone, and must not leave a skill running on the return.
        body.ChangeModule(partner, false);
        ASSERT_TRUE(WaitFor([&] { return !body.Active(); }, 15))
            << "stays on the field after " << NameOf(slot);
        EXPECT_FALSE(gauge && gauge->ActiveSelf());
        body.SkillButtonInputUp(slot);
        // After the last skill the hero stays off the field, because the swap skill watched below
        // has to bring it back in.
        if (slot == Skill4) break;
        partner.ChangeModule(body, false);
        Frames(2);
        EXPECT_FALSE(body.IsSkillActive());
        EXPECT_TRUE(!gauge || gauge->ActiveSelf()) << "its gauge stays closed";
    }
    // The partner is on the field now, so it is the partner who is placed 2 in front of the
    // examiner and turned towards it.
    partner.SetPosition(examiner.Position() - glm::vec3(0, 0, 2));
    partner.SetRotation({1, 0, 0, 0});
    examiner.Watch(Skill6, [] { Battle().ActiveLinkSkill(0, true); });
    // Comes after the swap skill, since that is judged along with the others in the inventory.
    examiner.ExpectEveryEffect();
    examiner.SetActiveInBattle(false);
    for (AIModule* monster : LiveMonsters()) monster->BuffValue(-1, -1, -1);

    // The hero dies in the middle of a skill, a different one for each of the two breakthroughs.
    Begin(body, GetParam().breakthrough == 0 ? Skill2 : Skill4);
    body.NeverDie = false;
    Kill(body);
    // Auto play was forced off at the start. Now the partner has to win alone.
    Battle().AutoButtonController()->AutoButtonClick();
    EXPECT_EQ(PlayToTheEnd(), ResultType::Victory) << Situation();
    EXPECT_TRUE(hero.IsDead());
}

TEST_P(EveryHeroTest, FightsItsMirrorInPvp) {
    const std::string& tid = GetParam().tid;
    // The server takes no result from a team with heroes that the player lacks.
    Edit([&](server::Player& player) {
        for (const std::string& member : {tid, Partner()})
            if (!player.Owns(member)) player.AddHero(member);
    });
    ASSERT_TRUE(Await(Session().RequestGetPvpList(0)));
    PvpInfo& arena = State().PvpInfo;
    arena.RevengeIndex = -1;
    ASSERT_TRUE(Await(Session().RequestPvpGetBattleData(arena.BattleData->GetPublicKey(0), false)));
    // Replaces the teams that were loaded, so this must come after the battle data has arrived.
    // Both sides get the same two heroes and two empty places.
    for (const auto& team : {arena.MyTeam, arena.EnemyTeam})
        team->SetTeam({{0, Record(tid)}, {1, Record(Partner())}, {2, nullptr}, {3, nullptr}}, nullptr,
                      {tid, Partner(), "", "", ""}, {0, 2, -1, -1, -1}, 0);
    ASSERT_TRUE(Await(Session().RequesetPvpEnter()));
    SceneManager::Instance()->ChangeSceneState(SceneState::PvPScene);
    ASSERT_TRUE(WaitFor([] { return GameManager::Instance()->CombatControllerPvp(); }));
    Frames(2);

    CombatControllerPvP& battle = *GameManager::Instance()->CombatControllerPvp();
    AIModule& hero = *battle.GetAllPlayers(false).front();
    ASSERT_EQ(hero.Breakthrough, GetParam().breakthrough);
    // Waits until the hero acts by itself, which shows that the match is running.
    ASSERT_TRUE(WaitFor([&] { return hero.IsSkillPlay(); }, 30));
    for (AIModule* unit : battle.GetAllPlayers(true)) unit->NeverDie = true;
    hero.NeverDie = true;
    for (const CharacterState slot : {Skill2, Skill3, Skill4}) {
        Begin(hero, slot);
        hero.SkillButtonInputUp(slot);
        // The result is left unchecked: the hero fights on its own too, and the wait only gives
        // the skill up to 3 seconds to give way.
        WaitFor([&] { return hero.CurrentActiveSkill() != slot; }, 3);
        Pass(0.5f);
    }
    for (AIModule* unit : battle.GetAllPlayers(true)) unit->NeverDie = false;
    Begin(hero, Skill3);
    hero.NeverDie = false;
    Kill(hero);
    // A tenth of the hit points makes the rest of the match short enough for the limit below.
    for (AIModule* unit : battle.PlayerArray()) unit->SetCurrentHitPoint(unit->CurrentHitPoint() / 10);
    EXPECT_TRUE(WaitFor([&] { return battle.IsEndPvp(); }, 140));
    EXPECT_TRUE(WaitFor([&] { return arena.UserDefenceConfig != nullptr; }, 30)) << "the result was refused";
    Settle();
}

// While the time stands still for all others.
class StoppedTimeTest : public HeroTest, public testing::WithParamInterface<HeroCase> {};

TEST_P(StoppedTimeTest, EverySkillStrikes) {
    if (!TableManager::Instance()->Character_PC_Table().TryGetData(GetParam().tid))
        GTEST_SKIP() << "only a part of another hero";
    // Has to be set before Played creates the hero.
    battle->TestAwaken = GetParam().breakthrough;
    AIUnit& hero = Played(GetParam().tid);
    hero.IsSKillRotation = false;
    CountedTarget({0, 0, 1.5f});
    // Filled in the first round, at normal speed, and the measure for the second, in which the
    // others run at a twentieth.
    std::map<CharacterState, int> usual;
    for (const float others : {1.0f, 0.05f}) {
        battle->TimeScaleManual(others, 1, others);
        for (const CharacterState slot : {Skill1, Skill2, Skill3, Skill4}) {
            hero.SetPosition({0, 0, 0});
            hero.SetRotation({1, 0, 0, 0});
            MakeReady(hero, slot);
            hits = 0;
            Use(hero, slot, 0.05f);
            // Gives late hits time to arrive before they are compared, and keeps them out of the
            // next skill's count.
            Pass(4);
            // The first round compares the count with itself and so passes. In the second, 5 usual
            // hits ask for at least 2, a single one asks for 1, and none asks for nothing.
            if (others == 1) usual[slot] = hits;
            // Some strike by chance, or spend what earlier skills have gathered.
            EXPECT_GE(hits, std::max(usual[slot] / 2, std::min(usual[slot], 1))) << NameOf(slot);
        }
    }
}

// Gives names such as CH_noa_01_at_10. GoogleTest wants them unique and made of letters, digits
// and underscores.
const auto NameOfHeroCase = [](const auto& info) {
    return info.param.tid + "_at_" + std::to_string(info.param.breakthrough);
};
INSTANTIATE_TEST_SUITE_P(Heroes, EveryHeroTest, testing::ValuesIn(EveryHero()), NameOfHeroCase);
INSTANTIATE_TEST_SUITE_P(Heroes, StoppedTimeTest, testing::ValuesIn(EveryHero()), NameOfHeroCase);

}  // namespace
