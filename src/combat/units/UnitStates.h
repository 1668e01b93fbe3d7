#pragma once

#include "engine/base/Enum.h"

// What a unit does. The values from Dash to Passive are also the slots of its skills: entering one starts the
// skill in it. None stands for no skill.
ENUM(CharacterState, Idle, RunStart, Run, RunEnd, Death, Wait, None, Dash, Skill1, Skill2, Skill3, Skill4,
     Skill5, Skill6, Skill7, Skill8, Skill9, Skill10, Skill11, Skill100, Skill101, Passive, FollowMode)

// Skill1 to Skill11.
constexpr bool IsSkillSlot(CharacterState state) {
    return state >= CharacterState::Skill1 && state <= CharacterState::Skill11;
}

// How a unit is reeling from hits.
ENUM(HitState, None, Stiffen, StiffenInAir, AirBorn, StandUp)
// The side that a unit fights on.
ENUM(PlayState, Player, Monster, Pet)
// Who drives a unit. One on hold only finishes what it is doing.
ENUM(AiState, Automatic, SemiAutomatic, Manual, Hold)
// Whether a unit may leave its place and turn. Only a Basic one can be pushed.
ENUM(MoveState, Basic, Hold, HoldPos, HoldRot)
// A hero's place in the player's control: played, fighting by itself, or on its way to the played one.
ENUM(ControllState, None, UnSelected, Selected, Follow)

// What may interrupt the running skill at this moment.
ENUM(SkillCancelState, None, All, HitLag, Dash, DashLerpAll, AllWithMove, AllWithMoveSame, AllLerpAllWithMove,
     AllLerpAllWithMoveSame, DashLerpAllWithMove)
// How far the skill is that a stage's script has ordered.
ENUM(UseSkillState, Available, Used, Wait)
// How a hero that the player doesn't play picks its target.
ENUM(UnitTargetMode, Normal, Follow, SelectTarget, ForceFollow)
// How a unit without a target walks: from point to point, about its area, or not at all.
ENUM(AutoMoveState, WayPoint, Area, Static)
ENUM(CameraPivot, Basic, Neck)
// Whether a hero keeps to the ranges of the battle or to its own.
ENUM(TeamDataState, Global, Local)
// What the display over a unit's head hangs on.
ENUM(DisplayUIType, Manual, HaedPivot, CustomPivot)
// The look of a number. Increase and Decrease tell of attributes; Hit is damage to the player's side.
ENUM(DamageUIType, Normal, Critical, Increase, Decrease, Heal, ContinuousHeal, Hit, Miss)
