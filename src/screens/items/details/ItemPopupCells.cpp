/*
 * Fills the parts of an item's details, each from the id alone. Counted things take their texts
 * from the item, monster or hero table through CountableTexts, while equipment and packs are
 * looked up in the player's state and worded by PieceTexts. A part that finds nothing for the id
 * either hides or returns and leaves its content as it was. The parts don't depend on one
 * another's results.
 */
#include "screens/items/details/ItemPopupCells.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Image.h"
#include "screens/items/details/PieceTexts.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/helpers/StatHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/items/EquipInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Collection_Monster_Table.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Item_Use_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

namespace {

using Consts::ITEM_TYPE;
using Consts::OPT_TYPE;
using Consts::STAT_APPLY;

// What is written of something that is counted, whichever table it stands in.
struct CountableTexts {
    // The type decides which amount is read for the id and how AmountText words it.
    ITEM_TYPE type{};
    std::string nameId;
    std::string descriptionId;

    // The first table with the id wins, in the order item, monster, hero. A monster's id stands
    // for its soul and a hero's for its coin. If no table has it, the texts stay empty, which the
    // callers test for.
    static CountableTexts Of(const std::string& id) {
        if (const auto* item = Tables().Item_Table().TryGetData(id))
            return {item->item_type, item->item_name_text_id, item->item_description_text_id};
        if (const auto* monster = Tables().Collection_Monster_Table().TryGetData(id))
            return {ITEM_TYPE::soul, monster->monster_str, monster->monster_str_desc};
        if (const auto* hero = Tables().Character_PC_Table().TryGetData(id))
            return {ITEM_TYPE::character_coin, hero->str_item_name, hero->str_item_dec};
        return {};
    }
};

bool IsDish(const std::string& id) {
    const auto* item = Tables().Item_Table().TryGetData(id);
    return item && item->IsDish();
}

std::string AmountText(const std::string& id, ITEM_TYPE type) {
    if (type != ITEM_TYPE::token)
        return ExtensionMethod::ToTableArgs("str_s_goods_amount_01", {Player().GetAmount(id, type)});
    // A token tells whether its hero is owned instead of an amount. The item row is dereferenced
    // unchecked: type must come from CountableTexts, which takes a token type from an existing
    // item row and gives monsters and heroes other types.
    const bool isOwned =
        Player().CharacterInfo.HasSarn(Tables().Item_Table().TryGetData(id)->item_use_effect_value);
    return ExtensionMethod::ToTableText(isOwned ? "str_ui_costume_button_02" : "str_ui_costume_button_03");
}

// "Attack +5%".
std::string EffectText(STAT_APPLY stat, OPT_TYPE type, float value) {
    // The sign adds no scaling: the value is written as given, so a caller must pass 5, not 0.05,
    // to get "+5%". A negative number brings its own minus, and zero gets no sign.
    const bool isShare = type == OPT_TYPE::rate || type == OPT_TYPE::add_rate;
    return Format("{0} {1}{2}{3}", ExtensionMethod::ToTableText(stat), value > 0 ? "+" : "", value,
                  isShare ? "%" : "");
}

std::pair<int, int> BoundsOf(const Equipment_TableData& row, STAT_APPLY stat) {
    switch (stat) {
        case STAT_APPLY::attack: return {row.attack_min, row.attack_max};
        case STAT_APPLY::defence: return {row.defense_min, row.defense_max};
        case STAT_APPLY::hp: return {row.hp_min, row.hp_max};
        // Other stats have no bounds here and give 0 and 0.
        default: return {};
    }
}

}  // namespace

void ItemPopupCountableInfoCell::UpdateUI(const std::string& id) {
    const CountableTexts texts = CountableTexts::Of(id);
    // No name means that none of the three tables knows the id.
    if (texts.nameId.empty()) return;
    _itemCell->UpdateData(id, texts.type, Consts::ItemCustomValueType::None, 0);
    _nameTmp->SetText(ExtensionMethod::ToTableText(texts.nameId));
    _amountTmp->SetText(AmountText(id, texts.type));
}

void ItemPopupDescriptionCell::UpdateUI(const std::string& id) {
    const std::string textId = CountableTexts::Of(id).descriptionId;
    // A dish hides this part even if it has a description.
    SetActive(!textId.empty() && !IsDish(id));
    _descriptionTmp->SetText(ExtensionMethod::ToTableText(textId));
}

void ItemPopupEffectCell::UpdateUI(const std::string& id) {
    std::string text;
    if (_type == Type::Item_Monster) {
        // The monster's value is written as it stands in the table, unlike the one from
        // Item_Use_Table below.
        if (const auto* monster = Tables().Collection_Monster_Table().TryGetData(id))
            text = EffectText(monster->stat_apply, monster->stat_upgrade_type, monster->stat_upgrade_value);
    } else if (const auto* use = Tables().Item_Use_Table().TryGetData(id)) {
        // Shares are stored here in hundredths of a percent: 500 becomes 5 and reads "+5%". A flat
        // 30 stays 30.
        const bool isShare = use->upgrade_type == OPT_TYPE::rate || use->upgrade_type == OPT_TYPE::add_rate;
        text = EffectText(use->effect_apply, use->upgrade_type, use->upgrade_value * (isShare ? 0.01f : 1));
    }
    // Without an effect in the table that _type points to, the part disappears.
    SetActive(!text.empty());
    _effectTmp->SetText(text);
}

// A row gives a piece as it comes out of a stack.
void ItemPopupEquipmentInfoCell::UpdateUI(const std::string& id) {
    auto piece = Player().GetEquipInfo(id);
    // Packs are accepted here as well; the parts for stats, options, set and engraving ask
    // GetEquipInfo alone.
    if (!piece) piece = Player().GetInfinityPackInfo(id);
    if (!piece) return;
    _itemCell->UpdateCell(*piece, Consts::ItemCustomValueType::None, ItemCell::Click());
    _nameTmp->SetText(PieceTexts::NameOf(*piece));
    _reinforceTmp->SetText(PieceTexts::LevelOf(*piece));
}

void ItemPopupEquipmentStatInfoCell::UpdateUI(const std::string& id) {
    const auto piece = Player().GetEquipInfo(id);
    if (!piece) return;
    // Without an id of its own the piece stands for its row, and its stat is still a range. With
    // one, the stat is settled and a single number is shown.
    const bool isRow = !piece->IsHaveUUID();
    const STAT_APPLY stat = piece->StatType();
    const auto [low, high] = BoundsOf(*piece->EquipmentData, stat);
    _statTypeTmp->SetText(ExtensionMethod::ToTableText(stat));
    _minValueTmp->SetText(ToText(low));
    // The upper field serves both cases. A row from 100 to 150 shows both ends, while a piece with
    // a basic stat of 132.4 shows 132 here and hides the lower field and the range sign.
    _maxValueTmp->SetText(ToText(isRow ? high : RoundToInt(piece->GetReinforceBasicStat())));
    _minValueTmp->SetActive(isRow);
    _rangeTmp->SetActive(isRow);
}

void ItemPopupEquipmentStatMainOptionCell::UpdateUI(const std::string& id) {
    const auto piece = Player().GetEquipInfo(id);
    // The 0 stands in when there is no piece; the set is then not looked up, and the part returns
    // without a change.
    const int setNumber = piece ? piece->EquipmentData->equip_attribute : 0;
    const auto* set = piece ? ExtensionMethod::GetEquipmentSetData(setNumber) : nullptr;
    if (!set) return;
    // Counts the pieces of this set on the hero who wears this one.
    const int count = PieceTexts::CountOfSet(piece->EquipCharacter, setNumber);
    const int needed = PieceTexts::NeededOfSet();
    // Six pieces are twice the set.
    ExtensionMethod::ToTableArgs(*_setCountTmp, {count > needed ? count - needed : count});
    // The colour goes by the full count, not by the number shown. If 3 are needed, 2 worn shows 2
    // unlit, 3 shows 3 lit, and 4 shows 1 but stays lit, since one set is complete.
    _setCountTmp->colour = count >= needed ? _equipSetCountTextOnColor : _equipSetCountTextOffColor;
    _setEffectTmp->SetText(ExtensionMethod::ToTableText(set->set_effect_str_desc));
}

void ItemPopupEquipmentStatSubOptionCell::UpdateUI(const std::string& id) {
    const auto piece = Player().GetEquipInfo(id);
    if (!piece) return;
    // ShowTierStats fills the texts and also reports whether there was something to show, so the
    // call is needed for more than this notice.
    _noHaveOptionObj->SetActive(!PieceTexts::ShowTierStats(_itemStatTextArray, *piece));
}

void ItemPopupEquipmentEngraveCell::UpdateUI(const std::string& id) {
    const auto piece = Player().GetEquipInfo(id);
    // A piece that nobody wears shows no engraving, even if it has one.
    const std::string text = piece && !piece->EquipCharacter.empty() ? PieceTexts::EngravingOf(*piece) : "";
    SetActive(!text.empty());
    if (text.empty()) return;
    // The icon goes by Belonging, while the test above goes by EquipCharacter. If the table has no
    // such hero, the former icon stays.
    if (const auto* hero = Tables().Character_PC_Table().TryGetData(piece->Belonging))
        ExtensionMethod::SetSprite(*_characterIconImage, hero->char_icon_square_02);
    _engraveDescriptionTmp->SetText(text);
}
