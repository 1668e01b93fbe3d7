/*
 * Feeds stones and spare pieces into the current piece to raise its level. UpdateCellData makes an
 * entry for each usable material and carries over what was chosen; UpdateCell puts those that the
 * filter lets through into the shown list. Both lists share the entries, which hold the choice
 * themselves, so one that the filter hides stays chosen and still counts. Clicks and the automatic
 * choice change the entries, after which UpdateReinforceExp works out the level they would lead
 * to. OnClickReinforce sends them off, and ReinforceSuccess clears them before the screen
 * refreshes.
 */
#include "screens/equipment/UIEquipReinforce.h"

#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Sort.h"
#include "engine/ui/Slider.h"
#include "net/RestApiManager.h"
#include "screens/equipment/EquipmentReinforceCell.h"
#include "screens/equipment/ReinforceLevels.h"
#include "screens/equipment/UIEquip.h"
#include "screens/equipment/UIEquipReinforceResultUI.h"
#include "screens/equipment/UIEquipmentList.h"
#include "screens/equipment/UIEquipmentTierFilter.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/helpers/LeastWaste.h"
#include "state/items/AllEquipInfo.h"
#include "tables/PlainTables.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/panels/ItemStatText.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIItemFilterButtons.h"

#include <algorithm>

using namespace shorthands;

using Consts::ItemCustomValueType;

namespace {

bool IsEquipment(const ItemCellData& entry) { return ExtensionMethod::IsEquip(entry.ItemType); }
// One piece with an id of its own, and not a stack or a stone.
bool IsOnePiece(const ItemCellData& entry) { return IsEquipment(entry) && entry.Uid != entry.Tid; }
// Equipment has its count in HaveCount, a stone in CustomValue.
int HeldOf(const ItemCellData& entry) { return IsEquipment(entry) ? entry.HaveCount : entry.CustomValue; }
// A single piece counts 0 or 1 by its flag; the rest go by SelectCount.
int ChosenOf(const ItemCellData& entry) {
    return IsOnePiece(entry) ? static_cast<int>(entry.Selected) : entry.SelectCount;
}

// Equipment is looked up first, then items. A tid in neither table, or a stone's value that is no
// number, is worth 0.
int ExpOf(const ItemCellData& entry) {
    if (const auto* piece = Tables().Equipment_Table().TryGetData(entry.Tid)) return piece->reinforce_exp;
    const auto* stone = Tables().Item_Table().TryGetData(entry.Tid);
    return stone ? Parse<int>(stone->item_use_effect_value).value_or(0) : 0;
}

int ChosenOf(const SharedList<ItemCellData>& entries) {
    int count = 0;
    for (const auto& entry : entries) count += ChosenOf(*entry);
    return count;
}

// Keeps flag and count in step: 3 of a stack give true and 3, a single piece gives true and 0,
// since ChosenOf reads the flag there.
void Choose(ItemCellData& entry, int count) {
    entry.Selected = count > 0;
    entry.SelectCount = IsOnePiece(entry) ? 0 : count;
}

// Large stones are rare, and awakening needs them. So they come last.
void ChooseStones(SharedList<ItemCellData> stones, std::int64_t need) {
    // Only the list of pointers is a copy. The entries are those of the page, so choosing here
    // changes them.
    StableSort(stones, [](const auto& a, const auto& b) { return ExpOf(*a) < ExpOf(*b); });
    std::vector<ThingsOfOneWorth> held;
    for (const auto& stone : stones) held.push_back({ExpOf(*stone), HeldOf(*stone)});
    // The result has one count for each pile, in the order of held, so its places match those of
    // stones.
    const std::vector<int> chosen = ChooseWithLeastWaste(held, SaturatingCast<int>(need));
    for (std::size_t i = 0; i < stones.size(); ++i) Choose(*stones[i], chosen[i]);
}

// The lowest tier comes first. What the player has raised is passed by.
void ChoosePieces(SharedList<ItemCellData> pieces, std::int64_t need) {
    std::erase_if(pieces, [](const auto& entry) {
        const auto piece = Player().GetEquipInfo(entry->Uid);
        return !piece || piece->IsRaised();
    });
    // Turned round before a sort that keeps equal entries in order, so within a tier the piece
    // listed last is used first.
    std::ranges::reverse(pieces);
    const auto tierOf = [](const auto& entry) {
        return Tables().Equipment_Table().TryGetData(entry->Tid)->equip_grade;
    };
    StableSort(pieces, [&](const auto& a, const auto& b) { return tierOf(a) < tierOf(b); });
    for (const auto& entry : pieces) {
        const int exp = ExpOf(*entry);
        if (need <= 0 || exp <= 0) continue;
        const std::int64_t held = IsOnePiece(*entry) ? 1 : HeldOf(*entry);
        // Rounded up, so the last piece may overshoot: a need of 250 at 100 each takes 3. With
        // only 2 held it takes both and leaves 50 for the entries after it.
        const std::int64_t count = std::min(held, (need + exp - 1) / exp);
        Choose(*entry, static_cast<int>(count));
        need -= count * exp;
    }
}

}  // namespace

void UIEquipReinforce::OnCreated() {
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<EquipmentReinforceCell>()) {
        // The cells get this list once, here; UpdateCell therefore clears and refills it in place.
        cell->SetDataCells(_shown);
        cell->IsUseItemPopup = false;
        cell->EnableUnSelected();
        cell->SetReinforceCellMinusButtonCallback(
            [this](const std::string& tid) { UnSelectEquipLevelMaterialItem(tid); });
    }
    _equipemntTierFilter->SetCallback([this](const InventoryFilterDataList& filter) {
        _filterData = filter;
        ListAnew(SortOption::NONE);
    });
}

void UIEquipReinforce::ChangeTab(EquipMenuType) {
    const bool isEquipment = Piece()->EquipmentData != nullptr;
    _filterButtons->SetActive(isEquipment);
    _isAsc = false;
    if (isEquipment)
        _filterButtons->Init(
            false,
            [this](bool isAsc) {
                _isAsc = isAsc;
                ListAnew(SortOption::NONE);
            },
            [this] { OnClickShowEquipmentFilter(); }, [this](SortOption option) { ListAnew(option); });
    // Read after Init and before the filter is submitted, because the list is sorted by it.
    _currentSortOption = _filterButtons->CurrentSortOption();
    // The list begins without the precious pieces.
    _equipemntTierFilter->UpdateFilterList(InventoryFilterData(Consts::EQUIP_GRADE::t2));
    _equipemntTierFilter->OnClickSubmit();
    _helpInfoPopup->SetActive(false);
    // UpdateCellData carries the choice over by uid, so it has to be dropped before the list is
    // made anew.
    AllItemUnSelect();
    UpdateUI();
}

void UIEquipReinforce::UpdateUI() {
    const auto piece = Piece();
    const bool isHighest = piece->IsMaxReinforce();
    _maxLayer->SetActive(isHighest);
    _noMaxLayer->SetActive(!isHighest);
    _dimmedImage->SetActive(isHighest);
    // A piece at its highest level takes no more material, so the list and the bars are left as
    // they are.
    if (isHighest) return;
    _curReinforceText->SetText(Format("+{0}", piece->Reinforce));
    UpdateCellData();
    UpdateCell(SortOption::NONE);
    UpdateReinforceExp();
}

void UIEquipReinforce::UpdateCellData() {
    const auto piece = Piece();
    // What is put in stays there while the list is made anew.
    OrderedMap<std::string, int> chosen;
    // Noted before the list is cleared, since the entries that hold the choice are thrown away
    // with it.
    for (const auto& entry : _itemCellDatas) chosen.Set(entry->Uid, ChosenOf(*entry));
    const auto add = [&](ItemCellData entry) {
        entry.OnClickCellWithIndex = [this](const std::string&, int index) {
            SelectEquipLevelMaterialItem(index);
        };
        const int held = IsOnePiece(entry) ? 1 : HeldOf(entry);
        // A stack may have shrunk since: of 5 chosen with 3 left, 3 stay chosen.
        Choose(entry, std::min(chosen.Get(entry.Uid), held));
        _itemCellDatas.push_back(std::make_shared<ItemCellData>(std::move(entry)));
    };
    _itemCellDatas.clear();
    using enum Consts::ITEM_USE_EFFECT;
    for (const auto& item : Tables().Item_Table().DataArray()) {
        if (item.item_use_effect !=
            (piece->EquipmentData ? cost_equip_reinforce : cost_infinity_stone_reinforce))
            continue;
        // Stones that the player doesn't hold are listed as well, from their table row alone.
        if (Player().GetAmount(item.tid) > 0)
            add(ItemCellData(item.tid, ItemCustomValueType::Amount, true));
        else
            add(ItemCellData(
                EquipReinforceCellData{item.tid, item.item_type, ItemCustomValueType::Amount, false}));
    }
    // A pack takes stones only.
    if (!piece->EquipmentData) return;

    // Left out are the piece itself, packs, and whatever is worn or locked, as chosen pieces are
    // used up.
    for (const auto& [uid, other] : Player().AllEquipInfos.EquipInfos)
        if (other != piece && other->EquipmentData && other->EquipCharacter.empty() && !other->IsLock)
            add(ItemCellData(uid, ItemCustomValueType::Awake));
    // Of a stack of 4 that the unworn current piece belongs to, 3 are free; of a stack of 1 none
    // is, and it isn't listed.
    for (const auto& [tid, count] : Player().AllEquipInfos.StackEquipInfos) {
        // The piece itself may be one of the stack.
        const int free = count - (piece->Uid == tid && piece->EquipCharacter.empty() ? 1 : 0);
        if (free < 1 || !Tables().Equipment_Table().TryGetData(tid)) continue;
        ItemCellData stack(tid, ItemCustomValueType::Amount);
        stack.SetHaveCount(free);
        add(std::move(stack));
    }
}

void UIEquipReinforce::UpdateCell(SortOption option) {
    // NONE keeps the order chosen last.
    if (option != SortOption::NONE) _currentSortOption = option;
    SharedList<ItemCellData> pieces;
    _shown.clear();
    for (const auto& entry : _itemCellDatas) {
        // Stones pass by the filter and the sorting, and so stand before the pieces.
        if (!IsEquipment(*entry)) {
            _shown.push_back(entry);
            continue;
        }
        entry->SortType = _currentSortOption;
        const auto* row = Tables().Equipment_Table().TryGetData(entry->Tid);
        const auto& highest = _filterData.EquipGradeList;
        // The first grade of the filter is an upper bound; an empty list lets every piece through.
        if (highest.empty() || (row && row->equip_grade <= highest.front())) pieces.push_back(entry);
    }
    const auto sorted = ExtensionMethod::ToEquipmentSort(pieces, _isAsc, _currentSortOption, "");
    _shown.insert(_shown.end(), sorted.begin(), sorted.end());
    _recycleScroll->ActivateCells(static_cast<int>(_shown.size()));
    ShowHiddenChoice();
}

// Unlike the refresh in UpdateUI, a new filter or order brings the list back to its top.
void UIEquipReinforce::ListAnew(SortOption option) {
    UpdateCell(option);
    _recycleScroll->FocusLine(0);
}

// The filter hides pieces that were put in before; they are used up with the others.
void UIEquipReinforce::ShowHiddenChoice() {
    // With 5 chosen, of which 2 are shown, 3 are hidden.
    const int hidden = ChosenOf(_itemCellDatas) - ChosenOf(_shown);
    _hiddenChoiceText->SetActive(hidden > 0);
    ExtensionMethod::ToTableText(*_hiddenChoiceText, "str_ui_equip_hidden_choice", {hidden});
}

void UIEquipReinforce::SelectEquipLevelMaterialItem(int index) {
    // The index is a place in the shown list. While a request is under way the choice is frozen,
    // here and in the methods below that change it on a click.
    if (index < 0 || index >= std::ssize(_shown) || !Piece() || !_request.Ended()) return;
    ItemCellData& entry = *_shown[index];
    const bool isTakenOut = IsOnePiece(entry) && entry.Selected;
    if (!isTakenOut && !IsOnePiece(entry) && ChosenOf(entry) >= HeldOf(entry)) return;
    // Adding is refused only once the choice fills the room, so the last material may go over:
    // with room for 250 and 200 chosen, a further 100 goes in, and the next is refused. Taking out
    // skips this check.
    if (!isTakenOut && ReinforceLevels(*Piece()).Room(*Piece()) <= SelectedExp())
        return Toast("str_ui_equip_levelup_full_01");
    Choose(entry, isTakenOut ? 0 : ChosenOf(entry) + 1);
    _recycleScroll->UpdateAllActivedCellData();
    UpdateReinforceExp();
}

void UIEquipReinforce::UnSelectEquipLevelMaterialItem(const std::string& tid) {
    if (!_request.Ended()) return;
    // Goes through all entries, hidden ones too. A single piece can share its tid with a stack, so
    // it is passed by.
    for (const auto& entry : _itemCellDatas)
        if (entry->Tid == tid && !IsOnePiece(*entry)) Choose(*entry, std::max(entry->SelectCount - 1, 0));
    _recycleScroll->UpdateAllActivedCellData();
    UpdateReinforceExp();
}

void UIEquipReinforce::AllItemUnSelect() {
    for (const auto& entry : _itemCellDatas) Choose(*entry, 0);
}

std::int64_t UIEquipReinforce::SelectedExp() const {
    std::int64_t exp = 0;
    // Widened before the product, so that a large count times its exp doesn't overflow an int.
    for (const auto& entry : _itemCellDatas) exp += std::int64_t{ChosenOf(*entry)} * ExpOf(*entry);
    return exp;
}

// Sorts the choice into the lists that the request takes: single pieces by uid, stacks and stones
// by tid and count.
UIEquipReinforce::Materials UIEquipReinforce::Selected() const {
    Materials chosen;
    for (const auto& entry : _itemCellDatas) {
        const int count = ChosenOf(*entry);
        if (count == 0) continue;
        if (IsOnePiece(*entry))
            chosen.Pieces.push_back(entry->Uid);
        else
            (IsEquipment(*entry) ? chosen.Stacked : chosen.Stones).push_back(CountedItem(entry->Tid, count));
    }
    return chosen;
}

void UIEquipReinforce::OnClickAutoSelectMaterial() {
    const auto piece = Piece();
    if (!piece || piece->IsMaxReinforce() || !_request.Ended()) return;
    // Clears hidden entries too, while only shown ones are chosen below. So nothing that the
    // filter hides is used up by the automatic choice.
    AllItemUnSelect();
    SharedList<ItemCellData> stones, pieces;
    for (const auto& entry : _shown) (IsEquipment(*entry) ? pieces : stones).push_back(entry);
    const std::int64_t room = ReinforceLevels(*piece).Room(*piece);
    ChooseStones(stones, room);
    // Only stones are chosen by now, so SelectedExp is their share and the pieces fill what is
    // left. At zero or less none is taken.
    ChoosePieces(pieces, room - SelectedExp());
    _recycleScroll->UpdateAllActivedCellData();
    UpdateReinforceExp();
}

void UIEquipReinforce::UpdateReinforceExp() {
    const EquipInfo& piece = *Piece();
    const ReinforceLevels levels(piece);
    const auto [level, rest] = levels.After(piece, SelectedExp());
    const bool isFull = level >= levels.Highest();
    // Both bars are measured by the level that the choice leads to, not by the present one.
    const int need = levels.Need(level);
    const auto showBar = [need](Slider& bar, std::int64_t value) {
        bar.SetMax(static_cast<float>(need));
        bar.SetValue(static_cast<float>(value));
    };
    // The exp that the piece already has belongs to its present level; once the choice leads
    // higher, this bar is empty.
    showBar(*_reinforceExpSlider, level == piece.Reinforce ? piece.ReinforceExp : 0);
    showBar(*_reinforceAddExpSlider, isFull ? need : rest);
    // At the highest level the need is added to the rest: a rest of 30 at a need of 500 reads
    // 530/500.
    _reinforceExpText->SetText(Format("{0}/{1}", isFull ? rest + need : rest, need));
    ExtensionMethod::SetColor(*_reinforceExpText, isFull ? "#FFB347" : "#F0F3FC");
    _nextReinforceText->SetText(Format("+{0}", level));
    ShowHiddenChoice();
    ShowStats(level);
}

void UIEquipReinforce::ShowStats(int level) {
    const EquipInfo& piece = *Piece();
    const bool strikes = PackTexts::Strikes(piece);
    _basicStat->SetActive(!strikes);
    SetShown(_infinityPackLines, strikes);
    // Hidden before equipment returns below, so that no enhancement of a pack shown earlier stays.
    SetShown(_infinityPackEnhancements, false);
    if (piece.EquipmentData)
        return _basicStat->ShowToCustomReinforce(piece, piece.StatType(), Consts::OPT_TYPE::value,
                                                 piece.GetReinforceBasicStat(), level);
    if (!strikes) _basicStat->ShowInfinityPackReinforceStat(piece, level);
    for (int line = 0; const auto& text : _infinityPackLines)
        if (strikes) text->ShowInfinityPackReinforceExtra(piece, level, PackTexts::Line(line++));
    // The lines ask for the enhancements at 10, 20, 30 and so on; one that gets no text stays
    // hidden.
    for (int step = 10; const auto& text : _infinityPackEnhancements) {
        const std::string enhancement = PackTexts::EnhancementAt(piece, step, level);
        text->SetActive(!enhancement.empty());
        text->SetText(enhancement);
        step += 10;
    }
}

void UIEquipReinforce::OnClickShowEquipmentFilter() { _equipemntTierFilter->Show(); }

void UIEquipReinforce::OnClickReinforce() {
    const auto piece = Piece();
    if (!piece || !_request.Ended()) return;
    if (piece->IsMaxReinforce()) return Toast("str_ui_max_level_01");
    const Materials chosen = Selected();
    if (chosen.Empty()) return Toast("str_ui_stage_failed_not_selected");

    // Kept by value, since the piece may have its new level by the time the reply comes.
    const int before = piece->Reinforce;
    const auto done = Guard(this, [this, before](int) { ReinforceSuccess(before); });
    const bool isEquipment = piece->EquipmentData != nullptr;
    AudioManager::Instance()->PoolPlayAudio("sfx_equip_reinforce_start");
    // The request uses the uid handed to this callback and not one read from the piece here. The
    // lists are captured by copy, so they outlast this method if the callback runs later.
    _request = UIEquip().CheckUUID([=](const std::string& uid) {
        return isEquipment
                   ? Session().ReinforceEquipment(uid, chosen.Stones, chosen.Stacked, chosen.Pieces, done)
                   : Session().ReinforceInfinityPack(uid, chosen.Stones, done);
    });
}

void UIEquipReinforce::ReinforceSuccess(int levelBefore) {
    // Comes first, or a list made anew would carry over the choice of what has just been used up.
    AllItemUnSelect();
    UIEquip().PieceHasChanged();
    const auto piece = Piece();
    // The exp may have grown without reaching a new level; then there is no result to show.
    if (piece->Reinforce <= levelBefore) return;
    UIEquip().PlayReinforceAnim([piece, levelBefore] {
        UIManager::Instance()->Show<UIEquipReinforceResultUI>({{UIOption::EnumType, EquipUIType::Reinforce},
                                                               {UIOption::Tid, piece->Tid},
                                                               {UIOption::Uid, piece->Uid},
                                                               {UIOption::Current, levelBefore},
                                                               {UIOption::Data, piece->Reinforce}});
    });
}
