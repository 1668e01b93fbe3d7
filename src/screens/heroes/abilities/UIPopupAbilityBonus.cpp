/*
 * Lists an ability's levels from the first one on, whatever the player has reached. Init hands the
 * member list to the cells, and Show fills it before activating them.
 */
#include "screens/heroes/abilities/UIPopupAbilityBonus.h"

#include "core/consts/Character.h"
#include "ui/lists/RecycleScroll.h"

void UIPopupAbilityBonus::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<AbilityBonusPopupCell>())
        cell->SetCellDatas(_dataList);
}

void UIPopupAbilityBonus::Show(const UIOptions& options) {
    const auto style = options.Get(UIOption::EnumType).Get(Consts::ATTRIBUTE::red);
    _dataList = AbilityBonusPopupCell::LevelsAfter(0, style);
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
}
