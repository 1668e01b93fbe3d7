/*
 * Makes the records for two kinds of list lines and draws them. LinesOf and LevelsAfter build
 * lists that the screens keep and give to their cells, and ShowRecord fills one cell from one
 * record. A stat record carries its value, whereas a level record carries only a tid, whose row is
 * looked up at each drawing.
 */
#include "screens/heroes/abilities/AbilityCells.h"

#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "tables/content/User_Ability_Table.h"
#include "ui/widgets/ExTMPUI.h"

#include <cmath>
#include <ranges>

using namespace shorthands;

SharedList<AbilityBonusStatCellData> AbilityBonusStatCell::LinesOf(const Stats& stats, const Stats& before) {
    SharedList<AbilityBonusStatCellData> lines;
    for (const auto& [stat, value] : stats)
        lines.push_back(std::make_shared<AbilityBonusStatCellData>(
            AbilityBonusStatCellData{stat, value, before.Get(stat) < value}));
    return lines;
}

void AbilityBonusStatCell::ShowRecord(AbilityBonusStatCellData& stat) {
    const bool isShare = ExtensionMethod::GetOptType(stat.StatType) == Consts::OPT_TYPE::rate;
    _statTypeTmp->SetText(ExtensionMethod::ToTableText(stat.StatType));
    // Rounds to two decimals: 3.14159 becomes 314.159, then 314, then 3.14. A rate only gets its
    // sign here, as these values are not in hundredths like those of the table rows below.
    _statValueTmp->SetText(ToText(std::nearbyint(stat.StatValue * 100) / 100) + (isShare ? "%" : ""));
    for (const auto& text : {_statTypeTmp, _statValueTmp})
        text->colour = stat.IsChanged ? _changedColor : _normalColor;
}

SharedList<AbilityBonusPopupCellData> AbilityBonusPopupCell::LevelsAfter(int level, Consts::ATTRIBUTE style) {
    SharedList<AbilityBonusPopupCellData> levels;
    // Level n is entry n - 1, so at level 3 the first one left is level 4, and at the highest
    // level the list is empty. The level must not be negative.
    for (const std::string& tid :
         Tables().User_Ability_Table().GetTidsByStyle(style) | std::views::drop(level))
        levels.push_back(std::make_shared<AbilityBonusPopupCellData>(AbilityBonusPopupCellData{tid}));
    return levels;
}

void AbilityBonusPopupCell::ShowRecord(AbilityBonusPopupCellData& level) {
    const auto* row = Tables().User_Ability_Table().TryGetData(level.Tid);
    if (!row) return;
    _levelTmp->SetText(ToText(row->ability_level));
    _needPointTmp->SetText(ToText(row->cost_point));
    const struct {
        Consts::STAT_APPLY stat;
        int type;
        int value;
    } stats[] = {{row->stat_apply, row->opt_type, row->apply_stat_value},
                 {row->stat_apply2, row->opt_type2, row->apply_stat_value2},
                 {row->stat_apply3, row->opt_type3, row->apply_stat_value3}};
    // Bounded by both sizes, so a cell laid out with fewer than three texts shows just the first
    // stats.
    for (std::size_t i = 0; i < std::min(_statTmps.size(), std::size(stats)); ++i) {
        const auto& [stat, type, value] = stats[i];
        _statTmps[i]->SetActive(stat != Consts::STAT_APPLY::None);
        // A type other than 0 means a share kept in hundredths of a percent: 1250 reads 12.5%, but
        // with type 0 it reads 1250.
        _statTmps[i]->SetText(Format("{0} +{1}{2}", ExtensionMethod::ToTableText(stat),
                                     static_cast<float>(value) / (type != 0 ? 100.0f : 1.0f),
                                     type != 0 ? "%" : ""));
    }
}
