#pragma once

#include "engine/base/Ref.h"
#include "engine/object/Routine.h"

struct Event_TableData;

// Greets the player, once for each log-in and each new day, with the boards of daily rewards and the events
// that are running, one after the other. When it is stopped half way, it goes on from there the next time,
// also after a battle.
class AttendanceChecker : public Referable {
public:
    Routine Show();

private:
    Routine CollectDueEvents();
    void Finish();

    bool _hasTime = false;
};

struct AttendanceComparer {
    // By the start of their boards: 1 when that of `a` is later, -1 when it is earlier.
    static int Compare(const Event_TableData& a, const Event_TableData& b);
};
