/*
 * Runs the time stop: a gauge of points fills up, is spent all at once to slow the battle, and is
 * empty afterwards. TheWorldPointChange fills it and tells listeners, TheWorldEvent turns the
 * points into a duration, UpdateTheWorld advances the clock and frees the heroes ahead of the
 * monsters, and TheWorldEventStop restores speeds and skill costs. They share _theWorld, whose
 * isActive flag locks the points from start to stop.
 */
#include "combat/battle/CombatControllerBase.h"

#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/scene/AvoidSpace.h"
#include "engine/base/Clock.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/SkillRows.h"

#include <algorithm>

// Measured against the minimum, not the maximum: it reaches 1 as soon as the time stop is allowed
// and can go above that.
float CombatControllerBase::TheWorldRatio() const {
    return _theWorld.points / CombatOptionObject().TheWorldMinPoint;
}

bool CombatControllerBase::CanTheWorld() const {
    return _theWorld.points >= CombatOptionObject().TheWorldMinPoint;
}

void CombatControllerBase::TheWorldPointChange(float points) {
    if (_theWorld.isActive) return;
    const float most = CombatOptionObject().TheWorldMaxPoint;
    _theWorld.points = std::clamp(_theWorld.points + points, 0.0f, most);
    OnChangeTheWorldPoint.Raise(_theWorld.points / most);
    const bool isReady = CanTheWorld();
    // Listeners hear only of a change: with a minimum of 50, going from 60 to 70 points raises
    // nothing here.
    if (std::exchange(_theWorld.wasReady, isReady) != isReady) OnCanTheWorldPoint.Raise(isReady);
}

void CombatControllerBase::TheWorldEvent() {
    if (IsTimeHeld() || _theWorld.isActive || !CanTheWorld()) return;
    ToForceAutoOff();
    const auto& options = CombatOptionObject();
    // With an active time of 10 and a gauge at half its maximum, the length is 5, so the clock
    // below starts at 5 and runs to 10.
    const float length = options.TheWorldActiveTime * (_theWorld.points / options.TheWorldMaxPoint);
    if (_theWorld.space && _selectModule) {
        _theWorld.space->GetTransform().SetPosition(_selectModule->Position());
        _theWorld.space->SetActive(true);
    }
    GlobalDecalStart(length);

    // The clock of a gauge that isn't full starts part of the way through.
    _theWorld.clock = options.TheWorldActiveTime - length;
    _theWorld.areHeroesFree = false;
    _theWorld.isFirstFrame = true;
    _theWorld.isActive = true;
    OnTheWorldActive.Raise(true);
    const float slow = options.AvoidSpaceCharacterSlowScale;
    TimeScaleManual(slow, slow, slow);

    SetFreeSkills(true);
    for (const AIModule* hero : PlayerArray()) {
        SwapCoolTime* coolTime = GetSwapCoolTime(hero->Index());
        if (!coolTime) continue;
        coolTime->remaining = 0;
        coolTime->OnEnd.Raise();
    }
}

void CombatControllerBase::UpdateTheWorld() {
    const auto& options = CombatOptionObject();
    // The frame in which it began was not slowed yet.
    const float toReal = _theWorld.areHeroesFree ? _time.toHeroes : _time.toReal;
    // Frame time is slowed with the engine, so the factor turns it back into real seconds: at a
    // scale of 0.1, a frame of 0.002 counts as 0.02.
    _theWorld.clock += Clock::DeltaTime() * (std::exchange(_theWorld.isFirstFrame, false) ? 1 : toReal);
    if (_theWorld.areHeroesFree) {
        if (_theWorld.clock >= options.TheWorldActiveTime) return TheWorldEventStop();
    } else if (_theWorld.clock > options.TheWorldCharacterSlowTime) {
        // A run from a partly filled gauge may start beyond the slow time, and then frees the
        // heroes in its first update.
        _theWorld.areHeroesFree = true;
        SetPlayerUnitTimeScale(1);
    }
    OnChangeTheWorldPoint.Raise(1 - _theWorld.clock / options.TheWorldActiveTime);
}

void CombatControllerBase::TheWorldEventStop() {
    // The flag must fall before TheWorldPointChange is called below, which ignores changes while
    // it is set and would leave the gauge unspent.
    if (std::exchange(_theWorld.isActive, false)) OnTheWorldActive.Raise(false);
    if (_theWorld.space) _theWorld.space->Stop();
    TimeScaleManual(1, 1, 1);
    TheWorldPointChange(-_theWorld.points);
    SetFreeSkills(false);
}

// The two active skills, in both their forms, cost nothing while the time stands still.
void CombatControllerBase::SetFreeSkills(bool free) {
    const std::string key = "thwworld1";
    for (const AIModule* hero : PlayerArray()) {
        RuntimeStat& stats = hero->Stats();
        for (AddtiveValue* cost :
             {&stats.Addtive_Skill_ActiveA_Decrease_Mp, &stats.Addtive_Skill_ActiveB_Decrease_Mp}) {
            if (free)
                cost->DecreaseDP(key, 1);
            else
                cost->RemoveMultiply(key);
        }
    }
    ShowSkillCosts();
}

void CombatControllerBase::ShowSkillCosts() const {
    const auto* buttons = SkillButtonController();
    // Only the selected hero's buttons are refreshed.
    if (!buttons || !_selectModule || GameManager::Instance()->IsPvp()) return;
    using enum CharacterState;
    for (const CharacterState slot : {Skill2, Skill3, Skill7, Skill8}) {
        const SkillData* skill = _selectModule->GetSkillData(slot);
        const auto* row = skill ? skill->GetSkillTableData(0) : nullptr;
        if (SkillButton* button = row ? buttons->GetSkillButton(slot) : nullptr)
            button->ChangeNeedDp(skill->GetCostDP(*_selectModule, 0), static_cast<float>(row->cost_dp));
    }
}
