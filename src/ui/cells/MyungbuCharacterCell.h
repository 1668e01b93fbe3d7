/*
 * Declares a portrait cell whose selection lives in its record, so that showing the record again
 * restores it. A click only reports the hero's id to the record's callback; marking the cell is
 * left to whoever calls Select and DeSelect.
 */
#pragma once

#include "ui/cells/CharacterSlideCellData.h"
#include "ui/lists/RecordCell.h"

class Animator;
class Image;

using MyungbuCharacterCellData = CharacterSlideCellData;

// A round portrait of a hero to choose.
class MyungbuCharacterCell final : public RecordCell<MyungbuCharacterCellData> {
public:
    void Select() { SetSelected(true); }
    void DeSelect() { SetSelected(false); }
    // Empty while the cell has no record.
    std::string GetTid() const { return Record() ? Record()->Tid : ""; }
    void OnClickCell();

    FIELDS(MyungbuCharacterCell, _select, _potraitImage, _animator)
    OPERATIONS(MyungbuCharacterCell, OnClickCell)

private:
    void ShowRecord(MyungbuCharacterCellData& data) override;
    void SetSelected(bool selected);

    Ref<Object> _select;
    Ref<Image> _potraitImage;
    Ref<Animator> _animator;
};
