#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"

// The stage of the story that was played last on this device; the chapter screen opens on it.
struct SavedStoryStageData {
    int ChapterNo = -1;
    int StageNo = -1;
    Consts::LEVEL_DIFFICULTY Level = Consts::LEVEL_DIFFICULTY::normal;
    FIELDS(SavedStoryStageData, ChapterNo, StageNo, Level)
};
