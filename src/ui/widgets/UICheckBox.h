#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>

class ExTMPUI;

// A box to tick. Only the player's click tells the owner.
class UICheckBox : public Component {
public:
    bool Checked = false;

    void Init(std::function<void(bool)> onChangeChecked) { _onChangeChecked = std::move(onChangeChecked); }
    void OnClick();
    void Select() { Show(true); }
    void DeSelect() { Show(false); }

    FIELDS(UICheckBox, _checkImage, _nameTMP)
    OPERATIONS(UICheckBox, OnClick)

protected:
    Ref<Object> _checkImage;
    Ref<ExTMPUI> _nameTMP;

private:
    void Show(bool checked);

    std::function<void(bool)> _onChangeChecked;
};

// One that stands for a stat and is named after it.
class UICheckStatBox final : public UICheckBox {
public:
    Consts::STAT_APPLY StatApply() const { return _statApply; }
    void OnStarted() override;

    FIELDS(UICheckStatBox, _statApply)

private:
    Consts::STAT_APPLY _statApply{};
};
