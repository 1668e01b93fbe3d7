#pragma once

#include "ui/UIPopup.h"

class UIItemPopup;

// What an item is, and where it is found.
//
// Options: Tid, or Uid (of a piece of equipment), Bool (it doesn't say where).
class UIPopupItemInfo final : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void OnClickExit() { Close(true); }

    FIELDS(UIPopupItemInfo, _uiItemPopup)
    OPERATIONS(UIPopupItemInfo, OnClickExit)

private:
    Ref<UIItemPopup> _uiItemPopup;
};
