/*
 * Sends blocks from a pool at intervals and takes them back. SendBlocks fetches a block, SetBlock
 * shapes it, enters it in `_activatedBlock` and listens to it, and its Deactivated event leads
 * through Execute to DisposeBlock, which returns it to the pool. Initialize must fill the pool
 * before Play starts the routine. End freezes what is in sight, while Stop also clears it away.
 */
#include "minigames/flappy/FlappyBlockControl.h"

#include "core/ResourceManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/ui/RectTransform.h"
#include "minigames/flappy/FlappyItemCandy.h"

#include <algorithm>

namespace {

constexpr const char* BlockTemplate = "FlappyBlock";

}  // namespace

void FlappyBlockControl::Initialize() {
    constexpr int BlocksAtStart = 10;
    if (!ResourceManager::IsInstance()) return;
    _origin = ResourceManager::Instance()->Create(BlockTemplate, &GetObject());
    if (_origin) {
        _origin->SetActive(false);
        _blockPool.Initialize(_origin->Get<FlappyBlock>());
        _blockPool.PreLoad(BlocksAtStart, &GetObject());
    }
    if (_item) _item->Initialize(this);
}

void FlappyBlockControl::OnDestroyed() {
    _blockPool.ClearPool();
    if (ResourceManager::IsInstance()) ResourceManager::Instance()->ForceRelease(BlockTemplate);
}

void FlappyBlockControl::OnNext(const FlappyBirdSetting& setting) {
    FlappyObject::OnNext(setting);
    _createInterval = setting.WallInterval;
    _passageSizeDelta = setting.PassageSizeDelta;
    _difficulty = setting.Difficulty;
    _firstItemDistanceDelta = setting.FirstItemDistance;
    _itemDistanceDelta = setting.ItemDistance;
    if (_item) _item->SetData(setting.ItemInvincibleTime, setting.ItemSpeedMultiplier);
    ChangeSpeed(setting.Speed);
}

void FlappyBlockControl::Play() {
    // Stop leaves the walls paused; without this the waiting time in SendBlocks would never grow.
    _isPaused = false;
    _difficulty = 0;
    _activatedBlockCount = 0;
    _itemDistance = _firstItemDistanceDelta;
    _controlRoutine.Restart(*this, SendBlocks());
}

void FlappyBlockControl::SetPaused(bool paused) {
    _isPaused = paused;
    MoveBlocks();
}

void FlappyBlockControl::End() {
    PauseBlock();
    _controlRoutine.Stop();
}

void FlappyBlockControl::Stop() {
    End();
    // DisposeBlock erases from this same list, so the loop takes the last entry each time instead
    // of iterating; an entry whose block is gone has to be dropped by hand.
    while (!_activatedBlock.empty()) {
        if (const Ref<FlappyBlock> block = _activatedBlock.back())
            DisposeBlock(*block);
        else
            _activatedBlock.pop_back();
    }
    // Ending the buffs takes their effects back, so that none of them reaches into the next run.
    _buffController.ClearBuff();
    if (_item) _item->GetObject().SetActive(false);
}

void FlappyBlockControl::OnFrame() { _buffController.UpdateBuff(Clock::DeltaTime()); }

// At most one block a frame, however short the interval is.
Routine FlappyBlockControl::SendBlocks() {
    for (;;) {
        if (FlappyBlock* block = _blockPool.GetObject(&GetObject())) {
            // A distance of 30 puts the first candy on the 30th block; with 100 after that, the
            // next comes on the 130th.
            const bool hasItem = --_itemDistance <= 0;
            if (hasItem) _itemDistance = _itemDistanceDelta;
            SetBlock(*block, hasItem ? _item.Get() : nullptr);
            ++_activatedBlockCount;
        }
        float waited = 0;
        do {
            co_await NextFrame();
            // The multiplier speeds up the waiting as well as the walls, so the gap between them
            // stays the same: at 3, an interval of 2 seconds passes in two thirds of a second.
            if (!_isPaused) waited += Clock::DeltaTime() * _speedMultiplier;
        } while (waited < _createInterval);
    }
}

void FlappyBlockControl::SetBlock(FlappyBlock& block, FlappyItemCandy* item) {
    _activatedBlock.emplace_back(&block);
    RectTransform::Of(block.GetObject()).SetAnchoredPosition({0, 0});
    const float size = _passageSize - _passageSizeDelta * static_cast<float>(_difficulty);
    // The range keeps the whole passage between 0.2 and 0.8 of the height: a size of 0.4 allows
    // middles from 0.4 to 0.6, a size of 0.3 from 0.35 to 0.65.
    block.SetBlock(Random::Range(0.5f * size + 0.2f, 0.8f - 0.5f * size), size, item);
    block.GetEventChannel().AddListener(FlappyBlock::State::Deactivated, this);
    block.GetObject().SetActive(true);
    block.Move(_speed * _speedMultiplier * _sizeScale);
}

void FlappyBlockControl::DisposeBlock(FlappyBlock& block) {
    // A block that is no longer listed has been returned already and must not enter the pool
    // twice.
    if (std::erase(_activatedBlock, Ref(&block)) == 0) return;
    // SetBlock adds the listener anew on each use, so a reused block would otherwise report more
    // than once.
    block.GetEventChannel().ClearListener();
    // The one candy is shared by all blocks, so it is hidden only if it hangs on this one.
    if (_item && _item->GetObject().IsBelow(block.GetObject())) _item->GetObject().SetActive(false);
    block.Stop();
    block.GetObject().SetActive(false);
    _blockPool.Dispose(&block);
}

void FlappyBlockControl::Execute(FlappyBlock::State state, const std::vector<Value>& args) {
    FlappyBlock* block = args.empty() ? nullptr : args.front().Get<FlappyBlock*>();
    if (state == FlappyBlock::State::Deactivated && block) DisposeBlock(*block);
}

void FlappyBlockControl::SetSpeedMultiplier(float multiplier) {
    _speedMultiplier = multiplier;
    MoveBlocks();
}

void FlappyBlockControl::ChangeSpeed(float speed) {
    if (_isPaused) return;
    _speed = speed;
    MoveBlocks();
}

void FlappyBlockControl::MoveBlocks() {
    const float speed = _isPaused ? 0 : _speed * _speedMultiplier * _sizeScale;
    for (const auto& block : _activatedBlock)
        if (block) block->Move(speed);
}
