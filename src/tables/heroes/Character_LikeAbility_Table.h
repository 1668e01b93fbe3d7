#pragma once

#include "engine/base/Enum.h"
#include "tables/BaseTable.h"
#include "tables/heroes/AffectionRows.h"

ENUM(LikeAbilityInfoType, Constellation, Height, Birthday, Like, Hate, CV, Significant)

// A gift slot of a hero: the item and the affection it gives.
struct GiftItemData {
    std::string ItemTid;
    int ItemExpValue = 0;
};

// The heroes' profiles.
class Character_LikeAbility_Table : public BaseTable<Character_LikeAbility_TableData> {
public:
    // One line of a hero's profile; empty for an unknown hero.
    std::string GetData(std::string_view tid, LikeAbilityInfoType type) const;
    // The three gift slots of a hero. They are never filled: their item " " is none.
    std::vector<GiftItemData> GetGiftItemList(std::string_view tid) const;
};
