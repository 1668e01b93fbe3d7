#pragma once

#include "net/RestRequest.h"
#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

#include <functional>

class ExTMPUI;
class Image;
class ItemCell;
class RecycleScroll;
class UIRedDot;

// A reward of a whole group. Step 0 asks for all of its heroes, each further one for a breakthrough of them
// all.
struct CharacterCollectionLevelRewardCellData {
    CharacterCollectionLevelRewardCellData(std::string groupId, std::string rewardGroupId, int step,
                                           int optionValue);

    std::string Tid;  // the group
    int Index = 0;    // the step
    std::string RewardGroupId;
    int OptionValue = 0;     // how much it gives
    int ActivatedCount = 0;  // the heroes who have come so far
    int HeroCount = 0;
    bool IsReceived = false;
    bool IsReceivable = false;

    bool IsWaiting() const { return IsReceivable && !IsReceived; }
};

class CharacterCollectionLevelRewardCell final : public RecordCell<CharacterCollectionLevelRewardCellData> {
public:
    std::function<void(int step)> OnClaim;

    void OnClickRewardCell();

    FIELDS(CharacterCollectionLevelRewardCell, _rewardCell, _mission, _level, _missionActivatedCountTmp,
           _receivableObject, _uiReddot)
    OPTIONAL_FIELDS(CharacterCollectionLevelRewardCell, _reward)
    OPERATIONS(CharacterCollectionLevelRewardCell, OnClickRewardCell)

private:
    void ShowRecord(CharacterCollectionLevelRewardCellData& step) override;

    Ref<ItemCell> _rewardCell;
    Ref<ExTMPUI> _mission;
    Ref<ExTMPUI> _reward;
    Ref<ExTMPUI> _level;
    Ref<ExTMPUI> _missionActivatedCountTmp;
    Ref<Object> _receivableObject;  // covers what can't be claimed yet
    Ref<UIRedDot> _uiReddot;
};

// The rewards of a whole group of the collection.
//
// Options: Tid (the group).
class UIPopupCharacterCollectionLevelReward final : public UIBase {
public:
    // Its dots have nothing above them.
    static void RegisterReddots();

    void Init() override;
    void Show(const UIOptions& options) override;

    void OnClickReceiveAll();

    FIELDS(UIPopupCharacterCollectionLevelReward, _recycleScroll, _tabObjects, _characterImages,
           _characterNames, _receiveAllDimmedObject)
    OPERATIONS(UIPopupCharacterCollectionLevelReward, OnClickReceiveAll)

private:
    void UpdateData();
    void UpdateUI();
    void Claim(const std::vector<int>& steps);

    Ref<RecycleScroll> _recycleScroll;
    // One of each for every hero.
    std::vector<Ref<Object>> _tabObjects;
    std::vector<Ref<Image>> _characterImages;
    std::vector<Ref<ExTMPUI>> _characterNames;
    Ref<Object> _receiveAllDimmedObject;

    SharedList<CharacterCollectionLevelRewardCellData> _dataList;
    std::string _tid;
    RestRequest _claim;
};
