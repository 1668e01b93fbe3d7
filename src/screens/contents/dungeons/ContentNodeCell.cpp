/*
 * Shows one record of a level chain and marks it while its index is the selected one. The owner
 * hands over the records and callbacks, then sends in each new selection, which the cell keeps for
 * the next time it is filled.
 */
#include "screens/contents/dungeons/ContentNodeCell.h"

#include "state/Shorthands.h"
#include "state/progress/DungeonInfo.h"
#include "tables/battle/Stage_Table.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"

using namespace shorthands;

void ContentNodeCell::SetCellDatas(SharedList<ContentNodeCellData>& records,
                                   std::function<void(int)> onOpenInfo, std::function<void()> onCloseInfo) {
    RecordCell::SetCellDatas(records);
    _onOpenInfo = std::move(onOpenInfo);
    _onCloseInfo = std::move(onCloseInfo);
    // Takes the member, since the move above leaves the parameter in an unspecified state.
    _uiContentLock->AddClickAction(_onCloseInfo);
}

void ContentNodeCell::SetIsSelected(int selectedIndex) {
    _selectedIndex = selectedIndex;
    _onObj->SetActive(DataIndex() == selectedIndex);
}

void ContentNodeCell::ShowRecord(ContentNodeCellData& level) {
    const Stage_TableData& stage = *level.StageData;
    for (const auto& label : {_title, _onTitle}) label->SetText(ToText(stage.stage_id, "D2"));
    _nextLineObj->SetActive(!level.IsLast);
    _uiContentLock->TID = stage.lock_tid;
    _uiContentLock->ContentStateUpdate();
    _completeObj->SetActive(Player().DungeonInfo.IsClear(stage.contents_type_id, stage.tid));
    // The index may have changed with the record: with 4 selected, a cell going from record 4 to 9
    // loses its mark.
    SetIsSelected(_selectedIndex);
}
