#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavPath.h"
#include "screens/heroes/guide/UIPopupCharacterIntroduction.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "state/items/EquipInfo.h"
#include "state/progress/StageInfo.h"
#include "state/stats/RuntimeStat.h"
#include "support/game/StageTest.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/battle/Team_Table.h"
#include "ui/UIManager.h"

#include <algorithm>
#include <map>
#include <set>

namespace {

// The stages are dealt out to several tests, which can then run side by side.
constexpr int StageHands = 16;

class StagesTest : public StageTest {
protected:
    static std::vector<const Stage_TableData*> Stages(int hand, bool eachSceneOnce) {
        using enum Consts::CONTENTS_TYPE_ID;
        std::vector<const Stage_TableData*> stages;
        OrderedSet<std::string> scenes;
        for (int index = 0;
             const Stage_TableData& stage : TableManager::Instance()->Stage_Table().DataArray()) {
            if (stage.level_type == Consts::LEVEL_TYPE::story || stage.contents_type_id == pvp) continue;
            // These are played by hand and can't be lost: see PrologueTest.
            if (stage.stage_scene.starts_with("r_prologue_")) continue;
            if (!scenes.Add(stage.stage_scene) && eachSceneOnce) continue;
            if (index++ % StageHands == hand) stages.push_back(&stage);
        }
        return stages;
    }

    // Every so many of those that a player meets from his fourth day on.
    static std::vector<const Stage_TableData*> LateStages(int oneIn) {
        constexpr int latePower = 13'400;
        std::vector<const Stage_TableData*> stages;
        for (int index = 0;
             const Stage_TableData& stage : TableManager::Instance()->Stage_Table().DataArray())
            if (stage.need_team_power >= latePower && index++ % oneIn == 0) stages.push_back(&stage);
        return stages;
    }

    // As players are at that level, who renew their outfit a piece at a time.
    static void Dress(SarnInfo& hero) {
        constexpr int levelsOfATier = 13, slots = 6;
        constexpr int reinforcements[] = {3, 5, 8, 10};
        for (int slot = 0; slot < slots; ++slot) {
            const int tier = std::min((hero.Level + 2 * slot) / levelsOfATier - 1, 3);
            if (tier < 0) continue;
            const auto piece = std::make_shared<EquipInfo>();
            piece->Init(fmt::format("equip_0{}_aries_t{}", slot + 1, tier), reinforcements[tier]);
            hero.Equip(0, piece->ItemType, piece);
        }
    }

    static void UseTeamOfPower(int power) {
        int level = 1;
        do {
            UseTeam({"CH_noa_01", "CH_canna_01", "CH_shion_01"}, level, PlayType::Squad);
            for (const auto& hero : State().OrganizationInfo.GetTeam()->Heroes()) Dress(*hero);
        } while (State().OrganizationInfo.GetTeam()->GetCombatPower() < power && level++ < 100);
    }

    // The stage's own team, or one of the power that it asks for.
    static void UseRecommendedTeam(const Stage_TableData& stage) {
        std::vector<std::string> heroes;
        int level = 1;
        for (const auto& [slot, row] :
             TableManager::Instance()->Team_Table().GetGroupData(stage.stage_team_apply)) {
            heroes.push_back(row->chracter_pc_id);
            level = row->chracter_pc_lv;
        }
        heroes.empty() ? UseTeamOfPower(stage.need_team_power) : UseTeam(heroes, level, PlayType::Squad);
    }

    // One hero of the first level. Where a stage asks for less than six such, he has a fifth of his strength;
    // in the very first, whose monsters hardly defend themselves, a fortieth.
    static void UseWeakTeam(const Stage_TableData& stage) {
        UseTeam({"CH_noa_01"}, 1);
        const SarnTeamData& team = *State().OrganizationInfo.GetTeam();
        if (6 * team.GetCombatPower() < stage.need_team_power) return;
        const float share = stage.tid == "stage_main_01_01" ? 0.025f : 0.2f;
        RuntimeStat& stats = *team.SarnInfos.front()->RuntimeStat;
        for (AddtiveValue* stat : {&stats.Addtive_Hp, &stats.Addtive_Attack, &stats.Addtive_Defence})
            stat->AddMultiply("weak", share - 1);
    }

    // Without the server, which would ask for tickets and for the stages before.
    [[nodiscard]] static bool Begin(const Stage_TableData& stage, int seed = 1) {
        State().EnterStageTid = stage.tid;
        State().EnteredLobby = false;
        _firstFloor = stage.stage_id;
        // The end of a stage switches automatic play off, until its result screen closes.
        if (GameManager::CurrentBattle()) Script().StopAllRoutines();
        QNPlayerPrefs::SetInt(CombatControllerBase::AutoPreference, ToInt(AutoControllState::AllAuto));
        Random::Seed(seed);
        return Open(stage.stage_scene);
    }
    // A run on the endless road goes on after its floor, but the next run can begin there, too.
    static bool HasLeftFloor() { return Script().IsInfinity() && Script().InfinifyIndex() >= _firstFloor; }
    static bool IsOver() {
        // The introduction of the hero whom a stage is about waits for the player.
        if (auto* introduction = UIManager::Instance()->GetUI<UIPopupCharacterIntroduction>())
            introduction->Close(true);
        return Script().IsEnd || HasLeftFloor();
    }
    static bool IsWon() { return HasLeftFloor() || Script().Result() == ResultType::Victory; }
    static float LongestSeconds(const Stage_TableData& stage) {
        return stage.limit_time > 0 ? static_cast<float>(stage.limit_time) / 1000 + 5 : 300;
    }

    static void ExpectWayBackFromEachLeap() {
        NavMesh& mesh = *NavMesh::Current();
        const auto isWay = [&](glm::vec3 from, glm::vec3 to) {
            NavPath path;
            path.Stand(mesh.Graph(), from);
            path.Search(to);
            return path.IsWhole();
        };
        constexpr float around = 12, leap = 4;
        const glm::vec3 start = Hero(0).Position();
        for (float x = -around; x <= around; x += 2) {
            for (float z = -around; z <= around; z += 2) {
                const glm::vec3 place = mesh.Closest(start + glm::vec3(x, 0, z));
                if (!isWay(start, place)) continue;
                for (const glm::vec2 way : {glm::vec2(leap, 0), {-leap, 0}, {0, leap}, {0, -leap}})
                    EXPECT_TRUE(isWay(mesh.Closest(place + glm::vec3(way.x, 0, way.y)), place))
                        << "from " << place.x << " " << place.z << " by " << way.x << " " << way.y;
            }
        }
    }

    static inline int _firstFloor = 0;
};

class EveryStageTest : public StagesTest, public testing::WithParamInterface<int> {};

// Monsters fall as soon as they notice the team here, so that all that is tried is the way through each
// scene.
TEST_P(EveryStageTest, CanBePlayedToItsEnd) {
    for (const Stage_TableData* stage : Stages(GetParam(), true)) {
        SCOPED_TRACE(stage->tid);
        UseRecommendedTeam(*stage);
        ASSERT_TRUE(Begin(*stage));
        ExpectWayBackFromEachLeap();
        bool hadControls = false;
        const auto hurryUntilOver = [&] {
            for (AIModule* monster : LiveMonsters()) {
                if (!monster->MainTarget()) continue;
                hadControls |= Battle().CanUseController();
                Kill(*monster);
            }
            return IsOver();
        };
        EXPECT_TRUE(WaitFor(hurryUntilOver, 90) && IsWon()) << Situation();
        EXPECT_TRUE(hadControls) << "it can't be fought by hand";
    }
}

TEST_P(EveryStageTest, CanBeLost) {
    for (const Stage_TableData* stage : Stages(GetParam(), true)) {
        SCOPED_TRACE(stage->tid);
        UseTeam({"CH_noa_01"}, 1);
        ASSERT_TRUE(Begin(*stage));
        // Also those who join on the way.
        const auto weakenUntilOver = [] {
            for (AIModule* hero : Battle().PlayerArray()) {
                hero->Stats().Addtive_Attack.AddMultiply("weak", -0.99f);
                hero->SetCurrentHitPoint(std::min(hero->CurrentHitPoint(), 1.0f));
                hero->SetDPByRate(0);  // a whirlpool would hold a single monster for too long
            }
            return IsOver();
        };
        EXPECT_TRUE(WaitFor(weakenUntilOver, LongestSeconds(*stage))) << Situation();
        EXPECT_EQ(Script().Result(), ResultType::Defeat) << Situation();
    }
}

// The following play at real strength, which takes a while: tools/check-balance runs them.

// Now and then such a team is unlucky, but not twice.
TEST_P(EveryStageTest, DISABLED_IsWonByATeamOfTheRecommendedPower) {
    for (const Stage_TableData* stage : Stages(GetParam(), false)) {
        SCOPED_TRACE(stage->tid);
        const auto isWonWith = [&](int seed) {
            UseRecommendedTeam(*stage);
            return Begin(*stage, seed) && WaitFor(IsOver, LongestSeconds(*stage)) && IsWon();
        };
        EXPECT_TRUE(isWonWith(1) || isWonWith(2)) << Situation();
    }
}

TEST_P(EveryStageTest, DISABLED_IsLostByATeamThatIsFarTooWeak) {
    for (const Stage_TableData* stage : Stages(GetParam(), false)) {
        // The player can't bring a weak team to a stage that has its own.
        if (!stage->stage_team_apply.empty()) continue;
        SCOPED_TRACE(stage->tid);
        UseWeakTeam(*stage);
        ASSERT_TRUE(Begin(*stage));
        EXPECT_TRUE(WaitFor(IsOver, LongestSeconds(*stage)) && !IsWon()) << Situation();
    }
}

// What the game warns of has to be true: with three fifths of the power, a player mostly loses late stages.
TEST_F(StagesTest, DISABLED_LateOnesHoldWhoIsTooWeak) {
    std::vector<std::string> won, lost;
    for (const Stage_TableData* stage : LateStages(3)) {
        UseTeamOfPower(stage->need_team_power * 3 / 5);
        ASSERT_TRUE(Begin(*stage));
        const bool isWon = WaitFor(IsOver, LongestSeconds(*stage)) && IsWon();
        (isWon ? won : lost).push_back(stage->tid);
    }
    EXPECT_LT(2 * won.size(), lost.size()) << testing::PrintToString(won);
}

// On automatic play the player sees what his heroes can do: nearly everybody who fights for a while uses his
// ultimate.
TEST_F(StagesTest, DISABLED_HeroesDontSaveTheirUltimates) {
    constexpr float aWhile = 15;  // then another one takes his turn
    int fighters = 0, savers = 0;
    for (const Stage_TableData* stage : LateStages(6)) {
        SCOPED_TRACE(stage->tid);
        UseTeamOfPower(stage->need_team_power);
        ASSERT_TRUE(Begin(*stage));
        std::map<const AIModule*, float> secondsOnField;
        std::set<const AIModule*> users;
        const auto watchUntilOver = [&] {
            for (const AIModule* hero : Battle().PlayerArray()) {
                if (!hero->Active() || hero->IsDead()) continue;
                secondsOnField[hero] += TestFrameSeconds;
                if (hero->GetCharacterState() == CharacterState::Skill4) users.insert(hero);
            }
            return IsOver();
        };
        EXPECT_TRUE(WaitFor(watchUntilOver, LongestSeconds(*stage)));
        for (const auto& [hero, seconds] : secondsOnField) {
            if (seconds < aWhile) continue;
            ++fighters;
            savers += !users.contains(hero);
        }
    }
    EXPECT_GT(fighters, 10);
    EXPECT_LT(5 * savers, fighters);
}

// With the team that he is given, and no more levels than the stages themselves bring.
TEST_P(EveryStageTest, DISABLED_OfTheFirstChapterIsWonInOrderByANewPlayer) {
    Random::Seed(GetParam());
    OrganizationInfo& teams = State().OrganizationInfo;
    for (int number = 1; number <= 5; ++number) {
        const std::string tid = fmt::format("stage_main_01_{:02}", number);
        SCOPED_TRACE(tid);
        teams.SelectedTeam = teams.GetLastTeam(Consts::CONTENTS_TYPE_ID::stage_main);
        EXPECT_GE(teams.GetTeam()->GetCombatPower(),
                  TableManager::Instance()->Stage_Table().TryGetData(tid)->need_team_power);
        QNPlayerPrefs::SetInt(CombatControllerBase::AutoPreference, ToInt(AutoControllState::AllAuto));
        ASSERT_TRUE(Enter(tid));
        ASSERT_EQ(PlayToTheEnd(), ResultType::Victory) << Situation();
        ASSERT_TRUE(State().StageInfo.IsClear(tid));
    }
}

INSTANTIATE_TEST_SUITE_P(Shipped, EveryStageTest, testing::Range(0, StageHands));

}  // namespace
