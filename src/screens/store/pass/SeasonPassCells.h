/*
 * Declares the two list cells of the season pass screen and the records they draw. Both get their
 * data from lists that the screen owns and report back through callbacks, which the screen sets
 * once.
 */
#pragma once

#include "ui/lists/RecordCell.h"

#include <functional>
#include <string>

class ExTMPUI;
class RewardRow;
class UIRedDot;
struct Pass_Reward_TableData;

struct SeasonPassCellData {
    std::string GroupId;
    // Points to a table row that the record doesn't own. It is null until a record has been shown,
    // and Claim then does nothing.
    const Pass_Reward_TableData* Reward = nullptr;
};

// A level of a pass with its free and its paid rewards.
class SeasonPassCell final : public RecordCell<SeasonPassCellData> {
public:
    // Public so that a cell outside the list can be filled directly; cells in the list come here
    // through ShowRecord.
    void UpdateUI(const SeasonPassCellData& data);
    void OnClickFreeCell() { Claim(false); }
    void OnClickPlatinumCell() { Claim(true); }
    // Runs when the server has answered a claim, not at the tap.
    std::function<void()> OnRewardReceive;

    FIELDS(SeasonPassCell, _passLevelTmp, _freeRewards, _freeAcquiredObject, _normalRewardReceiveButton,
           _paidRewards, _paidAcquiredObject, _paidRewardReceiveButton)
    OPERATIONS(SeasonPassCell, OnClickFreeCell, OnClickPlatinumCell)

private:
    void ShowRecord(SeasonPassCellData& data) override { UpdateUI(data); }
    void Claim(bool isPaid);

    Ref<ExTMPUI> _passLevelTmp;  // its text takes the level
    Ref<RewardRow> _freeRewards;
    Ref<Object> _freeAcquiredObject;
    Ref<Object> _normalRewardReceiveButton;
    Ref<RewardRow> _paidRewards;
    Ref<Object> _paidAcquiredObject;
    Ref<Object> _paidRewardReceiveButton;
    SeasonPassCellData _shown;  // also on the cell that stands in no list
};

struct SeasonPassTabCellData {
    std::string GroupId;
    // Set by the screen for the whole list before the tabs are redrawn.
    bool IsSelected = false;
};

// The tab of a pass.
class SeasonPassTabCell final : public RecordCell<SeasonPassTabCellData> {
public:
    void OnClickCell();
    // Receives the place of the tapped record in the screen's list of tabs.
    std::function<void(int index)> OnClickTab;

    FIELDS(SeasonPassTabCell, _onPassNameTmp, _offPassNameTmp, _onObject, _offObject, _uiReddot)
    OPERATIONS(SeasonPassTabCell, OnClickCell)

private:
    void ShowRecord(SeasonPassTabCellData& data) override;

    Ref<ExTMPUI> _onPassNameTmp;
    Ref<ExTMPUI> _offPassNameTmp;
    Ref<Object> _onObject;
    Ref<Object> _offObject;
    Ref<UIRedDot> _uiReddot;
};
