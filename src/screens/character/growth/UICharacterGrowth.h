#pragma once

#include "net/RestRequest.h"
#include "screens/character/UICharacterBase.h"

#include <functional>
#include <vector>

class ExTMPUI;
class Slider;
class StatText;
class UIAmount;
class UIExpItemSlot;
class UILayoutGroup;

// The page that gives a hero experience. The player chooses items and sees at once which level they lead to,
// or lets the page choose what leads to the highest. A hero at its highest level has nothing to do here and
// goes back to its information.
class UICharacterGrowth final : public UICharacterBase {
public:
    // Hears of every hero who has been given experience.
    std::function<void(const std::string& heroTid)> OnGrowthSuccessCallback;

    void Show(const std::string& tid) override;
    void OnCreated() override;

    void UpdateUI();
    // Shows what the chosen items lead to.
    void UpdateLevelUI();
    void ExpSlotRefresh();

    void OnClickReinforce();
    void OnClickAutoSelect();
    void OnClickBackButton();

    // Has any experience item; has chosen one.
    bool CheckExpItemAmount() const;
    bool CheckApplyItem() const;
    int TotalApplyExp() const { return _totalApplyExp; }
    // From now to the highest level.
    int GetMaxLevelRequireExp() const;
    // Of the chosen experience at least the worth of the smallest item would be lost.
    bool CheckMaxLevelOver() const;
    // How many of each item to take for so much experience. Large ones come first, and a small one is only
    // exceeded when nothing smaller could do.
    std::vector<int> GetAutoItem(int experience, int gold) const;

    FIELDS(UICharacterGrowth, _expSlotList, _uiCostAmount, _expSlider, _applyExpSlider, _autoApplyDimmed,
           _reinforceDimmed, _applyExpTMP, _needExpTMP, _levelTMP, _maxLevelTMP, _statArr)
    OPTIONAL_FIELDS(UICharacterGrowth, _layoutGroupList)
    OPERATIONS(UICharacterGrowth, OnClickReinforce, OnClickAutoSelect, OnClickBackButton)

private:
    using Stats = std::vector<float>;

    void StartOver() override { ExpSlotRefresh(); }
    Stats PresentStats() const;
    int TotalCost() const;
    void UpdateButton();
    void Send();
    void ReinforceSuccess(int beforeLevel, const Stats& beforeStats);

    std::vector<Ref<UIExpItemSlot>> _expSlotList;
    Ref<UIAmount> _uiCostAmount;
    Ref<Slider> _expSlider;       // what the hero has
    Ref<Slider> _applyExpSlider;  // with what is chosen
    Ref<Object> _autoApplyDimmed;
    Ref<Object> _reinforceDimmed;
    Ref<ExTMPUI> _applyExpTMP;
    Ref<ExTMPUI> _needExpTMP;
    Ref<ExTMPUI> _levelTMP;
    Ref<ExTMPUI> _maxLevelTMP;
    std::vector<Ref<StatText>> _statArr;
    std::vector<Ref<UILayoutGroup>> _layoutGroupList;

    int _targetLevel = 0;
    int _totalApplyExp = 0;
    RestRequest _request;
};
