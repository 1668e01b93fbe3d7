#pragma once

#include "ui/UIBase.h"

#include <functional>
#include <string>

class ExTMPUI;

// What can be done while a battle stands still. Whoever opens it has paused the battle; however it is left,
// the battle goes on.
//
// Options: Tid (the stage).
class UIPause final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;

    void OnClickContinue() { Close(true); }
    void OnClickSetting();
    // Both ask first, and neither tells the server.
    void OnClickReStart();
    void OnClickGiveUp();

    FIELDS(UIPause, _timeObj, _giveUpObj, _restartObj, _remainTMP)
    OPERATIONS(UIPause, OnClickContinue, OnClickSetting, OnClickReStart, OnClickGiveUp)

private:
    void Confirm(const std::string& questionId, void (UIPause::*action)());
    void OnReStart();
    void OnGiveUp();

    Ref<Object> _timeObj;
    Ref<Object> _giveUpObj;
    Ref<Object> _restartObj;
    Ref<ExTMPUI> _remainTMP;
    std::string _stageTid;
};
