/*
 * Shows a preset button that is labelled with its place in the list and reports the same place
 * when it is clicked.
 */
#pragma once

#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "ui/lists/RecordCell.h"
#include "ui/widgets/ExTMPUI.h"

#include <functional>

struct PresetCellData {
    std::string Index;
};

// The numbered button of a preset of a team.
class PresetCell final : public RecordCell<PresetCellData> {
public:
    // `choosePreset` is the team screen's `SetPresetIndex`.
    void SetData(SharedList<PresetCellData>& records, std::function<void(int index)> choosePreset) {
        SetCellDatas(records);
        _choosePreset = std::move(choosePreset);
    }
    // The choice isn't kept in the record, so the screen has to call this for the old button as
    // well as the new one.
    void SetChoice(bool isChosen) { _image->colour = isChosen ? glm::vec4(1, 0, 0, 1) : glm::vec4(1); }
    void OnClickCell() {
        // Calling an empty std::function throws, and the callback is empty until SetData has run.
        if (_choosePreset) _choosePreset(DataIndex());
    }

    FIELDS(PresetCell, _presetText, _image)
    OPERATIONS(PresetCell, OnClickCell)

private:
    // The label comes from the cell's position, not from the record's Index.
    void ShowRecord(PresetCellData&) override { _presetText->SetText(ToText(DataIndex())); }

    Ref<ExTMPUI> _presetText;
    Ref<Image> _image;
    std::function<void(int)> _choosePreset;
};
