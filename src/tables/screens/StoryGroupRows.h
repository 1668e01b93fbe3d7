#pragma once

#include "engine/base/Fields.h"

#include <string>

// A chapter of the story list.
struct Story_Group_TableData {
    std::string tid;
    std::string chapter_icon_id;
    int story_disable = 0;  // not 0: left out of the list
    std::string chapter_maingroup_tid;
    int theme_id = 0;  // chapter number
    std::string chapter_str;
    std::string str_chapter;
    std::string str_chapter_title_name;
    std::string str_chapter_summarize;
    std::string open_value_tid;  // lock that must be open; empty: always open

    FIELDS(Story_Group_TableData, tid, chapter_icon_id, story_disable, chapter_maingroup_tid, theme_id,
           chapter_str, str_chapter, str_chapter_title_name, str_chapter_summarize, open_value_tid)
};
