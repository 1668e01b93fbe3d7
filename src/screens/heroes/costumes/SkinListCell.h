#pragma once

#include "ui/lists/RecordCell.h"

#include <functional>

class ExTMPUI;
class Image;
struct Costume_TableData;

struct SkinListCellData {
    const Costume_TableData* CostumeData = nullptr;
    bool IsSelect = false;
    std::function<void(const Costume_TableData& costume, int dataIndex, bool isHeld)> OnClickSkinCell;
};

// A costume of a hero: covered while the player doesn't have it, with a badge while it is worn.
class SkinListCell final : public RecordCell<SkinListCellData> {
public:
    // Chooses it; the screen takes the mark off the others.
    void OnClickSkinCell();

    FIELDS(SkinListCell, _nameTMP, _skinImage, _holdObj, _nonHoldObj, _selectObj)
    OPERATIONS(SkinListCell, OnClickSkinCell)

private:
    void ShowRecord(SkinListCellData& data) override;

    Ref<ExTMPUI> _nameTMP;
    Ref<Image> _skinImage;
    Ref<Object> _holdObj;
    Ref<Object> _nonHoldObj;
    Ref<Object> _selectObj;
    bool _isHold = false;
};
