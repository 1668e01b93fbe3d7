/*
 * Runs the rolls one after another in a routine: ask, wait for the answer, show it, pause, repeat.
 * Stop only sets a flag, which is read between rolls, and Start clears it.
 */
#include "screens/equipment/RebalanceRun.h"

#include "engine/base/Clock.h"
#include "state/GameInfoManager.h"

void RebalanceRun::Start(Component& host, Plan plan) {
    if (Running()) return;
    _isStopping = false;
    _routine.Restart(host, Run(std::move(plan)));
}

Routine RebalanceRun::Run(Plan plan) {
    constexpr double secondsBetween = 1;
    const auto endOfDay = [] { return GameInfoManager::Instance()->DailyResetTime; };
    const DateTime today = endOfDay();
    int rolls = 0;
    while (rolls < plan.Attempts && !_isStopping) {
        // Shared with the answer's callback, which can thus still write to it if the routine has
        // ended meanwhile. If it is empty once the request has ended, the roll failed and isn't
        // counted.
        const auto rolled = std::make_shared<std::optional<RolledOption>>();
        const RestRequest request = plan.Ask([rolled](const RolledOption& option) { *rolled = option; });
        co_await Until([request] { return request.Ended(); });
        if (!*rolled) break;
        ++rolls;
        const bool isDone = plan.OnRolled(**rolled, rolls);
        if (isDone || rolls == plan.Attempts) break;
        const double next = Clock::UnscaledTime() + secondsBetween;
        co_await Until([&] { return _isStopping || (endOfDay() == today && Clock::UnscaledTime() >= next); });
    }
    // Forgotten first, so that the owner can start the next run at once.
    _routine.Forget();
    plan.OnEnded(rolls);
}
