#pragma once

#include "screens/heroes/abilities/AbilityCells.h"
#include "ui/UIBase.h"

class RecycleScroll;

// All levels of one attribute's ability.
//
// Options: EnumType (`ATTRIBUTE`).
class UIPopupAbilityBonus final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;

    FIELDS(UIPopupAbilityBonus, _recycleScroll)

private:
    Ref<RecycleScroll> _recycleScroll;
    SharedList<AbilityBonusPopupCellData> _dataList;
};
