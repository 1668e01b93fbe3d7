/*
 * Gives the pages their way to the screen and its piece, and draws prices in a colour that tells
 * whether the player can pay. Pages keep no piece themselves but ask the screen each time.
 */
#include "screens/equipment/UIEquipBase.h"

#include "engine/base/Format.h"
#include "screens/equipment/UIEquip.h"
#include "state/Shorthands.h"
#include "tables/items/EquipmentRows.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

// The method hides the class of the same name, hence the leading colons. The page has to sit below
// a UIEquip.
UIEquip& UIEquipBase::UIEquip() const { return *GetObject().GetInParent<::UIEquip>(); }
std::shared_ptr<EquipInfo> UIEquipBase::Piece() const { return UIEquip().CurEquipInfo; }

std::string UIEquipBase::SetCostCurrencyColor(int cost, Consts::TICKET_TYPE currency) {
    const bool isShort = Player().GetCurrency(NameOf(currency)) < cost;
    return Format("<color={0}>{1}</color>", isShort ? "#C65842" : "#57C2FF", cost);
}

std::array<int, 3> UIEquipBase::SetNeedMaterial(const Equipment_Reinforce_TableData& level,
                                                ItemCell& material, ExTMPUI& gold, bool isMax) {
    material.UpdateData(level.reinforce_material, Consts::ITEM_TYPE::stuff,
                        Consts::ItemCustomValueType::NeedAmount, isMax ? 0 : level.reinforce_material_value);
    gold.SetText(ToText(isMax ? 0 : level.cost_gold));
    const bool isShort = Player().GetCurrency("i_gold") < level.cost_gold;
    ExtensionMethod::SetColor(gold, isShort ? "#C65842" : "#836E56");
    // These are the level's own numbers, even where isMax made the display show 0.
    return {Player().GetAmount(level.reinforce_material), level.reinforce_material_value, level.cost_gold};
}
