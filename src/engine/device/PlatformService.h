#pragma once

#include "engine/base/Ref.h"
#include "engine/object/World.h"

#include <memory>

// Base of the services that a platform may offer beside the game: advertising, analytics, log-in with other
// accounts. Each class does on its own what the game sees where there is no such service; a platform that has
// one, or a test, derives from it and puts it in its place.
template <class T>
class PlatformService : public Referable {
public:
    virtual ~PlatformService() = default;

    static T& Current() {
        auto& service = World::Current().System<Holder>().service;
        if (!service) service = std::make_unique<T>();
        return *service;
    }
    static void Use(std::unique_ptr<T> service) {
        World::Current().System<Holder>().service = std::move(service);
    }

private:
    struct Holder final : FrameSystem {
        void OnPhase(FramePhase) override {}
        std::unique_ptr<T> service;
    };
};
