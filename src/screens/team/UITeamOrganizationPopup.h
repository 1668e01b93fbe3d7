#pragma once

#include "screens/team/UITeamOrganizationPopupBase.h"

class HeroCard;
class ScrollView;
class UISkillSlot;

// The page for one place of the team: the player picks a hero, reads about it, and puts it there.
class UITeamOrganizationPopup final : public UITeamOrganizationPopupBase {
public:
    // What a submit does with the picked hero.
    enum class Change { Place, Swap, TakeOut, Move };

    // With the hero who stands in that place, or none.
    void Show(Preset preset, int slotIndex, const Hero& hero);
    void Refresh();
    void UpdateSkillInfo(Consts::SKILL_CATEGORY category);

    Change CharacterOrgnizationState() const;
    // Where the picked hero stands, or -1.
    int GetTeamSlot() const;
    // Tells the player why not.
    bool CheckOrganizationAble() const;

    void OnClickSubmit() override;
    void OnClickCharacterTab(int index) override;
    void OnClickDetailInfoButton();
    void OnClickShowClassInfoPopup();
    void OnClickShowSynergyInfoPopup();
    void OnClickShowTypeInfoPopup();

    void OnCreated() override;

    FIELDS(UITeamOrganizationPopup, _mainLayer, _emptyLayer, _card, _skillSlotArr, _skillTypeText,
           _skillDescText, _scrollRect, _submitButtonText, _detailButtonObj)
    OPERATIONS(UITeamOrganizationPopup, OnClickDetailInfoButton, OnClickShowClassInfoPopup,
               OnClickShowSynergyInfoPopup, OnClickShowTypeInfoPopup)

private:
    void CharacterClickCallback(const Hero& hero) override { Pick(hero); }
    void UpdateCharacterCellUIState(UICharacterList::Records records, bool useSort) override;
    void Pick(Hero hero);
    void UpdateCharacterInfoUI();
    void CheckDimmedToShow();
    // The id of the text that says why the picked hero can't be placed, or none.
    const char* Objection() const;
    void Apply();

    Ref<Object> _mainLayer;
    Ref<Object> _emptyLayer;
    Ref<HeroCard> _card;
    std::vector<Ref<UISkillSlot>> _skillSlotArr;
    Ref<ExTMPUI> _skillTypeText;
    Ref<ExTMPUI> _skillDescText;
    Ref<ScrollView> _scrollRect;
    Ref<ExTMPUI> _submitButtonText;
    Ref<Object> _detailButtonObj;

    Hero _selectCharInfo;
    int _selectSlotIndex = 0;
};
