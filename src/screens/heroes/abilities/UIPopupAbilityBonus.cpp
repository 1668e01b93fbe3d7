#include "screens/heroes/abilities/UIPopupAbilityBonus.h"

#include "core/consts/Character.h"
#include "state/Shorthands.h"
#include "tables/content/User_Ability_Table.h"
#include "ui/lists/RecycleScroll.h"

using namespace shorthands;

void UIPopupAbilityBonus::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<AbilityBonusPopupCell>())
        cell->SetCellDatas(_dataList);
}

void UIPopupAbilityBonus::Show(const UIOptions& options) {
    _dataList.clear();
    const auto style = options.Get(UIOption::EnumType).Get(Consts::ATTRIBUTE::red);
    for (std::string& tid : Tables().User_Ability_Table().GetTidsByStyle(style))
        _dataList.push_back(
            std::make_shared<AbilityBonusPopupCellData>(AbilityBonusPopupCellData{std::move(tid)}));
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
}
