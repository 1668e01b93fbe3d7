/*
 * Runs the table manager against a temporary content folder and checks what it loads, connects and
 * reports. The fixture first writes an empty file for every game table; a test then overwrites,
 * adds or removes files, and Load opens the folder and initializes the manager. Changes to the
 * files therefore have to come before Load. Results are read from the manager, from the folder's
 * list of problems and from the flag set when the game is asked to quit.
 */
#include "tables/TableManager.h"

#include "app/Registration.h"
#include "engine/device/Device.h"
#include "support/ContentFolder.h"
#include "tables/battle/Skill_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/CharacterTableCombiner.h"
#include "tables/items/Item_Table.h"
#include "tables/screens/Sequence_Table.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class TableManagerTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }
    TableManagerTest() {
        Device::QuitAsked().Clear();
        // The handler captures this fixture, while QuitAsked is reached statically and outlives
        // it. The destructor clears it so that a later quit can't call into a destroyed object.
        Device::QuitAsked().Add([this] { hasQuit = true; });
// Expands once per entry of GAME_TABLES and names the file after the table, so a newly listed
// table gets its empty file without a change here.
#define WRITE_EMPTY_TABLE(context, Table) content.Write("tables/" #Table ".json", R"({ "rows": [] })");
        FOR_EACH(WRITE_EMPTY_TABLE, , GAME_TABLES)
#undef WRITE_EMPTY_TABLE
    }
    ~TableManagerTest() override { Device::QuitAsked().Clear(); }

    // The catalogue tells the asset system which labels and types the folders have, so it must be
    // written before OpenFolder, and the folder must be open before the manager initializes.
    const TableManager& Load() {
        content.Write("catalogue.json", R"({ "folders": {
            "tables": { "labels": ["BaseTable"] },
            "stories": { "type": "Sequence_Table", "labels": ["SequenceTable"] } },
            "patterns": { "*/rows.json": { "type": "TableRows", "labels": ["TableRows"], "keyIsPath": true } } })");
        Assets::Current().OpenFolder(content.Path());
        auto& tables = Object::Create("Tables").Add<TableManager>();
        tables.InitializeDirect();
        return tables;
    }

    ContentFolder content;
    bool hasQuit = false;
};

TEST_F(TableManagerTest, LoadsAllTablesAndConnectsThem) {
    content.Write("tables/Skill_Table.json", R"({ "rows": [ { "tid": "CH_a_01_skill_normal_01" } ] })");
    content.Write("tables/Skill_Hit_Table.json",
                  R"({ "rows": [ { "tid": "CH_a_01_skill_normal_01_hit_01" } ] })");
    content.Write("tables/Character_PC_Table.json", R"({ "rows": [ { "tid": "CH_a_01" } ] })");
    content.Write("stories/Sequence_Table_S01_00.json", R"({ "rows": [ { "group_id": "S01_00_P01" } ] })");
    content.Write("stories/Sequence_Table_S01_01.json", R"({ "rows": [] })");

    const TableManager& tables = Load();
    EXPECT_THAT(content.Problems(), IsEmpty());
    EXPECT_FALSE(hasQuit);
    EXPECT_EQ(TableManager::Instance(), &tables);
    // The hit row is tied to its skill through its tid, which is the skill's tid with "_hit_01"
    // added.
    EXPECT_EQ(tables.Skill_Table()["CH_a_01_skill_normal_01"]->HitDataCount(), 1);
    EXPECT_TRUE(tables.CharacterTableCombiner().GetData("CH_a_01"));
    ASSERT_TRUE(tables.Sequence_Table("Sequence_Table_S01_00"));
    EXPECT_TRUE(tables.Sequence_Table("Sequence_Table_S01_00")->SequenceGroupDatas().Contains("S01_00_P01"));
    EXPECT_FALSE(tables.Sequence_Table("Sequence_Table_S09_99"));
}

TEST_F(TableManagerTest, NamesMissingTablesAndEndsTheGame) {
    std::filesystem::remove(content.Path() + "/tables/Stage_Table.json");
    std::filesystem::remove(content.Path() + "/tables/Item_Table.json");
    const TableManager& tables = Load();
    // Both missing tables share one message.
    EXPECT_THAT(content.Problems(), ElementsAre(HasSubstr("Stage_Table, Item_Table")));
    EXPECT_TRUE(hasQuit);
    // The table without a file can still be asked and answers as an empty one.
    EXPECT_EQ(tables.Stage_Table()["any"], nullptr);
}

TEST_F(TableManagerTest, EndsTheGameOverOneMessageWhenMoreRowsCantBeRead) {
    content.Write("units/rows.json", "{ \"Item_Table\": [\n}");
    Load();
    EXPECT_THAT(content.Problems(),
                ElementsAre(HasSubstr("units/rows.json: line 2"), HasSubstr("has no units/rows")));
    EXPECT_TRUE(hasQuit && Device::HasFailed());
}

TEST_F(TableManagerTest, ReportsWrongContentWithFileRowAndColumn) {
    content.Write("tables/Item_Table.json",
                  R"({ "rows": [ { "tid": "i_gold" }, { "tid": "i_gem", "item_type": "shiny" } ] })");
    const TableManager& tables = Load();
    // Rows are counted from 0, so rows[1] is the gem. A bad column doesn't discard its row: both
    // rows are still in the table.
    EXPECT_THAT(content.Problems(), ElementsAre(HasSubstr("tables/Item_Table.json: rows[1].item_type")));
    EXPECT_EQ(tables.Item_Table().ArrayCount(), 2);
}

}  // namespace
