#include "pictures/Pictures.h"
#include "screens/stage/info/UIStageStarList.h"
#include "screens/stage/maps/UIChapter.h"
#include "screens/stage/maps/UIStage.h"
#include "screens/stage/results/UIResult.h"
#include "state/Shorthands.h"
#include "state/battle/ResultData.h"
#include "state/helpers/RewardHelpers.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/RankerConfigs.h"
#include "support/Play.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Challenge_Table.h"
#include "tables/content/Total_Tier_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCellData.h"

using namespace shorthands;

namespace {

const std::vector<std::string> FirstThreeStages = {"stage_main_01_01", "stage_main_01_02",
                                                   "stage_main_01_03"};

const Stage_TableData* StageRow(const std::string& tid) { return Tables().Stage_Table()[tid]; }

void OpenByName(const std::string& screen, const UIOptions& options = {}) {
    ASSERT_TRUE(UIManager::Instance()->Show(screen, options));
}

ResultData ResultIn(const std::string& stageTid, ResultType type) {
    ResultData result;
    result.SelectedSarn = "CH_noa_01";
    result.StageTid = stageTid;
    result.RemainTime = 83.25f;
    result.ResultType = type;
    result.Team = {"CH_noa_01", "CH_shion_01", "CH_dedoze_01", ""};
    return result;
}

void OpenResult(std::shared_ptr<ResultData> result, Value rewards) {
    OpenByName("UIResult", {{UIOption::Data, std::move(result)}, {UIOption::List, std::move(rewards)}});
    Pass(1);
}

}  // namespace

PICTURE(UIMainStage) { OpenByName("UIMainStage"); }

PICTURE(UIChapter) {
    Win(FirstThreeStages);
    Show<UIChapter>();
}

PICTURE(UIStage) {
    Win(FirstThreeStages);
    auto& map = Show<UIStage>({{UIOption::Index, 1}});
    Take("closed");
    map.OpenStageInfo(*StageRow("stage_main_01_03"));
    Take("cleared");
    map.OpenStageInfo(*StageRow("stage_main_01_01"));
    Pass(1);
    ASSERT_TRUE(Tap("stageBuffButton"));
    Take("effects");
    map.OpenStageInfo(*StageRow("stage_main_01_04"));
    map.GetInChildren<UIStageStarList>()->OnClickShowStarsInfo();
}

PICTURE(UIStageOfSecondChapter) { Show<UIStage>({{UIOption::Index, 2}}); }
PICTURE(UIStageOnHard) {
    for (const char* chapter : {"stage_main_01", "stage_main_hard_01"})
        for (int stage = 1; stage <= 5; ++stage) Win({fmt::format("{}_{:02}", chapter, stage)});
    Show<UIStage>({{UIOption::Index, 1}, {UIOption::Data, StageRow("stage_main_hard_01_01")}});
    Take("first");
    Show<UIStage>({{UIOption::Index, 2}, {UIOption::Data, StageRow("stage_main_hard_02_01")}});
}

PICTURE(UIResultAfterBattle) {
    ASSERT_TRUE(Enter("stage_main_01_01"));
    PressKey(KeyCode::Escape);
    Take("paused");
    PressKey(KeyCode::Escape);
    ASSERT_EQ(PlayToTheEnd(), ResultType::Victory);
    ASSERT_TRUE(WaitFor([] { return UIManager::Instance()->IsInSight("UIResult"); }));
    Pass(1);
    Take("experience");
    ASSERT_TRUE(Tap("nextObj"));
}

PICTURE(UIStageList) {
    Win(FirstThreeStages);
    OpenByName("UIStageList", {{UIOption::Index, 1}});
    Take("cards");
    ASSERT_TRUE(Tap("heroCard"));
    Take("heroStage");
    ASSERT_TRUE(Tap("OnClickShowUITeam"));
    Pass(1);
    ASSERT_TRUE(Tap("Place1"));
}

PICTURE(UIStageInfo) { OpenByName("UIStageInfo", {{UIOption::Tid, "stage_main_01_05"}}); }
PICTURE(UIStageInfoBoss) { OpenByName("UIStageInfoBoss", {{UIOption::Tid, "challenge_01_lv1"}}); }
PICTURE(UIStageInfoPopup) {
    OpenByName("UIStageInfoPopup", {{UIOption::Data, StageRow("stage_main_01_03")}});
}

PICTURE(UIResult) {
    OpenResult(std::make_shared<StageResutlData>(ResultIn("stage_main_01_01", ResultType::Victory),
                                                 std::vector{1, 1, 0}),
               Utils::ToItemCellDatas("reward_main_01_04"));
    Take("experience");
    UIManager::Instance()->GetUI<UIResult>()->OnClickNext();
}

PICTURE(UIResultOfBoss) {
    const std::string boss = Tables().Challenge_Table().GetTid("challenge_01_lv1");
    State().ChallengeInfo.RiseHighScore = 500;
    OpenResult(
        std::make_shared<TotalResultData>(ResultIn("challenge_01_lv1", ResultType::Victory), boss, 12345),
        {});
}

PICTURE(UIResultOfSweep) {
    OpenResult(std::make_shared<ResultData>(ResultIn("con_gold_01_lv1", ResultType::Sweep)),
               std::vector(3, Utils::ToItemCellDatas("reward_main_01_04")));
}

PICTURE(UIResultDefeat) {
    OpenByName("UIResultDefeat", {{UIOption::Tid, "instance_total"}, {UIOption::Time, 83.25f}});
    Take("time");
    OpenByName("UIResultDefeat",
               {{UIOption::Tid, "stage_main_01_01"}, {UIOption::Message, "str_ui_stage_failed_info_01"}});
}

PICTURE(UIPause) { OpenByName("UIPause", {{UIOption::Tid, "con_gold_01_lv1"}}); }
PICTURE(UIPopupSweep) { OpenByName("UIPopupSweep", {{UIOption::Tid, "stage_main_01_01"}}); }
PICTURE(UIPopupUseHelper) { OpenByName("UIPopupUseHelper"); }
PICTURE(UIPopupEnterCombat) { OpenByName("UIPopupEnterCombat", {{UIOption::Tid, "con_relay_boss_01_lv1"}}); }
PICTURE(UIPopupTotalScore) { OpenByName("UIPopupTotalScore"); }
PICTURE(UINoticePopup) { OpenByName("UINoticePopup"); }
PICTURE(UIPopupSkinIllust) { OpenByName("UIPopupSkinIllust", {{UIOption::Name, "IMG_CH_noa_01_illust"}}); }
PICTURE(UIEventFindRedivadiGokok) { OpenByName("UIEventFindRedivadiGokok"); }
PICTURE(UIPopupDownload) { OpenByName("UIPopupDownload"); }
PICTURE(UIUnlockPopup) { OpenByName("UIUnlockPopup", {{UIOption::Message, "The boss hunt is open."}}); }
PICTURE(UIPopupSupplyLvUp) { OpenByName("UIPopupSupplyLvUp", {{UIOption::Int, 2}, {UIOption::Int2, 3}}); }
PICTURE(UIPopupAccountLvUp) {
    OpenByName("UIPopupAccountLvUp", {{UIOption::Tid, "i_action_point"}, {UIOption::Amount, 60}});
}

PICTURE(UIPopupFinalReward) {
    OpenByName("UIPopupFinalReward", {{UIOption::List, Utils::ToItemCellDatas("reward_main_01_04")}});
}

PICTURE(UIPopupStarReward) {
    Win(FirstThreeStages);
    OpenByName("UIPopupStarReward", {{UIOption::Tid, "stage_main_01_01"}});
}

PICTURE(UIPopupUsedTeam) {
    const TotalConfig ranker{.UsedTeam = {{"CH_noa_01", "CH_shion_01", "CH_canna_01"}, {"CH_dedoze_01"}},
                             .Levels = {{20, 18, 19}, {7}}};
    OpenByName("UIPopupUsedTeam", {{UIOption::Data, ranker}});
}

PICTURE(UIPopupTotalResult) {
    BossInfo& record = State().TotalInfo;
    record.RankData.emplace().Rank = 12;
    record.RankData->Tier = Tables().Total_Tier_Table().DataArray().back().tid;
    record.RiseRank = 3;
    record.HighScore = record.RiseHighScore = 12345;
    OpenByName("UIPopupTotalResult", {{UIOption::EnumType, Consts::LEADERBOARDID::Total}});
}
