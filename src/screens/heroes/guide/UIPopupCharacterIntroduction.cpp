/*
 * Fills a pop-up with one hero's portrait, traits and skills, and keeps the game still while it is
 * open. Init gives every cell the same list, so UpdateUI only has to refill that list and then
 * tell each cell which index to draw. Show fills the contents before it holds time. HoldTime
 * leaves the way back in _letTimeGo, and OnDisabled runs it.
 */
#include "screens/heroes/guide/UIPopupCharacterIntroduction.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "state/Shorthands.h"
#include "state/helpers/SkillHelpers.h"
#include "tables/battle/Skill_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

using ExtensionMethod::SetSprite;
using ExtensionMethod::ToTableText;

void CharacterSkillIntroductionCell::ShowRecord(CharacterSkillIntroductionCellData& data) {
    const auto* skill = Tables().Skill_Table().TryGetData(data.Tid);
    // A skill id without a row hides the whole cell; a later record that has one shows it again.
    SetActive(skill != nullptr);
    if (!skill) return;
    SetSprite(*_iconImage, skill->skill_icon);
    _categoryTmp->SetText(ExtensionMethod::ToTableString(data.Category));
    _nameTmp->SetText(ToTableText(skill->str));
    _descriptionTmp->SetText(ToTableText(skill->str_short_desc));
    // The layout comes last because the cell's height follows from the texts set above.
    RebuildLayout(Rect());
}

void UIPopupCharacterIntroduction::Init() {
    UIBase::Init();
    // The list is still empty here. UpdateUI never hands it over again, so the cells depend on
    // this same list being refilled.
    for (const auto& cell : _cells) cell->SetCellDatas(_dataList);
}

void UIPopupCharacterIntroduction::Show(const UIOptions& options) {
    // Without a Tid, or with one that has no row, the old contents stay, yet time is held all the
    // same.
    if (const Value* hero = options.Find(UIOption::Tid)) UpdateUI(hero->Get<std::string>());
    HoldTime();
    _scroll->SetNormalisedPosition({0, 1});
}

void UIPopupCharacterIntroduction::UpdateUI(const std::string& heroTid) {
    const auto* hero = Tables().Character_PC_Table().TryGetData(heroTid);
    if (!hero) return;
    SetSprite(*_characterImage, hero->char_icon_square_01);
    SetSprite(*_characterAttributeImage, ExtensionMethod::ToIconId(hero->character_style));
    SetSprite(*_characterClassImage, ExtensionMethod::ToClassIconId(hero->class_type));
    _characterClassTmp->SetText(ToTableText(hero->class_type));
    _characterNameTmp->SetText(ToTableText(hero->str));
    const std::string attribute = ToTableText(ExtensionMethod::AttributeString(hero->character_style));
    _characterSubTypeTmp->SetText(Format(ToTableText("str_ui_attribute_parameter"), attribute));

    using enum Consts::SKILL_CATEGORY;
    _dataList.clear();
    // This order decides which cell shows which skill: cell 0 gets Normal and cell 5 gets Swap.
    // The list must be complete before the cells read it by index below.
    for (const auto category : {Normal, ActiveA, ActiveB, Special, Passive, Swap})
        _dataList.push_back(std::make_shared<CharacterSkillIntroductionCellData>(
            CharacterSkillIntroductionCellData{category, hero->GetSkill(category)}));
    for (int i = 0; const auto& cell : _cells) cell->UpdateCellData(i++);
    for (const auto& group : _layoutGroup) group->UpdateLayoutGroup();
}

// A battle has a hold of its own for each who stops it, so that a pause or slow motion outlives this one.
void UIPopupCharacterIntroduction::HoldTime() {
    // A second Show before the pop-up is disabled must not hold again. Outside a battle it would
    // save the scale of 0 as the one to return to, and time would stay stopped.
    if (_letTimeGo) return;
    if (const Ref<CombatControllerBase> battle = GameManager::CurrentBattle()) {
        const std::string key = "introduction";
        battle->TimeStopStart(key);
        // Keys and sticks would steer the hero behind it.
        if (battle->CanUseController()) battle->SetUseController(ControllType::CombatGuide);
        _letTimeGo = [battle, key] {
            if (!battle) return;
            battle->TimeStopEnd(key);
            // Control goes back only if it is still the guide's; a mode set by something else in
            // the meantime is kept.
            if (battle->UseController() == ControllType::CombatGuide)
                battle->SetUseController(ControllType::CanUse);
        };
    } else {
        // The running scale is captured before it is set to 0, so a game at 1.5 returns to 1.5.
        _letTimeGo = [scale = Clock::TimeScale()] { Clock::SetTimeScale(scale); };
        Clock::SetTimeScale(0);
    }
}

// The member is emptied as it is called, which lets the next Show hold time again.
void UIPopupCharacterIntroduction::OnDisabled() { Call(std::exchange(_letTimeGo, {})); }
