/*
 * Tests the HTTP client against a real server on the loopback address, and its callback order
 * against a fake transport. SmallServer answers from a table on its own thread and keeps the last
 * request, while Fetch runs frames until the reply arrives. Callbacks are delivered by the world,
 * in a frame or when it quits, and not from inside Send. The received text is written by the
 * server's thread before it answers, so a test reads it after Fetch has returned.
 */
#include "engine/net/FakeHttp.h"
#include "engine/object/World.h"
#include "support/TestLog.h"

#include <gtest/gtest.h>

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <map>
#include <stdexcept>
#include <thread>

namespace {

// A server on this machine that gives one prepared answer for each path and keeps what it was sent. Where it
// has none, it waits a while for more.
class SmallServer {
public:
    explicit SmallServer(std::map<std::string, std::string> answers) : _answers(std::move(answers)) {
        _socket = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(address);
        // The port is still 0 from the zeroed address, which lets the system choose a free one.
        // getsockname then reads back which it was.
        bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(_socket, 8);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        _port = ntohs(address.sin_port);
        // Started last, when the socket is listening and the port is known.
        _thread = std::thread([this] { Serve(); });
    }
    ~SmallServer() {
        // Shutting the socket down makes the waiting accept fail, which ends the loop in Serve.
        // The descriptor is closed after the join, so the thread can't use a number that has been
        // given away again.
        shutdown(_socket, SHUT_RDWR);
        _thread.join();
        close(_socket);
    }
    std::string Address(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(_port) + path;
    }
    // To be read once the reply has arrived.
    std::string received;

private:
    // Takes one connection at a time; a second client waits in the listen queue until the first is
    // closed.
    void Serve() {
        for (int client; (client = accept(_socket, nullptr, nullptr)) >= 0; close(client)) {
            std::string request;
            char block[4096];
            while (!IsComplete(request)) {
                const auto count = read(client, block, sizeof(block));
                if (count <= 0) break;
                request.append(block, static_cast<std::size_t>(count));
            }
            // The path stands between the first two spaces: in "GET /200 HTTP/1.1" start is 4 and
            // the next space is at 8, which gives "/200".
            const auto start = request.find(' ') + 1;
            // A path not in the table gives an empty string, the sign for staying silent.
            const std::string answer = _answers[request.substr(start, request.find(' ', start) - start)];
            received = request;
            if (answer.empty()) {
                // The read holds the connection open without a word, for 5 seconds or until the
                // client closes it, whichever comes first.
                const timeval patience{.tv_sec = 5, .tv_usec = 0};
                setsockopt(client, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof(patience));
                [[maybe_unused]] const auto more = read(client, block, sizeof(block));
            }
            // Without the flag, writing to a client that has gone could raise SIGPIPE and end the
            // whole test program.
            [[maybe_unused]] const auto written = send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
        }
    }
    // A request may come in several pieces. With the headers ending at 100 and a length of 27, it
    // is complete at 100 + 4 + 27 = 131 bytes; 16 is the length of the searched header name with
    // its colon and space.
    static bool IsComplete(const std::string& request) {
        const auto end = request.find("\r\n\r\n");
        const auto length = request.find("Content-Length: ");
        return end != std::string::npos &&
               (length == std::string::npos ||
                request.size() >= end + 4 + std::stoul(request.substr(length + 16)));
    }

    std::map<std::string, std::string> _answers;
    int _socket;
    int _port;
    std::thread _thread;
};

std::string Answer(const std::string& status, const std::string& body) {
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) +
           "\r\n\r\n" + body;
}

class HttpTest : public testing::Test {
protected:
    HttpReply Fetch(HttpRequest request) {
        std::optional<HttpReply> reply;
        Http::Send(std::move(request), [&](const HttpReply& answer) { reply = answer; });
        // Even an answer that is there at once has to wait for a frame.
        EXPECT_FALSE(reply);
        // Sleeping a millisecond a round gives the server's thread at least 5 seconds before the
        // test gives up.
        for (int i = 0; i < 5000 && !reply; ++i) {
            world.Frame(0.001f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(reply);
        // -1 keeps "no callback came" apart from 0, the status of a request that failed.
        return reply.value_or(HttpReply{-1, {}});
    }

    World world;
};

TEST_F(HttpTest, PostsFieldsInTheirOrder) {
    SmallServer server({{"/account/login", Answer("200 OK", "{}")}});
    const HttpReply reply =
        Fetch({.address = server.Address("/account/login"),
               .headers = {{"token", "a b"}, {"evil", "a\r\nadmin: 1"}, {"bad name", "x"}, {"guid", ""}},
               .form = {{{"z", "1 & 2"}, {"name", "가"}, {"a", ""}}}});
    EXPECT_TRUE(reply.Succeeded());
    EXPECT_EQ(reply.body, "{}");
    EXPECT_TRUE(server.received.starts_with("POST /account/login "));
    // The fields keep the order z, name, a and are not sorted. A space becomes +, & becomes %26,
    // and the Korean letter its three UTF-8 bytes.
    EXPECT_TRUE(server.received.ends_with("\r\n\r\nz=1+%26+2&name=%EA%B0%80&a="));
    EXPECT_NE(server.received.find("\r\ntoken: a b\r\n"), std::string::npos);
    EXPECT_NE(server.received.find("\r\nguid:\r\n"), std::string::npos);
    // A value with a line break would start a header of its own, so the header is left out
    // altogether, as is one with a space in its name.
    EXPECT_EQ(server.received.find("admin"), std::string::npos);
    EXPECT_EQ(server.received.find("bad name"), std::string::npos);
}

TEST_F(HttpTest, AnEmptyFormIsAPostAndNoneIsAGet) {
    SmallServer server({{"/", Answer("200 OK", "x")}});
    // An empty form differs from no form: having one at all makes the request a POST.
    Fetch({.address = server.Address("/"), .form = OrderedMap<std::string, std::string>()});
    EXPECT_TRUE(server.received.starts_with("POST / "));
    Fetch({.address = server.Address("/")});
    EXPECT_TRUE(server.received.starts_with("GET / "));
}

TEST_F(HttpTest, StatusesAreGivenAsTheyAre) {
    SmallServer server(
        {{"/300",
          "HTTP/1.1 300 Multiple\r\nConnection: close\r\nLocation: /200\r\nContent-Length: 1\r\n\r\nr"},
         {"/302", "HTTP/1.1 302 Found\r\nConnection: close\r\nLocation: /200\r\nContent-Length: 1\r\n\r\nr"},
         {"/200", Answer("200 OK", "followed")},
         {"/401", Answer("401 Unauthorized", "{\"code\":9999}")},
         {"/empty", Answer("200 OK", "")},
         {"/cut", "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: 100\r\n\r\nhalf"}});
    // Neither redirect is followed, or the body would be "followed". Success takes more than the
    // status: 200 with an empty body is none. The cut reply promises 100 bytes and brings 4, so it
    // counts as no answer.
    const struct {
        std::string path;
        int status;
        std::string body;
        bool succeeded;
    } cases[] = {{"/300", 300, "r", true},
                 {"/302", 302, "r", false},
                 {"/401", 401, "{\"code\":9999}", false},
                 {"/empty", 200, "", false},
                 {"/cut", 0, "", false}};
    for (const auto& one : cases) {
        const HttpReply reply = Fetch({.address = server.Address(one.path)});
        EXPECT_EQ(reply.status, one.status) << one.path;
        EXPECT_EQ(reply.body, one.body) << one.path;
        EXPECT_EQ(reply.Succeeded(), one.succeeded) << one.path;
    }
}

TEST_F(HttpTest, ARequestThatCantBeAnsweredHasStatus0) {
    SmallServer server({{"/large", Answer("200 OK", std::string(5000, 'x'))}});
    // The body has 5000 bytes: a limit of 4999 refuses it and 5000 lets it through, so the limit
    // itself is still allowed.
    EXPECT_EQ(Fetch({.address = server.Address("/large"), .longestReply = 4999}).status, 0);
    std::size_t progress = 0;
    const auto onProgress = [&](std::size_t received) { progress = received; };
    EXPECT_EQ(
        Fetch({.address = server.Address("/large"), .longestReply = 5000, .onProgress = onProgress}).status,
        200);
    EXPECT_EQ(progress, 5000u);
    EXPECT_EQ(Fetch({.address = "http://127.0.0.1:1/"}).status, 0);
    EXPECT_EQ(Fetch({.address = "file:///etc/hostname"}).status, 0);
}

TEST_F(HttpTest, CallbacksComeBetweenFramesAndInOrder) {
    FakeHttp http;
    http.reply = [](const HttpRequest& request) { return HttpReply{200, request.address}; };
    std::string order;
    Http::Send({.address = "a"}, [&](const HttpReply& reply) {
        order += reply.body;
        // Sent while the callbacks of this frame are running, so its own waits for the next one,
        // although the transport has answered already.
        Http::Send({.address = "c"}, [&](const HttpReply& next) { order += next.body; });
    });
    Http::Send({.address = "b"}, [&](const HttpReply& reply) { order += reply.body; });
    EXPECT_EQ(order, "");
    world.Frame(0.01f);
    EXPECT_EQ(order, "ab");
    world.Frame(0.01f);
    EXPECT_EQ(order, "abc");
}

TEST_F(HttpTest, AFailingCallbackEndsNeitherTheOthersNorTheFarewell) {
    FakeHttp http;
    http.reply = [](const HttpRequest&) { return HttpReply{200, "{}"}; };
    bool told = false;
    Http::Send({.address = "a"}, [](const HttpReply&) { throw std::runtime_error("no such row"); });
    Http::Send({.address = "b"}, [&](const HttpReply&) { told = true; });
    // Quitting delivers what is waiting. The first callback throws; the error is logged and the
    // second still runs.
    world.NotifyQuit();
    EXPECT_TRUE(told);
    TestLog::ExpectError("no such row");
}

TEST_F(HttpTest, QuittingWaitsForAShortFarewell) {
    SmallServer server({{"/account/logout", Answer("200 OK", "{}")}, {"/next", Answer("200 OK", "{}")}});
    bool left = false;
    Http::Send({.address = server.Address("/account/logout")}, [&](const HttpReply&) {
        // The farewell's callback sends another request, and quitting has to wait for that one
        // too.
        Http::Send({.address = server.Address("/next")}, [&](const HttpReply&) { left = true; });
    });
    world.NotifyQuit();
    EXPECT_TRUE(left);

    const auto start = std::chrono::steady_clock::now();
    {
        // The server goes at the end of this block, inside the measured time, and its destructor
        // waits for the thread. Staying under 3 seconds therefore takes both a quit that gives up
        // and a closed connection, which ends the 5-second read early.
        SmallServer silent({});
        Http::Send({.address = silent.Address("/")}, [](const HttpReply&) { FAIL(); });
        world.NotifyQuit();
    }
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3))
        << "the server was told that nothing more comes";
}

}  // namespace
