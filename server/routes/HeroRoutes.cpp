/*
 * Handles what a player does with heroes, from favourites and costumes to growth and draws.
 * Awakening, breakthroughs and skills look the hero up through NamedHero, check the step against
 * the tables, take the price with Pay and then write the hero's record. Breakthroughs also open
 * tuning slots and fill them, while TuneHero rerolls a slot that is open. Draws add points to one
 * sum, which ClaimDrawPoints compares with the reward steps of a draw.
 */
#include "server/Routes.h"
#include "server/routes/GrowthRules.h"
#include "server/routes/SharedRules.h"
#include "tables/PlainTables.h"
#include "tables/battle/Skill_Reinforce_Cost_Table.h"
#include "tables/battle/Skill_Reinforce_Item_Table.h"
#include "tables/heroes/Character_Awakening_Table.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Costume_Table.h"
#include "tables/heroes/SkillLevelOrder.h"
#include "tables/items/Draw_Reward_Table.h"
#include "tables/items/Draw_Table.h"
#include "tables/items/Item_Table.h"

#include <algorithm>

namespace server {
namespace {

// The hero that a request is about.
struct NamedHero {
    explicit NamedHero(const Call& call)
        : record(call.player.Hero(call.request.Text("character"))),
          row(RowOf(call.tables.Character_PC_Table(), call.request.Text("character"))) {}

    // A handle on the player's own hero, so Set changes the player. The row is a reference into
    // the tables and is valid only as long as they are.
    Record record;
    const Character_PC_TableData& row;
};

// A request names the step that it wants, so that one which is sent twice is paid once.
int NextStep(const Call& call, std::string_view field, int present) {
    // With 3 present, a request for 4 passes and 4 is stored; the same request again finds 4
    // present, needs 5 and is refused.
    Require(call.request.Int(field) == present + 1, "This is not the next step.");
    return present + 1;
}

Reply MarkHeroes(Call& call) {
    for (const auto& change :
         call.request.Read<std::vector<OrderedMap<std::string, std::string>>>("characterdata"))
        if (change.Contains("favorite"))
            call.player.Hero(change.Get("key")).Set("F", change.Get("favorite") == "1" ? 1 : 0);
    if (const std::string hero = call.request.Text("representative"); !hero.empty()) {
        Require(call.player.Owns(hero), "You don't have this hero.");
        call.player.Account().Set("R", hero);
    }
    return call.Changed();
}

Reply WearCostume(Call& call) {
    const auto& costume = RowOf(call.tables.Costume_Table(), call.request.Text("costumeTid"));
    // Default costumes need no item; for others the player must hold the item that the row names.
    // The hero to dress comes from the costume's row, not from the request, so a costume can't
    // land on the wrong hero.
    Require(costume.cosutume_grade == "default" || call.player.Amount(costume.coustume_item_groupid) > 0,
            "You don't have this costume.");
    call.player.Hero(costume.costume_character).Set("CT", costume.tid);
    return call.Changed();
}

Reply FeedPellets(Call& call) {
    const NamedHero hero(call);
    Require(hero.record.Int("L") < call.player.LevelLimit(hero.row.tid),
            "This hero is at its highest level.");
    // Pellets cost gold on top: 3 with a cost of 200 take 600. The product is made in 64 bits, as
    // a large count could overflow an int. PayForExp then takes the pellets themselves and checks
    // what they are for.
    for (const auto& [tid, count] : call.request.Items("data"))
        call.player.Pay("i_gold", std::int64_t{count} * RowOf(call.tables.Item_Table(), tid).item_use_cost);
    call.player.AddHeroExp(hero.row.tid, PayForExp(call, "data", Consts::ITEM_USE_EFFECT::exp_pellet));
    return call.Entries();
}

Reply AwakenHero(Call& call) {
    NamedHero hero(call);
    const auto& steps = call.tables.Character_Awakening_Table();
    const int present = hero.record.Int("A");
    Require(present < steps.GetMaxAwaken(hero.row.class_type, hero.row.character_style),
            "This hero can't awaken further.");
    Require(hero.record.Int("L") >= call.player.LevelLimit(hero.row.tid), "This hero's level is too low.");
    // Materials and gold are looked up by the present count, which starts at 0, so the first
    // awakening uses entry 0.
    for (const auto& [tid, count] :
         steps.GetMaterialData(hero.row.class_type, hero.row.character_style, present))
        call.player.Pay(tid, count);
    // All kinds of heroes pay the gold of the table's first group.
    call.player.Pay("i_gold", steps[present]->cost_gold);
    hero.record.Set("A", NextStep(call, "awakening", present));
    return call.Entries();
}

constexpr int TuningSlots = 5;

std::string TuningKey(int slot) { return "CO" + std::to_string(slot); }

std::vector<OptionChoice> TuningChoices(const Call& call, const NamedHero& hero) {
    std::vector<OptionChoice> choices;
    // An option without a subtype suits every hero; another suits only a hero who has that subtype
    // among his own.
    for (const auto& option : call.tables.Character_SubOption_Table().DataArray())
        if (option.retune_subtype == Consts::CHAR_SUBTYPE::none ||
            std::ranges::count(hero.row.char_subtype, option.retune_subtype))
            choices.emplace_back(option);
    return choices;
}

// Slots count from 1.
bool IsTuningOpen(const Call& call, const NamedHero& hero, int slot) {
    // The table counts slots from 0, so slot 1 asks for 0. A negative answer means that no
    // breakthrough opens the slot.
    const int unlock = call.tables.Character_Breakthrough_Table().GetSlotUnlockBreakthrough(slot - 1);
    return unlock >= 0 && hero.record.Int("B") >= unlock;
}

Reply BreakThrough(Call& call) {
    NamedHero hero(call);
    const int level = NextStep(call, "breakthrough", hero.record.Int("B"));
    const auto* step = call.tables.Character_Breakthrough_Table().GetData(level);
    Require(step, "This hero can't break through further.");
    if (call.request.Text("type") == "stone")
        call.player.Pay("i_char_breakthrough_01", step->stone_cost);
    else
        call.player.Pay(hero.row.str_item_piece_tid, step->piece_cost);
    // Must come before the loop, as IsTuningOpen reads "B": a slot that this very step opens gets
    // its option now. Slots that have one keep it.
    hero.record.Set("B", level);
    // The game takes a slot without an option for a locked one.
    for (int slot = 1; slot <= TuningSlots; ++slot)
        if (IsTuningOpen(call, hero, slot) && ItemAt(hero.record.TextList(TuningKey(slot)), 0).empty())
            RollOption(call, hero.record, TuningKey(slot), TuningChoices(call, hero));
    call.player.CountQuests(Consts::QUEST_CONDITION_TYPE::CharacterAwaken);
    return call.Entries();
}

Reply RaiseSkill(Call& call) {
    NamedHero hero(call);
    const auto place = PlaceOfSkillLevel(call.request.Text("skill"));
    Require(place.has_value(), "This skill can't be raised.");
    std::vector<int> levels = hero.record.IntList("SL");
    // This changes only the local copy; the record gets it below, once everything has been paid.
    const int level = levels.at(*place) = NextStep(call, "targetlevel", levels.at(*place));

    const auto& costs = call.tables.Skill_Reinforce_Cost_Table();
    // The same place serves for "SL" and for RaisableSkills, so both must keep one order.
    const auto category = RaisableSkills[*place].Category;
    const auto counts = costs.GetReinforceMatCount(category, level);
    const auto* items = call.tables.Skill_Reinforce_Item_Table().GetMaterialData(hero.row.attribute,
                                                                                 hero.row.class_type, level);
    // The lookups above may find nothing for a level past the last, so this test has to stand
    // before counts and items are dereferenced.
    Require(level <= costs.GetMaxLevel() && counts && items, "This skill is at its highest level.");
    const Texts tids{items->skill_reinforce_item_01_tid, items->skill_reinforce_item_02_tid,
                     items->skill_reinforce_item_03_tid, items->skill_reinforce_item_04_tid};
    // Item i goes with count i. An empty tid means that the level needs fewer than four materials,
    // and its count is not read.
    for (std::size_t i = 0; i < tids.size(); ++i)
        if (!tids[i].empty()) call.player.Pay(tids[i], (*counts)[i]);
    call.player.Pay("i_gold", costs.GetCostGold(category, level));

    hero.record.Set("SL", levels);
    call.player.CountQuests(Consts::QUEST_CONDITION_TYPE::CharacterSkill);
    return call.Entries({"datainfo", "inventoryinfo", "characterinfo"});
}

Reply TuneHero(Call& call) {
    const NamedHero hero(call);
    const int slot = call.request.Count("slot", TuningSlots);
    Require(IsTuningOpen(call, hero, slot), "This slot is still locked.");
    RerollOption(call, hero.record, TuningKey(slot), TuningChoices(call, hero), "qn_char_tuning_item");
    return CostsAndRecord(call, "characterinfo", hero.row.tid);
}

Reply GiveHeroGifts(Call& call) {
    GiveGifts(call, call.request.Text("character"));
    return call.Entries();
}

// One sum for all draws. ClaimDrawPoints compares it and doesn't reduce it, so the private list
// alone keeps a reward from being taken twice.
Record DrawPoints(const Call& call) { return call.player.Section("eventinfo")["gacha"]; }

bool IsDrawOpen(const Draw_TableData& draw, DateTime now) {
    const auto dayOf = [](const std::vector<int>& date) { return DateTime(date[0], date[1], date[2]); };
    // A date with fewer than three parts sets no bound on its side. The end day counts in full:
    // with an end on the 10th, a draw is still open late that evening and closed from midnight.
    return (draw.draw_start_time.size() < 3 || dayOf(draw.draw_start_time) <= now) &&
           (draw.draw_end_time.size() < 3 || now.Date() <= dayOf(draw.draw_end_time));
}

Reply DrawHeroes(Call& call) {
    constexpr int mostAtOnce = 10;
    const auto& draw = RowOf(call.tables.Draw_Table(), call.request.Text("tid"));
    const int count = call.request.Count("count", mostAtOnce);
    Require(IsDrawOpen(draw, call.now), "This draw is closed.");
    // Tickets are one for each draw, also for ten. Otherwise ten at once have a price of their
    // own, while 3 cost three times the single price.
    if (call.request.Text("type") == "ticket")
        call.player.Pay(draw.draw_ticket_type, count);
    else
        call.player.Pay(draw.draw_cost_type, count == mostAtOnce ? draw.draw_10_cost_cash_value
                                                                 : count * draw.draw_1_cost_cash_value);

    for (int i = 0; i < count; ++i) {
        const auto* prize =
            call.dice.Pick(call.tables.Draw_Reward_Table().GetDatas(draw.draw_reward_group_id),
                           &Draw_Reward_TableData::draw_char_rate);
        Require(prize, "There is nothing to draw.");
        call.player.Grant(prize->draw_reward, prize->draw_reward_count);
        DrawPoints(call).Add("P", prize->draw_mileage);
    }
    call.player.CountQuests(Consts::QUEST_CONDITION_TYPE::Gacha, "none", count);
    return Result(JsonObject{{"json", call.Entries().body}});
}

Reply ClaimDrawPoints(Call& call) {
    const std::string tid = RowOf(call.tables.Draw_Table(), call.request.Text("tid")).tid;
    const int index = call.request.Int("index");
    // An index past the list gives a step with no group, which is refused below, as is a sum that
    // is too small.
    const DrawPointReward step = ItemAt(call.tables.Draw_Table().GetPointRewardList(tid), index);
    Require(!step.RewardGroupId.empty() && DrawPoints(call).Int("P") >= step.NeedCount,
            "You haven't drawn enough for this.");
    // Enlist also records the step, so it must follow the test of the points; a step refused for
    // lack of points can still be taken later.
    Require(call.player.Private("drawRewards").Enlist(tid, std::to_string(index)),
            "You have this reward already.");
    call.player.GrantGroup(step.RewardGroupId);
    return call.Rewarded();
}

}  // namespace

void AddHeroRoutes(Routes& routes) {
    routes.AddBare("usercharacter/getdata", "characterinfo");
    routes.Add("usercharacter/updatecharacterdatas", MarkHeroes);
    routes.Add("usercharacter/setcostume", WearCostume);
    routes.Add("usercharacter/addexppellet", FeedPellets);
    routes.Add("usercharacter/awakening", AwakenHero);
    routes.Add("usercharacter/breakthrough", BreakThrough);
    routes.Add("usercharacter/characterskillreinforce", RaiseSkill);
    routes.Add("usercharacter/changecharacteroption", TuneHero);
    routes.Add("usercharacter/addlikeability", GiveHeroGifts);
    routes.Add("draw/draw", DrawHeroes);
    routes.Add("draw/usecharacterdrawpoint", ClaimDrawPoints);
    routes.Acknowledge({"usercharacter/activecharacter"});
}

}  // namespace server
