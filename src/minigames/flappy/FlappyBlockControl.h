#pragma once

#include "core/events/EventChannel.h"
#include "core/pools/ObjectPool.h"
#include "engine/object/Routine.h"
#include "minigames/flappy/FlappyBlock.h"
#include "minigames/flappy/FlappyBuff.h"
#include "minigames/flappy/FlappyObject.h"

#include <vector>

// Sends the walls of the flight game from its own place to the left, and a candy with some of them.
class FlappyBlockControl final : public FlappyObject,
                                 public IEventListener<FlappyBlock::State>,
                                 public IFlappyBuffControl {
public:
    void Initialize() override;
    void OnNext(const FlappyBirdSetting& setting) override;
    void Play() override;
    void Stop() override;
    // The walls stay where they are.
    void PauseBlock() { SetPaused(true); }
    void ResumeBlock() { SetPaused(false); }
    // The same for good: no more come.
    void End();
    // No more come; those in sight fly on.
    void Clear() { _controlRoutine.Stop(); }
    void AddBuff(FlappyBuff& buff) override { _buffController.AddBuff(buff); }
    void Execute(FlappyBlock::State state, const std::vector<Value>& args) override;

    int ActivatedBlockCount() const { return _activatedBlockCount; }  // in this run
    float SpeedMultiplier() const { return _speedMultiplier; }
    void SetSpeedMultiplier(float multiplier);

    void OnFrame() override;
    void OnDisabled() override { Stop(); }
    void OnDestroyed() override;

    FIELDS(FlappyBlockControl, _passageSize, _item)

private:
    void ChangeSpeed(float speed);
    void SetPaused(bool paused);
    void MoveBlocks();
    void SetBlock(FlappyBlock& block, FlappyItemCandy* item);
    void DisposeBlock(FlappyBlock& block);
    Routine SendBlocks();

    float _createInterval = 2;
    float _speed = 20;
    float _passageSize = 0.4f;  // at the start, as a share of the height
    float _passageSizeDelta = 0.05f;
    int _firstItemDistanceDelta = 30;
    int _itemDistanceDelta = 100;
    Ref<FlappyItemCandy> _item;
    int _difficulty = 0;
    int _activatedBlockCount = 0;
    float _speedMultiplier = 1;
    std::vector<Ref<FlappyBlock>> _activatedBlock;
    ObjectPool<FlappyBlock> _blockPool;
    Ref<Object> _origin;
    FlappyBuffControl _buffController;
    int _itemDistance = 0;  // blocks until the next candy
    bool _isPaused = false;
    RoutineSlot _controlRoutine;
};
