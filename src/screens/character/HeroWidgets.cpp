/*
 * Draws the widgets of the hero's screen from values that are handed in or looked up by the hero's
 * id. They share no state: the experience bar runs as a routine over several frames, the menu
 * buttons drive an animator, and the illustration holder moves one object between several places.
 */
#include "screens/character/HeroWidgets.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/heroes/Character_Level_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UICharacterExp::Init(const std::string& tid, int gainedExp) {
    const auto hero = Player().CharacterInfo.GetSarn(tid);
    // An unknown hero leaves the widget as it was, not even switched on.
    if (!hero || !hero->Row()) return;
    SetActive(true);
    ExtensionMethod::SetSprite(*_characterPotraitImage, hero->Row()->char_icon_square_01);
    // Sets the bar's maximum before its value. The run then adds gainedExp to the level and
    // experience the hero has at this moment.
    ShowLevel(hero->Level);
    _characterExpSlider->SetValue(static_cast<float>(hero->Exp));
    _fill.Restart(*this, FillExp(hero->Level, hero->GetMaxLevel(), static_cast<float>(gainedExp)));
}

void UICharacterExp::ShowLevel(int level) {
    _characterLevelTMP->SetText(ToText(level));
    _characterExpSlider->SetMax(static_cast<float>(Tables().Character_Level_Table().GetExp(level, 0)));
}

Routine UICharacterExp::FillExp(int level, int highestLevel, float gainedExp) {
    constexpr float length = 1.5f;
    for (float elapsed = 0; elapsed < length;) {
        // Clips the last step so that the steps add up to 1.5 seconds. With a gain of 300, a frame
        // of 0.1 seconds adds 300 * 0.1 / 1.5 = 20.
        const float step = std::min(Clock::DeltaTime(), length - elapsed);
        elapsed += step;
        _characterExpSlider->SetValue(_characterExpSlider->Value() + gainedExp * step / length);
        if (_characterExpSlider->Value() >= _characterExpSlider->Max()) {
            // At the highest level the run ends early and the bar stays full.
            if (level >= highestLevel) co_return;
            ShowLevel(++level);
            _characterExpSlider->SetValue(0);
        }
        co_await NextFrame();
    }
}

void UICharacterMenu::Initialize(bool isSelected) {
    // Starts from the opposite state, or Change would find nothing to do and return.
    Selected = !isSelected;
    Change(isSelected);
    // Starts the state at its end, so the pose appears without its movement.
    if (auto* animator = Get<Animator>()) animator->Play(isSelected ? "Select" : "Deselect", 0, 1);
}

void UICharacterMenu::Change(bool isSelected) {
    if (std::exchange(Selected, isSelected) == isSelected) return;
    if (auto* animator = Get<Animator>()) animator->SetTrigger(isSelected ? "Select" : "Deselect");
}

void UICharacterLevel::UpdateUI(int value, int maximum) {
    _value->SetText(ToText(value));
    _maxValue->SetText(Format("/{0}", maximum));
    // Comes after both texts, since the layout depends on their new contents.
    if (_layoutGroup) _layoutGroup->UpdateLayoutGroup();
}

void UICharacterLevelUpStatText::SetText(const std::string& tid) {
    const auto hero = Player().CharacterInfo.GetSarn(tid);
    if (!hero || !hero->Row()) return;
    for (const auto& text : {_beforeStatTypeText, _nextStatTypeText})
        text->SetText(ExtensionMethod::ToTableText(_statType));
    // Compares the row's stat one level below with the present one: for a hero at level 12, the
    // values of 11 and 12.
    _beforeStatValue->SetText(ToText(hero->Row()->GetStat(_statType, hero->Level - 1)));
    _nextStatValue->SetText(ToText(hero->Row()->GetStat(_statType, hero->Level)));
}

void UICharacterLevelUpStatText::SetText(float before, float after) {
    // Changes the values alone; the names of the stat stay as they were.
    _beforeStatValue->SetText(ToText(before, "0.0"));
    _nextStatValue->SetText(ToText(after, "0.0"));
}

void UICharacterMainOptionUI::UpdateSelcetUI(bool isSelected) { SetShown(_selectImage, isSelected); }

void UICharacterMainOptionUI::OnClickOption() { Call(_callback, OptionTid); }

void UIMyeongbuIllust::Setup() {
    _illustTypeDic.clear();
    for (const auto& [type, name] : {std::pair{IllustType::Default, "DefaultParent"},
                                     {IllustType::Gacha, "GachaParent"},
                                     {IllustType::Special, "SpecialParent"}})
        if (Object* place = GetObject().Find(name)) _illustTypeDic.Set(type, place);
    _nonExistimage = GetObject().Find("_nonExistimage");
    _illust = GetObject().Find("Illust");
}

void UIMyeongbuIllust::Show(IllustType type) {
    SetActive(true);
    GetTransform().SetLocalPosition({});
    GetTransform().SetLocalScale(glm::vec3(1));
    const auto place = _illustTypeDic.Get(type);
    // Remembers what is really shown, so Display repeats it. If Gacha has no place, the type
    // becomes Image, _nonExistimage goes on and _illust goes off.
    _illustType = place ? type : IllustType::Image;
    SetShown(_nonExistimage, !place);
    SetShown(_illust, place.Get() != nullptr);
    if (!place || !_illust) return;
    const auto canvas =
        type == IllustType::Special ? Consts::UICanvasType::UIModel : Consts::UICanvasType::UIIllust;
    // The layer follows the canvas: UIModel for Special, UIIllust for the other places.
    _illust->SetLayer(UIManager::Instance()->GetCanvas(canvas)->GetObject().Layer(), true);
    place->SetActive(true);
    _illust->SetParent(place);
    // Clears the offset and scale left from the former place, so the illustration sits exactly on
    // the new one.
    _illust->GetTransform().SetLocalPosition({});
    _illust->GetTransform().SetLocalScale(glm::vec3(1));
    if (auto* converter = _illust->Get<SpineConverter>()) converter->UpdateParent(type);
}
