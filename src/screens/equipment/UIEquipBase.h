#pragma once

#include "core/consts/Item.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "screens/equipment/EquipMenuType.h"

#include <memory>
#include <string>

class EquipInfo;
class UIEquip;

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

private:
    EquipMenuType _menuType = EquipMenuType::Info;
};
