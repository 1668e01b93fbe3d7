/*
 * Declares the popup that tells what affection with a hero brings, together with the cell and the
 * record of its scroll list. The popup owns the records; a cell takes the hero from its record and
 * the level from its own index.
 */
#pragma once

#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

#include <string>
#include <vector>

class ExImage;
class ExTMPUI;
class RecycleScroll;
class RewardRow;
class StatText;

// Holds no level, because the records of one list are alike and only their position tells them
// apart.
struct LikeabilityRewardCellData {
    std::string Tid;  // the hero
};

// What one level of a hero's affection brings: the first line is level 1.
class LikeabilityRewardCell final : public RecordCell<LikeabilityRewardCellData> {
public:
    FIELDS(LikeabilityRewardCell, _rankTmp, _statTexts, _rewardCells, _recordRewardObject, _recordRewardImage,
           _recordRewardTmp)

private:
    void ShowRecord(LikeabilityRewardCellData& hero) override;
    void UpdateStatUI(const std::string& heroTid, int level);
    void UpdateRewardUI(const std::string& heroTid, int level);

    Ref<ExTMPUI> _rankTmp;
    std::vector<Ref<StatText>> _statTexts;
    Ref<RewardRow> _rewardCells;
    Ref<Object> _recordRewardObject;
    Ref<ExImage> _recordRewardImage;
    Ref<ExTMPUI> _recordRewardTmp;
};

// What a hero's affection gives now, and what each level adds. Options: Tid (the hero).
class UIPopupLikeAbilityBonus final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;

    FIELDS(UIPopupLikeAbilityBonus, _showMaxLevel, _likeAbilityLevelTmp, _statTextArray, _rewardScroll)
    OPTIONAL_FIELDS(UIPopupLikeAbilityBonus, _statIconArray)

private:
    void UpdateData(const std::string& heroTid);
    void UpdateUI(const std::string& heroTid);

    // Upper limit for the rows of the level list; the level table's own maximum applies when it is
    // lower.
    int _showMaxLevel = 100;
    Ref<ExTMPUI> _likeAbilityLevelTmp;
    // Runs parallel to _statTextArray: the same index in both belongs to the same stat.
    std::vector<Ref<ExImage>> _statIconArray;
    std::vector<Ref<StatText>> _statTextArray;
    Ref<RecycleScroll> _rewardScroll;
    SharedList<LikeabilityRewardCellData> _dataList;
};
