#pragma once

#include "core/SharedList.h"
#include "engine/base/Fields.h"
#include "screens/equipment/EquipSubOptionCell.h"
#include "state/items/OptionInfo.h"

#include <functional>
#include <string>
#include <vector>

class RecycleScroll;

// All options that a re-roll can give, one of which the player picks as his wish. It serves the options of
// heroes and of equipment.
class UICharacterRebalanceTargetOptionPopup final : public Component {
public:
    // Of the options of equipment, only those of one group can come up on a piece.
    void Show(const std::string& group = {});
    void Close() { SetActive(false); }
    void SetCallback(std::function<void(const std::string& optionTid)> onSubmit) {
        _onSubmitCallback = std::move(onSubmit);
    }
    void OnClickSubmit();
    void OnClickClose() { Close(); }

    FIELDS(UICharacterRebalanceTargetOptionPopup, _tableType, _subOptionScroll)
    OPERATIONS(UICharacterRebalanceTargetOptionPopup, OnClickSubmit, OnClickClose)

private:
    void SetupCellData(const std::string& group);
    void UpdateCellData(const std::string& tid);

    SUBOPTION_TABLE_TYPE _tableType = SUBOPTION_TABLE_TYPE::character;
    Ref<RecycleScroll> _subOptionScroll;
    SharedList<EquipSubOptionCellData> _options;
    std::vector<Ref<EquipSubOptionCell>> _cells;
    std::string _tmpOptionString;
    std::function<void(const std::string&)> _onSubmitCallback;
};
