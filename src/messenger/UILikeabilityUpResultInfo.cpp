/*
 * Opens a popup that compares a hero's affection before and after a gain. ShowFor packs the two
 * experience totals, the rewards and the callback into options; Show unpacks them and turns the
 * totals into levels. ShowUnlock and ShowStats then fill one section each and report whether they
 * had anything to show, which decides whether the detail area appears at all. Closing stops the
 * jingle and runs the callback.
 */
#include "messenger/UILikeabilityUpResultInfo.h"

#include "core/Call.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "net/Replies.h"
#include "state/Shorthands.h"
#include "state/helpers/RewardHelpers.h"
#include "state/helpers/StatHelpers.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "tables/heroes/Character_LikeAbility_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/LikeAbility_Level_Table.h"
#include "tables/heroes/LikeAbility_Stat_Table.h"
#include "tables/heroes/LikeAbility_Stat_Type_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/panels/StatText.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

using namespace shorthands;
using ExtensionMethod::JToken;

namespace {

constexpr const char* Jingle = "sfx_ui_likeability";

}  // namespace

// The new total is read from the player's state, so call this only after the reply has been
// applied there; the old total must come from the caller. For a hero without an affection entry
// nothing opens and onClosed isn't called.
void UILikeabilityUpResultInfo::ShowFor(const std::string& heroTid, int expBefore, JToken reply,
                                        std::function<void()> onClosed) {
    const auto* affection = Player().LikeAbilityinfo.TryGetData(heroTid);
    if (!affection) return;
    UIManager::Instance()->Show<UILikeabilityUpResultInfo>(
        {{UIOption::Tid, heroTid},
         {UIOption::Int, expBefore},
         {UIOption::Int2, affection->CumulativeExp},
         {UIOption::Reward, Utils::ToRewardCellDatas(At(reply, {"levelupreward", "reward"}))},
         {UIOption::OnClickClosed, std::move(onClosed)}});
}

void UILikeabilityUpResultInfo::Init() {
    UIBase::Init();
    _rewardScroll->Init();
    for (const auto& cell : _rewardScroll->GetCellToList<ItemCell>()) cell->SetCellDatas(_dataList);
}

void UILikeabilityUpResultInfo::Show(const UIOptions& options) {
    _dataList.clear();
    // A number missing from the options counts as 0.
    const auto number = [&](UIOption option) {
        const Value* value = options.Find(option);
        return value ? value->Get<int>() : 0;
    };
    // Taken before the hero is checked, so that the early close below still reaches the caller.
    if (const Value* onClose = options.Find(UIOption::OnClickClosed))
        _onClose = onClose->Get<std::function<void()>>();
    if (const Value* reward = options.Find(UIOption::Reward))
        _dataList = reward->Get<SharedList<ItemCellData>>();
    const Value* hero = options.Find(UIOption::Tid);
    const std::string heroTid = hero ? hero->Get<std::string>() : "";
    if (heroTid.empty()) return Close(true);

    const auto& levels = Tables().LikeAbility_Level_Table();
    const int before = levels.GetLevelByTotalExp(number(UIOption::Int));
    const int level = levels.GetLevelByTotalExp(number(UIOption::Int2));
    ExtensionMethod::ToTableText(*_likeabilityLevelTmp, "str_ui_talk_affection", {level});
    // Both are called up front, because inside the condition below a first true would skip the
    // second and leave its section unfilled.
    const bool hasUnlock = ShowUnlock(heroTid, before, level), hasStats = ShowStats(heroTid, before, level);
    _rewardObject->SetActive(!_dataList.empty());
    _detailObject->SetActive(hasUnlock || hasStats || !_dataList.empty());
    _rewardScroll->ActivateCells(static_cast<int>(_dataList.size()));
    AudioManager::Instance()->PoolPlayAudio(Jingle);
}

// Finds the last condition crossed by this rise. With conditions 3, 5 and 8, going from level 2 to
// 5 crosses the first two; the later one wins, opened is 2 and the text key ends in 02. A
// condition equal to the old level was met before and doesn't count.
bool UILikeabilityUpResultInfo::ShowUnlock(const std::string& heroTid, int levelBefore, int level) {
    const auto* affection = Tables().Character_LikeAbility_Table().TryGetData(heroTid);
    int opened = 0;
    for (int i = 0; affection && i < std::ssize(affection->open_condition_likeability_level); ++i)
        if (const int needed = affection->open_condition_likeability_level[i];
            levelBefore < needed && needed <= level)
            opened = i + 1;
    _portraitObject->SetActive(opened > 0);
    if (opened == 0) return false;
    if (const auto* hero = Tables().Character_PC_Table().TryGetData(heroTid))
        ExtensionMethod::SetSprite(*_portraitImage, hero->char_icon_square_01);
    ExtensionMethod::ToTableText(*_unlockTmp, fmt::format("str_ui_record_unlock_alarm_{:02}", opened));
    return true;
}

// Only what has risen.
bool UILikeabilityUpResultInfo::ShowStats(const std::string& heroTid, int levelBefore, int level) {
    const auto& stats = Tables().LikeAbility_Stat_Table();
    const auto type = Tables().LikeAbility_Stat_Type_Table().GetTypeByCharacterTid(heroTid);
    const auto before = stats.GetStatByLevel(type, levelBefore);
    int line = 0;
    for (const auto& [stat, value] : stats.GetStatByLevel(type, level)) {
        const float rise = value - before.Get(stat);
        const auto text = ItemAt(_statTexts, line);
        if (!text || rise <= 0) continue;
        if (const auto icon = ItemAt(_statIcons, line))
            ExtensionMethod::SetSprite(*icon, ExtensionMethod::ToIconName(stat));
        text->UpdateStat(stat, ExtensionMethod::GetOptType(stat), before.Get(stat), rise);
        ++line;
    }
    // By now line is the number of filled widgets; texts and icons get the same number, so that
    // they stay paired.
    ShowFirst(_statTexts, line);
    ShowFirst(_statIcons, line);
    _statObject->SetActive(line > 0);
    return line > 0;
}

// The callback comes last, so whatever it opens finds this popup already closed.
void UILikeabilityUpResultInfo::Close(bool needCached) {
    UIBase::Close(needCached);
    AudioManager::Instance()->StopAudio(Jingle);
    Call(_onClose);
}
