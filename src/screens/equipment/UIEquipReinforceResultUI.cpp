/*
 * Shows what one step of growth has brought to a piece or a hero. Show reads the kind from the
 * options, turns on the layer that belongs to it and hands the same options to the method for that
 * kind. These methods take their values through OptionOf, so a missing key shows as a blank or a
 * zero. The static ShowRebalance is the sending side: it packs the options that its private
 * namesake unpacks, so a change of keys or types in one has to be made in the other as well.
 */
#include "screens/equipment/UIEquipReinforceResultUI.h"

#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Slider.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/items/OptionInfo.h"
#include "tables/PlainTables.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Equipment_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/UIEquipAwakenIcon.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/panels/UIEquipStatText.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// A missing key gives T(): 0 for a number, an empty string for text. Callers that must tell a
// missing value from a zero need Find itself.
template <class T>
T OptionOf(const UIOptions& options, UIOption key) {
    const Value* value = options.Find(key);
    return value ? value->Get<T>() : T();
}

std::string LevelText(int level) { return Format("+{0}", level); }

}  // namespace

// The number of rolls goes in twice, as the count and as the cost: 5 rolls are shown as 5 tries
// and 5 of the item spent.
void UIEquipReinforceResultUI::ShowRebalance(const OptionInfo& option, int rolls,
                                             const std::string& costIcon) {
    UIManager::Instance()->Show<UIEquipReinforceResultUI>({{UIOption::EnumType, EquipUIType::Rebalance},
                                                           {UIOption::Name, option.OptionName()},
                                                           {UIOption::Value, option.ValueString},
                                                           {UIOption::Data, option.GetBaseValue()},
                                                           {UIOption::Count, rolls},
                                                           {UIOption::Amount, rolls},
                                                           {UIOption::Image, costIcon}});
}

void UIEquipReinforceResultUI::Show(const UIOptions& options) {
    const Value* kind = options.Find(UIOption::EnumType);
    // Without a kind nothing is touched, so the layers stay as they were.
    if (!kind) return;
    const auto type = kind->Get<EquipUIType>();
    // All four layers are set, also the three that go off, as this screen may have shown another
    // kind before.
    _reinforceLayer->SetActive(type == EquipUIType::Reinforce);
    _awakenLayout->SetActive(type == EquipUIType::Awaken);
    _rebalanceLayer->SetActive(type == EquipUIType::Rebalance);
    _engraveLayer->SetActive(type == EquipUIType::Engrave);
    // Every Show turns the touch text on again. Whoever wants it hidden has to call
    // SetActiveDefaultBtn(false) after Show.
    SetActiveDefaultBtn(true);
    switch (type) {
        case EquipUIType::Reinforce: return ShowReinforce(options);
        case EquipUIType::Awaken: return ShowAwaken(options);
        case EquipUIType::Rebalance: return ShowRebalance(options);
        case EquipUIType::Engrave: return ShowEngrave(options);
    }
}

void UIEquipReinforceResultUI::ShowReinforce(const UIOptions& options) {
    const auto tid = OptionOf<std::string>(options, UIOption::Tid);
    const auto uid = OptionOf<std::string>(options, UIOption::Uid);
    const int before = OptionOf<int>(options, UIOption::Current);
    const auto* piece = Tables().Equipment_Table().TryGetData(tid);
    const auto* pack = Tables().InfinityPack_Table().TryGetData(tid);
    // The comparison leans on the order of the enum: every type up to and including Void gets the
    // three lines of a pack. A tid that the equipment table knows never does.
    const bool strikes = !piece && pack && pack->infinity_pack_type <= Consts::INFINITY_PACK_TYPE::Void;

    _basicOptionText->SetActive(!strikes);
    using enum PackTexts::Line;
    for (const auto& [text, line] : {std::pair(_infinityPackOption1Text, Damage),
                                     {_infinityPackOption2Text, Probability},
                                     {_infinityPackOption3Text, Cooldown}}) {
        text->SetActive(strikes);
        if (strikes) text->SetDataToResultUI(uid, before, line);
    }
    // Three cases remain apart here: a piece shows the stat of its item type, a pack without the
    // three lines uses the overload that takes no stat, and one with them was filled in the loop
    // above.
    if (piece)
        _basicOptionText->SetDataToResultUI(uid, ExtensionMethod::GetStatType(piece->item_type), before);
    else if (!strikes)
        _basicOptionText->SetDataToResultUI(uid, before);

    // A tid that neither table knows keeps the icon that was there; without this check the null
    // pack would be read.
    if (piece || pack)
        ExtensionMethod::SetSprite(*_reinforceEquipIcon, piece ? piece->equip_icon : pack->equip_icon);
    // From level 3 to level 5 the two texts read "+3" and "+5".
    _reinforceBeforeValueText->SetText(LevelText(before));
    _reinforceCurrentValueText->SetText(LevelText(OptionOf<int>(options, UIOption::Data)));
    AudioManager::Instance()->PoolPlayAudio("sfx_equip_reinforce_success");
}

void UIEquipReinforceResultUI::ShowRebalance(const UIOptions& options) {
    _rebalanceOptionTypeText->SetText(OptionOf<std::string>(options, UIOption::Name));
    _rebalanceOptionValueText->SetText(OptionOf<std::string>(options, UIOption::Value));
    _rebalanceOptionValueSlider->SetValue(OptionOf<float>(options, UIOption::Data));
    _rebalanceCountText->SetText(
        ExtensionMethod::ToTableArgs("str_ui_tuning_count_01", {OptionOf<int>(options, UIOption::Count)}));
    _rebalanceUseGoodsText->SetText(ToText(OptionOf<int>(options, UIOption::Amount)));
    ExtensionMethod::SetSprite(*_rebalanceUseGoodsIcon, OptionOf<std::string>(options, UIOption::Image));
}

void UIEquipReinforceResultUI::ShowAwaken(const UIOptions& options) {
    const int tier = OptionOf<int>(options, UIOption::Value);
    const int steps = OptionOf<int>(options, UIOption::Max);
    // The tier number is used as the value of the grade itself, so the tier before has to be a
    // valid grade too.
    const auto tierText = [](int value) {
        return ExtensionMethod::EquipGradeString(static_cast<Consts::EQUIP_GRADE>(value));
    };
    // Lights the first icons of a row: with 2 taken, those at 0 and 1 are lit and the others are
    // not. The counter moves on after each comparison.
    const auto showSteps = [steps](const auto& icons, int taken) {
        ShowFirst(icons, steps);
        for (int step = 0; const auto& icon : icons) {
            icon->ActiveAnimator(false);
            icon->ActiveIcon(step++ < taken);
        }
    };
    // At tier 3 the row before has 2 icons lit and the current one 3. At tier 1 the row before has
    // none lit.
    showSteps(_beforeAwakenIcons, tier - 1);
    showSteps(_currentAwakenIcons, tier);
    ExtensionMethod::SetSprite(*_awakenEquipIcon, OptionOf<std::string>(options, UIOption::Image));
    _beforeTierText->SetText(tierText(tier - 1));
    _currentTierText->SetText(tierText(tier));
    // This text is an optional field, so a layout may do without it.
    if (_currentTierText2) _currentTierText2->SetText(tierText(tier));

    const auto newStat = OptionOf<std::string>(options, UIOption::Data);
    // An awakening that brings no new stat hides the line. Its text is still set, but nobody sees
    // it.
    _awakenAddSubOption->SetActive(!newStat.empty());
    _awakenAddSubOption->SetText(ExtensionMethod::ToTableArgs("str_ui_equip_awaken_option_01", {newStat}));
}

void UIEquipReinforceResultUI::ShowEngrave(const UIOptions& options) {
    const auto* hero =
        Tables().Character_PC_Table().TryGetData(OptionOf<std::string>(options, UIOption::Tid));
    // An unknown hero leaves the icon as it was, while the option is shown all the same.
    if (hero) ExtensionMethod::SetSprite(*_engraveCharacterIcon, hero->char_icon_square_02);
    _engraveOptionText->SetText(OptionOf<std::string>(options, UIOption::Value));
}

void UIEquipReinforceResultUI::SetActiveDefaultBtn(bool shown) { _touchText->SetActive(shown); }
