/*
 * Draws one picture of the grid from its record, and passes a tap on, with the picture's Tid, to
 * the callback that the record carries.
 */
#include "screens/social/profile/UIUserProfileImageCell.h"

#include "core/Call.h"
#include "engine/ui/Image.h"
#include "ui/helpers/WidgetHelpers.h"

void UIUserProfileImageCell::ShowRecord(UIUserProfileImageCellData& picture) {
    ExtensionMethod::SetSprite(*_icon, picture.IconName);
    _icon->grey = !picture.IsExist;
    _selectImage->SetActive(picture.IsSelect);
    _isApplyObj->SetActive(picture.IsApply);
}

void UIUserProfileImageCell::OnClickCell() {
    if (const auto picture = Record()) Call(picture->Callback, picture->Tid);
}
