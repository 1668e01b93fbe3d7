#pragma once

#include "engine/base/DateTime.h"

#include <string_view>

namespace server {

class Call;

// One season of a ranked content. Its row of `Content_Season_Table` has the dates of the first; each further
// one begins where the one before says, and is as long.
struct Season {
    int number = 0;
    DateTime open;
    DateTime close;   // no more fights
    DateTime verify;  // the ranks pay
    DateTime nextOpen;

    // The last one that has begun, or else the first.
    static Season Present(const Call& call, std::string_view tid);
};

}  // namespace server
