/*
 * Gives followers their places around a hero and answers changes of its control state.
 * TeamPositionInit finds or creates the object with the places, and SetAllFollowObjects hands them
 * out by team size; summons share _otherTran. Selecting, releasing and following each have a
 * handler, and these start or stop the two team routines. A monster or dead unit is left alone by
 * the handlers, apart from the end of a fade.
 */
#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "core/ResourceManager.h"
#include "engine/object/Object.h"

#include <fmt/format.h>

#include <array>

void AIUnit::TeamPositionInit() {
    if (GetPlayState() != PlayState::Player) return;
    _teamPosition = GetObject().Find("TeamPosition(Clone)");
    if (!_teamPosition && ResourceManager::IsInstance())
        _teamPosition = ResourceManager::Instance()->Create("TeamPosition", &GetObject());
    if (_teamPosition) _otherTran = _teamPosition->Find("Other");
}

// The second of two followers, index 1, gets "Two/1". Sizes below 1 or above 3 have no formation
// and give null.
Object* AIUnit::GetTran(int teamSize, int index) const {
    constexpr std::array formations{"One", "Two", "Three"};
    if (!_teamPosition || teamSize < 1 || teamSize > std::ssize(formations)) return nullptr;
    return _teamPosition->Find(fmt::format("{}/{}", formations[teamSize - 1], index));
}

void AIUnit::SetAllFollowObjects() {
    const std::vector<AIModule*> members = _teamMembers.Units();
    const int count = static_cast<int>(members.size());
    // The place depends on the member's index and on the count, so one change can move everybody.
    // A member without a place keeps what it followed before.
    for (int i = 0; i < count; ++i)
        if (Object* point = GetTran(count, i)) members[i]->This().SetFollowObject(point);
    // Summons stay with the team when their summoner leaves the field.
    for (AIModule* summon : _teamSummons.Units())
        if (!summon->FollowObject() || !summon->FollowObject()->ActiveInHierarchy())
            summon->SetSummonFollowObject(_otherTran);
}

// `update` is false for a caller that adds several and wants to hand out the places once, at the
// end. A member that the set doesn't accept causes no new order.
void AIUnit::AddTeamMember(AIModule& member, bool update) {
    if (&member.This() != &This() && _teamMembers.Add(member) && update) SetAllFollowObjects();
}

void AIUnit::RemoveTeamMember(AIModule& member, bool update) {
    _teamMembers.Remove(&member);
    if (update) SetAllFollowObjects();
}

void AIUnit::AddTeamSummon(AIModule& summon, bool update) {
    if (&summon != this && summon.IsSummon && _teamSummons.Add(summon) && update) SetAllFollowObjects();
}

void AIUnit::RemoveTeamSummon(AIModule& summon, bool update) {
    _teamSummons.Remove(&summon);
    if (update) SetAllFollowObjects();
}

void AIUnit::ClearTeam() {
    _teamMembers.Clear();
    _teamSummons.Clear();
}

bool AIUnit::IsLivingTeamMember() const { return GetPlayState() != PlayState::Monster && !IsDead(); }

void AIUnit::SelectEvent(ControllState) {
    // It is called back while it fades out, and stays.
    if (std::exchange(_isHiding, false)) ForceStopDissolve();
    if (!IsLivingTeamMember()) return;
    BaseStopDistance();
    MoveStop();
    StopTeamCoroutine();
    if (Battle() && Battle()->EventController())
        Battle()->EventController()->SetNavigationArrowParentModule(this);
}

void AIUnit::UnselectEvent(ControllState previous) {
    if (!IsLivingTeamMember()) return;
    BaseStopDistance();
    const bool wasPlayed = previous == ControllState::Selected;
    // What the player last steered would otherwise go on moving the unit after he has let go of
    // it.
    if (wasPlayed) {
        InputVelocityClear();
        AddForceClear();
    }
    // A hero that is released in the middle of a skill finishes it: no new target or state is set,
    // and only the limit checker starts.
    if (!wasPlayed || !IsSkillPlay()) {
        if (wasPlayed && GetAiState() == AiState::Manual) SetAiState(AiState::Automatic);
        // A skill that is active but not yet playing is dropped together with its routines, so the
        // search below starts from a free unit.
        if (IsSkillActive() && !IsSkillPlay()) {
            ForceDisposeSkill(true, false);
            StopAiAndAllCoroutine();
        }
        ChaseOrFindTarget();
        if (!MainTarget() && !IsSkillPlay()) SetCharacterState(CharacterState::Idle);
    }
    StartTeamLimitCheckerIEnumerator(previous);
}

void AIUnit::FollowSelectModule(ControllState) {
    if (!IsLivingTeamMember()) return;
    ResetMainTarget();
    StartFollowSelectModuleIEnumerator();
}

void AIUnit::StartTeamLimitCheckerIEnumerator(ControllState previous) {
    // The follow routine has to end as well, or it would go on moving the unit beside the check.
    StopTeamCoroutine();
    _teamLimitCoroutine.Restart(*this, TeamLimitCheckerIEnumerator(previous));
}

void AIUnit::StartFollowSelectModuleIEnumerator() {
    // A unit told to hold its place doesn't follow.
    if (GetAiState() == AiState::Hold) return;
    MoveStop();
    _followSelectCoroutine.Restart(*this, FollowSelectModuleIEnumerator());
}

void AIUnit::StopTeamCoroutine() {
    _teamLimitCoroutine.Stop();
    _followSelectCoroutine.Stop();
}
