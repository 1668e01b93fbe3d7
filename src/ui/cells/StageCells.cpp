/*
 * Fills the cells that list sweep runs, teams, dungeon floors, monsters and rewards around a
 * stage. The record cells get their data through ShowRecord and write it into the widgets of their
 * layout, looking up a table row first where the record holds just an id. RoadDungeonCell also
 * reads the player's progress and passes a click on to the dungeon screen.
 */
#include "ui/cells/StageCells.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Image.h"
#include "screens/contents/dungeons/UIDungeon.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/helpers/RewardHelpers.h"
#include "state/progress/DungeonInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Supplies_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/CellHelpers.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardRow.h"
#include "ui/cells/UITeamSlot.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

void SweepRewardCell::ShowRecord(SweepRewardCellData& run) {
    _rewards->Show(run.RewardCellDatas);
    // DataIndex counts from 0, so the first run reads as 1.
    _countTMP->SetText(ToText(DataIndex() + 1) + ExtensionMethod::ToTableText("str_ui_value_count_001"));
}

void TeamCell::ShowRecord(TeamCellData& team) {
    ShowTeam(_slots, team.Tids, team.Levels, team.IsOwn);
    ExtensionMethod::ToTableArgs(*_teamTMP, {DataIndex() + 1});
    // With three teams this is on at index 2 alone.
    _lastObj->SetActive(DataIndex() == RecordCount() - 1);
}

void RoadDungeonCell::ShowRecord(RoadDungeonCellData& floor) {
    const TableManager& tables = Tables();
    const Stage_TableData& stage = *floor.StageData;
    const bool isCleared = Player().DungeonInfo.IsClear(stage.contents_type_id, stage.tid);
    // Only the first entry of the first-clear reward is shown.
    auto rewards = Utils::ToItemCellDatas(ItemAt(stage.first_reward_clear, 0));
    Utils::ReplaceOwned(rewards);
    // Reads the cell's own record, not `floor`, so that it can also run alone when the choice
    // changes.
    SetIsSelected();
    if (const auto reward = ItemAt(rewards, 0))
        _itemCell->ShowReward(reward->Tid, reward->ItemType, reward->RewardAmount);
    _itemCell->IsUseItemPopup = false;
    // A floor without a reward skips ShowReward above, so the item cell must be hidden here or it
    // would keep its former content.
    _itemCell->SetActive(!rewards.empty() && !isCleared);
    _clearObj->SetActive(isCleared);
    _currentObj->SetActive(!isCleared);
    _nextObj->SetActive(!isCleared);
    _supplyLvUpOb->SetActive(!isCleared && tables.Supplies_Table().IsLvUpStage(stage.tid));
    // Both labels get the same number; SetIsSelected decides whether the second one is seen.
    for (const auto& label : {_stagenoTMP, _currneStageNoTMP}) label->SetText(ToText(stage.stage_id, "D3"));
}

void RoadDungeonCell::SetIsSelected() {
    const auto floor = Record();
    if (!floor) return;
    const Stage_TableData& stage = *floor->StageData;
    SetSelected(floor->IsSelected);
    _currneStageNoTMP->SetActive(Player().GetEnableEnterdDungeon(stage.contents_type_id, stage.tid));
}

void RoadDungeonCell::OnClickRoadCell() {
    auto* dungeon = UIManager::Instance()->GetUIInSight<UIDungeon>();
    // Does nothing unless the dungeon screen is in sight and the cell has a record.
    if (dungeon && Record()) dungeon->OnClickRoadCell(DataIndex(), *Record()->StageData);
}

void StageMonsterCell::ShowRecord(StageMonsterCellData& data) {
    const auto* monster = Tables().Character_Monster_Table().TryGetData(data._monsterId);
    if (!monster) return;
    SetActive(true);
    SetShown(_bossIconObj, DataIndex() == 0);
    _levelTMP->SetText(ToText(monster->level));
    ExtensionMethod::SetSprite(*_potraitImage, monster->char_icon);
    ShowFirst(_gradeArr, monster->grade);
    SetTalismanFrame(monster->grade);
}

void StageMonsterCell::SetTalismanFrame(int grade) {
    static constexpr const char* frames[] = {"#DEDEDE", "#5BFF70", "#2FFFD6", "#AA6DFF", "#FFE54A"};
    // Grades count from 1 and the array from 0: grade 5 takes frames[4], while 0 or 6 falls back
    // to the first colour.
    const bool isKnown = grade >= 1 && grade <= std::ssize(frames);
    ExtensionMethod::SetColor(*_constellationFrameImage, frames[isKnown ? grade - 1 : 0]);
    // Gets the grade as it came, without the fallback above.
    FrameColours::OfGrade(grade).Paint(*_lineImage, *_frameGradient);
}

void StageRewardCell::ShowRecord(StageRewardCellData& data) {
    const auto* item = Tables().Item_Table().TryGetData(data.Tid);
    if (!item) return;
    const bool isEquipment = ExtensionMethod::IsEquip(item->item_type);
    ExtensionMethod::SetSprite(*_itemImage, item->icon_id);
    SetShown(_attributeDecoImages, isEquipment);
    // Only equipment passes its grade on; other items count as 0.
    ShowFirst(_gradeArr, isEquipment ? item->item_grade : 0);
}

void WorldAreaCell::OnClickDimmed() { UIManager::Instance()->ShowToastMessage("str_ui_worldmap_error_001"); }
