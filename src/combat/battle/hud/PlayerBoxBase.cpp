/*
 * Ties a box to one unit and redraws it from the unit's events. ImportPlayer lets go of the old
 * unit, settles the new one's place in the team, and then binds it. Whatever handler Bind adds,
 * DisposePlayer has to remove, or the old unit would go on drawing into the box.
 */
#include "combat/battle/hud/PlayerBoxBase.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/gauges/BuffDisplayGroup.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/text/TextHelpers.h"
#include "state/stats/RuntimeStat.h"
#include "tables/heroes/CharacterRows.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

bool PlayerBoxBase::ImportPlayer(AIModule& unit) {
    DisposePlayer();
    const Role role = JoinTeam(unit);
    // The earlier unit is gone by now, so a summon leaves the box empty.
    if (role == Role::Summon) return false;
    // Selecting him may have come back to this box.
    DisposePlayer();
    Bind(unit.This());
    return role == Role::Selected;
}

PlayerBoxBase::Role PlayerBoxBase::JoinTeam(AIModule& unit) {
    CombatControllerBase& battle = *GameManager::CurrentBattle();
    AIModule* leader = battle.SelectModule();
    if (unit.GetPlayState() != PlayState::Player) {
        // Without a leader a summon joins no team, but is still refused a box.
        if (leader) leader->AddTeamSummon(unit, true);
        return Role::Summon;
    }
    if (leader) {
        leader->AddTeamMember(unit, true);
        return Role::Member;
    }
    // The first hero to come finds no leader and becomes it; those after him join as members.
    battle.SetSelectModule(&unit);
    return Role::Selected;
}

void PlayerBoxBase::Bind(AIModule& unit) {
    _aiModule = &unit;
    unit.LinkUi(this);
    if (const CharacterTableExtension* row = unit.CharacterTableData(); row && _characterName)
        ExtensionMethod::ToTableText(*_characterName, row->str);
    if (_elementIcon && unit.GetRuntimeStat())
        _elementIcon->SetLocalizeId(Utils::GetElementIconName(unit.Stats().Currnet_ATTRIBUTE(), false));
    unit.OnHitPointChangeRangeEvent.Add(this, &PlayerBoxBase::HitPointUpdate);
    unit.OnDeltaPointChangeRangeEvent.Add(this, &PlayerBoxBase::DeltaPointUpdate);
    unit.OnLevelChangeEvent.Add(this, &PlayerBoxBase::LevelUpdate);
    // The events tell only of changes, so the present values are drawn by hand. _aiModule is set
    // by now, which PlayerBoxBoss needs in its LevelUpdate.
    HitPointUpdate(unit.HitPointWeight());
    DeltaPointUpdate(unit.DeltaPointWeight());
    LevelUpdate(unit.Level());
    ChangeBuff(unit);
}

void PlayerBoxBase::DisposePlayer() {
    // Emptied first, so a second call in a row, as ImportPlayer makes, finds nothing to do.
    AIModule* unit = std::exchange(_aiModule, nullptr);
    if (!unit) return;
    unit->OnHitPointChangeRangeEvent.RemoveAll(this);
    unit->OnDeltaPointChangeRangeEvent.RemoveAll(this);
    unit->OnLevelChangeEvent.RemoveAll(this);
    unit->UnLinkUi();
}

void PlayerBoxBase::ChangeBuff(AIModule& unit) {
    if (_buffDisplayGroup) _buffDisplayGroup->Init(unit);
}

void PlayerBoxBase::LevelUpdate(int level) {
    // Level 120 reads 99.
    if (_characterLevel) _characterLevel->SetText(std::to_string(std::min(level, 99)));
}
