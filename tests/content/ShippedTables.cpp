/*
 * Reads the JSON files below "content" twice over for the tests: as plain texts that are sorted by
 * column, and through the TableManager as the game has them. The texts are gathered once and
 * shared by the suites that derive from the fixture, while the world with the tables is made and
 * dropped for each suite. Fits and Stands then answer questions about the columns.
 */
#include "content/ShippedTables.h"

#include "app/Registration.h"
#include "engine/content/AssetFile.h"
#include "engine/content/Assets.h"
#include "engine/content/Files.h"
#include "engine/object/Object.h"
#include "engine/object/World.h"
#include "support/TestLog.h"
#include "tables/TableManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <memory>
#include <set>
#include <stdexcept>

namespace {

std::unique_ptr<World> worldOfTables;

// "Stage_Table" gives "Stage.", and so does any longer name that goes on after "_Table". A name
// without it is kept whole.
std::string SheetPrefix(std::string_view table) {
    return std::string(table.substr(0, table.find("_Table"))) + ".";
}

// Hands every text below a value to `found`, with its place and column.
void EachText(const boost::json::value& value, const std::string& place, const std::string& column,
              const auto& found) {
    if (const auto* text = value.if_string(); text && !text->empty())
        found(column, place, std::string(*text));
    // The elements of a list share its column; only the place tells them apart.
    if (const auto* list = value.if_array())
        for (std::size_t i = 0; i < list->size(); ++i)
            EachText((*list)[i], fmt::format("{}[{}]", place, i), column, found);
    // Only the sheet is kept of the column, so a member replaces the name before it: "b" within
    // "Stage.a" is "Stage.b".
    if (const auto* members = value.if_object())
        for (const auto& [name, member] : *members)
            EachText(member, place + "." + std::string(name),
                     column.substr(0, column.find('.') + 1) + std::string(name), found);
}

}  // namespace

// A file that can't be read ends all tests, or each name in it would be missed.
ShippedTables::Texts ShippedTables::ReadTexts() {
    Texts found;
    const auto keep = [&](const std::string& column, const std::string& place, std::string text) {
        found[column].push_back({place, std::move(text)});
    };
    for (const auto& one : std::filesystem::recursive_directory_iterator("content")) {
        const std::filesystem::path& path = one.path();
        if (path.extension() != ".json") continue;
        AssetFile file({}, path.string(), ReadWholeFile(path).value_or(""));
        if (!file.IsText()) {
            GTEST_FLAG_SET(fail_fast, true);
            throw std::runtime_error(TestLog::TakeErrors().back());
        }
        if (path.stem() == "catalogue") continue;
        // In these files each member is a table. In the others the file is the table, and its rows
        // stand in the member "rows".
        const bool hasManyTables = path.stem() == "rows" || path.parent_path().filename() == "texts";
        for (const auto& [name, value] : *file.Members()) {
            const std::string member = name;
            const std::string heading = '"' + member + "\":";
            if (hasManyTables)
                EXPECT_EQ(file.Bytes().find(heading), file.Bytes().rfind(heading))
                    << path.string() << " has " << member << " twice, and only the last one counts";
            const std::string column = SheetPrefix(hasManyTables ? member : path.stem().string());
            EachText(value, path.string() + ": " + member,
                     hasManyTables || member == "rows" ? column : column + member, keep);
        }
    }
    return found;
}

void ShippedTables::SetUpTestSuite() {
    // The texts outlive the suite, so the next one doesn't read the files again.
    if (texts.empty()) texts = ReadTexts();
    RegisterGame();
    worldOfTables = std::make_unique<World>();
    Assets::Current().OpenFolder("content");
    Object::Create("Tables").Add<TableManager>().InitializeDirect();
}

void ShippedTables::TearDownTestSuite() { worldOfTables.reset(); }

// Instance is dereferenced unchecked, so this is only for the time after SetUpTestSuite has added
// the manager.
const TableManager& ShippedTables::Tables() { return *TableManager::Instance(); }

bool ShippedTables::Fits(Column pattern, std::string_view column) {
    return pattern.ends_with('*') ? column.starts_with(pattern.substr(0, pattern.size() - 1))
                                  : column == pattern;
}

bool ShippedTables::Stands(const std::string& text, const std::vector<Column>& targets) {
    // The sets hold views into texts and the keys are the caller's views, so texts must not change
    // after the first call, and targets have to be literals or live as long.
    static std::map<Column, std::set<std::string_view>> known;
    return std::ranges::any_of(targets, [&](Column target) {
        auto& ids = known[target];
        if (ids.empty())
            for (const Text& id : texts[std::string(target)]) ids.insert(id.text);
        return ids.contains(text);
    });
}
