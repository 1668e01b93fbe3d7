/*
 * Turns a choice of experience items into a preview of the level they reach, and sends that choice
 * to the server. Each slot keeps its own count and reports changes in experience to a callback,
 * which adds them to _totalApplyExp and calls UpdateLevelUI. That method works out _targetLevel,
 * which the preview shows and Send later passes on, so it has to run after each change of the
 * choice. Success clears the choice and redraws the screen.
 */
#include "screens/character/growth/UICharacterGrowth.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/ui/Slider.h"
#include "net/RestApiManager.h"
#include "screens/character/UICharacter.h"
#include "screens/character/growth/UIExpItemSlot.h"
#include "screens/character/growth/UIReinforceResultUI.h"
#include "state/Shorthands.h"
#include "state/heroes/SarnInfo.h"
#include "state/stats/RuntimeStat.h"
#include "tables/heroes/Character_Level_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/panels/StatText.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIAmount.h"

using namespace shorthands;

void UICharacterGrowth::OnCreated() {
    const auto& items = Tables().Item_Table().GetDatas(Consts::ITEM_USE_EFFECT::exp_pellet);
    for (std::size_t place = 0; place < _expSlotList.size(); ++place) {
        // Slots beyond the number of pellets in the table are hidden and never set up; pellets
        // beyond the number of slots are not offered.
        _expSlotList[place]->SetActive(place < items.size());
        if (place >= items.size()) continue;
        _expSlotList[place]->Init(items[place]->tid, [this](int experience) {
            _totalApplyExp += experience;
            UpdateLevelUI();
        });
    }
}

void UICharacterGrowth::Show(const std::string& tid) {
    UICharacterBase::Show(tid);
    UpdateUI();
}

void UICharacterGrowth::UpdateUI() {
    if (!_charInfo || _charInfo->GetIsMaxLevel()) return OnClickBackButton();
    // Keeps the choice but cuts it to what the player still holds: 5 chosen with 3 left becomes 3.
    // A slot that changes reports it and redraws the preview; the call below covers the case where
    // none did.
    for (const auto& slot : _expSlotList)
        slot->UpdateAppliedCount(std::min(slot->AppliedCount(), slot->Amount()));
    UpdateLevelUI();
}

void UICharacterGrowth::ExpSlotRefresh() {
    for (const auto& slot : _expSlotList) slot->Refresh();
    // Slots that had something chosen have already taken their share off through the callback;
    // this makes the sum exactly zero whatever they reported.
    _totalApplyExp = 0;
}

void UICharacterGrowth::UpdateLevelUI() {
    if (!_charInfo) return;
    const auto& levels = Tables().Character_Level_Table();
    // Reads _targetLevel at the time of the call, so its answer moves on with each level the loop
    // below climbs.
    const auto needed = [&] { return levels.GetExp(_targetLevel, ToInt(_charInfo->CharType)); };
    const int cap = _charInfo->GetMaxLevel();
    int exp = _charInfo->Exp + _totalApplyExp;
    _targetLevel = _charInfo->Level;
    // Pays for one level after another. With 50 in hand, 200 chosen and levels costing 100 and
    // then 120, 250 falls to 150 and then to 30, two levels up. At the cap the loop stops and the
    // rest stays in exp.
    while (_totalApplyExp > 0 && _targetLevel < cap && exp >= needed()) {
        exp -= needed();
        ++_targetLevel;
    }

    const bool rises = _targetLevel > _charInfo->Level;
    _levelTMP->SetText(ToText(_targetLevel));
    rises ? ExtensionMethod::SetColor(*_levelTMP, 74, 255, 215)
          : ExtensionMethod::SetColor(*_levelTMP, "#FFFFFF");
    _maxLevelTMP->SetText(Format("/{0}", cap));
    _applyExpTMP->SetText(Format(_totalApplyExp > 0 ? "{0} + <color=#45C0FF> [{1}] </color> " : "{0}",
                                 _charInfo->Exp, _totalApplyExp));
    _needExpTMP->SetText(Format("/{0}", needed()));
    const auto full = static_cast<float>(needed());
    for (const auto& gauge : {_expSlider, _applyExpSlider}) gauge->SetMax(full);
    // After a level up the hero's own experience belongs to a lower level, so its bar is emptied
    // and the other one is shown full. Without one, the second bar shows the hero's experience
    // plus the chosen.
    _expSlider->SetValue(rises ? 0 : static_cast<float>(_charInfo->Exp));
    _applyExpSlider->SetValue(rises ? full : static_cast<float>(exp));

    for (const auto& slot : _expSlotList) {
        // Reaching the cap also stops a press that is still adding. Taking items back goes on
        // working, because Enable only governs adding.
        slot->SetActiveDimmedCheckAmount(_targetLevel >= cap);
        slot->Enable(_targetLevel < cap);
    }
    for (const auto& line : _statArr) line->UpdateLevelUpStat(*_charInfo, _targetLevel);
    _uiCostAmount->Init(TotalCost(), "#B9A084", "#c65842");
    UpdateButton();
    for (const auto& group : _layoutGroupList) group->UpdateLayoutGroup();
}

int UICharacterGrowth::TotalCost() const {
    int cost = 0;
    for (const auto& slot : _expSlotList) cost += slot->AppliedCount() * slot->Cost();
    return cost;
}

void UICharacterGrowth::UpdateButton() {
    const int gold = Player().GetAmount("i_gold");
    // Too little gold means either that the choice cannot be paid or that not even one item of the
    // first slot can. With 80 gold and a first item costing 100, both buttons are dimmed though
    // nothing is chosen.
    const bool isShort = gold < TotalCost() || (!_expSlotList.empty() && gold < _expSlotList.front()->Cost());
    const bool canFeed = CheckExpItemAmount() && !isShort && !_charInfo->GetIsMaxLevel();
    _autoApplyDimmed->SetActive(!canFeed);
    _reinforceDimmed->SetActive(!canFeed || !CheckApplyItem());
}

bool UICharacterGrowth::CheckExpItemAmount() const {
    return std::ranges::any_of(_expSlotList, [](const auto& slot) { return slot->Amount() > 0; });
}

bool UICharacterGrowth::CheckApplyItem() const {
    return std::ranges::any_of(_expSlotList, [](const auto& slot) { return slot->AppliedCount() > 0; });
}

int UICharacterGrowth::GetMaxLevelRequireExp() const {
    // Both figures count from the beginning, so the difference covers the rest of the present
    // level and all levels up to the cap.
    return Tables().Character_Level_Table().GetCumulativeExp(_charInfo->GetMaxLevel()) -
           _charInfo->CumulativeExp;
}

std::vector<int> UICharacterGrowth::GetAutoItem(int experience, int gold) const {
    std::vector<int> counts(_expSlotList.size());
    // Goes from the last slot to the first and relies on the slots being ordered from small to
    // large experience.
    for (std::size_t place = counts.size(); place-- > 0;) {
        const UIExpItemSlot& slot = *_expSlotList[place];
        const int held = slot.Amount(), cost = slot.Cost(), exp = slot.Exp();
        std::int64_t smaller = 0;  // what all smaller ones are worth together
        // Widened before multiplying, so that large holdings do not overflow an int.
        for (std::size_t other = 0; other < place; ++other)
            smaller += std::int64_t{_expSlotList[other]->Amount()} * _expSlotList[other]->Exp();
        int& count = counts[place];
        // Takes an item that fits, or one that is too large if all smaller ones together fall
        // short. For 1700 with 3 of 100, 2 of 500 and 5 of 1000 it takes one 1000, one 500 and two
        // 100. With only one 100 and the 1000s, it takes two 1000s, as 100 cannot cover the
        // remaining 700.
        while (count < held && experience > 0 && gold >= cost &&
               (exp <= experience || smaller < experience)) {
            ++count;
            gold -= cost;
            experience -= exp;
        }
    }
    return counts;
}

void UICharacterGrowth::OnClickAutoSelect() {
    if (!_charInfo || _charInfo->GetIsMaxLevel()) return Toast("str_ui_max_level_01");
    if (!CheckExpItemAmount()) return Toast("str_ui_stage_failed_enoughmaterials");
    // Plans from the whole need and all the gold, so the counts replace an earlier choice instead
    // of adding to it.
    const auto counts = GetAutoItem(GetMaxLevelRequireExp(), Player().GetCurrency("i_gold"));
    for (std::size_t place = 0; place < counts.size(); ++place)
        _expSlotList[place]->UpdateAppliedCount(counts[place]);
    // Items are known to be held at this point, so an empty choice is put down to gold.
    if (!CheckApplyItem()) Toast("str_ui_stage_failed_goldshortage");
}

bool UICharacterGrowth::CheckMaxLevelOver() const {
    // Needs at least one slot, which OnClickReinforce ensures by checking for a chosen item first.
    // With 1700 needed and 2000 chosen, 300 is left over: a first item worth 100 leads to the
    // question, one worth 500 does not.
    return _totalApplyExp - GetMaxLevelRequireExp() >= _expSlotList.front()->Exp();
}

void UICharacterGrowth::OnClickReinforce() {
    if (!_request.Ended() || !_charInfo) return;
    if (_charInfo->GetIsMaxLevel()) return Toast("str_ui_max_level_01");
    if (!CheckApplyItem()) return Toast("str_ui_stage_failed_not_selected");
    if (Player().GetCurrency("i_gold") < TotalCost()) return Toast("str_ui_stage_failed_goldshortage");
    if (!CheckMaxLevelOver()) return Send();
    UIManager::Instance()->Show<UIPopupAlert>(
        {{UIOption::Message, ExtensionMethod::ToTableText("str_ui_character_levelup_notice_01")},
         {UIOption::EnumType, Consts::PopupButtonType::OK_CANCEL},
         {UIOption::Bool2, true},
         {UIOption::OnClickOk, std::function<void()>(Guard(this, [this] { Send(); }))}});
}

UICharacterGrowth::Stats UICharacterGrowth::PresentStats() const {
    const RuntimeStat& stats = *_charInfo->RuntimeStat;
    // The order is attack, defence, hp; the result popup writes the values to its lines by
    // position.
    return {stats.Current_Attack(), stats.Current_Defence(), stats.Max_Hp()};
}

void UICharacterGrowth::Send() {
    // Checked again because the player may confirm the popup long after OnClickReinforce made its
    // own check.
    if (!_request.Ended()) return;
    ItemEntries items;
    for (const auto& slot : _expSlotList)
        if (slot->AppliedCount() > 0) items.push_back(CountedItem(slot->ItemTid(), slot->AppliedCount()));
    _request = Session().AddExpPellet(
        _characterTid, _targetLevel, items,
        Guard(this, [this, hero = _charInfo, level = _charInfo->Level, stats = PresentStats()] {
            if (hero == _charInfo) ReinforceSuccess(level, stats);
        }));
}

void UICharacterGrowth::ReinforceSuccess(int beforeLevel, const Stats& beforeStats) {
    // Experience that stays within the level opens no popup, but the steps below still run.
    if (_charInfo->Level > beforeLevel)
        UIManager::Instance()->Show<UIReinforceResultUI>({{UIOption::EnumType, ReinforceUIType::Level},
                                                          {UIOption::Current, beforeStats},
                                                          {UIOption::After, PresentStats()},
                                                          {UIOption::Int, _charInfo->Level},
                                                          {UIOption::Data, beforeLevel}});
    // Comes before the redraw, because UpdateUI would keep any part of the old choice that is
    // still held.
    ExpSlotRefresh();
    Screen().Redraw();
    Call(OnGrowthSuccessCallback, _characterTid);
}

void UICharacterGrowth::OnClickBackButton() { Screen().OnClickTabMenu(CharacterMainMenuType::Info, true); }
