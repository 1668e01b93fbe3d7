/*
 * Fights arena battles against the test's server and asks it for the outcome. PrepareTeams has to
 * come first: it picks an opponent, fills the shared PvpInfo and enters; Load then brings up the
 * scene, and Outcome reads what the server has noted. Without PrepareTeams the arena runs in
 * editor mode with made-up teams and shows no result. Some tests let the fight run, others kill
 * chosen heroes, force a result or leave early, and the last, disabled by default, measures how
 * hard the first opponents are.
 */
#include "combat/battle/pvp/CombatControllerPvPLine.h"
#include "combat/battle/pvp/PvPController.h"
#include "combat/skills/SkillData.h"
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/content/Assets.h"
#include "engine/render/Camera.h"
#include "engine/ui/Slider.h"
#include "net/ServerCanvas.h"
#include "screens/team/UIBattleStat.h"
#include "server/Player.h"
#include "server/ServerTables.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/ranking/PvpInfo.h"
#include "state/stats/SkillInfo.h"
#include "support/game/StageTest.h"
#include "tables/PlainTables.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/screens/Define_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/widgets/ExTMPUI.h"

#include <glm/geometric.hpp>

namespace {

class PvpBattleTest : public StageTest {
protected:
    // Against the first opponent that the server offers, with his heroes as the server knows them.
    void PrepareTeams(int level) {
        Edit([](server::Player& player) {
            for (const char* tid : {"CH_noa_01", "CH_canna_01", "CH_shion_01"}) player.AddHero(tid);
        });
        ASSERT_TRUE(Await(Session().RequestGetPvpList(0)));
        PvpInfo& arena = State().PvpInfo;
        arena.RevengeIndex = -1;
        // Kept as a key and not as an index, since Outcome fetches the list again and looks up the
        // place there.
        opponent = arena.BattleData->GetPublicKey(0);
        ASSERT_TRUE(Await(Session().RequestPvpGetBattleData(opponent, false)));
        ASSERT_FALSE(arena.EnemyTeam->IsAllEmpty());
        const auto hero = [&](const char* tid) {
            return std::make_shared<SarnInfo>(tid, level, CHARACTER_USE_TYPE::None);
        };
        // The ids and positions run in parallel over four fighters and then the supporter; an
        // empty place is a null hero, an empty id and position -1. In PvPScene the player's side
        // therefore has CH_noa_01 at index 0, CH_canna_01 at 1 and the supporter CH_shion_01 at 2,
        // and the tests below rely on these indexes.
        arena.MyTeam->SetTeam({{0, hero("CH_noa_01")}, {1, hero("CH_canna_01")}, {2, nullptr}, {3, nullptr}},
                              hero("CH_shion_01"), {"CH_noa_01", "CH_canna_01", "", "", "CH_shion_01"},
                              {0, 2, -1, -1, 12}, 0);
        ASSERT_TRUE(Await(Session().RequesetPvpEnter()));
    }
    static void Load(SceneState scene = SceneState::PvPScene) {
        SceneManager::Instance()->ChangeSceneState(scene);
        ASSERT_TRUE(WaitFor([] { return GameManager::Instance()->CombatControllerPvp(); }));
        Frames(2);
    }
    static void WaitForTheFight() {
        // The clock counts whole steps down, so the first drop below the value read here, say from
        // 60 to 59, shows that it is running.
        const int limit = Arena().GetRemainTime();
        ASSERT_TRUE(WaitFor([&] { return Arena().GetRemainTime() < limit; }));
    }
    // What the server has noted about the opponent.
    int Outcome() {
        // A result may still be on its way, so it is let through before the list is requested.
        Settle();
        EXPECT_TRUE(Await(Session().RequestGetPvpList(0)));
        const PvpBattleData& list = *State().PvpInfo.BattleData;
        return list.GetState(list.GetIndex(opponent));
    }
    // Valid only once Load has seen the controller, and looked up on each call because every new
    // battle scene has its own.
    static CombatControllerPvP& Arena() { return *GameManager::Instance()->CombatControllerPvp(); }

    std::string opponent;
};

TEST_F(PvpBattleTest, AStrongTeamWinsAndTheServerIsTold) {
    ASSERT_NO_FATAL_FAILURE(PrepareTeams(60));
    ASSERT_NO_FATAL_FAILURE(Load());
    ASSERT_TRUE(WaitFor([] { return Arena().IsEndPvp(); }, 140));
    // Time left on the clock means that the enemies were beaten, not that the time limit decided.
    EXPECT_GT(Arena().GetRemainTime(), 0);
    EXPECT_EQ(Outcome(), PvpBattleData::Won);
    EXPECT_TRUE(UIManager::Instance()->GetUIByName("UIPvpResult"));
}

TEST_F(PvpBattleTest, AHeroHoldsOutLongerAndStrikesSofterThanInAStage) {
    const auto strength = [](AIModule& hero) {
        const SkillData& attack = *hero.GetSkillData(CharacterState::Skill1);
        // The pair copies both numbers, so those from the stage can still be compared after its
        // scene has given way to the arena.
        return std::pair(hero.MaxHitPoint(), attack.GetSkillHitTableData(0, 0)->skill_multiplier);
    };
    UseTeam({"CH_noa_01"}, 10);
    ASSERT_TRUE(Enter("stage_main_01_01"));
    const auto [hpInStage, damageInStage] = strength(Hero(0));
    ASSERT_NO_FATAL_FAILURE(PrepareTeams(10));
    ASSERT_NO_FATAL_FAILURE(Load());
    const auto [hp, damage] = strength(*Arena().GetAllPlayers(false)[0]);
    EXPECT_GT(hp, hpInStage);
    EXPECT_LT(damage, damageInStage);
}

TEST_F(PvpBattleTest, ARefusedResultLeadsHome) {
    ASSERT_NO_FATAL_FAILURE(PrepareTeams(60));
    ASSERT_NO_FATAL_FAILURE(Load());
    // Must be set before the result is forced, because that is what sends the report.
    peer->Refuse("pvp/result");
    Arena().ForceResult(true);
    ASSERT_TRUE(WaitFor([] { return ServerMessage().has_value(); }));
    ServerCanvas::Current()->OpenAlert()->OnClickOk();
    EXPECT_EQ(SceneManager::Current(), SceneState::LobbyScene);
}

TEST_F(PvpBattleTest, WhatAHeroMakesOfHisSkillsDoesNotHelpHisLikeOnTheOtherSide) {
    ASSERT_NO_FATAL_FAILURE(PrepareTeams(1));
    *State().PvpInfo.EnemyTeam = *State().PvpInfo.MyTeam;
    ASSERT_NO_FATAL_FAILURE(Load());
    // Both sides now have the same hero at index 0, so a cooldown kept per skill and not per hero
    // would change for the enemy too.
    const auto cooldown = [](bool isEnemy) -> SkillInfo& {
        return *Arena().GetAllPlayers(isEnemy)[0]->GetSkillData(CharacterState::Skill2)->GetSkillInfo();
    };
    const float before = cooldown(true).GetCoolTime();
    cooldown(false).AddCoolTimeAddtiveValue("test", 0.5f, true);
    EXPECT_LT(cooldown(false).GetCoolTime(), before);
    // An exact comparison is right here, as nothing at all may have touched the enemy's value.
    EXPECT_EQ(cooldown(true).GetCoolTime(), before);
}

TEST_F(PvpBattleTest, TheSkillsThatThePlayerHasRaisedAreRaisedHereToo) {
    ASSERT_NO_FATAL_FAILURE(PrepareTeams(1));
    // The level goes into the player's own state. The enemy's hero has the same id, so a lookup by
    // id alone would wrongly give her 5 as well.
    State().SetSkillReinforce("CH_noa_01_skill_activeA_01", 5);
    *State().PvpInfo.EnemyTeam = *State().PvpInfo.MyTeam;
    ASSERT_NO_FATAL_FAILURE(Load());
    const auto levelOfNoas = [](bool isEnemy) {
        return Arena()
            .GetAllPlayers(isEnemy)[0]
            ->GetSkillData(CharacterState::Skill2)
            ->GetSkillInfo()
            ->Reinforce();
    };
    EXPECT_EQ(levelOfNoas(false), 5);
    EXPECT_EQ(levelOfNoas(true), 0) << "she is another player's";
}

TEST_F(PvpBattleTest, TheStatisticsShareOneScaleAndHonourOnlyTheAttacker) {
    ASSERT_NO_FATAL_FAILURE(PrepareTeams(1));
    ASSERT_NO_FATAL_FAILURE(Load());
    const auto mine = Arena().GetAllPlayers(false);
    *mine[0]->BattleStat = BattleStat{.ReceiveDamage = 50000};
    *mine[1]->BattleStat = BattleStat{.AttackDamage = 1234.9f, .KillCount = 2};
    Assets::Current().Instantiate("UIBattleStat")->Get<UIBattleStat>()->Show(true, true);

    const auto rows = world.Find("pvpMyInfos")->GetAllInChildren<UIBattleStatInfo>(false);
    // Two fighters and the supporter; the empty places get no row.
    ASSERT_EQ(rows.size(), 3u);
    const Object& best = rows[1]->GetObject();
    // The fraction is cut off, not rounded: 1234.9 shows as 1234.
    EXPECT_EQ(TextOf(best, "Value"), "1234");
    EXPECT_EQ(TextOf(best, "killCount"), "처치 2");
    // The slider of the second hero reaches up to the damage that the first one received, so bars
    // can be compared across heroes and across kinds of damage.
    EXPECT_EQ(best.GetInChildren<Slider>()->Max(), 50000);
    // The first hero has by far the largest number, but it is damage received; the mark goes to
    // the one who dealt some.
    EXPECT_TRUE(world.Find("mvpObj")->IsBelow(best));
    EXPECT_EQ(TextOf(*world.Find("pvpEnemyInfos"), "Caption"), "(not to be seen)");
    EXPECT_TRUE(world.Find("myWinObj") && !world.Find("enemyWinObj"));
}

TEST_F(PvpBattleTest, TheSupporterComesForTheFirstWhoFallsAndFightsToTheEnd) {
    ASSERT_NO_FATAL_FAILURE(PrepareTeams(1));
    ASSERT_NO_FATAL_FAILURE(Load());
    WaitForTheFight();
    // GetAllPlayers also lists the supporter who is still waiting, while GetPlayers, used below,
    // gives those who are in the fight. The list is taken before anyone falls, so the indexes stay
    // put.
    const auto mine = Arena().GetAllPlayers(false);
    EXPECT_FALSE(mine[2]->Active());
    Kill(*mine[0]);
    EXPECT_THAT(Arena().GetPlayers(false), testing::ElementsAre(mine[1], mine[2]));
    EXPECT_LT(
        glm::distance(mine[2]->Position(), GameManager::Instance()->PvPController()->GetSupPosition(false)),
        0.1f);
    Kill(*mine[1]);
    // Both fighters are down, but the supporter still stands, so the battle must go on until she
    // falls as well.
    EXPECT_FALSE(Arena().IsEndPvp());
    Kill(*mine[2]);
    EXPECT_TRUE(Arena().IsEndPvp());
    EXPECT_EQ(Outcome(), PvpBattleData::Lost);
}

TEST_F(PvpBattleTest, AtTheTimeLimitTheSideWithMoreHeroesWins) {
    ASSERT_NO_FATAL_FAILURE(PrepareTeams(1));
    // Saved before Load, since the arena takes its speed from the settings; 0 is no valid choice
    // and has to end up as 1.
    QNPlayerPrefs::SetInt("pvpSpeed", 0, false, true);
    ASSERT_NO_FATAL_FAILURE(Load());
    EXPECT_EQ(Clock::TimeScale(), 1) << "a speed that doesn't exist";
    Arena().OnClickSpeed();
    Arena().OnClickSpeed();
    // From speed 1, two clicks lead to 3, and the choice is saved.
    EXPECT_EQ(QNPlayerPrefs::GetInt("pvpSpeed", 1, true), 3);
    WaitForTheFight();
    // The last enemy is looked up again on each pass because the first death can bring in a
    // supporter. With fighters a and b and a supporter, the death of a puts the supporter last, so
    // b falls too and only the supporter remains against the player's two.
    for (AIModule* enemy : Arena().GetPlayers(true))
        if (enemy != Arena().GetPlayers(true).back()) Kill(*enemy);
    // From here on nobody can die, so only the clock can end the battle.
    Arena().PvpAllNerverDie();
    ASSERT_TRUE(WaitFor([] { return Arena().IsEndPvp(); }, 50));
    EXPECT_EQ(Arena()._limitTMP->GetText(), "00:00");
    // The speed of 3 must not outlast the battle.
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(Outcome(), PvpBattleData::Won);
}

TEST_F(PvpBattleTest, TheHeroesArriveInFrontOfThePlayersEyesAtAnySpeed) {
    ASSERT_NO_FATAL_FAILURE(PrepareTeams(1));
    // The order of events is checked at both ends of the speed range, as a camera and heroes that
    // kept different time would drift apart at 3.
    for (const int speed : {1, 3}) {
        QNPlayerPrefs::SetInt("pvpSpeed", speed, false, true);
        ASSERT_NO_FATAL_FAILURE(Load());
        const Transform& camera = Arena().MainCamera()->GetTransform();
        ASSERT_TRUE(WaitFor([] { return !UIManager::Instance()->IsInSight("UIPvpLoading"); }));
        // When the loading screen goes, the camera has to be on its way still and no hero may be
        // there; by the time the first one appears, it must be within half a unit of its final
        // height of 15.
        EXPECT_LT(camera.Position().y, 14) << "it still rises";
        EXPECT_TRUE(std::ranges::none_of(Arena().PlayerArray(), &AIModule::Active));
        ASSERT_TRUE(WaitFor([] { return std::ranges::any_of(Arena().PlayerArray(), &AIModule::Active); }));
        EXPECT_NEAR(camera.Position().y, 15, 0.5f);
        // The battle is left and its traffic settled before the next round, so that Load does not
        // find the old controller and return at once.
        SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
        ASSERT_TRUE(WaitFor([] { return !GameManager::CurrentBattle(); }));
        Settle();
    }
}

TEST_F(PvpBattleTest, LeavingIsADefeatAndBadPositionsGetFreePoints) {
    ASSERT_NO_FATAL_FAILURE(PrepareTeams(1));
    // One entry for the whole team: the first enemy gets a point that does not exist and the
    // second gets none, so both need a free one.
    State().PvpInfo.EnemyTeam->Positions = {99};
    ASSERT_NO_FATAL_FAILURE(Load());
    const auto enemies = Arena().GetPlayers(true);
    ASSERT_GE(enemies.size(), 2u);
    // The enemies stand on the side of positive x, so a hero left at the origin would fail here.
    EXPECT_GT(enemies[0]->Position().x, 1);
    EXPECT_NE(enemies[0]->Position(), enemies[1]->Position());

    // Nobody has fallen and the time is not up; leaving alone has to count as a defeat.
    SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
    ASSERT_TRUE(WaitFor([] { return !GameManager::CurrentBattle(); }));
    EXPECT_EQ(Outcome(), PvpBattleData::Lost);
}

TEST_F(PvpBattleTest, ARefusedEntryLeadsBackToTheLobby) {
    ASSERT_NO_FATAL_FAILURE(PrepareTeams(1));
    ASSERT_NO_FATAL_FAILURE(Load());
    // Set once the arena is up, as if the server's refusal came late. The battle has to notice it
    // by itself, and nothing may be noted about the opponent.
    State().EnterStatus = EnterStatus::Failed;
    ASSERT_TRUE(WaitFor([] { return !GameManager::CurrentBattle(); }));
    EXPECT_EQ(SceneManager::Current(), SceneState::LobbyScene);
    EXPECT_EQ(Outcome(), PvpBattleData::NotFought);
}

TEST_F(PvpBattleTest, OnLinesThereAreNoSupportersAndKeysMoveTheCamera) {
    ASSERT_NO_FATAL_FAILURE(PrepareTeams(60));
    ASSERT_NO_FATAL_FAILURE(Load(SceneState::PvPLineScene));
    // The cast to a reference throws if the scene brought up another controller, which ends the
    // test at once.
    auto& lines = dynamic_cast<CombatControllerPvPLine&>(Arena());
    EXPECT_EQ(lines.GetAllPlayers(false).size(), 2u);
    EXPECT_EQ(lines.GetAiModule(1, false)->LineIndex, 1);
    PressKey(KeyCode::Alpha2);
    // The team has two heroes, so key 2 moves the camera to index 1, while key 5 stands for nobody
    // and must leave it there.
    PressKey(KeyCode::Alpha5);
    EXPECT_TRUE(lines.VirtualCamera()->Follow()->IsBelow(lines.GetAiModule(1, false)->GetObject()));
    ASSERT_TRUE(WaitFor([] { return Arena().IsEndPvp(); }, 140));
    EXPECT_EQ(Outcome(), PvpBattleData::Won);
}

TEST_F(PvpBattleTest, MadeUpTeamsFightWithoutAReport) {
    ASSERT_NO_FATAL_FAILURE(Load());
    EXPECT_TRUE(Arena().IsEditorMode());
    // The wider the gap, the smaller the share: 0.9 at 5, 0.67 at 12, and at 60 a hundredth is
    // still left.
    for (const auto [gap, share] : {std::pair{5, 0.9f}, std::pair{12, 0.67f}, std::pair{60, 0.01f}})
        EXPECT_NEAR(Arena().OverCompensation(gap), share, 0.0001f);
    ASSERT_TRUE(WaitFor([] { return Arena().IsEndPvp(); }, 140));
    Settle();
    EXPECT_FALSE(UIManager::Instance()->GetUIByName("UIPvpResult"));
}

TEST(PvpTierTest, TellsHowTheTierHasChanged) {
    // Tiers are compared as numbers: from 10 to 9 is Down, though as text "9" would come after
    // "10". A rise is FirstUp when rewarded and Up when not, no earlier tier gives FirstUp even
    // without a reward, and a tier that is no number counts as Equal.
    const struct {
        const char *before, *after;
        bool isRewarded;
        ChangeType change;
    } cases[] = {{"", "1", false, ChangeType::FirstUp}, {"3", "3", true, ChangeType::Equal},
                 {"10", "9", false, ChangeType::Down},  {"9", "10", true, ChangeType::FirstUp},
                 {"2", "3", false, ChangeType::Up},     {"2", "gold", true, ChangeType::Equal}};
    for (const auto& one : cases)
        EXPECT_EQ(CombatControllerPvP::TierChange(one.before, one.after, one.isRewarded), one.change)
            << one.before;
}

// Those whose scores are near his first one, each several times and at their real strength. He has the heroes
// that he was given, and no more levels than the first chapter brings; half of the time he lets the game
// choose among them.
TEST_F(PvpBattleTest, DISABLED_APlayerPastTheFirstChapterBeatsTwoOfThreeFirstOpponents) {
    // Scores from 920 to 1080 count, both ends included, and each such opponent is fought four
    // times.
    constexpr int firstScore = 1000, reach = 80, rounds = 4;
    for (int number = 1; number <= 5; ++number) WinWithTheTeam(fmt::format("stage_main_01_{:02}", number));
    Give({{"i_pvp_ticket", 100}});
    ASSERT_TRUE(Await(Session().RequestPvpGetOffenceConfig()));
    std::vector<std::string> strongest = State().CharacterInfo.GetCombatSort();
    strongest.resize(5);
    const std::vector teams{State().PvpInfo.GetOffenceTeam(), strongest};
    int fights = 0, wins = 0, duration = 0;
    std::string course;
    for (const auto& row : server::ServerTables().Account_Table().DataArray()) {
        if (std::abs(row.pvp_score - firstScore) > reach) continue;
        course += "\n" + row.tid + ":";
        for (int round = 0; round < rounds; ++round) {
            PvpOffenceData presets;
            // Rounds 0 and 2 use the offence team that came with the config, rounds 1 and 3 the
            // first five of the combat sorting.
            presets.Teams[0] = teams[round % 2];
            presets.Positions[0] = {0, 1, 2, 3, PvPTeam::SupporterPosition};
            // The three requests depend on their order: the team is stored, then the opponent is
            // fetched, then the battle is entered. A failure stops the ones after it.
            ASSERT_TRUE(Await(Session().RequestPvpSetOffenceConfig(presets)) &&
                        Await(Session().RequestPvpGetBattleData(row.tid, true)) &&
                        Await(Session().RequesetPvpEnter()));
            // Seeds 1 to 4 are the same for each opponent, so a run can be repeated and opponents
            // differ only by their teams.
            Random::Seed(round + 1);
            ASSERT_NO_FATAL_FAILURE(Load());
            ASSERT_TRUE(WaitFor([] { return Arena().IsEndPvp(); }, 140));
            const int limit = TableManager::Instance()->Define_Table().Get("qn_pvp_limit_time").opt_01_int;
            // The time used is the limit minus what is left: with a limit of 90 and 30 left, the
            // fight took 60.
            const int seconds = limit - Arena().GetRemainTime();
            Settle();
            // Read from the report that the client sent, where "1" stands for a win; Settle above
            // makes sure that it has gone out.
            const bool isWon = peer->Last("pvp/result").form.Get("resultType") == "1";
            course += fmt::format(" {} in {} s", isWon ? "won" : "lost", seconds);
            wins += isWon;
            duration += seconds;
            ++fights;
            SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
            ASSERT_TRUE(WaitFor([] { return !GameManager::CurrentBattle(); }));
        }
    }
    RecordProperty("wins", wins);
    // At least one account has to lie within reach, since both averages divide by the number of
    // fights.
    RecordProperty("seconds", duration / fights);
    // Shares from about 0.52 to 0.82 pass. With three opponents and so 12 fights, that means 7, 8
    // or 9 wins; 6 or 10 would fail and print the course of every fight.
    EXPECT_NEAR(static_cast<double>(wins) / fights, 2.0 / 3, 0.15) << course;
}

}  // namespace
