#pragma once

#include "engine/base/Ref.h"
#include "screens/social/profile/UIUserProfileImageCellData.h"
#include "ui/lists/RecordCell.h"

class Image;

// A picture in the grid of the picker; what can't be taken is grey.
class UIUserProfileImageCell final : public RecordCell<UIUserProfileImageCellData> {
public:
    void OnClickCell();

    FIELDS(UIUserProfileImageCell, _icon, _selectImage, _isApplyObj)
    OPERATIONS(UIUserProfileImageCell, OnClickCell)

protected:
    void ShowRecord(UIUserProfileImageCellData& picture) override;

private:
    Ref<Image> _icon;
    Ref<Object> _selectImage;
    Ref<Object> _isApplyObj;
};
