/*
 * Answers two small questions from the tables, looking the row up afresh on each call and keeping
 * nothing. A missing constant is therefore logged each time it is asked for.
 */
#include "combat/battle/BattleTables.h"

#include "engine/base/Log.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/battle/StageRows.h"
#include "tables/screens/Define_Table.h"

float DefineFloat(std::string_view key) {
    const auto* row = TableManager::Instance()->Define_Table().TryGetData(key);
    if (!row) Log::Error("The constant \"{}\" is missing", key);
    return row ? row->opt_01_float : 0;
}

Consts::CONTENTS_TYPE_ID EnteredContentType() {
    const Stage_TableData* stage = GameInfoManager::Instance()->GetCurrentStageData();
    return stage ? stage->contents_type_id : Consts::CONTENTS_TYPE_ID::none;
}
