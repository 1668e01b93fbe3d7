/*
 * Takes a finished battle to its end: Result passes it to the handler for the stage's content,
 * which in most cases sends a report to the server and opens the result screen when the reply
 * comes. What the callbacks need from the battle and the team is copied beforehand, because both
 * may have changed by then. LeaveIfRefused covers requests that end without an answer. Defeats are
 * shown at once without a report, except in the total content, which reports them too. Prologue
 * stages open no result screen and go on to a story scene.
 */
#include "state/GameInfoManager.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "engine/base/Numbers.h"
#include "net/RestApiManager.h"
#include "screens/stage/results/UIResult.h"
#include "screens/stage/results/UIResultDefeat.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/battle/ResultData.h"
#include "state/helpers/ContentHelpers.h"
#include "state/helpers/RewardHelpers.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/GuideInfo.h"
#include "state/progress/StageInfo.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/RankerConfigs.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Challenge_Table.h"
#include "tables/content/Event_Story_Table.h"
#include "tables/content/Total_Table.h"
#include "tables/content/Trial_Table.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;
using ExtensionMethod::Member;

namespace {

// The screen opens even when the rewards can't be read: it is the only way out of the battle.
void ShowResultScreen(std::shared_ptr<ResultData> result, JToken reply) {
    SharedList<ItemCellData> cells;
    const JToken reward = Member(Member(reply, "result"), "reward");
    ReadSection("reward", reward, [&] { cells = Utils::ToRewardCellDatas(reward); });
    UIManager::Instance()->Show<UIResult>({{UIOption::Data, std::move(result)}, {UIOption::List, cells}});
    Session().UpdateLevelUPPopup(Member(reply, "result"));
}

// The caller gives the options of its own case; the content type and the stage's tid are added to
// them here.
void ShowDefeatScreen(const Stage_TableData& stage, UIOptions options) {
    options.Set(UIOption::EnumType, stage.contents_type_id);
    options.Set(UIOption::Tid, stage.tid);
    UIManager::Instance()->Show<UIResultDefeat>(options);
}

// The result screens are the only ways out of a battle. Without an answer there is none, and the server has
// told the player why: he goes home.
void LeaveIfRefused(const RestRequest& request) {
    request.WhenEnded([](bool answered) {
        const UIManager* screens = UIManager::Instance();
        // Does nothing if the player has left the battle by other means in the meantime, or if the
        // UI is already gone.
        if (answered || !screens || SceneManager::Current() != SceneState::CombatScene) return;
        if (!screens->GetUI<UIResult>() && !screens->GetUI<UIResultDefeat>())
            SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
    });
}

std::array<int, 3> FirstThreeStars(const std::vector<int>& stars) {
    return {ItemAt(stars, 0), ItemAt(stars, 1), ItemAt(stars, 2)};
}

// A copy, since the reply comes later.
SarnTeamData TeamThatFought() {
    // Without a selected team this gives an empty one.
    const auto& team = Player().OrganizationInfo.SelectedTeam;
    return team ? *team : SarnTeamData();
}

// The stats of the stage's boss in the battle that has just ended, or none.
const RuntimeStat* BossStats(const Stage_TableData& stage) {
    // The pointer doesn't own the stats: the callers read them before they send the request and
    // don't keep it for the callback.
    if (const CombatControllerBase* battle = GameManager::CurrentBattle())
        for (const AIModule* monster : battle->Monsters())
            if (monster->TableKey() == stage.boss_info) return monster->GetRuntimeStat().get();
    return nullptr;
}

// Challenges and trials count one level more than the stage itself does.
int ChallengeBossHp(const Stage_TableData& stage) {
    const auto* boss = Tables().Character_Monster_Table().TryGetData(stage.boss_info);
    if (!boss) return 0;
    if (stage.apply_level <= 0) return SaturatingCast(boss->hp);
    // With hp 1000, hp_growth 100, apply_level 5 and s_hp 2 this makes (1000 + 5 * 100) * 2 =
    // 3000. An s_hp of 0 or less leaves it at 1500.
    const float hp = static_cast<float>(boss->hp) + boss->hp_growth * static_cast<float>(stage.apply_level);
    return SaturatingCast(stage.s_hp > 0 ? hp * stage.s_hp : hp);
}

BossReport BossReportOf(const ResultData& result, const Stage_TableData& stage) {
    BossReport report = BossInfo::NewReport(stage);
    // Counts in tenths of a second. A limit_time of 90000 milliseconds with 30.5 seconds left
    // gives 900 - 305 = 595, or 59.5 seconds.
    report.playTime = stage.limit_time / 100 - SaturatingCast(result.RemainTime * 10);
    report.resultType = result.ResultType;
    report.team = result.Team;
    report.levels = TeamThatFought().GetLevels();
    // If the boss isn't found, dp keeps the value that NewReport gave it.
    if (const RuntimeStat* boss = BossStats(stage)) report.dp = SaturatingCast(boss->CurrentDp());
    return report;
}

}  // namespace

void GameInfoManager::Result(const ResultData& result, const std::vector<std::string>& deadList) {
    if (AudioManager* audio = AudioManager::Instance()) audio->StopAudio("sfx_ui_stage_clear");
    const auto* stage = Tables().Stage_Table().TryGetData(result.StageTid);
    if (!stage) return Log::Error("A battle has ended in the unknown stage \"{}\".", result.StageTid);

    using enum CONTENTS_TYPE_ID;
    // Has to come before the check for victory: the damage in a total battle is reported after a
    // defeat as well.
    if (stage->contents_type_id == total) return ResultTotal(result, *stage);
    // In the other contents a lost battle ends here and nothing is sent.
    if (result.ResultType != ResultType::Victory)
        return ShowDefeatScreen(*stage, {{UIOption::Message, "str_ui_stage_failed_info_01"}});

    const int deaths = static_cast<int>(deadList.size());
    switch (stage->contents_type_id) {
        case stage_main:
        case stage_sub:
        case stage_character: return ResultStage(result, *stage, deaths);
        case manjang:
        case elemental:
        case gold:
        case exp:
        case relay_boss:
        case content_class:
        case infinity: return ResultDungeon(result, *stage);
        case challenge:
        case trial: return ResultChallenge(result, *stage);
        case prologue: return ResultPrologue(*stage);
        case event_main: return ResultEventStory(result, *stage, deaths);
        case character_guide: return ResultCharacterGuide(result);
        // For a content not listed above nothing is sent and no screen opens.
        default: return;
    }
}

void GameInfoManager::ResultStage(const ResultData& result, const Stage_TableData& stage, int deaths) {
    // Shared by the request, which takes the stars, and the callback, which shows them, so both
    // use the same count.
    const auto shown = std::make_shared<StageResutlData>(result, result.GetAchieveStarCount(deaths));
    // Copied now: the request names this team's helper and the callback saves the team as a
    // preset, whatever is selected by then.
    const SarnTeamData team = TeamThatFought();
    SaveLastEntered(stage);
    ExpectNotices(stage.tid);
    const auto cleared = [this, shown, team](JToken reply) {
        UpdateTeamPreset(shown->StageTid, team);
        ShowResultScreen(shown, reply);
        StageInfo.OnClearStage.Raise(shown->StageTid);
        CheckOpenUI(shown->StageTid);
    };
    LeaveIfRefused(Session().RequestStageClear({.resultType = result.ResultType,
                                                .stars = FirstThreeStars(shown->Stars),
                                                .stageTid = stage.tid,
                                                .helperPublicKey = team.GetHelperKey(),
                                                .helperSlotKey = team.GetHelperSlot()},
                                               Guard(this, cleared)));
}

void GameInfoManager::ResultDungeon(const ResultData& result, const Stage_TableData& stage) {
    const CONTENTS_TYPE_ID content = stage.contents_type_id;
    // The quests and isClear are read before the request goes out, so they don't reflect its
    // reply.
    const DungeonClearReport report{.resultType = result.ResultType,
                                    .stageTid = stage.tid,
                                    .team = result.Team,
                                    .quests = Session().GetStageQuestDatas(stage.tid, false),
                                    .isClear = DungeonInfo.IsClear(content, stage.tid)};
    std::optional<InfinityConfig> ranker;
    if (content == CONTENTS_TYPE_ID::infinity)
        ranker = InfinityConfig::OfPlayer(result.Team, TeamThatFought().GetLevels());
    // On the endless road the battle goes on, unless this was its last floor.
    const bool goesOn = ranker && !IsLastStage(stage);
    const auto cleared = [this, result, content, goesOn](JToken reply) {
        StageInfo.OnClearStage.Raise(result.StageTid);
        if (content == CONTENTS_TYPE_ID::manjang) DungeonInfo.UpdateStarRewardStates(content);
        if (!goesOn) ShowResultScreen(std::make_shared<StageResutlData>(result), reply);
    };
    // The pointer to ranker leads to a local variable, so the request has to be done with it
    // before this function returns. Contents other than infinity pass null.
    const RestRequest request =
        Session().RequestDungeonClear(report, ranker ? &*ranker : nullptr, Guard(this, cleared));
    // One dish lasts for all floors of the battle.
    if (goesOn) AccountInfo.SelectedCookItemTid.clear();
    // While the battle goes on, a refused request doesn't send the player to the lobby.
    if (!goesOn) LeaveIfRefused(request);
}

// Works like ResultStage, but sends the event's tid and the team from the result, and leaves the
// preset and the last entered stage alone.
void GameInfoManager::ResultEventStory(const ResultData& result, const Stage_TableData& stage, int deaths) {
    const auto shown =
        std::make_shared<EventStageResultData>(result, result.GetAchieveStarCount(deaths),
                                               Tables().Event_Story_Table().GetEventData(stage.theme_id).tid);
    const auto cleared = [this, shown](JToken reply) {
        ShowResultScreen(shown, reply);
        StageInfo.OnClearStage.Raise(shown->StageTid);
    };
    LeaveIfRefused(Session().RequestEventStoryClear({.resultType = result.ResultType,
                                                     .stars = FirstThreeStars(shown->Stars),
                                                     .stageTid = stage.tid,
                                                     .eventStoryTid = shown->EventGroupId,
                                                     .team = result.Team},
                                                    Guard(this, cleared)));
}

void GameInfoManager::ResultCharacterGuide(const ResultData& result) {
    const std::shared_ptr<ResultData> shown = std::make_shared<StageResutlData>(result);
    // A guide that was cleared before brings no request and no rewards, only the screen.
    if (GuideInfo.IsClear(result.StageTid)) {
        UIManager::Instance()->Show<UIResult>({{UIOption::Data, shown}});
        return;
    }
    const auto cleared = [this, shown](JToken reply) {
        GuideInfo.UpdateReddotDatas();
        ShowResultScreen(shown, reply);
    };
    LeaveIfRefused(Session().RequestGuideClear(result.StageTid, Guard(this, cleared)));
}

void GameInfoManager::ResultChallenge(const ResultData& result, const Stage_TableData& stage) {
    BossReport report = BossReportOf(result, stage);
    report.tid = report.id == Consts::LEADERBOARDID::Challenge ? Tables().Challenge_Table().GetTid(stage.tid)
                                                               : Tables().Trial_Table().GetTid(stage.tid);
    // ResultTotal keeps the maxHp of NewReport; here it is worked out from the stage's level.
    report.maxHp = ChallengeBossHp(stage);
    // Damage is what the boss has lost in this battle: 1000 hp with 300 left gives 700. Without a
    // boss the report keeps its initial value.
    if (const RuntimeStat* boss = BossStats(stage))
        report.damage = SaturatingCast(boss->Max_Hp() - boss->CurrentHp);
    report.isClear = DungeonInfo.IsClear(stage.contents_type_id, stage.tid);
    report.topDamages.assign(result.TopDamage.begin(), result.TopDamage.end());
    report.combatPower = result.CombatPower;
    report.quests = Session().GetStageQuestDatas(stage.tid, false);
    // The callback takes just id and tid from the report, and reads the score only when the reply
    // has come.
    const auto counted = [this, result, id = report.id, tid = report.tid](JToken reply) {
        SetActiveContentReddot();
        ShowResultScreen(std::make_shared<TotalResultData>(result, tid, GetChallengeInfo(id).Score), reply);
    };
    LeaveIfRefused(Session().RequestChallengeResult(report, Guard(this, counted)));
}

void GameInfoManager::ResultTotal(const ResultData& result, const Stage_TableData& stage) {
    BossReport report = BossReportOf(result, stage);
    report.tid = Tables().Total_Table().GetTid(stage.tid);
    // TotalInfo.Damage is taken off, so that the report holds just this battle's share. With maxHp
    // 1000, 300 left and 500 counted before, this battle adds 200.
    if (const RuntimeStat* boss = BossStats(stage))
        report.damage = SaturatingCast(static_cast<float>(report.maxHp) - boss->CurrentHp -
                                       static_cast<float>(TotalInfo.Damage));
    // The stage is held by address: Result takes it from the stage table, whose row must still be
    // there when the reply comes.
    const auto counted = [this, result, stage = &stage, tid = report.tid](JToken reply) {
        SetActiveContentReddot();
        if (result.ResultType == ResultType::Victory)
            return ShowResultScreen(std::make_shared<TotalResultData>(result, tid, TotalInfo.Score), reply);
        // The time spent, in seconds: a limit_time of 90000 with 30.5 left gives 90 - 30.5 = 59.5.
        const float seconds = static_cast<float>(stage->limit_time / 1000) - result.RemainTime;
        ShowDefeatScreen(*stage, {{UIOption::Time, seconds}});
    };
    LeaveIfRefused(Session().RequestTotalResult(report, Guard(this, counted)));
}

void GameInfoManager::ResultPrologue(const Stage_TableData& stage) {
    using Step = ::AccountInfo::PrologueStep;
    const bool isFirst = stage.tid == "prologue_01";
    // Set first, as the call below is given no step of its own.
    AccountInfo.PrograssIndex = isFirst ? Step::PrologueSequnece2 : Step::PrologueSequnece4;
    // The story goes on also when the step could not be saved: the next one is saved over it.
    Session().SetPrograssIndex({}).WhenEnded([isFirst](bool answered) {
        // Without an answer, a player who has already left the battle is not pulled into the
        // story; with one, the story starts from whatever scene he is in.
        if (!answered && SceneManager::Current() != SceneState::CombatScene) return;
        GameManager::Instance()->CacheStoryName = isFirst ? "S01_00_P02" : "S01_00_P04";
        SceneManager::Instance()->ChangeSceneState(SceneState::PrologueSequence);
    });
}

void GameInfoManager::UpdateTeamPreset(const std::string& stageTid, const SarnTeamData& team) {
    const auto* stage = Tables().Stage_Table().TryGetData(stageTid);
    if (!stage) return;
    // The helper must not end up in the saved preset, so he is dropped from a copy while the team
    // passed in keeps him.
    auto own = std::make_shared<SarnTeamData>(team);
    own->DropHelper();
    const CONTENTS_TYPE_ID content = stage->contents_type_id;
    const int index = OrganizationInfo.GetPresetIndex(content);
    // The team has to be in its place before SavePreset is called for this content.
    OrganizationInfo.SetTeam(content, index, std::move(own));
    OrganizationInfo.SavePreset(content, {});
    OrganizationInfo.SetLastPreset(content, index);
}
