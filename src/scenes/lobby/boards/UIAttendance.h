#pragma once

#include "core/SharedList.h"
#include "core/consts/Item.h"
#include "engine/base/DateTime.h"
#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

class ExImage;
class ExTMPUI;
class ItemCell;
class UILayoutGroup;
struct Attendance_Reward_TableData;

// One day of a board.
struct AttendanceRewardCellData {
    explicit AttendanceRewardCellData(const Attendance_Reward_TableData& day);
    explicit AttendanceRewardCellData(const std::string& tid);
    // For a reward that is still to come.
    void ReplaceOwned();

    std::string Tid;
    int Date = 0;
    std::string RewardGroupId;
    std::string RewardItemTid;
    Consts::ITEM_TYPE RewardItemType{};
    int RewardAmount = 0;
    bool IsReceivable = false;  // it is the next one
    bool IsReceived = false;
};

class AttendanceRewardCell final : public RecordCell<AttendanceRewardCellData> {
public:
    void OnClickCell();

    FIELDS(AttendanceRewardCell, _dateCountTmp, _itemCell, _dimmed, _rewardNotReceived, _rewardReceivable,
           _rewardReceived)
    OPERATIONS(AttendanceRewardCell, OnClickCell)

private:
    void ShowRecord(AttendanceRewardCellData& day) override;

    Ref<ExTMPUI> _dateCountTmp;
    Ref<ItemCell> _itemCell;
    Ref<Object> _dimmed;
    Ref<Object> _rewardNotReceived;
    Ref<Object> _rewardReceivable;
    Ref<Object> _rewardReceived;
};

// A board of daily rewards. It only shows them: the server has sent today's by mail when the player came.
//
// Options: Tid (the board; none: the last one), Bool (today's reward gets its stamp now).
class UIAttendance : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Hide() override;

    void SetData(const std::string& tid);
    void UpdateUI();
    void ShowStampAnimation(int index);
    // Shows a board as it would be after so many days.
    void ForceUpdateUI(const std::string& tid, int day);

    FIELDS(UIAttendance, _openSoundKey, _remainTimeObject, _remainTimeTmp, _layoutGroup)
    OPTIONAL_FIELDS(UIAttendance, _dailyRewardCell, _titleTmp, _mailedHint)

protected:
    virtual void UpdateDailyItemUI();

    SharedList<AttendanceRewardCellData> _dataList;

private:
    void SetDays(const std::string& tid, int received);
    void MarkReceived(int count);
    void StartTimer();
    void UpdateTimerUI(DateTime end);
    Routine Stamp(int index);

    std::string _openSoundKey = "sfx_ui_attendance_open_01";
    Ref<ItemCell> _dailyRewardCell;
    Ref<ExTMPUI> _titleTmp;
    Ref<Object> _mailedHint;
    Ref<Object> _remainTimeObject;
    Ref<ExTMPUI> _remainTimeTmp;
    std::vector<Ref<UILayoutGroup>> _layoutGroup;

    std::string _tid;
    std::vector<AttendanceRewardCell*> _cellList;
    int _rewardReceivedCount = 1;
    RoutineSlot _timerRoutine;
    RoutineSlot _stampAnimationRoutine;
};

// The board of four weeks, which shows off what its last day brings.
class UIAttendance28 final : public UIAttendance {
public:
    FIELDS(UIAttendance28, _itemImage, _dailyRewardDateTmp, _dailyRewardNameTmp)

private:
    void UpdateDailyItemUI() override;

    Ref<ExImage> _itemImage;
    Ref<ExTMPUI> _dailyRewardDateTmp;
    Ref<ExTMPUI> _dailyRewardNameTmp;
};
