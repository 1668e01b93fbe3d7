/*
 * Shows the rewards and stories that levels of affection open. A RewardItemCell hands its
 * RewardItemData to one of two popups, either for a moment when its level is reached or when the
 * player asks what the reward is. Story cells compare their own number with the hero's progress,
 * and UICharacterStoryCon refreshes them together for one hero.
 */
#include "screens/character/affection/LevelRewards.h"

#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIPopupReceivedRewardLA::Show(const UIOptions& options) {
    UIPopup::Show(options);
    if (_anim) _anim->StopPlayback();
    ExtensionMethod::SetSprite(*_itemIcon, options.Get(UIOption::Data).Get<RewardItemData>().rewardItemImg);
    _itemCnt->SetText("20");
}

// The fade starts before the base class closes the popup.
void UIPopupReceivedRewardLA::Close(bool needCached) {
    if (_anim) _anim->Play("FadeOut_Apear");
    UIPopup::Close(needCached);
}

void UIPopupLARewardItemInfo::Show(const UIOptions& options) {
    UIPopup::Show(options);
    const auto reward = options.Get(UIOption::Data).Get<RewardItemData>();
    ExtensionMethod::SetSprite(*_image, reward.rewardItemImg);
    _name->SetText(ExtensionMethod::ToTableText(reward.rewardItemName));
    _info->SetText(ExtensionMethod::ToTableText(reward.rewardItemInfo));
}

void RewardItemCell::SetItemUI() {
    constexpr int highestLevel = 10;
    const bool isUp = _showType == ShowType::Up;
    // A level counts as reached when the player's level equals it: at level 4, the cells 1 to 4
    // are lit and the rest are grey.
    const bool isReached = Player().GetLikeabilityLevel() >= _levelIndex;
    _up->SetActive(isUp);
    _down->SetActive(!isUp);
    _levelTxt->SetText(_levelIndex == highestLevel ? "MAX" : ToText(_levelIndex));
    // The icons and marks are lists with a place for each ShowType, so the cell's type picks the
    // entry that belongs to the visible half.
    if (const auto icon = ItemAt(_rewardIcon, ToInt(_showType))) {
        ExtensionMethod::SetSprite(*icon, _rewardData.rewardItemImg);
        ExtensionMethod::SetColor(*icon, isReached ? "#FFFFFF" : "#939393");
    }
    if (_heartImgUP && isUp) ExtensionMethod::SetColor(*_heartImgUP, isReached ? "#FF0000" : "#939393");
    // The mark is cleared first, because the routine started next sets it again for a reached
    // level.
    SetReceived(false);
    if (isReached) _showing.Restart(*this, ShowReceived(2));
}

void RewardItemCell::SetReceived(bool isReceived) {
    if (const auto mark = ItemAt(_receivedImg, ToInt(_showType))) mark->SetActive(isReceived);
}

// Only the popup goes away after the wait; the received mark stays on.
Routine RewardItemCell::ShowReceived(float seconds) {
    UIManager::Instance()->Show<UIPopupReceivedRewardLA>({{UIOption::Data, _rewardData}});
    SetReceived(true);
    co_await Seconds(seconds);
    UIManager::Instance()->Close<UIPopupReceivedRewardLA>();
}

void RewardItemCell::OnClickRewardInfo() {
    UIManager::Instance()->Show<UIPopupLARewardItemInfo>({{UIOption::Data, _rewardData}});
}

void StoryCell::UpdateUI(const std::string& heroTid) {
    const auto hero = Player().CharacterInfo.GetSarn(heroTid);
    // Without the hero or his affection data only the first story counts as open.
    const int open = hero && hero->LikeAbility ? hero->LikeAbility->Likeability_Story : 1;
    _storyText->SetActive(_storyIndex <= open);
    _unOpendObj->SetActive(_storyIndex > open);
    // The first story is always open, so the hints begin with the second.
    const auto& hints = SarnLikeAbilityInfo::ErrorStringToStroy;
    // Story 2 takes hint 0 and story 3 takes hint 1. A closed story beyond the list keeps the text
    // it had.
    if (const int hint = _storyIndex - 2; _storyIndex > open && hint < std::ssize(hints))
        _unOpendText->SetText(ExtensionMethod::ToTableText(hints[hint]));
}

void UICharacterStoryCon::Show(const std::string& tid) {
    SetActive(true);
    for (const auto& story : _storyCells) story->UpdateUI(tid);
}
