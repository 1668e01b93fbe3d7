#pragma once

#include "state/heroes/SarnTeamData.h"
#include "tables/battle/StageRows.h"
#include "ui/UIBase.h"

#include <set>

class ExTMPUI;
class Image;
class UITeamCharacterSlot;
class UITeamOrganizationPopup;
class UITeamPreset;
class UITeamQuickOrganizationPopup;
class UITeamStoryCharacterSlot;

// Where the player forms the team for a stage. The presets belong to `OrganizationInfo`, and every change
// goes there and to the server at once; choosing a preset counts only when it is confirmed. A story's team is
// a copy of the selected team, in which the heroes can change places, and the player's own hero can stand in
// for the story's.
//
// Options: Tid (the stage; without it, any main stage), Index (the preset), Callback (when the screen
// closes).
class UITeam final : public UIBase {
public:
    using Hero = std::shared_ptr<SarnInfo>;

    UITeam() { _uiType = UIType::Full; }
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void Close(bool needCached = true) override;

    void SetPresetIndex(int index);
    void UpdateTeamSlot();
    void UpdateChangeTeamSlot(int first, int second);
    // Lights one place; -1 is none.
    void UpdateCharacterSelectSlot(int index);

    bool IsCharacterInTeamSlot(const std::string& tid) const { return currentSarnTeam->HasSarn(tid); }
    bool IsSelectedHelper() const { return currentSarnTeam->IsIncludeHelper(); }
    // 0 unless the hero is borrowed itself.
    int HelperInTeamSlotCount(const SarnInfo& hero) const;
    bool IsRequiredSarn(const std::string& tid) const { return _requiredSarnTids.contains(tid); }
    bool IsOrganizable() const;
    // Tells the player why not.
    static bool CheckPossibleStart(const SarnTeamData& team);
    // Goes on only when the team's borrowed hero, if it has one, is still lent.
    void CheckChangeHelper(std::function<void()> unchanged);

    void OnClickTeamSlot(const Hero& hero, int slotIndex);
    // Puts a hero in the place of its like.
    void OnClickStoryCharacterBtn(const Hero& hero);
    void OnClickNextPresetButton() { StepPreset(1); }
    void OnClickPreviousPresetButton() { StepPreset(-1); }
    void OnClickAutoOrganizationButton();
    void OnClickShowQuickPopup();
    void OnClickShowQuickEquipPopup();
    void OnClickOpenTypeInfo();
    void CloseOrgnizationPopup();
    // Both go back to the stage's screen; the second sends all presets first.
    void OnClickSubmit();
    void OnclickStartBattleSceneLoad();

    FIELDS(UITeam, _teamSlotParent, _presetButtons, _presetCards, _presetNameTMP, _powerTMP, _storyChoice,
           _formingButtons, _recommendObj, _elementalIMGs, _eventbonusObj, _eventBonusTMP, _eventItem,
           _quickPopup, _organizationPopup)
    OPERATIONS(UITeam, OnClickNextPresetButton, OnClickPreviousPresetButton, OnClickAutoOrganizationButton,
               OnClickShowQuickPopup, OnClickShowQuickEquipPopup, OnClickOpenTypeInfo, OnClickSubmit,
               OnclickStartBattleSceneLoad)

private:
    bool IsStory() const { return _stageData && _stageData->IsStroy(); }
    void ReadOptions(const UIOptions& options);
    void SetupStoryTeam();
    void FirstSetting();
    void UpdateUI();
    void UpdatePresetCards();
    void OfferStoryChoice(const Hero& hero, int slotIndex);
    void StepPreset(int step);
    void SaveCurrentPreset(std::shared_ptr<SarnTeamData> team);
    void SetRecommandElemental();
    void SetEventStageInfo();

    std::vector<Ref<UITeamCharacterSlot>> _teamSlotParent;
    Ref<Object> _presetButtons;
    std::vector<Ref<UITeamPreset>> _presetCards;
    Ref<ExTMPUI> _presetNameTMP;
    Ref<ExTMPUI> _powerTMP;
    Ref<UITeamStoryCharacterSlot> _storyChoice;
    std::vector<Ref<Object>> _formingButtons;  // of no use for a story's team
    Ref<Object> _recommendObj;
    std::vector<Ref<Image>> _elementalIMGs;
    Ref<Object> _eventbonusObj;
    Ref<ExTMPUI> _eventBonusTMP;
    Ref<Image> _eventItem;
    Ref<UITeamQuickOrganizationPopup> _quickPopup;
    Ref<UITeamOrganizationPopup> _organizationPopup;

    const Stage_TableData* _stageData = nullptr;
    Consts::CONTENTS_TYPE_ID _contentType = Consts::CONTENTS_TYPE_ID::stage_main;
    int _currentPresetIndex = 0;
    std::shared_ptr<SarnTeamData> currentSarnTeam = std::make_shared<SarnTeamData>();
    std::shared_ptr<SarnTeamData> _storyTeam;  // the stage's; it changes when the player is ready
    std::set<std::string> _requiredSarnTids;
    std::function<void()> _closeCallback;
};
