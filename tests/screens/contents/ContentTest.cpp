/*
 * Carries a player from the lobby into a content, through its battle and back out. Every step
 * polls the screen until it shows what is expected, and a failure to arrive is reported with the
 * server's message if there is one. A test calls OpenContent, taps its way into a battle, hands
 * over to WinsAndReturns and then uses Reaches to see where the player has come out.
 */
#include "screens/contents/ContentTest.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "engine/base/Random.h"
#include "ui/cells/ContentCell.h"
#include "ui/cells/ItemCell.h"
#include "ui/widgets/UICategory.h"

// Wins stage_main_01_01 to stage_main_01_05 in order. Greetings are skipped twice, because more of
// them can come up once the lobby has been reached.
void ContentTest::SetUp() {
    TapsTest::SetUp();
    for (int number = 1; number <= 5; ++number) WinWithTheTeam(fmt::format("stage_main_01_{:02}", number));
    ASSERT_TRUE(SkipGreetings());
    ASSERT_TRUE(GoToLobby());
    Rest();
    ASSERT_TRUE(SkipGreetings());
}

void ContentTest::OpenContent(int tab, int place, const std::string& screen) {
    Taps({"OnClickContent"});
    ASSERT_TRUE(Reaches("UIContent"));
    TapsBelow(
        Screen("UIContent").GetAllInChildren<UICategory>().at(static_cast<std::size_t>(tab))->GetObject(),
        {});
    TapsCell<ContentCell>(place);
    ASSERT_TRUE(Reaches(screen));
}

// Reads the tab from the record of the first cell in the list; -1 means that there is no cell or
// that it has no record. UIContent must exist.
int ContentTest::TabOfList() {
    const auto* cell = Screen("UIContent").GetInChildren<ContentCell>();
    return cell && cell->Record() ? cell->Record()->TabIndex : -1;
}

testing::AssertionResult ContentTest::Reaches(const std::string& screen) {
    // The comma lets Settle run before each look. A screen still behind UILoading doesn't count as
    // reached.
    if (!WaitFor([&] { return Settle(), InSight(screen) && !InSight("UILoading"); }))
        return testing::AssertionFailure() << screen << " doesn't come. " << ServerMessage().value_or("");
    Pass(2);
    return testing::AssertionSuccess();
}

void ContentTest::TapsBelow(Object& where, const std::string& part) {
    const auto parts = where.GetAllInChildren<RectTransform>(false);
    // An empty part matches the first rect, which is how OpenContent taps a tab without naming
    // anything in it.
    const auto found =
        std::ranges::find_if(parts, [&](const auto* one) { return part.empty() || one->Name() == part; });
    EXPECT_TRUE(found != parts.end() && EventSystem::Current()->Tap((*found)->GetObject()))
        << where.Name() << " " << part;
    Rest();
}

testing::AssertionResult ContentTest::WinsAndReturns(const std::string& stageTid, Monsters monsters) {
    if (!WaitFor([] { return GameManager::CurrentBattle() != nullptr; }))
        return testing::AssertionFailure() << "No battle begins. " << ServerMessage().value_or("");
    if (State().EnterStageTid != stageTid)
        return testing::AssertionFailure() << "This is " << State().EnterStageTid;

    // A fixed seed makes the battle draw the same random numbers on each run.
    Random::Seed(1);
    const auto isOver = [&] {
        // Repeated at each look, so that monsters who join later are weakened too.
        if (monsters == Monsters::Weakened) WeakenMonsters();
        return InSight("UIResult") || InSight("UIResultDefeat");
    };
    // Either result ends the wait, so a defeat fails at once and doesn't use up the whole limit.
    if (!WaitFor(isOver, 400) || !InSight("UIResult"))
        return testing::AssertionFailure() << "The battle isn't won.";
    const auto showsRewards = [] {
        Tap("nextObj");
        return Seen("rewardListObj") && Seen("rewardListObj")->GetInChildren<ItemCell>(false);
    };
    const auto closeNotices = [] {
        for (const char* notice : {"UIPopupAccountLvUp", "UIPopupSupplyLvUp"})
            if (InSight(notice)) Press(Screen(notice), "Close");
    };
    // Notices are closed before each tap, since one lying on top would keep the result from going
    // on.
    if (!WaitFor([&] { return closeNotices(), showsRewards(); }))
        return testing::AssertionFailure() << "No rewards are shown.";
    const auto hasLeft = [] {
        for (const char* button : {"okObj", "Leave"}) Tap(button);
        return GameManager::CurrentBattle() == nullptr;
    };
    return WaitFor(hasLeft) ? testing::AssertionSuccess()
                            : testing::AssertionFailure() << "The result can't be left.";
}
