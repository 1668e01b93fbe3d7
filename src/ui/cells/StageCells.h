#pragma once

#include "ui/lists/RecordCell.h"

// The small cells of the screens before and after a stage.

class ExTMPUI;
class GradientEffect;
class Image;
class ItemCell;
class RewardRow;
class UITeamSlot;
struct ItemCellData;
struct Stage_TableData;

struct SweepRewardCellData {
    SharedList<ItemCellData> RewardCellDatas;
};

// What one run of a sweep has brought, with its number.
class SweepRewardCell final : public RecordCell<SweepRewardCellData> {
public:
    void SetDatas(SharedList<SweepRewardCellData>& records) { SetCellDatas(records); }

    FIELDS(SweepRewardCell, _rewards, _countTMP)

private:
    void ShowRecord(SweepRewardCellData& run) override;

    Ref<RewardRow> _rewards;
    Ref<ExTMPUI> _countTMP;
};

struct TeamCellData {
    std::vector<int> Levels;
    std::vector<std::string> Tids;
    bool IsOwn = true;
};

// One of the teams that a player has fought a boss with.
class TeamCell final : public RecordCell<TeamCellData> {
public:
    void SetDatas(SharedList<TeamCellData>& records) { SetCellDatas(records); }

    FIELDS(TeamCell, _slots, _teamTMP, _lastObj)

private:
    void ShowRecord(TeamCellData& team) override;

    std::vector<Ref<UITeamSlot>> _slots;
    Ref<ExTMPUI> _teamTMP;  // its text takes the number
    Ref<Object> _lastObj;
};

struct RoadDungeonCellData {
    const Stage_TableData* StageData = nullptr;
    bool IsSelected = false;
};

// A floor on the road through a dungeon, with the reward for its first clear.
class RoadDungeonCell final : public RecordCell<RoadDungeonCellData> {
public:
    void SetSelected(bool selected) { _selected->SetActive(selected); }
    // Shows anew whether it is chosen, and whether it is the next one to enter.
    void SetIsSelected();
    void OnClickRoadCell();

    FIELDS(RoadDungeonCell, _stagenoTMP, _currneStageNoTMP, _currentObj, _nextObj, _clearObj, _itemCell,
           _selected, _supplyLvUpOb)
    OPERATIONS(RoadDungeonCell, OnClickRoadCell)

private:
    void ShowRecord(RoadDungeonCellData& floor) override;

    Ref<ExTMPUI> _stagenoTMP;
    Ref<ExTMPUI> _currneStageNoTMP;
    Ref<Object> _currentObj;
    Ref<Object> _nextObj;
    Ref<Object> _clearObj;
    Ref<ItemCell> _itemCell;
    Ref<Object> _selected;
    Ref<Object> _supplyLvUpOb;
};

struct StageMonsterCellData {
    std::string _monsterId;
};

// A monster of a stage; the first of a list is its boss.
class StageMonsterCell final : public RecordCell<StageMonsterCellData> {
public:
    void SetTalismanFrame(int grade);

    FIELDS(StageMonsterCell, _levelTMP, _potraitImage, _gradeArr, _constellationFrameImage, _lineImage,
           _frameGradient)
    OPTIONAL_FIELDS(StageMonsterCell, _bossIconObj)

private:
    void ShowRecord(StageMonsterCellData& data) override;

    Ref<ExTMPUI> _levelTMP;
    Ref<Image> _potraitImage;
    Ref<Object> _bossIconObj;
    std::vector<Ref<Object>> _gradeArr;
    Ref<Image> _constellationFrameImage;
    Ref<Image> _lineImage;
    Ref<GradientEffect> _frameGradient;
};

struct StageRewardCellData {
    std::string Tid;  // of an item
};

// Something that a stage may give; equipment is ornamented.
class StageRewardCell final : public RecordCell<StageRewardCellData> {
public:
    FIELDS(StageRewardCell, _itemImage, _gradeArr, _attributeDecoImages)

private:
    void ShowRecord(StageRewardCellData& data) override;

    Ref<Image> _itemImage;
    std::vector<Ref<Object>> _gradeArr;
    std::vector<Ref<Object>> _attributeDecoImages;
};

// An area of the world's map that can't be entered yet. It shows only what its layout says.
class WorldAreaCell final : public ScrollCell {
public:
    void UpdateCellData(int dataIndex) override { _dataIndex = dataIndex; }
    void OnClickDimmed();

    OPERATIONS(WorldAreaCell, OnClickDimmed)
};
