/*
 * Shows the latest roll beside the target and what the run has used up so far, and passes a press
 * of the stop button on to the caller.
 */
#include "screens/equipment/UIEquipRebalancePopup.h"

#include "core/Call.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Slider.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void UIEquipRebalancePopup::Show(const RebalanceProgress& progress, std::function<void()> onStop) {
    SetActive(true);
    // Each roll calls Show again, and the button runs the callback given last.
    _callback = std::move(onStop);
    _statText->SetText(progress.Option);
    _statValueText->SetText(progress.Value);
    _slider->SetValue(progress.Roll);
    _targetStatText->SetText(progress.Target);
    _targetStatValueText->SetText(progress.TargetValue);
    // Seven rolls at the default cost of 1 make 7.
    _useCurrenyText->SetText(ToText(progress.Rolls * progress.CostPerRoll));
    ExtensionMethod::SetSprite(*_currencyIcon, progress.CostIcon);
    _rebalanceCount->SetText(ExtensionMethod::ToTableArgs("str_ui_tuning_count_01", {progress.Rolls}));
    // Comes after the texts, since new ones can change the sizes.
    for (const auto& group : _layoutGroups) group->UpdateLayoutGroup();
    AudioManager::Instance()->PoolPlayAudio("sfx_ui_equip_tuning");
}

void UIEquipRebalancePopup::OnClickStopRebalance() { Call(_callback); }
