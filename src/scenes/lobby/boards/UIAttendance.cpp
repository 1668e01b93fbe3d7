/*
 * Shows a board of daily rewards with its days, the stamp just earned and the time left. Show
 * reads the progress through SetData, SetDays rebuilds the days and marks them, and UpdateUI
 * carries them to the cells. For a new stamp, a routine first steps the marks back by one day,
 * then shows the reward and restores them. The day list is shared by all these steps, so SetDays
 * stops that routine before it touches the list.
 */
#include "scenes/lobby/boards/UIAttendance.h"

#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "screens/items/UIPopupItemInfo.h"
#include "state/GameInfoManager.h"
#include "state/events/EventInfo.h"
#include "state/helpers/RewardHelpers.h"
#include "tables/TableManager.h"
#include "tables/content/Event_Table.h"
#include "tables/items/Attendance_Reward_Table.h"
#include "tables/items/Attendance_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardCellData.h"
#include "ui/helpers/TimeLeft.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>
#include <ranges>

AttendanceRewardCellData::AttendanceRewardCellData(const Attendance_Reward_TableData& day)
    : Tid(day.tid), Date(day.attendance_date), RewardGroupId(day.attendance_reward) {
    // Only the first reward of the group is shown, with its minimum as the amount. If the group is
    // empty, the reward fields keep their defaults.
    const Reward_TableData* reward =
        ItemAt(TableManager::Instance()->Reward_Table().GetDatas(RewardGroupId), 0);
    if (!reward) return;
    RewardItemTid = reward->item_tid;
    RewardItemType = reward->item_type;
    RewardAmount = reward->item_min;
}

AttendanceRewardCellData::AttendanceRewardCellData(const std::string& tid) {
    if (const auto* day = TableManager::Instance()->Attendance_Reward_Table()[tid])
        *this = AttendanceRewardCellData(*day);
}

void AttendanceRewardCellData::ReplaceOwned() {
    // Utils::ReplaceOwned works on a list, so the reward is wrapped in one of a single element and
    // read back from its front.
    SharedList<ItemCellData> reward{std::make_shared<ItemCellData>(
        RewardCellData{RewardItemTid, RewardItemType, RewardAmount}, Consts::ItemCustomValueType::None)};
    Utils::ReplaceOwned(reward);
    RewardItemTid = reward.front()->Tid;
    RewardItemType = reward.front()->ItemType;
    RewardAmount = reward.front()->RewardAmount;
}

void AttendanceRewardCell::ShowRecord(AttendanceRewardCellData& day) {
    _itemCell->ShowReward(day.RewardItemTid, day.RewardItemType, day.RewardAmount);
    _dimmed->SetActive(day.IsReceived);
    // Exactly one of the three marks is on: received wins, then receivable, and what remains is
    // not received.
    _rewardNotReceived->SetActive(!day.IsReceivable && !day.IsReceived);
    _rewardReceivable->SetActive(day.IsReceivable && !day.IsReceived);
    _rewardReceived->SetActive(day.IsReceived);
    ExtensionMethod::ToTableArgs(*_dateCountTmp, {ToText(day.Date, "D2")});
}

void AttendanceRewardCell::OnClickCell() {
    if (const auto day = Record())
        UIManager::Instance()->Show<UIPopupItemInfo>({{UIOption::Tid, day->RewardItemTid}});
}

void UIAttendance::Init() {
    UIBase::Init();
    _cellList = GetObject().GetAllInChildren<AttendanceRewardCell>();
    for (AttendanceRewardCell* cell : _cellList) cell->SetCellDatas(_dataList);
}

void UIAttendance::Show(const UIOptions& options) {
    const Value* tid = options.Find(UIOption::Tid);
    // Without an id this is a refresh of the board shown last, which neither plays the opening
    // sound nor restarts the timer. With no earlier board there is nothing to refresh.
    if (!tid && _tid.empty()) return;
    SetData(tid ? tid->Get<std::string>() : _tid);
    const bool isStampedNow = options.Get(UIOption::Bool).Get(false);
    // What is stamped now still waits in the mail.
    const int taken = std::max(_rewardReceivedCount - (isStampedNow ? 1 : 0), 0);
    // Days already taken keep the reward from the table. With 3 days received and the third
    // stamped now, 2 are skipped, and replacement starts at the third.
    for (const auto& day : _dataList | std::views::drop(taken)) day->ReplaceOwned();
    UpdateUI();
    if (isStampedNow) ShowStampAnimation(_rewardReceivedCount - 1);
    // A finished board stays in the list of events, but sends nothing any more.
    if (_mailedHint) _mailedHint->SetActive(isStampedNow || _rewardReceivedCount < std::ssize(_dataList));
    if (!tid) return;
    if (!_openSoundKey.empty()) AudioManager::Instance()->PoolPlayAudio(_openSoundKey);
    StartTimer();
}

void UIAttendance::Hide() {
    if (AudioManager* audio = AudioManager::Instance()) audio->StopAudio(_openSoundKey);
    UIBase::Hide();
}

void UIAttendance::SetData(const std::string& tid) {
    const int progress = GameInfoManager::Instance()->EventInfo.Attendance.Get(tid).Prograss;
    // A negative progress stands for a finished board. The largest int is cut down to the number
    // of days in SetDays, so all 7 of 7 are marked as received.
    SetDays(tid, progress < 0 ? std::numeric_limits<int>::max() : progress);
}

// Shows a chosen day in place of the player's progress. An id without a row in the table leaves
// the present board as it is.
void UIAttendance::ForceUpdateUI(const std::string& tid, int day) {
    if (!TableManager::Instance()->Attendance_Table()[tid]) return;
    SetDays(tid, day);
    UpdateUI();
}

void UIAttendance::SetDays(const std::string& tid, int received) {
    _stampAnimationRoutine.Stop();
    _tid = tid;
    _dataList.clear();
    for (const auto* day : TableManager::Instance()->Attendance_Reward_Table().GetDatas(_tid))
        _dataList.push_back(std::make_shared<AttendanceRewardCellData>(*day));
    // Keeps the count within the list, since Show and UpdateDailyItemUI derive indexes from it.
    _rewardReceivedCount = std::min(received, static_cast<int>(_dataList.size()));
    MarkReceived(_rewardReceivedCount);
}

void UIAttendance::MarkReceived(int count) {
    for (const auto& day : _dataList) {
        day->IsReceived = count > 0;
        // The count falls by one per day and is 0 at just one of them. With 2 received of 4, days
        // 1 and 2 are received, day 3 is receivable, and day 4 is neither.
        day->IsReceivable = count-- == 0;
    }
}

void UIAttendance::UpdateUI() {
    const Event_TableData* event = TableManager::Instance()->Event_Table()[_tid];
    if (_titleTmp && event) _titleTmp->SetLocalizeID(event->event_name);
    // Both versions of UpdateDailyItemUI take a day from the list without a test, so it must not
    // be empty here.
    if (!_dataList.empty()) UpdateDailyItemUI();
    for (int index = 0; AttendanceRewardCell * cell : _cellList) {
        cell->SetActive(index < std::ssize(_dataList));
        cell->UpdateCellData(index++);
    }
    // Comes last, as the loop above has just changed which cells are active.
    for (const auto& group : _layoutGroup) group->UpdateLayoutGroup();
}

void UIAttendance::UpdateDailyItemUI() {
    if (!_dailyRewardCell) return;
    // The latest received day, or the first if there is none yet: a count of 3 gives index 2, a
    // count of 0 gives index 0.
    const auto& today = *ItemAt(_dataList, std::max(_rewardReceivedCount - 1, 0));
    _dailyRewardCell->UpdateData(today.RewardItemTid, today.RewardItemType, Consts::ItemCustomValueType::None,
                                 0);
}

void UIAttendance::ShowStampAnimation(int index) {
    // The index is -1 when nothing has been received, and the layout may have fewer cells than the
    // board has days. In both cases the board stays without the animation.
    if (index >= 0 && index < std::min(std::ssize(_cellList), std::ssize(_dataList)))
        _stampAnimationRoutine.Restart(*this, Stamp(index));
}

Routine UIAttendance::Stamp(int index) {
    // For index 2 this marks two days as received and the third as receivable. After the pause,
    // index + 1 marks the third as received too, which is the state that SetDays had set.
    MarkReceived(index);
    UpdateUI();
    co_await Seconds(2);
    const auto& day = *ItemAt(_dataList, index);
    const RewardCellData reward{day.RewardItemTid, day.RewardItemType, day.RewardAmount};
    UIManager::Instance()->ShowRewardItem({ItemCellData(reward, Consts::ItemCustomValueType::RewardAmount)});
    MarkReceived(index + 1);
    UpdateUI();
}

void UIAttendance::StartTimer() {
    const DateTime end(GameInfoManager::Instance()->EventInfo.Attendance.Get(_tid).End);
    // Stopped even if the new board has no end, or the countdown of the former one would go on
    // writing its text.
    _timerRoutine.Stop();
    _remainTimeObject->SetActive(end.Ticks() > 0);
    if (end.Ticks() > 0)
        _timerRoutine.Restart(*this, WhileTimeIsLeft(end, [this, end] { UpdateTimerUI(end); }));
}

void UIAttendance::UpdateTimerUI(DateTime end) {
    _remainTimeTmp->SetText(
        ExtensionMethod::ToTableArgs("str_ui_pexa_time_msg_info", {TimeLeftText({}, end)}));
}

// This board shows its final day's reward, whatever the progress. The day is a fixed 28, while the
// item comes from the last entry of the list. If the item isn't in the table, the image and name
// stay unchanged.
void UIAttendance28::UpdateDailyItemUI() {
    _dailyRewardDateTmp->SetText(ExtensionMethod::ToTableArgs("str_ui_attendance_day_01", {28}));
    const Item_TableData* item = TableManager::Instance()->Item_Table()[_dataList.back()->RewardItemTid];
    if (!item) return;
    _itemImage->SetLocalizeId(item->icon_id);
    _dailyRewardNameTmp->SetLocalizeID(item->item_name_text_id);
}
