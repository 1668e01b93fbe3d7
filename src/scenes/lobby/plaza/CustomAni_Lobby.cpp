/*
 * Plays the portal's assembly. A chain of routines sets animator speeds from curves and releases
 * the shuffled pieces, while OnLateFrame brings the released ones to their targets. The two sides
 * meet in `_pieces` and `_scale`, so OnCreated must have paired the children before Play has
 * anything to release.
 */
#include "scenes/lobby/plaza/CustomAni_Lobby.h"

#include "core/RandomHelpers.h"
#include "core/audio/AudioManager.h"
#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/object/Object.h"

#include <glm/common.hpp>

namespace {

// Calls with the time in each frame, and at last with the end itself.
Routine DuringSeconds(float duration, std::function<void(float)> step) {
    // A duration of 0 skips the loop, but the step still runs once with 0.
    for (float time = 0; time < duration;) {
        time += Clock::DeltaTime();
        step(std::min(time, duration));
        co_await NextFrame();
    }
    step(duration);
}

}  // namespace

void CustomAni_Lobby::OnCreated() {
    const auto pieces = _this->Children();
    const auto targets = _target->Children();
    for (std::size_t i = 0; i < std::min(pieces.size(), targets.size()); ++i)
        _pieces.push_back({pieces[i], targets[i]});
    RandomIndex();
}

void CustomAni_Lobby::OnEnabled() { _portalObj->SetActive(false); }

void CustomAni_Lobby::RandomIndex() {
    ExtensionMethod::Shuffle(_pieces);
    for (Piece& piece : _pieces) piece.isReleased = false;
}

void CustomAni_Lobby::Play() {
    if (!std::exchange(_hasPlayed, true)) StartRoutine(Main());
}

Routine CustomAni_Lobby::Main() {
    AudioManager::Instance()->PoolPlayAudio("sfx_lobby_portal_open_001");
    co_await Seconds(0.7f);
    _portalObj->SetActive(true);
    co_await SpeedChange(_thisAnimator, _prechangeCurve);
    // Started, not awaited, so the target's speed changes run beside the release of the pieces.
    StartRoutine(Main2());
    co_await Change();
}

Routine CustomAni_Lobby::Main2() {
    co_await SpeedChange(_targetAnimator, _targetChangeSpeedCurve);
    co_await TargetMultiChange();
}

Routine CustomAni_Lobby::SpeedChange(Ref<Animator> animator, Curve curve) {
    co_await DuringSeconds(curve.LastTime(), [&](float time) { animator->SetFloat("speed", curve(time)); });
}

Routine CustomAni_Lobby::TargetMultiChange() {
    co_await DuringSeconds(_targetCustomCurve1.LastTime(), [this](float time) {
        _targetAnimator->SetFloat("speed", _targetCustomCurve1(time));
        _scale = _targetCustomCurve2(time);
    });
}

Routine CustomAni_Lobby::Change() {
    const float duration = _changeCurve.LastTime();
    co_await DuringSeconds(duration, [&](float time) {
        // The end counts as 1 whatever the curve says, which also avoids dividing by a duration of
        // 0.
        const float share = time < duration ? _changeCurve(time) / duration : 1;
        float left = share * static_cast<float>(_pieces.size());
        // With ten pieces and a share of 0.25, `left` starts at 2.5 and the first three pass the
        // test. `|=` keeps a piece released even if the curve falls again.
        for (Piece& piece : _pieces) piece.isReleased |= left-- > 0;
    });
}

void CustomAni_Lobby::OnLateFrame() {
    for (Piece& piece : _pieces) {
        if (piece.isReleased) piece.blend = std::min(piece.blend + Clock::DeltaTime() * _lerpSpeed, 1.0f);
        Transform& from = piece.object->GetTransform();
        const Transform& to = piece.target->GetTransform();
        // The mix starts from the piece's present place, so a blend of 0.5 halves the distance
        // that remains in that frame, and 1 puts the piece on its target.
        from.SetLocalPosition(glm::mix(from.LocalPosition(), to.LocalPosition() * _scale, piece.blend));
        from.SetLocalRotation(glm::slerp(from.LocalRotation(), to.LocalRotation(), piece.blend));
        from.SetLocalScale(glm::mix(from.LocalScale(), to.LocalScale(), piece.blend));
    }
}
