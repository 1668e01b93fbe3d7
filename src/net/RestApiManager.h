#pragma once

#include "core/ServerType.h"
#include "core/Singleton.h"
#include "core/consts/Content.h"

#include <functional>
#include <optional>
#include <string>

// The session with the game server and the requests of the game.
class RestApiManager : public Singleton<RestApiManager> {
public:
    // The public id of the account that is signed in, or empty.
    std::string publicKey;
    ServerType serverType = ServerType::Live;
    bool isInit = false;  // the player is signed in and his whole state is there

    void InitializeDirect() override;

    // Signs in with what the device remembers of the last time.
    void Login();
    // Chooses the server environment and remembers it.
    void SetServer(ServerType type);
    // Forgets the session and the player's preferences.
    void Clear();

    // How many requests wait for their turn.
    int RestQueueCount() const;
    // Gets the action points that have come together meanwhile.
    void ActionPointAdd();
    // These call back when the player's state has been brought up to date.
    void RequestGetPvpList(int type, std::function<void()> success);
    void RequestTotalGetData(Consts::LEADERBOARDID leaderboard, std::function<void()> success);
    // `ended` runs when the request has ended in any way, and at once when nobody is signed in.
    void RequestAccountLogOut(std::optional<std::string> clanId, std::function<void()> ended);
    void RequestAccountGetAdsReward(const std::string& placementName, int rewardAmount,
                                    const std::string& rewardName, const std::string& adInfo,
                                    std::function<void()> success);
};
