#pragma once

#include <initializer_list>
#include <type_traits>
#include <utility>

// What a small table says about a key, or else the fallback:
//
//     return CaseOf<int>(ticket, {{TICKET_TYPE::i_gold, 600000}, {TICKET_TYPE::i_cash, 600002}}, 1);
template <class Result, class Key>
Result CaseOf(Key key,
              std::initializer_list<std::pair<std::type_identity_t<Key>, std::type_identity_t<Result>>> cases,
              std::type_identity_t<Result> fallback) {
    for (const auto& [known, result] : cases)
        if (known == key) return result;
    return fallback;
}
