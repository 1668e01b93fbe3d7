#pragma once

#include "core/consts/Combat.h"
#include "ui/UIPopup.h"

#include <functional>
#include <vector>

class UICheckStatBox;

// The player picks one stat, out of the main stats or out of the others.
//
// Options: Callback (`std::function<void(Consts::STAT_APPLY)>`), Bool (the main stats).
class UIPopupSelectStat final : public UIPopup {
public:
    using Pick = std::function<void(Consts::STAT_APPLY)>;

    void Show(const UIOptions& options) override;
    void UpdateUI();
    void OnClickStat(int index);
    void OnClickOk();

    FIELDS(UIPopupSelectStat, _mainStat, _subStat)
    OPERATIONS(UIPopupSelectStat, OnClickStat, OnClickOk)

private:
    std::vector<UICheckStatBox*> Boxes() const;

    Ref<Object> _mainStat;
    Ref<Object> _subStat;
    Pick _onClick;
    int _index = 0;
    bool _isMain = false;
};
