#pragma once

#include "engine/object/Component.h"
#include "engine/object/Routine.h"

#include <functional>

class ShaftBlock;

// A meal that rides on a block. Its collider is tagged "Item".
class ShaftItem final : public Component {
public:
    void Initialize(std::function<void()> disposeHandler) { _disposeHandler = std::move(disposeHandler); }
    void SetParent(ShaftBlock* block);
    // It can be picked up two physics steps later.
    void SetActive(bool active);
    void Dispose();

    void OnPhysicsStep() override;
    void OnTriggerEntered(Collider& other) override;

private:
    Routine Appear();

    std::function<void()> _disposeHandler;
    Ref<ShaftBlock> _parent;
    RoutineSlot _activeRoutine;
};
