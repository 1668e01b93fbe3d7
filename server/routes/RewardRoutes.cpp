/*
 * Hands out what the player has earned or holds: rewards for stars and collections, the contents
 * of boxes, and supplies that pile up with time. The claims follow one pattern: check the player's
 * state, note the claim under a key, then grant the group of rewards. Boxes are paid for before
 * their contents are granted. Supplies live in the record "supplyinfo", which FillSupplies brings
 * up to the present before it is shown or emptied, so both supply handlers start there.
 */
#include "server/Routes.h"
#include "server/routes/Clan.h"
#include "tables/battle/Stage_Star_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Collection_Character_Table.h"
#include "tables/heroes/Collection_Mission_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Supplies_Table.h"

namespace server {
namespace {

using Consts::ITEM_USE_EFFECT;

// OpenBoxes rolls once for each random box, so this limit also bounds its loop.
constexpr int MostBoxesAtOnce = 1000;
constexpr const char* SupplyBox = "manjang";

// Counts the stars over all stages of the theme and compares them with what the chosen step asks.
// A star is a 1 in a stage's list, so the lists 1, 1, 0 and 1, 0, 0 make three. The content is
// that of the last stage read, which takes the stages of a theme to share one; it also serves as
// the key of the claim.
Reply ClaimStarReward(Call& call) {
    const auto& row = RowOf(call.tables.Stage_Star_Table(), call.request.Text("starTid"));
    const StarInfo* steps = call.tables.Stage_Star_Table().GetStarInfo(row.theme_id, row.level_difficulty);
    const int index = call.request.Int("index");
    int stars = 0;
    std::string content;
    for (const auto* stage : call.tables.Stage_Table().GetDatas(row.theme_id)) {
        content = NameOf(stage->contents_type_id);
        stars += static_cast<int>(
            std::ranges::count(call.player.Section("dungeonstar")[content].IntList(stage->tid), 1));
    }
    // The test of steps has to come first, because the others read through the pointer.
    Require(steps && !steps->GetReward(index).empty() && stars >= steps->GetStarCount(index) &&
                call.request.Text("rewardType") == content,
            "You don't have enough stars for this.");
    call.player.Claim(content, steps->GetReward(index));
    call.player.GrantGroup(steps->GetReward(index));
    return call.Rewarded();
}

Reply ClaimCollectionMissions(Call& call) {
    for (const std::string& tid : call.request.Read<Texts>("missionTids")) {
        const auto& mission = RowOf(call.tables.Collection_Mission_Table(), tid);
        // A mission asks for the hero's level, kept in "L"; every other condition type is measured
        // by "B".
        const bool asksLevel =
            mission.mission_clear_condition_type == Consts::MISSION_CLEAR_CONDITION_TYPE::level;
        Require(call.player.Hero(mission.char_tid).Int(asksLevel ? "L" : "B") >= mission.mission_clear_value,
                "This mission isn't done yet.");
        call.player.Claim("collection_mission", tid);
        call.player.GrantGroup(mission.mission_reward);
    }
    return call.Rewarded();
}

// Step 0 is owning the whole group, every further one a breakthrough of all its heroes.
Reply ClaimCollectionSteps(Call& call) {
    const std::string group = call.request.Text("collectionTid");
    const auto& members = call.tables.Collection_Character_Table().GetDataList(group);
    Require(!members.empty(), "This is not known here.");
    for (const int step : call.request.Read<std::vector<int>>("rewardIndexList")) {
        for (const auto* member : members)
            Require(step >= 0 && call.player.Hero(member->character_tid).Int("B") >= step,
                    "The heroes of this group haven't come so far yet.");
        // The key holds both group and step, so that each step of a group is claimed by itself.
        call.player.Claim("HC", fmt::format("{}_{}", group, step));
        // Groups of more than two heroes use the next higher number. Step 2 of a group of three
        // gives 3 + 1, so "qn_relation_reward_04"; step 0 of a pair gives "qn_relation_reward_01".
        const int number = (step == 0 ? 1 : 3) + (members.size() > 2 ? 1 : 0);
        call.player.GrantGroup(
            call.tables.Define(fmt::format("qn_relation_reward_{:02}", number)).opt_01_str);
    }
    return call.Rewarded();
}

// A random box holds one row of its group, a single one all of them. With one row there is nothing to choose.
Reply OpenBoxes(Call& call) {
    const Item_TableData& box = RowOf(call.tables.Item_Table(), call.request.Text("itemTid"));
    const int count = call.request.Count("useCount", MostBoxesAtOnce);
    call.player.Pay(box.tid, count);
    const auto& contents = call.tables.Reward_Table().GetDatas(box.item_use_effect_value);
    const bool hasNoChoice = box.item_use_effect == ITEM_USE_EFFECT::choice && contents.size() == 1;
    if (box.item_use_effect == ITEM_USE_EFFECT::single || hasNoChoice) {
        call.player.GrantGroup(box.item_use_effect_value, "Item", count);
        return call.Rewarded();
    }
    Require(box.item_use_effect == ITEM_USE_EFFECT::random, "This can't be opened.");
    // Every box gets its own pick and its own amount. When Pick finds no row, that round grants
    // nothing.
    for (int i = 0; i < count; ++i)
        if (const auto* row = call.dice.Pick(contents, &Reward_TableData::weight_value))
            call.player.Grant(row->item_tid, call.dice.Between(row->item_min, row->item_max));
    return call.Rewarded();
}

// A choice is named by its reward row or by its item, and takes one box each time.
Reply OpenChoiceBoxes(Call& call) {
    const Item_TableData& box = RowOf(call.tables.Item_Table(), call.request.Text("itemTid"));
    Require(box.item_use_effect == ITEM_USE_EFFECT::choice, "This can't be opened.");
    const auto offers = call.tables.Reward_Table().GetDatas(box.item_use_effect_value, 1);
    for (const auto& [name, count] : call.request.Read<Goods>("rewardDatas")) {
        // The first row that fits either name wins, so an item that stands in several rows is best
        // named by its row.
        const auto offer = std::ranges::find_if(
            offers, [&](const auto* row) { return row->tid == name || row->item_tid == name; });
        Require(offer != offers.end(), "The box doesn't hold this.");
        call.player.Pay(box.tid, count);
        // The amount is fixed at the row's minimum: three boxes of 50 give 150. It is widened
        // before multiplying, so the product is worked out in 64 bits.
        call.player.Grant((*offer)->item_tid, std::int64_t{(*offer)->item_min} * count);
    }
    return call.Rewarded();
}

// The length of one fill in ticks. It is held to at least one second, since FillSupplies divides
// by it.
std::int64_t SupplyPeriod(const Call& call) {
    return TimeSpan::FromSeconds(std::int64_t{std::max(call.tables.Define("qn_supplies_time").opt_01_int, 1)})
        .Ticks();
}

// Adds the fills that have come due, as far as the player's level of supplies has room for them.
Record FillSupplies(Call& call) {
    const Supplies_Table& levels = call.tables.Supplies_Table();
    int level = 0;
    // The last row whose condition is cleared sets the level, so the order of the table matters: a
    // later row replaces an earlier one. Without any, the level stays 0 and there is no room for
    // fills.
    for (const Supplies_TableData& row : levels.DataArray())
        if (call.player.ClearCount(row.supplies_lv_condition) > 0) level = row.supplies_lv;
    const std::int64_t period = SupplyPeriod(call);
    Record boxes = call.player.Section("supplyinfo"), box = boxes[SupplyBox];
    // A player's first box starts empty, with its first fill due a whole period from now.
    if (!box.Exists())
        boxes.Set(SupplyBox, JsonObject{{"RC", 0},
                                        {"RT", call.now.Ticks()},
                                        {"SRT", call.now.Ticks() + period},
                                        {"SI", JsonObject()}});
    if (call.now.Ticks() < box.Long("SRT")) return box;

    // The fill at "SRT" itself counts, hence the 1. With a period of 600, "SRT" at 1000 and the
    // time at 2300, 1300 / 600 + 1 makes 3 fills due.
    const std::int64_t due = (call.now.Ticks() - box.Long("SRT")) / period + 1;
    const int room = level == 0 ? 0 : std::max(levels.GetTimeValue(level) - box.Int("RC"), 0);
    // With a limit of 5 and 3 fills already in "RC", only 2 of those 3 go in.
    const auto fills = static_cast<int>(std::min<std::int64_t>(due, room));
    // Moves on by all fills due, not only those that found room, so a full box doesn't save up
    // time. In the example "SRT" becomes 2800, the first fill time after the present.
    box.Add("SRT", due * period);
    box.Add("RC", fills);
    for (const std::string& group : levels.GetItemList(level))
        for (const auto& [tid, amount] : call.player.Roll(group, fills)) box["SI"].Add(tid, amount);
    return box;
}

// Fills that are due go in before the reply is made, so the game sees the present state of the
// box.
Reply UpdateSupplies(Call& call) {
    FillSupplies(call);
    return call.Whole({"supplyinfo"});
}

Reply CollectSupplies(Call& call) {
    // Filling first lets supplies that have just come due be collected too. The goods in "SI" must
    // be granted before it is cleared below, as they are kept nowhere else in this box.
    Record box = FillSupplies(call);
    Require(box.Int("RC") > 0, "There are no supplies yet.");
    for (const std::string& tid : box["SI"].Keys()) call.player.Grant(tid, box["SI"].Long(tid));
    if (const auto clan = Clan::Own(call)) clan->GrantBonuses(call.player);
    box.Set("SI", JsonObject());
    box.Set("RC", 0);
    box.Set("RT", call.now.Ticks());
    // The game asks for the next fill no sooner than a whole period after this.
    box.Set("SRT", call.now.Ticks() + SupplyPeriod(call));
    return call.Rewarded();
}

}  // namespace

void AddRewardRoutes(Routes& routes) {
    routes.AddBare("userreward/getdata", "rewardinfo");
    routes.Add("userreward/receivestarreward", ClaimStarReward);
    routes.Add("userreward/getcollecionmissionreward", ClaimCollectionMissions);
    routes.Add("userreward/receivecollection", ClaimCollectionSteps);
    routes.Add("userreward/userandombox", OpenBoxes);
    routes.Add("userreward/usechoicebox", OpenChoiceBoxes);
    routes.Acknowledge({"userreward/getaccountlevelreward", "userreward/refreshdata",
                        "userreward/getkkaebilimit", "userreward/getkkaebiseasonreward"});

    // Both paths run the same handler, so merely asking for the supplies can also fill the box.
    routes.Add("supply/getdata", UpdateSupplies);
    routes.Add("supply/update", UpdateSupplies);
    routes.Add("supply/getreward", CollectSupplies);
    routes.AddBare("usermonster/getdata", "monsterinfo");
    routes.AddBare("usermonster/monsterlevelup", "monsterinfo");
}

}  // namespace server
