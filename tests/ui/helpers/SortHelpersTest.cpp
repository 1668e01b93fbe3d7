/*
 * Sorts lists of heroes, lent helpers, slides and equipment and compares stages, then checks the
 * resulting order by ids. Each test fills the tables and the player's belongings first, because
 * the cells carry little more than an id and the sorting looks up levels, grades and wearers by
 * it. The input is given in mixed order, and values are chosen so that a group rule and the sort
 * value would disagree.
 */
#include "ui/helpers/SortHelpers.h"

#include "state/heroes/CharacterInfo.h"
#include "state/items/AllEquipInfo.h"
#include "support/game/HelpersTest.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Equipment_Table.h"
#include "ui/cells/CharacterCellData.h"
#include "ui/cells/CharacterSlideCellData.h"
#include "ui/cells/ItemCellData.h"

#include <gmock/gmock.h>

using Consts::CharacterSortType;
using testing::ElementsAre;

namespace {

class SortHelpersTest : public HelpersTest {
protected:
    // Returns the hero that was just added, so a test can still set flags on it. This works
    // because the player's list shares the same object.
    SarnInfo& Own(const char* tid, int level) {
        auto hero = std::make_shared<SarnInfo>();
        hero->Tid = tid;
        hero->Level = level;
        player.CharacterInfo.Add(hero);
        return *hero;
    }
    template <class Cell>
    static SharedList<Cell> Cells(std::initializer_list<Cell> cells) {
        SharedList<Cell> list;
        // The elements of an initializer list are const and end with the call, so each cell is
        // copied into an object of its own.
        for (const Cell& cell : cells) list.push_back(std::make_shared<Cell>(cell));
        return list;
    }
    template <class Cell>
    static std::vector<std::string> Tids(const SharedList<Cell>& cells) {
        std::vector<std::string> tids;
        for (const auto& cell : cells) tids.push_back(cell->Tid);
        return tids;
    }
};

TEST_F(SortHelpersTest, TheRosterIsSortedInGroups) {
    tables.Give<Character_PC_Table>({{{.tid = "a", .str = "나", .tier_grade = 2}},
                                     {{.tid = "b", .str = "가", .tier_grade = 3}},
                                     {{.tid = "c", .str = "다", .tier_grade = 4}},
                                     {{.tid = "x", .tier_grade = 4}},
                                     {{.tid = "y", .tier_grade = 3}}});
    // Heroes a and b share level 9, so that the level alone cannot decide between them.
    Own("a", 9);
    Own("b", 9);
    Own("c", 5);
    Own("favourite", 1).IsFavorites = true;
    // With level 99 this hero would lead a descending sort, yet the results below have it last:
    // being used up outweighs the level.
    Own("tired", 99).UsedTotal = true;
    Own("second", 1);
    Own("first", 1);
    // Eleven cells go in and ten come out, as the one with an empty Tid is dropped. x and y are in
    // the table but not owned, and "lent" is in neither.
    const auto cells = Cells<CharacterCellData>({{.Tid = "x"},
                                                 {.Tid = "a"},
                                                 {.Tid = "tired"},
                                                 {.Tid = "y"},
                                                 {.Tid = "b"},
                                                 {.Tid = ""},
                                                 {.Tid = "c"},
                                                 {.Tid = "second", .IncludePartyIndex = 1},
                                                 {.Tid = "first", .IncludePartyIndex = 0},
                                                 {.Tid = "favourite"},
                                                 {.Tid = "lent", .IsStoryChatacter = true}});
    const auto sorted = [&](CharacterSortType type, bool acs) {
        return Tids(ExtensionMethod::ToSort(cells, type, Consts::CONTENTS_TYPE_ID::total, acs, false));
    };
    // The groups are story heroes, the party by its index, favourites, other owned heroes, heroes
    // not owned and used up ones. The direction turns the order only inside the groups: c with
    // level 5 comes before the two with 9, of whom a has the lower grade, and y with grade 3
    // before x with 4.
    EXPECT_THAT(sorted(CharacterSortType::Level, true),
                ElementsAre("lent", "first", "second", "favourite", "c", "a", "b", "y", "x", "tired"));
    EXPECT_THAT(sorted(CharacterSortType::Level, false),
                ElementsAre("lent", "first", "second", "favourite", "b", "a", "c", "x", "y", "tired"));
    // By name the owned heroes follow the Korean alphabet: 가 for b, 나 for a, 다 for c.
    EXPECT_THAT(sorted(CharacterSortType::Alphabet, true),
                ElementsAre("lent", "first", "second", "favourite", "b", "a", "c", "x", "y", "tired"));
}

TEST_F(SortHelpersTest, HelpersGoByWhatTheirLendersHaveMadeOfThem) {
    tables.Give<Character_PC_Table>({{{.tid = "a", .tier_grade = 4}}, {{.tid = "b", .tier_grade = 2}}});
    // The player's own "a" has level 99, but the helper "weak" with the same id must count with
    // its lender's level of 1.
    Own("a", 99);
    // The slot serves as the label in the results, because several helpers share a hero id.
    const auto lent = [](const char* slot, const char* tid, int level, int power) {
        auto helper = std::make_shared<HelperData>();
        helper->PcTid = tid;
        helper->Level = level;
        helper->CombatPower = power;
        return CharacterCellData{
            .Tid = tid, .charUseType = CHARACTER_USE_TYPE::Helper, .helperSlot = slot, .helperData = helper};
    };
    auto cells = Cells<CharacterCellData>({lent("weak", "a", 1, 10), lent("used", "b", 60, 60),
                                           lent("strong", "b", 50, 40), lent("same", "a", 60, 60),
                                           lent("equipped", "b", 40, 50)});
    // Both have level and power 60, more than the others, and still go to the end, the used one
    // before the one that is the same.
    cells[1]->IsUsed = cells[3]->IsSame = true;
    cells[3]->IncludePartyIndex = 0;  // the player's own hero stands in the team
    const auto sorted = [&](CharacterSortType type) {
        std::vector<std::string> slots;
        for (const auto& cell : ExtensionMethod::ToSort(cells, type, {}, false, true))
            slots.push_back(cell->helperSlot);
        return slots;
    };
    using enum CharacterSortType;
    // By level the order is 50, 40, 1, by power 50, 40, 10. By grade "weak" leads, since hero a
    // has grade 4 and b only 2.
    EXPECT_THAT(sorted(Level), ElementsAre("strong", "equipped", "weak", "used", "same"));
    EXPECT_THAT(sorted(CombatPower), ElementsAre("equipped", "strong", "weak", "used", "same"));
    EXPECT_THAT(sorted(Grade), ElementsAre("weak", "strong", "equipped", "used", "same"));
}

TEST_F(SortHelpersTest, SlidesOfHeroesThatThePlayerDoesNotHaveGoByTheirGrade) {
    tables.Give<Character_PC_Table>({{{.tid = "a", .tier_grade = 2}}, {{.tid = "b", .tier_grade = 4}}});
    Own("c", 1);
    auto slides = Cells<CharacterSlideCellData>({{.Tid = "a"}, {.Tid = "b"}, {.Tid = "c"}});
    ExtensionMethod::ToSort(slides);
    // The owned c comes first although the table has no row for it. The others follow with the
    // higher grade ahead. Unlike the cells above, the slides are sorted in place.
    EXPECT_THAT(Tids(slides), ElementsAre("c", "b", "a"));
    // Heroes without any affection compare as larger than each other.
    ExtensionMethod::ToSort(slides, CharacterSortType::LikeAbility);
    EXPECT_EQ(slides.size(), 3);
}

TEST_F(SortHelpersTest, WornEquipmentComesFirst) {
    std::vector<Equipment_TableData> rows;
    for (const auto& [tid, grade] : {std::pair{"t1", 1}, {"t2", 2}, {"t3", 3}, {"t4", 4}})
        rows.push_back({.tid = tid, .equip_grade = static_cast<Consts::EQUIP_GRADE>(grade)});
    tables.Give<Equipment_Table>(std::move(rows));
    const auto hold = [&](const char* uid, const char* tid, const char* wearer) {
        auto piece = std::make_shared<EquipInfo>();
        piece->Init(uid, tid, 0, 0, 0, "", {}, 0);
        piece->EquipCharacter = wearer;
        player.AllEquipInfos.EquipInfos.Set(uid, piece);
    };
    hold("hers", "t1", "noa");
    hold("his", "t3", "shion");
    hold("free", "t2", "");
    SharedList<ItemCellData> cells;
    // The same word serves as Uid and Tid. "t4" is no owned piece but has a table row, so it stays
    // in the list with grade 4, while "gone" is found in neither and drops out.
    for (const char* uid : {"free", "t4", "gone", "his", "hers"}) {
        cells.push_back(std::make_shared<ItemCellData>());
        cells.back()->Uid = cells.back()->Tid = uid;
    }
    const auto sorted = [&](bool isAsc) {
        return Tids(ExtensionMethod::ToEquipmentSort(cells, isAsc,
                                                     Consts::INVENTORY_FILTER_SORT_OPTION::Grade, "noa"));
    };
    // Worn pieces lead in both directions. Among them the wearer asked for counts before the
    // grade: descending, noa's piece of grade 1 precedes shion's of grade 3, and ascending turns
    // that round. The rest go by grade, 4 and 2.
    EXPECT_THAT(sorted(false), ElementsAre("hers", "his", "t4", "free"));
    EXPECT_THAT(sorted(true), ElementsAre("his", "hers", "free", "t4"));
}

TEST_F(SortHelpersTest, StagesGoByDifficultyFirst) {
    using Consts::LEVEL_DIFFICULTY;
    tables.Give<Stage_Table>(
        {{.tid = "1-2", .theme_id = 1, .stage_id = 2},
         {.tid = "2-1", .theme_id = 2, .stage_id = 1},
         {.tid = "hard", .theme_id = 1, .stage_id = 1, .level_difficulty = LEVEL_DIFFICULTY::hard}});
    // Theme 1 comes before theme 2 although its stage number is higher. The hard stage has the
    // lowest theme and stage and still comes last, so difficulty is compared first. An unknown
    // stage compares as equal.
    EXPECT_LT(Utils::CompareStage("1-2", "2-1"), 0);
    EXPECT_GT(Utils::CompareStage("hard", "2-1"), 0);
    EXPECT_EQ(Utils::CompareStage("hard", "unknown"), 0);
}

}  // namespace
