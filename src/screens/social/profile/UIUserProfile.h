/*
 * Declares the profile screen and the two small records that pair a text with the kind of progress
 * it shows. Show and Refresh lead to UpdateUI, which calls the private methods in turn to fill the
 * widgets. The screen keeps no copy of the player's state, so it has to be drawn again after a
 * change.
 */
#pragma once

#include "core/consts/Content.h"
#include "ui/UIBase.h"

class ExTMPUI;
class Image;
class UIAccountInfo;
class UIUserProfileIconPopup;
class UIUserProfileIntroductionPopup;
class UIUserProfileNicknamePopup;
class UIUserProfileRepresentativePopup;
class UIUserProfileTropy;
class UIUserProfileTropyPopup;

// A counter of what the player has collected.
struct UserAchievementUI {
    // CharacterCount stands for the heroes owned, UnlockArea for the liberations completed.
    ENUM_IN_CLASS(UserAchievementUIType, CharacterCount, UnlockArea)
    UserAchievementUIType Type{};
    Ref<ExTMPUI> ValueText;
    FIELDS(UserAchievementUI, Type, ValueText)
};

// The furthest stage that he has cleared at one difficulty.
struct UserLevelDifficultyStageUI {
    // Picks which best cleared stage is looked up for this text.
    Consts::LEVEL_DIFFICULTY level{};
    Ref<ExTMPUI> ValueText;
    FIELDS(UserLevelDifficultyStageUI, level, ValueText)
};

// How the player shows himself to others and how far he has come. What can be changed has a panel of its own.
class UIUserProfile final : public UIBase {
public:
    // Has to run before the representative panel is used, or closing that panel would not redraw
    // the screen.
    void Init() override;
    // The options are ignored.
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void UpdateUI();

    void OnClickIcon();
    void OnClickNickNameChangeButton();
    void OnClickIntrodutionButton();
    void OnClickRepresentativeButton();
    void OnClickCopyUID();
    // Not among the operations, because UpdateTropyData hands it to the medals in code.
    void ClickTropy(Consts::LEADERBOARDID id);

    FIELDS(UIUserProfile, _accountInfo, _nationIconImage, _representativeCharacterImage, _introductionText,
           _uidText, _clanNameText, _redLevelTmp, _blueLevelTmp, _greenLevelTmp, _purpleLevelTmp, _tropys,
           _stageLevelInfos, _challengeroadTMP, _achievementList, _nicknamePopup, _iconPopup,
           _introductionLayer, _representativePopup, _tropyPopup)
    OPERATIONS(UIUserProfile, OnClickIcon, OnClickNickNameChangeButton, OnClickIntrodutionButton,
               OnClickRepresentativeButton, OnClickCopyUID)

private:
    void UpdateTropyData();
    void UpdateRepresentativeSprite();
    void UpdateAbilityLevelUI();
    void SetAreaProgress();
    void SetChallengeRoadProgress();
    void SetCollectionList();

    Ref<UIAccountInfo> _accountInfo;
    Ref<Image> _nationIconImage;
    Ref<Image> _representativeCharacterImage;
    Ref<ExTMPUI> _introductionText;
    Ref<ExTMPUI> _uidText;
    Ref<ExTMPUI> _clanNameText;
    Ref<ExTMPUI> _redLevelTmp;
    Ref<ExTMPUI> _blueLevelTmp;
    Ref<ExTMPUI> _greenLevelTmp;
    Ref<ExTMPUI> _purpleLevelTmp;
    std::vector<Ref<UIUserProfileTropy>> _tropys;
    // Any number of entries works, as each is filled on its own by its `level`.
    std::vector<UserLevelDifficultyStageUI> _stageLevelInfos;
    Ref<ExTMPUI> _challengeroadTMP;
    // Each entry is shown as reached/total.
    std::vector<UserAchievementUI> _achievementList;
    Ref<UIUserProfileNicknamePopup> _nicknamePopup;
    Ref<UIUserProfileIconPopup> _iconPopup;
    Ref<UIUserProfileIntroductionPopup> _introductionLayer;
    // Reports through its CloseCallback, not through an argument of Show.
    Ref<UIUserProfileRepresentativePopup> _representativePopup;
    Ref<UIUserProfileTropyPopup> _tropyPopup;
};
