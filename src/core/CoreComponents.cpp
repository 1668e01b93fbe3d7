/*
 * Makes the core managers, components and assets known to the engine, from the general to the
 * particular. The UI's classes come first, then the base of the singletons with the managers built
 * on it, then the assets, and at the end the lists of the sub-folders.
 */
#include "core/CoreComponents.h"

#include "core/AdvertisingSettings.h"
#include "core/AnalyticsManager.h"
#include "core/CDNData.h"
#include "core/DeepLinkManager.h"
#include "core/DeviceRotateChecker.h"
#include "core/GameManager.h"
#include "core/LevelPlayManager.h"
#include "core/LocalizeManager.h"
#include "core/ManagerLoader.h"
#include "core/PCResolutionObject.h"
#include "core/ResourceManager.h"
#include "core/Singleton.h"
#include "core/SpineConverter.h"
#include "core/SteamworksManager.h"
#include "core/TimerManager.h"
#include "core/WindowScreenModeChecker.h"
#include "engine/object/Registration.h"
#include "engine/ui/UiComponents.h"

void RegisterCoreComponents() {
    RegisterUiComponents();  // the virtual cursor builds on the UI's pointer
    // The managers below name this class as their base, so it is registered ahead of them.
    REGISTER_COMPONENT(SingletonBase, Component);
    REGISTER_COMPONENT(AnalyticsManager, SingletonBase);
    REGISTER_COMPONENT(DeepLinkManager, SingletonBase);
    REGISTER_COMPONENT(DeviceRotateChecker, SingletonBase);
    REGISTER_COMPONENT(GameManager, SingletonBase);
    REGISTER_COMPONENT(LevelPlayManager, SingletonBase);
    REGISTER_COMPONENT(LocalizeManager, SingletonBase);
    // This one is registered directly under Component, unlike the managers around it.
    REGISTER_COMPONENT(ManagerLoader, Component);
    REGISTER_COMPONENT(ResourceManager, SingletonBase);
    REGISTER_COMPONENT(SteamworksManager, SingletonBase);
    REGISTER_COMPONENT(TimerManager, SingletonBase);
    REGISTER_COMPONENT(WindowScreenModeChecker, Component);
    REGISTER_COMPONENT(SpineConverter, Component);
    REGISTER_ASSET(AdvertisingSettings);
    REGISTER_ASSET(CDNData);
    REGISTER_ASSET(PCResolutionObject);

    // The sub-folders come last, when the classes above are already known and can serve as bases.
    RegisterSoundComponents();
    RegisterInputComponents();
    RegisterScenePartComponents();
}
