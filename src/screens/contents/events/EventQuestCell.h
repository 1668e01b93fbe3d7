/*
 * Declares the list cell for an event's quest and the record it shows. The list fills the cell
 * through ShowRecord, while the event supplies its group and callback through SetEvent, which has
 * to come before a claim can use them.
 */
#pragma once

#include "state/ServerValues.h"
#include "ui/lists/RecordCell.h"

#include <functional>
#include <memory>
#include <string>

class ExTMPUI;
class HorizontalLayoutGroup;
class RewardRow;
class ScrollView;
class Slider;
struct QuestData;
struct Quest_TableData;

struct EventQuestCellData {
    // Must not be null, as ShowRecord reads its Tid at once. The type is written with :: because
    // the member has the same name.
    std::shared_ptr<::QuestData> QuestData;
};

// A quest of an event with its progress and its rewards.
class EventQuestCell final : public RecordCell<EventQuestCellData> {
public:
    // Gets the "reward" of the server's reply.
    using Received = std::function<void(JToken reward)>;

    void Init() override;
    // Keeps both values for later claims; nothing is drawn or requested here.
    void SetEvent(std::string questGroupId, Received received);
    void OnClickReceiveButton();

    FIELDS(EventQuestCell, _questTitleTMP, _questSubTitleTMP, _targetSlider, _currentValueTMP, _goalValueTMP,
           _acceptableFrame, _acccptableIcon, _progressTMP, _acquiredDimed, _rewards, _scrollRect, _layout)
    OPERATIONS(EventQuestCell, OnClickReceiveButton)

private:
    void ShowRecord(EventQuestCellData& data) override;
    void SetSubTitle();
    void SetRewardUI();
    // Takes the player's progress, while the goal comes from _data, which must be set by then.
    void SetQuestStateUI(const QuestData& progress);

    Ref<ExTMPUI> _questTitleTMP;
    Ref<ExTMPUI> _questSubTitleTMP;
    Ref<Slider> _targetSlider;
    Ref<ExTMPUI> _currentValueTMP;
    Ref<ExTMPUI> _goalValueTMP;
    Ref<Object> _acceptableFrame;
    Ref<Object> _acccptableIcon;
    Ref<Object> _progressTMP;
    Ref<Object> _acquiredDimed;
    Ref<RewardRow> _rewards;
    Ref<ScrollView> _scrollRect;  // of the rewards
    Ref<HorizontalLayoutGroup> _layout;
    // A row of the quest table, not owned here; it stays null until the first known quest is
    // shown.
    const Quest_TableData* _data = nullptr;
    std::string _questGroupId;
    Received _received;
};
