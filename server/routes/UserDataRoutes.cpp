/*
 * Changes what a player sets or spends outside of battle: name and looks, prologue and tutorials,
 * teams, abilities, dishes, tickets, and the quests of liberated areas. The handlers check the
 * request against the tables and the player's records, write the change, and answer with what was
 * changed or granted. Rewards are marked as taken before they are granted. The area quests build
 * on records that the stage routes open and advance, and FoodKeyOf is the naming of dishes that
 * both sides must share.
 */
#include "engine/base/Format.h"
#include "server/Routes.h"
#include "server/routes/SharedRules.h"
#include "tables/PlainTables.h"
#include "tables/content/Liberation_Quest_Table.h"
#include "tables/content/Liberation_Table.h"
#include "tables/content/User_Ability_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Item_Use_Table.h"
#include "tables/screens/Tutorial_Table.h"

#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>

namespace server {
namespace {

using Consts::ITEM_ETC_SUBGROUP;

// In bytes; the game's screens allow less.
constexpr std::size_t LongestName = 64;
constexpr std::size_t LongestAbout = 1024;
// The upper bound for one request; the offer's own daily limit is checked on top of it.
constexpr int MostPurchasesAtOnce = 999;
constexpr TimeSpan BetweenTwoNames = TimeSpan::FromDays(7);

// Stores the text as it is, so the callers do all checking beforehand.
Reply SetAccountText(Call& call, std::string_view key, const std::string& text) {
    call.player.Account().Set(key, text);
    return call.Changed();
}

// JSON that holds a text which is no UTF-8 can't be read again.
std::string TypedText(const Call& call, std::size_t longest) {
    // Writes the text as JSON and reads it back, with an error code in place of an exception. What
    // fails here could otherwise be saved but not loaded. An empty text passes, which SetName has
    // to refuse by itself.
    const std::string text = call.request.Text("value");
    boost::system::error_code error;
    boost::json::parse(boost::json::serialize(Json(text)), error);
    Require(text.size() <= longest && !error, "This text is not allowed.");
    return text;
}

Reply SetName(Call& call) {
    const std::string name = TypedText(call, LongestName);
    Require(!name.empty(), "This text is not allowed.");
    // An ordinary reply, not a refusal, and given before the wait is looked at or begun.
    if (call.IsNameTaken(name)) return Result("already exists");
    // The next change is allowed from then on. The name that the prologue asks for begins no wait.
    Record account = call.player.Account();
    if (account.Int("PI") >= Player::PrologueEnd) {
        // "LN" holds the time, in ticks written as text, from which the next change is allowed. An
        // account without it counts as 0 and may change at once.
        Require(Parse<std::int64_t>(account.Text("LN")).value_or(0) <= call.now.Ticks(),
                "You can't change your name again so soon.");
        account.Set("LN", std::to_string((call.now + BetweenTwoNames).Ticks()));
    }
    return SetAccountText(call, "N", name);
}

// Wears a picture that is on the list of free ones or that the player owns. The kind must fit, so
// that an icon can't be stored as an edge.
Reply SetPicture(Call& call, std::string_view key, ITEM_ETC_SUBGROUP kind, std::string_view freeOnes) {
    const Item_TableData& item = RowOf(call.tables.Item_Table(), call.request.Text("tid"));
    // The commas on both sides make only whole tids match: in ",101,102," a search for ",10,"
    // finds nothing, though "10" is part of both.
    const bool isFree =
        ("," + call.tables.Define(freeOnes).opt_01_str + ",").find("," + item.tid + ",") != std::string::npos;
    Require(item.item_etc_subgroup == kind && (isFree || call.player.Amount(item.tid) > 0),
            "You don't have this.");
    return SetAccountText(call, key, item.tid);
}

Reply SetPrologueStep(Call& call) {
    const int step = call.request.Int("prograssindex");
    // The same step may be sent again, and steps may be skipped. Reaching the end also makes later
    // name changes subject to the wait in SetName.
    Require(step >= call.player.Account().Int("PI") && step <= Player::PrologueEnd,
            "The prologue doesn't go back.");
    call.player.Account().Set("PI", step);
    return call.Changed();
}

Reply SaveTeams(Call& call) {
    constexpr std::size_t mostTeams = 300;
    for (const auto& [key, team] : call.request.Read<OrderedMap<std::string, Json>>("organizations")) {
        // A team comes either as a plain list of heroes or as an object that holds the list under
        // "Item2".
        const Json* ofNamedTeam = team.is_object() ? team.get_object().if_contains("Item2") : nullptr;
        Texts heroes;
        Require(FromJson(ofNamedTeam ? *ofNamedTeam : team, heroes), "This is no team.");
        // Only the length and the tids are checked; whether the player owns the heroes is not
        // asked here.
        RequireTeam(call, heroes);
        call.player.Data("organization").Set(ShortText(key), heroes);
    }
    // Counted after storing, because a team sent under a known key replaces the old one and adds
    // none.
    Require(call.player.Data("organization").Keys().size() <= mostTeams, "You have too many teams.");
    return Result("ok");
}

// Marks a group of tutorial steps as done and grants the rewards of all its steps together.
Reply ClearTutorial(Call& call) {
    const std::string group = call.request.Text("groupId");
    Require(call.tables.Tutorial_Table().Contains(group), "There is no such tutorial.");
    // A group that is already listed gives no reward again, but isn't refused either.
    if (!call.player.Account().Enlist("TCG", group)) return call.Changed();
    for (const auto& step : call.tables.Tutorial_Table().DataArray())
        if (step.group_id == group) call.player.GrantGroup(step.tutorial_reward);
    return call.Rewarded();
}

// Each style is a ladder that is paid for from the bottom.
Reply ActivateAbilities(Call& call) {
    const User_Ability_Table& table = call.tables.User_Ability_Table();
    Record abilities = call.player.Data("ability");
    // Taken in the order sent, and each one counts for the next. The first two levels of a style
    // can come in one request, but only with the lower one first.
    for (const std::string& tid : call.request.Read<Texts>("tids")) {
        const auto& node = RowOf(table, tid);
        // Null for the lowest level of a style, which needs nothing below it.
        const auto* below = table.TryGetDataByStyleLevel(node.ability_style, node.ability_level - 1);
        Require(!abilities.Has(tid) && (!below || abilities.Has(below->tid)), "This ability isn't next.");
        Require(abilities.Int("point") >= node.cost_point, "You don't have enough for this.");
        // Taken off at once, so that the next ability in the same request is measured against what
        // is left.
        abilities.Add("point", -node.cost_point);
        abilities.Set(tid, 1);
    }
    return call.Changed();
}

Reply ResetAbilities(Call& call) {
    const Record abilities = call.player.Data("ability");
    // Starts with the unspent points: 3 left over and abilities that cost 2 and 4 give 9.
    int points = abilities.Int("point");
    // The points lie in the same record as the abilities; a key that names no ability adds
    // nothing.
    for (const std::string& tid : abilities.Keys())
        if (const auto* node = call.tables.User_Ability_Table().TryGetData(tid)) points += node->cost_point;
    // Replaces the whole record, which removes the abilities and leaves just the points.
    call.player.Section("datainfo").Set("ability", JsonObject{{"point", points}});
    return call.Changed();
}

Reply ChooseFood(Call& call) {
    const std::string dish = call.request.Text("food");
    // An empty dish takes the choice back, so it needs no check.
    Require(dish.empty() || (call.tables.Item_Use_Table().IsUseItem(dish) && call.player.Amount(dish) > 0),
            "You don't have this.");
    // Stored under the same key by which EatFood looks the dish up; otherwise the choice would
    // have no effect.
    const std::string content = FoodKeyOf(call.request.Text("tid"));
    Require(content == "stage" || content == "total1" || Parse<Consts::CONTENTS_TYPE_ID>(content),
            "This is not known here.");
    call.player.Data("food").Set(content, dish);
    return call.Changed();
}

// The price rises with the purchases of the day.
Reply BuyTickets(Call& call) {
    const auto& offer = RowOf(call.tables.Item_Charge_Table(), call.request.Text("chargeTid"));
    const int count = call.request.Count("purchasedCount", MostPurchasesAtOnce);
    Record bought = call.player.Data("ticket");
    const std::string code = CodeOfCurrency(offer.purchase_item);
    // A count_max of 0 means no limit. With 3 bought and a limit of 5, up to 2 more pass.
    Require(offer.count_max == 0 || bought.Int(code) + count <= offer.count_max,
            "You can't buy so many today.");
    // The price depends on the number bought before, so it is worked out before the new ones are
    // added.
    call.player.Pay(offer.cost_type, offer.PriceOf(bought.Int(code), count));
    bought.Add(code, count);
    call.player.Grant(offer.purchase_item, count * offer.item_quantity);
    return call.Changed().With("reward", JsonObject{{offer.purchase_item, count * offer.item_quantity}});
}

// Finds the quest's record, which AdvanceLiberation makes when the area opens. Its absence means
// that the area is still closed.
Record ProgressOfAreaQuest(const Call& call, const Liberation_Quest_TableData& quest) {
    const Record progress = call.player.Data("liberation")[quest.liberation_chapter][quest.tid];
    Require(progress.Exists(), "This area isn't open yet.");
    return progress;
}

// How far a quest has come. Stage and star quests are worked out from the clears each time, while
// the others keep their own count in "V".
int ReachedInAreaQuest(const Call& call, const Liberation_Quest_TableData& quest) {
    if (quest.liberation_quest_type == "Stage")
        return call.player.ClearCount(quest.liberation_quest_condition);
    if (quest.liberation_quest_type != "Star") return ProgressOfAreaQuest(call, quest).Int("V");
    const int chapter = RowOf(call.tables.Liberation_Table(), quest.liberation_chapter).content_chapter_id;
    using enum Consts::LEVEL_DIFFICULTY;
    int stars = 0;
    // The goal is met by stars of the three difficulties together.
    for (const auto level : {normal, hard, veryhard}) stars += StarsOfChapter(call, chapter, level);
    return stars;
}

Reply Donate(Call& call) {
    const auto& quest = RowOf(call.tables.Liberation_Quest_Table(), call.request.Text("liberationQuestTid"));
    Require(quest.liberation_quest_type == "Donation", "This quest takes no donation.");
    Record progress = ProgressOfAreaQuest(call, quest);
    // At most what is still missing can be given: with a goal of 50 and 30 donated, the bound is
    // 20. So "V" can't pass the goal.
    const int count = call.request.Count("count", quest.completed_value - progress.Int("V"));
    call.player.Pay(quest.liberation_quest_condition, count);
    progress.Add("V", count);
    return call.Changed();
}

// Marks a reward as taken, for a single quest and for a whole area alike. The Record is passed by
// value but stands for the stored data, so the mark stays.
void TakeOnce(Record progress) {
    Require(progress.Int("R") == 0, "You have this reward already.");
    progress.Set("R", 1);
}

Reply ClaimAreaQuest(Call& call) {
    const auto& quest = RowOf(call.tables.Liberation_Quest_Table(), call.request.Text("liberationQuestTid"));
    // For stage and star quests this doesn't look at the quest's record; that the area is open is
    // checked by ProgressOfAreaQuest in the next step.
    Require(ReachedInAreaQuest(call, quest) >= quest.completed_value,
            "This quest has no reward for you now.");
    TakeOnce(ProgressOfAreaQuest(call, quest));
    call.player.GrantGroup(quest.quest_reward);
    return call.Rewarded();
}

Reply ClaimArea(Call& call) {
    const auto& area = RowOf(call.tables.Liberation_Table(), call.request.Text("liberationTid"));
    // Asks for rewards taken, not just for goals met: a quest that is finished but unclaimed still
    // holds the area back.
    for (const auto* quest : call.tables.Liberation_Quest_Table().GetDatas(area.tid))
        Require(ProgressOfAreaQuest(call, *quest).Int("R") == 1, "This area isn't free yet.");
    // The area's own "R" lies beside the records of its quests, in the same record.
    TakeOnce(call.player.Data("liberation")[area.tid]);
    for (const std::string& group : area.liberation_reward_all) call.player.GrantGroup(group);
    return call.Rewarded();
}

}  // namespace

// Gives the key under which a content's dish is kept. All kinds that begin with "stage_" share one
// dish, so "stage_main" and "stage_sub" both become "stage"; "total" becomes "total1", and other
// names stay as they are.
std::string FoodKeyOf(const std::string& content) {
    if (content == "total") return "total1";
    return content.starts_with("stage_") ? "stage" : content;
}

void AddUserDataRoutes(Routes& routes) {
    routes.AddBare("userdata/getdata", "datainfo");
    routes.Add("userdata/setusername", SetName);
    routes.Add("userdata/setabout",
               [](Call& call) { return SetAccountText(call, "AB", TypedText(call, LongestAbout)); });
    // Stores the tid from the table's row, so only a nation that the table has can be set.
    routes.Add("userdata/setnation", [](Call& call) {
        return SetAccountText(call, "NT",
                              RowOf(call.tables.Nation_Table(), call.request.Text("nationTid")).tid);
    });
    routes.Add("userdata/equipmenticon",
               [](Call& call) { return SetPicture(call, "IC", ITEM_ETC_SUBGROUP::icon, "qn_icon"); });
    routes.Add("userdata/equipmentline",
               [](Call& call) { return SetPicture(call, "LI", ITEM_ETC_SUBGROUP::edge, "qn_edge"); });
    routes.Add("userdata/setprograssindex", SetPrologueStep);
    routes.Add("userdata/setorganization", SaveTeams);
    routes.Add("userdata/tutorialclear", ClearTutorial);
    routes.Add("userdata/abilityactive", ActivateAbilities);
    routes.Add("userdata/abilityreset", ResetAbilities);
    routes.Add("userdata/setfood", ChooseFood);
    routes.Add("userdata/purchaseticket", BuyTickets);
    routes.Add("userdata/liberationdonation", Donate);
    routes.Add("userdata/getliberationquestreward", ClaimAreaQuest);
    routes.Add("userdata/getliberationreward", ClaimArea);
    routes.Acknowledge({"userdata/getorganization", "userdata/tutorialcheck", "userdata/addability",
                        "userdata/forceaddaccountexp", "userdata/foodcheck", "userdata/getrewardads",
                        "userdata/refreshads"});
}

}  // namespace server
