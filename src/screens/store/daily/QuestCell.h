/*
 * Pairs the progress of a quest with the list line that draws it. ShowRecord receives each record
 * and keeps its table row, which a later click on the reward button reads.
 */
#pragma once

#include "ui/lists/RecordCell.h"

#include <memory>

class ExTMPUI;
class HorizontalLayoutGroup;
class RewardRow;
class ScrollView;
class Slider;
struct QuestData;
struct Quest_TableData;

struct QuestCellData {
    // The leading :: is needed because the member has the same name as its type.
    std::shared_ptr<::QuestData> QuestData;
};

// A quest with its progress and its rewards.
class QuestCell final : public RecordCell<QuestCellData> {
public:
    void Init() override;
    void OnClickRewardButton();

    FIELDS(QuestCell, _tagText, _questTitle, _questSubTitle, _currentValue, _goalValue, _targetSlider,
           _progressBtn, _receiveBtn, _dim, _rewards, _scrollRect, _layout)
    OPERATIONS(QuestCell, OnClickRewardButton)

private:
    void ShowRecord(QuestCellData& data) override;
    void CheckQuestStatus(const QuestData& progress);

    Ref<ExTMPUI> _tagText;
    Ref<ExTMPUI> _questTitle;
    Ref<ExTMPUI> _questSubTitle;
    Ref<ExTMPUI> _currentValue;
    Ref<ExTMPUI> _goalValue;
    Ref<Slider> _targetSlider;
    // Exactly one of these two buttons is active once a quest is shown.
    Ref<Object> _progressBtn;
    Ref<Object> _receiveBtn;
    Ref<Object> _dim;  // its rewards were taken
    Ref<RewardRow> _rewards;
    Ref<ScrollView> _scrollRect;  // of the rewards
    Ref<HorizontalLayoutGroup> _layout;
    // The row of the quest shown last, null before the first; it belongs to the table, not to the
    // cell.
    const Quest_TableData* _data = nullptr;
};
