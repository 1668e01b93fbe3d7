#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/object/Routine.h"

#include <string>
#include <vector>

class ExImage;
class ExTMPUI;
struct Stage_TableData;

// The floor of the endless mode, and what the next one pays.
class UICombatInfinity : public Component {
public:
    Ref<ExTMPUI> _levelTMP;  // its text has a place for the floor
    Ref<Object> _rewardObj;
    Ref<Object> _nextObj;
    std::vector<Ref<ExImage>> _rewardImages;  // with the next, one slot for each reward
    std::vector<Ref<ExTMPUI>> _rewardTMPs;
    FIELDS(UICombatInfinity, _levelTMP, _rewardObj, _nextObj, _rewardImages, _rewardTMPs)

    void Show(const Stage_TableData* stage);
    // A floor is cleared; this is the next one.
    void Clear(const std::string& stageTid);
    void UpdateLevel(int level);
    // As many rows of these reward groups as there are slots.
    void ShowReward(const std::vector<std::string>& rewardTids);
    void CloseReward();
    OPERATIONS(UICombatInfinity, CloseReward)

private:
    // Cheers the player on for a moment.
    Routine ShowNext();

    RoutineSlot _next;
};
