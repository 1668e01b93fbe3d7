/*
 * Sends the requests for stages, event stories, guides, dungeons and rankings, and files what
 * their replies bring. Each method gathers its input, partly from its arguments and partly from
 * the player's state and the tables, into text fields, then posts them with a chain of reply
 * actions. The caller's done is put last in the chain, so the state is up to date by the time it
 * runs. The clears of stages and event stories share their outcome fields, and both forget old
 * level-ups before they post.
 */
#include "net/RestApiManager.h"
#include "net/Replies.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/GuideInfo.h"
#include "state/progress/LiberationInfo.h"
#include "state/progress/RewardInfo.h"
#include "state/ranking/RankerConfigs.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Liberation_Quest_Table.h"
#include "tables/content/Liberation_Table.h"
#include "tables/items/Reward_Table.h"

namespace {

using Consts::CONTENTS_TYPE_ID;
using Consts::LEVEL_DIFFICULTY;

// The last main stage of a chapter, at the lowest difficulty, opens the chapter's area.
bool CheckOpneArea(const Stage_TableData& stage) {
    // The list is checked for being empty first, since back() on an empty list is undefined. The
    // match is by address, so the stage must be the table's own row; a copy of it would never
    // match.
    const auto chapter = TableManager::Instance()->Stage_Table().GetMainStageListByLevel(
        stage.theme_id, CONTENTS_TYPE_ID::stage_main, LEVEL_DIFFICULTY::normal);
    return !chapter.empty() && chapter.back() == &stage;
}

// All open quests for items in the stage's area, when the stage drops what one of them asks for.
std::vector<std::string> CheckLiberationItem(const Stage_TableData& stage) {
    const TableManager& tables = *TableManager::Instance();
    const std::string& area = tables.Liberation_Table().GetData(stage.theme_id).tid;
    const auto drops = tables.Reward_Table().GetRewardItems(stage.reward_01_info);
    // A quest counts only if the player has an entry for it and the stage drops its item. The
    // first such quest ends the search, and the result is then what EnableItemQuest gives for the
    // whole area, not that one quest. With no match the list is empty, and the caller leaves the
    // field out.
    for (const auto* quest : tables.Liberation_Quest_Table().GetItemQuests(area))
        if (PlayerState().LiberationInfo.GetInfo(area, quest->tid) &&
            std::ranges::count(drops, quest->liberation_quest_condition) > 0)
            return PlayerState().EnableItemQuest(area);
    return {};
}

void SetOutcome(RestApiManager::Fields& body, const std::array<int, 3>& stars, int clearCount,
                ResultType result) {
    // The server counts stars from 1 and the array from 0: {1, 0, 1} becomes star1 = "1", star2 =
    // "0", star3 = "1".
    for (std::size_t i = 0; i < stars.size(); ++i) body.Set("star" + ToText(i + 1), ToText(stars[i]));
    body.Set("clearCount", ToText(clearCount));
    body.Set("resultType", NameOf(result));
}

// The result screen marks who has risen, and a reply names neither a hero nor an account at the limit.
void ForgetEarlierLevelUps() {
    // This has to run before the request is posted. Run after the reply was read, it would wipe
    // marks that belong to the new result.
    PlayerState().AccountInfo.IsLevelUp = false;
    for (const auto& hero : PlayerState().CharacterInfo.GetAllSarn()) hero->IsLevelUp = false;
}

}  // namespace

RestRequest RestApiManager::RequestStageEnter(Text stageTid, const Tids& team, Done done) {
    // The team is copied because empty slots are erased from it, and the caller's list has to stay
    // whole. A team of "a", "", "b" is sent as "a", "b", so the server does not learn which slot
    // was empty.
    Tids heroes = team;
    std::erase(heroes, "");
    Fields body{{"stage", stageTid}, {"character", ToJsonText(heroes)}};
    SetIfGiven(body, "food", PlayerState().AccountInfo.SelectedCookItemTid);
    return PostEntry(Needs::Init, "userdata/stageenter", body, done);
}

RestRequest RestApiManager::RequestStageClear(const StageClearReport& report, OnReply done) {
    Fields body;
    // The second argument tells whether a helper took part, judged by the helper's key not being
    // empty. When there is no quest data the field is left out altogether.
    if (const auto quests = GetStageQuestDatas(report.stageTid, !report.helperPublicKey.empty()))
        body.Set("questdata", ToJsonText(*quests));
    SetOutcome(body, report.stars, report.clearCount, report.resultType);
    SetIfGiven(body, "helperPublicKey", report.helperPublicKey);
    SetIfGiven(body, "helperSlotKey", report.helperSlotKey);
    SetIfGiven(body, "selectStage", report.stageTid);
    // The stage may be missing from the table. The clear is still sent then, with openArea "0" and
    // no liberation quests, which is why both uses below test the pointer.
    const Stage_TableData* stage = TableManager::Instance()->Stage_Table().TryGetData(report.stageTid);
    body.Set("openArea", stage && CheckOpneArea(*stage) ? "1" : "0");
    if (const Tids quests = stage ? CheckLiberationItem(*stage) : Tids(); !quests.empty())
        body.Set("liberationQuestTids", ToJsonText(quests));
    ForgetEarlierLevelUps();
    // Rewards are read first, then the sections, then done is called. No reward popup is asked for
    // here, unlike in RequestChapterReward.
    return Post(Needs::Init, "userdata/stageclear", body, Rewards(Popup::None).Then(Sections()).Then(done));
}

RestRequest RestApiManager::RequestChapterReward(int chapter, LEVEL_DIFFICULTY level, int index,
                                                 OnReply done) {
    return Post(Needs::Login, "userdata/chapterreward",
                {{"chapter", ToText(chapter)}, {"level", NameOf(level)}, {"index", ToText(index)}},
                Rewards(Popup::Shown).Then(done));
}

// Enters with a fixed team of one hero and, unlike RequestStageEnter, sends no food.
RestRequest RestApiManager::StageEnter(Text stageTid, Done done) {
    return Post(Needs::Init, "userdata/stageenter",
                {{"stage", stageTid}, {"character", ToIndentedJson(Tids{"CH_zovur_01"})}}, done);
}

RestRequest RestApiManager::StageClear() {
    // Reports a fixed result: three stars of 1, one clear and a victory. No stage is named, so
    // openArea and the liberation quests are not sent either.
    Fields body{{"questdata", QuestField({{Consts::QUEST_CONDITION_TYPE::StageGroup, "stage_main"}})}};
    SetOutcome(body, {1, 1, 1}, 1, ResultType::Victory);
    return Post(Needs::Init, "userdata/stageclear", body, Rewards(Popup::None));
}

RestRequest RestApiManager::UpdateStageBSTest(Text stageTid, int clearCount) {
    return Post(Needs::Init, "userdata/updatebeststageadmin",
                {{"stage", stageTid}, {"clearCount", ToText(clearCount)}});
}

RestRequest RestApiManager::RequestEventStoryClear(const EventStoryReport& report, OnReply done) {
    using enum Consts::QUEST_CONDITION_TYPE;
    // A story part has no fight conditions, so the list stays empty for it. The questdata field is
    // sent in both cases, because QuestField also gets "daily_special".
    std::vector<QuestCondition> conditions;
    if (!report.isStory)
        conditions = {{StageGroup, "event_main"}, {CharacterLevel, "none"}, {StageGroup, "stage_main"}};
    Fields body{{"questdata", QuestField(conditions, "daily_special")}};
    SetOutcome(body, report.stars, report.clearCount, report.resultType);
    body.Set("stageTid", report.stageTid);
    body.Set("eventStoryTid", report.eventStoryTid);
    body.Set("team", ToJsonText(report.team));
    ForgetEarlierLevelUps();
    return Post(Needs::Login, "eventstory/clear", body, Rewards(Popup::None).Then(done));
}

RestRequest RestApiManager::RequestGuideClear(Text guideTid, OnReply done) {
    Fields body;
    SetIfGiven(body, "guideTid", guideTid);
    // The guide's state is read after the rewards and before done, so done sees the guide as
    // cleared.
    const auto read = [](JToken reply) {
        PlayerState().GuideInfo.UpdateGuideInfo(At(reply, {"result", "guideinfo"}));
    };
    return Post(Needs::Nothing, "userguide/clear", body, Rewards(Popup::None).Then(read).Then(done));
}

RestRequest RestApiManager::RequestDungeonRefresh(const Tids& contentIds, OnReply done) {
    // The type is spelled out because a bare lambda has no Then to hang done on.
    const ReplyAction read = [](JToken reply) {
        GameInfoManager& state = PlayerState();
        state.DungeonInfo.UpdateData(reply, false);
        state.RewardInfo.UpdateRewardData(At(reply, {"result", "rewardinfo"}), true);
        // The star rewards come last, once both the dungeon data and the reward data of this reply
        // are in place.
        state.DungeonInfo.UpdateStarRewardStates(CONTENTS_TYPE_ID::manjang);
    };
    return Post(Needs::Nothing, "dungeon/refresh", {{"contentIds", ToJsonText(contentIds)}}, read.Then(done));
}

RestRequest RestApiManager::RequestDungeonClear(const DungeonClearReport& report,
                                                const InfinityConfig* infinityConfig, OnReply done) {
    Fields body{{"stageTid", report.stageTid},
                {"team", ToJsonText(report.team)},
                {"clearCount", ToText(report.clearCount)},
                {"resultType", NameOf(report.resultType)},
                {"isClear", report.isClear ? "1" : "0"}};
    // A null config means a dungeon without one: config and food are then left out, and the last
    // argument of RestApi below is false.
    if (infinityConfig) {
        body.Set("infinityConfig", ToJsonText(*infinityConfig));
        SetIfGiven(body, "food", PlayerState().AccountInfo.SelectedCookItemTid);
    }
    // Star values and quests are optional; an absent one sends no field, which differs from
    // sending an empty one.
    if (report.starValues) body.Set("starValues", ToJsonText(*report.starValues));
    if (report.quests) body.Set("questdata", ToJsonText(*report.quests));
    const auto read = [](JToken reply) { PlayerState().DungeonInfo.UpdateData(reply, false); };
    // RestApi is called directly here, as it takes the flag for the infinity config. The sections
    // are read before the rewards, the other way round from RequestStageClear.
    return RestApi("userdata/dungeonclear", body, Sections().Then(Rewards(Popup::None)).Then(read).Then(done),
                   {}, infinityConfig != nullptr);
}

RestRequest RestApiManager::RequestInfinityGetRanking(int start, int end, OnReply done) {
    // The ranking is not stored here; done gets the reply and has to read it.
    return Post(Needs::Nothing, "dungeon/getranking", {{"start", ToText(start)}, {"end", ToText(end)}}, done);
}

RestRequest RestApiManager::RequestInfinityGetMyRanking(OnReply done) {
    return Ask(Needs::Nothing, "dungeon/getmyranking", done);
}
