/*
 * Checks how a catalogue turns the files of a folder into assets with keys, types and labels, and
 * how Assets loads them. The tests write files through ContentFolder, open the folder and then
 * load by key or label. What goes wrong isn't thrown: the load gives null or the problem is
 * logged, and the tests collect it from content.Problems() or TestLog. An expected problem has to
 * be taken out this way.
 */
#include "engine/content/AssetFile.h"
#include "engine/content/AssetRef.h"
#include "engine/object/Registration.h"
#include "support/ContentFolder.h"
#include "support/TestLog.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

ENUM(Paint, none = 0, red = 1)

struct Prize {
    std::string tid;
    int amount = 1;
    FIELDS(Prize, tid, amount)
};

// Reads itself in code, where PaintSettings leaves it to FIELDS. This way it can also fetch the
// raw bytes of a second file that lies beside its own.
struct PrizeTable final : Asset {
    std::vector<Prize> rows;
    std::string picture;
    void Read(AssetFile& file) override {
        file.Read("rows", rows);
        picture = file.ReadNeighbour(file.Key() + ".png");
    }
};

// Members that the file leaves out keep the values given here, which the first test checks with
// speed.
struct PaintSettings : Asset {
    float speed = 1.5f;
    Paint colour = Paint::none;
    std::optional<std::string> hint;
    OrderedMap<Paint, std::vector<int>> shades;
    FIELDS(PaintSettings, speed, colour, hint, shades)
};

class AssetsTest : public testing::Test {
protected:
    // The catalogue names types by text, so the classes must be registered before a test loads
    // one.
    static void SetUpTestSuite() {
        REGISTER_ASSET(PrizeTable);
        REGISTER_ASSET(PaintSettings);
    }
    // Writes the catalogue last and opens the folder at once, so the files a test wants to find in
    // it must be written before.
    void Open(const std::string& catalogue) {
        content.Write("catalogue.json", catalogue);
        EXPECT_TRUE(assets.OpenFolder(content.Path()));
    }

    // Stands before assets, so the folder and its world exist when Assets::Current() is called.
    ContentFolder content;
    Assets& assets = Assets::Current();
};

TEST_F(AssetsTest, FoldersAndEntriesGiveKeysTypesAndLabels) {
    // The comma after the last row is allowed, and so is the comment in the file further down.
    content.Write("tables/PrizeTable.json",
                  R"({ "rows": [ { "tid": "gold", "amount": 3 }, { "tid": "gem" }, ] })");
    content.Write("tables/PrizeTable.png", "pixels");
    content.Write("tables/settings/Deep/Paint.json",
                  R"({ "colour": "red", /* none at night */ "shades": { "red": [1, 2] } })");
    content.Write("other/odd name.json", R"({ "speed": 2 })");
    Open(R"({
        "labels": ["All"],
        "folders": {
            "tables": { "labels": ["Base"] },  // files without a type are named after it
            "tables/settings": { "type": "PaintSettings" }
        },
        "assets": { "Setting/Odd": { "file": "other/odd name.json", "type": "PaintSettings", "labels": ["Base"] } }
    })");
    // Single entries come before those of folders. A key is the path below the catalogue's folder
    // without the ending, hence Deep/Paint. That file follows the rule for tables/settings and not
    // the one for tables, so it lacks the label Base.
    EXPECT_THAT(assets.KeysOf("All"), ElementsAre("Setting/Odd", "PrizeTable", "Deep/Paint"));
    EXPECT_THAT(assets.KeysOf("Base"), ElementsAre("Setting/Odd", "PrizeTable"));

    const auto table = assets.Load<PrizeTable>("PrizeTable");
    ASSERT_TRUE(table);
    EXPECT_EQ(table->rows.at(0).amount, 3);
    EXPECT_EQ(table->rows.at(1).amount, 1);
    EXPECT_EQ(table->picture, "pixels");
    const auto paint = assets.Load<PaintSettings>("Deep/Paint");
    ASSERT_TRUE(paint);
    EXPECT_EQ(paint->colour, Paint::red);
    EXPECT_EQ(paint->speed, 1.5f);
    EXPECT_FALSE(paint->hint);
    EXPECT_THAT(*paint->shades.Find(Paint::red), ElementsAre(1, 2));
    // Asset is the base class, so one call loads both types that carry the label.
    EXPECT_EQ(assets.LoadLabel<Asset>("Base").size(), 2u);
    EXPECT_THAT(content.Problems(), IsEmpty());
}

TEST_F(AssetsTest, PatternsKnowFilesByTheirNameWhereverTheyStand) {
    for (const char* file : {"units/noa/Coat.json", "units/noa/rows.json"}) content.Write(file, "{}");
    // The star also matches across slashes. rows.json fits both patterns and follows the first,
    // which makes its whole path the key; Coat is known by its bare name.
    Open(R"({ "labels": ["All"], "patterns": { "*/rows.json": { "keyIsPath": true }, "units/*": {} } })");
    EXPECT_THAT(assets.KeysOf("All"), ElementsAre("Coat", "units/noa/rows"));
}

TEST_F(AssetsTest, ATextThatEndsInsideACommentIsReported) {
    // Each text stops where a reader of comments still expects more, so reading must end there and
    // report it.
    for (const char* text : {"/", "/* never closed", "/*\xff", "// \x01\n/"}) {
        content.Write("paint/A.json", text);
        Open(R"({ "folders": { "paint": { "type": "PaintSettings" } } })");
        EXPECT_FALSE(assets.Load<PaintSettings>("A")) << text;
        TestLog::ExpectError("can't be read");
        // A problem is reported once, so without this the next round would log nothing.
        Log::ForgetReported();
    }
}

TEST_F(AssetsTest, AKeyIsLoadedOnceUntilItIsReleased) {
    content.Write("paint/A.json", R"({ "speed": 2 })");
    Open(R"({ "folders": { "paint": { "type": "PaintSettings" } } })");
    const auto first = assets.Load<PaintSettings>("A");
    EXPECT_EQ(assets.Load<PaintSettings>("A"), first);
    content.Write("paint/A.json", R"({ "speed": 3 })");
    // Only the hold of Assets ends here. The file is read again on the next load, while first
    // still owns the old object with speed 2.
    assets.Release(first.get());
    EXPECT_EQ(assets.Load<PaintSettings>("A")->speed, 3);
    EXPECT_EQ(first->speed, 2);

    EXPECT_FALSE(assets.Load<PrizeTable>("A"));
    EXPECT_FALSE(assets.Load<PaintSettings>("B"));
    // Loading the missing key a second time adds no second report, so two problems are expected
    // below.
    EXPECT_FALSE(assets.Load<PaintSettings>("B"));
    EXPECT_THAT(content.Problems(), ElementsAre(HasSubstr("another kind"), HasSubstr("\"B\"")));
}

TEST_F(AssetsTest, CallbacksComeOnceBetweenFramesAlsoForWhatIsMissing) {
    content.Write("paint/A.json", "{}");
    Open(R"({ "folders": { "paint": { "type": "PaintSettings" } } })");
    std::vector<bool> found;
    for (const char* key : {"A", "B"})
        assets.Load<PaintSettings>(key, [&](const auto& asset) { found.push_back(asset != nullptr); });
    EXPECT_THAT(found, IsEmpty());
    // The callbacks come with a frame and not from within Load. The second frame shows that they
    // don't come twice.
    content.world.Frame(0.01f);
    content.world.Frame(0.01f);
    EXPECT_THAT(found, ElementsAre(true, false));
    TestLog::ExpectError("no asset");
}

TEST_F(AssetsTest, BuiltInResourcesOutliveDroppedFolders) {
    content.Write("builtin/Setting/Paint.json", "{}");
    content.Write("builtin/catalogue.json", R"({ "folders": { "Setting": { "type": "PaintSettings" } } })");
    Open("{}");
    // Takes away what Open has added; the built-in folder has a catalogue of its own and must
    // still answer.
    assets.DropFolders();
    EXPECT_TRUE(assets.LoadBuiltIn<PaintSettings>("Setting/Paint"));
}

TEST_F(AssetsTest, ATextMayBeginWithTheMarkOfUtf8) {
    content.Write("paint/A.json", "\xEF\xBB\xBF{ \"speed\": 2 }");
    Open(R"({ "folders": { "paint": { "type": "PaintSettings" } } })");
    EXPECT_EQ(assets.Load<PaintSettings>("A")->speed, 2);
}

TEST_F(AssetsTest, WrongContentIsReportedWithItsPlace) {
    struct Case {
        std::string text, problem;
    };
    // Each case gives the content and the place that the report must name: a path such as
    // rows[1].amount for values, which counts from 0, or a line for text that can't be parsed,
    // which counts from 1.
    for (const auto& [text, problem] : std::vector<Case>{
             {R"({ "rows": [ {}, { "amount": "many" } ] })", "rows[1].amount: expected a whole number"},
             {R"({ "rows": [ { "amount": 99999999999 } ] })", "rows[0].amount: the number is too large"},
             {R"({ "rows": [ { "amuont": 1 } ] })", "rows[0]: there is no field \"amuont\""},
             {R"({ "row": [] })", "there is no field \"row\""},
             {R"({ "rows": {} })", "rows: expected a list"},
             {"{\n\"rows\": [\n}", "line 3 can't be read"},
             {"[]", "expected named values"},
             {"{\n\"rows\": [ { \"tid\": \"caf\xe9\" } ]\n}",
              "line 2 can't be read: the file isn't in UTF-8"},
         }) {
        content.Write("tables/PrizeTable.json", text);
        Open(R"({ "folders": { "tables": {} } })");
        assets.Load<PrizeTable>("PrizeTable");
        // ElementsAre with one matcher also demands that nothing else is reported.
        EXPECT_THAT(content.Problems(), ElementsAre(HasSubstr("tables/PrizeTable.json: " + problem))) << text;
    }
}

}  // namespace
