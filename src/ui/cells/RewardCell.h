#pragma once

#include "ui/cells/RewardCellData.h"
#include "ui/lists/RecordCell.h"

class Animator;
class ExTMPUI;
class GradientEffect;
class Image;
class ItemCell;

// A line with a reward's tile, name and count.
class RewardCell final : public RecordCell<RewardCellData> {
public:
    void SetData(SharedList<RewardCellData>& records) { SetCellDatas(records); }
    // Reveals the line; the last one of a list is there at once.
    void PlayAnim(bool isLast);
    void SetEnableAnimators(bool enabled);

    void OnDisabled() override { SetEnableAnimators(false); }

    FIELDS(RewardCell, _animators, _itemCell, _nameTMP, _amountTMP)

private:
    void ShowRecord(RewardCellData& reward) override;

    std::vector<Ref<Animator>> _animators;
    Ref<ItemCell> _itemCell;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _amountTMP;
};

// One row of the reward table as an icon in the frame of its grade.
class RewardItem final : public Component {
public:
    void Init(const std::string& rewardTid);
    void SetFrame(int grade);

    FIELDS(RewardItem, _icon, _lineImage, _itemGradient, _amount)

private:
    Ref<Image> _icon;
    Ref<Image> _lineImage;
    Ref<GradientEffect> _itemGradient;
    Ref<ExTMPUI> _amount;
};

// Holds a portrait among rewards.
class RewardSlotCell final : public Component {
public:
    Ref<Image> _portrait;
    FIELDS(RewardSlotCell, _portrait)
};
