/*
 * Plays the first chapter from the title to a restart by taps alone, then compares the saved state
 * with what was there before. TapsThrough finds buttons by name and TapsCell finds list cells by a
 * condition; both let time pass after a tap so that the next one meets a settled screen. OpenMap,
 * FormTeam and PlayChosenStage are built from them and have to run in that order, since each
 * begins on the screen where the one before ended. The digest is taken in the lobby both times, so
 * the two moments can be compared.
 */
#include "core/GameManager.h"
#include "engine/base/Random.h"
#include "engine/ui/EventSystem.h"
#include "screens/stage/maps/StageNodeCell.h"
#include "state/GameInfoManager.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "support/game/StateDigest.h"
#include "support/game/WholeGameTest.h"
#include "ui/UIManager.h"
#include "ui/cells/CharacterCell.h"
#include "ui/cells/ItemCell.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

// A new player from the title on, who only taps and presses keys, and whom nobody helps in his battles.
class FirstChapterTest : public WholeGameTest {
protected:
    static GameInfoManager& State() { return *GameInfoManager::Instance(); }
    static bool InSight(const std::string& screen) { return UIManager::Instance()->IsInSight(screen); }
    static Object& Screen(const std::string& name) {
        return UIManager::Instance()->GetUIByName(name)->GetObject();
    }

    // He reads and closes the notices that are in the way.
    static testing::AssertionResult TapsThrough(std::initializer_list<std::string_view> names) {
        for (const std::string_view name : names) {
            // The comma runs CloseNotices before each attempt, so a notice that pops up during the
            // wait can't block the button for good.
            if (!WaitFor([&] { return CloseNotices(), Tap(name); }))
                return testing::AssertionFailure() << name << " can't be tapped";
            Pass(0.6f);
        }
        return testing::AssertionSuccess();
    }

    template <class Cell>
    static bool TapsCell(const std::function<bool(const Cell&)>& isMeant, std::string_view part = {}) {
        for (Cell* cell : World::Current().FindComponents<Cell>()) {
            // The part is looked up before isMeant is asked, so each cell looked at needs a part
            // of that name, even one that isn't meant.
            Object& target = part.empty() ? cell->GetObject() : *cell->GetObject().Find(part);
            // A cell that is meant but can't be reached doesn't end the search; a later one may
            // still take the tap.
            if (!isMeant(*cell) || !EventSystem::Current()->Tap(target)) continue;
            Pass(0.6f);
            return true;
        }
        return false;
    }

    static bool TapsHero(const std::string& tid) {
        return TapsCell<CharacterCell>([&](const auto& card) { return card.Equals(tid); });
    }

    static testing::AssertionResult Wins() {
        // Either result ends the wait, so a defeat is reported at once instead of after the full
        // 600. The second check then tells the two apart.
        if (!WaitFor([] { return InSight("UIResult") || InSight("UIResultDefeat"); }, 600) ||
            !InSight("UIResult"))
            return testing::AssertionFailure() << State().EnterStageTid << " isn't won";
        Pass(1.5f);
        return testing::AssertionSuccess();
    }

    static void OpenMap() { ASSERT_TRUE(TapsThrough({"OnClickStage", "OnClickOpenStage", "Chapter_1"})); }

    static void FormTeam() {
        ASSERT_TRUE(TapsThrough({"OnClickShowUITeam", "Preset2", "Place2"}));
        ASSERT_TRUE(TapsHero("CH_dedoze_01"));
        ASSERT_TRUE(TapsThrough({"Place", "OnClickShowQuickPopup"}));
        ASSERT_TRUE(TapsHero("CH_shion_01") && TapsHero("CH_noa_01"));
        ASSERT_TRUE(TapsThrough({"Place", "Ready"}));
    }

    static void PlayChosenStage(const std::string& tid) {
        SCOPED_TRACE(tid);
        // Gold and experience are read before the battle, since the checks below compare the
        // result with them.
        const int gold = State().GetAmount("i_gold");
        const int exp = State().CharacterInfo.GetSarn("CH_noa_01")->CumulativeExp;
        ASSERT_TRUE(TapsThrough({"uiCombatButton"}));
        ASSERT_TRUE(Wins());
        ASSERT_EQ(State().EnterStageTid, tid);
        EXPECT_TRUE(World::Current().Find("uiStarRsult"));
        // The shown gain has to match the real one: from 100 to 160 in CumulativeExp it must read
        // "+60".
        EXPECT_EQ(TextOf(Screen("UIResult"), "expTMP"),
                  "+" + ToText(State().CharacterInfo.GetSarn("CH_noa_01")->CumulativeExp - exp));
        ASSERT_TRUE(TapsThrough({"nextObj"}));
        EXPECT_GE(Screen("UIResult").GetAllInChildren<ItemCell>(false).size(), 3);
        EXPECT_GT(State().GetAmount("i_gold"), gold);
        ASSERT_TRUE(TapsThrough({"okObj"}));
    }

private:
    static void CloseNotices() {
        // A notice that isn't in sight is skipped, so this can be called at every poll.
        for (const char* notice : {"UIPopupAccountLvUp", "UIUnlockPopup", "UIPopupSupplyLvUp"})
            if (InSight(notice)) Press(Screen(notice), "Close");
    }
};

TEST_F(FirstChapterTest, IsPlayedWithATeamFormedByHandAndIsAllThereAfterARestart) {
    Random::Seed(1);
    // A fatal failure inside a helper ends only that helper; the wrapper ends the test as well,
    // before later taps go astray.
    ASSERT_NO_FATAL_FAILURE(ReachTitle());
    ASSERT_NO_FATAL_FAILURE(EnterLobby());
    ASSERT_NO_FATAL_FAILURE(OpenMap());
    ASSERT_TRUE(
        TapsCell<StageNodeCell>([](const auto& node) { return node.DataIndex() == 0; }, "node/Medal"));
    ASSERT_NO_FATAL_FAILURE(FormTeam());
    // Each result leads back to the map, where the next stage is chosen already.
    for (int stage = 1; stage <= 5; ++stage)
        ASSERT_NO_FATAL_FAILURE(PlayChosenStage(fmt::format("stage_main_01_{:02}", stage)));
    ASSERT_TRUE(TapsThrough({"OnClickHome"}));
    EXPECT_TRUE(State().CheckOpend("lock_chapter_02"));
    const int stars = State().GetRewardStarCount(1);
    EXPECT_GE(stars, 10);
    const std::string before = StateDigest(State());

    Start();
    ASSERT_NO_FATAL_FAILURE(EnterLobby());
    EXPECT_EQ(StateDigest(State()), before);
    ASSERT_NO_FATAL_FAILURE(OpenMap());
    // The number stands between colour tags, so 12 stars are looked for as ">12<" and 112 wouldn't
    // pass for them.
    EXPECT_THAT(TextOf(Screen("UIStage"), "starsRewardTMP"), testing::HasSubstr(fmt::format(">{}<", stars)));
    ASSERT_TRUE(
        TapsCell<StageNodeCell>([](const auto& node) { return node.DataIndex() == 4; }, "node/Medal"));
    // CH_dedoze_01 was placed by hand at Place2 and keeps the second place; the two from the quick
    // popup stand around it, and the fourth place stays empty.
    EXPECT_THAT(State().OrganizationInfo.GetTeam()->GetTids(),
                ElementsAre("CH_shion_01", "CH_dedoze_01", "CH_noa_01", ""));
}

}  // namespace
