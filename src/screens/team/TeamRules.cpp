/*
 * Holds the rules that team screens share: whether a borrowed hero may stay, which event a stage
 * belongs to, and how bonus and power are written. CheckHelper reports its verdict through a
 * callback, at once or after the server's answer, so callers have to continue there. The other
 * functions work directly on the team, stage and tables they are given.
 */
#include "screens/team/TeamRules.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/HelperInfo.h"
#include "tables/battle/StageRows.h"
#include "tables/content/Event_Bonus_Character_Table.h"
#include "tables/content/Event_Story_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void TeamRules::RemoveHelper(SarnTeamData& team, const SarnInfo& helper) {
    // Lender and slot together identify a borrowed hero; the same lender with another slot is a
    // different one and stays.
    const auto present = team.Helper();
    if (present && present->HelperTargetKey == helper.HelperTargetKey &&
        present->HelperSlotIndex == helper.HelperSlotIndex)
        team.DropHelper();
}

void TeamRules::CheckHelper(const std::shared_ptr<SarnInfo>& hero,
                            std::function<void(HelperVerdict)> decided) {
    using enum HelperVerdict;
    // An own hero or an empty place is decided before this call returns, without a request.
    if (!IsHelper(hero)) return decided(Stays);
    const auto decide = [decided](HelperVerdict verdict) {
        if (verdict != Stays) Toast("str_clan_helper_use_deny_01");
        decided(verdict);
    };
    const auto lent = Player().HelperInfo.GetClanHelperData(hero->HelperTargetKey, hero->HelperSlotIndex);
    // Without a record of the loan there is nothing to send, so the hero is refused without asking
    // the server.
    if (!lent) return decide(Refused);
    Session().RequestHelperChoose(
        Player().ClanInfo.GetUserClanId(), hero->HelperTargetKey, hero->HelperSlotIndex, *lent,
        [=](JToken, bool isBorrowed) {
            // Even when the server agrees, the lender's slot may hold another hero than the one in
            // the team. If the record names a different id, the verdict is Replaced, and the
            // player gets the same toast as for Refused.
            decide(!isBorrowed ? Refused : lent->PcTid == hero->Tid ? Stays : Replaced);
        });
}

std::string TeamRules::EventOf(const Stage_TableData* stage) {
    if (!stage || stage->contents_type_id != Consts::CONTENTS_TYPE_ID::event_main) return "";
    return Tables().Event_Story_Table().GetEventData(stage->theme_id).tid;
}

std::string TeamRules::EventBonusText(const std::string& eventTid, const SarnTeamData* team) {
    const auto& bonuses = Tables().Event_Bonus_Character_Table();
    float sum = 0;
    // No team is treated as one without heroes and sums to 0. Bonus heroes of 10 and 5 beside a
    // hero without a bonus make 15.
    for (const auto& hero : team ? team->Heroes() : SharedList<SarnInfo>())
        if (bonuses.IsBounusCharacter(eventTid, hero->Tid)) sum += bonuses.GetBonusValue(eventTid, hero->Tid);
    return ToText(sum) + "%";
}

void TeamRules::ShowPower(ExTMPUI& label, const SarnTeamData& team, const Stage_TableData* stage) {
    const int power = team.GetCombatPower();
    ExtensionMethod::ToTableText(label, "str_ui_team_power", {power});
    // Reaching the need is enough: if a stage asks for 5000, 4999 is red and 5000 white. Without a
    // stage it is white.
    ExtensionMethod::SetColor(label, stage && power < stage->need_team_power ? "#FF6B6B" : "#FFFFFF");
}
