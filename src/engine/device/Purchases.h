#pragma once

#include "engine/base/Enum.h"
#include "engine/device/PlatformService.h"

#include <functional>
#include <string>

// How a purchase with real money ended.
ENUM(PurchaseOutcome, Done, Cancelled, Failed)

// The platform's own store, where things are paid with real money. Without one nothing can be bought.
class Purchases : public PlatformService<Purchases> {
public:
    virtual bool IsAvailable() const { return false; }
    // `done` comes later, once, whatever the outcome. What was bought is given by the game's server.
    virtual void Buy(const std::string& productTid, std::function<void(PurchaseOutcome)> done);
};
