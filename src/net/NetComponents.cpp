#include "net/NetComponents.h"

#include "engine/object/Registration.h"
#include "net/RestApiManager.h"

void RegisterNetComponents() { REGISTER_COMPONENT(RestApiManager, SingletonBase); }
