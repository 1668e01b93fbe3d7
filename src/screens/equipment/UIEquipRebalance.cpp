/*
 * Rolls the option of the current piece again and again until it meets a wish or the attempts run
 * out. The player's choices gather in the mode, the wish and the counter, and ShowChoice brings
 * the widgets into line with them. A click on the button hands them to the run, which asks the
 * session for each roll, passes it to RebalanceSuccess and finishes in EndRebalance. The option is
 * read from the screen's current piece whenever it is needed, so a roll shows up at the next
 * refresh.
 */
#include "screens/equipment/UIEquipRebalance.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Slider.h"
#include "screens/equipment/ItemOptionCell.h"
#include "screens/equipment/UICharacterRebalanceTargetOptionPopup.h"
#include "screens/equipment/UIEquip.h"
#include "screens/equipment/UIEquipRebalancePopup.h"
#include "screens/equipment/UIEquipReinforceResultUI.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "state/items/EquipInfo.h"
#include "tables/PlainTables.h"
#include "tables/items/Item_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICounter.h"

using namespace shorthands;

using Mode = EquipRebalanceOptionMode;

namespace {

std::string ValueText(const Equipment_SubOption_TableData& row, float roll) {
    return ToText(ExtensionMethod::GetSubOptionValue(row, roll)) +
           ExtensionMethod::ToOptionString(row.opt_01_type);
}

const Equipment_SubOption_TableData* OptionRow(const std::string& tid) {
    return Tables().Equipment_SubOption_Table().TryGetData(tid);
}

}  // namespace

UIEquip& UIEquipRebalance::Screen() const { return *GetObject().GetInParent<::UIEquip>(); }
// Needs a current piece, as the pointer isn't checked.
const EquipInfo& UIEquipRebalance::Piece() const { return *Screen().CurEquipInfo; }
const OptionInfo* UIEquipRebalance::Option() const { return Piece().GetSubStatToIndex(0); }

void UIEquipRebalance::OnCreated() {
    _optionCell->Init([this](ItemOptionCell&) { ClickOption(); });
    targetValueSlider->OnValueChanged.Add(this, [this](float least) {
        _wish.SetLeast(least);
        ShowWish();
    });
    _subOptionFilterPopup->SetCallback([this](const std::string& tid) {
        _wish.Kind = tid;
        ShowWish();
    });
}

// A run ends with its page.
void UIEquipRebalance::OnDisabled() {
    SetShown(_subOptionFilterPopup, false);
    SetShown(_rebalancePopup, false);
}

void UIEquipRebalance::StateReset() {
    // Folded up first, so that UpdateUI finds the choice closed and doesn't fill it.
    CloseOption();
    OnDisabled();
    UpdateUI();
}

void UIEquipRebalance::UpdateUI() {
    const OptionInfo* option = Option();
    _optionCell->SetActive(option != nullptr);
    if (!option) return CloseOption();
    _optionCell->_optionData = *option;
    _optionCell->StateInit();
    // The counter keeps its number through a refresh. During a run it is left alone, since
    // ShowChoice would set it up anew.
    if (_rebalanceOptionPopup->ActiveSelf() && !_run.Running()) ShowChoice(_counter->Count());
}

void UIEquipRebalance::ClickOption() {
    if (!Option() || _rebalanceOptionPopup->ActiveSelf()) return;
    if (Piece().IsLock) return Toast("str_ui_i_lock_msg");
    _rebalanceOptionPopup->SetActive(true);
    _optionMode = Mode::all;
    // The wish must name a kind before ShowChoice, because ShowWish does nothing without a row for
    // it.
    _wish = TuningWish(Option()->OptionTid);
    ShowChoice();
}

void UIEquipRebalance::ShowWish() {
    const auto* row = OptionRow(_wish.Kind);
    if (!row || !Option()) return;
    _targetOptionText->SetText(ExtensionMethod::GetStatString(*row, ""));
    // Set without notice, as OnValueChanged would write the value back into the wish and call this
    // method again.
    targetValueSlider->SetValueWithoutNotice(_wish.Least(*Option()));
    _targetValueText->SetText(ExtensionMethod::ToTableArgs(
        "str_ui_tuning_target", {"", ValueText(*row, targetValueSlider->Value())}));
}

void UIEquipRebalance::ChangeMode(Mode mode) {
    if (_run.Running()) return;
    // Pressing fix twice goes from all to fix and back to all; pressing fixup after fix goes
    // straight to fixup.
    _optionMode = _optionMode == mode ? Mode::all : mode;
    // Another kind can be picked only in the mode all, so the wish returns to the kind that the
    // piece has.
    if (Option()) _wish.Kind = Option()->OptionTid;
    ShowChoice();
}

void UIEquipRebalance::ShowChoice(int rolls) {
    ShowWish();
    _optionFixIcon->SetActive(_optionMode == Mode::fix);
    _optionFixUpIcon->SetActive(_optionMode == Mode::fixup);
    _optionLockIcon->SetActive(_optionMode != Mode::all);
    // The mode decides the item, and so how many rolls can be paid for. With none held the counter
    // runs from 0 to 0, with five from 1 to 5.
    const int held = Player().GetAmount(CostItem());
    _counter->Init(std::min(held, 1), held, rolls, nullptr, [this](int count) { UpdateCostInfo(count); });
}

std::string UIEquipRebalance::CostItem() const {
    const Define_TableData& cost = Define("qn_equip_engrave_retune_item");
    return _optionMode == Mode::all   ? cost.opt_01_str
           : _optionMode == Mode::fix ? cost.opt_02_str
                                      : cost.opt_03_str;
}

void UIEquipRebalance::UpdateCostInfo(int rolls) {
    _costItemCell->UpdateData(CostItem(), Consts::ITEM_TYPE::stuff, Consts::ItemCustomValueType::NeedAmount,
                              rolls);
    _submitDimmedButton->SetActive(Player().GetAmount(CostItem()) < rolls);
}

void UIEquipRebalance::OnClickShowSubOptionPopup() {
    if (_optionMode != Mode::all) return Toast("str_ui_option_lock_nochange_msg");
    _subOptionFilterPopup->Show(Piece().EquipmentData->retune_sub_group_id);
}

void UIEquipRebalance::OnClickRebalanceBtn() {
    if (_run.Running() || !Option()) return;
    if (Piece().IsLock) return Toast("str_ui_i_lock_msg");
    if (_wish.IsFulfilled(*Option())) return Toast("str_ui_tuning_highest");
    // The counter stands at 0 when nothing is held. At least one item is asked for, as 0 < 0 would
    // let the run start.
    if (Player().GetAmount(CostItem()) < std::max(_counter->Count(), 1))
        return Toast("str_ui_stage_failed_enoughmaterials");
    // The uid and the mode are copied, so each roll of the run uses those that it began with.
    _run.Start(*this, {.Attempts = _counter->Count(),
                       .Ask =
                           [uid = Piece().Uid, mode = _optionMode](RestApiManager::OnOption done) {
                               return Session().ChangeLinkOption(uid, mode, std::move(done));
                           },
                       .OnRolled = [this](const RolledOption& rolled,
                                          int rolls) { return RebalanceSuccess(rolled, rolls); },
                       .OnEnded = [this](int rolls) { EndRebalance(rolls); }});
}

bool UIEquipRebalance::RebalanceSuccess(const RolledOption& rolled, int rolls) {
    UpdateUI();
    const OptionInfo* option = Option();
    const auto* wish = OptionRow(_wish.Kind);
    // Without an option or a row there is nothing to compare, so true ends the run.
    if (!option || !option->HasRow() || !wish) return true;
    const float least = targetValueSlider->Value();
    _rebalancePopup->Show({.Option = option->OptionName(),
                           .Value = option->ValueString,
                           .Roll = option->GetBaseValue(),
                           .Target = ExtensionMethod::GetStatString(*wish, ""),
                           .TargetValue = ValueText(*wish, least),
                           .Rolls = rolls,
                           .CostIcon = Tables().Item_Table()[CostItem()]->icon_id},
                          [this] { _run.Stop(); });
    // Compares the values that the rolls stand for and not the rolls themselves, so two rolls that
    // give the same value count as equal.
    return rolled.tid == _wish.Kind && ExtensionMethod::GetSubOptionValue(*wish, option->GetBaseValue()) >=
                                           ExtensionMethod::GetSubOptionValue(*wish, least);
}

void UIEquipRebalance::EndRebalance(int rolls) {
    _rebalancePopup->Close();
    ShowChoice();
    // A run without a single roll leaves the piece as it was, so no change is reported and no
    // result shown.
    if (rolls == 0) return;
    Screen().PieceHasChanged();
    if (Option())
        UIEquipReinforceResultUI::ShowRebalance(*Option(), rolls, Tables().Item_Table()[CostItem()]->icon_id);
}
