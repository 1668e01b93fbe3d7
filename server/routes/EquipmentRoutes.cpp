#include "server/Routes.h"

namespace server {

void AddEquipmentRoutes(Routes& routes) {
    routes.AddBare("userequipment/getdata", "equipmentinfo");
    routes.AddBare("userinfinitypack/getdata", "infinitypackinfo");
    routes.AddBare("userinventory/getdata", "inventoryinfo");
}

}  // namespace server
