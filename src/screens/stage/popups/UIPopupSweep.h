#pragma once

#include "ui/UIPopup.h"

#include <string>

class ExTMPUI;
class UICounter;
struct Stage_TableData;

// Asks how often to sweep a stage, which gives its rewards without a battle, and opens the result.
//
// Options: Tid (the stage).
class UIPopupSweep final : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void OnClickOk();
    // Vigour comes with time, and can be bought in a pop-up above this one.
    void OnFrame() override;

    FIELDS(UIPopupSweep, _uiCounter, _askTMP)
    OPERATIONS(UIPopupSweep, OnClickOk)

private:
    void ShowRuns(int chosen);
    void UpdateDesc(int count);

    Ref<UICounter> _uiCounter;
    Ref<ExTMPUI> _askTMP;  // its text takes the ticket's name, the cost and the count
    const Stage_TableData* _stageData = nullptr;
    std::string _ticketName;
    int _most = 0;
};
