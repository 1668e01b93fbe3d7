/*
 * Fills a team slot from the player's own heroes and, separately, the attribute icon of a hero
 * from the table. Init settles whether the place is taken, then hands a found hero on to
 * UpdateStat, which can also be called alone to refresh the numbers. Selection lives in the active
 * state of _selectedObj, with no flag beside it.
 */
#include "ui/panels/SarnSlot.h"

#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/stats/RuntimeStat.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void SarnSlot::Init(const std::string& tid) {
    const auto hero = Player().CharacterInfo.GetSarn(tid);
    // A hero without a table row counts as an empty place, so the code after the early return can
    // use both pointers freely.
    const Character_PC_TableData* row = hero ? hero->Row() : nullptr;
    _tid = tid;
    _plusObj->SetActive(!row);
    _infoObj->SetActive(row);
    _portraitImage->SetActive(row);
    _gradient->keys = row ? _mountGradient : _emptyGradient;
    // Init drops the selection, so a caller that wants it kept must call ActivateSlot afterwards.
    ActivateSlot(false);
    if (!row) return;

    const std::vector<Image*> backgrounds(_gradeBgImages.begin(), _gradeBgImages.end());
    const std::vector<Image*> stars(_gradeImages.begin(), _gradeImages.end());
    Utils::UpdateGrade(backgrounds, stars, hero->Grade);
    ExtensionMethod::SetSprite(*_portraitImage, row->char_icon_square_01);
    ExtensionMethod::SetSprite(*_attributeImage, "UI_ic_ele_" + NameOf(hero->GetAttribute()));
    ExtensionMethod::SetColor(*_attributeLineImage, hero->GetAttribute());
    _levelTMP->SetText(ToText(hero->TotalLevel()));
    _combatPowerTMP->SetText(ToText(hero->GetTotalCombatPower()));
    UpdateStat(*hero);
}

void SarnSlot::UpdateStat(const SarnInfo& hero) {
    if (!hero.RuntimeStat) return;
    const RuntimeStat& stat = *hero.RuntimeStat;
    // The order must match the labels in _statPowerTMPArr, which are paired with these values by
    // position alone.
    const std::vector values{stat.Current_Attack(), stat.Current_Defence(), stat.Max_Hp(), stat.Max_Dp()};
    for (int i = 0; const auto& label : _statPowerTMPArr)
        label->SetText(ToText(SaturatingCast<int>(ItemAt(values, i++))));
}

void SarnSlot::ActivateSlot(bool selected) { _selectedObj->SetActive(selected); }
void SarnSlot::OnClickSlot() { ActivateSlot(!_selectedObj->ActiveSelf()); }
Object& SarnSlot::GetHoverParent() const { return _portraitImage->GetObject(); }

void UIAttributeStat::Init(const std::string& characterTid) {
    if (const auto* hero = Tables().Character_PC_Table().TryGetData(characterTid))
        ExtensionMethod::SetSprite(*_attributeImage, "icon_ui_element_" + NameOf(hero->character_style));
}
