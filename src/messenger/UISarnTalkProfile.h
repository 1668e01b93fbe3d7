#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <memory>
#include <string>

class Animator;
class CanvasGroup;
class ExImage;
class ExTMPUI;
struct SarnTalkProfileCellData;

// The card of a hero in the messenger, with the ways to all that the player can do for him.
class UISarnTalkProfile final : public Component {
public:
    void Show(std::shared_ptr<SarnTalkProfileCellData> entry, std::function<void()> onProfileUpdated);
    void UpdateUI();
    void Close() { SetActive(false); }

    void OnClickClose() { StartRoutine(CloseAnimationRoutine()); }
    Routine CloseAnimationRoutine();
    void OnClickPrivateChat();
    void OnClickGiveGift();
    void OnClickMemorial();
    void OnClickBonusButton();
    // The other message, which opens with the hero's first story.
    void OnClickSwitchingProfile();

    FIELDS(UISarnTalkProfile, _profileImage, _nameTmp, _statusMessageTmp, _birthdayImage, _privateChatDimmed,
           _storyButton)
    OPTIONAL_FIELDS(UISarnTalkProfile, _slideAnimator)
    OPTIONAL_OPERATIONS(UISarnTalkProfile, OnClickClose)
    OPERATIONS(UISarnTalkProfile, OnClickPrivateChat, OnClickGiveGift, OnClickMemorial, OnClickBonusButton,
               OnClickSwitchingProfile)

private:
    Ref<ExImage> _profileImage;
    Ref<ExTMPUI> _nameTmp;
    Ref<ExTMPUI> _statusMessageTmp;
    Ref<Object> _birthdayImage;
    Ref<CanvasGroup> _privateChatDimmed;
    Ref<Object> _storyButton;  // only some heroes have memories to tell
    Ref<Animator> _slideAnimator;
    std::shared_ptr<SarnTalkProfileCellData> _data;
    std::function<void()> _onProfileUpdated;
};
