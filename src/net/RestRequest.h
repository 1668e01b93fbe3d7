#pragma once

#include <functional>
#include <memory>
#include <vector>

// What every request method gives back: it tells when the request has ended for good, in whatever way. The
// callback of a request runs only after a reply that could be applied, so whoever holds something back until
// then (a lock, a count, a wait) lets go of it here:
//
//     session.RequestTalkGetData(Redraw).WhenEnded(Guard(this, [this](bool) { _busy = false; }));
//     co_await Until([request] { return request.Ended(); });
class RestRequest {
public:
    // A request that was never sent. It has ended already.
    RestRequest() = default;
    static RestRequest Pending();

    bool Ended() const { return !_state || _state->ended; }
    // It has ended with a reply that was applied; otherwise it was dropped, given up or never sent.
    bool Answered() const { return _state && _state->answered; }
    // Runs once, after the request's own callback, and at once when the request has ended already.
    const RestRequest& WhenEnded(std::function<void(bool answered)> listener) const;

    // For whoever made the request. Only the first call counts.
    void End(bool answered) const;

private:
    struct State {
        bool ended = false;
        bool answered = false;
        std::vector<std::function<void(bool)>> listeners;
    };

    std::shared_ptr<State> _state;
};
