/*
 * Ties the heroes and the boss of a battle to their boxes on screen. InsertPlayer and RemovePlayer
 * fill and empty the slots and raise events for listeners, while UpdateSelectPlayerBox follows the
 * battle's selected hero with the large box, the highlight and the mark on the field. Custom
 * gauges are made on first request, kept by the hero's table key and closed together when the
 * selection is refreshed.
 */
#include "combat/battle/hud/CombatPlayerDisplay.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/PlayerBoxBoss.h"
#include "combat/battle/hud/PlayerBoxSelect.h"
#include "combat/battle/hud/PlayerBoxUnSelect.h"
#include "combat/battle/hud/gauges/CharacterCustomUIBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/ResourceManager.h"

void CombatPlayerDisplay::OnCreated() {
    for (PlayerBoxUnSelect* box : _playerBoxs) box->SetActive(box->AiModule());
    _playerBoxBoss->SetActive(false);
}

PlayerBoxUnSelect* CombatPlayerDisplay::GetPlayerBoxInList(int index) const {
    if (index < 0 || index >= std::ssize(_playerBoxs)) return nullptr;
    return _playerBoxs[index];
}

bool CombatPlayerDisplay::InsertPlayer(AIModule& hero) {
    // The hero's own index chooses the slot, and an index outside the list changes nothing and
    // returns false.
    PlayerBoxUnSelect* box = GetPlayerBoxInList(hero.Index());
    if (!box) return false;
    // The number given to the box counts insertions, so it can differ from the slot: a hero of
    // slot 2 who is inserted first gets the starting number.
    box->SetIndex(_index++);
    const bool isSelected = box->ImportPlayer(hero);
    box->SetActive(true);
    if (isSelected) _playerBoxSelect->ImportPlayer(hero);
    InsertPlayerBoxEvent.Raise(hero);
    hero.SetIsStriker(false);
    return isSelected;
}

void CombatPlayerDisplay::RemovePlayer(PlayerBoxUnSelect& box) {
    // Fetched before DisposePlayer empties the box, so that the event can still name the hero. An
    // empty box raises no event.
    AIModule* hero = box.AiModule();
    box.SetActive(false);
    box.DisposePlayer();
    if (hero) RemovePlayerBoxEvent.Raise(*hero);
}

void CombatPlayerDisplay::AllRemovePlayer() {
    for (PlayerBoxUnSelect* box : _playerBoxs) RemovePlayer(*box);
}

void CombatPlayerDisplay::UpdateSelectPlayerBox() {
    const AIModule* selected = GameManager::CurrentBattle()->SelectModule();
    for (PlayerBoxUnSelect* box : _playerBoxs) {
        AIModule* hero = box->AiModule();
        if (!hero || !selected || &hero->This() != &selected->This()) {
            // Empty boxes land here too, as does every box while no hero is selected.
            box->Select(false);
        } else if (!hero->IsEgo) {
            _playerBoxSelect->ImportPlayer(hero->This());
            box->Select(true);
            AllCloseCharacterCustomUI();
            MarkOnField(*hero);
        }
    }
}

void CombatPlayerDisplay::MarkOnField(AIModule& hero) {
    // One effect serves all heroes: it is created at the first selection and afterwards only moved
    // below the newly selected one.
    if (!_curSelectCharacterParticle)
        _curSelectCharacterParticle = ResourceManager::Instance()->Create("CH_SelectModule_VFX");
    if (_curSelectCharacterParticle) _curSelectCharacterParticle->SetParent(&hero.GetObject(), false);
}

void CombatPlayerDisplay::UpdateSkillKey() {
    for (PlayerBoxUnSelect* box : _playerBoxs) box->ShowKey();
}

void CombatPlayerDisplay::SetBossBox(AIModule& boss) {
    // A boss who already has the box is not imported again, so repeated calls only make sure that
    // it is visible.
    if (_playerBoxBoss->AiModule() != &boss) _playerBoxBoss->ImportPlayer(boss);
    _playerBoxBoss->SetActive(true);
}

void CombatPlayerDisplay::CloseBossBox() { _playerBoxBoss->CloseBox(); }

AIModule* CombatPlayerDisplay::CurrentBossAIModule() const { return _playerBoxBoss->AiModule(); }

CharacterCustomUIBase* CombatPlayerDisplay::GetCustomUI(const std::string& tid) {
    // A stored null counts as found, so a hero without a gauge costs only one search for the
    // asset.
    if (const auto* cached = _cacheCustomUIDict.Find(tid)) return *cached;
    // Cuts up to the first underscore: "A_B_C" becomes "B_C_CustomUI". Without an underscore, npos
    // + 1 wraps to 0 and the whole tid is kept.
    const std::string key = tid.substr(tid.find('_') + 1) + "_CustomUI";
    const Object* made = Assets::Current().Exists(key)
                             ? ResourceManager::Instance()->Create(key, _characterCustomUIParent, true)
                             : nullptr;
    auto* gauge = made ? made->Get<CharacterCustomUIBase>() : nullptr;
    _cacheCustomUIDict.Set(tid, gauge);
    return gauge;
}

CharacterCustomUIBase* CombatPlayerDisplay::GetCustomUI() {
    const AIModule* selected = GameManager::CurrentBattle()->SelectModule();
    // Remembers the result for LastCustomUIOff, and forgets the former gauge, without hiding it,
    // when no hero is selected or the hero has none.
    return _currentCustomUI = selected ? GetCustomUI(selected->TableKey()) : nullptr;
}

void CombatPlayerDisplay::AllCloseCharacterCustomUI() {
    for (const auto& [tid, gauge] : _cacheCustomUIDict)
        if (gauge) gauge->Close();
}

void CombatPlayerDisplay::LastCustomUIOff() {
    if (_currentCustomUI) _currentCustomUI->SetActive(false);
}
