#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/StageRows.h"

// Every stage that can be played: main chapters, side stages, dungeons, ranked bosses, PvP and stories.
//
// Stages stand in chapters (`theme_id`), and a chapter has stages of several contents and difficulties.
// Queries with a level type tell story stages from all others: `story` gives the former, any other type the
// latter. Main stories and plain stories are in no chapter; they are found by their content.
class Stage_Table : public BaseTable<Stage_TableData> {
public:
    using CONTENTS_TYPE_ID = Consts::CONTENTS_TYPE_ID;
    using LEVEL_DIFFICULTY = Consts::LEVEL_DIFFICULTY;
    using LEVEL_TYPE = Consts::LEVEL_TYPE;
    using Stages = RowList<Stage_TableData>;

    // All stages by difficulty, then in the order of play.
    const Stages& SortedDataList() const { return _sorted; }
    // The same order as a comparison: below, at or above 0.
    static int Compare(const Stage_TableData& a, const Stage_TableData& b);

    const Stages& GetDatas(CONTENTS_TYPE_ID type) const { return GroupOf(_contents, type); }
    const Stages& GetDatas(int chapter) const { return GroupOf(_chapters, chapter); }
    Stages GetDatas(int chapter, LEVEL_DIFFICULTY level) const;
    Stages GetDatas(std::string_view chapter, LEVEL_DIFFICULTY level, LEVEL_TYPE levelType) const;
    // Without story stages.
    Stages GetDatas(int chapter, CONTENTS_TYPE_ID type) const;
    Stages GetDatas(int chapter, CONTENTS_TYPE_ID type, LEVEL_DIFFICULTY level) const;
    // In the order of `stage_id`.
    Stages GetMainStageListByLevel(int chapter, CONTENTS_TYPE_ID type, LEVEL_DIFFICULTY level) const;
    Stages GetSubStages(int chapter, int stageId, CONTENTS_TYPE_ID type, LEVEL_DIFFICULTY level) const;

    const Stage_TableData* GetData(int chapter, int stageId) const;
    const Stage_TableData* GetData(int chapter, int stageId, LEVEL_DIFFICULTY level) const;
    const Stage_TableData* GetData(int chapter, int stageId, LEVEL_DIFFICULTY level,
                                   LEVEL_TYPE levelType) const;
    const Stage_TableData* GetData(int chapter, int stageId, CONTENTS_TYPE_ID type,
                                   LEVEL_DIFFICULTY level) const;
    const Stage_TableData* GetData(CONTENTS_TYPE_ID type, int index) const {
        return ItemAt(GetDatas(type), index);
    }
    // The stage before, and the last one of a chapter.
    const Stage_TableData* GetPrevStageData(int chapter, int stageId, CONTENTS_TYPE_ID type,
                                            LEVEL_DIFFICULTY level) const;
    const Stage_TableData* GetPrevStageData(int chapter, int stageId, CONTENTS_TYPE_ID type,
                                            LEVEL_DIFFICULTY level, LEVEL_TYPE levelType) const;
    const Stage_TableData* GetLastStageData(int chapter, LEVEL_DIFFICULTY level, CONTENTS_TYPE_ID type) const;
    const Stage_TableData* GetLastStageData(int chapter, LEVEL_DIFFICULTY level, LEVEL_TYPE levelType,
                                            CONTENTS_TYPE_ID type) const;
    const Stage_TableData* GetDataBySceneName(std::string_view sceneName) const;

    std::string GetTid(std::string_view sceneName) const;
    std::string GetMainStageName(int chapter, LEVEL_DIFFICULTY level, int stageId) const;
    // The main stage after this one. The last one gives itself, and so do stages of other contents; a story
    // stage gives none.
    std::string GetNextStageId(const Stage_TableData& stage) const;
    // The place of a main stage among those of its chapter and difficulty, from 1; story stages count by
    // themselves.
    int GetStageNumber(int chapter, LEVEL_DIFFICULTY level, LEVEL_TYPE levelType,
                       std::string_view stageTid) const;
    std::vector<std::string> GetStages(int chapter) const;
    std::vector<std::string> GetStages(CONTENTS_TYPE_ID type) const;

    // The chapters of a content that are switched on.
    std::vector<int> GetThemeIds(CONTENTS_TYPE_ID type) const;
    std::vector<int> GetMainChapterList(CONTENTS_TYPE_ID type) const { return GetThemeIds(type); }
    std::vector<LEVEL_DIFFICULTY> GetStageLevelDifficulties(int chapter) const;
    // The names of the resource dungeons and the challenge, as far as there are stages of them.
    std::vector<std::string> GetContentIdList() const;
    std::string GetStageNeedCostType(CONTENTS_TYPE_ID type) const;

    // The chapters of the main or the event stories, and the stories of one chapter.
    std::vector<int> GetStoryDatas(CONTENTS_TYPE_ID storyType) const;
    Stages GetStoryDatas(CONTENTS_TYPE_ID storyType, int chapter) const;
    // The story stages of a content by chapter; chapters without any are there too.
    OrderedMap<int, Stages> GetStoryList(CONTENTS_TYPE_ID type) const;

    // The boss, if there is one, and the monsters of a stage.
    std::vector<std::string> GetEnemyTidList(std::string_view tid) const;
    static bool IsBoss(const Stage_TableData& stage, std::string_view characterId);

protected:
    void UpdateData() override;

private:
    Stages _sorted;
    RowGroups<Stage_TableData, int> _chapters;
    RowGroups<Stage_TableData, CONTENTS_TYPE_ID> _contents;
};
