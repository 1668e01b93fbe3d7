/*
 * Plays a shot as a start phase and an end phase, with curves that drive renderer values, scale
 * and spin. ShootEvent plays the start blocks and waits for _displayTime; BeginEndPhase then puts
 * the end routine into the same slot, _blockCoroutine, which replaces whatever still plays there
 * and finishes with DisableNow. ShowBlocks notes turning speeds that OnFrame applies.
 */
#include "combat/projectiles/StartEndParticleProjectile.h"

#include "engine/animation/ParticleEffect.h"
#include "engine/render/Renderer.h"

void StartEndParticleProjectile::ShootEvent() {
    SetLooping(true);
    Show(_startObj, true);
    _state = State::Start;
    _blockCoroutine.Restart(*this, PlayBlocks(&_startBlocks));
    _waitDisplayTime.Restart(*this, WaitDisplayTime());
}

Routine StartEndParticleProjectile::WaitDisplayTime() {
    co_await Seconds(_displayTime);
    BeginEndPhase();
}

void StartEndParticleProjectile::BeginEndPhase() {
    _waitDisplayTime.Stop();
    Show(_endObj, true);
    _state = State::End;
    _blockCoroutine.Restart(*this, EndBlockIEnumerator());
}

Routine StartEndParticleProjectile::EndBlockIEnumerator() {
    co_await PlayEndBlocks();
    co_await Seconds(_disposeTime);
    DisableNow();
}

Routine StartEndParticleProjectile::PlayEndBlocks() {
    // The start blocks may have been cut short, so they are first put at their final values.
    ShowBlocks(_startBlocks, 1);
    SetLooping(false);
    return PlayBlocks(&_endBlocks);
}

Routine StartEndParticleProjectile::PlayBlocks(const std::vector<Block>* blocks) {
    if (blocks->empty()) co_return;
    // Sets the first values at once, ahead of the first step of the one-second run.
    ShowBlocks(*blocks, 0);
    co_await OverUnitTime(1, [&](float time) { ShowBlocks(*blocks, time); });
}

void StartEndParticleProjectile::ShowBlocks(const std::vector<Block>& blocks, float time) {
    for (const Block& block : blocks)
        for (const Ref<Renderer>& renderer : block._renderers) {
            renderer->SetOverrides(ValuesAt(block._propertys, time));
            Transform& part = renderer->GetTransform();
            if (block._useScale) part.SetLocalScale(glm::vec3(block._scaleCurve(time) * block._scaleMul));
            // A curve value of 0.5 with a factor of 90 gives a speed of 45. The last speed set
            // stays in force after the curve has ended.
            if (block._useRotY) _rotationVelocityY.Set(&part, block._rotYCurve(time) * block._rotYMul);
        }
}

void StartEndParticleProjectile::OnFrame() {
    for (const auto& [part, speed] : _rotationVelocityY)
        part->SetRotation(Euler({0, speed * UnitDeltaTime(), 0}) * part->Rotation());
}

void StartEndParticleProjectile::SetLooping(bool loop) {
    for (const Ref<ParticleEffect>& effect : _loopParticles) effect->loop = loop;
}

void StartEndParticleProjectile::DisableEvent() {
    Show({_startObj, _endObj}, false);
    _state = State::Ready;
}
