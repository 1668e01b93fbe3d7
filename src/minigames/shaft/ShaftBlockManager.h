#pragma once

#include "engine/base/Ordered.h"
#include "engine/object/Routine.h"
#include "minigames/shaft/ShaftBlock.h"
#include "minigames/shaft/ShaftObject.h"

#include <vector>

class ShaftItem;

// Lets blocks rise from below the shaft, some of them with a meal. With a chance of 70 % for normal blocks,
// the others are drawn among all five kinds, so that 24 % are special. A run takes its numbers from
// `Minigame_Shaft_Table.json`.
class ShaftBlockManager final : public ShaftObject {
public:
    using ShaftObject::Initialize;
    // Puts the blocks into place with which a run begins.
    void Refresh() override;
    void Play() override;
    void Stop() override;
    void End() override;

    // What one physics step lifts a block by.
    float Speed() const;

    float SpeedMultiplier = 1;
    float IncreaseSpeed = 0.1f;    // with each level
    int NormalBlockCeilCount = 4;  // most special blocks in a row
    float NormalBlockChance = 0.7f;
    float DecreaseNormalBlockChance = 0.05f;
    float BlockCreateTime = 0.5f;  // seconds
    float DecreaseBlockCreateTime = 0.03f;
    int ItemChance = 200000;  // in a million

    const std::vector<Ref<ShaftBlock>>& ActivatedBlocks() const { return _activatedBlockList; }

    FIELDS(ShaftBlockManager, _spawnPointCount, _speed, _firstBlocks)

private:
    void Initialize() override;
    ShaftBlock* CreateBlock(ShaftBlock::BlockType type);
    ShaftItem* CreateItem();
    ShaftBlock* TakeBlock(ShaftBlock::BlockType type);
    void ActivateBlock(ShaftBlock::BlockType type);
    ShaftBlock::BlockType GetRandomType() const;
    glm::vec3 GetRandomPosition(const ShaftBlock& block) const;
    void UpdateSpeed(float speed);
    void SettingChanged();
    Routine CreateBlocks();

    int _spawnPointCount = 20;
    float _speed = 1;
    std::vector<glm::vec2> _firstBlocks{{0, 0}};  // the character lands on the one below it
    OrderedMap<ShaftBlock::BlockType, std::vector<Ref<ShaftBlock>>> _blockPoolDic;
    std::vector<Ref<ShaftBlock>> _activatedBlockList;
    std::vector<Ref<ShaftItem>> _shaftItemPool;
    std::vector<Ref<ShaftItem>> _activatedItemList;
    bool _isPlaying = false;
    RoutineSlot _blockCreateRoutine;
};
