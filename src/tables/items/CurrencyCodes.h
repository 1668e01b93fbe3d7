#pragma once

#include <string_view>

// The short names under which currencies travel. Any other goes by its tid.
struct CurrencyCode {
    std::string_view code;
    std::string_view tid;
};

inline constexpr CurrencyCode CurrencyCodes[] = {
    {"G", "i_gold"},
    {"C", "i_cash"},
    {"BC", "i_free_cash"},
    {"RT", "i_resource_ticket"},
    {"BT", "i_boss_ticket"},
    {"PT", "i_pvp_ticket"},
    {"PC", "i_pvp_coin"},
    {"RC", "i_rank_coin"},
    {"A", "i_action_point"},
    {"ACG", "i_character_gacha_ticket_01"},
    {"PCG", "i_pickup_gacha_ticket_01"},
    {"AHG", "i_hope_gacha_ticket_01"},
    {"HGP", "i_hopae_g_powder"},
    {"HSP", "i_hopae_s_powder"},
    {"HBP", "i_hopae_b_powder"},
    {"CTR", "i_character_token_r"},
    {"CTSR", "i_character_token_sr"},
    {"CTSSR", "i_character_token_ssr"},
};

// What was bought and what was given: two purses, from which the player pays alike.
constexpr bool IsCash(std::string_view tid) { return tid == "i_cash" || tid == "i_free_cash"; }
