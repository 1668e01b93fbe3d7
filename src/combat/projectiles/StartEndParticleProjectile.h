#pragma once

#include "combat/projectiles/ProjectileBase.h"
#include "combat/visuals/CurveProperty.h"
#include "engine/animation/Curve.h"
#include "engine/base/Ordered.h"

#include <vector>

class Renderer;

// An effect that stays where it is shot and strikes nobody: it builds up for a second, holds, and vanishes
// for a second. Building up and vanishing run in the shooter's time, the waits in game time.
class StartEndParticleProjectile : public ProjectileBase {
public:
    enum class State { Ready, Start, End, WaitReady };

    // What a phase does to some renderers, by curves over its second.
    struct Block {
        std::vector<Ref<Renderer>> _renderers;
        std::vector<CurveProperty> _propertys;
        bool _useScale = false;
        Curve _scaleCurve;
        float _scaleMul = 1;
        bool _useRotY = false;
        Curve _rotYCurve;  // degrees a second; they go on at the last speed
        float _rotYMul = 1;

        FIELDS(Block, _renderers, _propertys, _useScale, _scaleCurve, _scaleMul, _useRotY, _rotYCurve,
               _rotYMul)
    };

    State GetState() const { return _state; }

    void OnFrame() override;

    FIELDS(StartEndParticleProjectile, _startBlocks, _endBlocks, _disposeTime, _displayTime, _loopParticles)
    OPTIONAL_FIELDS(StartEndParticleProjectile, _startObj, _endObj)

protected:
    void ShootEvent() override;
    void DisableEvent() override;

    // When its display time is over, or earlier.
    void BeginEndPhase();
    virtual Routine EndBlockIEnumerator();
    Routine PlayEndBlocks();

    State _state = State::Ready;
    float _displayTime = 5;
    float _disposeTime = 3;  // after it has vanished

private:
    Routine WaitDisplayTime();
    Routine PlayBlocks(const std::vector<Block>* blocks);
    void ShowBlocks(const std::vector<Block>& blocks, float time);
    void SetLooping(bool loop);

    Ref<Object> _startObj, _endObj;
    std::vector<Block> _startBlocks, _endBlocks;
    std::vector<Ref<ParticleEffect>> _loopParticles;  // they run out when it begins to vanish

    RoutineSlot _blockCoroutine, _waitDisplayTime;
    OrderedMap<Transform*, float> _rotationVelocityY;  // of its own parts
};
