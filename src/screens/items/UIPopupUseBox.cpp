/*
 * Shows one kind of box and asks the server to open it. Show leads to UpdateBox, which drops
 * earlier picks, reads the amount held and lists either the rewards beside a counter or the things
 * to choose from. While choosing, SetMaxUseCount keeps the running total and SetChoicedItems the
 * picks behind it. A click sends one or the other, and both ways end in EndUse.
 */
#include "screens/items/UIPopupUseBox.h"

#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/items/ChoiceItemCell.h"
#include "screens/store/StoreRules.h"
#include "state/Shorthands.h"
#include "state/helpers/RewardHelpers.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/UICounter.h"

using namespace shorthands;

namespace {

// The most boxes asked for at once; OpenBoxes splits a larger count.
constexpr int BoxesInRequest = 20;

}  // namespace

// An item with another use effect is no box here. Of these three only choice can lead to the list
// of picks; the other two are shown and opened alike.
bool UIPopupUseBox::IsBox(const Item_TableData& item) {
    using enum Consts::ITEM_USE_EFFECT;
    return item.item_use_effect == random || item.item_use_effect == choice || item.item_use_effect == single;
}

void UIPopupUseBox::Init() {
    UIPopup::Init();
    _randomScroll->Init();
    for (const auto& cell : _randomScroll->GetCellToList<ItemCell>()) {
        cell->SetDataCells(_randomItemCellDatas);
        cell->EnableUnSelected();
        cell->HideNaviBtn = true;
    }
    _choiceScroll->Init();
    _choiceItemCell = _choiceScroll->GetCellToList<ChoiceItemCell>();
    for (const auto& cell : _choiceItemCell) cell->SetCellDatas(_choiceItemCellDatas);
}

void UIPopupUseBox::Show(const UIOptions& options) {
    UIPopup::Show(options);
    _data = options.Get(UIOption::Data).Get<const Item_TableData*>();
    // Without a box nothing is drawn, and OnClickUseBox stops at the same null pointer.
    if (_data) UpdateBox();
}

void UIPopupUseBox::UpdateBox() {
    const int held = Player().GetAmount(_data->tid, _data->item_type);
    // The lower limit wins: if the table allowed 50, a player with 70 boxes could open 50 at a
    // time, and one with 8 could open 8.
    _maxUseCount = std::min(held, Define("qn_box_max").opt_01_int);
    _selectedCount = 0;
    _choicedItems.clear();
    _itemCell->UpdateData(_data->tid, _data->item_type, Consts::ItemCustomValueType::None, 0);
    _nameTMP->SetText(ExtensionMethod::ToTableText(_data->item_name_text_id));
    _descTMP->SetText(ExtensionMethod::ToTableText(_data->item_description_text_id));
    ExtensionMethod::ToTableText(*_holdCountTMP, "str_ui_amount_001", {held});

    // With a single thing in it there is nothing to choose.
    const auto& rewards = Tables().Reward_Table().GetDatas(_data->item_use_effect_value);
    const bool isChoice = _data->item_use_effect == Consts::ITEM_USE_EFFECT::choice && rewards.size() > 1;
    _randomObj->SetActive(!isChoice);
    // IsChoosing reads this state back, so it also decides which request a click sends. A choice
    // box with a single reward therefore goes through OpenBoxes.
    _choiceObj->SetActive(isChoice);
    isChoice ? ListChoices() : ListRewards();
}

void UIPopupUseBox::ListRewards() {
    const std::string& group = _data->item_use_effect_value;
    // The counter begins at 1, so a lack of room must not push its upper end below that. With 5
    // boxes and room for 0 it still offers 1, and OpenBoxes then checks the room before sending.
    const int room = std::max(StoreRules::RoomForVigour(group), 1);
    _uiCounter->Init(1, std::min(_maxUseCount, room), 1, nullptr, {}, true);
    _randomItemCellDatas = Utils::ToItemCellDatas(group, 1);
    if (_randomItemCellDatas.empty()) _randomItemCellDatas = Utils::ToItemCellDatas(group);
    _randomScroll->ActivateCells(static_cast<int>(_randomItemCellDatas.size()));
}

void UIPopupUseBox::ListChoices() {
    _choiceItemCellDatas.clear();
    // Rows whose is_total_weight isn't 1 are left out of the list.
    for (const auto* reward : Tables().Reward_Table().GetDatas(_data->item_use_effect_value))
        if (reward->is_total_weight == 1)
            _choiceItemCellDatas.push_back(std::make_shared<ChoiceItemCellData>(ChoiceItemCellData{
                reward->item_type, reward->item_tid, reward->item_min, _data->tid, reward->tid}));
    _choiceScroll->ActivateCells(static_cast<int>(_choiceItemCellDatas.size()));
    // Adding 0 leaves the total alone but writes the counter text and refreshes the cells.
    SetMaxUseCount(0, true);
}

// Moves the total of picks by count, up or down; _maxUseCount itself stays. At 3 of 10, adding 2
// gives 5 of 10. The result isn't clamped, so callers must keep within GetEnableUseCount. The
// cells share one limit, so a pick in one of them concerns the others too.
void UIPopupUseBox::SetMaxUseCount(int count, bool isAdd) {
    _selectedCount += isAdd ? count : -count;
    ExtensionMethod::ToTableText(*_counterTMP, "str_ui_collection_monster_cost",
                                 {_selectedCount, _maxUseCount});
    for (const auto& cell : _choiceItemCell) cell->SetCounterDimd();
}

// The count replaces the former one for this reward, it isn't added. The total is kept apart, so a
// change here needs a matching call of SetMaxUseCount.
void UIPopupUseBox::SetChoicedItems(const std::string& rewardId, int count) {
    if (count == 0)
        _choicedItems.Remove(rewardId);
    else
        _choicedItems.Set(rewardId, count);
}

void UIPopupUseBox::OnClickUseBox() {
    // A click during a running request is ignored, so the same boxes aren't asked for twice.
    if (!_data || _run.Running() || !_choiceRequest.Ended()) return;
    const int count = IsChoosing() ? _selectedCount : std::min(_uiCounter->Count(), _maxUseCount);
    if (count < 1) return Toast("str_box_errer_01");
    IsChoosing() ? OpenChoices() : OpenBoxes(count);
}

void UIPopupUseBox::OpenBoxes(int count) {
    if (!StoreRules::HasRoomForVigour(_data->item_use_effect_value, count)) return;
    std::vector<RewardRun::Request> requests;
    // 45 boxes become requests for 20, 20 and 5. Each takes its part by value, because count goes
    // on changing in the loop.
    for (; count > 0; count -= BoxesInRequest)
        requests.push_back(
            [tid = _data->tid, part = std::min(count, BoxesInRequest)](RewardRun::OnReply read) {
                return Session().RequestRewardUseRandomBox(tid, part, false, std::move(read));
            });
    _run.Start(std::move(requests), Guard(this, [this](bool isAnyOpened) { EndUse(isAnyOpened); }));
}

void UIPopupUseBox::OpenChoices() {
    _choiceRequest = Session().RequestRewardUseChoiceBox(_data->tid, _choicedItems);
    _choiceRequest.WhenEnded(Guard(this, [this](bool isAnswered) { EndUse(isAnswered); }));
}

// If nothing was opened the popup stays, and UpdateBox reads the held amount again and clears the
// picks.
void UIPopupUseBox::EndUse(bool isAnyOpened) {
    if (isAnyOpened)
        Close(true);
    else
        UpdateBox();
}
