/*
 * Measures how long the client needs to parse a long-time player's login replies and build its
 * state from them. A Veteran holds the amounts, from which VeteranTables makes the design rows and
 * Replies the JSON texts; both name things through TidOf, so that each tid in a reply has its row.
 * Tables and texts are made once, and each round applies the four texts to a new GameInfoManager.
 * An untimed check then compares the amounts that arrived with those of the Veteran.
 */
#include "app/Registration.h"
#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "net/Replies.h"
#include "server/Record.h"
#include "state/RedDotManager.h"
#include "state/helpers/RewardHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/progress/StageInfo.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"

#include <benchmark/benchmark.h>

namespace {

// Used for the kinds of equipment as well as for the pieces a hero wears, which keeps the two in
// step.
constexpr int HeroSlots = 6;

// What somebody has who has played for years.
struct Veteran {
    // With 10 there are 20,000 pieces, 200,000 items and 10,000 stages, but still 40 heroes.
    explicit Veteran(int times) : pieces(2'000 * times), items(20'000 * times), stages(1'000 * times) {}

    int heroes = 40;
    int pieces, items, stages;
};

std::string TidOf(const char* kind, int number) { return fmt::format("{}_{}", kind, number); }

// A row for everything that he has.
class VeteranTables final : public TableManager {
public:
    // The tables are connected last, when all four have been stored.
    void Fill(const Veteran& veteran) {
        RegisterInstance();
        Fill<::Character_PC_Table>("hero", veteran.heroes, [](auto& row, int) { row.hp = row.attack = 100; });
        // Counts upward from equip_01, so the types of the six slots have to follow one another in
        // the enum.
        Fill<::Equipment_Table>("equip", HeroSlots, [](auto& row, int slot) {
            row.item_type = Consts::ITEM_TYPE{ToInt(Consts::ITEM_TYPE::equip_01) + slot};
        });
        Fill<::Item_Table>("item", veteran.items,
                           [](auto& row, int) { row.item_type = Consts::ITEM_TYPE::stuff; });
        // Themes of 25 stages, both counted from 1: number 30 becomes stage 6 of theme 2.
        Fill<::Stage_Table>("stage", veteran.stages, [](auto& row, int number) {
            row.contents_type_id = Consts::CONTENTS_TYPE_ID::stage_main;
            row.theme_id = number / 25 + 1;
            row.stage_id = number % 25 + 1;
        });
        ConnectTables();
    }

private:
    // Sets the tid of each row and leaves the other columns to shape, which gets the row and its
    // number.
    template <class Table>
    void Fill(const char* kind, int count, auto shape) {
        std::vector<typename Table::RowType> rows;
        for (int number = 0; number < count; ++number) {
            rows.emplace_back().tid = TidOf(kind, number);
            shape(rows.back(), number);
        }
        auto table = std::make_shared<Table>();
        table->Load(std::move(rows));
        Store(table);
    }
};

// The four replies that grow with the years, as texts.
struct Replies {
    explicit Replies(const Veteran& veteran) {
        using server::JsonObject;
        JsonObject pieces, roster, stacks, clears;
        // The kinds take turns, so piece_8 is an equip_2.
        for (int i = 0; i < veteran.pieces; ++i)
            pieces[TidOf("piece", i)] = {
                {"T", TidOf("equip", i % HeroSlots)}, {"R", 0}, {"E", 0}, {"CE", 0}, {"L", 0}, {"B", ""},
                {"BO1", server::JsonArray()}};
        for (int i = 0; i < veteran.heroes; ++i) {
            server::JsonArray worn;
            // Hero 3 wears piece_18 to piece_23, one of each kind. Forty heroes need 240 pieces,
            // fewer than the 2,000 of the smallest Veteran.
            for (int slot = 0; slot < HeroSlots; ++slot)
                worn.emplace_back(TidOf("piece", i * HeroSlots + slot));
            roster[TidOf("hero", i)] = {{"L", 60}, {"E", 0}, {"CE", 0}, {"SE", 0}, {"EL0", worn}};
        }
        // Amounts start at 1, so no stack is empty.
        for (int i = 0; i < veteran.items; ++i) stacks[TidOf("item", i)] = i + 1;
        for (int i = 0; i < veteran.stages; ++i) clears[TidOf("stage", i)] = {1, 1, 1, 7};

        const auto reply = [](JsonObject section) {
            return WriteJson(JsonObject{{"result", server::Typed(section)}});
        };
        equipment = reply(pieces);
        heroes = reply(roster);
        inventory = reply({{"stack", stacks}});
        data = reply({{"stage", JsonObject{{"CS", clears}}}});
    }

    std::string equipment, heroes, inventory, data;
};

// The parsed reply lives only as long as this call, so read has to take over what it needs before
// it returns. Parsing is part of the measured time.
void Apply(const std::string& text, const std::function<void(JToken)>& read) {
    const auto reply = ParseJson(text);
    read(ResultOf(&*reply));
}

// Parsing and applying them, into a new state each time. The argument multiplies all but the heroes.
void ApplyVeteransLogin(benchmark::State& state) {
    World world;
    RegisterGame();
    REGISTER_COMPONENT(VeteranTables, TableManager);
    const Veteran veteran(static_cast<int>(state.range(0)));
    const Replies replies(veteran);
    // The tables come first, before the managers that are added to the same object after them.
    Object& managers = Object::Create("Managers");
    managers.Add<VeteranTables>().Fill(veteran);
    managers.Add<RedDotManager>().InitializeDirect();

    for (auto _ : state) {
        auto& player = managers.Add<GameInfoManager>();
        player.InitializeDirect();
        // The pieces are applied before the heroes, whose EL0 names them.
        Apply(replies.equipment, [&](JToken section) { player.AddEquipments(Utils::ToEquipInfos(section)); });
        Apply(replies.heroes,
              [&](JToken section) { player.CharacterInfo.UpdateCharacter(At(section, {"M"})); });
        Apply(replies.inventory, [&](JToken section) { player.SetUpItemInfo(section); });
        Apply(replies.data,
              [&](JToken section) { player.StageInfo.UpdateStage(At(section, {"M", "stage"})); });

        // The check and the removal of the player aren't timed. Without the check, a reply that
        // was read only in part would pass for a fast one.
        state.PauseTiming();
        if (player.CharacterInfo.OwnedSarnCount() != veteran.heroes ||
            std::ssize(player.AllEquipInfos.EquipInfos) != veteran.pieces ||
            std::ssize(player.GetAllItemList()) != veteran.items ||
            std::ssize(player.StageInfo.ClearStage) != veteran.stages)
            state.SkipWithError("not all of the state has arrived");
        // Makes room for the next round's manager, so that nothing piles up from one round to the
        // next.
        Object::DestroyNow(player);
        world.Frame(0);
        state.ResumeTiming();
    }
}
BENCHMARK(ApplyVeteransLogin)->Arg(1)->Arg(10)->Unit(benchmark::kMillisecond);

}  // namespace
