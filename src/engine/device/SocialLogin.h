#pragma once

#include "engine/base/Enum.h"
#include "engine/device/PlatformService.h"

#include <boost/json/value.hpp>

#include <functional>
#include <optional>
#include <string>

ENUM(SocialAccount, Google = 0, Apple = 1)

// Log-in with an account that the player has elsewhere. Without a service every log-in fails.
class SocialLogin : public PlatformService<SocialLogin> {
public:
    // Exactly one of the callbacks runs, between frames. The result is a secret: it must not be logged.
    virtual void LogIn(SocialAccount account, std::function<void(const boost::json::value& result)> done,
                       std::function<void(const std::string& error)> failed);
    virtual void LogOut() { current.reset(); }

    // The result that the game keeps here while the player is logged in.
    std::optional<boost::json::value> current;
};
