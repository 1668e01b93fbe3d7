#pragma once

#include <string>

struct Item_TableData;
struct Store_TableData;

// What the cells and pop-ups of the stores ask about goods.
namespace StoreRules {

// The text for how many may still be bought, which says in what time; empty when there is no limit.
std::string LimitTextOf(const Store_TableData& goods);
// That text with the number.
std::string LimitOf(const Store_TableData& goods);
int Left(const Store_TableData& goods);
bool IsSoldOut(const Store_TableData& goods);
// Whether these are pieces of a hero whose breakthroughs need no more of them; nothing else does.
bool HasEnoughPieces(const Store_TableData& goods);
// Whether the player has room for so many of the goods; if not, he is told.
bool HasRoomFor(const Store_TableData& goods, int count = 1);
// The same for the vigour in so many rewards of a group: what he can't hold would be lost.
bool HasRoomForVigour(const std::string& rewardGroup, int count);
// How many rewards of a group that is; any number when there is no vigour in them.
int RoomForVigour(const std::string& rewardGroup);
// Whether a running delivery spares the player the videos.
bool IsFreeOfVideos();
// How many whole days a delivery still goes on; below 0 it doesn't.
int DaysLeft(const std::string& goodsTid);
// The item that goods begin with, if it is one.
const Item_TableData* FirstItemOf(const Store_TableData& goods);
// A price in hundredths, as "4.99".
std::string Money(int hundredths);

}  // namespace StoreRules
