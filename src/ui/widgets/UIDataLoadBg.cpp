/*
 * Cycles through a list of pictures, on a timer or by a given step.
 */
#include "ui/widgets/UIDataLoadBg.h"

#include "ui/widgets/ExImage.h"

void UIDataLoadBg::DownloadBgActive(bool isActive) {
    SetActive(isActive);
    _bgObj->SetActive(isActive);
}

void UIDataLoadBg::OnStarted() { ChangeBg(0); }

void UIDataLoadBg::OnFrame() {
    _currentMoveTurm += Clock::DeltaTime();
    // Takes the same way as a click, which also resets the timer.
    if (_currentMoveTurm >= _moveTurm) OnClickBackgroundChange(1);
}

void UIDataLoadBg::ChangeBg(int step) {
    const int count = static_cast<int>(_spriteList.size());
    if (count == 0) return;
    _index += step;
    // Wraps to the other end: of three pictures, a step of -1 from index 0 gives 2, and a step of
    // 1 from 2 gives 0.
    if (_index < 0) _index = count - 1;
    if (_index >= count) _index = 0;
    _bgImage->sprite = _spriteList[_index];
}

void UIDataLoadBg::OnClickBackgroundChange(int step) {
    ChangeBg(step);
    _currentMoveTurm = 0;
}
