#pragma once

#include "screens/heroes/abilities/AbilityCells.h"
#include "ui/UIBase.h"

class RecycleScroll;

// What the player's points have just given, or how many have come back.
//
// Options: Data (`AbilityBonusStatCell::Stats`) or Int (the free points before a reset).
class UIAbilityResult final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;

    FIELDS(UIAbilityResult, _titleTMP, _recycleScroll, _returnedPointObject, _returnedPointTmp)

private:
    Ref<ExTMPUI> _titleTMP;
    Ref<RecycleScroll> _recycleScroll;
    Ref<Object> _returnedPointObject;
    Ref<ExTMPUI> _returnedPointTmp;
    SharedList<AbilityBonusStatCellData> _dataList;
};
