/*
 * Fills the normal and the selected look of a category with the same title and icon, and drives
 * its badge. The long SetCategory stores its texts and then runs the short one, which reads them
 * from the fields.
 */
#include "ui/widgets/UICategory.h"

#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

void UICategory::SetCategory(const std::string& name, const std::string& sprite,
                             const std::string& reddotid) {
    _titleText = name;
    _iconText = sprite;
    SetCategory();
    SetCategoryReddot(reddotid);
}

void UICategory::SetCategory() {
    for (ExTMPUI* title : {_title.Get(), _title2.Get()})
        if (title) title->SetLocalizeID(_titleText);
    SetIcon(_iconText);
    Active(false);
}

void UICategory::SetIcon(const std::string& name) {
    for (ExImage* icon : {_icon.Get(), _icon2.Get()}) {
        if (!icon) continue;
        // An empty name hides the icons in both looks.
        icon->SetActive(!name.empty());
        icon->SetLocalizeId(name);
    }
}

void UICategory::SetCategoryReddot(const std::string& reddotId) {
    // Stored first, because SetReddotUI hands this field to the badge.
    _reddotTid = reddotId;
    SetReddotUI(!reddotId.empty());
}

void UICategory::SetReddotUI(bool isOn) {
    if (!_uiReddot) return;
    _uiReddot->SetActive(isOn);
    if (isOn) _uiReddot->UpdateRedDot(_reddotTid);
}

void UICategory::Active(bool isOn) {
    if (_on) _on->SetActive(isOn);
}
