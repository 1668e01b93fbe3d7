#include "scenes/intro/IntroRestApiManager.h"

#include "engine/base/Log.h"

void IntroRestApiManager::SetServer(ServerType) { NOT_BUILT(); }
