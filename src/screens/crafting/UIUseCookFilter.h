#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "screens/team/UIFilter.h"

#include <functional>
#include <vector>

// A stat that dishes can raise.
class UICookFilterButton final : public UIFilterButtonBase {
public:
    void SetStat(Consts::STAT_APPLY stat);
    void Toggle() override;
    Consts::STAT_APPLY StatType{};

    FIELDS(UICookFilterButton, _statTypeText)

private:
    Ref<ExTMPUI> _statTypeText;
};

// Chooses which stats the dishes of a list should raise. The choice counts once it is confirmed; without any,
// all dishes pass. "Reset" needs no confirmation.
class UIUseCookFilter final : public Component {
public:
    void SetCallback(std::function<void(const UIUseCookFilter&)> onChange) {
        _onChange = std::move(onChange);
    }
    void Show();
    void Close() { SetActive(false); }
    void FilterClear() { _currentFilterStat.clear(); }
    bool Passes(Consts::STAT_APPLY stat) const;

    void OnClickSubmit();
    void OnClickClear();
    void OnClickClose() { Close(); }

    FIELDS(UIUseCookFilter, FiliterStat, _button)
    OPERATIONS(UIUseCookFilter, OnClickSubmit, OnClickClear, OnClickClose)

private:
    std::vector<Consts::STAT_APPLY> FiliterStat;  // what there is to choose
    Ref<UICookFilterButton> _button;              // of the first; the others are copies
    std::vector<Ref<UICookFilterButton>> _buttons;
    std::vector<Consts::STAT_APPLY> _currentFilterStat;
    std::function<void(const UIUseCookFilter&)> _onChange;
};
