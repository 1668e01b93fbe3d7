#include "server/Routes.h"

namespace server {

void AddClanRoutes(Routes& routes) { routes.AddNamed("userclan/getdata", "claninfo"); }

}  // namespace server
