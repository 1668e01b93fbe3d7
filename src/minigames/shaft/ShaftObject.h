#pragma once

#include "engine/object/Component.h"

class ShaftGameManager;
class ShaftGameSetting;

// Base of what the shaft's director directs: the character and the blocks.
class ShaftObject : public Component {
public:
    void Initialize(ShaftGameManager& manager);
    virtual void Refresh() {}
    virtual void Play() {}
    virtual void Stop() {}
    virtual void End() {}

protected:
    virtual void Initialize() {}
    ShaftGameSetting& Setting() const;

private:
    Ref<ShaftGameManager> _manager;
};
