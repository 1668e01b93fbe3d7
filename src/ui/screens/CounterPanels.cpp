/*
 * Places small panels at the counter that was tapped and fills them from the player's data. Show
 * moves the panel first and then writes its text; the recovery panel also rewrites its text every
 * second from a routine begun when it is enabled.
 */
#include "ui/screens/CounterPanels.h"

#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "tables/content/UserAccount_Level_Table.h"
#include "ui/helpers/TimeLeft.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

void MoveToCounter(RectTransform& panel, const UIOptions& options, glm::vec2 offset) {
    const Object* counter = options.Get(UIOption::Transform).Get<Object*>();
    if (!counter) return;
    // The offset comes second and on the anchored position, so it counts in the panel's own layout
    // units. Without a counter the panel stays where it is.
    panel.GetTransform().SetPosition(counter->GetTransform().Position());
    panel.SetAnchoredPosition(panel.AnchoredPosition() + offset);
}

}  // namespace

void UICashInfo::Show(const UIOptions& options) {
    MoveToCounter(*_rectTransform, options, _offset);
    UpdateUI();
}

void UICashInfo::UpdateUI() {
    const GameInfoManager& player = Player();
    _freeCashTmp->SetText(ToText(player.GetCurrency("i_free_cash")));
    _cashTmp->SetText(ToText(player.GetCurrency("i_cash")));
}

void UIActionPointRecovery::Show(const UIOptions& options) {
    MoveToCounter(*_remainTimeUiTransform, options, {0, 0});
    UpdateUI();
}

Routine UIActionPointRecovery::Timer() {
    while (true) {
        // Waits first, since Show has already written the text.
        co_await Seconds(1);
        UpdateUI();
    }
}

void UIActionPointRecovery::UpdateUI() {
    const GameInfoManager& player = Player();
    const auto* level = Tables().UserAccount_Level_Table().GetDataByLevel(player.AccountInfo.Level);
    if (!level) return;
    // More points than the maximum count as full too.
    if (player.GetAmount("i_action_point") >= level->max_action_point)
        return ExtensionMethod::ToTableText(*_pointRecoveryTimeTmp, "str_option_full_charge_01");
    // 125 seconds become "02" and "05".
    const int left = static_cast<int>(SecondsToActionPoint());
    ExtensionMethod::ToTableArgs(*_pointRecoveryTimeTmp, {ToText(left / 60, "D2"), ToText(left % 60, "D2")});
}
