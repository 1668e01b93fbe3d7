#pragma once

#include "core/Singleton.h"

// Stands for the platform store of the PC variant, which this client does not use.
class SteamworksManager : public Singleton<SteamworksManager> {
public:
    Routine Initialize() override {
        InitializeDirect();
        co_await NextFrame();
    }
    Routine Setting() override { co_await NextFrame(); }
};
