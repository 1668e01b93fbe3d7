#include "server/routes/GrowthRules.h"

#include "tables/items/Item_Table.h"

#include <algorithm>
#include <cmath>

namespace server {
namespace {

// A roll is kept in ten-thousandths, so that it is the same number on both sides of the wire. It is rounded
// up, as the value that the player sees is cut to one decimal: after a rise by 1 %, 1 % has to become 2 %.
void KeepOption(Record holder, const std::string& key, const std::string& tid, double roll) {
    holder.Set(key, JsonArray{tid, std::ceil(std::min(roll, 1.0) * 10000) / 10000});
}

}  // namespace

Reply EntriesOf(const Call& call, std::vector<JsonObject> items) {
    Reply reply = call.Entries();
    JsonArray& entries = reply.body.at("result").at(0).at("json").at("response").emplace_array();
    for (JsonObject& item : items) entries.push_back(JsonObject{{"Item", std::move(item)}});
    return reply;
}

JsonObject SectionWith(std::string_view section, const std::string& key, Json record) {
    return {{section, JsonObject{{"M", JsonObject{{key, std::move(record)}}}}}};
}

Reply CostsAndRecord(const Call& call, std::string_view section, const std::string& key) {
    JsonObject costs = call.Changes();
    costs.stable_erase(section);
    return EntriesOf(call,
                     {std::move(costs), SectionWith(section, key, call.player.Section(section)[key].Wire())});
}

std::int64_t PayForExp(Call& call, std::string_view field, Consts::ITEM_USE_EFFECT use) {
    std::int64_t exp = 0;
    for (const auto& [tid, count] : call.request.Items(field)) {
        const auto& item = RowOf(call.tables.Item_Table(), tid);
        Require(item.item_use_effect == use, "This item can't be used for that.");
        call.player.Pay(tid, count);
        exp += std::int64_t{count} * Parse<int>(item.item_use_effect_value).value_or(0);
    }
    return exp;
}

void RollOption(Call& call, Record holder, const std::string& key, const std::vector<OptionChoice>& choices) {
    Require(!choices.empty(), "There is no option for this.");
    const OptionChoice& choice = choices[call.dice.Between(0, static_cast<int>(choices.size()) - 1)];
    // From 1 to 5 % there are 41 values to be seen; without the factor, the last would need a roll of just 1.
    KeepOption(holder, key, choice.tid, call.dice.Fraction() * 1.025);
}

void RerollOption(Call& call, Record holder, const std::string& key, const std::vector<OptionChoice>& choices,
                  std::string_view costs) {
    const std::string mode = call.request.Text("mode");
    const Define_TableData& items = call.tables.Define(costs);
    Require(mode == "all" || mode == "fix" || mode == "fixup", "The request has no valid mode.");
    call.player.Pay(mode == "all"   ? items.opt_01_str
                    : mode == "fix" ? items.opt_02_str
                                    : items.opt_03_str,
                    1);
    if (mode == "all") return RollOption(call, holder, key, choices);

    const auto present = std::ranges::find(choices, ItemAt(holder.TextList(key), 0), &OptionChoice::tid);
    Require(present != choices.end(), "There is no option to keep.");
    if (mode == "fix") return RollOption(call, holder, key, {*present});

    const double roll = NumberIn(holder.Find(key)->at("L").at(1));
    Require(roll < 1, "This option is at its highest.");
    std::vector<const OptionChoice::Step*> steps;
    for (const auto& step : present->steps) steps.push_back(&step);
    const auto* step = call.dice.Pick(steps, &OptionChoice::Step::weight);
    Require(step, "This option can't be raised.");
    KeepOption(holder, key, present->tid, roll + step->share);
}

}  // namespace server
