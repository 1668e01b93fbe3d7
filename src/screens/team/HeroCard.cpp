/*
 * Fills a hero's card in two separate steps. ShowRow draws what the table says and needs no owned
 * hero; ShowGrowth draws the player's progress and accepts null. ShowRow uses its required widgets
 * directly, while the widgets of ShowGrowth may be absent from a layout.
 */
#include "screens/team/HeroCard.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "screens/team/UICharacterLimitIcon.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/SarnInfo.h"
#include "tables/heroes/CharacterRows.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

void HeroCard::ShowRow(const Character_PC_TableData& row, bool withCostume) {
    using namespace ExtensionMethod;
    // The bust's name is built from the hero's id, the square icon's name stands in the row.
    // Either can then be turned into the costume's key.
    const std::string portrait =
        _isBust ? ToPortraitName(row.tid, Consts::PORTRAIT_TYPE::team) : row.char_icon_square_01;
    SetSprite(*_characterIcon, withCostume ? ToCostumeKey(portrait, row.tid) : portrait);
    _nameText->SetText(ToTableText(row.str));
    SarnCharacterPropertyIcon(*_attIcon, row.character_style, 1);
    SetSprite(*_typeIcon, GetIconString(row.class_type));
    _subTypeText->SetText(GetSubTypesTableText(row.char_subtype));
    for (const auto& ornament : _attDecoImages) SetColor(*ornament, row.character_style);
}

void HeroCard::ShowGrowth(const SarnInfo* hero) {
    SetShown(_favoriteIcon, hero && hero->IsFavorites);
    // No hero counts as 0 breakthroughs, so a reused card doesn't keep the marks of the hero
    // before.
    if (_limitIcon) _limitIcon->UpdateLimitIcon(hero ? hero->Breakthrough() : 0);
    // Level and power are read from the hero, so they come after this test.
    if (!hero) return;
    if (_levelText) _levelText->SetText(ToText(hero->TotalLevel()));
    if (_combatPowerText) _combatPowerText->SetText(ToText(hero->CombatPower));
}
