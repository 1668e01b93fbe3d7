/*
 * Derives the supply level from cleared dungeon stages and announces when it rises. GetSupplyLevel
 * works it out anew from the clears, while `_supplyLevel` holds the level last told, which
 * IsSuppliesLevelUP compares and moves forward.
 */
#include "state/GameInfoManager.h"
#include "screens/stage/popups/ProgressPopups.h"
#include "screens/store/supplies/UIPopupSupply.h"
#include "state/Shorthands.h"
#include "state/items/SupplyInfo.h"
#include "state/progress/DungeonInfo.h"
#include "tables/items/Supplies_Table.h"
#include "ui/UIManager.h"

using namespace shorthands;

int GameInfoManager::GetSupplyLevel() const {
    constexpr auto content = Consts::CONTENTS_TYPE_ID::manjang;
    if (!SupplyInfo.SupplyDatas.Contains(content)) return 0;
    int level = 0;
    // The last cleared row wins, so the table has to list the levels in rising order.
    for (const auto& row : Tables().Supplies_Table().DataArray())
        if (DungeonInfo.IsClear(content, row.supplies_lv_condition)) level = row.supplies_lv;
    return level;
}

bool GameInfoManager::IsOpendSupplies() const {
    const auto* first = Tables().Supplies_Table()[0];
    const auto& boxes = SupplyInfo.SupplyDatas;
    return first && !boxes.empty() && DungeonInfo.IsClear(boxes.begin()->first, first->supplies_lv_condition);
}

int GameInfoManager::GetNextRefreshValue() { return Define("qn_supplies_time").opt_01_int; }

void GameInfoManager::IsSuppliesLevelUP(const std::string& stageTid) {
    const auto& levels = Tables().Supplies_Table();
    const auto& reached = levels.GetData(stageTid);
    // Leaves out stages that give no level, the first level, and levels already told, so clearing
    // a stage again shows nothing.
    if (reached.tid.empty() || &reached == levels[0] || reached.supplies_lv <= _supplyLevel) return;
    _supplyLevel = reached.supplies_lv;
    UIManager::Instance()->Show<UIPopupSupplyLvUp>(
        {{UIOption::Bool, false},
         {UIOption::Int, levels.GetData(_supplyLevel - 1).supplies_lv},
         {UIOption::Int2, _supplyLevel}});
}

void GameInfoManager::UpdateSupplyUIEvent() {
    if (auto* popup = dynamic_cast<UIPopupSupply*>(ScreenInSight("UIPopupSupply"))) popup->SetSupplyItemsUI();
}
