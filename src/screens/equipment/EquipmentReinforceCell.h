#pragma once

#include "ui/cells/ItemCell.h"

// A material on the screen that reinforces equipment: an item tile that also shows how many are put in.
class EquipmentReinforceCell final : public ItemCell {
public:
    bool IsEquip() const;
    // Whether it stands for one piece, and not for a stack.
    bool IsHaveUUID() const;

    void SetApplyCount(int count);
    void UpdateApplyCountUI();
    // These change the record and give its new count; the badge follows when the list is drawn again.
    int AddApplyCount(bool isEquipment);
    int MinusApplyCount();

    void SetReinforceCellMinusButtonCallback(Click callback) { _minusButtonCallback = std::move(callback); }
    void OnClickCell() override;
    void OnClickMinusButton() override { OnClickItemMinusButton(); }
    void OnClickItemMinusButton();

    FIELDS(EquipmentReinforceCell, _applyCountImage, _applyCountText)

private:
    void ShowRecord(ItemCellData& record) override;

    Ref<Object> _applyCountImage;
    Ref<ExTMPUI> _applyCountText;
    int _applyCount = 0;
    Click _minusButtonCallback;
};
