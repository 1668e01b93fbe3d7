/*
 * Fills the quest list for one tab at a time and claims the finished rewards of that tab in one
 * request. UpdateTab is the centre: Show, Refresh, the tab menu and the answer to a claim lead to
 * it. It rebuilds the records that the cells share, then the list of claimable rewards that
 * OnClickRewardAll sends.
 */
#include "screens/store/daily/UIQuest.h"

#include "net/RestApiManager.h"
#include "screens/store/daily/QuestCell.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "state/quests/QuestBase.h"
#include "tables/content/Quest_Table.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UITab.h"
#include "ui/lists/UITabMenu.h"

using namespace shorthands;
using Consts::QUEST_TYPE;

void UIQuest::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    // The cells are given the list itself, so UpdateTab refills _cellDatas in place before it
    // activates them.
    for (const auto& cell : _recycleScroll->GetCellToList<QuestCell>()) cell->SetCellDatas(_cellDatas);
}

void UIQuest::Show(const UIOptions&) {
    _uiTabMenu->SetUITabMenu([this](int type) { UpdateTab(static_cast<QUEST_TYPE>(type)); });
    _uiTabMenu->ReturnTab(0);
    SetTabBadges();
    UpdateTab(QUEST_TYPE::all);
}

void UIQuest::Refresh() {
    UIBase::Refresh();
    _uiTabMenu->RefreshTab(ToInt(_selectedTab));
    UpdateTab(_selectedTab);
}

void UIQuest::SetTabBadges() {
    for (const auto& tab : _uiTabMenu->UITabs())
        tab->SetTabRedDotInfo("reddot_quests_" + NameOf(static_cast<QUEST_TYPE>(tab->DataIndex())),
                              tab->DataIndex(), -1);
}

void UIQuest::UpdateTab(QUEST_TYPE type) {
    // std::exchange stores the new tab and yields the old one. The list goes back to its top only
    // on a change of tab, so a redraw after a claim doesn't ask for a scroll.
    const bool isOther = std::exchange(_selectedTab, type) != type;
    _cellDatas.clear();
    for (const auto& quest : Player().QuestBase.GetQuestDatas(type))
        if (CheckQuestCellEnable(quest->Tid))
            _cellDatas.push_back(std::make_shared<QuestCellData>(QuestCellData{quest}));
    _recycleScroll->ActivateCells(static_cast<int>(_cellDatas.size()));
    if (isOther) _recycleScroll->FocusLine(0);

    _rewardTidList =
        type == QUEST_TYPE::all ? Player().GetQuestRewardTidsAll() : Player().GetQuestRewardTids(type);
    _allBtnDimd->SetActive(_rewardTidList.empty());
}

// A feat may have steps that are not open yet.
bool UIQuest::CheckQuestCellEnable(const std::string& questTid) {
    // A quest without a table row is left out. Of feats only those with quest_enable 0 are listed;
    // other types ignore that column.
    const auto* quest = Tables().Quest_Table().TryGetData(questTid);
    return quest && (quest->quest_type != QUEST_TYPE::feat || quest->quest_enable == 0);
}

void UIQuest::OnClickRewardAll() {
    // The answer redraws the tab that is selected by then, which may differ from the one that was
    // claimed.
    Session().RequestQuestReward(_rewardTidList, _selectedTab, Player().ClanInfo.GetUserClanId(), {},
                                 Guard(this, [this](JToken) { UpdateTab(_selectedTab); }));
}

void UIQuest::OnClickRewardAllDimd() { Toast("str_quest_claim_deny_01"); }
