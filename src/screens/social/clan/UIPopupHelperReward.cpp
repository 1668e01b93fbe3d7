/*
 * Shows how long and how often a hero was lent and the pay for each, with 0 for an option that is
 * missing.
 */
#include "screens/social/clan/UIPopupHelperReward.h"

#include "core/text/TextHelpers.h"
#include "ui/widgets/ExTMPUI.h"

void UIPopupHelperReward::Show(const UIOptions& options) {
    using ExtensionMethod::ToTableArgs;
    UIPopup::Show(options);
    const auto number = [&](UIOption option) {
        const auto* given = options.Find(option);
        return given ? given->Get<int>() : 0;
    };
    // Whole units only: 7500 seconds are 125 minutes and show as 2 hours, 3599 seconds show as 59
    // minutes.
    const int minutes = number(UIOption::Time) / 60;
    _timeTMP->SetText(minutes >= 60 ? ToTableArgs("str_ui_post_remain_time_03", {minutes / 60})
                                    : ToTableArgs("str_ui_post_remain_time_04", {minutes}));
    _countTMP->SetText(ToTableArgs("str_ui_helper_use_count", {number(UIOption::Count)}));
    _timeRewardTMP->SetText(ToText(number(UIOption::Value), "N0"));
    _countRewardTMP->SetText(ToText(number(UIOption::Value2), "N0"));
}
