#pragma once

#include "engine/base/Ordered.h"

#include <string>

// How much a hero likes the player.
struct CharacterLikeAbilityInfo {
    std::string Tid;
    int Level = 1;
    int Exp = 0;  // within the level
    int CumulativeExp = 0;
};

// The affection of every hero, also of those that the player does not have yet.
class LikeAbilityinfo {
public:
    // A hero that has no record yet gets one; other ids have none.
    CharacterLikeAbilityInfo* TryGetData(const std::string& tid);

private:
    OrderedMap<std::string, CharacterLikeAbilityInfo> _characterLikeAbilityInfos;
};
