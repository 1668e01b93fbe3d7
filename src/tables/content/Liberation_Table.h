#pragma once

#include "tables/BaseTable.h"
#include "tables/content/ContentRows.h"

// The areas that the player liberates, one for each chapter.
class Liberation_Table : public BaseTable<Liberation_TableData> {
public:
    // The area of a chapter; an empty row when there is none.
    const Liberation_TableData& GetData(int chapterId) const {
        return OrEmpty(LastWith(&Liberation_TableData::content_chapter_id, chapterId));
    }
};
