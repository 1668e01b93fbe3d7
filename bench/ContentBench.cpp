/*
 * Measures how long it takes to load many design tables from JSON files and to index their rows.
 * The files are written once to a temporary folder, together with a catalogue that gives them the
 * type BenchTable and the label by which they are loaded. Each round drops the opened folders,
 * opens the folder again and loads everything under that label. The folder is deleted at the end.
 */
#include "engine/content/AssetFile.h"
#include "engine/content/Assets.h"
#include "engine/object/Registration.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <filesystem>
#include <fstream>

namespace {

// A row with the mix of columns that design tables have.
struct BenchRow {
    std::string tid, name, description, icon, group_id;
    int level = 0, price = 0, order = 0, weight = 0, limit = 0, grade = 0;
    float rate = 0, speed = 0, range = 0;
    bool visible = false, sellable = false;
    std::vector<std::string> reward_tid;
    std::vector<int> reward_amount;
    std::vector<float> bonus;
    std::optional<std::string> next_tid;
    // These names are also the keys in the JSON that WriteTables produces, so a renamed field has
    // to change in both places.
    FIELDS(BenchRow, tid, name, description, icon, group_id, level, price, order, weight, limit, grade, rate,
           speed, range, visible, sellable, reward_tid, reward_amount, bonus, next_tid)
};

struct BenchTable final : Asset {
    std::vector<BenchRow> rows;
    // Keys and values point into rows, so rows mustn't grow or move once this is filled.
    std::unordered_map<std::string_view, const BenchRow*> byKey;
    void Read(AssetFile& file) override {
        file.Read("rows", rows);
        // For a tid that occurs twice, emplace keeps the first row.
        for (const BenchRow& row : rows) byKey.emplace(row.tid, &row);
    }
};

void WriteTables(const std::filesystem::path& folder, int tables, int rowsInAll) {
    std::filesystem::create_directories(folder / "tables");
    std::ofstream(folder / "catalogue.json")
        << R"({ "folders": { "tables": { "type": "BenchTable", "labels": ["All"] } } })";
    for (int table = 0; table < tables; ++table) {
        std::ofstream file(folder / "tables" / fmt::format("Table{}.json", table));
        file << "{ \"rows\": [\n";
        // Whole division: 100,000 rows over 120 tables give 833 in each, 99,960 in all. Row 12 of
        // table 0 gets group_1, price 600 and table_0_row_13 as its next.
        for (int row = 0; row < rowsInAll / tables; ++row)
            file
                << fmt::format(
                       R"({{ "tid": "table_{0}_row_{1}", "name": "str_table_{0}_{1}_name", "description": "str_table_{0}_{1}_text", "icon": "UI_icon_{1}", "group_id": "group_{2}", "level": {1}, "price": {3}, "order": {1}, "weight": 100, "limit": 5, "grade": 3, "rate": 0.35, "speed": 1.5, "range": 12.25, "visible": true, "sellable": false, "reward_tid": ["item_{1}", "item_gold"], "reward_amount": [1, {3}], "bonus": [0.1, 0.25], "next_tid": "table_{0}_row_{4}" }},)",
                       table, row, row / 10, row * 50, row + 1)
                << "\n";
        file << "] }\n";
    }
}

// 120 tables with 100,000 rows in all, read from their files and indexed by key.
void LoadTables(benchmark::State& state) {
    World world;
    REGISTER_ASSET(BenchTable);
    const auto folder = std::filesystem::temp_directory_path() / "table_bench";
    WriteTables(folder, 120, 100'000);
    for (auto _ : state) {
        Assets::Current().DropFolders();
        Assets::Current().OpenFolder(folder.string());
        benchmark::DoNotOptimize(Assets::Current().LoadLabel<BenchTable>("All"));
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(LoadTables)->Unit(benchmark::kMillisecond);

}  // namespace
