#pragma once

#include "ui/UIBase.h"

#include <string>

class ExTMPUI;
class UIBattleStat;

// What can be done after a battle that was lost, given up or too long.
//
// Options: Tid (the stage), and Message (a text id) or else Time (the seconds that were played).
class UIResultDefeat final : public UIBase {
public:
    void Show(const UIOptions& options) override;

    void OnClickBattleStat();
    void OnClickOk();
    void OnClickReStart();

    FIELDS(UIResultDefeat, _timeObj, _notiTMP, _timeTMP, _restartObj, _uiBattleStat)
    OPERATIONS(UIResultDefeat, OnClickBattleStat, OnClickOk, OnClickReStart)

private:
    Ref<Object> _timeObj;
    Ref<ExTMPUI> _notiTMP;
    Ref<ExTMPUI> _timeTMP;
    Ref<Object> _restartObj;
    Ref<UIBattleStat> _uiBattleStat;
    std::string _stageID;
};
