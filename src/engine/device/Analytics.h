#pragma once

#include "engine/device/PlatformService.h"

#include <boost/json/object.hpp>

#include <functional>
#include <string>

// Counts what players do. Without a service it starts as usual, and what is recorded goes nowhere.
class Analytics : public PlatformService<Analytics> {
public:
    // Tells between frames whether the service has started.
    virtual void Start(const std::string& environment, std::function<void(bool started)> done);
    virtual void Record(const std::string& /*event*/, const boost::json::object& /*parameters*/) {}
    // Sends what was recorded without waiting for more.
    virtual void Flush() {}
};
