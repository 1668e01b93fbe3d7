#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

struct Liberation_Quest_TableData;

// The missions that free the area of a chapter.
class UILiberationMission final : public UIBase {
public:
    void Show(const UIOptions&) override { NOT_BUILT(); }
    void SetPercentUI() { NOT_BUILT(); }
    void OpenDonationPopup(const Liberation_Quest_TableData&) { NOT_BUILT(); }
};
