/*
 * Sends HTTP requests through libcurl's multi interface, or through a transport set in its place,
 * and hands the replies over in the Deliver phase. Each request lives in an Exchange that the
 * sending side fills in and marks as answered. Requests lists the exchanges in the order of
 * sending, and its Deliver drives the network, reports progress and runs the callbacks. So a
 * callback never runs inside Send or inside curl.
 */
#include "engine/net/Http.h"

#include "engine/base/Log.h"
#include "engine/object/World.h"

#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>

#include <algorithm>
#include <chrono>
#include <memory>
#include <string_view>
#include <utility>

namespace {

// At the program's end, open requests get this long to be answered.
constexpr auto FarewellTime = std::chrono::seconds(1);
constexpr auto FollowUpTime = std::chrono::milliseconds(10);

// An address without what may be secret in it: a user's name, and the query.
std::string ForLog(std::string_view address) {
    // The query goes first, so that a slash or an @ in it can't mislead the searches below.
    address = address.substr(0, address.find_first_of("?#"));
    const auto start = address.find("://");
    if (start == std::string_view::npos) return std::string(address);
    const auto host = start + 3;
    // Only the part before the first slash can hold a user, and the last @ in it ends the user's
    // name. Without a slash the count is merely too large, and substr stops at the end.
    const auto user = address.substr(host, address.find('/', host) - host).rfind('@');
    return std::string(address.substr(0, host)) +
           std::string(address.substr(user == std::string_view::npos ? host : host + user + 1));
}

bool IsHeader(std::string_view name, std::string_view value) {
    constexpr std::string_view signs = "!#$%&'*+-.^_`|~";
    const auto isName = [&](char c) {
        return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') ||
               signs.find(c) != signs.npos;
    };
    // A line break in a value would end the header and begin another. The parameter is unsigned so
    // that bytes from 0x80 on, as in UTF-8, don't turn negative and count as controls.
    const auto isControl = [](unsigned char c) { return (c < 0x20 && c != '\t') || c == 0x7F; };
    return !name.empty() && std::ranges::all_of(name, isName) && std::ranges::none_of(value, isControl);
}

bool HasNetwork() {
    ifaddrs* interfaces = nullptr;
    // When the system can't say, a network is assumed and the request itself will show.
    if (getifaddrs(&interfaces) != 0) return true;
    bool found = false;
    for (const ifaddrs* one = interfaces; one; one = one->ifa_next)
        found |= one->ifa_addr &&
                 (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6) &&
                 (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
    freeifaddrs(interfaces);
    return found;
}

// The list in Requests holds it until its reply is delivered, and a Transfer holds it while curl
// writes into it.
struct Exchange {
    HttpRequest request;
    std::function<void(const HttpReply&)> done;
    HttpReply reply;
    bool answered = false;
    std::size_t told = 0;  // how much of the reply the request's owner knows of
};

// The requests that are on the network.
class Network {
public:
    Network() : _all(curl_multi_init()) {}
    ~Network() {
        // curl wants each handle taken out of the multi handle before it is freed, and the multi
        // handle freed last.
        for (auto& transfer : _transfers) curl_multi_remove_handle(_all, transfer->handle.get());
        _transfers.clear();
        curl_multi_cleanup(_all);
    }

    void Start(std::shared_ptr<Exchange> exchange) {
        auto transfer = std::make_unique<Transfer>();
        CURL* handle = curl_easy_init();
        transfer->handle.reset(handle);
        const HttpRequest& request = exchange->request;
        curl_easy_setopt(handle, CURLOPT_URL, request.address.c_str());
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
        // A redirect is not followed; its status and body arrive as the reply.
        curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 0L);
        curl_easy_setopt(handle, CURLOPT_SSL_VERIFYPEER, 1L);
        curl_easy_setopt(handle, CURLOPT_SSL_VERIFYHOST, 2L);
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // the program's end doesn't wait for a name server
        curl_easy_setopt(handle, CURLOPT_TCP_KEEPALIVE, 1L);
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &Receive);
        // curl keeps this bare pointer; the transfer's own share in the exchange keeps it valid as
        // long as the handle.
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, exchange.get());
        // This option copies the text, so the temporary string may go. It also makes the request a
        // POST; without a form it is a GET.
        if (request.form) curl_easy_setopt(handle, CURLOPT_COPYPOSTFIELDS, Form(*request.form).c_str());

        const auto addHeader = [&](const std::string& line) {
            // The list is released first, because reset would otherwise free the very entries that
            // the new list still contains.
            transfer->headers.reset(curl_slist_append(transfer->headers.release(), line.c_str()));
        };
        // An empty Expect keeps curl from announcing a larger form and waiting for the server's
        // consent before sending it.
        addHeader("Expect:");
        for (const auto& [name, value] : request.headers) {
            if (IsHeader(name, value))
                addHeader(value.empty() ? name + ";" : name + ": " + value);
            else
                Log::Warning("a header of {} is left out: HTTP does not allow it", ForLog(request.address));
        }
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, transfer->headers.get());
        transfer->exchange = std::move(exchange);
        curl_multi_add_handle(_all, handle);
        _transfers.push_back(std::move(transfer));
        Step();  // on an open connection the request leaves now and not a frame later
    }

    void Step() {
        int running = 0;
        curl_multi_perform(_all, &running);
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(_all, &left)) {
            const auto found = std::ranges::find_if(_transfers, [&](const auto& transfer) {
                return transfer->handle.get() == message->easy_handle;
            });
            // The message belongs to curl and is void once its handle is removed, so the result is
            // read first. Finish runs no callback, so no transfer can be added during this loop.
            Finish(**found, message->data.result);
            curl_multi_remove_handle(_all, (*found)->handle.get());
            _transfers.erase(found);
        }
    }
    void Wait(std::chrono::milliseconds time) {
        // Returns early when something arrives. Unlike curl_multi_wait, it also waits when there
        // is no socket to watch.
        curl_multi_poll(_all, nullptr, 0, static_cast<int>(time.count()), nullptr);
    }

private:
    struct FreeHandle {
        void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
    };
    struct FreeHeaders {
        void operator()(curl_slist* headers) const { curl_slist_free_all(headers); }
    };
    // Members are destroyed from last to first: the handle goes before the headers and the
    // exchange that it points to. Keep this order.
    struct Transfer {
        std::shared_ptr<Exchange> exchange;
        std::unique_ptr<curl_slist, FreeHeaders> headers;
        std::unique_ptr<CURL, FreeHandle> handle;
    };

    static std::size_t Receive(const char* bytes, std::size_t size, std::size_t count, void* receiver) {
        Exchange& exchange = *static_cast<Exchange*>(receiver);
        // Taking less than was offered makes curl give up with an error. With a longestReply of
        // 100 and 90 bytes there, 20 more are refused. The body thus never outgrows the limit, and
        // the subtraction can't wrap around.
        if (size * count > exchange.request.longestReply - exchange.reply.body.size()) return 0;
        exchange.reply.body.append(bytes, size * count);
        return size * count;
    }

    static std::string Form(const OrderedMap<std::string, std::string>& fields) {
        std::string form;
        const auto append = [&](std::string_view text) {
            constexpr std::string_view digits = "0123456789ABCDEF";
            for (const char c : text) {
                // As a signed char, a byte from 0x80 on would give a negative index. The two bytes
                // of "ü" in UTF-8 become %C3%BC, and "a b&c" becomes a+b%26c.
                const auto byte = static_cast<unsigned char>(c);
                if ((c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') ||
                    std::string_view("-_.").find(c) != std::string_view::npos)
                    form += c;
                else if (c == ' ')
                    form += '+';
                else
                    form.append({'%', digits[byte >> 4], digits[byte & 15]});
            }
        };
        for (const auto& [name, value] : fields) {
            // Every field leaves at least its equals sign, so the text is empty only before the
            // first one.
            if (!form.empty()) form += '&';
            append(name);
            form += '=';
            append(value);
        }
        return form;
    }

    static void Finish(Transfer& transfer, CURLcode result) {
        Exchange& exchange = *transfer.exchange;
        // A failure counts as answered too, so that the callback still runs; it then gets an empty
        // reply without the part that had arrived. An error status such as 404 is an ordinary
        // reply.
        exchange.answered = true;
        if (result != CURLE_OK) {
            Log::Warning("no answer from {}: {}", ForLog(exchange.request.address),
                         curl_easy_strerror(result));
            exchange.reply = {};
            return;
        }
        long status = 0;
        curl_easy_getinfo(transfer.handle.get(), CURLINFO_RESPONSE_CODE, &status);
        exchange.reply.status = static_cast<int>(status);
    }

    CURLM* _all;
    std::vector<std::unique_ptr<Transfer>> _transfers;
};

class Requests final : public FrameSystem {
public:
    void Send(HttpRequest request, std::function<void(const HttpReply&)> done) {
        auto exchange = std::make_shared<Exchange>(Exchange{std::move(request), std::move(done)});
        // Listed before it is sent, so that the order holds and a transport that answers at once
        // finds the exchange alive.
        _exchanges.push_back(exchange);
        if (!transport) {
            if (!_network) _network = std::make_unique<Network>();
            _network->Start(std::move(exchange));
            return;
        }
        // The transport holds no share in the exchange. An answer after the first, or after the
        // exchange is gone, is dropped; a valid one is only stored and waits for Deliver.
        transport(exchange->request, [waiting = std::weak_ptr(exchange)](HttpReply reply) {
            const auto answered = waiting.lock();
            if (!answered || answered->answered) return;
            answered->reply = std::move(reply);
            answered->answered = true;
        });
    }

    void OnPhase(FramePhase phase) override {
        // A reply often sets off the next request of a queue, which a server nearby answers at once. Without
        // a moment's wait for that, a log-in would take a frame for each of its thirty requests.
        if (phase == FramePhase::Deliver && Deliver() && _network) DeliverFor(FollowUpTime);
    }

    void OnApplicationQuit() override {
        DeliverFor(FarewellTime);
        _network.reset();  // the game's own server would wait for what an open connection still brings
    }

    Http::Transport transport;
    std::optional<bool> reachable;

private:
    void DeliverFor(std::chrono::milliseconds longest) {
        const auto end = std::chrono::steady_clock::now() + longest;
        while (!_exchanges.empty() && std::chrono::steady_clock::now() < end) {
            // The callbacks may have sent new requests, so it looks again without waiting.
            if (Deliver()) continue;
            // Without a network there is nothing to wait on, and the loop would only spin.
            if (!_network) return;
            _network->Wait(std::chrono::milliseconds(1));
        }
    }

    // Replies are handed over in the order in which they were asked for, as far as they are there. Says
    // whether any was.
    bool Deliver() {
        if (_network) _network->Step();
        bool delivered = false;
        // Callbacks may send requests, which changes the list, so this goes over a copy. The copy
        // also keeps each exchange alive during its callback; new requests are looked at in the
        // next call.
        for (const auto& exchange : std::vector(_exchanges)) {
            const std::size_t received = exchange->reply.body.size();
            // Reports only when the size has changed since the last look. A failure after some
            // bytes reports 0, as the body was emptied.
            if (exchange->request.onProgress && received != std::exchange(exchange->told, received))
                exchange->request.onProgress(received);
            // One still open does not hold up those sent after it.
            if (!exchange->answered) continue;
            delivered = true;
            // Removed before the callback runs, so that a reply can't be handed over twice.
            std::erase(_exchanges, exchange);
            if (exchange->done) RunSafely("a reply's callback", [&] { exchange->done(exchange->reply); });
        }
        return delivered;
    }

    std::vector<std::shared_ptr<Exchange>> _exchanges;
    std::unique_ptr<Network> _network;
};

Requests& Current() { return World::Current().System<Requests>(); }

}  // namespace

void Http::Send(HttpRequest request, std::function<void(const HttpReply&)> done) {
    Current().Send(std::move(request), std::move(done));
}

bool Http::IsReachable() { return Current().reachable.value_or(HasNetwork()); }
// A set value overrides what the interfaces say; an empty one lets them decide again.
void Http::SetReachable(std::optional<bool> reachable) { Current().reachable = reachable; }
// Applies to requests sent from now on; those already on the network finish there. An empty
// transport brings curl back.
void Http::SetTransport(Transport transport) { Current().transport = std::move(transport); }
