/*
 * Shows the card of one messenger profile and leads from it to the private room, the gifts, the
 * memorials and the affection bonuses. Show has to come first, since the buttons work on the entry
 * it stores. That entry is shared with the caller, so switching the status message changes the
 * caller's entry too, and UpdateUI then draws the card from it again.
 */
#include "messenger/UISarnTalkProfile.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Canvas.h"
#include "messenger/SarnTalkProfileCell.h"
#include "messenger/SlideOut.h"
#include "messenger/UIPopupGiveGift.h"
#include "messenger/UIPopupLikeAbilityBonus.h"
#include "messenger/UIPopupMemorial.h"
#include "messenger/UISarnTalk.h"
#include "screens/character/affection/HeroRecords.h"
#include "state/Shorthands.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/screens/SarnTalk_Profile_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// Gives null for a missing entry as well as for an unknown profile, so that callers need only one
// check.
const SarnTalk_Profile_TableData* ProfileOf(const std::shared_ptr<SarnTalkProfileCellData>& entry) {
    return entry ? Tables().SarnTalk_Profile_Table().TryGetData(entry->ProfileTid) : nullptr;
}

// The second message is for whoever knows the hero's memorial, or has all records open when there is none.
// Others are told what is missing.
bool IsTrusted(const SarnTalk_Profile_TableData& profile) {
    const std::string& hero = profile.sarn_talk_character;
    // Without a memorial the last record decides: of 5 records, index 4 is tested.
    if (profile.sarn_talk_img_open.empty())
        return HeroRecords::IsOpen(hero, HeroRecords::Count(hero) - 1, true);
    if (Player().LikeAbilityinfo.IsClearMemorial(profile.sarn_talk_img_open)) return true;
    Toast("str_ui_talk_20");
    return false;
}

}  // namespace

void UISarnTalkProfile::Show(std::shared_ptr<SarnTalkProfileCellData> entry,
                             std::function<void()> onProfileUpdated) {
    // The card keeps its own share of the entry, which therefore stays alive when the tab clears
    // and rebuilds its list.
    _data = std::move(entry);
    _onProfileUpdated = std::move(onProfileUpdated);
    SetActive(true);
    UpdateUI();
}

void UISarnTalkProfile::UpdateUI() {
    const auto* profile = ProfileOf(_data);
    if (!profile) return;
    // This changes only the look. OnClickPrivateChat checks the room again and answers with a
    // toast when there is none.
    _privateChatDimmed->alpha = profile->sarn_talk_private_room.empty() ? 0.5f : 1;
    _storyButton->SetActive(!profile->sarntalk_stage.empty());
    if (const auto* hero = Tables().Character_PC_Table().TryGetData(_data->CharacterTid)) {
        ExtensionMethod::SetSprite(*_profileImage, hero->char_icon_square_02);
        ExtensionMethod::ToTableText(*_nameTmp, hero->str);
    }
    ExtensionMethod::ToTableText(*_statusMessageTmp, _data->IsSecret ? profile->sarn_talk_status_message_02
                                                                     : profile->sarn_talk_status_message_01);
    // Only 0 is the day itself; -1 stands for no date, and higher numbers are days still to go.
    _birthdayImage->SetActive(_data->DaysToBirthday == 0);
}

Routine UISarnTalkProfile::CloseAnimationRoutine() {
    // The card is switched off only after the slide, which otherwise couldn't be seen.
    co_await SlideOut(_slideAnimator);
    Close();
}

void UISarnTalkProfile::OnClickPrivateChat() {
    const auto* profile = ProfileOf(_data);
    if (!profile || profile->sarn_talk_private_room.empty()) return Toast("str_ui_talk_30");
    const std::string room = profile->sarn_talk_private_room;
    Close();
    // Tab 1 holds the private rooms, and the Id option makes ChangeTab pass the room on to the
    // chat tab.
    if (auto* messenger = UIManager::Instance()->GetUI<UISarnTalk>())
        messenger->ChangeTab(1, {{UIOption::Id, room}});
}

void UISarnTalkProfile::OnClickGiveGift() {
    // Passes on the callback from Show, by which the owner of the card learns of a change.
    UIManager::Instance()->Show<UIPopupGiveGift>(
        {{UIOption::Tid, _data->CharacterTid}, {UIOption::OnClickClosed, _onProfileUpdated}});
}

void UISarnTalkProfile::OnClickMemorial() {
    // This popup looks its Tid up among the profiles, while the bonus popup takes the hero's id.
    // The two ids must not be swapped.
    UIManager::Instance()->Show<UIPopupMemorial>({{UIOption::Tid, _data->ProfileTid}});
}

void UISarnTalkProfile::OnClickBonusButton() {
    UIManager::Instance()->Show<UIPopupLikeAbilityBonus>({{UIOption::Tid, _data->CharacterTid}});
}

void UISarnTalkProfile::OnClickSwitchingProfile() {
    const auto* profile = ProfileOf(_data);
    if (!profile || !IsTrusted(*profile)) return;
    // The flag lives in the shared entry and not in the card, so closing the card doesn't reset
    // it.
    _data->IsSecret = !_data->IsSecret;
    UpdateUI();
}
