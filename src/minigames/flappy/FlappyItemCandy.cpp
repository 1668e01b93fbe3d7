/*
 * Hands out two buffs when the player touches the candy: invincibility to the character and speed
 * to the block control. Both buffs are members of the candy and the controls keep plain pointers
 * to them, so the candy must outlive them; it is switched off here, not destroyed. Initialize has
 * to run before SetData, or the speed values are dropped.
 */
#include "minigames/flappy/FlappyItemCandy.h"

#include "core/audio/AudioManager.h"
#include "engine/object/Object.h"
#include "engine/physics/Collider.h"
#include "minigames/flappy/FlappyBlockControl.h"
#include "minigames/flappy/FlappyCharacterControl.h"

void FlappyItemCandy::Initialize(FlappyBlockControl* blocks) {
    _blockController = blocks;
    _speedBuff.emplace(blocks, 5, 1);
}

// The character stays safe for half a second longer than the walls are fast.
void FlappyItemCandy::SetData(float duration, float multiplier) {
    // A duration of 5 gives 5.5 seconds of invincibility and 5 of speed.
    _invincibleBuff.Duration = duration + 0.5f;
    if (!_speedBuff) return;
    _speedBuff->Duration = duration;
    _speedBuff->Multiplier = multiplier;
}

void FlappyItemCandy::Use(IFlappyBuffControl& character) {
    character.AddBuff(_invincibleBuff);
    if (_blockController && _speedBuff) _blockController->AddBuff(*_speedBuff);
    if (AudioManager::IsInstance()) AudioManager::Instance()->PoolPlayAudio("sfx_flappybird_item_01");
}

void FlappyItemCandy::OnTriggerEntered(Collider& other) {
    const std::string& tag = other.GetObject().Tag();
    if (tag == "Boundary") return GetObject().SetActive(false);
    auto* character = other.GetObject().Get<IFlappyBuffControl>();
    if (tag != "Player" || !character) return;
    // Set before Use passes the buff on. The cast gives null for a receiver of another class.
    _invincibleBuff.Target = dynamic_cast<FlappyCharacterControl*>(character);
    Use(*character);
    GetObject().SetActive(false);
}
