#pragma once

#include "core/Singleton.h"
#include "engine/base/Event.h"
#include "engine/device/Device.h"

#include <glm/vec4.hpp>

// Tells layouts that keep clear of notches and corners when the player turns the device.
class DeviceRotateChecker : public Singleton<DeviceRotateChecker> {
public:
    Event<> OnRotateDevice;

    // Left, bottom, width and height in pixels, as they stood at the last turn.
    const glm::vec4& GetCacheSafeArea() const { return _cacheSafeArea; }
    void UpdateSafeArea();

    Routine Initialize() override;
    // A start that does not wait leaves the checker alone.
    void InitializeDirect() override {}

    void OnStarted() override { UpdateSafeArea(); }
    void OnFrame() override;

private:
    ScreenOrientation _currentOrientation{};
    glm::vec4 _cacheSafeArea{0};
};
