#pragma once

#include "state/heroes/SarnTeamData.h"

#include <functional>

class ExTMPUI;
struct Stage_TableData;

// What the screens that form teams have in common.
namespace TeamRules {

// A team's record has one more place, which the screens don't offer.
inline constexpr int SlotCount = 3;

inline bool IsHelper(const std::shared_ptr<SarnInfo>& hero) { return hero && hero->IsLent(); }
// A borrowed hero leaves, unless another one, of another lender or slot, has taken his place meanwhile.
void RemoveHelper(SarnTeamData& team, const SarnInfo& helper);

enum class HelperVerdict { Stays, Refused, Replaced };
// Asks the server whether a hero is still lent, and tells the player if it is not. Any other hero, and none,
// stays at once.
void CheckHelper(const std::shared_ptr<SarnInfo>& hero, std::function<void(HelperVerdict)> decided);

// The event that a stage belongs to; empty for other stages, and for none.
std::string EventOf(const Stage_TableData* stage);
// What the bonus heroes of a team add to the event's reward, as "15%".
std::string EventBonusText(const std::string& eventTid, const SarnTeamData* team);

// The team's own power, in red where the stage asks for more.
void ShowPower(ExTMPUI& label, const SarnTeamData& team, const Stage_TableData* stage);

}  // namespace TeamRules
