/*
 * Gives heroes a common base for their teams, extra hits, passives, buttons, gauges and automatic
 * walking. Most helpers look something up first, such as a skill, a button or a gauge, and do
 * nothing or return null when it is absent, so hero classes can call them without checks of their
 * own. Missing table rows are reported through the log or HitArgs. The walking routine calls
 * WalkOn at intervals, which picks a target and then stops, follows or attacks.
 */
#include "combat/heroes/kit/HeroUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/battle/hud/gauges/CharacterCustomGaugeUI.h"
#include "combat/skills/BaseCustomBuff.h"
#include "combat/skills/ParticlePlayData.h"
#include "combat/units/UnitHelpers.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/navigation/PathFollower.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"

std::vector<AIModule*> HeroUnit::GetMyTeamList(bool includeMe) const {
    std::vector<AIModule*> team;
    if (!Battle()) return team;
    // The list is that of the hero's own side. The hero is recognised by UnitKey, not by address,
    // and members marked IsEgo are left out in either case.
    for (AIModule* member : Battle()->GetPlayers(IsPvPEnemy))
        if (member && !member->IsEgo && (includeMe || member->UnitKey() != UnitKey())) team.push_back(member);
    return team;
}

AIModule* HeroUnit::FindTeamMate(std::string_view tableKey) const {
    for (AIModule* member : GetMyTeamList(true))
        if (member->TableKey() == tableKey) return member;
    return nullptr;
}

std::vector<AIModule*> HeroUnit::UnitsAmong(const std::vector<Collider*>& colliders) {
    std::vector<AIModule*> units;
    for (const Collider* collider : colliders) {
        AIModule* unit = Utils::GetAiModule(*collider);
        // Several colliders can belong to one unit. It is listed once, at the place of its first
        // collider, so that a strike on the list doesn't hit it twice.
        if (unit && unit->isActive() && std::ranges::find(units, unit) == units.end()) units.push_back(unit);
    }
    return units;
}

// Deals a hit of the skill from another place than the hero. The aggro is that of step 0,
// whichever hit is chosen.
void HeroUnit::StrikeFrom(CharacterState slot, int hitIndex, const HitOrigin& place, int eventIndex) {
    if (SkillData* skill = GetSkillData(slot))
        CheckOnHit({.skill = skill,
                    .hitIndex = hitIndex,
                    .eventIndex = eventIndex,
                    .aggro = skill->GetSkillTableData(0)->aggro_value,
                    .projectile = place});
}

void HeroUnit::PayForStep(CharacterState slot, float costDp, const Skill_TableData& row, int prograss) {
    // With the flag set, the cost is charged for this step directly, and the rules of
    // AIUnit::PayForStep are passed over.
    if (_paysForEveryStep) return SkillDpChange(slot, costDp, prograss);
    AIUnit::PayForStep(slot, costDp, row, prograss);
}

HitArgs HeroUnit::ArgsOf(CharacterState slot, int step, int hit) const {
    const SkillData* skill = GetSkillData(slot);
    // A missing skill or row still gives usable HitArgs: they answer with fallbacks, and the text
    // here tells the report which slot and hero lacked it.
    return {skill ? skill->GetSkillHitTableData(step, hit) : nullptr,
            "a missing hit of " + std::string(NameOf(slot)) + " of " + TableKey()};
}

std::shared_ptr<SkillInfo> HeroUnit::SkillInfoOf(CharacterState slot) const {
    const SkillData* skill = GetSkillData(slot);
    return skill ? skill->GetSkillInfo() : nullptr;
}

// Marks the skill's custom data as a charge and hands it to the caller to fill in. The data stays
// with the skill. Without a hit number it is chosen for all hits and kept at place 0; with 2, say,
// it is chosen by hit and kept at place 2. Only step 0 is covered.
SkillData::SkillCustomData* HeroUnit::ChargeHit(CharacterState slot, std::optional<int> hit) {
    SkillData* skill = GetSkillData(slot);
    if (!skill) return nullptr;
    skill->CustomSelectType =
        hit ? SkillData::SkillCustomSelectType::Hit : SkillData::SkillCustomSelectType::All;
    SkillData::SkillCustomData& data = skill->InitCustomData(0, hit.value_or(0));
    data.CustomType = SkillData::SkillCustomType::Charge;
    return &data;
}

const Buff_TableData* HeroUnit::BuffRow(std::string_view tid) {
    const Buff_TableData* row = TableManager::Instance()->Buff_Table().TryGetData(tid);
    // The null row is returned as well, so what follows must cope with it.
    if (!row) Log::ErrorOnce("A hero needs the buff \"{}\", and there is none", tid);
    return row;
}

Buff* HeroUnit::GiveBuff(AIModule& target, const Buff_TableData* row, CharacterState slot) {
    return target.AddBuff({.row = row, .skillInfo = SkillInfoOf(slot), .source = this});
}

std::shared_ptr<BaseCustomBuff> HeroUnit::AddNamedPassive(const std::string& name) {
    const Skill_Hit_TableData* hit = PassiveHit();
    if (!hit || name.empty()) return nullptr;
    AddPassiveString(name);
    // Not every buff has a script. Without one the passive is still added, with thisCheck false,
    // and the caller gets null; that is why DiziverUnit tests its pointer before use.
    const auto script = CustomBuffData::GetBasePassiveBuff(name, *this);
    AddPassive({.request = {.row = BuffRow(name),
                            .skillInfo = SkillInfoOf(CharacterState::Passive),
                            .applyTarget = hit->apply_target,
                            .thisCheck = script != nullptr,
                            .customBuff = script}});
    return script;
}

void HeroUnit::GiveTeamDp(float dp) const {
    for (AIModule* member : GetMyTeamList(false)) member->DpChange(dp);
}

void HeroUnit::ScaleParticle(const std::string& key, float factor) {
    ParticlePlayData* set = ParticleSet(key);
    if (!set || !set->Root) return;
    Transform& root = set->Root->GetTransform();
    // The x scale is taken for all three axes, so an uneven scale becomes even. A scale of 2 and a
    // factor of 1.5 give 3 on each axis.
    root.SetLocalScale(glm::vec3(root.LocalScale().x * factor));
    set->SaveFirstTranOptionValue();
}

SkillButton* HeroUnit::OwnSkillButton(CharacterState slot) const {
    // Buttons belong to the unit in focus outside PvP; for any other the answer is null, and
    // DimButton and ShowSkillCost do nothing.
    const auto* buttons = Focurs() && !IsPvp() && Battle() ? Battle()->SkillButtonController() : nullptr;
    return buttons ? buttons->GetSkillButton(slot) : nullptr;
}

void HeroUnit::DimButton(CharacterState slot, bool dimmed) const {
    if (SkillButton* button = OwnSkillButton(slot)) button->CustomDimmedImage(dimmed);
}

void HeroUnit::ShowSkillCost(CharacterState slot) const {
    if (SkillButton* button = OwnSkillButton(slot)) button->UpdateSkillIcon(slot);
}

CharacterCustomUIBase* HeroUnit::FindCustomUI() {
    // A gauge that has been found is kept. A failed search isn't remembered, so the next call
    // tries again, for instance once this hero is the one being played.
    if (_customUI || IsPvp() || !Battle()) return _customUI;
    const AIModule* played = Battle()->SelectModule();
    // The gauge is found by table key, and only while the selected unit has the same one.
    if (auto* display = Battle()->CombatPlayerDisplay();
        display && played && played->TableKey() == TableKey())
        _customUI = display->GetCustomUI(TableKey());
    return _customUI;
}

void HeroUnit::ShowGauge(float maxValue, float value) {
    CharacterCustomUIBase* gauge = FindCustomUI();
    if (!gauge) return;
    gauge->Init();
    gauge->Show();
    gauge->SetMaxValue(maxValue);
    gauge->SetValue(value);
}

void HeroUnit::UpdateGauge(float value) {
    if (CharacterCustomUIBase* gauge = FindCustomUI()) gauge->SetValue(value);
}

// This never ends by itself, so whoever starts it has to stop it. IsAutomatic is asked anew each
// time, so a change of control takes effect within 0.2 seconds of the unit's time.
Routine HeroUnit::AiMoveCheck() {
    for (;;) {
        if (IsAutomatic()) WalkOn();
        co_await UnitSeconds(0.2f);
    }
}

void HeroUnit::TurnTowardsTarget() {
    const AIModule* target = IsAutomatic() ? MainTarget() : nullptr;
    // A focused unit with a pivot point other than zero keeps its direction.
    if (!target || (Focurs() && LastPivotPoint != glm::vec3(0))) return;
    // Height is dropped so that the hero turns without tilting. A target straight above or below
    // leaves a zero vector, which has no direction to look in, hence the check that follows.
    const glm::vec3 way = (target->HitTargetObject().Position() - Position()) * glm::vec3(1, 0, 1);
    if (way != glm::vec3(0)) RotateAtoB(Rotation(), LookRotation(way));
}

void HeroUnit::WalkOn() {
    const bool fights = Focurs() || (Battle() && Battle()->IsCombat());
    // A living target is kept; a new one is looked for only when there is none. The search may
    // fail, so the next line asks again before using the result.
    if (fights && !IsMainTargetLive()) MainTargetFind();
    const AIModule* target = fights && IsMainTargetLive() ? MainTarget() : nullptr;
    const SkillData* skill = GetActiveSkillData();
    // Any nearer, the path would lead round and round the target.
    if (target && skill && Utils::GroundDistance(Position(), target->Position()) < skill->AttackRange()) {
        // With a range of 3, a target at 2.9 stops the path and is faced, while one at exactly 3
        // is still walked to.
        AiPathUpdate(false, false);
        return Face(target->Position());
    }
    _aiPath->drivesPosition = true;
    // A living target comes before the followed object, and only without both does SetMoveTarget
    // decide. The last line relies on this: one of the two exists there.
    if (!target && !_followObject) return SetMoveTarget();
    AiPathUpdate(true, false);
    AiMove(target ? target->Position() : _followObject->GetTransform().Position());
}
