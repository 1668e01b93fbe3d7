/*
 * Shows either the stats gained or the points returned, in one window. The presence of the Int
 * option decides, even when its value is 0, and Data is then not read.
 */
#include "screens/heroes/abilities/UIAbilityResult.h"

#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "state/account/AbilityInfo.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIAbilityResult::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<AbilityBonusStatCell>())
        cell->SetCellDatas(_dataList);
}

void UIAbilityResult::Show(const UIOptions& options) {
    const Value* pointsBefore = options.Find(UIOption::Int);
    ExtensionMethod::ToTableText(*_titleTMP,
                                 pointsBefore ? "str_ui_ability_returned" : "str_ui_ability_result");
    _recycleScroll->SetActive(!pointsBefore);
    _returnedPointObject->SetActive(pointsBefore != nullptr);
    if (pointsBefore) {
        // With 3 free points before and 10 now it shows 7, so the player's state must be up to
        // date before this opens.
        _returnedPointTmp->SetText(ToText(Player().AbilityInfo.AbilityPoint - pointsBefore->Get<int>()));
        return;
    }
    const auto stats = options.Get(UIOption::Data).Get<AbilityBonusStatCell::Stats>();
    // Compared with themselves, no stats have grown, so no line is marked.
    _dataList = AbilityBonusStatCell::LinesOf(stats, stats);
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
}
