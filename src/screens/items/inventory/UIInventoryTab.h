#pragma once

#include "engine/object/Object.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

// The name of a main tab of the bag, with a mark while the tab is open.
class UIInventoryTab final : public Component {
public:
    void Init() {
        _nameTMP->size = 28;
        Show(false);
    }
    void Select() { Show(true); }
    void DeSelect() { Show(false); }

    FIELDS(UIInventoryTab, _selectedObj, _nameTMP)

private:
    void Show(bool isSelected) {
        ExtensionMethod::SetColor(*_nameTMP, "#847361");
        _selectedObj->SetActive(isSelected);
    }

    Ref<Object> _selectedObj;
    Ref<ExTMPUI> _nameTMP;
};
