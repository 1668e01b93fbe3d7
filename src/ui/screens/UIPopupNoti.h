#pragma once

#include "ui/UIPopup.h"

// Notices on pages, each with a tab.
class UIPopupNoti final : public UIPopup {
public:
    void Show(const UIOptions& options) override;

    void OnClickTab(int index);

    FIELDS(UIPopupNoti, _tabListObj, _contentListObj)
    OPERATIONS(UIPopupNoti, OnClickTab)

private:
    // Their children belong together in their order.
    Ref<Object> _tabListObj;
    Ref<Object> _contentListObj;
};
