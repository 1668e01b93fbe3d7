/*
 * Copies of a request share one State, so ending it through one copy is seen by all of them and
 * runs the listeners gathered so far.
 */
#include "net/RestRequest.h"

#include "engine/base/Log.h"

#include <utility>

RestRequest RestRequest::Pending() {
    RestRequest request;
    request._state = std::make_shared<State>();
    return request;
}

const RestRequest& RestRequest::WhenEnded(std::function<void(bool)> listener) const {
    if (Ended())
        listener(Answered());
    else
        _state->listeners.push_back(std::move(listener));
    return *this;
}

void RestRequest::End(bool answered) const {
    if (Ended()) return;
    _state->ended = true;
    _state->answered = answered;
    // The list is taken out first, so listeners can't change it while it is being walked.
    for (const auto& listener : std::exchange(_state->listeners, {}))
        RunSafely("the end of a request", [&] { listener(answered); });
}
