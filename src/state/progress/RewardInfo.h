#pragma once

#include "core/consts/Content.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"
#include "state/progress/RewardType.h"

#include <string>
#include <string_view>
#include <vector>

class SarnInfo;

// The rewards that a player gets once and has got. Each family chooses its own keys.
class RewardInfo {
public:
    using RewardStates = std::vector<Consts::RewardState>;

    // The section "rewardinfo". With `isClear` it replaces the families that it names.
    void UpdateRewardData(JToken token, bool isClear = false);
    // None for a family that the server never named.
    const OrderedSet<std::string>* GetRewardData(RewardType type) const { return _rewardData.Find(type); }
    void AddRewardData(RewardType type, const std::string& tid) { _rewardData[type].Add(tid); }
    // Whether a reward, or one of several, was not taken yet.
    bool IsReceivable(RewardType id, std::string_view key) const;
    bool IsReceivable(RewardType id, const std::vector<std::string>& keys) const;

    // The steps of a dungeon's rewards for stars, as DungeonInfo worked them out last; or none.
    void SetRewardStates(RewardType type, RewardStates states) { _rewardStates.Set(type, std::move(states)); }
    const RewardStates* GetStarRewardStates(RewardType type) const { return _rewardStates.Find(type); }

    // The red dots of the hero collection: the first registers them, the second lights them.
    static void SetCharacterCollectionReddot();
    void UpdateCharacterCollectionReddot() const;

private:
    bool HasCollectionMission(const std::string& groupId, const SarnInfo& hero) const;

    OrderedMap<RewardType, OrderedSet<std::string>> _rewardData;
    OrderedMap<RewardType, RewardStates> _rewardStates;
};
