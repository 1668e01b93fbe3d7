/*
 * Draws one hero in a list of profiles and handles the daily touch that raises affection.
 * UpdateCellData fills the cell from its record, the tables and the account, then measures it. A
 * touch passes several checks, goes to the server, and its reply leads to OnTouched, which shows a
 * level-up if there was one and tells the owner. The cell's _request keeps a second touch from
 * starting before the first has ended.
 */
#include "messenger/SarnTalkProfileCell.h"

#include "core/Call.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Layout.h"
#include "messenger/UILikeabilityUpResultInfo.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/LikeAbility_Sound_Table.h"
#include "tables/screens/SarnTalk_Profile_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using ExtensionMethod::JToken;

void SarnTalkProfileCell::UpdateCellData(int dataIndex) {
    SetDataIndex(dataIndex);
    const auto entry = _dataList ? ItemAt(*_dataList, dataIndex) : nullptr;
    if (!entry) return;
    _selectedObject->SetActive(entry->IsSelected);
    if (const auto* hero = Tables().Character_PC_Table().TryGetData(entry->CharacterTid)) {
        ExtensionMethod::SetSprite(*_characterIconImage, hero->char_icon_square_02);
        ExtensionMethod::ToTableText(*_characterNameTmp, hero->str);
    }
    if (const auto* affection = Player().LikeAbilityinfo.TryGetData(entry->CharacterTid)) {
        ExtensionMethod::ToTableText(*_characterLikeAbilityTmp, "str_ui_talk_affection", {affection->Level});
        // The two hearts exclude each other: the first is on until the hero has been touched once.
        _heartOnObject->SetActive(affection->TouchCount < 1);
        _heartOffObject->SetActive(affection->TouchCount >= 1);
    }
    if (const auto* profile = Tables().SarnTalk_Profile_Table().TryGetData(entry->ProfileTid))
        ExtensionMethod::ToTableText(*_characterStatusMessageTmp, profile->sarn_talk_status_message_01);
    UpdateBirthdayUI(*entry);
    _systemCellObject->SetActive(!entry->MessageId.empty());
    if (!entry->MessageId.empty()) ExtensionMethod::ToTableText(*_systemMessageTmp, entry->MessageId);
    // The heading and the birthday parts change the height, so layout and size come after them.
    RebuildLayout(Rect());
    SetCellSize(GetCellSize());
}

// The mark for today goes by the days alone and so appears on ordinary entries too, while the
// countdown needs IsBirthday. A birthday entry reads "3 - day" at 3 and "B - day" at 0.
void SarnTalkProfileCell::UpdateBirthdayUI(const SarnTalkProfileCellData& entry) {
    const int days = entry.DaysToBirthday;
    _characterTodayObject->SetActive(days == 0);
    _characterBirthdayObject->SetActive(entry.IsBirthday && days > 0);
    _characterBirthdayTmp->SetActive(entry.IsBirthday);
    if (entry.IsBirthday)
        _characterBirthdayTmp->SetText(days == 0 ? std::string("B - day") : fmt::format("{} - day", days));
}

// Hands on the index that UpdateCellData stored last.
void SarnTalkProfileCell::OnClickCell() { Call(OnClickedCell, DataIndex()); }

void SarnTalkProfileCell::OnClickDailyLikeAbilityButton() {
    const auto entry = _dataList ? ItemAt(*_dataList, DataIndex()) : nullptr;
    const auto* affection = entry ? Player().LikeAbilityinfo.TryGetData(entry->CharacterTid) : nullptr;
    if (!affection || !_request.Ended()) return;
    // The touches left are checked before this hero's own, so when both are used up the first
    // toast is the one shown.
    if (Player().LikeAbilityinfo.LeftTouchCount() < 1) return Toast("str_ui_talk_14");
    if (affection->TouchCount >= 1) return Toast("str_ui_talk_15");
    const std::string hero = entry->CharacterTid;
    // Id, level and experience are copied now, as the cell may show another hero when the reply
    // comes, and OnTouched needs the values from before the touch.
    const auto done = [this, hero, level = affection->Level, exp = affection->CumulativeExp](JToken reply) {
        OnTouched(hero, level, exp, reply);
    };
    _request = RestApiManager::Instance()->AddExpLikeAbility(hero, "touch", std::nullopt, Guard(this, done));
}

void SarnTalkProfileCell::OnTouched(const std::string& heroTid, int levelBefore, int expBefore,
                                    JToken reply) {
    const auto* affection = Player().LikeAbilityinfo.TryGetData(heroTid);
    // The affection is looked up again and compared with the old level: 3 before and 4 now opens
    // the result, 3 and 3 does not.
    if (affection && affection->Level > levelBefore) {
        const auto* sounds = Tables().LikeAbility_Sound_Table().GetDataByCharacter(heroTid);
        const std::string voice = sounds ? sounds->likeability_up_sound : "";
        // The callback holds its own copy of the sound's name, since it can run after this method
        // has returned.
        UILikeabilityUpResultInfo::ShowFor(heroTid, expBefore, reply,
                                           [voice] { AudioManager::Instance()->StopAudio(voice); });
        AudioManager::Instance()->PoolPlayAudio(voice);
    }
    // The owner is told with or without a level-up.
    Call(OnTouchDailyLikeAbility);
}
