#include "server/Routes.h"

namespace server {

void AddPvpRoutes(Routes& routes) {
    routes.Add("pvp/getrankdata", [](Call&) { return Reply({}); });
}

}  // namespace server
