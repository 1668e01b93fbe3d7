/*
 * Supplies the shaft with blocks and items from pools and sets how fast the blocks rise. Whatever
 * is taken goes into an active list, and the handler given at creation moves it back to its pool
 * on disposal. Refresh lays the first blocks at rest, Play sets them moving and starts the
 * spawning, End halts both, and Stop also clears the shaft. The difficulty in the shared setting
 * affects speed, interval and the share of normal blocks.
 */
#include "minigames/shaft/ShaftBlockManager.h"

#include "core/ResourceManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "minigames/shaft/ShaftGameSetting.h"
#include "minigames/shaft/ShaftItem.h"

#include <algorithm>

void ShaftBlockManager::Initialize() {
    constexpr int AtStart = 8;
    for (const auto type : ValuesOf<ShaftBlock::BlockType>())
        for (int i = 0; i < AtStart; ++i) {
            ShaftBlock* block = CreateBlock(type);
            // If one block of a kind can't be created, the remaining tries are skipped and the
            // next kind follows.
            if (!block) break;
            block->GetObject().SetName(NameOf(type) + "_" + ToText(i));
            _blockPoolDic[type].emplace_back(block);
        }
    for (int i = 0; i < AtStart; ++i)
        if (ShaftItem* item = CreateItem()) _shaftItemPool.emplace_back(item);
    Setting().Changed.Add(this, &ShaftBlockManager::SettingChanged);
}

ShaftBlock* ShaftBlockManager::CreateBlock(ShaftBlock::BlockType type) {
    Object* made = ResourceManager::Instance()->Create("ShaftBlock" + NameOf(type), &GetObject());
    ShaftBlock* block = made ? made->Get<ShaftBlock>() : nullptr;
    if (!block) return nullptr;
    made->SetActive(false);
    // The handler stays with the block for good, so blocks created later, when a pool was empty,
    // join the pool too. It thus grows to the largest number needed at once.
    block->Initialize([this, type, block] {
        std::erase(_activatedBlockList, Ref(block));
        _blockPoolDic[type].emplace_back(block);
    });
    return block;
}

ShaftItem* ShaftBlockManager::CreateItem() {
    Object* made = ResourceManager::Instance()->Create("ShaftItem", &GetObject());
    ShaftItem* item = made ? made->Get<ShaftItem>() : nullptr;
    if (!item) return nullptr;
    made->SetActive(false);
    item->Initialize([this, item] {
        std::erase(_activatedItemList, Ref(item));
        _shaftItemPool.emplace_back(item);
    });
    return item;
}

ShaftBlock* ShaftBlockManager::TakeBlock(ShaftBlock::BlockType type) {
    auto& pool = _blockPoolDic[type];
    if (pool.empty()) return CreateBlock(type);
    ShaftBlock* block = pool.back();
    pool.pop_back();
    return block;
}

void ShaftBlockManager::Refresh() {
    for (const glm::vec2 place : _firstBlocks) {
        ShaftBlock* block = TakeBlock(ShaftBlock::BlockType::Normal);
        if (!block) return;
        // This activates the object directly, past the block's own SetActive, so the first blocks
        // are visible at once and not a physics step later.
        block->GetObject().SetActive(true);
        block->SetPosition({place, 0});
        // A block from the pool still has the speed of its last use, and these must rest until
        // Play.
        block->SetSpeed(0);
        _activatedBlockList.emplace_back(block);
    }
}

void ShaftBlockManager::Play() {
    _isPlaying = true;
    _blockCreateRoutine.Restart(*this, CreateBlocks());
    UpdateSpeed(Speed());
}

void ShaftBlockManager::Stop() {
    End();
    // Walks over a copy, because each Dispose erases its block from the active list through the
    // handler.
    for (const auto& block : std::vector(_activatedBlockList))
        if (block) block->Dispose();
    for (const auto& item : std::vector(_activatedItemList))
        if (item) item->Dispose();
}

void ShaftBlockManager::End() {
    _isPlaying = false;
    _blockCreateRoutine.Stop();
    UpdateSpeed(0);
}

float ShaftBlockManager::Speed() const {
    const ShaftGameSetting& setting = Setting();
    // At difficulty 2 the bracket is SpeedMultiplier plus twice IncreaseSpeed. The result is a
    // distance per physics step.
    return _speed * (SpeedMultiplier + IncreaseSpeed * static_cast<float>(setting.Difficulty())) *
           setting.PhysicsScale() * setting.TimeScale();
}

void ShaftBlockManager::SettingChanged() {
    // Outside a run the blocks must stand still, so a changed setting waits until Play reads the
    // speed.
    if (_isPlaying) UpdateSpeed(Speed());
}

void ShaftBlockManager::UpdateSpeed(float speed) {
    for (const auto& block : _activatedBlockList)
        if (block) block->SetSpeed(speed);
}

// At most one block a frame, however short the interval is.
Routine ShaftBlockManager::CreateBlocks() {
    int specialInRow = 0;
    for (;;) {
        // If the ceiling is 2, two special blocks in a row force a normal one, which sets the
        // count back to 0.
        const auto type =
            specialInRow < NormalBlockCeilCount ? GetRandomType() : ShaftBlock::BlockType::Normal;
        specialInRow = type == ShaftBlock::BlockType::Normal ? 0 : specialInRow + 1;
        ActivateBlock(type);
        const float interval =
            BlockCreateTime - DecreaseBlockCreateTime * static_cast<float>(Setting().Difficulty());
        float waited = 0;
        do {
            co_await NextFrame();
            // Waiting follows the game's own time scale: at 2, an interval of 1 is over after half
            // a second.
            waited += Clock::DeltaTime() * Setting().TimeScale();
        } while (waited < interval);
    }
}

ShaftBlock::BlockType ShaftBlockManager::GetRandomType() const {
    const float normal =
        NormalBlockChance - DecreaseNormalBlockChance * static_cast<float>(Setting().Difficulty());
    if (Random::Value() < normal) return ShaftBlock::BlockType::Normal;
    const auto types = ValuesOf<ShaftBlock::BlockType>();
    // Normal is among these kinds as well. With a normal chance of 0.5 and five kinds, it comes up
    // in 0.5 + 0.5 / 5 = 0.6 of the cases and each other kind in 0.1.
    return types[Random::Range(0, static_cast<int>(std::size(types)))];
}

// Columns at equal distances, the outer ones at the side walls.
glm::vec3 ShaftBlockManager::GetRandomPosition(const ShaftBlock& block) const {
    const glm::vec2 map = Setting().MapSize;
    // A single column would make the distance below a division by zero, so the block goes to the
    // middle.
    if (_spawnPointCount < 2) return {0, -map.y / 2 - 1, 1};
    const auto column = static_cast<float>(Random::Range(0, _spawnPointCount));
    const float distance = (map.x - block.Size().x) / static_cast<float>(_spawnPointCount - 1);
    // For a map 10 wide, a block 2 wide and 5 columns, the distance is 8 / 4 = 2. Column 0 gives 1
    // + 0 - 5 = -4 and column 4 gives 4, so the outer blocks end exactly at -5 and 5. The height
    // is 2 below the lower edge.
    return {block.Size().x / 2 + column * distance - map.x / 2, -map.y / 2 - 2, 0};
}

void ShaftBlockManager::ActivateBlock(ShaftBlock::BlockType type) {
    constexpr int Million = 1000000;
    ShaftBlock* block = TakeBlock(type);
    if (!block) return;
    // Placed before it is activated, since a reused block still stands where it was disposed of.
    block->SetPosition(GetRandomPosition(*block));
    block->SetActive(true);
    block->SetSpeed(Speed());
    _activatedBlockList.emplace_back(block);
    // ItemChance counts in millionths: 50000 means an item on 5% of the blocks, and 0 means none.
    if (Random::Range(0, Million) >= ItemChance) return;
    ShaftItem* item = nullptr;
    if (_shaftItemPool.empty()) {
        item = CreateItem();
    } else {
        item = _shaftItemPool.back();
        _shaftItemPool.pop_back();
    }
    if (!item) return;
    _activatedItemList.emplace_back(item);
    item->SetParent(block);
    item->SetActive(true);
}
