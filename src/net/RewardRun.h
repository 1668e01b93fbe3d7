#pragma once

#include "core/SharedList.h"
#include "engine/object/Routine.h"
#include "net/ReplyAction.h"
#include "net/RestRequest.h"

#include <functional>
#include <vector>

struct ItemCellData;

// One wish of the player that takes several requests, each of which gives rewards: opening a hundred boxes,
// receiving all mail, taking old equipment apart. They are sent one after the other, a little apart, and end
// with the first that is refused. Whatever was given by then is shown as one list of rewards:
//
//     std::vector<RewardRun::Request> requests;
//     for (const auto& posts : batches)
//         requests.push_back([posts](RewardRun::OnReply read) { return session.Request…(posts, false, read);
//         });
//     _run.Start(std::move(requests), Guard(this, [this](bool) { UpdateUI(); }));
//
// A started run goes on to its end although its screen is closed.
class RewardRun {
public:
    using OnReply = std::function<void(ExtensionMethod::JToken reply)>;
    // Sends a request that shows no rewards by itself and hands its reply on.
    using Request = std::function<RestRequest(OnReply read)>;

    // Nothing while the last run goes on. `ended` hears whether anything was given.
    void Start(std::vector<Request> requests, std::function<void(bool anyGiven)> ended = {});
    bool Running() const { return _routine.Running(); }

private:
    RoutineSlot _routine;
};
