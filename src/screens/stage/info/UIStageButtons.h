#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class UICombatButton;
class UIContentTeam;
class UIFoodButton;
struct Stage_TableData;

// The buttons below what a screen says about a stage: enter, sweep and food, or the way to its map.
class UIStageButtons final : public Component {
public:
    // With `isHideCombatBtn` the way to the map stands in the place of the enter button.
    void Show(const Stage_TableData& stage, bool isHideCombatBtn = false, bool showCook = true);
    void SetSweepButtonUI();

    void OnClickEnterButton();
    void OnClickSweep();
    void OnClickSweepDimd();
    void OnClickGoStage();
    // Ends the running attempt of the boss raid, after a question.
    void OnClickGiveUp();

    FIELDS(UIStageButtons, _uiCombatButton, _sweepButtonObj, _sweepDimd, _goStageButtonObj, _foodButton,
           _giveUpObj)
    OPTIONAL_FIELDS(UIStageButtons, _uiContentTeam)
    OPERATIONS(UIStageButtons, OnClickEnterButton, OnClickSweep, OnClickSweepDimd, OnClickGoStage,
               OnClickGiveUp)

private:
    void OnClickEnterStage();

    Ref<UIContentTeam> _uiContentTeam;
    Ref<UICombatButton> _uiCombatButton;
    Ref<Object> _sweepButtonObj;
    Ref<Object> _sweepDimd;
    Ref<Object> _goStageButtonObj;
    Ref<Object> _giveUpObj;
    Ref<UIFoodButton> _foodButton;
    const Stage_TableData* _data = nullptr;
};
