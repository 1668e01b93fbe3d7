/*
 * Shows rewards in two forms. RewardCell draws a list record as a tile with name and count and can
 * animate its appearance; RewardItem looks up one row of the reward table and paints an icon in
 * the colours of its grade. Both ask ItemLook for icon, name and grade.
 */
#include "ui/cells/RewardCell.h"

#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "tables/items/Reward_Table.h"
#include "ui/cells/CellHelpers.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

void RewardCell::ShowRecord(RewardCellData& reward) {
    using enum Consts::ITEM_TYPE;
    SetActive(true);
    const bool isNameless = reward.ItemType == All || reward.ItemType == NonItem;
    const auto look = ItemLook::Of(reward.Tid, reward.ItemType);
    // Types without a name of their own and character_coin may lack a look and still be shown; for
    // the rest, nothing further is filled in.
    if (!look && !isNameless && reward.ItemType != character_coin) return;
    _amountTMP->SetText(Format("x{0}", reward.Amount));
    _nameTMP->SetText(look && !isNameless ? ExtensionMethod::ToTableText(look->nameId) : "");
    // The tile gets CustomValue, since the count already stands beside it in _amountTMP.
    _itemCell->ShowReward(reward.Tid, reward.ItemType, reward.CustomValue);
}

void RewardCell::PlayAnim(bool isLast) {
    SetEnableAnimators(true);
    if (!isLast) return;
    // Starting the current state at time 1 puts it at its end, so the last line appears without
    // the motion.
    for (const auto& animator : _animators) animator->Play(animator->CurrentState().name, 0, 1);
}

void RewardCell::SetEnableAnimators(bool enabled) {
    for (const auto& animator : _animators)
        if (animator) animator->SetEnabled(enabled);
}

void RewardItem::Init(const std::string& rewardTid) {
    SetActive(true);
    const auto* reward = Tables().Reward_Table()[rewardTid];
    if (!reward) return;
    _amount->SetText(Format("X {0}", reward->item_min));
    const auto look = ItemLook::Of(reward->item_tid, reward->item_type);
    if (!look) return;
    ExtensionMethod::SetSprite(*_icon, look->icon);
    SetFrame(look->grade);
}

void RewardItem::SetFrame(int grade) {
    FrameColours colours = FrameColours::OfGrade(grade);
    // Only grades 2 to 5 keep the line colour of their grade; 1 or 6, for example, gets white.
    // This has to come before Paint, which applies the colours.
    if (grade <= 1 || grade > 5) colours.line = "#ffffff";
    colours.Paint(*_lineImage, *_itemGradient);
}
