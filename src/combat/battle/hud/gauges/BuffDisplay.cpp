/*
 * Draws the icon of one buff. Initialize picks the look for a good or a bad buff, and enabling the
 * icon starts a routine that refreshes the shadow until Dispose. The buff has to be set before the
 * icon is enabled, since the routine ends at once without one.
 */
#include "combat/battle/hud/gauges/BuffDisplay.h"

#include "combat/units/Buff.h"
#include "engine/ui/Text.h"
#include "tables/battle/BuffRows.h"
#include "ui/widgets/ExImage.h"

#include <algorithm>

namespace {

// Some buffs outlast their time.
float ShadedShare(const Buff& buff) { return std::min(buff.Prograss(), 1.0f); }

}  // namespace

void BuffDisplayBase::Initialize(Buff& buff) {
    _buff = &buff;
    const bool isGood = buff.BuffTableData().buff_type == Consts::BUFF_TYPE::t_buff;
    _buffObj->SetActive(isGood);
    _deBuffObj->SetActive(!isGood);
    SubInitialize(buff, isGood ? *_buffObj : *_deBuffObj);
}

void BuffDisplayBase::Dispose() {
    _buff = nullptr;
    _display.Stop();
}

void BuffDisplayBase::OnEnabled() { _display.Restart(*this, DisplayRoutine()); }

Routine BuffDisplayBase::DisplayRoutine() {
    while (_buff) {
        Refresh(*_buff);
        co_await RealSeconds(0.1f);
    }
}

void BuffDisplayBase::Refresh(const Buff& buff) {
    if (_dim) _dim->GetTransform().SetLocalScale({1, ShadedShare(buff), 1});
}

void BuffUI::SubInitialize(const Buff& buff, Object& look) {
    // Looked up anew for each buff, as a reused icon may have changed its look.
    _targetRect = look.Children().empty() ? nullptr : &RectTransform::Of(*look.Children().front());
    for (ExImage* icon : _buffIcons) icon->SetLocalizeId(buff.BuffTableData().buff_icon);
}

void BuffUI::Refresh(const Buff& buff) {
    // Only the height grows: with a size of 40, a quarter of the time gives 10.
    if (_targetRect) _targetRect->SetSize({_maxSize, _maxSize * ShadedShare(buff)});
    if (!_count) return;
    _count->SetActive(buff.CurrentReiterationCount() > 1);
    _count->SetText(std::to_string(buff.CurrentReiterationCount()));
}
