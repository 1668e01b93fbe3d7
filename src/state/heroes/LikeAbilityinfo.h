#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <string>
#include <string_view>

// How much a hero likes the player.
class CharacterLikeAbilityInfo {
public:
    std::string Tid;
    int Level = 1;
    int Exp = 0;  // within the level
    int CumulativeExp = 0;
    DateTime NowTime = {};
    int GiftCount = 0;
    int GiftResetCount = 0;
    int TouchCount = 0;
    int RewardIndex = 0;
    int MemorialIndex = 0;  // how many of the hero's memorial stories are open

    void UpdateCharacterLikeAbility(const std::string& tid, JToken token);
    int LeftGiftCount() const;
};

// The affection of every hero, also of those that the player does not have yet.
class LikeAbilityinfo {
public:
    // Take the members of the section "likeabilityinfo", and one of them with its wrapping.
    void UpdateCharacterLikeAbility(JToken members);
    void SetLikeAbilityInfoDict(const std::string& tid, JToken token);
    // Give one hero, or all that the player has, the stats of their affection.
    void UpdateLikeAbilityStat(const std::string& tid);
    void UpdateLikeAbilityStats();

    // A hero that has no record yet gets one; other ids have none.
    CharacterLikeAbilityInfo* TryGetData(const std::string& tid);
    CharacterLikeAbilityInfo* GetData(const std::string& tid) { return TryGetData(tid); }
    // Of today, all heroes together.
    int TouchCount() const;
    int LeftTouchCount() const;
    bool IsClearMemorial(std::string_view stageTid) const;

private:
    OrderedMap<std::string, CharacterLikeAbilityInfo> _characterLikeAbilityInfos;
};
