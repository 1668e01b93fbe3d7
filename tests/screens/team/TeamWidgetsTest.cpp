/*
 * Tests the small parts of the team pages one at a time: the sort menu, a list button, the grade
 * filter and the stat lines. Each is instantiated or built from JSON, driven by presses or direct
 * calls, and judged by its texts or its data.
 */
#include "engine/content/Assets.h"
#include "engine/ui/Canvas.h"
#include "screens/team/UICharacterList.h"
#include "screens/team/UICharacterSort.h"
#include "state/heroes/CharacterInfo.h"
#include "support/Built.h"
#include "support/game/TapsTest.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/panels/StatText.h"

namespace {

class TeamWidgetsTest : public TapsTest {
protected:
    // Hangs the new object below the UI canvas. T must sit on the object itself, since the result
    // of Get is dereferenced unchecked.
    template <class T>
    static T& Place(const std::string& key) {
        Object& canvas = UIManager::Instance()->GetCanvas(Consts::UICanvasType::UI)->GetObject();
        return *Assets::Current().Instantiate(key, &canvas)->Get<T>();
    }
};

TEST_F(TeamWidgetsTest, TheChosenKeyChangesPlacesWithTheFirst) {
    auto& sort = Place<UICharacterSort>("team/ShortSort");
    sort.Init();
    Press(sort.GetObject(), "Current");
    Press(sort.GetObject(), "Third");
    EXPECT_EQ(sort.SortType(), Consts::MainSortType::Level);
    EXPECT_EQ(TextOf(sort.GetObject(), "Caption"), "Level");
    // The list is opened again to see that Grade now stands in the third place, which Level has
    // left.
    Press(sort.GetObject(), "Current");
    EXPECT_EQ(TextOf(*sort.GetObject().Find("sortListObj/Third"), "Caption"), "Grade");
}

TEST_F(TeamWidgetsTest, AButtonSortsItsListByItsKey) {
    Object& page = Built(R"({ "children": [{ "from": "UICharacterList", "name": "List" },
        { "from": "team/ListButton", "name": "ByPower", "components": { "UICharacterListButton": { "parent": "List" } } }] })");
    auto& list = *page.GetInChildren<UICharacterList>();
    list.SetCellData(CharacterListContent::NONE);
    // With std::greater this means strongest first; equal powers still count as sorted.
    const auto isByPower = [&] {
        return std::ranges::is_sorted(list.Shown(), std::greater(), [](const auto& card) {
            return State().CharacterInfo.GetSarn(card->Tid)->GetCombatPower();
        });
    };
    // Without this, a list that happened to start in order would let the button pass without doing
    // anything.
    ASSERT_FALSE(isByPower());
    Press(page, "ByPower");
    EXPECT_TRUE(isByPower());
}

TEST_F(TeamWidgetsTest, AGradeIsChosenByOneTapAndDroppedByTheNext) {
    auto& filter = Place<UICharacterFilter>("team/GradeFilter");
    // SR is tapped twice and ends up off, SSR once and stays on. Key 1 below is SR and key 2 is
    // SSR.
    for (const char* button : {"OnClickOpenFilter", "SR", "SSR", "SR", "OnClickApply"})
        Press(filter.GetObject(), button);
    const auto& grades = filter.FilterDict[Consts::CharacterFilter::Grade];
    EXPECT_FALSE(grades.Get(1));
    EXPECT_TRUE(grades.Get(2));
}

TEST_F(TeamWidgetsTest, AStatShowsWhatTheNextBreakthroughMakesOfIt) {
    const SarnInfo& noa = *State().CharacterInfo.GetSarn("CH_noa_01");
    const float attack = noa.Row()->GetStat(Consts::STAT_APPLY::attack);
    auto& preview = Place<StatText>("parts/StatPreview");
    preview.UpdateLimitStat(noa);
    EXPECT_GT(std::stof(TextOf(preview.GetObject(), "nextCustomStatTMP")),
              std::stof(TextOf(preview.GetObject(), "Value")));

    auto& line = Place<StatText>("parts/StatLine");
    line.UpdateAwakenStat(noa.Tid, 0, true);
    // Step 0 is expected to add 3% to the base attack, rounded to a whole number: 100 would show
    // as 103.
    EXPECT_EQ(TextOf(line.GetObject(), "bonusStatPowerTMP"), ToText(std::nearbyint(attack * 1.03f)));
}

}  // namespace
