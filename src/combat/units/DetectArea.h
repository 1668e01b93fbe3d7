#pragma once

#include "engine/object/Component.h"

#include <vector>

class AIModule;

// A unit's senses: a sphere around an object below it, which tells the unit of every other one that comes or
// goes. It begins when the unit is set up. Switched on again, it reports those anew who stand in it.
//
// It looks around only every few physics steps, and not all in the same one: in a crowd everybody is in
// everybody's sphere, which would cost a trigger more than the whole fight.
class DetectArea final : public Component {
public:
    float Radius = 0;

    void OnCreated() override;
    void OnPhysicsStep() override;
    void OnDisabled() override { _inside.clear(); }

private:
    struct Inside {
        int id;  // of its object
        Ref<AIModule> unit;
    };

    void LookAround();

    Ref<AIModule> _module;
    std::vector<Inside> _inside;  // by their ids
    int _stepsToWait = 0;
};
