/*
 * Fills two small widgets of the dungeon screens: a line for a buff with its rate, and the
 * player's place in a ranking. Both only write to labels and keep no state between calls.
 */
#include "screens/contents/dungeons/DungeonWidgets.h"

#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "tables/battle/Buff_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIDungeonBonusInfo::Init(const std::string& buffTid, bool applyBuff) {
    const auto* buff = Tables().Buff_Table().TryGetData(buffTid);
    // An unknown buff leaves the texts and colours as they were.
    if (!buff) return;
    _titleTMP->SetText(ExtensionMethod::ToTableText(buff->stat_apply));
    // The table holds hundredths of a percent: 250 becomes 2.5. The divisor is a double so that
    // the fraction survives.
    _effectRateTMP->SetText(ToText(buff->buff_multiplier / 100.0) + "%");
    ExtensionMethod::SetColor(*_titleTMP, applyBuff ? "#FFFFFF" : "#AAAAAA");
    ExtensionMethod::SetColor(*_effectRateTMP, applyBuff ? "#FEDB67" : "#AAAAAA");
}

void UIManjangRankInfo::UpdateRank(const SCRankData* rank) {
    // Without a place, four labels get a dash, while the button's label keeps its text.
    if (!rank) {
        for (const auto& label : {_rankTMP, _ratioTMP, _clearPointTMP, _clearTimeTMP}) label->SetText("-");
        return;
    }
    const auto time = TimeSpan::FromSeconds(std::int64_t{3600 - rank->Score % 3600});
    _rankButtonTMP->SetText("상세 순위");
    _rankTMP->SetText(ToText(rank->Rank));
    _ratioTMP->SetText(ToText(rank->Rate));
    _clearPointTMP->SetText(ToText(rank->Score / 10000));
    _clearTimeTMP->SetText(Format("{0}\"{1}", time.Minutes(), time.Seconds()));
}
