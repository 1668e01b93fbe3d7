/*
 * Builds the popup's banners from the event table, by the server's time, and takes each one away
 * when its time is up. Show asks for the time and keeps the popup hidden until the answer comes;
 * then UpdateData fills the list anew and ShowUI has the scroll draw that many cells. A cell with
 * an end counts down in a routine of its own and raises EventEnd with its record, which leads to
 * EndEvent and another ShowUI.
 */
#include "scenes/lobby/boards/UIEventPopup.h"

#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "state/GameInfoManager.h"
#include "state/events/EventInfo.h"
#include "tables/TableManager.h"
#include "tables/content/Event_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/TimeLeft.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

// Looks for the times under the event's tid, first among the events and then among the attendance
// boards. An event that neither of them knows has no banner.
std::optional<EventPopupBannerCellData> OpenBannerOf(const Event_TableData& event) {
    const GameInfoManager& player = *GameInfoManager::Instance();
    const auto during = [&](std::int64_t start, std::int64_t end, bool hasEnd) {
        const std::int64_t now = player.NowTime().Ticks();
        // Events that are there for good end in decades, and nobody counts those days.
        const bool endsSoon = hasEnd && end - now < TimeSpan::FromDays(365).Ticks();
        // An end of 0 turns the countdown off: one that is 400 days away becomes 0 here, one that
        // is 3 days away is kept.
        const EventPopupBannerCellData banner{&event, std::max<std::int64_t>(start, 0), endsSoon ? end : 0};
        // The end itself is already too late: from 100 to 200, 199 is open and 200 is not.
        return !hasEnd || (start <= now && now < end) ? std::optional(banner) : std::nullopt;
    };
    if (const EventData* times = player.EventInfo.Event.Find(event.tid))
        return during(times->Start, times->RewardEnd, times->End > 0 || times->RewardEnd > 0);
    if (const AttendanceData* board = player.EventInfo.Attendance.Find(event.tid))
        return during(board->Start, board->End, board->End > 0);
    return std::nullopt;
}

}  // namespace

void EventPopupBannerCell::ShowRecord(EventPopupBannerCellData& banner) {
    _bannerImage->SetLocalizeId(banner.Row->event_banner_image);
    _eventTypeTmp->SetLocalizeID(banner.Row->event_type_string);
    _eventTitleTmp->SetLocalizeID(banner.Row->event_name);
    _timeRemainingTmp->SetActive(banner.EventEndDate > 0);
    // The cell may have counted down for another record, so that routine stops even when the new
    // record has no end; otherwise it would go on writing its time here.
    _eventTimerRoutine.Stop();
    if (banner.EventEndDate > 0) _eventTimerRoutine.Restart(*this, EventTimer(Record()));
}

// Keeps its own share of the record, so that EventEnd names the one it has counted down for,
// whatever the cell shows by then.
Routine EventPopupBannerCell::EventTimer(std::shared_ptr<EventPopupBannerCellData> banner) {
    const DateTime end(banner->EventEndDate);
    co_await WhileTimeIsLeft(end, [&] {
        _timeRemainingTmp->SetText(
            TimeLeftText(ExtensionMethod::ToTableText("str_ui_time_count_mod_02"), end));
    });
    co_await NextFrame();  // the list may be filling its cells just now
    EventEnd.Raise(banner);
}

void EventPopupBannerCell::OnClickShortCutButton() {
    // A locked event shows its message and leaves the popup open.
    if (!Record() || ShowEventWarningToastMessage()) return;
    const Event_TableData& event = *Record()->Row;
    if (event.event_type_manager.empty()) return;

    UIOptions options;
    if (event.event_type == Consts::EVENT_TYPE::attendance || event.event_type == Consts::EVENT_TYPE::story)
        options.Set(UIOption::Tid, event.tid);
    UIManager::Instance()->Close<UIEventPopup>();
    UIManager::Instance()->Show(event.event_type_manager, options);
}

bool EventPopupBannerCell::ShowEventWarningToastMessage() const {
    if (!Record()) return false;
    const auto message = GameInfoManager::Instance()->EventInfo.LockMessage(*Record()->Row);
    if (message) UIManager::Instance()->ShowToastMessage(*message);
    return message.has_value();
}

void UIEventPopup::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<EventPopupBannerCell>()) {
        cell->SetCellDatas(_dataList);
        cell->EventEnd.Add(this, &UIEventPopup::EndEvent);
    }
}

void UIEventPopup::Show(const UIOptions&) {
    SetActive(false);
    RestApiManager::Instance()->RequestGetNowTime(Guard(this, [this] {
        // The answer can come after the popup was closed, and must not bring it back.
        if (IsHide) return;
        SetActive(true);
        UpdateData();
        ShowUI();
    }));
}

void UIEventPopup::UpdateData() {
    _dataList.clear();
    for (const Event_TableData& event : TableManager::Instance()->Event_Table().DataArray())
        if (const auto banner = OpenBannerOf(event); banner && event.event_popup)
            _dataList.push_back(std::make_shared<EventPopupBannerCellData>(*banner));
}

void UIEventPopup::ShowUI() { _recycleScroll->ActivateCells(static_cast<int>(_dataList.size())); }

void UIEventPopup::EndEvent(std::shared_ptr<EventPopupBannerCellData> banner) {
    // Compares pointers, not contents: a record from before the last UpdateData matches nothing,
    // and no other banner is lost.
    std::erase(_dataList, banner);
    ShowUI();
}
