/*
 * Shows what the step from the present tier to the next one costs and gives, and asks the server
 * for it. Obstacle decides both whether the button is dimmed and whether a click goes through, so
 * the two agree. After the answer AwakenSuccess reports the change to the screen and opens the
 * result.
 */
#include "screens/equipment/UIEquipAwaken.h"

#include "net/RestApiManager.h"
#include "screens/equipment/UIEquip.h"
#include "screens/equipment/UIEquipReinforceResultUI.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/helpers/StatHelpers.h"
#include "state/items/EquipInfo.h"
#include "tables/items/Equipment_Awaken_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// An amount of 12 reads as 12 for a stat that IsValue accepts, and as 12% for the others.
std::string StatValueOf(const Equipment_Awaken_TableData& step) {
    return ToText(step.awaken_stat_value) + (ExtensionMethod::IsValue(step.awaken_stat) ? "" : "%");
}

std::string TierText(int tier) {
    return ExtensionMethod::EquipGradeString(static_cast<Consts::EQUIP_GRADE>(tier));
}

}  // namespace

// The rows are found by the tier that a step leads to, not by the one it starts from. A pack has
// no EquipmentData, but UIEquip does not show this page for packs.
const Equipment_Awaken_TableData* UIEquipAwaken::StepTo(int tier) const {
    return Tables().Equipment_Awaken_Table().GetAwakenData(Piece()->EquipmentData->awaken_id, tier);
}

void UIEquipAwaken::UpdateUI() {
    const EquipInfo& piece = *Piece();
    const bool isHighest = piece.IsMaxAwaken();
    _maxLayer->SetActive(isHighest);
    _stepLayer->SetActive(!isHighest);
    _noMaxLayer->SetActive(!isHighest && piece.IsMaxReinforce());
    _needReinforceLayer->SetActive(!isHighest && !piece.IsMaxReinforce());
    // Must stay ahead of the code below, which reads the step to the next tier and takes for
    // granted that there is one.
    if (isHighest) return;

    const int next = piece.Awaken + 1;
    const auto* step = StepTo(next);
    _currentTierText->SetText(TierText(piece.Awaken));
    _nextTierText->SetText(TierText(next));
    _awakenStatType->SetText(ExtensionMethod::ToTableText(step->awaken_stat));
    _awakenStatValue->SetText(StatValueOf(*step));
    const auto materials =
        Tables().Equipment_Awaken_Table().GetAwakenMaterialData(piece.EquipmentData->awaken_id, next);
    for (std::size_t i = 0; i < _matItem.size(); ++i) {
        // With three cells and two materials the third cell is hidden, and so is a cell whose
        // material has an empty key. The size is tested first, so the index stays in range.
        const bool isNeeded = i < materials.size() && !materials[i].ItemKey.empty();
        _matItem[i]->SetActive(isNeeded);
        if (isNeeded)
            _matItem[i]->UpdateData(materials[i].ItemKey, Consts::ITEM_TYPE::stuff,
                                    Consts::ItemCustomValueType::NeedAmount, materials[i].Amount);
    }
    _matCost->SetText(SetCostCurrencyColor(step->cost_gold, Consts::TICKET_TYPE::i_gold));
    _dimmedImage->SetActive(Obstacle() != nullptr);
}

// Materials are looked at before gold, and the first lack found is the one named. Having exactly
// the amount is enough: 10 of 10 passes, 9 of 10 does not. Ask only below the highest tier, as the
// price of the next step is read.
const char* UIEquipAwaken::Obstacle() const {
    const EquipInfo& piece = *Piece();
    const int next = piece.Awaken + 1;
    for (const auto& [tid, amount] :
         Tables().Equipment_Awaken_Table().GetAwakenMaterialData(piece.EquipmentData->awaken_id, next))
        if (!tid.empty() && Player().GetAmount(tid) < amount) return "str_ui_stage_failed_enoughmaterials";
    return Player().GetCurrency("i_gold") < StepTo(next)->cost_gold ? "str_ui_shop_failed_enoughgoods"
                                                                    : nullptr;
}

void UIEquipAwaken::OnClickAwaken() {
    const auto piece = Piece();
    // These cases end without a message. The last one drops a second click while the first request
    // is still under way.
    if (!piece || piece->IsMaxAwaken() || !piece->IsMaxReinforce() || !_request.Ended()) return;
    if (const char* obstacle = Obstacle()) return Toast(obstacle);
    _request =
        Session().AwakenEquipment(piece->Uid, piece->Awaken + 1, Guard(this, [this] { AwakenSuccess(); }));
}

void UIEquipAwaken::AwakenSuccess() {
    // Comes first, so that the page and the opener already show the new tier behind the result.
    UIEquip().PieceHasChanged();
    const EquipInfo& piece = *Piece();
    // Awaken has gone up by now, so the step just taken is the row of the present tier: after
    // going from 2 to 3 this reads row 3, where UpdateUI reads row 4.
    const auto* step = StepTo(piece.Awaken);
    const std::string newStat =
        step ? ExtensionMethod::ToTableText(step->awaken_stat) + " " + StatValueOf(*step) : "";
    UIManager::Instance()->Show<UIEquipReinforceResultUI>({{UIOption::EnumType, EquipUIType::Awaken},
                                                           {UIOption::Image, piece.EquipmentData->equip_icon},
                                                           {UIOption::Value, piece.Awaken},
                                                           {UIOption::Max, piece.GetMaxAwaken()},
                                                           {UIOption::Data, newStat}});
}
