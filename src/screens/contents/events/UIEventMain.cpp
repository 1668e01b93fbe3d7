/*
 * Runs the home page of a story event. Show stores the event's id, switches the music and draws
 * the page; Refresh draws it again without touching the music. The page's content comes from the
 * event's row, which Row looks up by the stored id at each use, and from the player's event state
 * and period. The click handlers pass ids from that row, or the row itself, on to the other
 * screens, and Close brings back the lobby's music.
 */
#include "screens/contents/events/UIEventMain.h"

#include "core/TimeHelpers.h"
#include "core/audio/AudioManager.h"
#include "engine/base/Random.h"
#include "engine/ui/Image.h"
#include "screens/contents/events/UIEventBonusCharacter.h"
#include "screens/contents/events/UIEventStage.h"
#include "screens/contents/events/UIEventStore.h"
#include "state/Shorthands.h"
#include "state/events/EventInfo.h"
#include "tables/content/Event_Story_Table.h"
#include "tables/content/Event_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

void ShowEventIcon(Image& icon, const std::string& name) {
    // An event without a picture for this entry hides the icon instead of showing the one set
    // before.
    icon.SetActive(!name.empty());
    ExtensionMethod::SetSprite(icon, name);
}

std::string MonthAndDay(std::int64_t ticks) {
    // Month first, without the year: 3 April becomes "4.3".
    return Format("{0}.{1}", DateTime(ticks).Month(), DateTime(ticks).Day());
}

}  // namespace

const Event_Story_TableData& UIEventMain::Row() const {
    return Tables().Event_Story_Table().GetEventData(_eventTid);
}

void UIEventMain::Show(const UIOptions& options) {
    _isEnter = true;
    // The present id is the fallback, so options without a Tid keep the event shown before. This
    // must precede the calls to Row below.
    _eventTid = options.Get(UIOption::Tid).Get(_eventTid);
    // Stopped in either case, so an event without music of its own is silent and doesn't go on
    // with the former track.
    AudioManager::Instance()->StopBGM();
    if (!Row().event_bgm.empty()) AudioManager::Instance()->PlayBGM(Row().event_bgm);
    Player().SaveEnterEventState(false);
    UpdateUI();
}

void UIEventMain::Refresh() {
    UIBase::Refresh();
    // Cleared before drawing, so IsEnter tells a first showing from a return.
    _isEnter = false;
    UpdateUI();
}

void UIEventMain::Close(bool needCached) {
    UIBase::Close(needCached);
    AudioManager::Instance()->ReturnToLobbyBGM();
}

void UIEventMain::UpdateUI() {
    const Event_Story_TableData& event = Row();
    _contentBtn->SetActive(!event.event_content.empty());
    _questBtn->SetActive(!event.event_quest.empty());
    ShowEventIcon(*_contentIMG, event.event_content_icon);
    ShowEventIcon(*_storeIMG, event.event_store_icon);
    ShowEventIcon(*_questIMG, event.event_quest_icon);
    ShowEventIcon(*_stageIMG, event.event_stage_icon);
    ExtensionMethod::SetSprite(*_logo, event.event_logo);
    ExtensionMethod::SetSprite(*_bg, event.event_background);
    // The name comes from Event_Table, not from the story row; without an entry there, the label
    // keeps its text.
    if (const auto* row = Tables().Event_Table().TryGetData(_eventTid))
        _nameTMP->SetLocalizeID(row->event_name);
    // Any state other than Play covers the stages.
    _storyDimd->SetActive(Player().CheckEventState(_eventTid) != EVENT_STATE::Play);

    const EventData* period = Player().EventInfo.Event.Find(_eventTid);
    // Without a year, the dates of an event that goes on for years would name an end that doesn't come.
    constexpr int daysOfAYear = 365;
    // With 364 days left the dates show, with 365 they don't. An event without a period has none
    // to show either.
    const bool endsSoon =
        period && ExtensionMethod::GetRemainTime(DateTime(period->RewardEnd)).Days() < daysOfAYear;
    _eventPeriodObj->SetActive(endsSoon);
    if (!endsSoon) return;
    _eventStartTMP->SetText(MonthAndDay(period->Start));
    // The end shown is that of the rewards, the same date the test above uses.
    _eventEndTMP->SetText(MonthAndDay(period->RewardEnd));
}

void UIEventMain::OnClickStory() {
    // The Tid passed is the row's event_stage, not the event's id; UIEventStage parses it as a
    // chapter number.
    UIManager::Instance()->Show<UIEventStage>({{UIOption::Tid, Row().event_stage}});
}

void UIEventMain::OnClickMission() {
    UIManager::Instance()->Show("UIEventQuest",
                                {{UIOption::Tid, Row().event_quest}, {UIOption::Data, &Row()}});
}

void UIEventMain::OnClickStore() {
    UIManager::Instance()->Show<UIEventStore>({{UIOption::Tid, Row().event_store}});
}

void UIEventMain::OnClickBonusCharacter() {
    // The popup reads Data back as const Event_Story_TableData*, which is the type that &Row()
    // has.
    UIManager::Instance()->Show<UIEventBonusCharacter>({{UIOption::Data, &Row()}});
}

void UIEventMain::OnClickDimd() { Toast("str_ui_event_story_end_01"); }

// The cover appears only over a visible content button, so UpdateUI has to set that button first.
void UIEventMain::SetContentDimd(bool isOn) { _contentDimd->SetActive(isOn && _contentBtn->ActiveSelf()); }

// Draws anew at each call, so a caller that needs the same hero twice must keep the result. Empty
// if the row names no heroes.
std::string UIEventMain::SetEventMainCharacter() const {
    const auto& heroes = Row().event_main_characters;
    return heroes.empty() ? "" : ItemAt(heroes, Random::Range(0, static_cast<int>(heroes.size())));
}

std::int64_t UIEventMain::ConvertDateTime(const std::string& text) {
    return DateTime::ParseExact(text, "yyyy,M,d").value_or(DateTime()).Ticks();
}
