#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A quest.
struct Quest_TableData {
    std::string tid;
    int quest_enable = 0;  // 0: shown
    std::string str_quest;
    std::string str_desc_quest;
    std::vector<std::string> next_quest;
    int first_display = 0;
    std::string quest_event_group_id;  // empty: no event
    Consts::QUEST_TYPE quest_type{};
    std::string group_id;              // the steps of one achievement
    int quest_type_value = 0;          // number of the step
    std::string quest_condition_type;  // name of a QUEST_CONDITION_TYPE value
    std::string quest_condition_value;
    std::string completed_type;  // "normal" or "accrue"
    int completed_value = 0;
    std::string quest_reward;  // reward group
    int quest_account_exp = 0;
    int quest_exp = 0;
    std::string end_sequence;

    FIELDS(Quest_TableData, tid, quest_enable, str_quest, str_desc_quest, next_quest, first_display,
           quest_event_group_id, quest_type, group_id, quest_type_value, quest_condition_type,
           quest_condition_value, completed_type, completed_value, quest_reward, quest_account_exp, quest_exp,
           end_sequence)
};

// One step of the guided chain on the lobby's panel. It follows a quest.
struct Navi_Quest_TableData {
    std::string tid;
    int quest_check_type = 0;  // 0: counts for itself; otherwise the quest's own progress counts
    std::string str_desc_navi_quest;
    std::string next_tid;  // empty: the last step
    std::string connect_quest_id;
    std::string quest_reward;
    std::string quest_navi_move_type;  // "stage", "content", "hero", "inven" or "talk"

    FIELDS(Navi_Quest_TableData, tid, quest_check_type, str_desc_navi_quest, next_tid, connect_quest_id,
           quest_reward, quest_navi_move_type)
};
