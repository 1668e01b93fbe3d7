#pragma once

#include "core/SharedList.h"
#include "engine/base/Event.h"
#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

class ExImage;
class ExTMPUI;
struct Event_TableData;

struct EventPopupBannerCellData {
    const Event_TableData* Row = nullptr;
    std::int64_t EventStartDate = 0;  // ticks
    std::int64_t EventEndDate = 0;    // 0: it has no end
};

// The banner of an event, with the time that is left of it.
class EventPopupBannerCell final : public RecordCell<EventPopupBannerCellData> {
public:
    Event<std::shared_ptr<EventPopupBannerCellData>> EventEnd;

    void OnClickShortCutButton();
    // Says what a locked event waits for, and whether it is locked.
    bool ShowEventWarningToastMessage() const;

    FIELDS(EventPopupBannerCell, _bannerImage, _eventTypeTmp, _eventTitleTmp, _timeRemainingTmp)
    OPERATIONS(EventPopupBannerCell, OnClickShortCutButton)

private:
    void ShowRecord(EventPopupBannerCellData& banner) override;
    Routine EventTimer(std::shared_ptr<EventPopupBannerCellData> banner);

    Ref<ExImage> _bannerImage;
    Ref<ExTMPUI> _eventTypeTmp;
    Ref<ExTMPUI> _eventTitleTmp;
    Ref<ExTMPUI> _timeRemainingTmp;
    RoutineSlot _eventTimerRoutine;
};

// The events and boards that are open now, by the server's clock. An event stays until its rewards end.
class UIEventPopup final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;

    FIELDS(UIEventPopup, _recycleScroll)

private:
    void UpdateData();
    void ShowUI();
    void EndEvent(std::shared_ptr<EventPopupBannerCellData> banner);

    Ref<RecycleScroll> _recycleScroll;
    SharedList<EventPopupBannerCellData> _dataList;
};
