#include "core/CoreComponents.h"

#include "core/TimerManager.h"
#include "engine/object/Registration.h"

void RegisterCoreComponents() {
    REGISTER_COMPONENT(SingletonBase, Component);
    REGISTER_COMPONENT(TimerManager, SingletonBase);
}
