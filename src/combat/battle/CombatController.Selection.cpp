/*
 * Decides which hero the player drives, whether by key, by choice or by automatic play. Most ways
 * go through a list of indexes that starts after the selected hero, from which the first one alive
 * is taken and passed to `BringIn`. Automatic play runs as a routine that `SetAutoControllMode`
 * starts and stops, and swaps through `SelectCharacterSwapSkillDown` instead.
 */
#include "combat/battle/CombatController.h"

#include "combat/units/AIModule.h"
#include "engine/base/Clock.h"

#include <algorithm>

namespace {

// Heroes who join during a stage may have higher indexes than the keys and automatic play reach.
constexpr int TeamSlots = 4;
constexpr float SecondsBetweenAutoChanges = 15;

}  // namespace

// The indexes below a count, going round from the selected hero's and without it.
std::vector<int> CombatController::IndexesAfterSelected(int count) const {
    std::vector<int> indexes;
    // With nobody selected the list is empty, so the callers find no one and change nothing.
    if (!SelectModule()) return indexes;
    const int selected = SelectModule()->Index();
    // With hero 1 selected and a count of 4 this gives 2, 3 and then 0.
    for (int index = selected + 1; index < count; ++index) indexes.push_back(index);
    for (int index = 0; index < selected; ++index) indexes.push_back(index);
    return indexes;
}

// Indexes without a hero are skipped, so the list may reach beyond the size of the team.
AIModule* CombatController::FirstLiving(std::span<const int> indexes) const {
    for (const int index : indexes)
        if (AIModule* hero = TryGetPlayer(index); hero && !hero->IsDead()) return hero;
    return nullptr;
}

AIModule* CombatController::GetNextSeletModule() const {
    return FirstLiving(IndexesAfterSelected(static_cast<int>(_playerArray.size())));
}

// One who is off the field takes the place of the selected hero.
void CombatController::BringIn(AIModule* hero) {
    if (!hero) return;
    // With nobody to replace, or if the hero is already on the field, he is simply selected.
    if (hero->Active() || !SelectModule())
        SetSelectModule(hero);
    else
        SelectModule()->ChangeModule(*hero, false);
}

// Tells whether the swap was made. The dead, the hero already selected and indexes without a hero
// are refused, as is any swap in `Striker` mode. `force` matters only in `Swarp` mode, where it
// goes to `CanSelectModuleChange`.
bool CombatController::SelectCharacterSwap(int index, bool force) {
    AIModule* hero = TryGetPlayer(index);
    AIModule* selected = SelectModule();
    if (IgnoreCharacterChange || _playMode == PlayType::Striker || !hero || hero->IsDead()) return false;
    if (selected && selected->Index() == index) return false;
    if (_playMode == PlayType::Swarp && selected) {
        if (!CanSelectModuleChange(index, force)) return false;
        selected->ChangeModule(*hero, false);
    } else {
        BringIn(hero);
    }
    // Asked for again, because `selected` still holds the hero from before the swap.
    SelectModule()->PlayLinkSound();
    return true;
}

void CombatController::SelectCharacterSwap() { BringIn(GetNextSeletModule()); }

void CombatController::ChangeNextSelectCharacter() {
    if (!IgnoreCharacterChange) BringIn(FirstLiving(IndexesAfterSelected(TeamSlots)));
}

void CombatController::ChangePreSelectCharacter() {
    if (IgnoreCharacterChange) return;
    std::vector<int> indexes = IndexesAfterSelected(TeamSlots + 1);
    // Going backwards is the same round in reverse: with hero 2 selected, 3, 4, 0, 1 becomes 1, 0,
    // 4, 3, so hero 1 is tried first.
    std::ranges::reverse(indexes);
    BringIn(FirstLiving(indexes));
}

// Takes the first living hero in team order. The result says that one was found, not that the swap
// went through.
bool CombatController::SetNewSelectModule(bool force) {
    const Units team = PlayerArray();
    if (_playMode == PlayType::Striker) return false;
    const auto living = std::ranges::find_if_not(team, &AIModule::IsDead);
    if (living == team.end()) return false;

    AIModule& hero = **living;
    // Such a hero is selected directly, without the checks in `SelectCharacterSwap`, unless the
    // change is forced.
    if (!force && hero.ChangeDisableSoon) {
        SetSelectModule(&hero);
    } else {
        // In a skill he isn't fading out yet, and the skill may wait for a dissolve of its own.
        if (!hero.IsSkillPlay()) hero.ForceStopDissolve();
        SelectCharacterSwap(hero.Index(), force);
    }
    return true;
}

void CombatController::SetAutoControllMode(AutoControllState mode) {
    _autoControllMode = mode;
    // Setting either automatic mode, even the present one, starts the wait for the next change
    // from the beginning.
    if (mode == AutoControllState::AutoOff)
        _autoChange.Stop();
    else
        _autoChange.Restart(*this, AutoChange());
}

Routine CombatController::AutoChange() {
    while (true) {
        // Only steps in which the player may use the controls count, so the wait pauses and later
        // goes on where it was. It starts again from 0 after each attempt, whether or not anyone
        // was swapped.
        for (float clock = 0; clock < SecondsBetweenAutoChanges;) {
            co_await PhysicsStep();
            // Nobody changes behind a story.
            if (CanUseController()) clock += Clock::PhysicsStep();
        }
        SwapNextSelectCharacter();
    }
}

void CombatController::SwapNextSelectCharacter() {
    for (const int index : IndexesAfterSelected(TeamSlots)) {
        const AIModule* hero = TryGetPlayer(index);
        // If the swap to one hero is refused, the next is tried, until one succeeds or the round
        // is over.
        if (hero && !hero->IsDead() && SelectCharacterSwapSkillDown(index, {.fromAuto = true})) return;
    }
}
