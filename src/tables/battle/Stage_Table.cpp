/*
 * Finds stages by chapter, content, difficulty and kind. UpdateData groups pointers to the rows by
 * content and by chapter, and sorts one list of all stages. The GetDatas overloads narrow a
 * chapter's list one condition at a time, and most single lookups take the first or last stage of
 * such a list, so the order of the rows decides between several matches. The lists hold pointers
 * into the table, so the rows must stay where they are once these are built.
 */
#include "tables/battle/Stage_Table.h"

#include "engine/base/Sort.h"

namespace {

using Consts::CONTENTS_TYPE_ID;
using Consts::LEVEL_DIFFICULTY;
using Consts::LEVEL_TYPE;

// Story stages for the level type `story`, all others for any other type.
bool IsOfKind(const Stage_TableData& row, LEVEL_TYPE levelType) {
    return (row.level_type == LEVEL_TYPE::story) == (levelType == LEVEL_TYPE::story);
}
bool IsStory(const Stage_TableData& row) { return row.level_type == LEVEL_TYPE::story; }

// Null when nothing matched, which callers pass on or turn into an empty row with OrEmpty.
const Stage_TableData* FirstOf(const RowList<Stage_TableData>& rows) { return ItemAt(rows, 0); }
const Stage_TableData* LastOf(const RowList<Stage_TableData>& rows) {
    return rows.empty() ? nullptr : rows.back();
}

}  // namespace

void Stage_Table::UpdateData() {
    // An empty name, or one that is no ATTRIBUTE value, becomes `none`.
    for (auto& row : Rows())
        row.StageAttribute = Parse<Consts::ATTRIBUTE>(row.stage_attribute).value_or(Consts::ATTRIBUTE::none);

    _contents = GroupBy(DataArray(), &Stage_TableData::contents_type_id);
    // Only `story` and `story_main` rows are kept out of the chapter lists; `story_event` rows go
    // in under their theme_id.
    for (const auto& row : DataArray())
        if (row.contents_type_id != CONTENTS_TYPE_ID::story &&
            row.contents_type_id != CONTENTS_TYPE_ID::story_main)
            _chapters[row.theme_id].push_back(&row);

    for (const auto& row : DataArray()) _sorted.push_back(&row);
    // Stages that compare equal keep their row order.
    StableSortBy(_sorted, [](const auto* a, const auto* b) { return Compare(*a, *b); });
}

// Difficulty weighs most, so chapter 9 at a lower difficulty comes before chapter 1 at a higher
// one. The team power only decides between stages that share all their numbers.
int Stage_Table::Compare(const Stage_TableData& a, const Stage_TableData& b) {
    const auto order = [](const Stage_TableData& row) {
        return std::tuple(ToInt(row.level_difficulty), row.theme_id, row.stage_id, row.extra_id,
                          row.need_team_power);
    };
    return order(a) < order(b) ? -1 : order(b) < order(a) ? 1 : 0;
}

Stage_Table::Stages Stage_Table::GetDatas(int chapter, LEVEL_DIFFICULTY level) const {
    return Where(GetDatas(chapter), [&](const auto& row) { return row.level_difficulty == level; });
}

Stage_Table::Stages Stage_Table::GetDatas(std::string_view chapter, LEVEL_DIFFICULTY level,
                                          LEVEL_TYPE levelType) const {
    // The chapter comes as text here; text that isn't a number gives an empty list.
    const auto number = Parse<int>(chapter);
    if (!number) return {};
    return Where(GetDatas(*number, level), [&](const auto& row) { return IsOfKind(row, levelType); });
}

// Leaves out stages of the level type `story` even when their content matches. The overload with a
// difficulty builds on this one and leaves them out too.
Stage_Table::Stages Stage_Table::GetDatas(int chapter, CONTENTS_TYPE_ID type) const {
    return Where(GetDatas(chapter),
                 [&](const auto& row) { return row.contents_type_id == type && !IsStory(row); });
}

Stage_Table::Stages Stage_Table::GetDatas(int chapter, CONTENTS_TYPE_ID type, LEVEL_DIFFICULTY level) const {
    return Where(GetDatas(chapter, type), [&](const auto& row) { return row.level_difficulty == level; });
}

// Unlike GetDatas with the same arguments, this keeps the story stages.
Stage_Table::Stages Stage_Table::GetMainStageListByLevel(int chapter, CONTENTS_TYPE_ID type,
                                                         LEVEL_DIFFICULTY level) const {
    auto stages =
        Where(GetDatas(chapter, level), [&](const auto& row) { return row.contents_type_id == type; });
    // Stages with the same stage_id differ in other columns such as extra_id; the stable sort
    // leaves them in row order.
    StableSort(stages, [](const auto* a, const auto* b) { return a->stage_id < b->stage_id; });
    return stages;
}

Stage_Table::Stages Stage_Table::GetSubStages(int chapter, int stageId, CONTENTS_TYPE_ID type,
                                              LEVEL_DIFFICULTY level) const {
    return Where(GetDatas(chapter, type, level), [&](const auto& row) { return row.stage_id == stageId; });
}

// With no difficulty given, the first row with this number wins, whatever its difficulty.
const Stage_TableData* Stage_Table::GetData(int chapter, int stageId) const {
    return FirstOf(Where(GetDatas(chapter), [&](const auto& row) { return row.stage_id == stageId; }));
}

const Stage_TableData* Stage_Table::GetData(int chapter, int stageId, LEVEL_DIFFICULTY level) const {
    return FirstOf(Where(GetDatas(chapter, level), [&](const auto& row) { return row.stage_id == stageId; }));
}

const Stage_TableData* Stage_Table::GetData(int chapter, int stageId, LEVEL_DIFFICULTY level,
                                            LEVEL_TYPE levelType) const {
    return FirstOf(Where(GetDatas(chapter, level), [&](const auto& row) {
        return row.stage_id == stageId && IsOfKind(row, levelType);
    }));
}

// Story stages count here, since the content is tested directly and not through GetDatas by type.
const Stage_TableData* Stage_Table::GetData(int chapter, int stageId, CONTENTS_TYPE_ID type,
                                            LEVEL_DIFFICULTY level) const {
    return FirstOf(Where(GetDatas(chapter, level), [&](const auto& row) {
        return row.stage_id == stageId && row.contents_type_id == type;
    }));
}

// Stays within the chapter: for stage 1 it looks for stage 0, and returns null when there is no
// such row, even if an earlier chapter exists.
const Stage_TableData* Stage_Table::GetPrevStageData(int chapter, int stageId, CONTENTS_TYPE_ID type,
                                                     LEVEL_DIFFICULTY level) const {
    return GetData(chapter, stageId - 1, type, level);
}

// The stage before must also be of the asked kind; a stage of the other kind with that number is
// passed over.
const Stage_TableData* Stage_Table::GetPrevStageData(int chapter, int stageId, CONTENTS_TYPE_ID type,
                                                     LEVEL_DIFFICULTY level, LEVEL_TYPE levelType) const {
    return FirstOf(Where(GetDatas(chapter, level), [&](const auto& row) {
        return row.stage_id == stageId - 1 && row.contents_type_id == type && IsOfKind(row, levelType);
    }));
}

// The last in row order, not the one with the highest stage_id. Story stages are out, as GetDatas
// by type drops them; the overload with a level type can ask for them.
const Stage_TableData* Stage_Table::GetLastStageData(int chapter, LEVEL_DIFFICULTY level,
                                                     CONTENTS_TYPE_ID type) const {
    return LastOf(GetDatas(chapter, type, level));
}

const Stage_TableData* Stage_Table::GetLastStageData(int chapter, LEVEL_DIFFICULTY level,
                                                     LEVEL_TYPE levelType, CONTENTS_TYPE_ID type) const {
    return LastOf(Where(GetDatas(chapter, level), [&](const auto& row) {
        return row.contents_type_id == type && IsOfKind(row, levelType);
    }));
}

const Stage_TableData* Stage_Table::GetDataBySceneName(std::string_view sceneName) const {
    // An empty name would otherwise match the first stage that has no scene.
    return sceneName.empty() ? nullptr : FirstWith(&Stage_TableData::stage_scene, sceneName);
}

std::string Stage_Table::GetTid(std::string_view sceneName) const {
    return OrEmpty(GetDataBySceneName(sceneName)).tid;
}

// Returns the key of the stage, or an empty string when there is none. Of several stages with this
// number, the first row counts, and story stages are skipped.
std::string Stage_Table::GetMainStageName(int chapter, LEVEL_DIFFICULTY level, int stageId) const {
    return OrEmpty(FirstOf(GetSubStages(chapter, stageId, CONTENTS_TYPE_ID::stage_main, level))).tid;
}

// The last stage returns its own key, so a caller can tell the end by comparing. So does any stage
// whose chapter has no main stages at this difficulty. A stage that isn't among the non-story main
// stages, while the chapter has main ones, gets an empty string.
std::string Stage_Table::GetNextStageId(const Stage_TableData& stage) const {
    const auto all = Where(GetDatas(stage.theme_id, stage.level_difficulty), [](const auto& row) {
        return row.contents_type_id == CONTENTS_TYPE_ID::stage_main;
    });
    if (all.empty()) return stage.tid;
    const auto stages = Where(all, [](const auto& row) { return !IsStory(row); });
    // With three stages, index 0 leads to 1, and index 2 is held at 2 by the minimum.
    for (std::size_t i = 0; i < stages.size(); ++i)
        if (stages[i]->tid == stage.tid) return stages[std::min(i + 1, stages.size() - 1)]->tid;
    return {};
}

// Counts from 1 in row order, over main stages of this difficulty and kind only: after a story
// stage and one battle stage, the next battle stage is number 2. 0 means that the stage wasn't
// found.
int Stage_Table::GetStageNumber(int chapter, LEVEL_DIFFICULTY level, LEVEL_TYPE levelType,
                                std::string_view stageTid) const {
    int number = 0;
    for (const auto* row : GetDatas(chapter)) {
        if (row->contents_type_id != CONTENTS_TYPE_ID::stage_main || row->level_difficulty != level) continue;
        if (!IsOfKind(*row, levelType)) continue;
        ++number;
        if (row->tid == stageTid) return number;
    }
    return 0;
}

// Filters the whole table by theme_id alone, so stages of the story contents are included.
std::vector<std::string> Stage_Table::GetStages(int chapter) const {
    return ColumnOf(Where([&](const auto& row) { return row.theme_id == chapter; }), &Stage_TableData::tid);
}

std::vector<std::string> Stage_Table::GetStages(CONTENTS_TYPE_ID type) const {
    return ColumnOf(GetDatas(type), &Stage_TableData::tid);
}

std::vector<int> Stage_Table::GetThemeIds(CONTENTS_TYPE_ID type) const {
    std::vector<int> chapters;
    // One row that isn't disabled is enough to list its chapter.
    for (const auto* row : GetDatas(type))
        if (row->stage_disable == 0) AddOnce(chapters, row->theme_id);
    return chapters;
}

std::vector<LEVEL_DIFFICULTY> Stage_Table::GetStageLevelDifficulties(int chapter) const {
    std::vector<LEVEL_DIFFICULTY> levels;
    for (const auto* row : GetDatas(chapter)) AddOnce(levels, row->level_difficulty);
    return levels;
}

std::vector<std::string> Stage_Table::GetContentIdList() const {
    std::vector<std::string> names;
    // Goes over the contents that have rows, so a listed type without any stage gives no name.
    for (const auto& [type, rows] : _contents) switch (type) {
            case CONTENTS_TYPE_ID::manjang:
            case CONTENTS_TYPE_ID::elemental:
            case CONTENTS_TYPE_ID::gold:
            case CONTENTS_TYPE_ID::challenge: names.push_back(NameOf(type)); break;
            default: break;
        }
    return names;
}

// The first row speaks for the whole content, so its stages need to share one cost item.
std::string Stage_Table::GetStageNeedCostType(CONTENTS_TYPE_ID type) const {
    return OrEmpty(FirstOf(GetDatas(type))).need_cost_type;
}

// Any type but these two gives an empty list, `story` included.
std::vector<int> Stage_Table::GetStoryDatas(CONTENTS_TYPE_ID storyType) const {
    std::vector<int> chapters;
    if (storyType == CONTENTS_TYPE_ID::story_main || storyType == CONTENTS_TYPE_ID::story_event)
        for (const auto* row : GetDatas(storyType)) AddOnce(chapters, row->theme_id);
    return chapters;
}

Stage_Table::Stages Stage_Table::GetStoryDatas(CONTENTS_TYPE_ID storyType, int chapter) const {
    if (storyType != CONTENTS_TYPE_ID::story_main && storyType != CONTENTS_TYPE_ID::story_event) return {};
    return Where(GetDatas(storyType), [&](const auto& row) { return row.theme_id == chapter; });
}

OrderedMap<int, Stage_Table::Stages> Stage_Table::GetStoryList(CONTENTS_TYPE_ID type) const {
    OrderedMap<int, Stages> chapters;
    for (const auto* row : GetDatas(type)) {
        // The entry is made before the kind is tested, so a chapter without story stages still
        // appears, with an empty list.
        Stages& stories = chapters[row->theme_id];
        if (IsStory(*row)) stories.push_back(row);
    }
    return chapters;
}

std::vector<std::string> Stage_Table::GetEnemyTidList(std::string_view tid) const {
    const auto& stage = OrEmpty(TryGetData(tid));
    std::vector<std::string> enemies = {stage.boss_info};
    // Puts the boss first and only once: boss "b" with monsters "a", "b", "c" gives "b", "a", "c".
    // Other monsters that repeat stay repeated.
    std::ranges::remove_copy(stage.enemy_all_info, std::back_inserter(enemies), stage.boss_info);
    // Drops the entry of a stage without a boss, and leaves nothing for an unknown key.
    std::erase(enemies, "");
    return enemies;
}

bool Stage_Table::IsBoss(const Stage_TableData& stage, std::string_view characterId) {
    // Without the first test, an empty id would be the boss of every stage that has none.
    return !stage.boss_info.empty() && stage.boss_info == characterId;
}
