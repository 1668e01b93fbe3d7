#include "screens/equipment/UIEquipBase.h"

#include "engine/base/Format.h"
#include "screens/equipment/UIEquip.h"
#include "state/Shorthands.h"

using namespace shorthands;

UIEquip& UIEquipBase::UIEquip() const { return *GetObject().GetInParent<::UIEquip>(); }
std::shared_ptr<EquipInfo> UIEquipBase::Piece() const { return UIEquip().CurEquipInfo; }

std::string UIEquipBase::SetCostCurrencyColor(int cost, Consts::TICKET_TYPE currency) {
    const bool isShort = Player().GetCurrency(NameOf(currency)) < cost;
    return Format("<color={0}>{1:N0}</color>", isShort ? "#C65842" : "#57C2FF", cost);
}
