/*
 * Runs the screen of an area's missions, its donation popup and the screen that shows what the
 * area gave. Show finds the area's row, then fills the rewards, the missions and the totals;
 * SetPercentUI counts _cellDatas, so the missions must be listed before it. A donation goes from
 * the popup to the server, and the reply calls back into UpdateQuestCells. OnClickReward asks for
 * the area's reward and opens UILiberationReward with the reply.
 */
#include "screens/contents/liberation/UILiberationMission.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "net/RestApiManager.h"
#include "screens/contents/liberation/LiberationMissionCell.h"
#include "state/Shorthands.h"
#include "state/helpers/RewardHelpers.h"
#include "state/progress/LiberationInfo.h"
#include "tables/content/Liberation_Quest_Table.h"
#include "tables/content/Liberation_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardRow.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIPopupDonation::InitData(const Liberation_Quest_TableData& quest, std::function<void()> donated) {
    using ExtensionMethod::ToTableArgs;
    // Only the address is kept, so the quest must outlive its use in the popup; a temporary would
    // not do.
    _data = &quest;
    _updateListAction = std::move(donated);
    // For an unknown item the icon and the question stay as they were, but the held amount below
    // is still brought up to date.
    if (const auto* item = Tables().Item_Table().TryGetData(quest.liberation_quest_condition)) {
        ExtensionMethod::SetSprite(*_icon, item->icon_id);
        _decsTMP->SetText(
            ToTableArgs("str_ui_liberation_donation_popup_ask_01",
                        {ExtensionMethod::ToTableText(item->item_name_text_id), quest.completed_value}));
    }
    const int held = Player().GetAmount(quest.liberation_quest_condition);
    // Holding 3 where 5 are wanted shows a red 3 and covers OK; exactly 5 is enough.
    const bool lacks = held < quest.completed_value;
    _holdTMP->SetText(
        ToTableArgs("str_ui_amount_001", {lacks ? Format("<color=red>{0}</color>", held) : ToText(held)}));
    _dimd->SetActive(lacks);
}

void UIPopupDonation::OnClickOk() {
    if (!_data) return;
    // Reads the amount again, as it may have changed since InitData.
    if (Player().GetAmount(_data->liberation_quest_condition) < _data->completed_value)
        return Toast("str_ui_liberation_donation_itemplz");
    // The whole goal is given at once, never a part of it. The click alone does not hide the
    // popup; the reply first has the list brought up to date and then hides it.
    RestApiManager::Instance()->RequestUserLiberationDonation(
        _data->tid, _data->completed_value, _data->liberation_quest_type, _data->liberation_quest_condition,
        Guard(this, [this](JToken) {
            Call(_updateListAction);
            SetActive(false);
        }));
}

void UILiberationMission::Init() {
    UIBase::Init();
    _scroll->Init();
    // The cells get _cellDatas once, so SetQuestList refills this same list instead of putting
    // another in its place.
    for (const auto& cell : _scroll->GetCellToList<LiberationMissionCell>()) cell->SetCellDatas(_cellDatas);
}

void UILiberationMission::Show(const UIOptions& options) {
    // An unknown Tid falls back to this empty row. It is static because _data goes on pointing at
    // it, and it keeps _data from being null after Show.
    static const Liberation_TableData nowhere;
    _data = Tables().Liberation_Table().TryGetData(options.Get(UIOption::Tid).Get<std::string>());
    if (!_data) _data = &nowhere;
    _areaNoTMP->SetText(ExtensionMethod::ToTableArgs("str_ui_stage_area_02", {_data->content_chapter_id}));
    SetRewardUI();
    SetQuestList();
    _scroll->ActivateCells(static_cast<int>(_cellDatas.size()));
    SetPercentUI();
}

void UILiberationMission::Refresh() {
    UIBase::Refresh();
    _uiPopupDonation->SetActive(false);
    UpdateQuestCells();
}

void UILiberationMission::SetPercentUI() {
    const LiberationInfo& areas = Player().LiberationInfo;
    const int percent = Player().GetLiberationPercent(_data->tid);
    const bool isTaken = areas.IsReward(_data->tid);
    _percentTMP->SetText(ToText(percent));
    _percentSlider->SetMax(static_cast<float>(_goalValue));
    _percentSlider->SetValue(static_cast<float>(percent));
    _amountTMP->SetText(
        Format("{0} / {1}", areas.GetCompleteCount(_data->tid), static_cast<int>(_cellDatas.size())));

    // The goal is tested first: at 99 of 100 the button reads as proceeding and is covered. At 100
    // it offers the reward, and once that is taken it reads as complete and is covered again.
    _progressBtnTMP->SetLocalizeID(percent < _goalValue ? "str_ui_Proceeding"
                                   : isTaken            ? "str_ui_complete_default_001"
                                                        : "str_ui_liberation_button_01");
    _progressBtnDimd->SetActive(percent < _goalValue || isTaken);
    _completeObj->SetActive(isTaken);
    _percentTMPObj->SetActive(!isTaken);
    for (const auto& cell : _itemCells) cell->SetActiveAcquired(isTaken);
}

void UILiberationMission::SetRewardUI() {
    for (int i = 0; const auto& cell : _itemCells) {
        // Cell i shows the first-found reward of group i in the row's list; a cell without one is
        // hidden, and groups beyond the last cell are not shown.
        const auto* reward =
            Tables().Reward_Table().GetRewardDataByGroupId(ItemAt(_data->liberation_reward_all, i++));
        cell->SetActive(reward != nullptr);
        if (reward) cell->ShowReward(*reward);
    }
}

void UILiberationMission::SetQuestList() {
    _cellDatas.clear();
    for (const auto* quest : Tables().Liberation_Quest_Table().GetDatas(_data->tid)) {
        // The record takes a copy of the progress, or a default one if the player has none for
        // this quest. Later changes in the player's data therefore show only once the list is
        // built again.
        const LiberationData* progress = Player().LiberationInfo.GetInfo(_data->tid, quest->tid);
        _cellDatas.push_back(std::make_shared<LiberationMissionCellData>(LiberationMissionCellData{
            _data->content_chapter_id, quest, progress ? *progress : LiberationData()}));
    }
}

void UILiberationMission::UpdateQuestCells() {
    // The records must be new before the cells redraw, or they would show the old copies of the
    // progress.
    SetQuestList();
    _scroll->UpdateAllActivedCellData();
    SetPercentUI();
}

void UILiberationMission::OpenDonationPopup(const Liberation_Quest_TableData& quest) {
    _uiPopupDonation->SetActive(true);
    _uiPopupDonation->InitData(quest, Guard(this, [this] { UpdateQuestCells(); }));
}

void UILiberationMission::OnClickRejecDonation() { Toast("str_ui_liberation_donation_itemplz"); }

void UILiberationMission::OnClickReward() {
    using ExtensionMethod::Member;
    // The same two conditions that cover the button in SetPercentUI, so a click on a covered
    // button sends nothing.
    if (Player().GetLiberationPercent(_data->tid) < _goalValue ||
        Player().LiberationInfo.IsReward(_data->tid))
        return;
    RestApiManager::Instance()->RequestUserLiberationGetReward(
        _data->tid, Guard(this, [this](JToken reply) {
            UIManager::Instance()->Show<UILiberationReward>(
                {{UIOption::Index, _data->content_chapter_id},
                 {UIOption::List, Utils::ToRewardCellDatas(Member(Member(reply, "result"), "reward"))}});
            SetPercentUI();
        }));
}

void UILiberationReward::Show(const UIOptions& options) {
    _areaTitleTMP->SetText(
        ExtensionMethod::ToTableArgs("str_ui_stage_area_02", {options.Get(UIOption::Index).Get<int>()}));
    _rewards->Show(options.Get(UIOption::List).Get<SharedList<ItemCellData>>());
    for (const auto& cell : _rewards->ItemCells()) cell->IsUseItemPopup = false;
}
