#pragma once

#include "ui/UIBase.h"

// The menu of the adventure: the stories, the chapters and the endless road.
class UIMainStage final : public UIBase {
public:
    void Show(const UIOptions&) override {}

    void OnClickOpenStory() { LeaveFor("UIStoryList"); }
    void OnClickOpenStage() { LeaveFor("UIChapter"); }
    void OnClickOpenInfinity();

    OPERATIONS(UIMainStage, OnClickOpenStory, OnClickOpenStage, OnClickOpenInfinity)

private:
    void LeaveFor(const std::string& screen);
};
