#pragma once

// The player's account.
class AccountInfo {
public:
    int prograssIndex = 0;  // how far the prologue has come
};
