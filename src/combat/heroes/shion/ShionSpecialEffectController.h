#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class ShionUnit;

// What Shion's special shows in front of the camera: a slash and wires, a second slash, and a black flash in
// which the wires are cut. The delays are seconds of the heroes' time.
class ShionSpecialEffectController final : public Component {
public:
    void EffectStart(ShionUnit& unit);

    OPTIONAL_FIELDS(ShionSpecialEffectController, _slashObj, _slashDelay, _wireObj, _wireDelay, _energyObj,
                    _energyDelay, _blackObj, _blackDelay, _wireEndObj, _wireEndDelay)

private:
    Routine Sequence(Ref<ShionUnit> unit);

    Ref<Object> _slashObj, _wireObj, _energyObj, _blackObj, _wireEndObj;
    float _slashDelay = 1, _wireDelay = 1, _energyDelay = 1.3f, _blackDelay = 1.7f, _wireEndDelay = 1.7f;
    RoutineSlot _effectStartCo;
};
