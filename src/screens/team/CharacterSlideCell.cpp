/*
 * Draws one hero's round button and passes clicks on to the list's callback. UpdateData fills it
 * from the table row and the player's own record of the hero, which may be missing. UpdateSelectUI
 * redraws the frame and the side animation from the record's Selected flag, so that flag has to be
 * set before the call.
 */
#include "screens/team/CharacterSlideCell.h"

#include "core/Call.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

namespace {

const char* SideButtonState(bool isOn) {
    return isOn ? "Character_sidebutton_On" : "Character_sidebutton_Off";
}

}  // namespace

// Grades are counted from R, so R shows the object at index 0 and the next grade the one at index
// 1.
void UITeamGradeImage::SetImage(int grade) { ShowOnly(_gradeList, grade - ToInt(Consts::TIER_GRADE::R)); }

void CharacterSlideCell::UpdateData(const CharacterCellData& data) {
    const auto* row = Tables().Character_PC_Table().TryGetData(data.Tid);
    if (!row) return;
    const auto hero = Player().CharacterInfo.GetSarn(data.Tid);
    // A cell that takes on another record shows its selection at once, without a transition.
    UpdateSelectUI(false);
    ExtensionMethod::SetSprite(*_potraitImage, row->char_icon_circle_01);
    // A hero the player doesn't own stays in the list with a grey portrait and no favourite's
    // mark.
    _potraitImage->grey = !hero;
    _favoriteImage->SetActive(hero && hero->IsFavorites);
    _gradeImage->SetImage(row->tier_grade);
}

void CharacterSlideCell::UpdateSelectUI(bool animate) {
    if (!Record()) return;
    _selected->SetActive(Selected());
    ExtensionMethod::SetColor(*_frameImage, Selected() ? "#FCC400" : "#EEEEEE");
    const std::string_view playing = _anim->CurrentState().name;
    // Nothing is played if the right state is already on. Time 0 runs the clip from its start and
    // 1 goes straight to its end, which is also chosen when leaving "New State", whatever
    // `animate` says.
    if (playing != SideButtonState(Selected()))
        PlayAnim(Selected(), animate && playing != "New State" ? 0 : 1);
}

void CharacterSlideCell::PlayAnim(bool isOn, float time) { _anim->Play(SideButtonState(isOn), -1, time); }

void CharacterSlideCell::OnClickCell() {
    if (const auto data = Record()) Call(data->OnClickCallback, Player().CharacterInfo.GetSarn(data->Tid));
}
