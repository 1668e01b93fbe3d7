#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <vector>

class ScrollView;
class UIStageBuff;
class UITeamSlot;
struct Stage_TableData;

// The monsters of a stage in a row, with the ways to the chart of attributes and to the stage's buffs.
class UIStageEnemyInfo final : public Component {
public:
    void Show(const Stage_TableData& stage);
    void CloseInfoPopup();
    void OnClickOpenTypeInfo();
    void OnClickShowStageBuff();

    FIELDS(UIStageEnemyInfo, _enemyScroll, _enemySlotObj, _stageBuffButton, _stageBuffInfoObj)
    OPERATIONS(UIStageEnemyInfo, OnClickOpenTypeInfo, OnClickShowStageBuff)

private:
    Ref<ScrollView> _enemyScroll;
    Ref<UITeamSlot> _enemySlotObj;
    Ref<Object> _stageBuffButton;
    Ref<UIStageBuff> _stageBuffInfoObj;
    std::vector<Ref<UITeamSlot>> _enemyCells;
    const Stage_TableData* _data = nullptr;
};
