#pragma once

#include "core/SharedList.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <boost/json/fwd.hpp>

#include <string>
#include <string_view>
#include <vector>

class AllEquipInfo;
struct ItemCellData;
struct RewardCellData;

// Turns what the server and the tables say about rewards into the tiles that show them, and the server's
// record of the player's equipment into the game's. A token may be absent and gives an empty list then; one
// that is not as it should be throws a ServerValueError.
namespace Utils {

using ExtensionMethod::JToken;

// The "reward" of a reply: a tile for each piece of equipment, one for all that is stacked. Heroes come
// first, then the rewards for the first time.
SharedList<ItemCellData> ToRewardCellDatas(JToken reward);
// Adds the rewards of another reply to a list. Equipment keeps a tile for each piece, all else goes on that
// of its kind.
void AddRewardCells(SharedList<ItemCellData>& list, const SharedList<ItemCellData>& more);
// Wherever rewards are listed, a hero is seen before all else.
void PutHeroesFirst(SharedList<ItemCellData>& rewards);
// The rewards of each run of a sweep.
std::vector<SharedList<ItemCellData>> ToSweepRewardCellDatas(JToken response);
// The levels of season passes.
SharedList<ItemCellData> ToRewardCellDatasForPass(JToken token);
// Rewards in the form {"id", "amount", "type"}, each id once.
std::vector<RewardCellData> GetRewardCellDatas(JToken token);
// The ids of all subscriptions in a reward.
std::vector<std::string> GetSubscribeTid(JToken reward);

// What a reward group of the tables shows; with `isTotalWeight` only the rows that have this value there.
SharedList<ItemCellData> ToItemCellDatas(std::string_view rewardGroupId);
SharedList<ItemCellData> ToItemCellDatas(std::string_view rewardGroupId, int isTotalWeight);
// Of rewards that are still to come: a hero whom the player has comes as pieces, a costume or a frame as
// jade, and so does the second of two.
void ReplaceOwned(SharedList<ItemCellData>& rewards);

AllEquipInfo ToEquipInfos(JToken userEquipmentInfo);
AllEquipInfo ToInfinityPackInfos(JToken userInfinityPackInfo);

// What a request for giving a present to a hero says; empty for nothing to give.
OrderedMap<std::string, std::string> GetLikeAbilityUseItemDic(const std::string& tid, int count);
boost::json::object GetRemoteConfig(std::string_view key, std::string_view json);

}  // namespace Utils
