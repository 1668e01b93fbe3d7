/*
 * Gives the character and the walls effects that last for a time. FlappyBuffControl keeps one
 * running buff per id, feeds it the frame time and ends it when it is over; each buff must undo in
 * OnBuffEnded what it did in OnBuffStarted.
 */
#include "minigames/flappy/FlappyBuff.h"

#include "minigames/flappy/FlappyBlockControl.h"
#include "minigames/flappy/FlappyCharacterControl.h"

#include <vector>

void FlappyInvincibleBuff::OnBuffStarted() {
    FlappyBuff::OnBuffStarted();
    _currentBlinkTime = 0;
    if (Target) Target->SetInvincible(true);
}

void FlappyInvincibleBuff::OnBuffUpdated(float seconds) {
    constexpr float BlinkSeconds = 0.5f, BlinkTime = 0.025f;
    FlappyBuff::OnBuffUpdated(seconds);
    // With a duration of 5 the blinking starts after 4.5 seconds; at 60 frames a second the model
    // then switches every second frame.
    if (CurrentTime <= Duration - BlinkSeconds || !Target) return;
    _currentBlinkTime += seconds;
    if (_currentBlinkTime <= BlinkTime) return;
    _currentBlinkTime = 0;
    Object* model = Target->Model();
    if (model) model->SetActive(!model->ActiveSelf());
}

void FlappyInvincibleBuff::OnBuffEnded() {
    if (!Target) return;
    // The blinking may have stopped while the model was hidden.
    if (Object* model = Target->Model()) model->SetActive(true);
    Target->SetInvincible(false);
}

FlappySpeedBuff::FlappySpeedBuff(FlappyBlockControl* target, float duration, float multiplier)
    : FlappyBuff(0, duration), Multiplier(multiplier), _target(target) {}

void FlappySpeedBuff::OnBuffStarted() {
    FlappyBuff::OnBuffStarted();
    // Remembered so that the end takes off just what was added, even if Multiplier has changed
    // meanwhile.
    _given = Multiplier;
    ChangeMultiplier(_given);
}

void FlappySpeedBuff::OnBuffEnded() {
    ChangeMultiplier(-_given);
    _given = 0;
}

void FlappySpeedBuff::ChangeMultiplier(float by) {
    if (_target) _target->SetSpeedMultiplier(_target->SpeedMultiplier() + by);
}

void FlappyBuffControl::AddBuff(FlappyBuff& buff) {
    if (FlappyBuff* running = _buffDic.Get(buff.Id())) {
        // Ending it first keeps the effect from being added twice; the running buff starts again,
        // not the one passed in.
        running->OnBuffEnded();
        running->OnBuffStarted();
        return;
    }
    _buffDic.Set(buff.Id(), &buff);
    buff.OnBuffStarted();
}

void FlappyBuffControl::UpdateBuff(float seconds) {
    // Removing an entry inside the loop would disturb the iteration, so the ids are gathered
    // first.
    std::vector<int> over;
    for (const auto& [id, buff] : _buffDic) {
        buff->OnBuffUpdated(seconds);
        if (buff->IsOver()) over.push_back(id);
    }
    for (const int id : over) {
        FlappyBuff* buff = _buffDic.Get(id);
        _buffDic.Remove(id);
        buff->OnBuffEnded();
    }
}

void FlappyBuffControl::ClearBuff() {
    // The ends run from a copy, when the list itself is already empty.
    const auto buffs = _buffDic;
    _buffDic.clear();
    for (const auto& [id, buff] : buffs) buff->OnBuffEnded();
}
