#pragma once

#include "state/ServerValues.h"

#include <string>

// A player's place in a ranking.
struct RankData {
    int Rank = 0;  // 0: not ranked
    int Score = 0;
    std::string Tier;  // a row of the content's tiers
    std::string PublicKey;

    RankData() = default;
    // From an object without wrappings; an absent one gives an empty entry.
    explicit RankData(JToken token);
};

// One line of a past season's ranking.
struct RankBoard {
    ::RankData RankData;
    std::string Name;
    std::string Nation;
};
