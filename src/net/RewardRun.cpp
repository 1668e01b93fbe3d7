/*
 * Runs a series of reward requests as one coroutine, which gathers their rewards in a shared Given
 * and shows them together at the end.
 */
#include "net/RewardRun.h"

#include "core/Call.h"
#include "engine/base/Clock.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "state/helpers/RewardHelpers.h"
#include "ui/cells/ItemCellData.h"

namespace {

// The game takes many requests within one second for a fault of its own, and ends.
constexpr float SecondsBetweenRequests = 0.05f;

struct Given {
    SharedList<ItemCellData> rewards;
    bool isAnswered = false;  // the last request
    bool isAny = false;
};

Routine SendOneByOne(std::vector<RewardRun::Request> requests, std::function<void(bool)> ended) {
    const auto given = std::make_shared<Given>();
    for (const auto& send : requests) {
        // Reset for each request, so that an earlier answer can't hide a later refusal from the
        // check after the wait.
        given->isAnswered = false;
        const double sentAt = Clock::UnscaledTime();
        const RestRequest request = send([given](JToken reply) {
            given->isAnswered = given->isAny = true;
            Utils::AddRewardCells(given->rewards, Utils::ToRewardCellDatas(At(reply, {"result", "reward"})));
        });
        // Both conditions must hold: the reply's callback has run by the time the request has
        // ended, and the gap of 0.05 seconds keeps the pace near 20 requests a second, below the
        // queue's limit of 40.
        co_await Until([request, sentAt] {
            return request.Ended() && Clock::UnscaledTime() - sentAt >= SecondsBetweenRequests;
        });
        if (!given->isAnswered) break;
    }
    if (!given->rewards.empty()) RestApiManager::ShowRewards(given->rewards);
    Call(std::move(ended), given->isAny);
}

}  // namespace

void RewardRun::Start(std::vector<Request> requests, std::function<void(bool)> ended) {
    if (Running()) return;
    _routine.Restart(*RestApiManager::Instance(), SendOneByOne(std::move(requests), std::move(ended)));
}
