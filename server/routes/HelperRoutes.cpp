#include "server/Routes.h"

namespace server {

void AddHelperRoutes(Routes& routes) {
    routes.AddNamed("userhelper/getdata", "helperinfo");
    routes.AddNamed("userhotdeal/getdata", "hotdealinfo");
}

}  // namespace server
