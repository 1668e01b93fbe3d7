/*
 * Reads the announced maintenance out of a server reply and works out when its notice begins,
 * which is some minutes before the start.
 */
#include "state/account/MaintenanceInfo.h"

#include "net/RestApiManager.h"
#include "state/Shorthands.h"

using namespace shorthands;

void MaintenanceInfo::SetInfo(JToken response) {
    ReadSection("maintenance", response, [&] {
        const auto announced = ServerMap(response).Map("result");
        std::string type;
        DateTime start, end;
        announced.Read("T", type);
        announced.Read("ST", start);
        announced.Read("ET", end);
        // An unreadable type counts as None. All three values come from fresh locals, so nothing
        // of an earlier announcement survives in part.
        SetInfo(ParseNameOrNumber<MaintenanceType>(type).value_or(MaintenanceType::None), start, end);
    });
}

void MaintenanceInfo::SetInfo(MaintenanceType type, DateTime start, DateTime end) {
    Type = type;
    StartTime = start;
    EndTime = end;
}

void MaintenanceInfo::Check(std::function<void()> callback) {
    RestApiManager::Instance()->RequestGlobalGetMaintenanceData(std::move(callback));
}

DateTime MaintenanceInfo::GetStartTime() const {
    const int leadSeconds = Define("qn_maintance_popup").opt_01_int;
    // The constant is in seconds and the division drops what is short of a minute: 630 seconds put
    // the notice 10 minutes ahead of the start.
    return StartTime - TimeSpan::FromMinutes(leadSeconds / 60);
}
