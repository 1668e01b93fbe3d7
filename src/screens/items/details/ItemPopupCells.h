#pragma once

#include "core/consts/Item.h"
#include "engine/base/Colour.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class EquipInfo;
class ExTMPUI;
class Image;
class ItemCell;
class ItemStatText;

// A part of an item's details. It fills itself from the item's id, and hides when it has nothing to say. The
// layout decides which parts there are. Pieces of equipment go by their own id or by that of their row.
class ItemPopupCell : public Component {
public:
    virtual void UpdateUI(const std::string& id) = 0;
};

// The tile of an item, a monster's soul or a hero's coin, with its name and how many the player has.
class ItemPopupCountableInfoCell final : public ItemPopupCell {
public:
    void UpdateUI(const std::string& id) override;

    FIELDS(ItemPopupCountableInfoCell, _itemCell, _nameTmp, _amountTmp)

private:
    Ref<ItemCell> _itemCell;
    Ref<ExTMPUI> _nameTmp;
    Ref<ExTMPUI> _amountTmp;
};

// What the item is. A dish says what it does instead.
class ItemPopupDescriptionCell final : public ItemPopupCell {
public:
    void UpdateUI(const std::string& id) override;

    FIELDS(ItemPopupDescriptionCell, _descriptionTmp)

private:
    Ref<ExTMPUI> _descriptionTmp;
};

// The stat that an item raises when it is used, or a monster's soul in the collection.
class ItemPopupEffectCell final : public ItemPopupCell {
public:
    ENUM_IN_CLASS(Type, Item_Use, Item_Monster)

    void UpdateUI(const std::string& id) override;

    FIELDS(ItemPopupEffectCell, _type, _effectTmp)

private:
    Type _type = Type::Item_Use;
    Ref<ExTMPUI> _effectTmp;
};

// The tile of a piece, its name and its level.
class ItemPopupEquipmentInfoCell final : public ItemPopupCell {
public:
    void UpdateUI(const std::string& id) override;

    FIELDS(ItemPopupEquipmentInfoCell, _itemCell, _nameTmp, _reinforceTmp)

private:
    Ref<ItemCell> _itemCell;
    Ref<ExTMPUI> _nameTmp;
    Ref<ExTMPUI> _reinforceTmp;
};

// The stat of its slot: the bounds for a row, the value for a piece that the player has.
class ItemPopupEquipmentStatInfoCell final : public ItemPopupCell {
public:
    void UpdateUI(const std::string& id) override;

    FIELDS(ItemPopupEquipmentStatInfoCell, _statTypeTmp, _minValueTmp, _maxValueTmp, _rangeTmp)

private:
    Ref<ExTMPUI> _statTypeTmp;
    Ref<ExTMPUI> _minValueTmp;
    Ref<ExTMPUI> _maxValueTmp;
    Ref<Object> _rangeTmp;
};

// Its set, and how much of it the hero wears who wears the piece.
class ItemPopupEquipmentStatMainOptionCell final : public ItemPopupCell {
public:
    void UpdateUI(const std::string& id) override;

    FIELDS(ItemPopupEquipmentStatMainOptionCell, _equipSetCountTextOnColor, _equipSetCountTextOffColor,
           _setCountTmp, _setEffectTmp)

private:
    Colour _equipSetCountTextOnColor = Colour::Parse("#BEB7EB").value();
    Colour _equipSetCountTextOffColor = Colour::Parse("#737478").value();
    Ref<ExTMPUI> _setCountTmp;
    Ref<ExTMPUI> _setEffectTmp;
};

// What its awakenings have added.
class ItemPopupEquipmentStatSubOptionCell final : public ItemPopupCell {
public:
    void UpdateUI(const std::string& id) override;

    FIELDS(ItemPopupEquipmentStatSubOptionCell, _itemStatTextArray, _noHaveOptionObj)

private:
    std::vector<Ref<ItemStatText>> _itemStatTextArray;
    Ref<Object> _noHaveOptionObj;
};

// The hero that a worn piece is engraved to, and what that gives.
class ItemPopupEquipmentEngraveCell final : public ItemPopupCell {
public:
    void UpdateUI(const std::string& id) override;

    FIELDS(ItemPopupEquipmentEngraveCell, _characterIconImage, _engraveDescriptionTmp)

private:
    Ref<Image> _characterIconImage;
    Ref<ExTMPUI> _engraveDescriptionTmp;
};
