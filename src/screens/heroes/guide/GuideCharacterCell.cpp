/*
 * Draws one hero of the guide from its record and the tables, and reports clicks by the record's
 * place. The selected look is kept in the record and shown by a mark and an animation, which runs
 * when the choice changes and is skipped to its end on a redraw.
 */
#include "screens/heroes/guide/GuideCharacterCell.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "screens/heroes/guide/UICharacterGuide.h"
#include "state/Shorthands.h"
#include "tables/PlainTables.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

void GuideCharacterCell::ShowRecord(GuideCharacterCellData& hero) {
    _selectedObject->SetActive(hero.IsSelected);
    _rewardReceivedObject->SetActive(UICharacterGuide::IsRewardReceived(hero.Tid));
    if (const auto* guide = Tables().Character_Guide_Table().TryGetData(hero.Tid))
        ExtensionMethod::SetSprite(*_portraitImage, guide->guide_icon);
    if (const auto* row = Tables().Character_PC_Table().TryGetData(hero.Tid)) {
        _nameTmp->SetText(ExtensionMethod::ToTableText(row->str));
        ExtensionMethod::SetSprite(*_attributeImage, ExtensionMethod::ToIconId(row->character_style));
        ExtensionMethod::SetSprite(*_classImage, ExtensionMethod::ToClassIconId(row->class_type));
    }
    _uiReddot->UpdateRedDot(UICharacterGuide::TabDot, DataIndex());
    PlayLook(1);
}

// The start is a share of the animation's length: 0 plays it in full, 1 goes straight to the final
// pose. A cell may be enabled before it has a record, hence the test.
void GuideCharacterCell::PlayLook(float from) {
    if (_animator && Record()) _animator->Play(Record()->IsSelected ? "On" : "Off", 0, from);
}

void GuideCharacterCell::SetActiveLook(bool isSelected) {
    if (!Record()) return;
    // Written to the record too, so that a later redraw of this hero agrees with what is played
    // now.
    Record()->IsSelected = isSelected;
    _selectedObject->SetActive(isSelected);
    PlayLook(0);
}

void GuideCharacterCell::OnEnabled() { PlayLook(1); }

void GuideCharacterCell::OnClickCell() { Call(OnClickedCell, DataIndex()); }
