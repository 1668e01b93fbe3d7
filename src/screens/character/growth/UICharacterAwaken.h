#pragma once

#include "net/RestRequest.h"
#include "screens/character/UICharacterBase.h"

#include <vector>

class ExTMPUI;
class ItemCell;
class UICharacterLimitIcon;

// The page that awakens a hero: it has reached its highest level, and pays for a higher one. Any other hero
// has nothing to do here and goes back to its information.
class UICharacterAwaken final : public UICharacterBase {
public:
    void Show(const std::string& tid) override;

    void UpdateUI();
    // With `showAlert` the player is told what is missing.
    bool CheckAwakenAble(bool showAlert) const;
    void UpdateMaterial();

    void OnClickAwaken();
    void OnClickBackButton();

    FIELDS(UICharacterAwaken, _currentAwakenIcon, _nextAwakenIcon, _currentMaxLevelText, _nextMaxLevelText,
           _materialItemCell, _needGoldText, _buttonDimmedImage)
    OPERATIONS(UICharacterAwaken, OnClickAwaken, OnClickBackButton)

private:
    OrderedMap<std::string, int> Materials() const;
    int CostGold() const;
    // The highest level at a step.
    int CapAt(int step) const;
    void AwakenSucess();

    Ref<UICharacterLimitIcon> _currentAwakenIcon;
    Ref<UICharacterLimitIcon> _nextAwakenIcon;
    Ref<ExTMPUI> _currentMaxLevelText;
    Ref<ExTMPUI> _nextMaxLevelText;
    std::vector<Ref<ItemCell>> _materialItemCell;
    Ref<ExTMPUI> _needGoldText;
    Ref<Object> _buttonDimmedImage;
    RestRequest _request;
};
