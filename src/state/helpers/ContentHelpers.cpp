/*
 * Translates a content into the other terms that belong to it, such as its leaderboard, season,
 * reward family, help page and text ids, and some of these back again. The functions keep no
 * state. The leaderboard lookups share one table, RankedContents, and the others list their cases
 * on the spot. Values without a case get a fallback instead of an error, so going there and back
 * doesn't always return the value one began with.
 */
#include "state/helpers/ContentHelpers.h"

#include "core/Cases.h"
#include "state/progress/RewardType.h"

namespace {

using Consts::CONTENTS_TYPE_ID;
using Consts::LEADERBOARDID;

// The contents with a leaderboard of their own.
struct RankedContent {
    CONTENTS_TYPE_ID content;
    LEADERBOARDID leaderboard;
    const char* season;
};
// Searched from both sides, by content and by leaderboard, so neither may appear in two rows: the
// first match wins and the later row would never be found. A new ranked content needs just a row
// here for all three lookups.
constexpr RankedContent RankedContents[] = {
    {CONTENTS_TYPE_ID::pvp, LEADERBOARDID::PvP, "pvp_season"},
    {CONTENTS_TYPE_ID::total, LEADERBOARDID::Total, "total_season"},
    {CONTENTS_TYPE_ID::challenge, LEADERBOARDID::Challenge, "challenge_season"},
    {CONTENTS_TYPE_ID::trial, LEADERBOARDID::Trial, "trial_season"},
};

}  // namespace

// The main, sub and character stages share the name "stage". The prologue is a stage for IsStage,
// but goes by its own name here, and total has a name that differs from its enumerator.
std::string ExtensionMethod::ToContentString(CONTENTS_TYPE_ID content) {
    if (content == CONTENTS_TYPE_ID::total) return "total1";
    return IsStage(content) && content != CONTENTS_TYPE_ID::prologue ? "stage" : NameOf(content);
}

bool ExtensionMethod::IsStage(CONTENTS_TYPE_ID content) {
    using enum CONTENTS_TYPE_ID;
    return content == stage_main || content == stage_sub || content == stage_character || content == prologue;
}

bool ExtensionMethod::IsNotStrikerStage(std::string_view stageName) { return stageName == "ch01_s02_n"; }

LEADERBOARDID ExtensionMethod::ToLeaderboardId(CONTENTS_TYPE_ID content) {
    for (const auto& ranked : RankedContents)
        if (ranked.content == content) return ranked.leaderboard;
    // None tells the caller that the content has no leaderboard.
    return LEADERBOARDID::None;
}

CONTENTS_TYPE_ID ExtensionMethod::ToCombatContentID(LEADERBOARDID leaderboard) {
    for (const auto& ranked : RankedContents)
        if (ranked.leaderboard == leaderboard) return ranked.content;
    // A leaderboard without a row, None included, gives total. So stage_main becomes None in
    // ToLeaderboardId and comes back from here as total, not as stage_main.
    return CONTENTS_TYPE_ID::total;
}

std::string ExtensionMethod::ToSeasonTid(LEADERBOARDID leaderboard) {
    for (const auto& ranked : RankedContents)
        if (ranked.leaderboard == leaderboard) return ranked.season;
    // Empty for a leaderboard without a row, so check for that before looking up a season.
    return {};
}

Consts::HELP_LOCATION_TYPE ExtensionMethod::ToHelpType(Consts::CONTENTS_TAB_TYPE tab) {
    using enum Consts::CONTENTS_TAB_TYPE;
    using Help = Consts::HELP_LOCATION_TYPE;
    return CaseOf<Help>(tab,
                        {{resource, Help::content_supply},
                         {boss, Help::content_relay_boss_01},
                         {tower, Help::content_road},
                         {rank, Help::content_raid},
                         {Consts::CONTENTS_TAB_TYPE::pvp, Help::content_arena}},
                        Help::none);
}

// Not the reverse of ToContentTypeId. For example, pvp and elemental have no case here and give
// RewardType::stage, which that function turns into stage_main, although it does know both
// families.
RewardType ExtensionMethod::ToRewardType(CONTENTS_TYPE_ID content) {
    using enum CONTENTS_TYPE_ID;
    return CaseOf<RewardType>(content,
                              {{manjang, RewardType::manjang},
                               {gold, RewardType::gold},
                               {challenge, RewardType::challenge},
                               {total, RewardType::totalcontent}},
                              RewardType::stage);
}

CONTENTS_TYPE_ID ExtensionMethod::ToContentTypeId(RewardType type) {
    using enum RewardType;
    return CaseOf<CONTENTS_TYPE_ID>(type,
                                    {{manjang, CONTENTS_TYPE_ID::manjang},
                                     {elemental, CONTENTS_TYPE_ID::elemental},
                                     {pvp, CONTENTS_TYPE_ID::pvp},
                                     {gold, CONTENTS_TYPE_ID::gold},
                                     {challenge, CONTENTS_TYPE_ID::challenge},
                                     {totalcontent, CONTENTS_TYPE_ID::total}},
                                    CONTENTS_TYPE_ID::stage_main);
}

std::string ExtensionMethod::ToStringTid(Consts::LEVEL_DIFFICULTY difficulty) {
    using enum Consts::LEVEL_DIFFICULTY;
    // The first text stands for the lowest difficulty and also for any value that isn't listed, so
    // a new difficulty shows that text until it gets a case.
    return CaseOf<const char*>(difficulty,
                               {{hard, "str_ui_content_difficulty_002"},
                                {veryhard, "str_ui_content_difficulty_003"},
                                {maniac, "str_ui_content_difficulty_004"}},
                               "str_ui_content_difficulty_001");
}

std::string ExtensionMethod::ToStringTid(Consts::STAGE_CLEAR_MISSION_TYPE mission) {
    using enum Consts::STAGE_CLEAR_MISSION_TYPE;
    // Missions other than die and time_limit read as a plain clear.
    return CaseOf<const char*>(mission,
                               {{die, "str_stage_mission_die"}, {time_limit, "str_stage_mission_time_limit"}},
                               "str_stage_mission_clear");
}
