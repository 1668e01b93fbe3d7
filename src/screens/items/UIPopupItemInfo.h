#pragma once

#include "engine/base/Log.h"
#include "ui/UIPopup.h"

// What an item is, and where it is found.
//
// Options: Uid (of a piece of equipment) or Tid, Bool (it doesn't say where).
class UIPopupItemInfo final : public UIPopup {
public:
    void Show(const UIOptions&) override { NOT_BUILT(); }
};
