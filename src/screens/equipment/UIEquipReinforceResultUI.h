#pragma once

#include "screens/equipment/EquipMenuType.h"
#include "ui/UIBase.h"

class ExImage;
class ExTMPUI;
class OptionInfo;
class Slider;
class UIEquipAwakenIcon;
class UIEquipStatText;

// What a step of growth has brought. A touch closes it.
//
// Options: EnumType (`EquipUIType`), and for each kind
// - Reinforce: Tid and Uid of the piece, Current (the level before), Data (the level now);
// - Awaken: Image (its icon), Value (the tier now), Max (the highest tier), Data (the new stat; may be
// empty);
// - Rebalance: Name, Value and Data (the roll) of the option, Count (of rolls), Amount and Image (their
// cost);
// - Engrave: Tid (the hero), Value (the option).
class UIEquipReinforceResultUI final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    // Opens it after a run of re-rolls, each of which took one of an item.
    static void ShowRebalance(const OptionInfo& option, int rolls, const std::string& costIcon);

    void SetActiveDefaultBtn(bool shown);

    FIELDS(UIEquipReinforceResultUI, _touchText, _reinforceLayer, _rebalanceLayer, _awakenLayout,
           _engraveLayer, _reinforceEquipIcon, _reinforceBeforeValueText, _reinforceCurrentValueText,
           _basicOptionText, _infinityPackOption1Text, _infinityPackOption2Text, _infinityPackOption3Text,
           _rebalanceOptionTypeText, _rebalanceOptionValueText, _rebalanceOptionValueSlider,
           _rebalanceCountText, _rebalanceUseGoodsIcon, _rebalanceUseGoodsText, _beforeTierText,
           _currentTierText, _awakenEquipIcon, _awakenAddSubOption, _engraveCharacterIcon, _engraveOptionText)
    OPTIONAL_FIELDS(UIEquipReinforceResultUI, _currentTierText2, _beforeAwakenIcons, _currentAwakenIcons)

private:
    void ShowReinforce(const UIOptions& options);
    void ShowRebalance(const UIOptions& options);
    void ShowAwaken(const UIOptions& options);
    void ShowEngrave(const UIOptions& options);

    Ref<Object> _touchText;
    Ref<Object> _reinforceLayer;
    Ref<Object> _rebalanceLayer;
    Ref<Object> _awakenLayout;
    Ref<Object> _engraveLayer;

    Ref<ExImage> _reinforceEquipIcon;
    Ref<ExTMPUI> _reinforceBeforeValueText;
    Ref<ExTMPUI> _reinforceCurrentValueText;
    Ref<UIEquipStatText> _basicOptionText;
    Ref<UIEquipStatText> _infinityPackOption1Text;
    Ref<UIEquipStatText> _infinityPackOption2Text;
    Ref<UIEquipStatText> _infinityPackOption3Text;

    Ref<ExTMPUI> _rebalanceOptionTypeText;
    Ref<ExTMPUI> _rebalanceOptionValueText;
    Ref<Slider> _rebalanceOptionValueSlider;
    Ref<ExTMPUI> _rebalanceCountText;
    Ref<ExImage> _rebalanceUseGoodsIcon;
    Ref<ExTMPUI> _rebalanceUseGoodsText;

    Ref<ExTMPUI> _beforeTierText;
    Ref<ExTMPUI> _currentTierText;
    Ref<ExTMPUI> _currentTierText2;
    Ref<ExImage> _awakenEquipIcon;
    std::vector<Ref<UIEquipAwakenIcon>> _beforeAwakenIcons;
    std::vector<Ref<UIEquipAwakenIcon>> _currentAwakenIcons;
    Ref<ExTMPUI> _awakenAddSubOption;

    Ref<ExImage> _engraveCharacterIcon;
    Ref<ExTMPUI> _engraveOptionText;
};
