#pragma once

#include "server/Call.h"

// What the routes for heroes and for their equipment share.
namespace server {

// The list of entries with exactly these as their "Item", for requests whose replies are read by position.
Reply EntriesOf(const Call& call, std::vector<JsonObject> items);
// Two entries: all else that has changed, then one record of a section, changed or not.
Reply CostsAndRecord(const Call& call, std::string_view section, const std::string& key);
// A section with nothing but this record.
JsonObject SectionWith(std::string_view section, const std::string& key, Json record);

// Takes the items of a field, which must have this use, and gives the experience that they are worth.
std::int64_t PayForExp(Call& call, std::string_view field, Consts::ITEM_USE_EFFECT use);

// A row that an option can have, with the steps by which it can be raised.
struct OptionChoice {
    struct Step {
        float share;  // of the row's range: from 1 to 5 %, 1 % more is 0.25
        int weight;
    };
    std::string tid;
    std::vector<Step> steps;

    template <class Row>
    explicit OptionChoice(const Row& row) : tid(row.tid) {
        const float range = row.opt_01_max - row.opt_01_min;
        steps = {{row.retune_01 / range, row.retune_01_rate},
                 {row.retune_02 / range, row.retune_02_rate},
                 {row.retune_03 / range, row.retune_03_rate}};
    }
};
// Gives `holder` one of the options under `key`, with any roll.
void RollOption(Call& call, Record holder, const std::string& key, const std::vector<OptionChoice>& choices);
// The same by the request's "mode", for one of the item that the Define row `costs` names for it: "all" rolls
// everything anew, "fix" keeps the row, and "fixup" only raises the roll.
void RerollOption(Call& call, Record holder, const std::string& key, const std::vector<OptionChoice>& choices,
                  std::string_view costs);

}  // namespace server
