#pragma once

#include "server/Request.h"

#include <functional>
#include <memory>
#include <string>
#include <thread>

namespace httplib {
class Server;
}

namespace server {

// Takes requests over HTTP on a free port of this device alone, on threads of its own, for as long as it
// lives.
class HttpListener {
public:
    explicit HttpListener(std::function<Reply(const Request&)> answer);
    ~HttpListener();

    // "http://127.0.0.1:40123/", or empty when no port could be had.
    const std::string& Url() const { return _url; }

private:
    std::unique_ptr<httplib::Server> _http;
    std::thread _thread;
    std::string _url;
};

// A text with each %XX turned into its byte.
std::string Unescaped(std::string_view text);

}  // namespace server
