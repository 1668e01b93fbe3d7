#include "core/CoreComponents.h"

#include "core/DeviceRotateChecker.h"
#include "core/LocalizeManager.h"
#include "core/ResourceManager.h"
#include "core/SteamworksManager.h"
#include "core/TimerManager.h"
#include "engine/object/Registration.h"

void RegisterCoreComponents() {
    REGISTER_COMPONENT(SingletonBase, Component);
    REGISTER_COMPONENT(DeviceRotateChecker, SingletonBase);
    REGISTER_COMPONENT(LocalizeManager, SingletonBase);
    REGISTER_COMPONENT(ResourceManager, SingletonBase);
    REGISTER_COMPONENT(SteamworksManager, SingletonBase);
    REGISTER_COMPONENT(TimerManager, SingletonBase);
}
