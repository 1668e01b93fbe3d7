/*
 * Works out how items, frames, flags and rank badges look on a cell. ItemLook::Of chooses the
 * table by item type and turns the row into icon, grade and name id; a grade can then pick a
 * FrameColours, which paints itself onto an image and a gradient. Unknown ids give no look, while
 * odd grades and ranks fall back to a default.
 */
#include "ui/cells/CellHelpers.h"

#include "engine/base/Colour.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "tables/PlainTables.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Collection_Monster_Table.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

namespace {

// Works for any table whose rows have equip_icon, equip_grade and equip_str.
template <class Row>
std::optional<ItemLook> LookOfPiece(const Row* row) {
    if (!row) return std::nullopt;
    return ItemLook{row->equip_icon, ToInt(row->equip_grade), row->equip_str};
}

ItemLook LookOfItem(const Item_TableData& row) {
    if (row.item_type != Consts::ITEM_TYPE::etc) return {row.icon_id, row.item_grade, row.item_name_text_id};
    // Only etc items get this far, and their grade is always 0, which OfGrade treats like grade 1.
    // Trophies show a medal picked by their tid, except those with the tier_pvp effect.
    const bool showsMedal = row.item_etc_subgroup == Consts::ITEM_ETC_SUBGROUP::trophy &&
                            row.item_acquire_effect != Consts::ITEM_ACQUIRE_EFFECT::tier_pvp;
    return {showsMedal ? Utils::GetTrophyName(row.tid) : row.icon_id, 0, row.item_name_text_id};
}

// A whole hero is shown as the jewel of its tier, under the name of its pieces.
ItemLook LookOfHero(const Character_PC_TableData& hero) {
    const auto* pieces = Tables().Item_Table().TryGetData(hero.str_item_piece_tid);
    return {ExtensionMethod::ToAwakenIcon(hero.tier_grade), hero.tier_grade,
            pieces ? pieces->item_name_text_id : ""};
}

}  // namespace

std::optional<ItemLook> ItemLook::Of(const std::string& tid, Consts::ITEM_TYPE type) {
    using enum Consts::ITEM_TYPE;
    const TableManager& tables = Tables();
    if (type == infinity_pack) return LookOfPiece(tables.InfinityPack_Table().TryGetData(tid));
    if (ExtensionMethod::IsEquip(type)) return LookOfPiece(tables.Equipment_Table().TryGetData(tid));
    if (type == soul) {
        const auto* monster = tables.Collection_Monster_Table().TryGetData(tid);
        if (!monster) return std::nullopt;
        return ItemLook{monster->item_icon, monster->monster_grade, monster->monster_str};
    }
    if (const auto* item = tables.Item_Table().TryGetData(tid)) return LookOfItem(*item);
    // Reached when Item_Table has no such tid: a character_coin may then name a whole hero, and
    // any other type has no look.
    const auto* hero = type == character_coin ? tables.Character_PC_Table().TryGetData(tid) : nullptr;
    return hero ? std::optional(LookOfHero(*hero)) : std::nullopt;
}

FrameColours FrameColours::OfGrade(int grade) {
    static constexpr FrameColours frames[] = {{"#BCBCBC", "#6C6B79", "#363533"},
                                              {"#98fe68", "#35674f", "#293953"},
                                              {"#00ffcc", "#1f6dd6", "#393d60"},
                                              {"#df92ff", "#7e47ad", "#4a4368"},
                                              {"#ffdf4a", "#e3963e", "#6d4545"}};
    // Grade 5 reads frames[4]; 0 and 6 both read frames[0].
    return frames[grade >= 1 && grade <= std::ssize(frames) ? grade - 1 : 0];
}

void FrameColours::Paint(Image& lineImage, GradientEffect& gradient) const {
    ExtensionMethod::SetColor(lineImage, line);
    // The start colour sits at 0.3 and the end colour at 1. Both strings must parse, as the
    // results are used directly.
    gradient.keys = {{0.3f, *Colour::Parse(start)}, {1, *Colour::Parse(end)}};
}

void Utils::ShowFlag(Image& image, const std::string& nationTid) {
    const Nation_Table& nations = Tables().Nation_Table();
    if (const auto* nation = nationTid.empty() ? nations[0] : nations.TryGetData(nationTid))
        ExtensionMethod::SetSprite(image, nation->nation_img);
}

void Utils::ShowRankBadge(const std::vector<Ref<Object>>& badges, int rank) {
    // With four badges rank 2 shows index 1, while ranks 0 and 7 show index 3.
    ShowOnly(badges, (rank >= 1 && rank <= 3 ? rank : static_cast<int>(badges.size())) - 1);
}
