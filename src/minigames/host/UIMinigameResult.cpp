/*
 * Shows a run's score beside the best one and waits for retry or exit. Show starts a short span in
 * which presses don't count; both click handlers ask IsSeen before they run their callback and
 * close. The times are unscaled, so the span passes even if game time stands still.
 */
#include "minigames/host/UIMinigameResult.h"

#include "core/Call.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "minigames/host/AnswerKeys.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>
#include <utility>

namespace {

constexpr double SecondsToLookUp = 0.5, MostSecondsToLookUp = 1;

}  // namespace

void UIMinigameResult::Show(const UIOptions& options) {
    _inputHold.Take();
    _openedAt = Clock::UnscaledTime();
    _listensFrom = _openedAt + SecondsToLookUp;
    const auto number = [&](UIOption option) {
        const Value* value = options.Find(option);
        return value ? value->Get<int>() : 0;
    };
    if (const Value* value = options.Find(UIOption::Callback)) _onClose = value->Get<std::function<void()>>();
    if (const Value* value = options.Find(UIOption::Callback2))
        _onRetry = value->Get<std::function<void()>>();
    UpdateUI(number(UIOption::Int), number(UIOption::Int2));
}

void UIMinigameResult::Close(bool needCached) {
    UIBase::Close(needCached);
    _inputHold.Release();
}

void UIMinigameResult::UpdateUI(int score, int best) {
    _scoreTmp->SetText(ToText(score, "N0"));
    // The best score passed in predates the run: 120 after 100 shows 120 with the mark, while a
    // tie at 100 shows no mark.
    _bestScoreTmp->SetText(ToText(std::max(best, score), "N0"));
    SetShown(_bestScoreObject, score > best);
}

void UIMinigameResult::OnFrame() {
    AnswerKeys(*this, {{KeyCode::Escape, &UIMinigameResult::OnClickRetry},
                       {KeyCode::U, &UIMinigameResult::OnClickExit}});
}

// Whoever goes on pressing hasn't looked up yet.
bool UIMinigameResult::IsSeen() {
    const double now = Clock::UnscaledTime();
    if (now >= _listensFrom) return true;
    // Opened at 10.0, it listens from 10.5. A press at 10.3 moves that to 10.8, and one at 10.7 to
    // 11.0, not 11.2, because of the limit.
    _listensFrom = std::min(now + SecondsToLookUp, _openedAt + MostSecondsToLookUp);
    return false;
}

void UIMinigameResult::OnClickRetry() {
    if (!IsSeen()) return;
    // The member is emptied before the call, so a second press can't run the callback again.
    Call(std::exchange(_onRetry, {}));
    Close(true);
}

void UIMinigameResult::OnClickExit() {
    if (!IsSeen()) return;
    Call(std::exchange(_onClose, {}));
    Close(true);
}
