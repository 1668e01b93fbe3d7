/*
 * Keeps the season records that the server sends and finds them by key, leaderboard or content
 * type.
 */
#include "state/ranking/SeasonInfo.h"

#include "engine/base/Format.h"
#include "state/helpers/ContentHelpers.h"

void SeasonInfo::SetInfo(JToken members) {
    ReadSection("seasoninfo.M", members, [&] {
        for (const auto [tid, value] : ServerMap(members)) {
            const auto entry = ServerMap::Of(value);
            SeasonData data;
            // Season numbers arrive as text keys: "12" is stored under 12, and a key that is no
            // number is skipped.
            for (const auto [season, trophy] : entry.Map("boss"))
                if (const auto number = Parse<int>(season))
                    data.TrophyIds.Set(*number, ExtensionMethod::S_String(trophy));
            data.Season = ExtensionMethod::N_Int(entry.Need("season"));
            // Stores the finished record, replacing the earlier one whole. Contents that the reply
            // doesn't mention keep theirs.
            _seasonInfos.Set(tid, std::move(data));
        }
    });
}

const SeasonData* SeasonInfo::GetSeasonInfo(Consts::LEADERBOARDID leaderboardId) const {
    return GetSeasonInfo(ExtensionMethod::ToSeasonTid(leaderboardId));
}

const SeasonData* SeasonInfo::GetSeasonData(Consts::CONTENTS_TYPE_ID contentId) const {
    using enum Consts::CONTENTS_TYPE_ID;
    // For pvp the key is "pvp_season"; contents outside this list give null without a lookup.
    for (const auto ranked : {manjang, pvp, challenge, total, trial})
        if (contentId == ranked) return GetSeasonInfo(NameOf(contentId) + "_season");
    return nullptr;
}
