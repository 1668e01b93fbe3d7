#pragma once

#include "engine/base/Enum.h"
#include "ui/UIPopup.h"

#include <string>
#include <vector>

class Animator;
class ExTMPUI;
class Image;

// What a level of affection brings: a sprite and two text ids.
struct RewardItemData {
    std::string rewardItemImg;
    std::string rewardItemName;
    std::string rewardItemInfo;
    FIELDS(RewardItemData, rewardItemImg, rewardItemName, rewardItemInfo)
};

// Says for a moment that a reward has come. Options: Data (`RewardItemData`).
class UIPopupReceivedRewardLA final : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;

    FIELDS(UIPopupReceivedRewardLA, _itemIcon, _itemCnt)
    OPTIONAL_FIELDS(UIPopupReceivedRewardLA, _anim)

private:
    Ref<Image> _itemIcon;
    Ref<ExTMPUI> _itemCnt;
    Ref<Animator> _anim;
};

// Says what a reward is. Options: Data (`RewardItemData`).
class UIPopupLARewardItemInfo final : public UIPopup {
public:
    void Show(const UIOptions& options) override;

    FIELDS(UIPopupLARewardItemInfo, _image, _name, _info)

private:
    Ref<Image> _image;
    Ref<ExTMPUI> _name;
    Ref<ExTMPUI> _info;
};

// The reward of one level of affection, above or below the line of levels.
class RewardItemCell final : public Component {
public:
    ENUM_IN_CLASS(ShowType, Up, Down)

    void SetItemUI();
    void SetReceived(bool isReceived);
    void OnClickRewardInfo();

    FIELDS(RewardItemCell, _showType, _levelIndex, _rewardData, _up, _down, _levelTxt, _rewardIcon,
           _receivedImg)
    OPTIONAL_FIELDS(RewardItemCell, _heartImgUP)
    OPERATIONS(RewardItemCell, OnClickRewardInfo)

private:
    Routine ShowReceived(float seconds);

    ShowType _showType{};
    int _levelIndex = 0;
    RewardItemData _rewardData;
    Ref<Object> _up;
    Ref<Object> _down;
    Ref<ExTMPUI> _levelTxt;
    Ref<Image> _heartImgUP;
    // For each place.
    std::vector<Ref<Image>> _rewardIcon;
    std::vector<Ref<Object>> _receivedImg;
    RoutineSlot _showing;
};

// A story that opens with affection: its number, from 1.
class StoryCell final : public Component {
public:
    void UpdateUI(const std::string& heroTid);

    FIELDS(StoryCell, _storyIndex, _storyText, _unOpendObj, _unOpendText)

private:
    int _storyIndex = 1;
    Ref<ExTMPUI> _storyText;
    Ref<Object> _unOpendObj;
    Ref<ExTMPUI> _unOpendText;
};

class UICharacterStoryCon final : public Component {
public:
    void Show(const std::string& tid);
    void Close() { SetActive(false); }

    FIELDS(UICharacterStoryCon, _storyCells)

private:
    std::vector<Ref<StoryCell>> _storyCells;
};
