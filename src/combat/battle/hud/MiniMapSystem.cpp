/*
 * Keeps a map centred on the hero in focus and moves pooled icons over it for the other units.
 * Heroes arrive through the box events and through a change of selection, and their target events
 * then bring and take away monsters. A monster's mark counts the heroes who have it as a target,
 * so each add needs its remove. OnFrame places the icons, once there is a centre.
 */
#include "combat/battle/hud/MiniMapSystem.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/base/Format.h"
#include "engine/ui/Text.h"

#include <algorithm>

void MiniMapSystem::OnCreated() {
    if (const auto* canvas = GetInParent<CombatCanvas>(); canvas && canvas->CombatPlayerDisplay) {
        canvas->CombatPlayerDisplay->InsertPlayerBoxEvent.Add(this, &MiniMapSystem::AddPlayer);
        canvas->CombatPlayerDisplay->RemovePlayerBoxEvent.Add(this, &MiniMapSystem::RemovePlayer);
    }
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        battle->OnSelectModuleChangeEvent.Add(this, [this](AIModule* hero) { AddPlayer(*hero); });
}

MiniMapSystem::Mark& MiniMapSystem::Marks::Add(AIModule& unit, RectTransform& origin) {
    if (!icons.IsInit()) icons.Initialize(&origin);
    // A unit that has a mark already gets the same one back with its icon, so a second hero who
    // notices a monster only raises its count.
    Mark& mark = byUnit[&unit];
    mark.unit = &unit;
    if (!mark.icon) mark.icon = icons.GetObject(origin.GetObject().Parent());
    return mark;
}

void MiniMapSystem::Marks::Remove(const AIModule& unit) {
    // Read before the entry goes, because the pool needs the icon back.
    RectTransform* icon = byUnit.Get(&unit).icon;
    icon->SetActive(false);
    icons.Dispose(icon);
    byUnit.Remove(&unit);
}

void MiniMapSystem::AddPlayer(AIModule& hero) {
    if (hero.Focurs()) _mainPlayer = &hero;
    // A known hero may still have become the centre above, but his targets and handlers must not
    // be added twice.
    if (_players.byUnit.Contains(&hero)) return;
    _players.Add(hero, *_playerIconOrigin);
    // Targets that he had before the handlers below were added have to be counted here.
    for (const AggroTable::Entry& target : hero.GetTargetObjects().Entries())
        if (target.unit && target.unit->isActive()) AddMonster(*target.unit);
    hero.AddTargetEvent.Add(this, &MiniMapSystem::AddMonster);
    hero.RemoveTargetEvent.Add(this, &MiniMapSystem::RemoveMonster);
}

void MiniMapSystem::RemovePlayer(AIModule& hero) {
    if (_mainPlayer == &hero) _mainPlayer = nullptr;
    if (hero.Focurs() || !_players.byUnit.Contains(&hero)) return;
    _players.Remove(hero);
    // Gives back his share of the counts: a monster noticed by two heroes falls from 2 to 1 and
    // keeps its mark.
    for (const AggroTable::Entry& target : hero.GetTargetObjects().Entries())
        if (target.unit && target.unit->isActive()) RemoveMonster(*target.unit);
    hero.AddTargetEvent.RemoveAll(this);
    hero.RemoveTargetEvent.RemoveAll(this);
}

void MiniMapSystem::AddMonster(AIModule& monster) { ++_monsters.Add(monster, *_monsterIconOrigin).count; }

void MiniMapSystem::RemoveMonster(AIModule& monster) {
    if (Mark* mark = _monsters.byUnit.Find(&monster); mark && --mark->count == 0) _monsters.Remove(monster);
}

void MiniMapSystem::DeathMonster(AIModule& monster) {
    if (_mainPlayer) _mainPlayer->RemoveTargetObject(&monster);
}

void MiniMapSystem::SetMiniMapDisplayScale(MiniMapScale scale) {
    constexpr float Factors[] = {0.75f, 1, 1.5f};
    _miniMapDisplayScale = scale;
    // The factors stand in the order of MiniMapScale, so a new step needs its entry at the same
    // place.
    _mapScale = Factors[ToInt(scale)];
    _map->GetTransform().SetLocalScale(glm::vec3(_mapScale));
}

void MiniMapSystem::Zoom(int steps) {
    // Zooming in at Scale_1_5 or out at Scale_0_75 stays there.
    const int step = std::clamp(ToInt(_miniMapDisplayScale) + steps, 0, ToInt(MiniMapScale::Scale_1_5));
    SetMiniMapDisplayScale(static_cast<MiniMapScale>(step));
    _displayScale->SetText("x " + ToText(_mapScale));
}

glm::vec2 MiniMapSystem::ToMap(glm::vec3 position) const {
    // Needs a _mainPlayer. With a _uiMoveScale of 20 and no zoom, a unit 2 further along z and 3
    // along x lands at (40, -60).
    const glm::vec3 way = position - _mainPlayer->Position();
    return _uiMoveScale * _mapScale * glm::vec2(way.z, -way.x);
}

void MiniMapSystem::OnFrame() {
    // The clock has to run even while the map has no centre.
    MapInfoUI::OnFrame();
    if (!_mainPlayer) return;
    _map->SetAnchoredPosition(ToMap(_mapObject ? _mapObject->GetTransform().Position() : glm::vec3(0)));
    for (const Marks* marks : {&_players, &_monsters}) {
        for (const auto& [key, mark] : marks->byUnit) {
            // The centre's own icon stays hidden, as do those of inactive units, which keep their
            // marks.
            const bool isShown = mark.unit && mark.unit != _mainPlayer && mark.unit->isActive();
            mark.icon->SetActive(isShown);
            if (isShown) mark.icon->SetAnchoredPosition(ToMap(mark.unit->Position()));
        }
    }
}
