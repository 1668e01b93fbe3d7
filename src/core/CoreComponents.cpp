#include "core/CoreComponents.h"

#include "core/AdvertisingSettings.h"
#include "core/AnalyticsManager.h"
#include "core/DeepLinkManager.h"
#include "core/DeviceRotateChecker.h"
#include "core/GameManager.h"
#include "core/LevelPlayManager.h"
#include "core/LocalizeManager.h"
#include "core/ManagerLoader.h"
#include "core/PCResolutionObject.h"
#include "core/ResourceManager.h"
#include "core/SpineConverter.h"
#include "core/SteamworksManager.h"
#include "core/TimerManager.h"
#include "core/WindowScreenModeChecker.h"
#include "core/audio/AudioManager.h"
#include "core/audio/ExtraSoundObject.h"
#include "core/audio/LocalizeAudioManager.h"
#include "core/input/ControllerData.h"
#include "core/input/CursorController.h"
#include "core/input/InputManager.h"
#include "core/input/Joystick.h"
#include "core/input/UICursor.h"
#include "core/scene/AvoidSpace.h"
#include "core/scene/EventDetector.h"
#include "core/scene/Followers.h"
#include "core/scene/SceneParts.h"
#include "engine/object/Registration.h"
#include "engine/ui/UiComponents.h"

void RegisterCoreComponents() {
    RegisterUiComponents();  // the virtual cursor builds on the UI's pointer
    REGISTER_COMPONENT(SingletonBase, Component);
    REGISTER_COMPONENT(AnalyticsManager, SingletonBase);
    REGISTER_COMPONENT(AudioManager, SingletonBase);
    REGISTER_COMPONENT(DeepLinkManager, SingletonBase);
    REGISTER_COMPONENT(DeviceRotateChecker, SingletonBase);
    REGISTER_COMPONENT(GameManager, SingletonBase);
    REGISTER_COMPONENT(InputManager, SingletonBase);
    REGISTER_COMPONENT(LevelPlayManager, SingletonBase);
    REGISTER_COMPONENT(LocalizeManager, SingletonBase);
    REGISTER_COMPONENT(ManagerLoader, Component);
    REGISTER_COMPONENT(ResourceManager, SingletonBase);
    REGISTER_COMPONENT(SteamworksManager, SingletonBase);
    REGISTER_COMPONENT(TimerManager, SingletonBase);
    REGISTER_COMPONENT(WindowScreenModeChecker, Component);

    REGISTER_COMPONENT(ExtraSoundObject, Component);
    REGISTER_COMPONENT(CursorController, InputModule);
    REGISTER_COMPONENT(CursorInputModule, PointerSource);
    REGISTER_COMPONENT(Joystick, Component);
    REGISTER_COMPONENT(UICursor, Component);

    REGISTER_COMPONENT(AvoidSpace, Component);
    REGISTER_COMPONENT(EventDetector, Component);
    REGISTER_COMPONENT(DistanceEventDetector, EventDetector);
    REGISTER_COMPONENT(EventSystemSwitcher, Component);
    REGISTER_COMPONENT(GhostUnitToUnit, Component);
    REGISTER_COMPONENT(MapSceneManager, Component);
    REGISTER_COMPONENT(PositionSorter, Component);
    REGISTER_COMPONENT(QuadMatchCameraSize, Component);
    REGISTER_COMPONENT(RotationObject, Component);
    REGISTER_COMPONENT(SpineConverter, Component);
    REGISTER_COMPONENT(TransformSorter, Component);
    REGISTER_COMPONENT(UnitScaler, Component);
    REGISTER_COMPONENT(UnitScalerAnimationSink, UnitScaler);

    REGISTER_ASSET(AdvertisingSettings);
    REGISTER_ASSET(ControllerData);
    REGISTER_ASSET(LocalizeAudioManager);
    REGISTER_ASSET(PCResolutionObject);
}
