#include "server/Routes.h"

namespace server {

void AddBossRoutes(Routes& routes) { routes.Acknowledge({"total/getdata"}); }

}  // namespace server
