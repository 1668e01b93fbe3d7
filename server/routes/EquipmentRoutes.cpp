/*
 * Handles what players do with their gear: wearing it, giving a piece a uuid, raising, awakening
 * and engraving it, and exchanging it for other things. A section holds two sorts of entries side
 * by side, a count under the tid of a stack and a record with its tid in "T" under a uuid.
 * Equipment and packs share the helpers, which take a GearKind to know the section and the names
 * to use. FillSlot and ClearSlot keep stacks and slots in step: a piece out of a stack leaves the
 * count when it is put on and returns to it when taken off. Other handlers check first, then pay
 * or use up pieces, and change the record last.
 */
#include "server/Routes.h"
#include "server/routes/GrowthRules.h"
#include "tables/PlainTables.h"
#include "tables/items/Equipment_Awaken_Table.h"
#include "tables/items/Equipment_Reinforce_Table.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"

#include <algorithm>

// A piece is named by its uuid, or by its tid while it is one of a stack. What a hero wears out of a stack is
// not counted there.
namespace server {
namespace {

// Equipment and infinity packs differ in little more than their names.
struct GearKind {
    std::string_view section;
    // With an ending it also names longer fields of requests: "equipment" gives "equipmentdata" in
    // EquipAll and "equipments" in Decompose.
    std::string_view field;  // by which requests name a piece
    std::string_view list;   // of a hero's record, with the number of the preset behind it
    int slots;
};
constexpr GearKind Equipment{"equipmentinfo", "equipment", "EL", 6};
// GearRowOf knows this one by its address, so kinds have to be passed on by reference; a copy of
// it would be treated as equipment.
constexpr GearKind Packs{"infinitypackinfo", "infinitypack", "IPL", 1};
constexpr int PresetsOfAHero = 2;

// One slot in a preset of a hero.
struct GearSlot {
    GearSlot(const Call& call, const GearKind& kind, int place)
        : hero(call.player.Hero(call.request.Text("character"))),
          list(std::string(kind.list) + call.request.Text("preset")),
          place(place) {
        // The bound is the length of the hero's own list, so that Worn and Put can index it
        // without a test.
        Require(place >= 0 && place < std::ssize(hero.TextList(list)), "There is no such slot.");
    }
    // Read from the hero's record each time. That is why EquipOne sees the new piece in its own
    // slot, although FillSlot has worked on a copy.
    std::string Worn() const { return hero.TextList(list)[place]; }
    // Changes one place and writes the whole list back. It leaves the stacks alone; counting is
    // the work of its callers.
    void Put(const std::string& id) {
        Texts worn = hero.TextList(list);
        worn[place] = id;
        hero.Set(list, worn);
    }

    Record hero;
    std::string list;
    int place;
};

// A stack is a mere number and has no "T", so a tid gives false, just as an unknown uuid does.
bool IsPieceOfItsOwn(const Call& call, const GearKind& kind, std::string_view id) {
    return call.player.Section(kind.section)[id].Has("T");
}

Record OwnPiece(const Call& call, const GearKind& kind, std::string_view uuid) {
    Require(IsPieceOfItsOwn(call, kind, uuid), "You don't have this piece.");
    return call.player.Section(kind.section)[uuid];
}

// Looks at both presets of all heroes, whether chosen or not. It makes sense for a uuid, which can
// be worn in one place only; a tid out of a stack may be worn by several heroes.
bool IsWorn(const Call& call, const GearKind& kind, std::string_view uuid) {
    const Record heroes = call.player.Section("characterinfo");
    for (const std::string& tid : heroes.Keys())
        for (int preset = 0; preset < PresetsOfAHero; ++preset)
            if (heroes[tid].Lists(std::string(kind.list) + std::to_string(preset), uuid)) return true;
    return false;
}

// What the rows of both kinds say.
struct GearRow {
    // An index into the preset's list.
    int slot;
    // The reward group that GrantInExchange rolls for such a piece.
    std::string changeItem;
};
GearRow GearRowOf(const Call& call, const GearKind& kind, std::string_view tid) {
    // Packs have a single slot, number 0. For equipment the slot is the distance of the type from
    // equip_01, which is 0 itself.
    if (&kind == &Packs) return {0, RowOf(call.tables.InfinityPack_Table(), tid).change_item};
    const auto& row = RowOf(call.tables.Equipment_Table(), tid);
    return {ToInt(row.item_type) - ToInt(Consts::ITEM_TYPE::equip_01), row.change_item};
}

void TakeFromStack(Call& call, const GearKind& kind, const std::string& tid, int count) {
    Record stacks = call.player.Section(kind.section);
    // A count below zero would pass the comparison and make the stack grow, so it is refused, as
    // is zero. Pieces that are worn are not in the count and can't be taken here.
    Require(count > 0 && stacks.Int(tid) >= count, "You don't have this piece.");
    stacks.Add(tid, -count);
}

// Uses up a piece of its own, and gives its tid.
std::string GiveUpPiece(Call& call, const GearKind& kind, const std::string& uuid) {
    const Record piece = OwnPiece(call, kind, uuid);
    Require(piece.Int("L") != 1 && !IsWorn(call, kind, uuid), "This piece is locked or worn.");
    // Read before the entry is erased; callers need the tid to look up what the piece was worth.
    const std::string tid = piece.Text("T");
    call.player.Section(kind.section).Erase(uuid);
    return tid;
}

void ClearSlot(Call& call, const GearKind& kind, GearSlot slot) {
    const std::string worn = slot.Worn();
    // A piece out of a stack goes back into its count. One with a uuid has kept its entry in the
    // section while it was worn, so only the slot has to forget it.
    if (!worn.empty() && !IsPieceOfItsOwn(call, kind, worn)) call.player.Section(kind.section).Add(worn, 1);
    slot.Put("");
}

void FillSlot(Call& call, const GearKind& kind, GearSlot slot, const std::string& id) {
    // Emptying the slot first lets a piece be put on again where it already is. If the stack
    // stands at 0 and its last piece is in this slot, the count goes to 1 here and back to 0
    // below; a uuid in this slot would otherwise be refused as worn already.
    ClearSlot(call, kind, slot);
    if (id.empty()) return;
    const bool isOwn = IsPieceOfItsOwn(call, kind, id);
    // A piece of its own names its row through "T", while the id of a stacked one is the tid
    // itself.
    Require(GearRowOf(call, kind, isOwn ? OwnPiece(call, kind, id).Text("T") : id).slot == slot.place,
            "This doesn't go into that slot.");
    if (isOwn)
        Require(!IsWorn(call, kind, id), "This piece is worn already.");
    else
        TakeFromStack(call, kind, id, 1);
    slot.Put(id);
}

// The client knows which slot it asked for, and expects the preset's list with that piece alone.
Reply EquipOne(Call& call, const GearKind& kind) {
    const GearSlot slot(call, kind, call.request.Int("slot"));
    FillSlot(call, kind, slot, call.request.Text(kind.field));
    // The hero's changes would bring the full list, so they are taken out and replaced by one that
    // holds the new piece alone. If the slot was emptied, that one text is empty.
    JsonObject stacks = call.Changes();
    stacks.stable_erase("characterinfo");
    const Json hero = Typed(JsonObject{{slot.list, ToJson(Texts{slot.Worn()})}});
    return EntriesOf(call,
                     {std::move(stacks), SectionWith("characterinfo", call.request.Text("character"), hero)});
}

Reply EquipAll(Call& call) {
    for (const GearKind* kind : {&Equipment, &Packs}) {
        // A map from the number of a slot to an id. FillSlot is run for each slot of the kind, not
        // just for those that change, and an empty id clears the slot.
        const auto ids =
            call.request.Read<OrderedMap<std::string, std::string>>(std::string(kind->field) + "data");
        for (int place = 0; place < kind->slots; ++place)
            FillSlot(call, *kind, GearSlot(call, *kind, place), ids.Get(std::to_string(place)));
    }
    return EntriesOf(call, {JsonObject(), call.Changes()});
}

Reply ChoosePresets(Call& call) {
    // The request is a list of maps from a hero to the preset that he is to use, 0 or 1.
    for (const auto& choices : call.request.Read<std::vector<OrderedMap<std::string, int>>>("presetdata"))
        for (const auto& [hero, preset] : choices) {
            Require(preset >= 0 && preset < PresetsOfAHero, "There is no such preset.");
            call.player.Hero(hero).Set("SE", preset);
        }
    return call.Changed();
}

Reply IssueUuid(Call& call, const GearKind& kind) {
    const std::string tid = call.request.Text(kind.field);
    // The request names no slot, so the piece's row tells which one it belongs in.
    const int place = GearRowOf(call, kind, tid).slot;
    std::optional<GearSlot> slot;
    // With a hero named, the piece that he wears is the one to get a uuid. If the stack is at 0,
    // clearing his slot makes it 1, TakeFromStack makes it 0 again, and the new uuid goes into the
    // same slot. With no hero it comes straight from the stack.
    if (!call.request.Text("character").empty()) ClearSlot(call, kind, slot.emplace(call, kind, place));
    TakeFromStack(call, kind, tid, 1);
    const std::string uuid = call.player.AddPiece(tid);
    if (slot) slot->Put(uuid);
    return call.Entries();
}

Reply LockPiece(Call& call) {
    // Just the first entry of the list is read.
    const auto change =
        ItemAt(call.request.Read<std::vector<OrderedMap<std::string, std::string>>>("equipmentdata"), 0);
    const std::string uuid = change.Get("key");
    // The request doesn't say which kind it means, so the uuid is looked for among the packs first
    // and otherwise taken for equipment.
    Record piece = OwnPiece(call, IsPieceOfItsOwn(call, Packs, uuid) ? Packs : Equipment, uuid);
    piece.Set("L", change.Get("lock") == "1" ? 1 : 0);
    return Result(SectionWith(Equipment.section, uuid, piece.Wire()));
}

// Experience beyond the highest level stays with the piece, for after its awakening.
void AddPieceExp(Record piece, std::int64_t exp, int highest, const std::function<int(int level)>& need) {
    int level = piece.Int("R");
    std::int64_t rest = piece.Long("E") + exp;
    // need(level) is the price of the step to the level after it. From level 3 with 50 left over,
    // 300 more make 350; if the steps cost 100 and 200, the piece reaches level 5 with 50 left.
    // The highest level is tested first, so that no price is asked for beyond it.
    for (; level < highest && rest >= need(level); ++level) rest -= need(level);
    piece.Set("R", level);
    piece.Set("E", rest);
    // The sum of what was put in grows by the full amount, whether or not it was enough for a
    // level.
    piece.Add("CE", exp);
}

void AddEquipmentExp(const Call& call, Record piece, std::int64_t exp) {
    const auto grade = RowOf(call.tables.Equipment_Table(), piece.Text("T")).equip_grade;
    const auto& levels = call.tables.Equipment_Reinforce_Table();
    // The row at index `level` belongs to the level above it, since a level that has been reached
    // is found at level - 1, as in AwakenPiece.
    AddPieceExp(piece, exp, levels.GetMaxReinforce(grade),
                [&](int level) { return levels.GetDatas(grade).at(level)->reinforce_need_exp; });
}

Reply Reinforced(Call& call, const GearKind& kind) {
    call.player.CountQuests(Consts::QUEST_CONDITION_TYPE::EquipmentEnchant);
    return CostsAndRecord(call, kind.section, call.request.Text(kind.field));
}

Reply ReinforcePiece(Call& call) {
    const auto& rows = call.tables.Equipment_Table();
    const std::string uuid = call.request.Text("equipment");
    const Record piece = OwnPiece(call, Equipment, uuid);
    // Tested before anything is used up, so a piece at its highest level costs no materials.
    Require(piece.Int("R") < call.tables.Equipment_Reinforce_Table().GetMaxReinforce(
                                 RowOf(rows, piece.Text("T")).equip_grade),
            "This piece is at its highest level.");

    // Experience comes from three sources: items made for it, counts out of stacks, and pieces
    // with a uuid. They are added up first and given to the piece in one go.
    std::int64_t exp = PayForExp(call, "material1", Consts::ITEM_USE_EFFECT::cost_equip_reinforce);
    for (const auto& [tid, count] : call.request.Items("material2")) {
        // The count is widened before it is multiplied, so a large one can't overflow an int.
        exp += std::int64_t{count} * RowOf(rows, tid).reinforce_exp;
        TakeFromStack(call, Equipment, tid, count);
    }
    for (const std::string& used : call.request.Read<Texts>("material3")) {
        // Otherwise the piece would be erased as material and then written to.
        Require(used != uuid, "A piece can't reinforce itself.");
        exp += RowOf(rows, GiveUpPiece(call, Equipment, used)).reinforce_exp;
    }
    Require(exp > 0, "There is nothing to reinforce it with.");
    AddEquipmentExp(call, piece, exp);
    return Reinforced(call, Equipment);
}

Reply ReinforcePack(Call& call) {
    const Record pack = OwnPiece(call, Packs, call.request.Text("infinitypack"));
    const auto& levels = call.tables.InfinityPack_Reinforce_Table();
    // The lower of the two limits keeps levels[level] inside the table: the index stays below
    // `highest`, which is at most the number of rows.
    const int highest =
        std::min(RowOf(call.tables.InfinityPack_Table(), pack.Text("T")).level_limit, levels.ArrayCount());
    Require(pack.Int("R") < highest, "This pack is at its highest level.");
    const std::int64_t exp =
        PayForExp(call, "material1", Consts::ITEM_USE_EFFECT::cost_infinity_stone_reinforce);
    Require(exp > 0, "There is nothing to reinforce it with.");
    AddPieceExp(pack, exp, highest, [&](int level) { return levels[level]->reinforce_need_exp; });
    return Reinforced(call, Packs);
}

// The piece becomes the one of the next grade for its slot and its set, and keeps its level.
Reply AwakenPiece(Call& call) {
    const std::string uuid = call.request.Text("equipment");
    Record piece = OwnPiece(call, Equipment, uuid);
    const auto& row = RowOf(call.tables.Equipment_Table(), piece.Text("T"));
    const int grade = ToInt(row.equip_grade) + 1;
    const auto& ofSlot = call.tables.Equipment_Table().GetEquipDataList(row.item_type);
    // The next piece has the same type and attribute and a grade one higher.
    const auto next = std::ranges::find_if(ofSlot, [&](const auto* other) {
        return other->equip_attribute == row.equip_attribute && ToInt(other->equip_grade) == grade;
    });
    const auto& steps = call.tables.Equipment_Awaken_Table();
    const auto* step = steps.GetAwakenData(row.awaken_id, grade);
    const auto& levels = call.tables.Equipment_Reinforce_Table();
    const int level = piece.Int("R");
    // Both searches may have come back with nothing. This has to stand before `step` and `next`
    // are followed below.
    Require(step && next != ofSlot.end(), "This piece can't awaken further.");
    Require(call.request.Int("awaken") == grade, "This is not the next step.");
    Require(level >= levels.GetMaxReinforce(row.equip_grade), "This piece isn't fully reinforced.");

    // A material place without a tid is unused.
    for (const auto& [tid, amount] : steps.GetAwakenMaterialData(row.awaken_id, grade))
        if (!tid.empty()) call.player.Pay(tid, amount);
    call.player.Pay("i_gold", step->cost_gold);
    // This has to come before AddEquipmentExp, which goes by the new grade through "T". `row` is
    // still that of the old piece.
    piece.Set("T", (*next)->tid);
    piece.Set("A", grade);
    // Its level has cost more in the new grade than it did in the old one.
    const auto* reached = ItemAt(levels.GetDatas((*next)->equip_grade), level - 1);
    // If level 10 has cost 5000 in all in the new grade and 300 are left over, the sum becomes
    // 5300. Where there is no row for the level, its share is 0.
    piece.Set("CE", (reached ? reached->reinforce_cumulative_need_exp : 0) + piece.Long("E"));
    // Adding nothing still runs the loop, so experience that was left over at the old limit now
    // buys levels of the new grade.
    AddEquipmentExp(call, piece, 0);
    call.player.CountQuests(Consts::QUEST_CONDITION_TYPE::EquipmentAwaken);
    return CostsAndRecord(call, Equipment.section, uuid);
}

// The options that a link can bring are the rows whose group is the one named in the piece's own
// row.
std::vector<OptionChoice> LinkOptionsOf(const Call& call, const Record& piece) {
    const std::string& group = RowOf(call.tables.Equipment_Table(), piece.Text("T")).retune_sub_group_id;
    std::vector<OptionChoice> choices;
    for (const auto& option : call.tables.Equipment_SubOption_Table().DataArray())
        if (option.group_id == group) choices.emplace_back(option);
    return choices;
}

// Changes the link of the request's piece, which must have one or must not.
Routes::Route ChangingLink(bool needsLink, void (*change)(Call&, Record piece)) {
    return [=](Call& call) {
        const std::string uuid = call.request.Text("equipment");
        const Record piece = OwnPiece(call, Equipment, uuid);
        // "B" holds the hero that the piece is linked to and is empty without one. For an engraved
        // piece empty() is false, which differs from a needsLink of true and so passes; with
        // needsLink false it is refused.
        Require(piece.Text("B").empty() != needsLink,
                needsLink ? "This piece is not engraved." : "This piece is engraved already.");
        change(call, piece);
        return CostsAndRecord(call, Equipment.section, uuid);
    };
}

void LinkPiece(Call& call, Record piece) {
    const auto grade = RowOf(call.tables.Equipment_Table(), piece.Text("T")).equip_grade;
    // The grade and the hero are checked before either payment.
    Require(grade >= Consts::EQUIP_GRADE::t3, "This piece can't be engraved before T3.");
    const Define_TableData& cost = call.tables.Define("qn_equip_engrave_option");
    Require(call.player.Owns(call.request.Text("character")), "You don't have this hero.");
    // The first text is the item, the second its count and the third the gold. A number that can't
    // be read counts as 0.
    call.player.Pay(cost.opt_01_str, Parse<int>(cost.opt_02_str).value_or(0));
    call.player.Pay("i_gold", Parse<int>(cost.opt_03_str).value_or(0));
    piece.Set("B", call.request.Text("character"));
    RollOption(call, piece, "BO1", LinkOptionsOf(call, piece));
}

void UnlinkPiece(Call& call, Record piece) {
    call.player.Pay("i_cash", call.tables.Define("qn_equip_engrave_cancel_cost").opt_01_int);
    piece.Set("B", "");
    // The option goes with the link, so a later link rolls a new one.
    piece.Set("BO1", Texts());
}

void RetunePiece(Call& call, Record piece) {
    // "B" is left alone, so the piece stays linked to the same hero.
    RerollOption(call, piece, "BO1", LinkOptionsOf(call, piece), "qn_equip_engrave_retune_item");
}

void GrantInExchange(Call& call, const std::string& rewardGroup, int count) {
    Require(!rewardGroup.empty(), "This can't be exchanged for anything.");
    // The group is rolled once and the result multiplied: a roll of 3 for a count of 5 gives 15,
    // rather than five separate rolls.
    for (const auto& [tid, amount] : call.player.Roll(rewardGroup))
        call.player.Grant(tid, std::int64_t{amount} * count);
}

Reply Decompose(Call& call, const GearKind& kind) {
    auto counts = call.request.Read<OrderedMap<std::string, int>>(std::string(kind.field) + "s");
    // The stacks have to be reduced before the pieces with a uuid join the counts, or those would
    // be taken out of the stacks as well. Two from a stack and one with a uuid of the same tid
    // make a count of 3, which is exchanged at once.
    for (const auto& [tid, count] : counts) TakeFromStack(call, kind, tid, count);
    for (const std::string& uuid : call.request.Read<Texts>("uuids")) ++counts[GiveUpPiece(call, kind, uuid)];
    for (const auto& [tid, count] : counts)
        GrantInExchange(call, GearRowOf(call, kind, tid).changeItem, count);
    return call.Rewarded();
}

Reply SellItems(Call& call) {
    for (const Texts& pair : call.request.Read<std::vector<Texts>>("itemdatas")) {
        const auto& item = RowOf(call.tables.Item_Table(), ItemAt(pair, 0));
        // The pair is a tid and a count as text. A count that is missing or can't be read becomes
        // 0 and is refused, as are negative ones.
        const int count = Parse<int>(ItemAt(pair, 1)).value_or(0);
        Require(count > 0, "The request has no valid count.");
        call.player.Pay(item.tid, count);
        GrantInExchange(call, item.change_item, count);
    }
    return call.Rewarded();
}

}  // namespace

void AddEquipmentRoutes(Routes& routes) {
    routes.AddBare("userequipment/getdata", "equipmentinfo");
    routes.AddBare("userinfinitypack/getdata", "infinitypackinfo");
    routes.AddBare("userinventory/getdata", "inventoryinfo");

    // The shared handlers take a kind, which these small functions fix for each path.
    routes.Add("usercharacter/equipequipment", [](Call& call) { return EquipOne(call, Equipment); });
    routes.Add("usercharacter/equipinfinitypack", [](Call& call) { return EquipOne(call, Packs); });
    routes.Add("usercharacter/equiptotals", EquipAll);
    routes.Add("usercharacter/updatepreset", ChoosePresets);

    routes.Add("userequipment/uuidissuance", [](Call& call) { return IssueUuid(call, Equipment); });
    routes.Add("userequipment/updateequiptmentdatas", LockPiece);
    routes.Add("userequipment/reinforceequipment", ReinforcePiece);
    routes.Add("userequipment/awakenequipmentcard", AwakenPiece);
    routes.Add("userequipment/linkequipment", ChangingLink(false, LinkPiece));
    routes.Add("userequipment/unlinkequipment", ChangingLink(true, UnlinkPiece));
    routes.Add("userequipment/changelinkoption", ChangingLink(true, RetunePiece));
    routes.Add("userequipment/decompositionequipment", [](Call& call) { return Decompose(call, Equipment); });

    routes.Add("userinfinitypack/uuidissuance", [](Call& call) { return IssueUuid(call, Packs); });
    routes.Add("userinfinitypack/reinforceinfinitypack", ReinforcePack);
    routes.Add("userinfinitypack/decompositioninfinitypack",
               [](Call& call) { return Decompose(call, Packs); });
    routes.Add("userinventory/changeinventoryitem", SellItems);
    routes.Acknowledge({"userequipment/setcardmainoption", "userequipment/addequipmentcard"});
}

}  // namespace server
