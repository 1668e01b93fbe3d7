#pragma once

#include "ui/UIPopup.h"

// The questions before a battle. Their OK runs the entry and leaves them open: the battle's scene closes
// them.

class ExTMPUI;
class Image;
struct Stage_TableData;

// Whether to take a borrowed hero along, for its price in gold.
//
// Options: Action (enters).
class UIPopupUseHelper final : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void OnClickOk();

    FIELDS(UIPopupUseHelper, _needTMP)
    OPERATIONS(UIPopupUseHelper, OnClickOk)

private:
    Ref<ExTMPUI> _needTMP;
};

// Whether to spend a ticket on a boss.
//
// Options: Tid (the stage), Callback (enters).
class UIPopupEnterCombat final : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void OnClickEnter();

    FIELDS(UIPopupEnterCombat, _bossNotiTMP, _difficultyTMP, _descTMP, _ticketObj, _ticketAmountTMP,
           _ticketImage)
    OPERATIONS(UIPopupEnterCombat, OnClickEnter)

private:
    void UpdateUI(const Stage_TableData& stage);

    Ref<ExTMPUI> _bossNotiTMP;
    Ref<ExTMPUI> _difficultyTMP;
    Ref<ExTMPUI> _descTMP;   // its text takes the ticket's name and the cost
    Ref<Object> _ticketObj;  // around all that a free stage doesn't show
    Ref<ExTMPUI> _ticketAmountTMP;
    Ref<Image> _ticketImage;
};
