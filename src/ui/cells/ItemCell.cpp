/*
 * Fills an item tile from a list record, a held item or piece, or a bare table id, and handles its
 * clicks. These paths meet in the UpdateData that takes a reinforcement: it works out labels and
 * picture, and for equipment the marks of the held piece. _tid names the table row, _uid the
 * piece, and _itemTid is the key by which the held piece is found and which click handlers
 * receive. Callers therefore set _uid and _itemTid before they call UpdateData.
 */
#include "ui/cells/ItemCell.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "screens/items/UIPopupItemInfo.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"
#include "state/items/EquipInfo.h"
#include "state/items/ItemInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/CellHelpers.h"
#include "ui/cells/UIEquipAwakenIcon.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;

namespace {

// Holding 3 of 5 gives a 3 in the first colour, then "/5"; from 5 on the held count takes the
// second colour.
std::string NeededCountText(int held, int needed) {
    return Format("<color={0}>{1}</color><color=#857F74>/{2}", held < needed ? "#c65842" : "#57C2FF", held,
                  needed);
}

void ShowTextOrHide(ExTMPUI& label, const std::string& text) {
    label.SetActive(!text.empty());
    label.SetText(text);
}

}  // namespace

// An index at or past the end of the list leaves the cell as it is.
void ItemCell::UpdateCellData(int dataIndex) {
    if (dataIndex < RecordCount()) RecordCell::UpdateCellData(dataIndex);
}

void ItemCell::ShowRecord(ItemCellData& record) {
    // The cell may have shown another record before. Its ids must go first, or HeldPiece would
    // find the earlier piece for a record that has none.
    _itemTid.clear();
    _uid.clear();
    SetActiveSelected(record.Selected);
    SetIsFirstReward(!record.IsFirst);
    SetActiveAcquired(record.Completed);
    // UpdateData touches the lock only for equipment, so one left by an earlier piece has to be
    // turned off here.
    SetActiveLock(false);
    UpdateDimmedImage(record.Dimmed);
    SetActiveSellingText(record.SellingValue > 0);
    SetSellingValue(record.SellingValue);

    if (ExtensionMethod::IsEquip(record.ItemType)) return ShowPiece(record);
    _itemTid = record.Tid;
    const ValueType kind = record.CustomValueType;
    // A reward has its amount in a field of its own; the other kinds read CustomValue.
    const int value = kind == ValueType::RewardAmount ? record.RewardAmount : record.CustomValue;
    if (const auto item = record.Uid.empty() ? nullptr : Player().GetItemInfo(record.Uid))
        UpdateCell(*item, value, kind, record.OnClickCell);
    else
        UpdateData(record.Tid, record.ItemType, kind, value);
}

// The record's own piece comes first, then the held one with its Uid. If neither is there, the
// whole list is searched by Uid and then by Tid, so a record may carry a table id in its Uid. When
// that fails too, the tile is drawn from the table with the reward amount.
void ItemCell::ShowPiece(const ItemCellData& record) {
    const AllEquipInfo& held = Player().AllEquipInfos;
    std::shared_ptr<EquipInfo> piece = record.NoUUIDEquip ? record.NoUUIDEquip : held.GetEquip(record.Uid);
    if (!piece && !record.Uid.empty()) {
        const SharedList<EquipInfo> all = held.GetAllEquipList();
        auto found = std::ranges::find(all, record.Uid, &EquipInfo::Uid);
        if (found == all.end()) found = std::ranges::find(all, record.Uid, &EquipInfo::Tid);
        if (found != all.end()) piece = *found;
    }
    if (piece)
        UpdateCell(*piece, record.CustomValueType, record.OnClickCell);
    else
        UpdateData(record.Tid, record.ItemType, record.CustomValueType, record.RewardAmount);
}

void ItemCell::ShowReward(const Reward_TableData& reward) {
    ShowReward(reward.item_tid, reward.item_type, reward.item_min);
}

void ItemCell::UpdateCell(const ItemInfo& item, int count, ValueType kind, Click onClick) {
    _onClickCell = std::move(onClick);
    _itemTid = item.Tid;
    UpdateData(item.Tid, item.ItemData ? item.ItemData->item_type : ItemType::none, kind, count);
}

void ItemCell::UpdateCell(const EquipInfo& piece, ValueType kind, Click onClick) {
    _onClickCell = std::move(onClick);
    _uid = piece.Uid;
    // A piece without a uid is known by its table id, both to HeldPiece and to click handlers.
    _itemTid = piece.Uid.empty() ? piece.Tid : piece.Uid;
    // A piece with its own UUID shows its reinforcement and no count. Others are stacks: the count
    // is the record's reward amount in a list, and the number held outside one.
    if (piece.IsHaveUUID()) return UpdateData(piece.Tid, piece.ItemType, kind, 0, piece.Reinforce);
    const auto record = Record();
    const AllEquipInfo& held = Player().AllEquipInfos;
    UpdateData(piece.Tid, piece.ItemType, kind,
               record ? record->RewardAmount : held.GetStackEquip(piece.Tid));
}

// Leaves the click handler as it was. With an empty Uid, HeldPiece finds nothing, so the tile gets
// no lock, wearer or belonging mark.
void ItemCell::UpdateCell(const EquipInfo& piece, ValueType kind, int amount) {
    _itemTid = _uid = piece.Uid;
    UpdateData(piece.Tid, piece.ItemType, kind, amount, piece.Reinforce);
}

void ItemCell::UpdateData(const std::string& tid, ItemType type, ValueType kind, int value, int reinforce) {
    // Set before anything else, as LabelsOf and ShowLabels read it.
    _tid = tid;
    SetActive(true);
    SetActiveNewMark(false);
    const std::optional<ItemLook> look = ItemLook::Of(tid, type);
    Labels labels = LabelsOf(type, kind, value);
    if (ExtensionMethod::IsEquip(type)) {
        if (!look) return;
        const auto piece = HeldPiece(type);
        ShowEquipmentMarks(piece.get(), look->grade, reinforce);
        if (piece) AddPieceLabels(labels, *piece, reinforce);
    } else {
        // An item opens its details by table id, so the uid of an earlier piece must go.
        _uid.clear();
        // A character coin's id is looked up as a hero's id, which puts that hero's portrait on
        // the coin.
        UpdateEquippedPortrait(tid, type == ItemType::character_coin);
        UpdateOtherPresetEquipedItem();
        SetBelongingIcon(false);
        SetActiveTier(false);
        SetActiveReinforce(false);
    }
    // Labels come after the marks, because ShowLabels may overwrite the reinforcement text that
    // ShowEquipmentMarks has just set.
    ShowLabels(labels);
    // Equipment without a look has already returned, so the default look serves other types only.
    ShowLook(look.value_or(ItemLook()));
}

void ItemCell::UpdateData(const std::string& tid, ItemType type, int count, Click onClick,
                          std::function<void()> onClickMinus) {
    const bool isMaterial =
        !ExtensionMethod::IsEquip(type) && type != ItemType::character_coin && type != ItemType::etc;
    // An unknown material changes nothing in the cell, not even its handlers.
    if (isMaterial && !ItemLook::Of(tid, type)) return;
    // A negative count means that no number is shown.
    UpdateData(tid, type, count < 0 ? ValueType::None : ValueType::Amount, count);
    // Equipment and character coins lose their picture here, while `etc` keeps the one it has. For
    // none of them are the handlers replaced.
    if (!isMaterial) return _itemImage->SetActive(type == ItemType::etc && _itemImage->ActiveSelf());
    _itemTid = tid;
    _onClickCell = std::move(onClick);
    _onClickMinusButton = std::move(onClickMinus);
    // The minus button shows once the count differs from what the player holds: with 10 held, a
    // count of 10 hides it and 7 shows it.
    SetShown(_minusButtonObj, Player().GetAmount(tid) != count);
    SetActiveLock(false);
}

// The type has no effect; the grade alone colours the slot. Empty labels give no awakening steps,
// whatever piece _tid still names.
void ItemCell::SetEmptySlot(ItemType, int grade) {
    ShowLook({.grade = grade});
    ShowLabels({});
    UpdateEquippedPortrait("", false);
    UpdateOtherPresetEquipedItem();
    SetBelongingIcon(false);
    SetActiveLock(false);
    SetActiveReinforce(false);
    SetActiveTier(false);
}

void ItemCell::ShowLook(const ItemLook& look) {
    ShowGrade(look.grade);
    _itemImage->SetActive(!look.icon.empty());
    if (!look.icon.empty()) ExtensionMethod::SetSprite(*_itemImage, look.icon);
    SetFreeCashUI();
}

void ItemCell::ShowGrade(int grade) {
    if (_gradeColours.empty()) return;
    // With five colours, grade 4 takes the last one, while 5 and -1 fall back to the first.
    const bool isKnown = grade >= 0 && grade < std::ssize(_gradeColours);
    _gradeImage->colour = _gradeColours[isKnown ? static_cast<std::size_t>(grade) : 0];
}

// Infinity packs are looked up apart from other equipment. A found piece without a UUID gives way
// to the record's own, if it has one; when nothing is found, the result is null even so.
std::shared_ptr<EquipInfo> ItemCell::HeldPiece(ItemType type) const {
    if (_itemTid.empty()) return nullptr;
    const GameInfoManager& player = Player();
    const auto piece = type == ItemType::infinity_pack ? player.GetInfinityPackInfo(_itemTid)
                                                       : player.GetEquipInfo(_itemTid);
    return piece && !piece->IsHaveUUID() && GetNoUUIDEquipInfo() ? GetNoUUIDEquipInfo() : piece;
}

void ItemCell::ShowEquipmentMarks(const EquipInfo* piece, int grade, int reinforce) {
    SetActiveLock(piece && piece->IsLock);
    SetBelongingIcon(piece && !piece->Belonging.empty());
    // Without a piece the hero id is empty, so no row is found and the portrait is hidden.
    UpdateEquippedPortrait(piece ? piece->EquipCharacter : "", true);
    UpdateOtherPresetEquipedItem();
    if (piece) UpdateOtherPresetEquipedItem(*piece);
    SetActiveTier(true);
    if (_tierTMP)
        _tierTMP->SetText(ExtensionMethod::EquipGradeString(static_cast<Consts::EQUIP_GRADE>(grade)));
    ShowTextOrHide(*_reinforceTMP, reinforce > 0 ? Format("+{0}", reinforce) : "");
}

// Equipment counts are returned bare, as "5", because ShowLabels may add the "x" itself; other
// rewards get it here, as "x5". A counted hero shows his name instead of a number. An Amount of 0
// still reads "0" for other items, while rewards and equipment hide it.
ItemCell::Labels ItemCell::LabelsOf(ItemType type, ValueType kind, int value) const {
    const bool isCount = kind == ValueType::Amount || kind == ValueType::RewardAmount;
    if (isCount && ExtensionMethod::IsEquip(type)) return {.amount = value > 0 ? ToText(value) : ""};
    if (isCount && ExtensionMethod::IsHero(_tid))
        return {.amount = ExtensionMethod::ToTableText(ItemLook::Of(_tid, type)->nameId)};
    switch (kind) {
        case ValueType::Awake: return {.awakenings = value};
        case ValueType::Amount: return {.value = ToText(value)};
        case ValueType::NeedAmount: return {.value = NeededCountText(Player().GetAmount(_tid), value)};
        case ValueType::RewardAmount: return {.amount = value > 0 ? Format("x{0}", value) : ""};
        default: return {};
    }
}

// In a list, a piece shows the stat that the list is sorted by, or else its awakening.
void ItemCell::AddPieceLabels(Labels& labels, const EquipInfo& piece, int reinforce) const {
    using enum Consts::INVENTORY_FILTER_SORT_OPTION;
    const auto record = Record();
    // Outside a list, the piece's real awakening replaces the value that the caller passed.
    if (!record && labels.awakenings && piece.IsHaveUUID()) labels.awakenings = piece.Awaken;
    if (!record || !piece.EquipmentData) return;
    const auto showStat = [&](Consts::STAT_APPLY stat) {
        labels.value = ToText(piece.GetReinforceBasicStat(reinforce, stat));
    };
    // Cleared first, so that awakening and stat don't show together; only the default case puts it
    // back.
    labels.awakenings.reset();
    switch (record->SortType) {
        case Attack: return showStat(Consts::STAT_APPLY::attack);
        case Defense: return showStat(Consts::STAT_APPLY::defence);
        case Hp: return showStat(Consts::STAT_APPLY::hp);
        case MainOption:
        case Tid:
        case Cook_Complete: return;
        default: labels.awakenings = piece.Awaken;
    }
}

void ItemCell::ShowLabels(const Labels& labels) {
    ShowTextOrHide(*_customValueTMP, labels.value);
    // In a list that is sorted by a stat, the count of a stack goes where others have their reinforcement.
    const bool hasBoth = !labels.value.empty() && !labels.amount.empty();
    ShowTextOrHide(*_rewardAmountTMP, hasBoth ? "" : labels.amount);
    if (hasBoth) ShowTextOrHide(*_reinforceTMP, "x" + labels.amount);
    const auto* piece = Tables().Equipment_Table().TryGetData(_tid);
    // The table sets how many icons show, and the awakening how many are lit: 3 sub options and
    // awakening 2 show three icons with the first two lit. Without an awakening label none show.
    const int steps = piece && labels.awakenings ? piece->sub_option_count : 0;
    ShowFirst(_awakenImages, steps);
    for (int step = 0; const auto& icon : _awakenImages) {
        icon->ActiveIcon(step++ < labels.awakenings.value_or(0));
        icon->ActiveAnimator(false);
    }
    SetShown(_customValueBgObj, steps > 0 || !labels.value.empty() || !labels.amount.empty());
}

void ItemCell::UpdateEquippedPortrait(const std::string& heroTid, bool isOn) {
    const auto* hero = isOn ? Tables().Character_PC_Table().TryGetData(heroTid) : nullptr;
    SetShown(_equippedPortraitBg, hero != nullptr);
    if (hero && _equipppedSarnPortraitImage)
        ExtensionMethod::SetSprite(*_equipppedSarnPortraitImage, hero->char_icon_square_02);
}

void ItemCell::UpdateOtherPresetEquipedItem(const EquipInfo& piece) {
    UpdateOtherPresetEquipedItem(piece.EquipCharacter, piece.EquipPreset);
}

// The mark appears when the wearer's selected preset isn't the one that holds the piece: with
// preset 1 selected, a piece of preset 2 gets it. Nothing shows when no hero is found for the id.
void ItemCell::UpdateOtherPresetEquipedItem(const std::string& heroTid, int preset) {
    const auto wearer = Player().CharacterInfo.GetSarn(heroTid);
    SetShown(_otherPresetEquipedItem, wearer && wearer->SelectPreset() != preset);
}

void ItemCell::SetSelectUIToUICharacterLimitbreak(bool selected) {
    SetActiveSelected(selected);
    UpdateDimmedImage(!selected);
}

void ItemCell::SetSellingValue(int value) {
    if (_sellingValueTMP) _sellingValueTMP->SetText(Format("-{0}", value));
}

// A handler of the cell's own takes the place of the details popup.
bool ItemCell::OpensDetails() const {
    return !_onClickCell && IsUseItemPopup && !(_uid.empty() && _tid.empty());
}

void ItemCell::OnClickCell() {
    // Id, index and record are taken first, so that all the calls below get those of the clicked
    // item even if one of them refills the cell.
    const std::string itemId = _itemTid;
    const int dataIndex = DataIndex();
    const auto record = Record();
    if (OpensDetails()) {
        const UIOption key = _uid.empty() ? UIOption::Tid : UIOption::Uid;
        UIManager::Instance()->Show<UIPopupItemInfo>(
            {{key, _uid.empty() ? _tid : _uid}, {UIOption::Bool, HideNaviBtn}});
    }
    // Outside a list the cell's own handler runs. In a list it only keeps the popup shut, and the
    // record's callbacks run instead, after the selection and even if the popup has opened.
    if (!HasRecords()) return Call(_onClickCell, itemId);
    if (!record) return;
    if (!_unSelected) Select();
    Call(record->OnClickCell, itemId);
    Call(record->OnClickCellWithIndex, itemId, dataIndex);
    Call(record->OnClickCellWithEquipInfo, itemId, record->NoUUIDEquip);
}

void ItemCell::OnClickMinusButton() { Call(_onClickMinusButton); }

// Changes the record along with the mark, so the choice survives when ShowRecord fills the cell
// again.
void ItemCell::SetSelected(bool selected) {
    const auto record = Record();
    if (!record) return;
    record->Selected = selected;
    SetActiveSelected(selected);
}

// Only the record changes; the mark follows when the record is next shown.
void ItemCell::SelecteAnim() {
    if (const auto record = Record()) record->Selected = true;
}

void ItemCell::UpdateSortOrder(int order) {
    if (const auto record = Record()) record->SortOrder = order;
}

bool ItemCell::Selected() const { return Record() && Record()->Selected; }
bool ItemCell::IsValidCustomValue() const { return Record() && Record()->CustomValue > 0; }
// Null outside a list, in which case HeldPiece keeps the piece that it found.
std::shared_ptr<EquipInfo> ItemCell::GetNoUUIDEquipInfo() const {
    return Record() ? Record()->NoUUIDEquip : nullptr;
}
