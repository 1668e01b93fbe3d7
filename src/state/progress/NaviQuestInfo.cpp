/*
 * Holds the current guide step and its count, and matches the step to a quest group through the
 * navigation and quest tables.
 */
#include "state/progress/NaviQuestInfo.h"

#include "state/Shorthands.h"
#include "tables/PlainTables.h"
#include "tables/content/Quest_Table.h"

using namespace shorthands;

void NaviQuestInfo::UpdateNaviInfo(JToken members) {
    ReadSection("naviquest.M", members, [&] {
        const ServerMap step(members);
        step.Read("T", Tid);
        step.Read("C", Count);
    });
}

std::string NaviQuestInfo::GetCheckTid(std::string_view questGroupId) const {
    const TableManager& tables = Tables();
    const auto* step = tables.Navi_Quest_Table().TryGetData(Tid);
    const auto* quest = step ? tables.Quest_Table().TryGetData(step->connect_quest_id) : nullptr;
    // A quest is found only through a step, so testing it first also guards the use of the step.
    return quest && step->quest_check_type == 0 && quest->group_id == questGroupId ? Tid : "";
}
