/*
 * Cross-checks the shipped tables, so that what one table gives, asks for or promises has its
 * counterpart in another. Columns are picked by pattern, their texts are gathered into sets, and
 * texts that name a reward group are turned into the items of that group. From these sets the
 * fixture answers what an item is good for, what can be earned and what a way in the navigation
 * table leads to, and the tests compare the answers row by row. Locks are checked too: that their
 * conditions can be met, and that no stages wait for each other in a circle.
 */
#include "content/ShippedTables.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Content_Table.h"
#include "tables/content/Event_Story_Table.h"
#include "tables/content/UserAccount_Level_Table.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Navi_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Option_Table.h"
#include "tables/items/Store_Table.h"
#include "tables/screens/Define_Table.h"
#include "tables/screens/Lock_Table.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <set>

// Everything that a player is given has a use, and there is a way to everything that he needs.
namespace {

// Where something is paid, given away or eaten.
const std::vector<Column> costs = {
    "Character_Awakening.item*",
    "Character_PC.str_item_piece_tid",
    "Define.opt_0*",
    "Equipment_Awaken.awaken_material*",
    "Equipment_Reinforce.*",
    "Item_Charge.cost_type",
    "Item_Use.tid",
    "LikeAbility_Item.tid",
    "Skill_Reinforce_Item.*",
    "Stage.need_cost_type",
    "Store.material_0*",
    "Store_Option.refresh_item",
};

// Which rewards a way speaks of, by its kind or by what it says. Those of stages and stores stand in their
// rows.
const std::map<std::string, std::vector<Column>> waysToRewards = {
    {"affection", {"LikeAbility_Talk_Reward.likeability_reward*"}},
    {"attendance", {"Attendance_Reward.attendance_reward"}},
    {"boxes", {"Item.item_use_effect_value"}},
    {"change", {"Equipment.change_item", "InfinityPack.change_item"}},
    {"first_clear", {"Stage.first_reward_clear"}},
    {"guide", {"Character_Guide.guide_reward"}},
    {"level", {"UserAccount_Level.reward_group_id"}},
    {"liberation", {"Liberation.liberation_reward_all", "Liberation_Quest.quest_reward"}},
    {"pass", {"Pass_Reward.free_reward", "Pass_Reward.paid_reward"}},
    {"post", {"Account.mail", "Coupon.coupon_reward", "Push.reward_group_id", "PvP_Tier.reward_*"}},
    {"quest", {"Quest.quest_reward"}},
    {"stars", {"Stage_Star.stage_clear_reward*"}},
    {"supplies", {"Supplies.supplies_reward*"}},
};

// Tickets are refilled every day up to a number of theirs.
bool IsRefilledDaily(const std::string& tid) {
    // The name's first letter gives way to "qn", so "i_x_ticket" is looked up as "qn_x_ticket".
    // The ending is tested first, which keeps other names from being looked up at all.
    return tid.ends_with("_ticket") &&
           TableManager::Instance()->Define_Table().Get("qn" + tid.substr(1)).opt_02_int > 0;
}

class WaysAndUsesTest : public ShippedTables {
protected:
    using Ids = std::set<std::string>;

    // Gathers the texts of all columns that fit at least one pattern. They are raw cells and
    // needn't be items or groups, so callers must look them up before they rely on them.
    static Ids In(const std::vector<Column>& patterns) {
        Ids found;
        for (const auto& [column, all] : texts)
            for (const Column pattern : patterns)
                if (Fits(pattern, column))
                    for (const Text& text : all) found.insert(text.text);
        return found;
    }
    // A text that names no group has no rows and adds nothing. Earned relies on this, since it
    // passes in texts of every sort.
    static Ids ItemsOf(const Ids& groups) {
        Ids items;
        for (const std::string& group : groups)
            for (const auto* row : Tables().Reward_Table().GetDatas(group)) items.insert(row->item_tid);
        return items;
    }

    static bool IsWorn(const Item_TableData& item) { return item.item_type == Consts::ITEM_TYPE::etc; }
    // Both kinds of jade pay alike.
    static std::string PaysAs(const std::string& tid) { return tid == "i_free_cash" ? "i_cash" : tid; }

    // A tid without a row in the item table counts as useful, because equipment has its own table.
    static bool HasUse(const std::string& tid) {
        using enum Consts::ITEM_USE_EFFECT;
        const auto* item = Tables().Item_Table().TryGetData(tid);
        if (!item || IsWorn(*item)) return true;  // as equipment is
        // Gathered at the first call and kept for all later ones, so the texts must be loaded by
        // then.
        static const Ids paid = In(costs);
        static const std::set uses = {exp_pellet,
                                      random,
                                      choice,
                                      single,
                                      create_character,
                                      cost_equip_reinforce,
                                      cost_infinity_stone_reinforce};
        // Three things count as a use: something costs it, using it has one of the effects above,
        // or it can be changed into another item.
        return paid.contains(PaysAs(tid)) || uses.contains(item->item_use_effect) ||
               !item->change_item.empty();
    }

    // Draws have no screen, and nothing here is sold for money or videos.
    static Ids Earned() {
        // Any text outside the tables named below may be a reward group, so a new table that gives
        // rewards counts by itself. The reward table must stay out: its own group names would make
        // every group look earned.
        Ids groups;
        for (const auto& [column, all] : texts)
            if (!column.starts_with("Draw.") && !column.starts_with("Ad.") &&
                !column.starts_with("Hot_Deal.") && !column.starts_with("Store.") &&
                !column.starts_with("Reward."))
                for (const Text& text : all) groups.insert(text.text);
        // Goods come back one by one here, if they have neither a use_cost nor the purchase type
        // "ad".
        for (const auto& goods : Tables().Store_Table().DataArray())
            if (goods.use_cost == 0 && goods.purchase_type != "ad") groups.insert(goods.product);
        // Both jades are kept under one name, so whoever searches this set has to put the tid
        // through PaysAs first.
        Ids items;
        for (const std::string& tid : ItemsOf(groups)) items.insert(PaysAs(tid));
        return items;
    }

    // Takes in what a stage gives for wins and by the day. Rewards for a first clear are left out,
    // as they have a way of their own in waysToRewards.
    static Ids StagesGive(const auto& isMeant) {
        Ids groups;
        for (const auto& stage : Tables().Stage_Table().DataArray())
            if (isMeant(stage))
                for (const auto* list : {&stage.reward_01_info, &stage.daily_reward})
                    groups.insert(list->begin(), list->end());
        return ItemsOf(groups);
    }
    // The price doesn't matter here, unlike in Earned: a way may well lead to goods that cost
    // money.
    static Ids StoresGive(const auto& isMeant) {
        Ids groups;
        for (const auto& goods : Tables().Store_Table().DataArray())
            if (isMeant(goods)) groups.insert(goods.product);
        return ItemsOf(groups);
    }
    // Stages and stores are searched by their rows, and all other kinds by the columns in
    // waysToRewards. A kind that is missing there finds nothing, so its way fails the test until
    // it gets an entry.
    static Ids WhatIsFoundBy(const NaviTypeValuePair& way) {
        using enum Consts::ITEM_NAVI_SORT_TYPE;
        using Consts::CONTENTS_TYPE_ID;
        switch (way.Type) {
            case content:
                return StagesGive([&](const auto& stage) { return stage.content_link_id == way.Value; });
            case event_main:
                return StagesGive([&](const auto& stage) { return ToText(stage.theme_id) == way.Value; });
            case stage_normal:
            case stage_hard:
            case stage_veryhard:
                return StagesGive([&](const auto& stage) {
                    // The three kinds of way must follow each other in the order of the
                    // difficulties, the first of which is 0. So stage_normal looks for 0 and the
                    // next kind for 1.
                    return ToInt(stage.level_difficulty) == ToInt(way.Type) - ToInt(stage_normal) &&
                           (stage.contents_type_id == CONTENTS_TYPE_ID::stage_main ||
                            stage.contents_type_id == CONTENTS_TYPE_ID::stage_sub);
                });
            case store: return StoresGive([&](const auto& goods) { return goods.group_id == way.Value; });
            case cook:
            case like:
                return StoresGive([&](const auto& goods) { return goods.store_type == NameOf(way.Type); });
            // Here the store's type differs from the name of the way, so it can't share the case
            // above.
            case production: return StoresGive([](const auto& goods) { return goods.store_type == "craft"; });
            default: break;
        }
        // A massage is told apart by its value, any other way by the name of its kind.
        const auto found = waysToRewards.find(way.Type == massage ? way.Value : NameOf(way.Type));
        return found == waysToRewards.end() ? Ids() : ItemsOf(In(found->second));
    }
    // Only these three kinds point to a row of another table. The rest have nothing to look up and
    // pass.
    static bool IsThere(const NaviTypeValuePair& way) {
        using enum Consts::ITEM_NAVI_SORT_TYPE;
        if (way.Type == content) return Tables().Content_Table().TryGetData(way.Value) != nullptr;
        if (way.Type == store) return Tables().Store_Option_Table().TryGetData(way.Value) != nullptr;
        // The kind is tested first because std::stoi throws on a value that isn't a number.
        return way.Type != event_main ||
               !Tables().Event_Story_Table().GetEventData(std::stoi(way.Value)).tid.empty();
    }
    // "daily" and "awakening" stand for no reward, so they are answered before any rewards are
    // searched.
    static bool LeadsTo(const NaviTypeValuePair& way, const std::string& tid) {
        if (way.Value == "daily") return IsRefilledDaily(tid);
        if (way.Value != "awakening") return WhatIsFoundBy(way).contains(tid);
        // Equipment grows out of the same piece of the tier below.
        const std::string below = tid.substr(0, tid.size() - 1) + ToText(tid.back() - '1');
        // For a tid that ends in 3, '3' - '1' is 2, so the piece that ends in 2 must exist. This
        // holds only while the tier is a single digit at the end.
        return Tables().Equipment_Table().TryGetData(below) != nullptr;
    }
};

TEST_F(WaysAndUsesTest, WhateverIsGivenIsGoodForSomething) {
    for (const auto& reward : Tables().Reward_Table().DataArray())
        EXPECT_TRUE(HasUse(reward.item_tid)) << reward.tid << " gives " << reward.item_tid;
}

TEST_F(WaysAndUsesTest, WhateverIsAskedForCanBeEarned) {
    const Ids earned = Earned();
    // Patterns such as "Equipment_Reinforce.*" take in whole tables, so texts that are no items
    // are skipped here.
    for (const std::string& tid : In(costs))
        if (const auto* item = Tables().Item_Table().TryGetData(tid); item && !IsWorn(*item))
            EXPECT_TRUE(earned.contains(PaysAs(tid)) || IsRefilledDaily(tid)) << tid;
}

// What is worn says it itself, and tokens of heroes become heroes.
TEST_F(WaysAndUsesTest, ThePlayerIsToldWhereEachThingIsFound) {
    // Whatever is paid or given needs a row. The missing ones are gathered first, so that one
    // message names them all.
    Ids wanted = In(costs), lost;
    wanted.merge(In({"Reward.item_tid"}));
    for (const std::string& tid : wanted) {
        const auto* item = Tables().Item_Table().TryGetData(tid);
        const bool isPiece =
            Tables().Equipment_Table().TryGetData(tid) || Tables().InfinityPack_Table().TryGetData(tid);
        // Texts that are neither pieces nor held items drop out here, along with the tokens.
        const bool isHeld = item && !IsWorn(*item) && item->item_type != Consts::ITEM_TYPE::token;
        if ((isPiece || isHeld) && !Tables().Navi_Table().ContainsNaviData(tid)) lost.insert(tid);
    }
    EXPECT_THAT(lost, testing::IsEmpty()) << "add a row to Navi_Table.json";
}

TEST_F(WaysAndUsesTest, EachWayLeadsToWhatItPromises) {
    for (const auto& row : Tables().Navi_Table().DataArray())
        for (const NaviTypeValuePair& way : Tables().Navi_Table().GetNaviDataList(row.tid))
            EXPECT_TRUE(IsThere(way) && LeadsTo(way, row.tid))
                << row.tid << ": " << NameOf(way.Type) << " " << way.Value;
}

TEST_F(WaysAndUsesTest, EveryLockOpensOneDay) {
    for (const auto& lock : Tables().Lock_Table().DataArray())
        for (const OpenConditionData& condition : Tables().Lock_Table().GetOpenConditions(lock.tid)) {
            if (condition.Type == condition.ByStage)
                EXPECT_TRUE(Tables().Stage_Table().TryGetData(condition.Value)) << lock.tid;
            // The number of rows is taken as the highest level, so the table needs one row for
            // each level.
            if (condition.Type == condition.ByLevel)
                EXPECT_LE(std::stoi(condition.Value), Tables().UserAccount_Level_Table().ArrayCount())
                    << lock.tid;
        }
}

// A stage whose lock asks for that stage, in however many steps, never opens.
TEST_F(WaysAndUsesTest, NoStageWaitsForItself) {
    Ids open;
    const auto isDue = [&](const Stage_TableData& stage) {
        // Conditions other than stages count as met, and a stage without conditions is due at
        // once.
        return std::ranges::all_of(
            Tables().Lock_Table().GetOpenConditions(stage.lock_tid), [&](const auto& condition) {
                return condition.Type != condition.ByStage || open.contains(condition.Value);
            });
    };
    const auto& stages = Tables().Stage_Table().DataArray();
    // Starting at 1 lets the first round run while nothing is open. Each round opens the stages
    // whose conditions are met, until one adds nothing. If C waits for B and B for A, and the
    // table lists them as C, B, A, three rounds open one each and the fourth ends the loop.
    for (std::size_t before = 1; before != open.size();) {
        before = open.size();
        for (const auto& stage : stages)
            if (isDue(stage)) open.insert(stage.tid);
    }
    // Stages in a circle never get in, nor do those that wait for one of them or for a stage that
    // doesn't exist.
    for (const auto& stage : stages)
        EXPECT_TRUE(open.contains(stage.tid))
            << stage.tid << " can't open: " << stage.lock_tid << " waits for it";
}

// An item that nobody can have and nothing asks for is left over. Only currencies may be: the game knows
// their names.
TEST_F(WaysAndUsesTest, NothingIsLeftOver) {
    Ids known = In(costs);
    known.merge(Earned());
    // A currency is recognised by its tid being a name in TICKET_TYPE.
    for (const auto& item : Tables().Item_Table().DataArray())
        if (!IsWorn(item) && item.item_type != Consts::ITEM_TYPE::token)
            EXPECT_TRUE(known.contains(PaysAs(item.tid)) || Parse<Consts::TICKET_TYPE>(item.tid)) << item.tid;

    Ids named = {"reward_talk"};  // the server gives it for a conversation
    // Draws and paid goods count here, unlike in Earned, since it only matters that something
    // names the group. Reward rows would name themselves, so they are left out.
    for (const auto& [column, all] : texts)
        if (!column.starts_with("Reward."))
            for (const Text& text : all) named.insert(text.text);
    for (const auto& reward : Tables().Reward_Table().DataArray())
        EXPECT_TRUE(named.contains(reward.group_id)) << reward.tid << " is never given";
}

}  // namespace
