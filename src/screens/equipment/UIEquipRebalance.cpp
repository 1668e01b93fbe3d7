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
const EquipInfo& UIEquipRebalance::Piece() const { return *Screen().CurEquipInfo; }

void UIEquipRebalance::OnCreated() {
    _optionCell->Init([this](ItemOptionCell&) { ClickOption(); });
    targetValueSlider->OnValueChanged.Add(this, [this](float) { SetTargetValueText(); });
    _subOptionFilterPopup->SetCallback([this](const std::string& tid) { SetCurrentOption(tid); });
}

void UIEquipRebalance::StateReset() {
    CloseOption();
    _subOptionFilterPopup->Close();
    _rebalancePopup->Close();
    UpdateUI();
}

void UIEquipRebalance::UpdateUI() {
    const OptionInfo* option = Piece().GetSubStatToIndex(0);
    _optionCell->SetActive(option != nullptr);
    if (!option) return CloseOption();
    _optionCell->_optionData = *option;
    _optionCell->StateInit();
}

void UIEquipRebalance::ClickOption() {
    const OptionInfo* option = Piece().GetSubStatToIndex(0);
    if (!option) return;
    if (Piece().IsLock) return Toast("str_ui_i_lock_msg");
    _rebalanceOptionPopup->SetActive(true);
    _optionMode = Mode::all;
    SetCurrentOption(option->OptionTid);
    ShowMode();
}

void UIEquipRebalance::SetCurrentOption(const std::string& optionTid) {
    const auto* row = OptionRow(optionTid);
    if (!row) return;
    _targetOption = optionTid;
    _targetOptionText->SetText(ExtensionMethod::GetStatString(*row, ""));
    // A run must not end with less than the piece has.
    const OptionInfo* present = Piece().GetSubStatToIndex(0);
    const bool isKept = present && present->OptionTid == optionTid;
    targetValueSlider->SetValue(isKept ? std::max(0.5f, present->GetBaseValue()) : 0.5f);
    SetTargetValueText();
}

void UIEquipRebalance::SetTargetValueText() {
    if (const auto* row = OptionRow(_targetOption))
        _targetValueText->SetText(ExtensionMethod::ToTableArgs(
            "str_ui_tuning_target", {"", ValueText(*row, targetValueSlider->Value())}));
}

void UIEquipRebalance::ChangeMode(Mode mode) {
    if (_run.Running()) return;
    _optionMode = _optionMode == mode ? Mode::all : mode;
    if (const OptionInfo* option = Piece().GetSubStatToIndex(0)) SetCurrentOption(option->OptionTid);
    ShowMode();
}

void UIEquipRebalance::ShowMode() {
    _optionFixIcon->SetActive(_optionMode == Mode::fix);
    _optionFixUpIcon->SetActive(_optionMode == Mode::fixup);
    _optionLockIcon->SetActive(_optionMode != Mode::all);
    const int held = Player().GetAmount(CostItem());
    _counter->Init(std::min(held, 1), held, 1, nullptr, [this](int rolls) { UpdateCostInfo(rolls); });
}

std::string UIEquipRebalance::CostItem() const {
    const Define_TableData& cost = Define("qn_equip_engrave_retune_item");
    return _optionMode == Mode::all   ? cost.opt_01_str
           : _optionMode == Mode::fix ? cost.opt_02_str
                                      : cost.opt_03_str;
}

void UIEquipRebalance::UpdateCostInfo(int rolls) {
    const int needed = std::max(rolls, 1);
    _costItemCell->UpdateData(CostItem(), Consts::ITEM_TYPE::stuff, Consts::ItemCustomValueType::NeedAmount,
                              needed);
    _submitDimmedButton->SetActive(Player().GetAmount(CostItem()) < needed);
}

void UIEquipRebalance::OnClickShowSubOptionPopup() {
    if (_optionMode != Mode::all) return Toast("str_ui_option_lock_nochange_msg");
    _subOptionFilterPopup->Show(Piece().EquipmentData->retune_sub_group_id);
}

void UIEquipRebalance::OnClickRebalanceBtn() {
    const OptionInfo* option = Piece().GetSubStatToIndex(0);
    if (_run.Running() || !option) return;
    if (Piece().IsLock) return Toast("str_ui_i_lock_msg");
    if (_optionMode != Mode::all && option->IsHighest()) return Toast("str_ui_tuning_highest");
    if (Player().GetAmount(CostItem()) < std::max(_counter->Count(), 1))
        return Toast("str_ui_stage_failed_enoughmaterials");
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
    const OptionInfo* option = Piece().GetSubStatToIndex(0);
    const auto* wish = OptionRow(_targetOption);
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
    return rolled.tid == _targetOption && ExtensionMethod::GetSubOptionValue(*wish, option->GetBaseValue()) >=
                                              ExtensionMethod::GetSubOptionValue(*wish, least);
}

void UIEquipRebalance::EndRebalance(int rolls) {
    _rebalancePopup->Close();
    ShowMode();
    if (rolls == 0) return;
    Screen().PieceHasChanged();
    if (const OptionInfo* option = Piece().GetSubStatToIndex(0))
        UIEquipReinforceResultUI::ShowRebalance(*option, rolls, Tables().Item_Table()[CostItem()]->icon_id);
}
