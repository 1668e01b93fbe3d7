/*
 * Lists the enemies of a stage in a row of slots and lets the player look up its buffs and the
 * types. Show has to run first, since it stores the stage whose buffs the button opens later.
 */
#include "screens/stage/info/UIStageEnemyInfo.h"

#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/dialogs/PlaceholderScreens.h"
#include "ui/helpers/Copies.h"
#include "ui/panels/UIStageBuff.h"

using namespace shorthands;

void UIStageEnemyInfo::Show(const Stage_TableData& stage) {
    constexpr std::size_t inSight = 4;
    _data = &stage;
    // Closes the buff window left open for an earlier stage, whose buffs it would still show.
    CloseInfoPopup();
    _stageBuffButton->SetActive(!stage.stage_buff.empty());

    const auto enemies = Tables().Stage_Table().GetEnemyTidList(stage.tid);
    // Four enemies fit: the row stays clamped with no padding. A fifth makes it elastic and adds
    // 30 on the right.
    const bool scrolls = enemies.size() > inSight;
    _enemyScroll->movement = scrolls ? ScrollMovement::Elastic : ScrollMovement::Clamped;
    if (auto* row = _enemyScroll->content->Get<LayoutGroup>()) row->padding.right = scrolls ? 30 : 0;

    ShowCopies(_enemyCells, *_enemySlotObj, enemies.size());
    for (std::size_t i = 0; i < enemies.size(); ++i) {
        _enemyCells[i]->SetupMonster(enemies[i], stage.stage_attribute,
                                     Stage_Table::IsBoss(stage, enemies[i]));
        _enemyCells[i]->SetLevelTMP(false);
    }
}

void UIStageEnemyInfo::CloseInfoPopup() { _stageBuffInfoObj->SetActive(false); }

void UIStageEnemyInfo::OnClickOpenTypeInfo() { UIManager::Instance()->Show<UITypeInfoPopup>(); }

void UIStageEnemyInfo::OnClickShowStageBuff() {
    // A second click on the button closes the window again.
    if (_stageBuffInfoObj->ActiveSelf()) return CloseInfoPopup();
    _stageBuffInfoObj->SetActive(true);
    _stageBuffInfoObj->SetStageBuff(_data->stage_buff, false);
}
