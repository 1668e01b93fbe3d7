#include "server/Routes.h"

namespace server {

void AddHeroRoutes(Routes& routes) { routes.AddBare("usercharacter/getdata", "characterinfo"); }

}  // namespace server
