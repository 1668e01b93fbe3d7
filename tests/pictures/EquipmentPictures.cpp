#include "pictures/Pictures.h"
#include "screens/equipment/UICharacterRebalanceTargetOptionPopup.h"
#include "screens/equipment/UIEquipRebalancePopup.h"
#include "screens/equipment/UIEquipReinforceResultUI.h"
#include "state/Shorthands.h"
#include "state/items/AllEquipInfo.h"

using namespace shorthands;

PICTURE(UIEquipReinforceResultUI) {
    using Result = UIEquipReinforceResultUI;
    Give({{"equip_01_aries_t2", 1}});
    const std::string uid = Player().AllEquipInfos.EquipInfos.begin()->first;
    Show<Result>({{UIOption::EnumType, EquipUIType::Reinforce},
                  {UIOption::Tid, "equip_01_aries_t2"},
                  {UIOption::Uid, uid},
                  {UIOption::Current, 2},
                  {UIOption::Data, 5}});
    Take("reinforce");
    Show<Result>({{UIOption::EnumType, EquipUIType::Awaken},
                  {UIOption::Image, "IC_equip_01_aries"},
                  {UIOption::Value, 2},
                  {UIOption::Max, 3},
                  {UIOption::Data, "Attack 5%"}});
    Take("awaken");
    Show<Result>({{UIOption::EnumType, EquipUIType::Engrave},
                  {UIOption::Tid, "CH_noa_01"},
                  {UIOption::Value, "Critical rate 4.5%"}});
    Take("engrave");
    OptionInfo option;
    option.Init("option_equip_01_attack", 0.6f, SUBOPTION_TABLE_TYPE::equip);
    Result::ShowRebalance(option, 3, "IC_i_equip_option_change_01");
}

PICTURE(TuningProgress) {
    Place<UIEquipRebalancePopup>("equipment/Progress")
        .Show({.Option = "Attack",
               .Value = "4.5%",
               .Roll = 0.6f,
               .Target = "Critical damage",
               .TargetValue = "8%",
               .Rolls = 3,
               .CostIcon = "IC_i_equip_option_change_01"},
              {});
}
PICTURE(OptionChoice) { Place<UICharacterRebalanceTargetOptionPopup>("equipment/OptionChoice").Show(); }
