#pragma once

#include "core/ServerType.h"
#include "engine/object/Component.h"

// The server client of the title, for what is asked before the managers are there.
class IntroRestApiManager final : public Component {
public:
    // The running one, or none.
    static IntroRestApiManager* Instance() { return _instance; }
    void OnCreated() override { _instance = this; }

    void SetServer(ServerType type);

private:
    static inline Ref<IntroRestApiManager> _instance;
};
