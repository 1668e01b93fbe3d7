#pragma once

#include "core/SharedList.h"
#include "engine/base/Fields.h"
#include "state/items/OptionInfo.h"
#include "ui/lists/RecordCell.h"

#include <array>
#include <string>
#include <vector>

class ExTMPUI;
class RecycleScroll;

// An option with the least and the most that it can be, and the values that a tuning rolls with their
// chances.
struct UIEquipEngraveInfoPopupOptioinCellData {
    std::string Name;
    std::string Min;
    std::string Max;
    std::array<std::string, 3> Rolls;
};

class UIEquipEngraveInfoPopupOptioinCell final : public RecordCell<UIEquipEngraveInfoPopupOptioinCellData> {
public:
    FIELDS(UIEquipEngraveInfoPopupOptioinCell, _typeText, _minValueText, _maxValueText, _rollTexts)

private:
    void ShowRecord(UIEquipEngraveInfoPopupOptioinCellData& record) override;

    Ref<ExTMPUI> _typeText;
    Ref<ExTMPUI> _minValueText;
    Ref<ExTMPUI> _maxValueText;
    std::vector<Ref<ExTMPUI>> _rollTexts;
};

// Says which options there are, for heroes or for equipment.
class UIEquipEngraveInfoPopup final : public Component {
public:
    // Of the options of equipment, only those of one group can come up on a piece.
    void Show(const std::string& group = {});
    void OnClickClose() { SetActive(false); }

    FIELDS(UIEquipEngraveInfoPopup, _tableType, _optionScroll)
    OPERATIONS(UIEquipEngraveInfoPopup, OnClickClose)

private:
    SUBOPTION_TABLE_TYPE _tableType = SUBOPTION_TABLE_TYPE::equip;
    Ref<RecycleScroll> _optionScroll;
    SharedList<UIEquipEngraveInfoPopupOptioinCellData> _optionCellData;
    bool _isPrepared = false;
};
