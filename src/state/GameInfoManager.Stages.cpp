/*
 * Answers questions about stage progress by laying the design tables beside the player's records
 * of clears. The rules run over table rows and ask StageInfo, DungeonInfo or LiberationInfo what
 * was done, so open stages, stars and the next dungeon stage are worked out anew on each call. Two
 * results are kept instead: the chapter list, which is empty until SetMainStageByLevel has run,
 * and the index of item drops, which is built at the first question and stays until it is reset.
 */
#include "state/GameInfoManager.h"
#include "core/Cases.h"
#include "core/QNPlayerPrefs.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Json.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/LiberationInfo.h"
#include "state/progress/SavedStoryStageData.h"
#include "state/progress/StageInfo.h"
#include "tables/battle/Stage_Mission_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Liberation_Quest_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/helpers/SortHelpers.h"

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;
using Consts::LEVEL_DIFFICULTY;

namespace {

constexpr const char* LastEnteredStageKey = "LastEnterdStage";
// The order matters: GetItemDropBestStageData picks an entry by its position, counted from the
// sort type for normal stages.
constexpr LEVEL_DIFFICULTY StoryDifficulties[] = {LEVEL_DIFFICULTY::normal, LEVEL_DIFFICULTY::hard,
                                                  LEVEL_DIFFICULTY::veryhard};

const Stage_Table& AllStages() { return Tables().Stage_Table(); }

Stage_Table::Stages StagesLike(const Stage_TableData& stage) {
    return AllStages().GetDatas(std::to_string(stage.theme_id), stage.level_difficulty, stage.level_type);
}

// Everything up to the best cleared stage is open, and so is the one after it. With 1-3 as the
// best, that is 1-4, or 2-1 if chapter 1 ends at 1-3.
bool IsMainStageOpen(const StageInfo& progress, const Stage_TableData& stage) {
    const auto stageAt = [&](int chapter, int number) {
        return AllStages().GetData(chapter, number, CONTENTS_TYPE_ID::stage_main, stage.level_difficulty);
    };
    // The pointer comparison below holds only for the table's own row, which is what IsOpened
    // passes in.
    const auto* best = AllStages().TryGetData(progress.GetBestClearStageID(stage.level_difficulty));
    // Before the first win at a difficulty, its first stage is open as soon as the map shows it so.
    if (!best) return &stage == stageAt(1, 1) && Player().CheckOpend(stage.lock_tid);
    if (Utils::CompareStage(best->tid, stage.tid) >= 0) return true;
    const auto* next = stageAt(best->theme_id, best->stage_id + 1);
    if (!next) next = stageAt(best->theme_id + 1, 1);
    return next && Utils::CompareStage(next->tid, stage.tid) >= 0;
}

// A side stage follows its main stage, or the side stage before it.
const Stage_TableData* StageBeforeSideStage(const Stage_TableData& stage) {
    // The first side stage hangs on its main stage, which is found by position: stage 3 is entry
    // 2. This needs main stages that are numbered from 1 without gaps.
    if (stage.extra_id <= 1)
        return ItemAt(AllStages().GetMainStageListByLevel(stage.theme_id, CONTENTS_TYPE_ID::stage_main,
                                                          stage.level_difficulty),
                      stage.stage_id - 1);
    for (const auto* other : AllStages().GetSubStages(stage.theme_id, stage.stage_id,
                                                      CONTENTS_TYPE_ID::stage_sub, stage.level_difficulty))
        if (other->extra_id == stage.extra_id - 1) return other;
    return nullptr;
}

std::string DifficultyOf(const Stage_TableData& stage) {
    return ExtensionMethod::ToTableText(ExtensionMethod::ToStringTid(stage.level_difficulty));
}

// The leading space is part of the result, so a label can append it directly and a main stage gets
// no stray space.
std::string SideNumberOf(const Stage_TableData& stage) {
    if (stage.contents_type_id != CONTENTS_TYPE_ID::stage_sub) return {};
    return " " + ExtensionMethod::ToTableArgs("str_stage_sub_number_default", {stage.extra_id});
}

// The last entry in the clear list's own order; none when nothing is cleared or the table lacks
// the row.
const Stage_TableData* LastClearedStage(const DungeonInfo& progress, CONTENTS_TYPE_ID content) {
    const auto& cleared = progress.GetClearList(content);
    return cleared.empty() ? nullptr : AllStages().TryGetData(*std::prev(cleared.end()));
}

// Turns the path from stage to reward group to item round, into item, difficulty and stages. A set
// comes into being only when a stage is put into it, so GetItemDropBestStageData may read its
// first entry unchecked.
OrderedMap<std::string, GameInfoManager::StageTids> IndexDrops() {
    OrderedMap<std::string, GameInfoManager::StageTids> drops;
    for (const auto* stage : AllStages().SortedDataList()) {
        const CONTENTS_TYPE_ID content = stage->contents_type_id;
        if (content != CONTENTS_TYPE_ID::stage_main && content != CONTENTS_TYPE_ID::stage_sub) continue;
        for (const std::string& group : stage->reward_01_info)
            for (const auto* reward : Tables().Reward_Table().GetDatas(group))
                drops[reward->item_tid][stage->level_difficulty].Add(stage->tid);
    }
    return drops;
}

}  // namespace

void GameInfoManager::SetMainStageByLevel() {
    _chapterList = AllStages().GetMainChapterList(CONTENTS_TYPE_ID::stage_main);
}

// Takes as many main chapters as the number of the best cleared one, and adds the next when the
// best chapter's last normal stage is cleared. With 2 as the best, chapter 3 joins the first two
// that way. `type` only decides which chapter has none after it.
std::vector<int> GameInfoManager::GatCheckChapterIsOpend(CONTENTS_TYPE_ID type) const {
    const int best = StageInfo.BestClearChapter();
    auto open = AllStages().GetMainChapterList(CONTENTS_TYPE_ID::stage_main);
    // Without the lower bound a negative number would become a huge size; without the upper one,
    // resize would pad the list with zeros.
    open.resize(std::min(open.size(), static_cast<std::size_t>(std::max(best, 0))));

    const auto chapters = AllStages().GetThemeIds(type);
    const auto* last =
        AllStages().GetLastStageData(best, LEVEL_DIFFICULTY::normal, CONTENTS_TYPE_ID::stage_main);
    if (last && StageInfo.IsClear(last->tid) && !chapters.empty() && best != chapters.back())
        open.push_back(best + 1);
    return open;
}

std::vector<int> GameInfoManager::ClearStarCount(const std::string& stageTid) const {
    const StageClear* clear = StageInfo.GetCompleStage(stageTid);
    return clear ? std::vector<int>(clear->begin(), clear->end()) : std::vector<int>();
}

int GameInfoManager::GetStarCount(int chapter, LEVEL_DIFFICULTY level) const {
    int stars = 0;
    for (const auto* stage : AllStages().GetDatas(chapter, level))
        stars += Tables().Stage_Mission_Table().GetMissionCount(stage->tid);
    return stars;
}

// A side stage is worth one star at most, read from its first flag. Main stages of the story level
// type add nothing, and neither do other contents.
int GameInfoManager::GetStarAchievedCount(int chapter, LEVEL_DIFFICULTY level) const {
    int stars = 0;
    for (const auto* stage : AllStages().GetDatas(chapter, level)) {
        const StageClear* clear = StageInfo.GetCompleStage(stage->tid);
        if (!clear) continue;
        if (stage->contents_type_id == CONTENTS_TYPE_ID::stage_sub) stars += clear->front() == 1;
        if (stage->contents_type_id == CONTENTS_TYPE_ID::stage_main &&
            stage->level_type != Consts::LEVEL_TYPE::story)
            stars += CountStars(*clear);
    }
    return stars;
}

int GameInfoManager::GetAllRewardStarCount(int chapter) const {
    int stars = 0;
    for (const auto level : StoryDifficulties) stars += GetStarCount(chapter, level);
    return stars;
}

int GameInfoManager::GetRewardStarCount(int chapter) const {
    int stars = 0;
    for (const auto level : StoryDifficulties) stars += GetStarAchievedCount(chapter, level);
    return stars;
}

bool GameInfoManager::IsOpened(const std::string& stageTid) const {
    const auto* stage = AllStages().TryGetData(stageTid);
    if (!stage) return false;
    if (stage->contents_type_id == CONTENTS_TYPE_ID::stage_main) return IsMainStageOpen(StageInfo, *stage);
    if (stage->contents_type_id != CONTENTS_TYPE_ID::stage_sub) return false;
    const auto* before = StageBeforeSideStage(*stage);
    return before && StageInfo.IsClear(before->tid);
}

bool GameInfoManager::IsFirstStage(const Stage_TableData& stage) {
    const auto stages = StagesLike(stage);
    return !stages.empty() && stages.front()->tid == stage.tid;
}

bool GameInfoManager::IsLastStage(const Stage_TableData& stage) {
    const auto stages = StagesLike(stage);
    return !stages.empty() && stages.back()->tid == stage.tid;
}

// Each name stands at the numeric value of its difficulty, so the list must keep the order of the
// enum.
std::string GameInfoManager::GetLevelDiffString(LEVEL_DIFFICULTY level) {
    static const std::vector<std::string> names = {"Normal",   "Hard",    "VeryHard",
                                                   "HardCore", "Extreme", "Maniac"};
    return ItemAt(names, ToInt(level));
}

std::string GameInfoManager::GetStageLabel(const Stage_TableData& stage) {
    return fmt::format("{:02} {} {:02}{}", stage.theme_id, DifficultyOf(stage), stage.stage_id,
                       SideNumberOf(stage));
}

std::string GameInfoManager::GetShortStageLabel(const Stage_TableData& stage) {
    return fmt::format("{} {}-{}{}", DifficultyOf(stage), stage.theme_id, stage.stage_id,
                       SideNumberOf(stage));
}

// The row's text is a pattern: main and side stages fill in their whole label, other contents just
// the stage number. An unknown id gives an empty name.
std::string GameInfoManager::GetStageName(const std::string& stageTid) {
    const auto* stage = AllStages().TryGetData(stageTid);
    if (!stage) return {};
    const CONTENTS_TYPE_ID content = stage->contents_type_id;
    if (content == CONTENTS_TYPE_ID::stage_main || content == CONTENTS_TYPE_ID::stage_sub)
        return ExtensionMethod::ToTableArgs(stage->str_stage, {GetStageLabel(*stage)});
    return ExtensionMethod::ToTableArgs(stage->str_stage, {stage->stage_id});
}

// Only chapter, number and difficulty are kept. A side stage shares these with its main stage, so
// the saved data can't tell the two apart.
void GameInfoManager::SaveLastEntered(const Stage_TableData& stage) {
    QNPlayerPrefs::SetString(
        LastEnteredStageKey,
        ToJsonText(SavedStoryStageData{stage.theme_id, stage.stage_id, stage.level_difficulty}));
}

std::optional<SavedStoryStageData> GameInfoManager::GetSavedData() {
    return FromJsonText<SavedStoryStageData>(QNPlayerPrefs::GetString(LastEnteredStageKey));
}

// The last cleared number, counted from 1, serves as the position of the next stage, counted from
// 0: after stage 4, entry 4 is the fifth stage. A finished dungeon has no next stage and is ruled
// out first.
bool GameInfoManager::GetEnableEnterdDungeon(CONTENTS_TYPE_ID content, const std::string& stageTid) const {
    if (GetAllCelarDungeon(content)) return false;
    const auto* last = LastClearedStage(DungeonInfo, content);
    const auto* next = AllStages().GetData(content, last ? last->stage_id : 0);
    return next && next->tid == stageTid;
}

// Looks only at the last cleared stage, not at each one before it. A content without stages is not
// finished, and back() needs that check too.
bool GameInfoManager::GetAllCelarDungeon(CONTENTS_TYPE_ID content) const {
    const auto& stages = AllStages().GetDatas(content);
    return !stages.empty() && LastClearedStage(DungeonInfo, content) == stages.back();
}

std::string GameInfoManager::GetContentTabStr(Consts::CONTENTS_TAB_TYPE tab) {
    using enum Consts::CONTENTS_TAB_TYPE;
    return CaseOf<std::string>(tab,
                               {{resource, "str_ui_content_tab_01"},
                                {boss, "str_ui_content_tab_04"},
                                {tower, "str_ui_content_tab_03"},
                                {rank, "str_ui_content_tab_05"},
                                {pvp, "str_stage_pvp_popup_name_01"}},
                               "");
}

std::string GameInfoManager::GetStroyGroupName(CONTENTS_TYPE_ID content) {
    return CaseOf<std::string>(content,
                               {{CONTENTS_TYPE_ID::story_main, "str_ui_chapter_story_title"},
                                {CONTENTS_TYPE_ID::story_event, "str_library_tap_event"}},
                               "");
}

std::vector<CONTENTS_TYPE_ID> GameInfoManager::GetStoryDivisions() const { return KeysOf(StoryDics); }

// The cache is mutable so that this const method can fill it. The result points into it and must
// not be kept past a call of InitItemStageNaviData.
const GameInfoManager::StageTids* GameInfoManager::GetItemDropStageData(const std::string& itemTid) const {
    if (!_cachedRewardData) _cachedRewardData = IndexDrops();
    return _cachedRewardData->Find(itemTid);
}

// Prefers the furthest cleared main stage that drops the item, else the first stage that does.
// With drops at the main stages 1-2, 1-5 and 2-3 and all cleared up to 1-6, the answer is 1-5;
// before 1-2 is reached, it is 1-2.
std::string GameInfoManager::GetItemDropBestStageData(const std::string& itemTid,
                                                      LEVEL_DIFFICULTY level) const {
    const StageTids* drops = GetItemDropStageData(itemTid);
    const auto* stages = drops ? drops->Find(level) : nullptr;
    if (!stages) return {};
    std::string found = *stages->begin();
    const std::string best = StageInfo.GetBestClearStageID(level);
    if (best.empty() || Utils::CompareStage(best, found) < 0) return found;
    // There is no early exit, so the last match wins. When no cleared main stage is among them,
    // the first entry stays.
    for (const std::string& tid : *stages)
        if (StageInfo.IsClear(tid) && AllStages()[tid]->contents_type_id == CONTENTS_TYPE_ID::stage_main)
            found = tid;
    return found;
}

// The sort types from normal to veryhard must follow one another without a gap, since their
// distance from the first, 0 to 2, is the position in StoryDifficulties. The check keeps other
// types from reading outside the array.
std::string GameInfoManager::GetItemDropBestStageData(const std::string& itemTid,
                                                      Consts::ITEM_NAVI_SORT_TYPE type) const {
    using enum Consts::ITEM_NAVI_SORT_TYPE;
    if (type < stage_normal || type > stage_veryhard) return {};
    return GetItemDropBestStageData(itemTid, StoryDifficulties[ToInt(type) - ToInt(stage_normal)]);
}

// Counts the quests whose reward was taken, not those merely completed. The cast cuts off the
// fraction: 2 of 3 give 66.
int GameInfoManager::GetLiberationPercent(const std::string& liberationId) const {
    const auto* quests = LiberationInfo.GetQuests(liberationId);
    if (!quests || quests->empty()) return 0;
    const auto done =
        std::ranges::count_if(*quests, [](const auto& quest) { return quest.second.Rewarded == 1; });
    return static_cast<int>(static_cast<float>(done) / static_cast<float>(quests->size()) * 100);
}

// A quest that has reached its value but still holds its reward needs no more items, so it is left
// out like those already rewarded.
std::vector<std::string> GameInfoManager::EnableItemQuest(const std::string& liberationId) const {
    std::vector<std::string> open;
    const auto* quests = LiberationInfo.GetQuests(liberationId);
    if (!quests) return open;
    for (const auto& [tid, quest] : *quests) {
        const auto* row = Tables().Liberation_Quest_Table().TryGetData(tid);
        if (row && row->liberation_quest_type == "Item" && quest.Rewarded == 0 &&
            quest.Value < row->completed_value)
            open.push_back(tid);
    }
    return open;
}
