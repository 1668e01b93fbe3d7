/*
 * Shows one page of notices at a time, beginning with the first, and colours its tab blue.
 */
#include "ui/screens/UIPopupNoti.h"

#include "engine/ui/Image.h"

void UIPopupNoti::Show(const UIOptions& options) {
    UIPopup::Show(options);
    OnClickTab(0);
}

void UIPopupNoti::OnClickTab(int index) {
    constexpr glm::vec4 selected{0, 0, 1, 1}, other{1};
    int place = 0;
    // Only children with an Image are counted, so a plain decoration does not shift the tabs.
    for (Object* tab : _tabListObj->Children())
        if (Image* image = tab->Get<Image>()) image->colour = place++ == index ? selected : other;
    place = 0;
    for (Object* content : _contentListObj->Children()) content->SetActive(place++ == index);
}
