#pragma once

#include "engine/object/Component.h"

// The lobby's world: heroes, backgrounds and cameras behind the lobby's screens.
class LobbyController : public Component {
public:
    static LobbyController* Instance() { return _instance; }

    void OnCreated() override { _instance = this; }
    // Forgets the lobby's objects.
    void Clear();

private:
    static inline Ref<LobbyController> _instance;
};
