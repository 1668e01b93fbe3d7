#pragma once

#include "server/Calendar.h"
#include "server/Player.h"
#include "server/Request.h"

namespace server {

// One request of a player who is signed in, while it is answered. A route changes `player`, which is a copy,
// and then picks the envelope that the client expects; the envelopes work out by themselves what has changed:
//
//     Reply BuyGold(Call& call) {
//         call.player.Pay("i_cash", 10);
//         call.player.Grant("i_gold", 1000);
//         return call.Rewarded();
//     }
class Call {
public:
    Call(const Request& request, const Json& document, const Setting& setting);

    const Request& request;
    Player player;
    const ServerTables& tables;
    Dice& dice;
    const DateTime now;

    // A copy of a made-up player; the key of each is the tid of his row in the account table. They are the
    // same for everybody and never change, so what a player does with them (a clan that he joins, points that
    // he takes from them) stands in his own document.
    Player Other(std::string_view publicKey) const;
    // By one of them. Real accounts never meet each other, and most are of one person who has begun anew.
    bool IsNameTaken(std::string_view name) const;

    // The sections that have changed, each with no more than the client needs of it.
    JsonObject Changes() const;

    // {"result": one whole section}
    Reply Bare(std::string_view section) const;
    // {"result": {name: section}}, of these whole sections or of what has changed.
    Reply Whole(std::initializer_list<std::string_view> sections) const;
    Reply Changed() const;
    // {"result": {"server": [{"Item": changes}], "reward": what was granted, "rewardinfo": what was claimed}}
    Reply Rewarded() const;
    // {"result": [{"json": {"response": [{"Item": {name: section}}, …], "reward": what was granted}}]}, with
    // one entry for each changed section. Those that are named come first and in that order, changed or not.
    Reply Entries(std::initializer_list<std::string_view> first = {}) const;

private:
    const Json& _before;
};

}  // namespace server
