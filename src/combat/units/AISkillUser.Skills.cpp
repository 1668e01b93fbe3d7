/*
 * Fills a unit's inventory with the skills that its character row names, and keeps the listeners,
 * battle caches and buttons of the slots in step with it. SkillInit drops the old listeners,
 * registers the colliders, adds the skills and then reads the player's choices of aim, in that
 * order. A skill is held by its slot, and a second map leads from its name to the slot. Scripts of
 * custom skills are kept apart under the same name and made right after their skill.
 */
#include "combat/units/AISkillUser.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/skills/CustomSkillCollider.h"
#include "combat/skills/SkillData.h"
#include "core/ResourceManager.h"
#include "engine/object/Object.h"
#include "state/GameInfoManager.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"
#include "tables/heroes/CharacterRows.h"

#include <limits>

namespace {

// Whether the player may choose how a step is aimed.
bool HasChoiceOfAim(CharacterState slot, const Skill_TableData& step) {
    using enum CharacterState;
    // The comparison takes in whatever the enum places between Skill1 and Skill4, so a value put
    // in between would count as a button too.
    const bool isOnButton =
        (slot >= Skill1 && slot <= Skill4) || slot == Skill7 || slot == Skill8 || slot == Skill11;
    return isOnButton && (step.skill_atk_type == Consts::SKILL_ATK_TYPE::a_normal ||
                          step.skill_atk_type == Consts::SKILL_ATK_TYPE::a_combo);
}

void PreloadHit(CombatControllerBase& battle, const Skill_Hit_TableData& hit, bool isPlayer) {
    if (!hit.projectile_prefab.empty()) battle.InitializeProjectileCash(hit.projectile_prefab);
    for (const std::string& effect : hit.hit_fxs)
        if (!effect.empty()) battle.InitializeHitObjectCash(effect, isPlayer);
    for (const std::string& name : hit.HitBuffDatas().BuffNameList)
        if (const Buff_TableData* buff = TableManager::Instance()->Buff_Table().TryGetData(name))
            for (const std::string& effect : {buff->status_fx, buff->tick_fx})
                if (!effect.empty()) battle.InitializeOneTimeParticleCache(effect);
}

void PreloadIcons(const SkillData& skill) {
    for (int step = 0; const Skill_TableData* row = skill.GetSkillTableData(step); ++step)
        if (!row->skill_icon.empty()) ResourceManager::Instance()->GetSprite(row->skill_icon);
}

}  // namespace

void AISkillUser::SkillInit() {
    // Without this a second SkillInit would add the listeners below again beside the old ones.
    SkillDestroy();
    _onInputDownEvent.InitCustomEvent();
    _onInputUpEvent.InitCustomEvent();
    _selectNormalSkill.AddOnStateChangedCheckEvent(this, &AISkillUser::OnNormalSkillChangeEvent);
    AddOnCharacterStateChangeEnumEvent(CharacterState::Death, this, &AISkillUser::SkillDeathEvent);
    // The colliders have to be known before the skills are added, because a script's
    // CustomSkillInit is handed the unit and may look for its collider by key.
    for (CustomSkillCollider* collider : GetObject().GetAllInChildren<CustomSkillCollider>())
        AddCustomSkillCollider(collider->Key, *collider);
    SkillInitFromTable();
    CustomeKeyInit();
}

void AISkillUser::SkillDestroy() {
    _selectNormalSkill.RemoveOnStateChangedCheckEvent(this);
    RemoveOnCharacterStateChangeEnumEvent(CharacterState::Death, this, &AISkillUser::SkillDeathEvent);
}

void AISkillUser::SkillInitFromTable() {
    // Without a row nothing is emptied either, so the skills that are there stay.
    if (!_characterTableData) return;
    while (!_skillInventory.empty()) SkillRemove(_skillInventory.begin()->first);
    // SkillRemove doesn't touch this map. Names left in it would lead to slots that now hold
    // another skill or none.
    _skillInventoryConvertKey.clear();

    using enum CharacterState;
    const CharacterTableExtension& row = *_characterTableData;
    constexpr int always = std::numeric_limits<int>::max();
    constexpr auto plain = Consts::SKILL_ARG::none;
    AddSkillFromTable(Passive, row.skill_passive, 0, always, plain);
    AddSkillFromTable(Dash, row.skill_dash, 0, always, plain);
    AddSkillFromTable(Skill1, row.skill_01, row.skill_01_rate, row.skill_01_count, row.skill_01_arg);
    // Skill11 gets the plain argument, so it can neither ignore its cooldown nor start with one.
    AddSkillFromTable(Skill11, row.skill_11, row.skill_11_rate, row.skill_11_count, plain);
    AddSkillFromTable(Skill2, row.skill_02, row.skill_02_rate, row.skill_02_count, row.skill_02_arg);
    AddSkillFromTable(Skill3, row.skill_03, row.skill_03_rate, row.skill_03_count, row.skill_03_arg);
    AddSkillFromTable(Skill4, row.skill_04, row.skill_04_rate, row.skill_04_count, row.skill_04_arg);
    AddSkillFromTable(Skill10, row.skill_10, row.skill_10_rate, row.skill_10_count, row.skill_10_arg);
    AddSkillFromTable(Skill9, row.skill_09, row.skill_09_rate, row.skill_09_count, row.skill_09_arg);
    AddSkillFromTable(Skill5, row.skill_05, row.skill_05_rate, row.skill_05_count, row.skill_05_arg);
    AddSkillFromTable(Skill6, row.skill_06, row.skill_06_rate, row.skill_06_count, row.skill_06_arg);
    AddSkillFromTable(Skill7, row.skill_07, row.skill_07_rate, row.skill_07_count, row.skill_07_arg);
    AddSkillFromTable(Skill8, row.skill_08, row.skill_08_rate, row.skill_08_count, row.skill_08_arg);
}

// An empty key leaves the slot as it is. True means that the row names a skill, not that the slot
// is filled: SkillAdd refuses a name without steps, and CustomSkillInit then makes no script.
bool AISkillUser::AddSkillFromTable(CharacterState slot, const std::string& key, int weight, int limit,
                                    Consts::SKILL_ARG arg) {
    if (key.empty()) return false;
    SkillAdd(slot, key, weight, limit, arg);
    CustomSkillInit(slot, key);
    return true;
}

void AISkillUser::SkillAdd(CharacterState slot, const std::string& skillName, int weight, int limit,
                           Consts::SKILL_ARG arg) {
    SkillRemove(slot);
    const auto skill = std::make_shared<SkillData>(skillName, weight, limit, slot, this);
    // The first row is read below without a check for null, which relies on at least one step.
    if (skill->SkillGroupCount() == 0) return;
    _skillInventory.Set(slot, skill);
    _skillInventoryConvertKey.Set(skillName, slot);
    skill->UpdateSkillUseState();
    skill->SkillUseData.SetIgnoreCooltime(arg == Consts::SKILL_ARG::ignore_cooltime);
    // A dash in battle takes its stack from the battle's options; outside a battle it has its
    // row's, like the other slots.
    skill->SkillUseData.SetMaxStack(slot == CharacterState::Dash && Battle()
                                        ? Battle()->CombatOptionObject().AvoidCount
                                        : skill->GetSkillTableData(0)->stack);

    // A unit that isn't the player's, if active, starts to cool down here. The listener is added
    // for the player's as well, so his skill cools down once the event fires.
    if (arg == Consts::SKILL_ARG::pre_cooltime) {
        if (_playState != PlayState::Player && ActiveInHierarchy()) skill->CoolTimeOnly();
        _onPreCoolTimeEvent.Add(skill.get(), [this, cooling = skill.get()] {
            cooling->CoolTimeOnly(Guard(this, [this] { _onPreCoolTimeEvent.Clear(); }));
        });
    }
    // A slot is also a character state: entering it calls SkillStateChangeEvent, which is how a
    // chosen skill gets played.
    AddOnCharacterStateChangeEnumEvent(slot, this, &AISkillUser::SkillStateChangeEvent);
    PreloadHits(*skill);
    // Otherwise the first swap to this hero would have to read its icons.
    if (_charType == Consts::CHAR_TYPE::pc && Battle() && Battle()->SkillButtonController())
        PreloadIcons(*skill);
}

void AISkillUser::PreloadHits(const SkillData& skill) const {
    if (!Battle()) return;
    for (int step = 0; step < skill.SkillGroupCount(); ++step)
        for (int hit = 0; const auto* row = skill.GetSkillHitTableData(step, hit); ++hit)
            PreloadHit(*Battle(), *row, _playState == PlayState::Player);
}

void AISkillUser::SkillRemove(CharacterState slot) {
    if (!_skillInventory.Remove(slot)) return;
    RemoveOnCharacterStateChangeEnumEvent(slot, this, &AISkillUser::SkillStateChangeEvent);

    // Where Focurs() is false the buttons are left alone, as they may show another unit's skills.
    SkillButtonController* buttons = Focurs() && Battle() ? Battle()->SkillButtonController() : nullptr;
    if (!buttons || !buttons->HasSkillCash(slot)) return;
    buttons->RemoveSkillCash(slot);
    if (SkillButton* button = buttons->GetSkillButton(slot)) {
        button->RemoveEvents();
        button->UpdateSkillIcon(CharacterState::None);
    }
}

SkillData* AISkillUser::GetSkillData(std::string_view name) const {
    const CharacterState* slot = _skillInventoryConvertKey.Find(name);
    return slot ? GetSkillData(*slot) : nullptr;
}

// With weights of 30, 50 and 20, of which the second can't be used now, the result is 50. It is 0
// when no skill can be used.
int AISkillUser::TotalWeight() const {
    int total = 0;
    for (const auto& [slot, skill] : _skillInventory)
        if (skill->SkillUseData.Possible()) total += skill->Weight;
    return total;
}

// The choices that the player saved hold; for slots without one a hero's record gets the rows' own.
void AISkillUser::CustomeKeyInit() {
    if (GameInfoManager::IsInstance())
        _ownedHero = GameInfoManager::Instance()->CharacterInfo.GetSarn(_tableKey);
    if (!_ownedHero) return;
    // An empty map counts as not yet loaded; one with choices isn't read again.
    if (_ownedHero->CustomeSkillKey.empty()) _ownedHero->LoadCustomeSkillKey();
    for (const auto& [slot, skill] : _skillInventory) {
        // A slot with an entry is left whole, even if a step is missing from it. Where the middle
        // one of three steps gives no choice, a new entry gets steps 0 and 2.
        if (_ownedHero->CustomeSkillKey.Contains(slot)) continue;
        for (int step = 0; const Skill_TableData* row = skill->GetSkillTableData(step); ++step)
            if (HasChoiceOfAim(slot, *row))
                _ownedHero->CustomeSkillKey[slot][step].SkillActionType = row->skill_action_type;
    }
}

std::optional<Consts::SKILL_ACTION_TYPE> AISkillUser::CustomeActionType(CharacterState slot, int step) const {
    // Once the record has an entry for the slot, that entry alone decides: a step that it lacks
    // has no choice, whatever its row says.
    if (const auto* choices = _ownedHero ? _ownedHero->CustomeSkillKey.Find(slot) : nullptr) {
        const auto* choice = choices->Find(step);
        return choice ? std::optional(choice->SkillActionType) : std::nullopt;
    }
    const SkillData* skill = GetSkillData(slot);
    const Skill_TableData* row = skill ? skill->GetSkillTableData(step) : nullptr;
    return row && HasChoiceOfAim(slot, *row) ? std::optional(row->skill_action_type) : std::nullopt;
}

void AISkillUser::NextNormalSelect() {
    if (NormalSkills.empty()) return;
    // Three normal skills give the indices 0, 1, 2 and 0 again. An index beyond a shortened list
    // also returns to 0.
    if (++_selectNormalIndex >= std::ssize(NormalSkills)) _selectNormalIndex = 0;
    SetSelectNormalSkill(NormalSkills[_selectNormalIndex]);
}

// Puts the skill that is left back to its first step, so that it doesn't go on in mid-combo when
// it is chosen again.
bool AISkillUser::OnNormalSkillChangeEvent(CharacterState last, CharacterState current) {
    if (last == current) return false;
    if (SkillData* skill = GetSkillData(last)) {
        skill->PrograssIndex = 0;
        skill->SetState(SkillState::Ready);
        skill->StopComboTimeCheckCoroutine();
    }
    return true;
}

CharacterState AISkillUser::SelectSkillState(CharacterState input) const {
    const SkillChagneInput* skills = _skillChangeInputDic.Find(input);
    return skills ? skills->SelectSkill() : input;
}

void AISkillUser::NextSkillState(CharacterState input) {
    if (SkillChagneInput* skills = _skillChangeInputDic.Find(input)) skills->NextNormalSelect();
}

void AISkillUser::CustomSkillInit(CharacterState slot, const std::string& key) {
    const auto skill = _skillInventory.Get(slot);
    // The script is stored before its own CustomSkillInit runs, so it can already be found by its
    // key from there.
    if (const auto script = skill ? CustomSkill::Create(key, CustomSkillOwner()) : nullptr)
        _customSkillDic.Set(key, script)->CustomSkillInit(*this, key, skill);
}

CustomSkill* AISkillUser::TryGetCustomSkill(std::string_view key) const {
    return _customSkillDic.Get(key).get();
}

CustomSkillCollider* AISkillUser::TryGetCustomSkillColliderSkill(std::string_view key) const {
    return _customSkillColliderDic.Get(key);
}

void AISkillUser::AddCustomSkillCollider(const std::string& key, CustomSkillCollider& collider) {
    _customSkillColliderDic.Add(key, &collider);
}

void AISkillUser::CustomSkillStart(std::string_view key) {
    CustomSkill* script = TryGetCustomSkill(key);
    if (!script) return;
    UseCustomSkill = true;
    // A monster hands over its target's place. Other units pass zero, as does a monster without a
    // target, so zero doesn't prove a target at the origin.
    const AIModule* target = _playState == PlayState::Monster ? MainTarget() : nullptr;
    script->CustomSkillStart(target ? target->Position() : glm::vec3(0));
}

// Reaches scripts that were not started as well, so their CustomSkillStop has to bear being called
// idle.
void AISkillUser::CustomSkillStop() {
    for (const auto& [key, script] : _customSkillDic) script->CustomSkillStop();
}
