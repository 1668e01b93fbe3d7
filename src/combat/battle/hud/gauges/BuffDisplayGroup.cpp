/*
 * Keeps a pooled icon for each buff of a unit that is to be shown, and follows the unit's events.
 * Init drops the subscriptions and icons of the last unit, then subscribes to the new one and adds
 * the buffs it already has by the same way as later ones. The map of buffs to icons also sets the
 * order of a row in the world.
 */
#include "combat/battle/hud/gauges/BuffDisplayGroup.h"

#include "combat/battle/hud/gauges/BuffDisplay.h"
#include "combat/units/AIModule.h"
#include "tables/battle/BuffRows.h"

void BuffDisplayGroupBase::Init(AIModule& unit) {
    if (_aiModule) {
        _aiModule->OnAddBuffEvent.RemoveAll(this);
        _aiModule->OnRemoveBuffEvent.RemoveAll(this);
        _aiModule->OnBuffOptionActiveEvent.RemoveAll(this);
    }
    for (const auto& [buff, icon] : _displayBuffUIs) PutAway(*icon);
    _displayBuffUIs.clear();
    originBuffSprite->SetActive(false);
    if (!_buffUIPool.IsInit()) _buffUIPool.Initialize(originBuffSprite);

    _aiModule = &unit;
    unit.OnAddBuffEvent.Add(this, &BuffDisplayGroupBase::AddBuffEvent);
    unit.OnRemoveBuffEvent.Add(this, &BuffDisplayGroupBase::RemoveBuffEvent);
    unit.OnBuffOptionActiveEvent.Add(this, &BuffDisplayGroupBase::BuffOptionSwitchEvent);
    for (Buff* buff : unit.GetActiveBuffs()) AddBuffEvent(*buff);
}

void BuffDisplayGroupBase::AddBuffEvent(Buff& buff) {
    // A buff that is switched off gets its icon later, through BuffOptionSwitchEvent. The last
    // test keeps one that is reported twice from taking two icons.
    if (buff.BuffTableData().buff_icon.empty() || !buff.OptionActive || _displayBuffUIs.Contains(&buff))
        return;
    BuffDisplayBase& icon = *_buffUIPool.GetObject(originBuffSprite->GetObject().Parent());
    _displayBuffUIs.Set(&buff, &icon);
    // Comes before SetActive, for the icon's routine needs its buff when it starts.
    icon.Initialize(buff);
    icon.GetObject().SetAsLastSibling();
    icon.SetActive(true);
    Sort();
}

void BuffDisplayGroupBase::RemoveBuffEvent(Buff& buff) {
    BuffDisplayBase* icon = _displayBuffUIs.Get(&buff);
    if (!icon) return;
    PutAway(*icon);
    _displayBuffUIs.Remove(&buff);
    Sort();
}

void BuffDisplayGroupBase::BuffOptionSwitchEvent(Buff& buff) {
    if (buff.OptionActive)
        AddBuffEvent(buff);
    else
        RemoveBuffEvent(buff);
}

void BuffDisplayGroupBase::PutAway(BuffDisplayBase& icon) {
    icon.SetActive(false);
    icon.Dispose();
    _buffUIPool.Dispose(&icon);
}

void BuffSpriteGroup::Sort() {
    for (int index = 0; const auto& [buff, icon] : _displayBuffUIs) Place(icon->GetObject(), index++);
}

void BuffSpriteGroup::TestSort() {
    for (int index = 0; Object * child : GetObject().Children()) Place(*child, index++);
}

void BuffSpriteGroup::Place(Object& icon, int index) const {
    const auto place = static_cast<float>(index);
    // With the default sizes the first icon stands at 0.175 - 1.28 = -1.105, and each further one
    // 0.45 to the right.
    icon.GetTransform().SetLocalPosition({(place + 0.5f) * _cellSize - _startSize + place * _gapSize, 0, 0});
    // Overrules the activation in AddBuffEvent. With a maximum of 7, the icon at index 7 is
    // hidden, and it appears when a removal moves it up to 6.
    icon.SetActive(index < _displayMaxCount);
}
