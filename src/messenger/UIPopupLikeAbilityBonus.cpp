/*
 * Fills a popup about one hero's affection: a scroll list with one cell per level, and above it
 * the bonuses that hold at the player's present level with that hero. Init hands the shared
 * _dataList to the scroll's cells, and each Show refills that list before it activates the cells.
 * The entries all carry the same hero id, so a cell derives its level from its position in the
 * list. The cells read only tables, while the upper part also needs the player's own affection
 * record.
 */
#include "messenger/UIPopupLikeAbilityBonus.h"

#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "tables/heroes/Character_LikeAbility_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/LikeAbility_Level_Table.h"
#include "tables/heroes/LikeAbility_Stat_Table.h"
#include "tables/heroes/LikeAbility_Stat_Type_Table.h"
#include "tables/heroes/LikeAbility_Talk_Reward_Table.h"
#include "ui/cells/RewardRow.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/panels/StatText.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

using namespace shorthands;

namespace {

// The option type is derived from the stat, so callers pass only the stat and its number. The
// cells and the upper part both go through here and so show a bonus in the same way.
void ShowBonus(StatText& line, Consts::STAT_APPLY stat, float bonus) {
    line.UpdateStat(stat, ExtensionMethod::GetOptType(stat), 0, bonus);
}

// Bonus rows are stored by stat type, not by hero, so heroes of one type share the same rows.
Consts::LIKEABILITY_STAT_TYPE TypeOf(const std::string& heroTid) {
    return Tables().LikeAbility_Stat_Type_Table().GetTypeByCharacterTid(heroTid);
}

}  // namespace

void LikeabilityRewardCell::ShowRecord(LikeabilityRewardCellData& hero) {
    // Indexes start at 0 and levels at 1: the cell at index 4 shows level 5.
    const int level = DataIndex() + 1;
    _rankTmp->SetText(ExtensionMethod::ToLevelText(level));
    UpdateStatUI(hero.Tid, level);
    UpdateRewardUI(hero.Tid, level);
}

void LikeabilityRewardCell::UpdateStatUI(const std::string& heroTid, int level) {
    const auto* row =
        ItemAt(Tables().LikeAbility_Stat_Table().GetDatasByStatType(TypeOf(heroTid)), level - 1);
    // Walks the widgets, not the table's values, so that a line left on by the cell's previous
    // level is switched off when this level has nothing for it.
    for (int i = 0; i < std::ssize(_statTexts); ++i) {
        const int value = row ? ItemAt(row->stat_value, i) : 0;
        // Without a row the value is 0, so the first half of the test fails and `row` isn't
        // dereferenced in the second.
        const bool isShown = value > 0 && i < std::ssize(row->likeability_stat_apply);
        const auto& line = _statTexts[i];
        line->SetActive(isShown);
        if (isShown) ShowBonus(*line, ItemAt(row->likeability_stat_apply, i), static_cast<float>(value));
    }
}

void LikeabilityRewardCell::UpdateRewardUI(const std::string& heroTid, int level) {
    const auto& rewards = Tables().LikeAbility_Talk_Reward_Table();
    std::string group;
    // The test for an empty group keeps the first group found for this level; later rows of the
    // same level don't replace it.
    for (const std::string& tid : rewards.GetTidListByCharacter(heroTid))
        if (const auto* row = rewards.TryGetData(tid); row && row->likeability_lv == level && group.empty())
            group = row->likeability_reward_01;
    _rewardCells->ShowGroup(group);

    const auto* affection = Tables().Character_LikeAbility_Table().TryGetData(heroTid);
    // The place of this level in the hero's list of opening levels, counted from 1, or 0 when it
    // isn't there. With levels {3, 5, 8}, level 5 gives 2 and the text key
    // str_ui_record_unlock_msg_02, while level 4 gives 0 and hides the object.
    int record = 0;
    if (affection) {
        const auto& levels = affection->open_condition_likeability_level;
        const auto place = std::ranges::find(levels, level);
        if (place != levels.end()) record = static_cast<int>(place - levels.begin()) + 1;
    }
    _recordRewardObject->SetActive(record > 0);
    if (record == 0) return;
    if (const auto* hero = Tables().Character_PC_Table().TryGetData(heroTid))
        ExtensionMethod::SetSprite(*_recordRewardImage, hero->char_icon_square_02);
    ExtensionMethod::ToTableText(*_recordRewardTmp, fmt::format("str_ui_record_unlock_msg_{:02}", record));
}

void UIPopupLikeAbilityBonus::Init() {
    UIBase::Init();
    _rewardScroll->Init();
    for (const auto& cell : _rewardScroll->GetCellToList<LikeabilityRewardCell>())
        cell->SetCellDatas(_dataList);
}

void UIPopupLikeAbilityBonus::Show(const UIOptions& options) {
    const Value* hero = options.Find(UIOption::Tid);
    if (!hero) return;
    UpdateData(hero->Get<std::string>());
    UpdateUI(hero->Get<std::string>());
}

void UIPopupLikeAbilityBonus::UpdateData(const std::string& heroTid) {
    // The lower limit wins: with _showMaxLevel at 100 and a table that ends at 40, the list gets
    // 40 entries.
    const int levels = std::min(_showMaxLevel, Tables().LikeAbility_Level_Table().GetMaxLevel());
    _dataList.clear();
    for (int i = 0; i < levels; ++i)
        _dataList.push_back(std::make_shared<LikeabilityRewardCellData>(heroTid));
    _rewardScroll->ActivateCells(levels);
}

void UIPopupLikeAbilityBonus::UpdateUI(const std::string& heroTid) {
    const auto* affection = Player().LikeAbilityinfo.TryGetData(heroTid);
    // The level list doesn't depend on this record, and Show has already filled it by now.
    if (!affection) return;
    ExtensionMethod::ToTableText(*_likeAbilityLevelTmp, "str_ui_talk_affection", {affection->Level});
    // Counts the lines written, so that texts and icons are both cut to the same length after the
    // loop. The loop ends early when there is no text widget left for a stat.
    int line = 0;
    for (const auto& [stat, value] :
         Tables().LikeAbility_Stat_Table().GetStatByLevel(TypeOf(heroTid), affection->Level)) {
        const auto text = ItemAt(_statTextArray, line);
        if (!text) break;
        // Icons are optional, so a missing one skips only the sprite and the text is still
        // written.
        if (const auto icon = ItemAt(_statIconArray, line))
            ExtensionMethod::SetSprite(*icon, ExtensionMethod::ToIconName(stat));
        ShowBonus(*text, stat, value);
        ++line;
    }
    ShowFirst(_statTextArray, line);
    ShowFirst(_statIconArray, line);
}
