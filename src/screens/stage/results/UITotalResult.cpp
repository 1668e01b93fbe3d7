/*
 * Fills the result panel of a battle against a ranked boss. Show looks up the boss's fixed scores,
 * writes the total next to the parts it is made of, and leaves the heading to ShowTitle.
 */
#include "screens/stage/results/UITotalResult.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Utf8.h"
#include "engine/object/Object.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/ranking/BossInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Content_Table.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "ui/cells/RankedTables.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

std::string ToBattleTimeText(float seconds) {
    return TimeSpan::FromSeconds(double{seconds}).ToString(R"(mm\:ss\.fff)");
}

void UITotalResult::Show(const Stage_TableData& stage, const std::string& bossTid, int score,
                         float clearSeconds) {
    // A boss that the ranked table doesn't have counts 0 for both parts, so its whole score
    // appears as time score.
    const auto [forHp, forDifficulty] = WithRankedTables(
        ExtensionMethod::ToLeaderboardId(stage.contents_type_id),
        [&](const auto& bosses, const auto&, const auto&) {
            const auto* boss = bosses.TryGetData(bossTid);
            return boss ? std::pair<int, int>(boss->hp_score, boss->difficulty_score) : std::pair(0, 0);
        });
    SetActive(true);
    ShowTitle(stage);
    _clearTimeTMP->SetText(ToBattleTimeText(clearSeconds));
    _difficultyScoreTMP->SetText(ToText(forDifficulty, "N0"));
    _hpScoreTMP->SetText(ToText(forHp, "N0"));
    // The time score is what the fixed parts leave over: 5000 in all, with 1000 for difficulty and
    // 3000 for HP, shows 1000.
    _timeScoreTMP->SetText(ToText(score - forDifficulty - forHp, "N0"));
    _rankingScoreTMP->SetText(ToText(score, "N0"));
    _recordObj->SetActive(Player().GetBossInfo(stage.contents_type_id).RiseHighScore > 0);
}

void UITotalResult::ShowTitle(const Stage_TableData& stage) {
    // A missing row gives an empty name, so the title keeps its " - " even if one side is blank.
    const auto nameOf = [](const auto* row) { return row ? ExtensionMethod::ToTableText(row->str) : ""; };
    _titleTMP->SetText(nameOf(Tables().Content_Table().TryGetData(stage.content_link_id)) + " - " +
                       nameOf(Tables().Character_Monster_Table().TryGetData(stage.boss_info)));

    ExtensionMethod::ToTableText(*_difficultyTMP, ToUpper(NameOf(stage.level_difficulty)));
}
