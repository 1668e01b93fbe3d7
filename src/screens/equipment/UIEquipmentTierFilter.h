#pragma once

#include "core/consts/Item.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "screens/items/inventory/InventoryFilterData.h"

#include <functional>
#include <vector>

class ExTMPUI;
class UIInventoryFilterButton;

// Chooses the highest tier that a list of equipment shows, with a button for each.
class UIEquipmentTierFilter final : public Component {
public:
    using Submit = std::function<void(const InventoryFilterDataList& filter)>;

    InventoryFilterDataList FilterData;  // as it was last confirmed

    void SetCallback(Submit onSubmit) { _onClcikSubmitCallback = std::move(onSubmit); }
    // Nothing is chosen.
    void Init();
    void Show();
    void UpdateFilterList(const InventoryFilterData& choice);
    // Without a choice the panel stays open.
    void OnClickSubmit();
    void Close();
    void OnClickClose() { Close(); }

    FIELDS(UIEquipmentTierFilter, _button)
    OPTIONAL_FIELDS(UIEquipmentTierFilter, _filterButtonText, _closeTargetObj, _submitDimmedImage)
    OPERATIONS(UIEquipmentTierFilter, OnClickSubmit, OnClickClose)

private:
    void MakeButtons();
    void ShowChoice();

    Ref<UIInventoryFilterButton> _button;  // of the lowest tier; the others are copies
    std::vector<Ref<UIInventoryFilterButton>> _buttons;
    Ref<ExTMPUI> _filterButtonText;  // on the button that opens the panel
    Ref<Object> _closeTargetObj;     // hidden in the panel's place
    Ref<Object> _submitDimmedImage;
    Submit _onClcikSubmitCallback;
    Consts::EQUIP_GRADE _selectItemGrade = Consts::EQUIP_GRADE::none;
};
