#pragma once

#include <string>
#include <vector>

struct RestData;

// Results of fights and minigames that the server hasn't taken yet. They outlive the game: whoever leaves it
// while the server can't be reached has them counted at his next sign-in.
class UnsentResults {
public:
    // Keeps a request, if it carries a result, until the server has taken or refused it.
    static void Keep(const std::string& publicKey, RestData& data);
    // What an earlier session has left, in its order and ready to be sent.
    static std::vector<RestData> Left(const std::string& publicKey);
};
