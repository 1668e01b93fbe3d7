#include "support/game/SignedInTest.h"

#include <benchmark/benchmark.h>

namespace {

// A player with 1,000 pieces of equipment and 500 letters, whose requests reach the game's own server without
// a network.
class RichPlayer : public SignedInTest {
public:
    RichPlayer() {
        SetUpTestSuite();
        SetUp();
        Edit([](server::Player& player) {
            for (int i = 0; i < 1000; ++i) player.AddPiece("equip_01_aries_t0");
            for (int i = 0; i < 500; ++i) player.Mail("post_reward", {{"i_gold", 100}});
        });
        const auto login = std::ranges::find(peer->Sent.rbegin(), peer->Sent.rend(), "account/login",
                                             &server::Request::path);
        _logIn.assign(login.base() - 1, peer->Sent.end());
        std::ignore = Await(Session().ActionPointAdd());
        _ordinary = peer->Sent.back();
    }

    // All that the game asks until the lobby can open.
    void LogIn() {
        for (const server::Request& request : _logIn) Ask(request);
    }
    // As the lobby does every few minutes.
    void AskForVigour() { Ask(_ordinary); }

private:
    void TestBody() override {}

    void Ask(server::Request request) {
        request.headers.Remove("requestid");  // or it would only get the same reply again
        if (!_token.empty() && request.headers.Contains("token")) request.headers.Set("token", _token);
        const server::Reply reply = peer->Server().Answer(request);
        if (const auto* token = reply.body.if_contains("token")) _token = std::string(token->get_string());
    }

    std::vector<server::Request> _logIn;
    server::Request _ordinary;
    std::string _token;
};

// All of them together: about 70 ms on a computer, and several times that on a phone.
void ServerAtALogIn(benchmark::State& state) {
    RichPlayer player;
    for (auto _ : state) player.LogIn();
}
BENCHMARK(ServerAtALogIn)->Unit(benchmark::kMillisecond);

// About 2 ms.
void ServerAtARequest(benchmark::State& state) {
    RichPlayer player;
    player.LogIn();
    for (auto _ : state) player.AskForVigour();
}
BENCHMARK(ServerAtARequest)->Unit(benchmark::kMillisecond);

}  // namespace
