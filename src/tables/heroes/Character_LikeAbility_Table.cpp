/*
 * Hands out a single profile text of a hero, picked by kind, as a copy.
 */
#include "tables/heroes/Character_LikeAbility_Table.h"

std::string Character_LikeAbility_Table::GetData(std::string_view tid, LikeAbilityInfoType type) const {
    const auto* hero = TryGetData(tid);
    // An unknown hero gives the same empty text as a blank column, so callers can't tell the two
    // apart.
    if (!hero) return {};
    switch (type) {
        case LikeAbilityInfoType::Constellation: return hero->constellation;
        case LikeAbilityInfoType::Height: return hero->height;
        case LikeAbilityInfoType::Birthday: return hero->birthday;
        case LikeAbilityInfoType::Like: return hero->like;
        case LikeAbilityInfoType::Hate: return hero->hate;
        case LikeAbilityInfoType::CV: return hero->cast_voice_01;
        case LikeAbilityInfoType::Significant: return hero->significant;
    }
    // Reached only by a type outside the cases above.
    return {};
}

std::vector<GiftItemData> Character_LikeAbility_Table::GetGiftItemList(std::string_view tid) const {
    if (!TryGetData(tid)) return {};
    return std::vector<GiftItemData>(3, {" ", 0});
}
