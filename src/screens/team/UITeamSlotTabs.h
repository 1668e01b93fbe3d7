#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <vector>

// The numbered button of a preset.
class UITeamButton final : public Component {
public:
    void ActivateButton(bool isOnClick);

    OPTIONAL_FIELDS(UITeamButton, _selectObj)

private:
    Ref<Object> _selectObj;
};

// The row of a content's presets, of which one is chosen.
class UITeamSlotTabs final : public Component {
public:
    // `updateSlots` hears when the player chooses another one.
    void Init(bool isUse, int index, std::function<void(int index)> updateSlots);
    // Hides the buttons that the content has no presets for.
    void SetCount(int count);
    void UpdateUI();
    void OnClicSlotButton(int index);

    void OnCreated() override;

    FIELDS(UITeamSlotTabs, _slotButtons)

private:
    std::vector<Ref<UITeamButton>> _slotButtons;
    int _index = 0;
    std::function<void(int)> _updateSlots;
};
