/*
 * Shows the floor, the reward of a cleared stage and a notice that fades. Show opens the panel
 * without a reward. Clear fills in the reward and the floor of the stage it is given and starts
 * the notice, which runs on over the next frames, while the reward stays until CloseReward.
 */
#include "combat/battle/hud/UICombatInfinity.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/ui/Canvas.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/cells/CellHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

void UICombatInfinity::Show(const Stage_TableData* stage) {
    if (!stage) return;
    SetActive(true);
    CloseReward();
    UpdateLevel(stage->stage_id);
}

void UICombatInfinity::Clear(const std::string& stageTid) {
    // The old notice is stopped and hidden before the lookup, so that an unknown stage does not
    // leave one half faded.
    _next.Stop();
    _nextObj->SetActive(false);
    const Stage_TableData* stage = shorthands::Tables().Stage_Table().TryGetData(stageTid);
    if (!stage) return;
    ShowReward(stage->first_reward_clear);
    UpdateLevel(stage->stage_id);
    _next.Restart(*this, ShowNext());
}

Routine UICombatInfinity::ShowNext() {
    constexpr float shownSeconds = 2, fadeSeconds = 0.5f;
    _nextObj->SetActive(true);
    const Ref<CanvasGroup> look = _nextObj->Get<CanvasGroup>();
    if (look) look->alpha = 1;
    co_await Seconds(shownSeconds);
    // Alpha falls in a line from 1: with 0.25 seconds left it is 0.5. Without a canvas group there
    // is no fade, and the notice goes right after the two seconds.
    for (float left = fadeSeconds; look && left > 0; left -= Clock::DeltaTime()) {
        look->alpha = left / fadeSeconds;
        co_await NextFrame();
    }
    _nextObj->SetActive(false);
}

void UICombatInfinity::UpdateLevel(int level) { ExtensionMethod::ToTableArgs(*_levelTMP, {level}); }

void UICombatInfinity::ShowReward(const std::vector<std::string>& rewardTids) {
    const TableManager& tables = shorthands::Tables();
    std::vector<const Reward_TableData*> rows;
    for (const std::string& tid : rewardTids)
        std::ranges::copy(tables.Reward_Table().GetDatas(tid), std::back_inserter(rows));

    // The shorter of the two lists sets the number of slots. With three slots and two rows the
    // third slot is hidden; with five rows the last two are left out.
    for (std::size_t slot = 0; slot < std::min(_rewardImages.size(), _rewardTMPs.size()); ++slot) {
        const auto look =
            slot < rows.size() ? ItemLook::Of(rows[slot]->item_tid, rows[slot]->item_type) : std::nullopt;
        _rewardImages[slot]->SetActive(look.has_value());
        _rewardTMPs[slot]->SetActive(look.has_value());
        if (!look) continue;
        _rewardImages[slot]->SetLocalizeId(look->icon);
        _rewardTMPs[slot]->SetText(ExtensionMethod::ToTableText(look->nameId) + " X " +
                                   std::to_string(rows[slot]->item_min));
    }
    _rewardObj->SetActive(!rows.empty());
}

void UICombatInfinity::CloseReward() { _rewardObj->SetActive(false); }
