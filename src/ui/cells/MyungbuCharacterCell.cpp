/*
 * Draws a hero's portrait and keeps its selection the same in the record, the mark and the
 * animator. ShowRecord replays the stored selection through the same SetSelected that Select and
 * DeSelect use.
 */
#include "ui/cells/MyungbuCharacterCell.h"

#include "core/Call.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

void MyungbuCharacterCell::ShowRecord(MyungbuCharacterCellData& data) {
    if (const auto* hero = Tables().Character_PC_Table().TryGetData(data.Tid))
        ExtensionMethod::SetSprite(*_potraitImage, hero->char_icon_circle_01);
    SetSelected(data.Selected);
}

void MyungbuCharacterCell::SetSelected(bool selected) {
    // A trigger stays set until a transition uses it up, so a pending opposite one could turn the
    // animation back.
    _animator->ResetTrigger(selected ? "DeSelect" : "Select");
    _animator->SetTrigger(selected ? "Select" : "DeSelect");
    _select->SetActive(selected);
    if (const auto data = Record()) data->Selected = selected;
}

void MyungbuCharacterCell::OnClickCell() {
    if (const auto data = Record()) Call(data->OnClickCallback, data->Tid);
}
