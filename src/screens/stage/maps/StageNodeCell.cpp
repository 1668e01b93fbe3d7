/*
 * Draws one stage as a node on the chapter's map and passes its clicks on to the map screen.
 * ShowRecord fills the widgets from the record, then FollowPath places the node and turns its line
 * towards the next one. Clicks look up the visible UIStage, and do nothing there if it isn't in
 * sight.
 */
#include "screens/stage/maps/StageNodeCell.h"

#include "engine/object/Transform.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/info/UIConditionItem.h"
#include "screens/stage/maps/UIStage.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIManager.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"

#include <cmath>

using namespace shorthands;

void StageNodeCell::ShowRecord(StageNodeCellData& node) {
    const Stage_TableData& stage = *node.StageData;
    _uiContentLock->TID = stage.lock_tid;
    _uiContentLock->ContentStateUpdate();
    _stageNoTMP->SetText(ToText(stage.stage_id, "D2"));
    _bossObj->SetActive(stage.level_type == Consts::LEVEL_TYPE::boss);
    _selected->SetActive(node.IsSelected);
    _nextLine->SetActive(!node.IsLastStage);
    ShowMissions(_stars, stage, StageRules::StarsOf(stage));
    FollowPath();
}

// Even nodes stand low and odd ones high, so the next node is always at -height, one cell width
// further on. With a wave of 50 and a width of 200, node 0 stands at -50 and its line rises by 100
// over 200, about 27 degrees.
void StageNodeCell::FollowPath() {
    const float height = DataIndex() % 2 == 0 ? -_wave : _wave;
    _node->SetAnchoredPosition({0, height});
    _nextLine->GetTransform().SetLocalRotation(
        glm::angleAxis(std::atan2(-2 * height, Rect().Width()), glm::vec3(0, 0, 1)));
}

void StageNodeCell::OnClickStageNode() {
    auto* map = UIManager::Instance()->GetUIInSight<UIStage>();
    if (map && Record()) map->OpenStageInfo(*Record()->StageData);
}

void StageNodeCell::OnClickLock() {
    if (auto* map = UIManager::Instance()->GetUIInSight<UIStage>()) map->OnClickCloseInfo();
    if (Record()) Toast(Player().StageLockMessage(Record()->StageData->lock_tid));
}
