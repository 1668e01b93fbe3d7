/*
 * Gives the pages their common start: it looks up the player's own record of the hero and switches
 * between the parts for owned and unowned heroes.
 */
#include "screens/character/UICharacterBase.h"

#include "screens/character/UICharacter.h"
#include "screens/character/UnownedHero.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "ui/helpers/Shown.h"

using namespace shorthands;

void UICharacterBase::Show(const std::string& tid) {
    SetActive(true);
    // The id is stored and compared in one step; the same hero again keeps the player's choices.
    const bool isOther = std::exchange(_characterTid, tid) != tid;
    _charInfo = Player().CharacterInfo.GetSarn(tid);
    // Runs after id and record are set, so an override can already use them.
    if (isOther) StartOver();
    SetShown(_ownHeroOnly, _charInfo != nullptr);
    SetShown(_unownedHero, !_charInfo);
    if (_unownedHero && !_charInfo) _unownedHero->Show(tid);
}

UICharacter& UICharacterBase::Screen() const { return *GetInParent<UICharacter>(); }
