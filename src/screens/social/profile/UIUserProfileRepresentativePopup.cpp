/*
 * Keeps the hero tapped in the list as a pending choice and sends it to the server on submit. Each
 * opening starts the list over with nothing chosen, and Close runs CloseCallback whether or not a
 * hero was submitted.
 */
#include "screens/social/profile/UIUserProfileRepresentativePopup.h"

#include "core/Call.h"
#include "net/RestApiManager.h"
#include "screens/team/UICharacterList.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/SarnInfo.h"

using namespace shorthands;

void UIUserProfileRepresentativePopup::Show() {
    SetActive(true);
    _characterList->SetCharacterClickCallback([this](const auto& hero) { OnClickCharacterCell(hero->Tid); });
    _characterList->StartOver();
    _characterList->SetCellData(CharacterListContent::NONE);
    _characterList->SetAllDeSelect();
    _selectCharacter.clear();
}

void UIUserProfileRepresentativePopup::Close() {
    SetActive(false);
    Call(CloseCallback);
}

void UIUserProfileRepresentativePopup::OnClickCharacterCell(const std::string& tid) {
    // The old mark goes first, so that one hero at most is marked.
    _characterList->SetAllDeSelect();
    _characterList->UpdateSelectCell(tid);
    _selectCharacter = tid;
}

void UIUserProfileRepresentativePopup::OnClickSubmit() {
    if (!_request.Ended()) return;
    // The hero who already stands for the player needs no request.
    if (Player().AccountInfo.IsRepresentative(_selectCharacter)) return Close();
    _request = Session().UpdateCharacterDatas({}, _selectCharacter, Guard(this, [this] { Close(); }));
}
