#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

// Lets testers choose the game server.
class UIServerSelector final : public Component {
public:
    // The number of a ServerType.
    void OnClickServer(int value);

    OPERATIONS(UIServerSelector, OnClickServer)
};
