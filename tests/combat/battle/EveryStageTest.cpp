#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "state/stats/RuntimeStat.h"
#include "support/game/StageTest.h"
#include "tables/TableManager.h"
#include "tables/battle/Infinity_Road_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/battle/Team_Table.h"

#include <algorithm>

namespace {

// The stages are dealt out to several tests, which can then run side by side.
constexpr int StageHands = 16;

class EveryStageTest : public StageTest, public testing::WithParamInterface<int> {
protected:
    // Of the endless road only its first floor, from which the others are reached.
    static std::vector<const Stage_TableData*> Stages(int hand, bool eachSceneOnce) {
        using enum Consts::CONTENTS_TYPE_ID;
        std::vector<const Stage_TableData*> stages;
        OrderedSet<std::string> scenes;
        for (int index = 0;
             const Stage_TableData& stage : TableManager::Instance()->Stage_Table().DataArray()) {
            if (stage.level_type == Consts::LEVEL_TYPE::story || stage.contents_type_id == pvp) continue;
            // These are played by hand and can't be lost: see PrologueTest.
            if (stage.stage_scene.starts_with("r_prologue_")) continue;
            if (stage.contents_type_id == infinity && stage.stage_id > 1) continue;
            if (!scenes.Add(stage.stage_scene) && eachSceneOnce) continue;
            if (index++ % StageHands == hand) stages.push_back(&stage);
        }
        return stages;
    }

    // The stage's own team, or the first heroes at the level that gives them the power that it asks for.
    static void UseRecommendedTeam(const Stage_TableData& stage) {
        std::vector<std::string> heroes;
        int level = 1;
        for (const auto& [slot, row] :
             TableManager::Instance()->Team_Table().GetGroupData(stage.stage_team_apply)) {
            heroes.push_back(row->chracter_pc_id);
            level = row->chracter_pc_lv;
        }
        if (heroes.empty()) heroes = {"CH_noa_01", "CH_canna_01", "CH_shion_01"};
        // The endless road asks for none.
        if (stage.need_team_power == 0) level = std::max(level, 5 * stage.apply_level);
        do UseTeam(heroes, level++);
        while (State().OrganizationInfo.GetTeam()->GetCombatPower() < stage.need_team_power && level < 100);
    }

    // Without the server, which would ask for tickets and for the stages before.
    [[nodiscard]] static bool Begin(const Stage_TableData& stage) {
        State().EnterStageTid = stage.tid;
        State().EnteredLobby = false;
        // The end of a stage switches automatic play off, until its result screen closes.
        if (GameManager::CurrentBattle()) Script().StopAllRoutines();
        QNPlayerPrefs::SetInt(CombatControllerBase::AutoPreference, ToInt(AutoControllState::AllAuto));
        return Open(stage.stage_scene);
    }
    static bool IsOver() { return Script().IsEnd; }
    // A run on the endless road always closes as a defeat; getting to its last floor counts.
    static void ExpectVictory() {
        if (Script().IsInfinity())
            EXPECT_FALSE(TableManager::Instance()->Infinity_Road_Table()[Script().InfinifyIndex() + 1])
                << Situation();
        else
            EXPECT_EQ(Script().Result(), ResultType::Victory) << Situation();
    }
    static void Lose(const std::vector<const Stage_TableData*>& stages) {
        for (const Stage_TableData* stage : stages) {
            SCOPED_TRACE(stage->tid);
            UseTeam({"CH_noa_01"}, 1);
            ASSERT_TRUE(Begin(*stage));
            // Also those who join on the way.
            const auto weakenUntilOver = [] {
                for (AIModule* hero : Battle().PlayerArray()) {
                    hero->Stats().Addtive_Attack.AddMultiply("weak", -0.99f);
                    hero->SetCurrentHitPoint(std::min(hero->CurrentHitPoint(), 1.0f));
                }
                return IsOver();
            };
            EXPECT_TRUE(WaitFor(weakenUntilOver, LongestSeconds(*stage))) << Situation();
            EXPECT_EQ(Script().Result(), ResultType::Defeat) << Situation();
        }
    }
    static float LongestSeconds(const Stage_TableData& stage) {
        return stage.limit_time > 0 ? static_cast<float>(stage.limit_time) / 1000 + 5 : 300;
    }
};

// Monsters fall as soon as they notice the team here, so that all that is tried is the way through each
// scene.
TEST_P(EveryStageTest, CanBePlayedToItsEnd) {
    for (const Stage_TableData* stage : Stages(GetParam(), true)) {
        SCOPED_TRACE(stage->tid);
        UseRecommendedTeam(*stage);
        ASSERT_TRUE(Begin(*stage));
        const auto hurryUntilOver = [] {
            for (AIModule* monster : LiveMonsters())
                if (monster->MainTarget()) Kill(*monster);
            return IsOver();
        };
        EXPECT_TRUE(WaitFor(hurryUntilOver, 90)) << Situation();
        ExpectVictory();
    }
}

TEST_P(EveryStageTest, CanBeLost) { Lose(Stages(GetParam(), true)); }

// These two take minutes. Run them after a change to the strength of heroes, monsters or stages:
// test_combat --gtest_also_run_disabled_tests --gtest_filter='*EveryStage*'
TEST_P(EveryStageTest, DISABLED_IsWonByATeamOfTheRecommendedPower) {
    for (const Stage_TableData* stage : Stages(GetParam(), false)) {
        SCOPED_TRACE(stage->tid);
        UseRecommendedTeam(*stage);
        ASSERT_TRUE(Begin(*stage));
        EXPECT_TRUE(WaitFor(IsOver, LongestSeconds(*stage))) << Situation();
        // The endless road recommends no power: a team gets as far as it can.
        if (Script().IsInfinity())
            EXPECT_GT(Script().InfinifyIndex(), 0) << Situation();
        else
            ExpectVictory();
    }
}

TEST_P(EveryStageTest, DISABLED_IsLostByATeamThatIsFarTooWeak) { Lose(Stages(GetParam(), false)); }

INSTANTIATE_TEST_SUITE_P(Shipped, EveryStageTest, testing::Range(0, StageHands));

}  // namespace
