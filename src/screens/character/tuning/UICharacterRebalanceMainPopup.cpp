/*
 * Lets the player choose what a roll keeps, what he wishes for and how often to try, then repeats
 * the roll through _run. Show sets the hero and slot, and ShowChoice redraws the choice from
 * _wish, _optionMode and the items held. On submit, StartRebalance gives _run three callbacks: one
 * sends a roll, ShowRoll judges each answer, and EndRebalance shows the result and tells the page.
 */
#include "screens/character/tuning/UICharacterRebalanceMainPopup.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Slider.h"
#include "net/RestApiManager.h"
#include "screens/equipment/UICharacterRebalanceTargetOptionPopup.h"
#include "screens/equipment/UIEquipRebalancePopup.h"
#include "screens/equipment/UIEquipReinforceResultUI.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "state/heroes/SarnInfo.h"
#include "tables/PlainTables.h"
#include "tables/items/Item_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICounter.h"

using namespace shorthands;

using Mode = EquipRebalanceOptionMode;

void UICharacterRebalanceMainPopup::OnCreated() {
    if (_targetOptionPopup)
        _targetOptionPopup->SetCallback([this](const std::string& tid) {
            // Only the kind changes; how good it has to be stays as set.
            _wish.Kind = tid;
            ShowWish();
        });
}

void UICharacterRebalanceMainPopup::Show(std::shared_ptr<SarnInfo> hero, int slotIndex) {
    SetActive(true);
    // Puts away popups left from an earlier slot, even if this one was already active.
    OnDisabled();
    _charInfo = std::move(hero);
    _slotIndex = slotIndex;
    if (!CurrentOption()) return;
    // The wish starts from the kind the slot has now. The mode isn't reset and carries over from
    // the last slot.
    _wish = TuningWish(CurrentOption()->OptionTid);
    ShowChoice();
}

// A run ends with its page.
void UICharacterRebalanceMainPopup::OnDisabled() {
    SetShown(_rebalanceProgressPopup, false);
    SetShown(_targetOptionPopup, false);
}

const OptionInfo* UICharacterRebalanceMainPopup::CurrentOption() const {
    return _charInfo ? _charInfo->GetRebalanceOption(_slotIndex) : nullptr;
}

const Character_SubOption_TableData* UICharacterRebalanceMainPopup::Target() const {
    return Tables().Character_SubOption_Table().TryGetData(_wish.Kind);
}

// Each mode has its own item, so a change of mode also changes how many attempts the player can
// afford.
const Item_TableData* UICharacterRebalanceMainPopup::CostItem() const {
    const Define_TableData& costs = Define("qn_char_tuning_item");
    const std::string& tid = _optionMode == Mode::all   ? costs.opt_01_str
                             : _optionMode == Mode::fix ? costs.opt_02_str
                                                        : costs.opt_03_str;
    return Tables().Item_Table().TryGetData(tid);
}

void UICharacterRebalanceMainPopup::UpdateUI() {
    // During a run the display is left to ShowRoll and EndRebalance. Otherwise the chosen number
    // of attempts is handed back in, since the default would reset it to 1.
    if (ActiveSelf() && !_run.Running()) ShowChoice(_repetitionCount);
}

void UICharacterRebalanceMainPopup::ShowChoice(int attempts) {
    ShowWish();
    UpdateOptionFixUI();
    UpdateCurrentOption();
    UpdateCounterUI(attempts);
}

void UICharacterRebalanceMainPopup::UpdateCurrentOption() {
    const OptionInfo* option = CurrentOption();
    _currentOptionText->SetText(option ? option->OptionName() : "");
    _currentOptionValueText->SetText(option ? option->ValueString : "");
}

void UICharacterRebalanceMainPopup::ShowWish() {
    const auto* row = Target();
    if (!row || !CurrentOption()) return;
    const float least = _wish.Least(*CurrentOption());
    _targetOptionText->SetText(ExtensionMethod::GetStatString(*row, ""));
    // A notice that reached UpdateOptionSliderValue would lead straight back into this method.
    _targetOptionSlider->SetValueWithoutNotice(least);
    const float value = ExtensionMethod::GetSubOptionValue(*row, least);
    _targetOptionValueText->SetText(ExtensionMethod::ToTableArgs(
        "str_ui_tuning_target",
        {"", ToText(value, "N1") + ExtensionMethod::ToOptionString(row->opt_01_type)}));
}

void UICharacterRebalanceMainPopup::UpdateOptionSliderValue(float roll) {
    _wish.SetLeast(roll);
    // The slider is then set from the wish, not from the raw roll, so it shows what the wish made
    // of the number.
    ShowWish();
}

void UICharacterRebalanceMainPopup::UpdateCounterUI(int attempts) {
    const Item_TableData* cost = CostItem();
    const int held = cost ? Player().GetAmount(cost->tid) : 0;
    // With 5 items the range is 1 to 5, with none it is 0 to 0. The callback is the only place
    // that sets _repetitionCount.
    _matCounter->Init(std::min(held, 1), held, attempts, nullptr, [this](int count) {
        _repetitionCount = count;
        UpdateCostInfo();
    });
}

void UICharacterRebalanceMainPopup::UpdateCostInfo() {
    const Item_TableData* cost = CostItem();
    if (!cost) return;
    // One item is needed for each attempt, so the count of attempts is also the amount.
    _matItemCell->UpdateData(cost->tid, cost->item_type, Consts::ItemCustomValueType::NeedAmount,
                             _repetitionCount);
    _submitDimmedObj->SetActive(Player().GetAmount(cost->tid) < _repetitionCount);
}

void UICharacterRebalanceMainPopup::UpdateOptionFixUI() {
    // Icon 0 belongs to mode number 1, hence the subtraction.
    ShowOnly(_optionFixIconArr, ToInt(_optionMode) - 1);
    _tagetOptionLockIcon->SetActive(_optionMode != Mode::all);
}

void UICharacterRebalanceMainPopup::OnClickCostTypeButton(Mode mode) {
    // The run sends a copy of the mode, but ShowRoll and EndRebalance find the cost through
    // _optionMode. A change midway would make them disagree.
    if (_run.Running()) return;
    _optionMode = mode == _optionMode ? Mode::all : mode;
    // What a roll keeps can't be wished away.
    if (CurrentOption()) _wish.Kind = CurrentOption()->OptionTid;
    ShowChoice();
}

void UICharacterRebalanceMainPopup::OnClickShowTargetOptionButton() {
    if (_optionMode == Mode::all && _targetOptionPopup) _targetOptionPopup->Show();
}

void UICharacterRebalanceMainPopup::OnClickSubmitButton() {
    if (!CurrentOption() || !Target()) return;
    // Checked before the items, so that nothing is spent on a wish that already holds.
    if (_wish.IsFulfilled(*CurrentOption())) return Toast("str_ui_tuning_highest");
    const Item_TableData* cost = CostItem();
    if (!cost || Player().GetAmount(cost->tid) < 1) return Toast("str_ui_stage_failed_enoughmaterials");
    StartRebalance();
}

void UICharacterRebalanceMainPopup::StartRebalance() {
    _run.Start(*this,
               {.Attempts = _repetitionCount,
                .Ask =
                    [this, hero = _charInfo->Tid, slot = _slotIndex + 1,
                     mode = _optionMode](RestApiManager::OnOption done) {
                        // Kept as well as returned, because EndRebalance asks whether the last
                        // roll was answered.
                        return _lastRoll = Session().ChangeCharacterOption(hero, slot, mode, std::move(done));
                    },
                .OnRolled = [this](const RolledOption& option, int rolls) { return ShowRoll(option, rolls); },
                .OnEnded = [this](int rolls) { EndRebalance(rolls); }});
}

bool UICharacterRebalanceMainPopup::ShowRoll(const RolledOption& option, int rolls) {
    const OptionInfo* current = CurrentOption();
    const auto* target = Target();
    const Item_TableData* cost = CostItem();
    // Without these the roll can't be judged, and true reports the wish as fulfilled.
    if (!current || !target || !cost) return true;
    const float wished = ExtensionMethod::GetSubOptionValue(*target, _targetOptionSlider->Value());
    if (_rebalanceProgressPopup)
        _rebalanceProgressPopup->Show(
            {.Option = current->OptionName(),
             .Value = current->ValueString,
             .Roll = current->GetBaseValue(),
             .Target = ExtensionMethod::GetStatString(*target, ""),
             .TargetValue = ToText(wished) + ExtensionMethod::ToOptionString(target->opt_01_type),
             .Rolls = rolls,
             .CostIcon = cost->icon_id},
            [this] { _run.Stop(); });
    UpdateCurrentOption();
    // The roll arrives as text; what can't be read counts as 0.
    const float roll = Parse<float>(option.value).value_or(0);
    // A high value of another kind isn't enough. Both sides go through GetSubOptionValue, so
    // values are compared, not raw rolls, and an equal value fulfils the wish.
    return option.tid == _wish.Kind && ExtensionMethod::GetSubOptionValue(*target, roll) >= wished;
}

void UICharacterRebalanceMainPopup::EndRebalance(int rolls) {
    SetShown(_rebalanceProgressPopup, false);
    // After a refusal the server's message is all there is to say.
    if (const Item_TableData* cost = CostItem(); rolls > 0 && _lastRoll.Answered() && CurrentOption() && cost)
        UIEquipReinforceResultUI::ShowRebalance(*CurrentOption(), rolls, cost->icon_id);
    // The run used up items, so the counter's range is worked out anew and starts again at one
    // attempt.
    ShowChoice();
    // Called even when no result was shown, so the page redraws its slots after every run.
    Call(_rebalanceSuccessCallback);
}
