#pragma once

#include "combat/visuals/BuffObject.h"
#include "combat/visuals/CurveProperty.h"
#include "engine/animation/Curve.h"

#include <vector>

class Renderer;

// The bubble of a shield buff. It stands on the ground where its unit is, builds up for a second, holds, and
// takes its time to vanish when the buff ends.
class BuffManualParticleShieldObject final : public BuffObject {
public:
    // What a phase does to a renderer, by curves over its second.
    struct Block {
        Ref<Renderer> _renderer;
        std::vector<CurveProperty> _propertys;
        Curve _scaleCurve = Curve::Constant(1);
        float _scaleMul = 1;

        FIELDS(Block, _renderer, _propertys, _scaleCurve, _scaleMul)

        void Show(float time) const;
    };

    using BuffObject::Init;
    void Init(const Wearing& wearing) override;
    void Dispose() override;

    void OnEnabled() override;
    void OnLateFrame() override;

    FIELDS(BuffManualParticleShieldObject, _startObj, _endObj, _startBlock, _endBlock, _disposeTime)

private:
    Routine Vanish();

    Ref<Object> _startObj, _endObj;
    Block _startBlock, _endBlock;
    float _disposeTime = 3;  // from the buff's end until it goes back

    bool _holds = false;
    RoutineSlot _phase;
};
