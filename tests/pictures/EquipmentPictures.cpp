/*
 * Pictures the equipment screens: the results of an upgrade, the tuning popups, the choice of a
 * piece for a hero and the pages of a single piece. Scenes give pieces by table id but mostly go
 * on with a uid, which exists only once a piece is owned, so Give comes before every lookup.
 * Changes such as wearing or linking a piece are awaited before the screen that shows them is
 * opened.
 */
#include "pictures/Pictures.h"
#include "screens/equipment/UICharacterRebalanceTargetOptionPopup.h"
#include "screens/equipment/UIEquip.h"
#include "screens/equipment/UIEquipRebalancePopup.h"
#include "screens/equipment/UIEquipReinforceResultUI.h"
#include "screens/equipment/UIEquipmentEquip.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"

using namespace shorthands;

PICTURE(UIEquipReinforceResultUI) {
    using Result = UIEquipReinforceResultUI;
    Give({{"equip_01_aries_t2", 1}});
    // Takes the key of the first entry. The Give above must have worked, as begin() of an empty
    // map can't be dereferenced.
    const std::string uid = Player().AllEquipInfos.EquipInfos.begin()->first;
    // EnumType decides which options go along and of what type: Data is the number 5 here but the
    // text "Attack 5%" for Awaken, and Value is a number there but a text for Engrave.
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
    // The rebalance result is opened by a static function that takes the option itself, not by
    // Show with a set of options.
    Result::ShowRebalance(option, 3, "IC_i_equip_option_change_01");
}

PICTURE(TuningProgress) {
    // All values are handed over as ready texts and numbers, so this popup needs no owned piece.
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

PICTURE(UIEquipmentEquip) {
    Give({{"equip_01_aries_t2", 2},
          {"equip_01_taurus_t1", 3},
          {"equip_01_gemini_t3", 1},
          {"equip_01_gemini_t0", 4}});
    const auto hero = Player().CharacterInfo.GetSarn("CH_noa_01");
    // The hero puts on the first piece of this type before the screen opens, so the list has a
    // worn piece when onlyEquipedButton is pressed. front() relies on the Give above having filled
    // the list.
    const auto worn = Player().GetEquipInfoList(Consts::ITEM_TYPE::equip_01, true).front();
    ASSERT_TRUE(Await(hero->UpdateEquipment(0, worn->ItemType, worn, {})));
    auto& screen = Show<UIEquipmentEquip>(
        {{UIOption::EnumType, Consts::ITEM_TYPE::equip_01}, {UIOption::Name, "CH_noa_01"}});
    Take("worn");
    Press(screen.GetObject(), "onlyEquipedButton");
    Press(screen.GetObject(), "OnClickShowCharacaterEquipUI");
}

PICTURE(UIEquip) {
    Give({{"equip_01_aries_t1", 3},
          {"equip_01_taurus_t1", 3},
          {"equip_04_gemini_t3", 1},
          {"equip_01_gemini_t0", 4},
          {"i_equip_reinforce_01", 30},
          {"i_equip_engrave_01", 9},
          {"i_equip_option_change_01", 8},
          {"i_gold", 90000}});
    // Turns a table id into the uid of the first piece owned with it; the three copies of
    // "equip_01_aries_t1" share the table id but not the uid. The piece has to be owned, as
    // front() needs an entry. UIEquip takes this uid under the option Tid.
    const auto uidOf = [](const std::string& tid) { return Player().GetEquipInfos(tid).front()->Uid; };
    auto& screen = Show<UIEquip>({{UIOption::Tid, uidOf("equip_01_aries_t1")}});
    Take("info");
    Press(screen.GetObject(), "ReinforceTab");
    Press(screen.GetObject(), "OnClickAutoSelectMaterial");
    Take("reinforce");
    Press(screen.GetObject(), "AwakenTab");
    Take("awaken");

    // Kept in a variable because the link and three calls of Show must all mean the same piece.
    const std::string glove = uidOf("equip_04_gemini_t3");
    Show<UIEquip>({{UIOption::Tid, glove}, {UIOption::EnumType, EquipMenuType::Engrave}});
    Take("engrave");
    // The reference comes from the first Show, so the presses from here on count on the later Show
    // having reused that same screen object.
    Press(screen.GetObject(), "engraveCharacterCell");
    Take("heroes");
    Press(screen.GetObject(), "OnClickCloseEngraveTargetButton");
    Press(screen.GetObject(), "OnClickShowInfoPopup");
    Take("options");
    // The link is made through Session and not by the screen, so the screen is shown again
    // afterwards to picture the engraved piece.
    ASSERT_TRUE(Await(Session().LinkEquipment(glove, "CH_noa_01")));
    Show<UIEquip>({{UIOption::Tid, glove}, {UIOption::EnumType, EquipMenuType::Engrave}});
    Take("engraved");
    Show<UIEquip>({{UIOption::Tid, glove}, {UIOption::EnumType, EquipMenuType::Rebalance}});
}
