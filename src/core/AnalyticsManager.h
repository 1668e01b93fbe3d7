#pragma once

#include "core/Singleton.h"

#include <boost/json/fwd.hpp>

#include <string>

// Tells the analytics service what happens in the game.
class AnalyticsManager : public Singleton<AnalyticsManager> {
public:
    Routine Initialize() override;

    // The service runs and the game wants it.
    bool IsInitialized() const;
    void SendCustomEvent(const std::string& event, const boost::json::object& parameters);
    // Once per device: from which advertising platform the player came.
    void SendGameInstallEvent();

    // Now, as events tell it.
    static std::string SetKoreaTime();
    static int GetHoldGold();
    static int GetHoldCash();

private:
    bool _isInitialized = false;
};
