#pragma once

#include "net/RestRequest.h"
#include "screens/equipment/UIEquipBase.h"

#include <vector>

class ExTMPUI;
class ItemCell;
struct Equipment_Awaken_TableData;

// Takes a fully reinforced piece to the next tier.
class UIEquipAwaken final : public UIEquipBase {
public:
    void UpdateUI() override;
    void OnClickAwaken();

    FIELDS(UIEquipAwaken, _maxLayer, _noMaxLayer, _needReinforceLayer, _stepLayer, _currentTierText,
           _nextTierText, _awakenStatType, _awakenStatValue, _matItem, _matCost, _dimmedImage)
    OPERATIONS(UIEquipAwaken, OnClickAwaken)

private:
    // What keeps the piece from awakening, as a text id; none: it can.
    const char* Obstacle() const;
    const Equipment_Awaken_TableData* StepTo(int tier) const;
    void AwakenSuccess();

    Ref<Object> _maxLayer;            // there is no further tier
    Ref<Object> _noMaxLayer;          // ready
    Ref<Object> _needReinforceLayer;  // to be reinforced first
    Ref<Object> _stepLayer;           // what the next tier costs and gives
    Ref<ExTMPUI> _currentTierText;
    Ref<ExTMPUI> _nextTierText;
    Ref<ExTMPUI> _awakenStatType;
    Ref<ExTMPUI> _awakenStatValue;
    std::vector<Ref<ItemCell>> _matItem;
    Ref<ExTMPUI> _matCost;
    Ref<Object> _dimmedImage;
    RestRequest _request;
};
