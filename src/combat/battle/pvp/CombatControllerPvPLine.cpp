/*
 * Sets up the camera rig and hides the lines before the base class's own creation step runs, then
 * turns the number keys into camera changes in each frame. PrepareHero gives heroes their line
 * numbers, and FinishHero sets their radius.
 */
#include "combat/battle/pvp/CombatControllerPvPLine.h"

#include "combat/units/AIModule.h"
#include "engine/input/Input.h"

void CombatControllerPvPLine::OnCreated() {
    SetUpCameraRig();
    SetupLine();
    CombatControllerPvP::OnCreated();
}

void CombatControllerPvPLine::OnFrame() {
    CombatControllerPvP::OnFrame();
    for (int index = 0; const KeyCode key : {KeyCode::Alpha1, KeyCode::Alpha2, KeyCode::Alpha3,
                                             KeyCode::Alpha4, KeyCode::Alpha5}) {
        if (Input::KeyDown(key)) FocusCharacter(index);
        ++index;
    }
}

void CombatControllerPvPLine::SetActiveLine(int index, bool isActive) {
    if (index < 0 || index >= std::ssize(_lineObjs)) return;
    _lineObjs[index]->SetActive(isActive);
    if (isActive) _activatedLines.Add(index);
}

void CombatControllerPvPLine::SetupLine() {
    for (Object* line : _lineObjs) line->SetActive(false);
}

AIModule* CombatControllerPvPLine::GetAiModule(int index, bool isEnemy) const {
    const Units heroes = HeroesOf(isEnemy);
    return index >= 0 && index < std::ssize(heroes) ? heroes[index] : nullptr;
}

void CombatControllerPvPLine::FocusCharacter(int index) {
    if (const AIModule* hero = GetAiModule(index, false)) FollowHero(*hero);
}

void CombatControllerPvPLine::PrepareHero(AIModule& hero, const SarnInfo&) {
    hero.LineIndex = static_cast<int>(HeroesOf(hero.IsPvPEnemy).size());
}

void CombatControllerPvPLine::FinishHero(AIModule& hero) { hero.SetRadius(200); }
