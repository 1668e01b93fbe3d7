#include "screens/character/UICharacterBase.h"

#include "screens/character/UICharacter.h"
#include "screens/character/UnownedHero.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "ui/helpers/Shown.h"

using namespace shorthands;

void UICharacterBase::Show(const std::string& tid) {
    SetActive(true);
    _characterTid = tid;
    _charInfo = Player().CharacterInfo.GetSarn(tid);
    SetShown(_ownHeroOnly, _charInfo != nullptr);
    SetShown(_unownedHero, !_charInfo);
    if (_unownedHero && !_charInfo) _unownedHero->Show(tid);
}

UICharacter& UICharacterBase::Screen() const { return *GetInParent<UICharacter>(); }
