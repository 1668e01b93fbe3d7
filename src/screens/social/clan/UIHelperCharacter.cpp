/*
 * Shows the heroes lent from each slot, lets the player change them and collects what they have
 * earned. The screen hands each cell its slot number and HelperData; a cell draws itself and runs
 * a routine that redraws its reward at the end of each term. A tap goes from the cell to the
 * screen, which asks the same cell whether it may be set, opens the picker and sends the choice.
 * Amounts and terms come from the shared HelperInfo, and ShowSlots draws everything from it again
 * after a reply.
 */
#include "screens/social/clan/UIHelperCharacter.h"

#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "screens/social/clan/UIPopupHelperReward.h"
#include "screens/team/UIPopupHelperSelect.h"
#include "state/Shorthands.h"
#include "state/clan/HelperInfo.h"
#include "state/helpers/HeroHelpers.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using ExtensionMethod::ToTableText;

// A slot is empty both without data and with data that names no hero.
bool HelperCharacterCell::HasHero() const { return _helperData && !_helperData->PcTid.empty(); }

void HelperCharacterCell::InitData(int slot, std::shared_ptr<HelperData> helper) {
    _helperCellIndex = slot;
    _helperData = std::move(helper);
    _infoObj->SetActive(HasHero());
    _noInfoObj->SetActive(!HasHero());
    // Slots 0 and 1 get the story text, 2 and up the other one.
    _useTMP->SetText(ToTableText(slot < 2 ? "str_ui_helper_slot_story" : "str_ui_helper_slot_others"));
    // A hero the table doesn't know leaves this null, too: the slot then shows as filled, but with
    // the texts of an empty one and without the routine.
    const auto* hero = HasHero() ? Tables().Character_PC_Table().TryGetData(_helperData->PcTid) : nullptr;
    _name->SetText(ToTableText(hero ? hero->str : "str_ui_count_button_02"));
    _organizationTMP->SetText(
        ToTableText(hero ? "str_ui_team_reset_formation_001" : "str_ui_team_set_formation_001"));
    if (hero)
        ExtensionMethod::SetSprite(*_icon,
                                   ExtensionMethod::ToCostumeKey(hero->char_icon_square_01, hero->tid));
    ShowReward();
    // Stopped first, since the routine reads _helperData at every turn and must not go on for a
    // slot that has been emptied.
    _refresh.Stop();
    if (hero) _refresh.Restart(*this, RefreshReward());
}

std::int64_t HelperCharacterCell::Reward() const {
    return HasHero() ? Player().HelperInfo.GetRewardAmount(*_helperData) : 0;
}

void HelperCharacterCell::ShowReward() {
    _rewardTMP->SetText(ToText(Reward(), "N0"));
    _rewardDimd->SetActive(Reward() <= 0);
}

Routine HelperCharacterCell::RefreshReward() {
    while (true) {
        // At least 1, because it divides below. It is read again each time round, like
        // ReceivedTime, so a change of either counts from the next wait on.
        const int term = std::max(Player().HelperInfo.HelperSetTerm, 1);
        const TimeSpan lent = ExtensionMethod::ServerNow() - DateTime(_helperData->ReceivedTime);
        // With a term of 3600 and 8000 seconds since ReceivedTime, 800 of the current term have
        // passed and the wait is 2800. A ReceivedTime ahead of the server's clock counts as 0.
        const auto passed = static_cast<std::int64_t>(std::max(lent.TotalSeconds(), 0.0)) % term;
        co_await RealSeconds(static_cast<float>(std::max<std::int64_t>(term - passed, 1)));
        ShowReward();
    }
}

bool HelperCharacterCell::OnClickSetHelpler() const {
    const HelperInfo& lending = Player().HelperInfo;
    if (!HasHero()) return true;
    // An UpdateTime of 0 skips this check; otherwise a full term must have passed since then.
    if (_helperData->UpdateTime != 0 && !lending.HasTermPassed(_helperData->UpdateTime)) {
        Toast("str_clan_helper_set_deny_01");
        return false;
    }
    // A reward still waiting blocks the change. The toast depends on whether the term since
    // ReceivedTime is over.
    if (Reward() <= 0) return true;
    Toast(lending.HasTermPassed(_helperData->ReceivedTime) ? "str_clan_helper_set_deny_02"
                                                           : "str_clan_helper_set_deny_01");
    return false;
}

void HelperCharacterCell::OnClickHelperCell() {
    // The screen comes back to this cell through OnClickSetHelpler before it opens the picker.
    if (auto* screen = UIManager::Instance()->GetUI<UIHelperCharacter>())
        screen->OnClickHelperCell(_helperCellIndex);
}

// Others may have called him already, but each reward takes its time.
void HelperCharacterCell::OnClickGetReward() {
    if (!HasHero()) return OnClickRewardDimd();
    if (!Player().HelperInfo.HasTermPassed(_helperData->ReceivedTime))
        return Toast("str_clan_helper_set_deny_01");
    Session().RequestHelperGetReward(HelperInfo::SlotKey(_helperCellIndex),
                                     Guard(this, [this](JToken reply) { ShowRewardResult(reply); }));
}

void HelperCharacterCell::OnClickRewardDimd() { Toast("str_ui_toast_message_receive_deny_01"); }

void HelperCharacterCell::ShowRewardResult(JToken reply) {
    const JToken earned = At(reply, {"result", "rewardResult"});
    // A reply without a reward changes nothing and shows no popup.
    if (!earned) return;
    // The same helper again, to redraw the amount and start the wait anew.
    InitData(_helperCellIndex, _helperData);
    const auto number = [&](const char* name) {
        return static_cast<int>(ExtensionMethod::PlainLong(ExtensionMethod::Member(earned, name)));
    };
    UIManager::Instance()->Show<UIPopupHelperReward>({{UIOption::Time, number("time")},
                                                      {UIOption::Count, number("count")},
                                                      {UIOption::Value, number("timeReward")},
                                                      {UIOption::Value2, number("countReward")}});
}

// The others may have called his heroes since he signed in.
void UIHelperCharacter::Show(const UIOptions&) {
    // Drawn at once from what is known, then once more when the reply is in.
    ShowSlots();
    Session().RequestHelperGetData(Guard(this, [this](JToken) { ShowSlots(); }));
}

void UIHelperCharacter::Refresh() {
    UIBase::Refresh();
    ShowSlots();
}

void UIHelperCharacter::ShowSlots() {
    for (int slot = 0; slot < std::ssize(_helperCells); ++slot)
        _helperCells[slot]->InitData(slot, Player().HelperInfo.Helpers.Get(HelperInfo::SlotKey(slot)));
}

void UIHelperCharacter::OnClickHelperCell(int slot) {
    // The cell has already told the player why when it refuses.
    if (!_helperCells.at(static_cast<std::size_t>(slot))->OnClickSetHelpler()) return;
    const UIPopupHelperSelect::Chosen onChosen =
        Guard(this, [this, slot](const std::string& heroTid) { OnClickEndSetting(slot, heroTid); });
    UIManager::Instance()->Show<UIPopupHelperSelect>(
        {{UIOption::Index, ExtensionMethod::ToTableArgs("str_ui_helper_set_title", {slot + 1})},
         {UIOption::Int, slot},
         {UIOption::Action, onChosen}});
}

// The picker itself refuses a hero that another slot lends. The same hero again is lent as strong as he is
// now.
void UIHelperCharacter::OnClickEndSetting(int slot, const std::string& heroTid) {
    // No hero chosen sends a null helper for the slot.
    const auto helper = heroTid.empty() ? nullptr : std::make_shared<HelperData>(heroTid);
    Session().RequestHelperSetData({{HelperInfo::SlotKey(slot), helper}},
                                   Guard(this, [this](JToken) { ShowSlots(); }));
}
