/*
 * Holds the player's minigame records, finds the season that runs and sets the two red dots of the
 * minigames. Records are kept by minigame group, while a season is a table row with its own key
 * that points to such a group. UpdateReddotData joins the two: it takes the group of the running
 * season, then weighs that group's record against its missions.
 */
#include "state/events/MiniGameInfo.h"

#include "core/Cases.h"
#include "core/QNPlayerPrefs.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/progress/RewardInfo.h"
#include "tables/PlainTables.h"
#include "tables/content/MinigameWindow.h"
#include "tables/content/Minigame_Mission_Table.h"

#include <algorithm>

using namespace shorthands;

void MiniGameData::UpdateData(JToken token) {
    const auto record = ServerMap::Of(token);
    record.Read("HS", HighScore);
    record.Read("PC", PlayCount);
    record.Read("PT", OpenTime);
}

int MiniGameData::GetMissionProgress(std::string_view conditionType) const {
    // Any other condition counts as 0, so such a mission is reached only if it asks for 0 or less.
    return CaseOf<int>(conditionType, {{"play", PlayCount}, {"Score", HighScore}}, 0);
}

void MiniGameInfo::UpdateInfo(JToken section) {
    ReadSection("minigameinfo", section, [&] {
        for (const auto [groupId, record] : ServerMap::Of(section))
            MiniGameDataDic[groupId].UpdateData(record);
    });
}

const Minigame_TableData* MiniGameInfo::RunningMinigameSeason(bool fromFirstInstant) {
    const DateTime now = Player().NowTime();
    for (const auto& season : Tables().Minigame_Table().DataArray()) {
        // A row may have no window at all and is then skipped. With fromFirstInstant false, a
        // season that opens at exactly this tick is passed over too, and the search goes on with
        // the rows after it.
        const auto window = MinigameWindow::At(season, now);
        if (window && window->Contains(now) && (fromFirstInstant || window->open < now)) return &season;
    }
    return nullptr;
}

std::string MiniGameInfo::GetMinigameInProgress() {
    const auto* season = RunningMinigameSeason(true);
    // This is the key of the season's row, not its minigame_group, so it can't be used to look up
    // MiniGameDataDic.
    return season ? season->tid : "";
}

void MiniGameInfo::UpdateReddotData() const {
    const auto* season = RunningMinigameSeason(false);
    const std::string group = season ? season->minigame_group : "";
    const std::string lastEntered = QNPlayerPrefs::GetString(LastEnteredKey);
    RedDotManager::Instance()->SetActiveRedDot("reddot_minigame",
                                               lastEntered.empty() || lastEntered != group);

    const auto& missions = Tables().Minigame_Mission_Table().GetDatasByGroupId(group);
    if (missions.empty()) return;
    const MiniGameData* record = GetMiniGameData(group);
    // The group's name is also read as a RewardType, the family under which the rewards of its
    // missions are looked up.
    const auto family = Parse<RewardType>(group);
    const auto window = MinigameWindow::At(*season, Player().NowTime());
    // A record from before the window opened doesn't count: with OpenTime 500 and an opening at
    // 1000, an old high score lights nothing. An OpenTime of 0 isn't taken as old. After that, one
    // mission is enough that is both reached and still receivable.
    const bool waits =
        record && family && window && !record->IsOlderThan(window->open) &&
        std::ranges::any_of(missions, [&](const auto* mission) {
            return record->GetMissionProgress(mission->mission_condition_type) >= mission->completed_value &&
                   Player().RewardInfo.IsReceivable(*family, mission->tid);
        });
    RedDotManager::Instance()->SetActiveRedDot("reddot_minigame_mission", waits);
}
