/*
 * Polls the orientation every frame; on a turn it refreshes the cached safe area before raising
 * the event, so listeners read the new area.
 */
#include "core/DeviceRotateChecker.h"

Routine DeviceRotateChecker::Initialize() {
    RegisterInstance();
    _currentOrientation = Device::Orientation();
    co_return;
}

void DeviceRotateChecker::UpdateSafeArea() { _cacheSafeArea = Device::SafeArea(); }

void DeviceRotateChecker::OnFrame() {
    const ScreenOrientation orientation = Device::Orientation();
    if (orientation == _currentOrientation) return;
    _currentOrientation = orientation;
    UpdateSafeArea();
    OnRotateDevice.Raise();
}
