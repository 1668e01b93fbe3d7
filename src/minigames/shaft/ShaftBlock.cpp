/*
 * Moves the shaft's blocks and gives each kind its effect on the character. SetActive hides the
 * picture for one physics step and then calls Appeared, while OnPhysicsStep lifts the block by its
 * speed. Touching a "Boundary" leads to Dispose, which returns the block through its handler. The
 * kinds act in StepOn and, where the effect has to end, in StepOut.
 */
#include "minigames/shaft/ShaftBlock.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/object/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Renderer.h"
#include "minigames/shaft/ShaftCharacterControl.h"
#include "minigames/shaft/ShaftSound.h"

namespace {

// However this ends, also with the run, the picture can be seen again.
struct HiddenLook {
    explicit HiddenLook(SpriteRenderer* renderer) : look(renderer) { Show(false); }
    // A copy would show the picture again as soon as it was destroyed, while the original still
    // hides it.
    HiddenLook(const HiddenLook&) = delete;
    HiddenLook& operator=(const HiddenLook&) = delete;
    ~HiddenLook() { Show(true); }
    void Show(bool shown) const {
        if (look) look->SetEnabled(shown);
    }

    Ref<SpriteRenderer> look;
};

}  // namespace

void ShaftBlock::Dispose() {
    // A second call must not reach the handler, or the block would be in the pool twice and be
    // handed out twice.
    if (!GetObject().ActiveSelf()) return;
    GetObject().SetActive(false);
    if (_disposeHandler) _disposeHandler();
}

void ShaftBlock::SetActive(bool active) {
    _activeRoutine.Stop();
    GetObject().SetActive(active);
    if (active) _activeRoutine.Restart(*this, Appear());
}

Routine ShaftBlock::Appear() {
    const HiddenLook hidden(GetInChildren<SpriteRenderer>());
    co_await PhysicsStep();
    Appeared();
}

void ShaftBlock::SetPosition(glm::vec3 position) { GetObject().GetTransform().SetLocalPosition(position); }

void ShaftBlock::UpdateBlockSize(glm::vec2 size) {
    _blockSize = size;
    if (BoxCollider* collider = Get<BoxCollider>()) collider->SetSize({size, 1});
}

glm::vec3 ShaftBlock::Position() const { return GetObject().GetTransform().Position(); }

void ShaftBlock::OnPhysicsStep() {
    if (Body* body = _speed != 0 ? Get<Body>() : nullptr) body->MoveTo(Position() + glm::vec3(0, _speed, 0));
}

void ShaftBlock::OnTriggerEntered(Collider& other) {
    if (other.GetObject().Tag() == "Boundary") Dispose();
}

void ShaftBlockJump::StepOn(ShaftCharacterControl& character) {
    character.Jump(_jumpPower);
    ShaftSound("sfx_shaft_jump");
}

void ShaftBlockRunning::OnEnabled() {
    ShaftBlock::OnEnabled();
    // The range yields 0 to 9, so five of ten values go left and five go right.
    _direction = Random::Range(0, 10) < 5 ? -1.0f : 1.0f;
    if (_animator) _animator->Play(_direction < 0 ? "ShaftBlockRunning_Left" : "ShaftBlockRunning_Right");
}

void ShaftBlockRunning::StepOn(ShaftCharacterControl& character) {
    // With the initial values this is 0.8 * (0 + 1), so 0.8 to the right or -0.8 to the left.
    character.SetForceMovement({_direction * _rotateForce * (_rotateForceMultiplier + 1), 0, 0});
}

void ShaftBlockRunning::StepOut(ShaftCharacterControl& character) { character.SetForceMovement({0, 0, 0}); }

void ShaftBlockFlip::StepOn(ShaftCharacterControl& character) {
    _flipRoutine.Restart(*this, GiveWay(&character));
}

void ShaftBlockFlip::Appeared() {
    // A block that was left while broken still has that picture when it is reused, so each
    // appearance resets it.
    if (_animator) _animator->Play("ShaftBlock_Normal");
}

// Whoever falls leaves the block, which ends this: it stays broken until it comes back from the pool.
Routine ShaftBlockFlip::GiveWay(Ref<ShaftCharacterControl> character) {
    constexpr float Fall = 0.3f;
    // With the initial values the block breaks 0.5 seconds after the landing and is whole again at
    // 1.5, provided the character hasn't left by then.
    co_await Seconds(_flipWaitTime);
    if (_animator) _animator->Play("ShaftBlock_Broken");
    if (character) character->ForceFall(Fall);
    co_await Seconds(_flipDuration);
    Appeared();
}

void ShaftBlockSiren::StepOn(ShaftCharacterControl& character) {
    character.Hit(1);
    ShaftSound("sfx_shaft_thorn");
}
