#pragma once

#include "core/consts/Content.h"
#include "net/RestRequest.h"
#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

#include <functional>

class ExTMPUI;
class Image;
class ItemCell;
class RecycleScroll;
class SequenceCharacter;
class UIRedDot;

// A mission of the collection.
struct CharacterCollectionRewardCellData {
    std::string MissionTid;
    bool IsReceivable = false;  // it is done
    bool IsReceived = false;

    bool IsWaiting() const { return IsReceivable && !IsReceived; }
};

// A mission with what it gives.
class CharacterCollectionRewardCell final : public RecordCell<CharacterCollectionRewardCellData> {
public:
    std::function<void(const std::shared_ptr<CharacterCollectionRewardCellData>&)> OnClaim;

    void OnClickRewardCell();

    FIELDS(CharacterCollectionRewardCell, _missionTmp, _rewardCells, _rewardReceivableObject,
           _rewardReceivedObject, _uiReddot)
    OPERATIONS(CharacterCollectionRewardCell, OnClickRewardCell)

private:
    void ShowRecord(CharacterCollectionRewardCellData& mission) override;

    Ref<ExTMPUI> _missionTmp;
    std::vector<Ref<ItemCell>> _rewardCells;
    Ref<Object> _rewardReceivableObject;
    Ref<Object> _rewardReceivedObject;
    Ref<UIRedDot> _uiReddot;
};

// A group of the collection: its heroes, and for each of them missions of two kinds, for levels and for
// breakthroughs. The group as a whole has rewards of its own.
//
// Options: Index (the group).
class UICharacterCollectionGroup final : public UIBase {
public:
    using MissionType = Consts::MISSION_CLEAR_CONDITION_TYPE;

    UICharacterCollectionGroup() { _uiType = UIType::Full; }
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void Close(bool needCached = true) override;

    void OnClickCharacter(int index);
    void OnClickMissionTab(MissionType type);
    void OnClickArrowButton(int direction);
    void OnClickCollectionLevelReward();
    void OnClickAllCollectioReward();

    FIELDS(UICharacterCollectionGroup, _groupNameTmp, _characterTransforms, _characterTabObjects,
           _characterTabImages, _characterTabNameTmps, _tabSelectedObjects, _tabReddots, _levelTabObject,
           _breakthroughTabObject, _levelTabReddot, _breakthroughTabReddot, _rewardScroll,
           _allReceivedDimmedObject, _levelRewardReddot)
    OPERATIONS(UICharacterCollectionGroup, OnClickCollectionLevelReward, OnClickAllCollectioReward)
    OPTIONAL_OPERATIONS(UICharacterCollectionGroup, OnClickCharacter, OnClickMissionTab, OnClickArrowButton)

private:
    const std::string& GroupId() const { return _pageList.at(static_cast<std::size_t>(_pageIndex)); }
    std::vector<std::string> Heroes() const;
    void ShowPage(int page);
    void UpdateUI();
    void ShowPortraits();
    void ShowMissions();
    void UpdateMissions();
    void Claim(SharedList<CharacterCollectionRewardCellData> missions);
    // The dots of this page, which have nothing above them.
    void UpdateReddots() const;

    Ref<ExTMPUI> _groupNameTmp;
    std::vector<Ref<Object>> _characterTransforms;  // where the heroes stand
    // One of each for every hero.
    std::vector<Ref<Object>> _characterTabObjects;
    std::vector<Ref<Image>> _characterTabImages;
    std::vector<Ref<ExTMPUI>> _characterTabNameTmps;
    std::vector<Ref<Object>> _tabSelectedObjects;
    std::vector<Ref<UIRedDot>> _tabReddots;
    Ref<Object> _levelTabObject;
    Ref<Object> _breakthroughTabObject;
    Ref<UIRedDot> _levelTabReddot;
    Ref<UIRedDot> _breakthroughTabReddot;
    Ref<RecycleScroll> _rewardScroll;
    Ref<Object> _allReceivedDimmedObject;
    Ref<UIRedDot> _levelRewardReddot;

    std::vector<std::string> _pageList;  // the groups
    int _pageIndex = 0;
    int _characterTabIndex = 0;
    MissionType _currentMissionTab{};
    SharedList<CharacterCollectionRewardCellData> _cellDatas;
    OrderedMap<std::string, Ref<SequenceCharacter>> _sequenceCharacterDic;  // by the hero
    RestRequest _claim;
};
