#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"
#include "state/ServerValues.h"

#include <functional>

ENUM(MaintenanceType, None, Regular, Temporary, Emergency)

// The next maintenance that the server has announced, on the server's clock.
class MaintenanceInfo {
public:
    MaintenanceType Type = MaintenanceType::None;
    DateTime StartTime;
    DateTime EndTime;

    // Takes a whole reply.
    void SetInfo(JToken response);
    void SetInfo(MaintenanceType type, DateTime start, DateTime end);
    bool IsExist() const { return StartTime != DateTime() || EndTime != DateTime(); }
    // Asks the server, and calls back once the answer is taken.
    static void Check(std::function<void()> callback);
    // From when on the notice is shown.
    DateTime GetStartTime() const;
};
