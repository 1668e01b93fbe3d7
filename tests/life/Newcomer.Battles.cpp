/*
 * Lets a simulated player pick stages from the table, reach them by touching the screens, and
 * fight or sweep them. Choose finds a stage, one of the Opens methods leads to it, and Fights or
 * Sweeps plays it. The loops that open one stage after another go home in between, as the way to
 * the next begins there. Stages that beat him or that he couldn't enter are kept in _tooHard;
 * leaving these out is what brings the loops to an end when a stage can't be won.
 */
#include "life/Newcomer.h"
#include "core/GameManager.h"
#include "screens/contents/dungeons/ContentNodeCell.h"
#include "screens/contents/events/EventStageCell.h"
#include "screens/heroes/guide/GuideCharacterCell.h"
#include "screens/heroes/guide/UICharacterGuide.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/maps/StageItemCell.h"
#include "screens/stage/maps/StageNodeCell.h"
#include "state/GameInfoManager.h"
#include "state/heroes/SarnInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/EventStoryInfo.h"
#include "state/progress/StageInfo.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Content_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/cells/ContentCell.h"
#include "ui/cells/StageCells.h"
#include "ui/widgets/UICategory.h"

#include <gtest/gtest.h>

using Consts::CONTENTS_TYPE_ID;

bool NewcomerTest::IsWon(const Stage_TableData& stage) {
    using enum CONTENTS_TYPE_ID;
    // Wins are kept in three places: for the event, for the stages of the map, and for everything
    // else, where the type is needed as well as the id. A new type of contents lands in the last
    // one unless it gets a case here.
    switch (stage.contents_type_id) {
        case event_main: return State().EventStoryInfo.IsClear(stage.tid);
        case stage_main:
        case stage_sub:
        case stage_character:
        case story_main: return State().StageInfo.IsClear(stage.tid);
        default: return State().DungeonInfo.IsClear(stage.contents_type_id, stage.tid);
    }
}

namespace {

// The stage of these contents that asks for the least power, or for the most, among the open ones that will
// do.
const Stage_TableData* Choose(std::initializer_list<CONTENTS_TYPE_ID> contents,
                              const std::function<bool(const Stage_TableData&)>& isGood,
                              bool hardest = false) {
    // Stays null when nothing will do; the callers take that as the end of their work.
    const Stage_TableData* chosen = nullptr;
    for (const Stage_TableData& stage : TableManager::Instance()->Stage_Table().DataArray()) {
        if (std::ranges::find(contents, stage.contents_type_id) == contents.end()) continue;
        if (!GameInfoManager::Instance()->CheckOpend(stage.lock_tid) || !isGood(stage)) continue;
        // With hardest set, the comparison is turned round. Of stages that need 100, 300 and 300,
        // the first is chosen without it and the last with it: equal ones go to the earlier stage
        // in one case and to the later in the other.
        if (!chosen || (stage.need_team_power < chosen->need_team_power) != hardest) chosen = &stage;
    }
    return chosen;
}

bool CanEnter(const Stage_TableData& stage) {
    return GameInfoManager::Instance()->GetAmount(stage.need_cost_type) >= stage.need_cost_value;
}

}  // namespace

bool NewcomerTest::IsWithinReach(const Stage_TableData& stage) const {
    // The higher the courage, the more careful he is: at 1.25 a stage that needs 8000 asks for a
    // power of 10000, and at 0 nothing is out of reach.
    return static_cast<float>(stage.need_team_power) * courage <= static_cast<float>(Power());
}

// Gives up at the first step that fails and stays on the screen where that happened; going home is
// left to the caller.
bool NewcomerTest::OpensOnTheMap(const Stage_TableData& stage) {
    // Compares addresses, not ids, so the stage has to be the table's own row, as Choose returns
    // it; a copy would never be found. Cells without a record are passed over.
    const auto isStage = [&](const auto& node) {
        return node.Record() && node.Record()->StageData == &stage;
    };
    const bool isStory = stage.level_type == Consts::LEVEL_TYPE::story;
    const bool isHard = stage.level_difficulty == Consts::LEVEL_DIFFICULTY::hard;
    if (stage.contents_type_id == CONTENTS_TYPE_ID::event_main) {
        if (!Follows({"Event0", "OnClickStory"})) return false;
        // A story goes by its own level, whatever its difficulty says.
        const char* level = isStory ? "Story" : isHard ? "Hard" : "Normal";
        // The touch belongs to the condition and is tried again until it succeeds. The screen is
        // asked for only once it is in sight.
        const auto isChosen = [&] {
            return InSight("UIEventStage") && Touches(level, &Screen("UIEventStage"));
        };
        if (!PlaysOnUntil(isChosen, 10)) return false;
        return ScrollsAndTouches<EventStageCell>(isStage, "OnClickStageNode");
    }
    if (!Follows({"OnClickStage", "OnClickOpenStage"})) return false;
    const Object* chapter = World::Current().Find("Chapter_" + std::to_string(stage.theme_id));
    if (!chapter || !Touches("Card", chapter)) return false;
    if (!PlaysOnUntil([] { return InSight("UIStage"); }, 10)) return false;
    // Whether this touch succeeds isn't checked; the search for the stage below decides.
    Touches(isHard ? "Hard" : "Normal", &Screen("UIStage"));
    if (stage.contents_type_id != CONTENTS_TYPE_ID::stage_main) {
        if (!Follows({"stageListObj"})) return false;
        const auto sides = World::Current().FindComponents<SubStageItem>();
        // extra_id counts from 1, so 2 means the second item found and 0 is refused. This relies
        // on the items being found in the order of their ids.
        const int place = stage.extra_id - 1;
        return place >= 0 && place < std::ssize(sides) && Touches(sides[place]->GetObject());
    }
    return ScrollsAndTouches<StageNodeCell>(isStage, "Medal");
}

// Through the list of contents to a level of a dungeon.
bool NewcomerTest::OpensInTheDungeons(const Stage_TableData& stage) {
    static const std::map<int, const char*> themes = {{101, "Red"},    {102, "Green"},    {103, "Blue"},
                                                      {104, "Purple"}, {107, "Guardian"}, {108, "Striker"},
                                                      {109, "Ranger"}, {110, "Supporter"}};
    if (!OpensContent(stage.contents_type_id, stage.theme_id)) return false;
    // Only the themes in the map need a further button; for the others the levels follow directly.
    if (const auto theme = themes.find(stage.theme_id); theme != themes.end() && !Follows({theme->second}))
        return false;
    // The levels come as one of two kinds of cells. Either will do here, and both kinds are
    // searched below.
    const auto hasLevels = [] {
        return !World::Current().FindComponents<ContentNodeCell>().empty() ||
               !World::Current().FindComponents<RoadDungeonCell>().empty();
    };
    if (!PlaysOnUntil(hasLevels, 10)) return false;
    return ScrollsAndTouches<ContentNodeCell>(
               [&](const auto& node) { return node.Record() && node.Record()->StageData == &stage; },
               "OnClickOpenInfo") ||
           ScrollsAndTouches<RoadDungeonCell>(
               [&](const auto& floor) { return floor.Record() && floor.Record()->StageData == &stage; });
}

bool NewcomerTest::OpensContent(CONTENTS_TYPE_ID type, int theme) {
    if (!Follows({"OnClickContent"})) return false;
    LooksUpUntil([&] { return !ReactsToTheGame(); }, 20);  // the first visit is explained
    // The theme counts only for the relay boss, which has several chapters under one type. For
    // other contents the type alone decides and the theme is ignored.
    const auto isMeant = [&](const ContentCell& cell) {
        const auto* content =
            cell.Record() ? TableManager::Instance()->Content_Table()[cell.Record()->Tid] : nullptr;
        return content && content->contents_type_id == type &&
               (type != CONTENTS_TYPE_ID::relay_boss || content->content_chapter_id == theme);
    };
    // The cell may be under any tab, so they are tried in turn, and one that can't be touched is
    // skipped. The comma throws away what Rests returns and gives back true.
    for (UICategory* tab : Screen("UIContent").GetAllInChildren<UICategory>())
        if (Touches(tab->GetObject()) && TouchesCell<ContentCell>(isMeant)) return Rests(1), true;
    return false;
}

// The result has three states: empty when no battle began, otherwise won or lost. Used as a
// condition it therefore asks whether he fought, not whether he won.
std::optional<bool> NewcomerTest::Fights(std::string_view button) {
    if (!Touches(button)) return {};
    if (InSight("UIPopupEnterCombat")) Touches("OnClickEnter");
    if (!PlaysOnUntil([] { return GameManager::CurrentBattle() != nullptr; }, 20)) return {};
    // Read while the battle runs, so that a defeat is noted under the stage that was really
    // entered.
    const std::string stage = State().EnterStageTid;
    EXPECT_TRUE(PlaysOnUntil([] { return InSight("UIResult") || InSight("UIResultDefeat"); }, 700)) << stage;
    const bool isWon = InSight("UIResult");
    // A battle that reaches neither result in time fails the test and then counts as lost, too.
    if (!isWon) {
        diary.Today().lost.push_back(stage);
        _tooHard.insert(stage);
    }
    // All three have to hold: the battle can be gone while the lobby is still loading, and a touch
    // then would miss.
    const auto hasLeft = [] {
        return !GameManager::CurrentBattle() && SceneManager::Current() == SceneState::LobbyScene &&
               !InSight("UILoading");
    };
    EXPECT_TRUE(PlaysOnUntil(hasLeft, 60)) << stage;
    return isWon;
}

bool NewcomerTest::Sweeps(int runs) {
    // A dimmed button, or one that opens no popup, means that sweeping isn't possible here.
    // Nothing has been spent by then, so a caller may still fight instead.
    if (World::Current().Find("sweepDimd") || !Touches("sweepButtonObj") || !InSight("UIPopupSweep"))
        return false;
    if (runs == AllRuns) Touches("OnClickMax", &Screen("UIPopupSweep"));
    // The popup starts at one run, so two runs take one touch.
    for (; runs > 1; --runs) Touches("OnClickPlus", &Screen("UIPopupSweep"));
    if (!Touches("OnClickOk", &Screen("UIPopupSweep"))) return false;
    // Waits for the result to appear and then to go away, so that it doesn't cover what he touches
    // next.
    return PlaysOnUntil([] { return InSight("UIResult"); }, 5) &&
           PlaysOnUntil([] { return !InSight("UIResult"); }, 10);
}

void NewcomerTest::FightsNewStages() {
    // The time is part of the condition, so Choose finds nothing once it is up and the loop ends.
    // The event also needs its own unlocking, besides the lock of the stage.
    const auto isNext = [&](const Stage_TableData& stage) {
        const bool isOfTheEvent = stage.contents_type_id == CONTENTS_TYPE_ID::event_main;
        return HasTime() && !IsWon(stage) && CanEnter(stage) && !_tooHard.contains(stage.tid) &&
               IsWithinReach(stage) && (!isOfTheEvent || State().CheckOpend("content_tool_event_unlock"));
    };
    while (const auto* stage = Choose(
               {CONTENTS_TYPE_ID::stage_main, CONTENTS_TYPE_ID::stage_sub, CONTENTS_TYPE_ID::event_main},
               isNext)) {
        SCOPED_TRACE(stage->tid);
        const bool isStory = stage->level_type == Consts::LEVEL_TYPE::story;
        const auto isRead = [&] { return IsWon(*stage); };
        // A story is won by reading it to its end. For a fight it is enough that it took place: a
        // defeat is no failure of the test, and Fights has already noted it.
        if (!OpensOnTheMap(*stage) || !(isStory ? PlaysOnUntil(isRead, 300) : Fights().has_value())) {
            ADD_FAILURE() << "he can't enter";
            // Without this the same stage would be chosen again at once.
            _tooHard.insert(stage->tid);
        }
        GoesHome();
    }
}

void NewcomerTest::SweepsWithTheRest() {
    // The other way round than for new stages: the hardest one that he has won and can pay for.
    const auto* stage = Choose(
        {CONTENTS_TYPE_ID::stage_main}, [](const auto& one) { return IsWon(one) && CanEnter(one); }, true);
    if (!stage) return;
    EXPECT_TRUE(OpensOnTheMap(*stage) && Sweeps(AllRuns)) << stage->tid;
}

// He goes where the team's next step lacks most, and tries a higher level when he has grown into it.
void NewcomerTest::FightsForMaterials() {
    // The number of visits is limited as well, because a visit that finds no stage spends no
    // ticket and the tickets alone would never end the loop. The wishes are asked for anew each
    // time, as a visit may have changed them.
    for (int visit = 0; State().GetAmount("i_resource_ticket") > 0 && visit < 8; ++visit) {
        const auto [content, theme] = WhereToGoFor(Wishes(), visit);
        VisitsDungeon(content, theme, 2);
    }
    // The themes take turns: 111, 112, 113 and 111 again.
    for (int visit = 0; State().GetAmount("i_boss_ticket") > 0 && visit < 4; ++visit)
        VisitsDungeon(CONTENTS_TYPE_ID::relay_boss, 111 + visit % 3, 1);
}

void NewcomerTest::VisitsDungeon(CONTENTS_TYPE_ID content, int theme, int runs) {
    const auto isNext = [&](const Stage_TableData& stage) {
        return HasTime() && stage.theme_id == theme && !IsWon(stage) && !_tooHard.contains(stage.tid) &&
               IsWithinReach(stage);
    };
    const auto isWon = [&](const Stage_TableData& stage) { return stage.theme_id == theme && IsWon(stage); };
    // The easiest level that he hasn't won comes first; if none is within reach, he sweeps the
    // hardest one he has. The runs matter only for sweeping.
    const auto* next = Choose({content}, isNext);
    const auto* stage = next ? next : Choose({content}, isWon, true);
    // The cost is checked after the choice, so he goes without rather than fall back on another
    // level.
    if (!stage || !CanEnter(*stage)) return;
    SCOPED_TRACE(stage->tid);
    EXPECT_TRUE(OpensInTheDungeons(*stage) && (next ? Fights().has_value() : Sweeps(runs)));
    GoesHome();
}

// Its floors cost nothing; each pays once.
void NewcomerTest::WalksTheChallengeRoad() {
    const auto isNext = [&](const Stage_TableData& stage) {
        return HasTime() && !IsWon(stage) && !_tooHard.contains(stage.tid) && IsWithinReach(stage) &&
               State().DungeonInfo.IsOpen(stage.tid);
    };
    while (const auto* floor = Choose({CONTENTS_TYPE_ID::manjang}, isNext)) {
        SCOPED_TRACE(floor->tid);
        // Fights() counts as true after a defeat too. A lost floor is already in _tooHard, and one
        // that he couldn't enter is added below; otherwise the loop would pick it again.
        const bool hasFought = OpensInTheDungeons(*floor) && Fights();
        EXPECT_TRUE(hasFought);
        if (!hasFought) _tooHard.insert(floor->tid);
        GoesHome();
    }
}

// A try-out pays ten pieces of its hero.
void NewcomerTest::TriesHisHeroesOut() {
    for (const auto& hero : Team()) {
        // Heroes whose reward he has, or who have no stage of their own in the table, are passed
        // over.
        if (!HasTime() || UICharacterGuide::IsRewardReceived(hero->Tid)) continue;
        if (!TableManager::Instance()->Stage_Table().TryGetData("guide_" + hero->Tid)) continue;
        if (!Follows({"OnClickMenu", "CharacterGuide"})) return;
        const auto isHe = [&](const GuideCharacterCell& cell) {
            return cell.Record() && cell.Record()->Tid == hero->Tid;
        };
        EXPECT_TRUE(ScrollsDownAndTouches<GuideCharacterCell>(isHe, 230) && Fights("OnClickEnter"))
            << hero->Tid << Situation();
        GoesHome();
    }
}

// The first three wins of a day are rewarded.
void NewcomerTest::FightsForHisRank() {
    for (const auto content : {CONTENTS_TYPE_ID::challenge, CONTENTS_TYPE_ID::trial}) {
        const auto* stage = Choose({content}, [this](const auto& one) { return IsWithinReach(one); }, true);
        if (!HasTime() || !stage || _tooHard.contains(stage->tid)) continue;
        // Counted anew after each round, since a sweep may use up several runs and a fight uses
        // one.
        for (int left = StageRules::RewardedRunsLeft(*stage); left > 0;
             left = StageRules::RewardedRunsLeft(*stage)) {
            SCOPED_TRACE(stage->tid);
            if (!OpensContent(content) || !Follows({"enterObj"})) return;
            // Sweeping is tried first and fails for a stage that isn't open to it; then he fights.
            const bool isDone = Sweeps(AllRuns) || Fights();
            EXPECT_TRUE(isDone);
            GoesHome();
            // Leaves these contents after a defeat, but still goes on to the other kind.
            if (!isDone || _tooHard.contains(stage->tid)) break;
        }
    }
}

void NewcomerTest::FightsInTheArena() {
    if (!State().CheckOpend("content_tool_pvp_unlock")) return;
    if (State().GetAmount("i_pvp_ticket") == 0 || !OpensContent(CONTENTS_TYPE_ID::pvp)) return;
    for (int fight = 0; HasTime() && State().GetAmount("i_pvp_ticket") > 0 && fight < 5; ++fight) {
        if (!PlaysOnUntil([] { return InSight("UIPvP") && !InSight("UILoading"); }, 30)) break;
        // When he has fought all of them, there are others once an hour.
        if (!Touches("battleObj") && !(Touches("OnClickRefreshPvPList") && Touches("battleObj"))) break;
        // The team is set up before the first fight only, and he fights on even if that fails.
        if (fight == 0) Follows({"OnClickTeamSetting", "OnClickAutoTeamSetting", "OnClickSaveTeam"});
        if (!Follows({"OnClickStartPvp"})) break;
        EXPECT_TRUE(PlaysOnUntil([] { return InSight("UIPvpResult"); }, 200));
        // A defeat is known by the missing sign of victory. It goes into the diary but not into
        // _tooHard, so he simply takes on the next opponent.
        if (!World::Current().Find("victoryObj")) diary.Today().lost.push_back("arena");
        Follows({"OnClickExit"});
    }
}

// Once a day, until his team falls.
void NewcomerTest::WalksTheEndlessRoad() {
    if (!HasTime() || !State().CheckOpend("content_tool_tower_unlock")) return;
    // exchange notes today and returns the day noted before: 3 against 4 lets him go, a second
    // call compares 4 with 4 and returns. The day counts as used even if the way there then fails,
    // but not when the line above has turned him back.
    if (std::exchange(_dayOnTheRoad, diary.Today().number) == diary.Today().number) return;
    if (Follows({"OnClickStage", "OnClickOpenInfinity"})) Fights();
}
