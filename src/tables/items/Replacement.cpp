/*
 * Chooses what the player gets for an item already owned, and takes the amount from one row of
 * constants with a column for each case.
 */
#include "tables/items/Replacement.h"

#include "tables/TableManager.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/screens/Define_Table.h"

Replacement Replacement::Of(const Item_TableData& item, const TableManager& tables) {
    const Define_TableData& amounts = tables.Define_Table().Get("qn_owned_again");
    const auto* hero =
        item.IsHero() ? tables.Character_PC_Table().TryGetData(item.item_use_effect_value) : nullptr;
    // A hero item whose hero has no row goes on to i_free_cash below.
    if (hero) return {hero->str_item_piece_tid, amounts.opt_03_int};
    const bool isCostume = item.item_etc_subgroup == Consts::ITEM_ETC_SUBGROUP::costume;
    return {"i_free_cash", isCostume ? amounts.opt_01_int : amounts.opt_02_int};
}
