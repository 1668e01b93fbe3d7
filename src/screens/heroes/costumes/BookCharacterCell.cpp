/*
 * Draws the card of a character, either from a list record through ShowRecord or from data passed
 * straight to UpdateData. A tid without a row in Character_PC_Table gives an empty card that
 * ignores clicks. Heroes get their own frame and height, all others a frame by the grade the
 * player owns.
 */
#include "screens/heroes/costumes/BookCharacterCell.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "tables/heroes/CharacterTableCombiner.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/cells/CellHelpers.h"
#include "ui/cells/HeroPortrait.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

BookCharacterCellData::BookCharacterCellData(std::string tid) : Tid(std::move(tid)) {
    // Reads the member, as the parameter has been moved from. Without a row the kind keeps its
    // default.
    if (const auto* row = Tables().CharacterTableCombiner().GetData(Tid)) _charType = row->char_type;
}

void BookCharacterCell::UpdateData(const BookCharacterCellData& data) {
    const auto* row = Tables().Character_PC_Table().TryGetData(data.Tid);
    _tid = row ? data.Tid : "";
    _type = data._charType;
    _onClickCallback = data.OnClickCallback;
    _nameTMP->SetText(row ? ExtensionMethod::ToTableText(row->str) : "");
    _selectedObj->SetActive(row && data.Selected);
    ShowFirst(_gradeImages, row ? row->tier_grade : 0);
    if (!row) {
        _portrait->ShowEmpty();
        return SetTalismanFrame(0);
    }
    const bool isHero = _type == Consts::CHAR_TYPE::pc;
    _portrait->Show(row->char_icon_square_02, isHero);
    if (isHero) return SetCharacterFrame(_portrait->IsExtension());
    const auto owned = Player().CharacterInfo.GetSarn(_tid);
    // Grade 0 stands for one the player doesn't have.
    SetTalismanFrame(owned ? owned->Grade : 0);
}

void BookCharacterCell::SetCharacterFrame(bool isTall) {
    _portrait->SetFrame(FrameColours::OfHero());
    Rect().SetHeight(isTall ? 590 : 390);
}

void BookCharacterCell::SetTalismanFrame(int grade) { _portrait->SetFrame(FrameColours::OfGrade(grade)); }

bool BookCharacterCell::NeedRefresh() const {
    return _type == Consts::CHAR_TYPE::pc || (_type == Consts::CHAR_TYPE::npc && _tid.empty());
}

void BookCharacterCell::OnClickCell() {
    // A card filled without a record uses the callback UpdateData stored. The tid is passed as a
    // copy, so a callback that refills this card can't change its argument.
    if (!_tid.empty()) Call(Record() ? Record()->OnClickCallback : _onClickCallback, std::string(_tid));
}

void BookCharacterCell::OnClickTeamSetting() {
    if (const auto data = Record()) data->Selected = true;
}

void BookCharacterCell::SetSelected(bool selected) {
    if (const auto data = Record()) data->Selected = selected;
    _selectedObj->SetActive(selected);
}
