#include "content/ShippedTables.h"

#include "app/Registration.h"
#include "engine/content/Assets.h"
#include "engine/object/Object.h"
#include "engine/object/World.h"
#include "tables/TableManager.h"

#include <fmt/format.h>
#include <boost/json.hpp>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <memory>
#include <set>

namespace {

std::unique_ptr<World> worldOfTables;

std::string SheetPrefix(std::string_view table) {
    return std::string(table.substr(0, table.find("_Table"))) + ".";
}

// Hands every text below a value to `found`, with its place and column.
void EachText(const boost::json::value& value, const std::string& place, const std::string& column,
              const auto& found) {
    if (const auto* text = value.if_string(); text && !text->empty())
        found(column, place, std::string(*text));
    if (const auto* list = value.if_array())
        for (std::size_t i = 0; i < list->size(); ++i)
            EachText((*list)[i], fmt::format("{}[{}]", place, i), column, found);
    if (const auto* members = value.if_object())
        for (const auto& [name, member] : *members)
            EachText(member, place + (place.ends_with(' ') ? "" : ".") + std::string(name),
                     name == "rows" ? column : column.substr(0, column.find('.') + 1) + std::string(name),
                     found);
}

boost::json::value ReadTables(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    boost::json::parse_options options;
    options.allow_comments = options.allow_trailing_commas = true;
    return boost::json::parse(std::string(std::istreambuf_iterator<char>(file), {}), {}, options);
}

}  // namespace

void ShippedTables::SetUpTestSuite() {
    const auto keep = [](const std::string& column, const std::string& place, std::string text) {
        texts[column].push_back({place, std::move(text)});
    };
    if (texts.empty())
        for (const auto& file : std::filesystem::recursive_directory_iterator("content"))
            if (file.path().extension() == ".json" && file.path().stem() != "catalogue") {
                const std::string sheet = file.path().stem().string();
                const std::string place = file.path().string() + ": ";
                const auto whole = ReadTables(file.path());
                if (sheet != "rows" && file.path().parent_path().filename() != "texts")
                    EachText(whole, place, SheetPrefix(sheet), keep);
                else
                    for (const auto& [table, rows] : whole.as_object())
                        EachText(rows, place + std::string(table), SheetPrefix(table), keep);
            }
    RegisterGame();
    worldOfTables = std::make_unique<World>();
    Assets::Current().OpenFolder("content");
    Object::Create("Tables").Add<TableManager>().InitializeDirect();
}

void ShippedTables::TearDownTestSuite() { worldOfTables.reset(); }

const TableManager& ShippedTables::Tables() { return *TableManager::Instance(); }

bool ShippedTables::Fits(Column pattern, std::string_view column) {
    return pattern.ends_with('*') ? column.starts_with(pattern.substr(0, pattern.size() - 1))
                                  : column == pattern;
}

bool ShippedTables::Stands(const std::string& text, const std::vector<Column>& targets) {
    static std::map<Column, std::set<std::string_view>> known;
    return std::ranges::any_of(targets, [&](Column target) {
        auto& ids = known[target];
        if (ids.empty())
            for (const Text& id : texts[std::string(target)]) ids.insert(id.text);
        return ids.contains(text);
    });
}
