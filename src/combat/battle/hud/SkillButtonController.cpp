/*
 * Hands the buttons over when the selected hero changes: Initialize unbinds them, binds each
 * ordinary slot to the new hero and then corrects which forms are visible. _skillCash records the
 * slots bound since the last Dispose, and _switchedOff those that ButtonSwitch has hidden and owes
 * back. Striker slots are bound apart from this, through AddStrikerSkillButtonData.
 */
#include "combat/battle/hud/SkillButtonController.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/SkillButton.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"

void SkillButtonController::Initialize() {
    Dispose();
    const AIModule* hero = GameManager::CurrentBattle()->SelectModule();
    if (!hero) return;
    for (const auto& [slot, button] : SkillButtonDic) AddSkillButtonData(slot);
    // Has to follow the binding, which sets the visibility of buttons itself and would undo this
    // choice.
    ShowCurrentForms(*hero);
}

void SkillButtonController::Dispose() {
    _skillCash.clear();
    // Forgotten with the old hero, or ButtonSwitch(true) would show buttons by his state.
    _switchedOff.clear();
    for (const auto& [slot, button] : SkillButtonDic) button->RemoveEvents();
}

void SkillButtonController::ShowCurrentForms(const AIModule& hero) {
    const CombatControllerBase& battle = *GameManager::CurrentBattle();
    for (const CharacterState slot : hero.NormalSkills)
        SetActiveSkill(slot, slot == hero.SelectNormalSkill() && !battle.IsIgnoreSkill(slot));
    for (const auto& [slot, button] : SkillButtonDic) {
        const CharacterState current = hero.SelectSkillState(slot);
        // Where another form is current, the usual button is hidden before that form's button
        // takes its place.
        if (current == slot) continue;
        button->SetActive(false);
        SetActiveSkill(current, !battle.IsIgnoreSkill(current));
    }
}

void SkillButtonController::AddSkillButtonData(CharacterState slot) {
    SkillButton* button = GetSkillButton(slot);
    AIModule* hero = GameManager::CurrentBattle()->SelectModule();
    if (!button || !hero || SkillButton::IsStrikerSlot(slot)) return;
    // Hidden first, so that a slot for which the hero has no skill stays hidden; AddEvents returns
    // before showing it.
    button->SetActive(false);
    button->AddEvents(*hero, slot, -1);
    _skillCash.Add(slot);
}

void SkillButtonController::AddStrikerSkillButtonData(CharacterState slot, AIModule& striker) {
    SkillButton* button = GetSkillButton(slot);
    if (!button || !SkillButton::IsStrikerSlot(slot)) return;
    button->SetActive(true);
    button->AddEventsBaisc(striker, slot, CharacterState::Skill4, -1);
    _skillCash.Add(slot);
}

void SkillButtonController::SetActiveSkill(CharacterState slot, bool shown) {
    if (SkillButton* button = GetSkillButton(slot)) button->SetActive(shown);
}

void SkillButtonController::ButtonSwitch(bool shown) {
    if (shown) {
        // The list is emptied as it is read, so showing twice does nothing more.
        for (const CharacterState slot : std::exchange(_switchedOff, {})) SetActiveSkill(slot, true);
        return;
    }
    for (const auto& [slot, button] : SkillButtonDic) {
        // Buttons that are hidden already aren't recorded. They stay hidden afterwards, and a
        // second call to hide adds no duplicates.
        if (slot == CharacterState::Skill11 || !button->ActiveSelf()) continue;
        _switchedOff.push_back(slot);
        button->SetActive(false);
    }
}

void SkillButtonController::PlayCancelSound() {
    AudioManager::Instance()->PoolPlayAudio(_buttonCancelSoundKey);
}

void SkillButtonController::OnStarted() { AudioManager::Instance()->CashAndPoolAudio(_buttonCancelSoundKey); }

void SkillButtonController::OnDestroyed() {
    // The manager can be gone before this component, as when the game shuts down.
    if (AudioManager* audio = AudioManager::Instance()) audio->DisposeAudio(_buttonCancelSoundKey);
}
