/*
 * Runs the panel in which levels are added to one attribute's ability. Show sets the attribute,
 * UpdateData works out how far the free points reach and sets up the counter anew, and the
 * counter's callback, OnLevelChanged, fills in cost and stats for the chosen count.
 * OnClickUsePoint sends the purchase; after the answer the panel doesn't redraw itself but calls
 * OnAbilityLevelUpdated, whose owner has to call Show.
 */
#include "screens/heroes/abilities/AbilityBonusInfo.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/heroes/abilities/UIAbilityResult.h"
#include "state/Shorthands.h"
#include "state/account/AbilityInfo.h"
#include "tables/content/User_Ability_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICounter.h"

using namespace shorthands;

void AbilityButton::UpdateUI() {
    ExtensionMethod::SetSprite(*_styleImage, ExtensionMethod::ToIconId(_style));
    _levelTmp->SetText(ToText(Player().AbilityInfo.GetLevel(_style)));
}

void AbilityButton::OnClickAbilityButton() { Call(OnClickedButton, _style); }

// The cells are given the two member lists once, here. Later updates assign to the same members
// and then call ActivateCells with the new size.
void AbilityBonusInfo::Initialize() {
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<AbilityBonusStatCell>())
        cell->SetCellDatas(_dataList);
    _nextLevels->Init();
    for (const auto& cell : _nextLevels->GetCellToList<AbilityBonusPopupCell>())
        cell->SetCellDatas(_levelsToCome);
}

void AbilityBonusInfo::Show(Consts::ATTRIBUTE style) {
    // std::exchange stores the new attribute and returns the old one, so this must be the only
    // place in Show that sets it.
    const bool isOther = std::exchange(_style, style) != style;
    ExtensionMethod::ToTableArgs(*_styleTmp,
                                 {ExtensionMethod::ToTableText(ExtensionMethod::AttributeString(style))});
    ExtensionMethod::SetSprite(*_styleImage, ExtensionMethod::ToIconId(style));
    UpdateData();
    // The same attribute, as after a purchase, leaves both lists scrolled where they are.
    if (!isOther) return;
    for (const auto& list : {_nextLevels, _recycleScroll}) list->FocusLine(0);
}

int AbilityBonusInfo::Level() const { return Player().AbilityInfo.GetLevel(_style); }

void AbilityBonusInfo::UpdateData() {
    const int reachable =
        Tables().User_Ability_Table().GetReachableLevel(_style, Level(), Player().AbilityInfo.AbilityPoint);
    _levelsToCome = AbilityBonusPopupCell::LevelsAfter(Level(), _style);
    _nextLevels->ActivateCells(static_cast<int>(_levelsToCome.size()));
    // The counter holds levels to add, not the level itself: at level 3 with level 7 in reach it
    // is given 0 and 4.
    _uiCounter->Init(0, reachable - Level(), 0, nullptr, [this](int count) { OnLevelChanged(count); });
}

void AbilityBonusInfo::Refresh() {
    // Read before UpdateData, which sets the counter back up from 0.
    const int chosen = _uiCounter->Count();
    UpdateData();
    _uiCounter->SetCount(chosen);
}

void AbilityBonusInfo::OnLevelChanged(int addedLevels) {
    const auto& abilities = Tables().User_Ability_Table();
    const int level = Level(), target = level + addedLevels;
    const bool isRaised = addedLevels > 0;
    ExtensionMethod::ToTableArgs(*_levelTmp, {level});
    ExtensionMethod::ToTableArgs(*_afterLevelTmp, {target});
    _decoObject->SetActive(isRaised);
    _afterLevelTmp->SetActive(isRaised);

    const int cost = abilities.GetPointBetweenLevel(_style, level, target);
    _needPointObject->SetActive(cost > 0);
    _needPointTmp->SetText(ToText(cost));
    _okDimmedObject->SetActive(!isRaised);

    // Only at level 0 with nothing added is the target below 1, and then there is no stat to list.
    _statNotExistObject->SetActive(target < 1);
    // Both sums start from level 0, so a line shows the whole value and not the gain: a stat that
    // goes from 10 to 15 reads 15 and is marked.
    _dataList = AbilityBonusStatCell::LinesOf(abilities.GetStat(_style, 0, target),
                                              abilities.GetStat(_style, 0, level));
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
}

void AbilityBonusInfo::OnClickUsePoint() {
    if (_uiCounter->Count() < 1 || !_purchase.Ended()) return;
    const int level = Level(), target = level + _uiCounter->Count();
    auto tids = Tables().User_Ability_Table().GetTidsByStyle(_style);
    if (target > std::ssize(tids)) return;
    // Level n stands at index n - 1. Going from level 3 to 5 takes indexes 3 and 4, which are
    // levels 4 and 5; the check above keeps the end within the list.
    tids = {tids.begin() + level, tids.begin() + target};
    // The two levels are captured as they were at the tap, since Level() reads the player's state,
    // which may have moved on by the time of the answer.
    _purchase = Session().AbilityActive(
        tids, Guard(this, [this, level, target](JToken) {
            UIManager::Instance()->Show<UIAbilityResult>(
                {{UIOption::Data, Tables().User_Ability_Table().GetStat(_style, level, target)}});
            Call(OnAbilityLevelUpdated);
        }));
}
