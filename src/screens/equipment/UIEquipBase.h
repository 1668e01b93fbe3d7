#pragma once

#include "core/consts/Item.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "screens/equipment/EquipMenuType.h"

#include <array>
#include <memory>
#include <string>

class EquipInfo;
class ExTMPUI;
class ItemCell;
class UIEquip;
struct Equipment_Reinforce_TableData;

// A page of `UIEquip`: one way to make its piece stronger. It is only drawn while the screen has a piece, but
// its buttons may be pressed at any time.
class UIEquipBase : public Component {
public:
    virtual bool Shows(EquipMenuType type) const { return type == _menuType; }
    // The page comes into sight, or another piece does on it.
    virtual void ChangeTab(EquipMenuType /*type*/) { UpdateUI(); }
    // The piece has changed.
    virtual void UpdateUI() = 0;

    FIELDS(UIEquipBase, _menuType)

protected:
    // The screen that the page is on, and its piece.
    ::UIEquip& UIEquip() const;
    std::shared_ptr<EquipInfo> Piece() const;
    // A price in the colour that says whether the player can pay it.
    static std::string SetCostCurrencyColor(int cost, Consts::TICKET_TYPE currency);
    // For tiers whose levels name a material of their own: shows it with the price in gold, or 0 of both for
    // a piece that `isMax`. Gives how much of the material the player has, how much a level takes, and its
    // gold.
    static std::array<int, 3> SetNeedMaterial(const Equipment_Reinforce_TableData& level, ItemCell& material,
                                              ExTMPUI& gold, bool isMax);

private:
    EquipMenuType _menuType = EquipMenuType::Info;
};
