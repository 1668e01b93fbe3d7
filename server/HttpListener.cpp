/*
 * Takes HTTP requests on the device's own loopback address, turns each into a Request, passes it
 * to the given function and sends the reply back as JSON. The library calls that function from its
 * pool of threads, so it must bear calls at the same time. The constructor returns once the server
 * runs or has failed to get a port; the destructor stops it and waits for its thread.
 */
#include "server/HttpListener.h"

#include "engine/base/Log.h"

#include <httplib.h>

#include <charconv>

namespace server {
namespace {

constexpr const char* Host = "127.0.0.1";
constexpr std::size_t LongestForm = 4 << 20;

// Plus signs become spaces before the escapes are resolved, so "a%2Bb+c" gives "a+b c".
OrderedMap<std::string, std::string> ReadForm(std::string body) {
    std::ranges::replace(body, '+', ' ');
    OrderedMap<std::string, std::string> form;
    for (std::string_view rest = body; !rest.empty();) {
        const std::string_view field = rest.substr(0, rest.find('&'));
        // The last field has no "&" behind it, so the step is capped at what is left.
        rest.remove_prefix(std::min(field.size() + 1, rest.size()));
        // Splits at the first "=", so "k=a=b" has the value "a=b". A field without one is dropped.
        if (const auto equals = field.find('='); equals != field.npos)
            form.Set(Unescaped(field.substr(0, equals)), Unescaped(field.substr(equals + 1)));
    }
    return form;
}

Request ReadRequest(const httplib::Request& received, std::string body) {
    // Both patterns below demand a leading slash, so there is always one to cut off.
    Request request{.path = received.path.substr(1), .form = ReadForm(std::move(body))};
    for (const auto& [name, value] : received.headers) request.headers.Set(name, value);
    return request;
}

}  // namespace

std::string Unescaped(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        unsigned char byte = 0;
        const char* digits = text.data() + i + 1;
        // Both characters must be hex digits: "%41" becomes "A", while "%4g" and a "%" at the end
        // stay as they are.
        const bool isEscape = text[i] == '%' && i + 2 < text.size() &&
                              std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2;
        plain += isEscape ? static_cast<char>(byte) : text[i];
        if (isEscape) i += 2;
    }
    return plain;
}

HttpListener::HttpListener(std::function<Reply(const Request&)> answer)
    : _http(std::make_unique<httplib::Server>()) {
    const auto respond = [answer = std::move(answer)](const Request& request, httplib::Response& response) {
        const Reply reply = answer(request);
        response.status = reply.status;
        response.set_content(WriteJson(reply.body), "application/json");
    };
    _http->Get("/.*", [=](const httplib::Request& received, httplib::Response& response) {
        respond(ReadRequest(received, {}), response);
    });
    // The library's own reading of forms ends at 8 kB.
    _http->Post("/.*", [=](const httplib::Request& received, httplib::Response& response,
                           const httplib::ContentReader& read) {
        std::string body;
        // Returning false stops the reading once the body is longer than LongestForm. Such a body,
        // like a multipart one, gets status 400 and never reaches `answer`.
        const bool isWhole =
            !received.is_multipart_form_data() && read([&](const char* bytes, std::size_t count) {
                return body.append(bytes, count).size() <= LongestForm;
            });
        if (isWhole)
            respond(ReadRequest(received, std::move(body)), response);
        else
            response.status = 400;
    });
    // A connection that stays silent, such as one that a browser opens ahead, holds up a thread for a while.
    _http->new_task_queue = [] { return new httplib::ThreadPool(8); };
    _http->set_tcp_nodelay(true);
    // A connection that is kept open would hold up the end of the game, and a new one costs nothing here.
    _http->set_keep_alive_max_count(1);

    const int port = _http->bind_to_any_port(Host);
    // No thread is started in this case, which is why the destructor asks whether there is one to
    // join.
    if (port < 0) {
        Log::Error("the game's server can't get a port on {}", Host);
        return;
    }
    _url = fmt::format("http://{}:{}/", Host, port);
    _thread = std::thread([this] { _http->listen_after_bind(); });
    // Until it runs, it can't be stopped.
    while (!_http->is_running()) std::this_thread::yield();
}

HttpListener::~HttpListener() {
    _http->stop();
    if (_thread.joinable()) _thread.join();
}

}  // namespace server
