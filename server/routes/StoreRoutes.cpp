#include "server/Routes.h"

namespace server {

void AddStoreRoutes(Routes& routes) { routes.AddBare("store/getdata", "storeinfo"); }

}  // namespace server
