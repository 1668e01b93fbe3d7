/*
 * Pictures the content screens: dungeons, ranked bosses, liberation missions and events. Where a
 * screen depends on progress, the scene first wins stages, sends requests through Session or
 * writes to State, and shows the screen only after that. It then moves on through direct calls or
 * through TapAndWait, with a Take between the states. The last scene needs no screen and places
 * single widgets filled with sample data.
 */
#include "pictures/Pictures.h"

#include "core/TimeHelpers.h"
#include "screens/contents/dungeons/DungeonWidgets.h"
#include "screens/contents/dungeons/UIDungeon.h"
#include "screens/contents/dungeons/UIInfinity.h"
#include "screens/contents/dungeons/UILevelDungeon.h"
#include "screens/contents/events/EventQuestCell.h"
#include "screens/contents/events/EventStageCell.h"
#include "screens/contents/events/UIChapterTab.h"
#include "screens/contents/events/UIEventMain.h"
#include "screens/contents/events/UIEventStage.h"
#include "screens/contents/events/UIEventStore.h"
#include "screens/contents/hub/UIContent.h"
#include "screens/contents/liberation/UILiberationMission.h"
#include "screens/contents/ranked/UIBossInfo.h"
#include "screens/contents/ranked/UIRankContent.h"
#include "screens/contents/ranked/UITotalBoss.h"
#include "screens/contents/ranked/UITotalDetail.h"
#include "screens/contents/ranked/UITotalInfo.h"
#include "state/helpers/RewardHelpers.h"
#include "state/quests/QuestBase.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/RankData.h"
#include "support/Play.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Liberation_Quest_Table.h"
namespace {

// UIElementalDungeon and UILiberationMission both start from these five wins; UIContent makes do
// with the first three.
const std::vector<std::string> firstChapter = {"stage_main_01_01", "stage_main_01_02", "stage_main_01_03",
                                               "stage_main_01_04", "stage_main_01_05"};

// Time passes before the tap so that a widget that is still coming in can be reached, and after it
// so that the result is there for the next picture. A tap that misses is reported with its name
// but doesn't end the scene, because this is EXPECT_TRUE and not ASSERT_TRUE.
void TapAndWait(std::string_view name) {
    Pass(1);
    EXPECT_TRUE(Tap(name)) << name;
    Pass(1);
}

// Builds the report of a won fight for UIChallenge to send. NewReport has to run first, since the
// damage is copied from the maxHp it leaves in the report: the boss loses exactly its whole
// health. The single entry in levels belongs to the single hero in team.
BossReport FirstChallengeWon() {
    BossReport report = BossInfo::NewReport(*TableManager::Instance()->Stage_Table()["challenge_01_lv1"]);
    report.team = {"CH_noa_01"};
    report.levels = {5};
    report.tid = "challenge_boss_01_lv1";
    report.resultType = ResultType::Victory;
    report.damage = report.maxHp;
    report.playTime = 600;
    return report;
}

}  // namespace

PICTURE(UIContent) {
    Win({"stage_main_01_01", "stage_main_01_02", "stage_main_01_03"});
    auto& hub = Show<UIContent>();
    Take("supplies");
    TakeForHelp("content_supply", "scroll");
    hub.OnClickTab(1);
    Take("bosses");
    hub.OnClickTab(3);
}

PICTURE(UIElementalDungeon) {
    Win(firstChapter);
    // With two levels won, OnClickLevel(2) below picks the third, as levels count from 0.
    Win({"con_elemental_blue_lv1", "con_elemental_blue_lv2"});
    auto& dungeon = Show<UIElementalDungeon>({{UIOption::Index, 2}});
    Take("levels");
    dungeon.OnClickLevel(2);
}

PICTURE(UIGoldDungeon) { Show<UIGoldDungeon>(); }
PICTURE(UIExpDungeon) { Show<UIExpDungeon>(); }
PICTURE(UIPositionDungeon) { Show<UIPositionDungeon>(); }
PICTURE(UIBossDungeon) {
    Show<UIBossDungeon>({{UIOption::Int, 112}}).OnClickLevel(0);
    TakeForHelp("content_relay_boss_01", "enemyScroll");
}

PICTURE(UIDungeon) {
    Win({"con_cave_001", "con_cave_002"});
    auto& road = Show<UIDungeon>();
    Take("floors");
    TakeForHelp("content_road", "nodeScroll");
    road.OnClickCurrentRoad();
}

PICTURE(UIInfinity) {
    Win({"con_road_012"});
    // Only Rank is filled in. The record goes to the screen as an option, so no ranking has to be
    // requested first.
    RankData rank;
    rank.Rank = 5;
    Show<UIInfinity>({{UIOption::Data, rank}});
    Take("floor");
    TapAndWait("OnClickGoRank");
}

PICTURE(UILiberationMission) {
    Win(firstChapter);
    Show<UILiberationMission>({{UIOption::Tid, "liberation_01"}});
    Take("missions");
    // Opens the popup with a row taken straight from the table, so the scene doesn't depend on
    // where that mission stands in the list.
    UIManager::Instance()->GetUI<UILiberationMission>()->OpenDonationPopup(
        *TableManager::Instance()->Liberation_Quest_Table()["liberation_01_02"]);
}

PICTURE(UILiberationReward) {
    Show<UILiberationReward>(
        {{UIOption::Index, 1}, {UIOption::List, Utils::ToItemCellDatas("reward_liberation_01")}});
}

PICTURE(UIChallenge) {
    // The fight is entered before its result is sent, and both requests name the same boss,
    // "challenge_boss_01_lv1". If either fails, the scene ends here instead of picturing a screen
    // without the win.
    ASSERT_TRUE(Await(Session().RequestTotalEnter(
        {.id = Consts::LEADERBOARDID::Challenge, .tid = "challenge_boss_01_lv1"})));
    ASSERT_TRUE(Await(Session().RequestChallengeResult(FirstChallengeWon())));
    // Set after the result and before Show, so the screen opens with 0 whatever the requests left
    // there.
    State().ChallengeInfo.SetNeedShow(0);
    Show<UIChallenge>({{UIOption::EnumType, Consts::LEADERBOARDID::Challenge}});
    Take("bosses");
    TakeForHelp("content_challenge", "Score");
    // The taps from here on build on each other: RewardsTab is looked for once the ranking is
    // open, and rewardTabs1 once the rewards are.
    TapAndWait("OnClickRankInfo");
    Take("ranking");
    TapAndWait("RewardsTab");
    Take("rankRewards");
    TapAndWait("rewardTabs1");
}

PICTURE(UITrial) {
    Show<UIChallenge>({{UIOption::EnumType, Consts::LEADERBOARDID::Trial}});
    TakeForHelp("content_trial", "rewardCountTMP");
}

PICTURE(UITotal) {
    Show<UITotal>();
    Take("bosses");
    // The first picture shows the screen without these values. They are then written into the
    // state itself, through a reference, and the screen is shown again to pick them up.
    TotalInfo& raid = State().TotalInfo;
    raid.Tid = "total_boss_02";
    raid.Damage = 30'000;
    // Counted from the server's present time, so the entry is still open whenever the scene runs;
    // a fixed time would run out.
    raid.EnterExpiredTime = ExtensionMethod::ServerNow().AddHours(1);
    Show<UITotal>();
    Take("raid");
    TakeForHelp("content_raid", "bossList1");
    TapAndWait("reEnterObj");
    Take("goOn");
    TapAndWait("uiCombatButton");
}

PICTURE(UIBossInfo) {
    UIManager::Instance()->Show("UIStageInfoBoss", {{UIOption::Tid, "trial_01_lv2"}});
    TapAndWait("OnClickShowBossInfo");
    Take("stats");
    // The boss info is found by its object's name, as it comes with the stage info and not from a
    // Show of its own.
    World::Current().Find("uiBossInfo")->Get<UIBossInfo>()->Show("trial_01_lv2");
    World::Current().Find("uiBossInfo")->Get<UIBossInfo>()->OnClickSkillDetail();
}

PICTURE(UIBossInfoOfRaid) {
    UIManager::Instance()->Show("UIStageInfoBoss", {{UIOption::Tid, "instance_total"}});
}
PICTURE(UIStory) { Show<UIStory>(); }
PICTURE(UITotalInfo) { Show<UITotalInfo>({{UIOption::Tid, "trial_01_lv2"}}); }

PICTURE(UIEventMain) {
    Show<UIEventMain>({{UIOption::Tid, "event_moon_story"}});
    Take("home");
    TapAndWait("OnClickBonusCharacter");
}

PICTURE(UIEventStore) { Show<UIEventStore>({{UIOption::Tid, "store_main_event_moon"}}); }

PICTURE(UIEventStage) {
    // The first story stage is cleared before the map is shown, so the map opens with progress on
    // it. The stage opened at the end, "event_moon_02", is the next one.
    ASSERT_TRUE(
        Await(Session().RequestEventStoryClear({ResultType::Victory, {1, 1, 1}, 1, "event_moon_01"})));
    auto& map = Show<UIEventStage>({{UIOption::Tid, "201"}});
    Take("story");
    map.OnClickLevelBtn(1);
    Take("battles");
    map.OpenStageInfo(*TableManager::Instance()->Stage_Table()["event_moon_02"]);
}

PICTURE(ContentWidgets) {
    PlaceCell<EventQuestCell>(
        EventQuestCellData{std::make_shared<QuestData>(QuestData{5, 1, "quest_event_01"})});
    PlaceCell<ContentBossCell>(ContentBossCellData{"con_relay_boss_01_lv1"});
    Place<UIContentReward>("contents/Reward").Show("i_gold", 500);
    Place<UIDungeonBonusInfo>("contents/DungeonBonus").Init("debuff_defence_down_01", true);
    const SCRankData rank{.Rate = 12.5f, .Rank = 7, .Score = 143'500};
    Place<UIManjangRankInfo>("contents/RoadRank").UpdateRank(&rank);
    Place<UIEventStageLevel>("contents/EventLevel")
        .InitData(*TableManager::Instance()->Stage_Table()["event_moon_01"]);
    // Puts both looks of the tab into one picture: chapter 1 selected, chapter 2 not.
    for (const int chapter : {1, 2}) {
        auto& tab = Place<UIChapterTab>("contents/ChapterTab");
        tab.Init(chapter);
        chapter == 1 ? tab.Select() : tab.DeSelect();
    }
}
