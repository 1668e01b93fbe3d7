/*
 * Lists the quests of one event group by type and collects their rewards singly or all at once.
 * Show settles the group, builds a tab for each type and selects the first; each selection,
 * refresh or reward reply then ends in UpdateList. That method rebuilds both the shown quests and
 * the ids that the collect-all button sends.
 */
#include "screens/store/daily/UIEventQuest.h"

#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/contents/events/EventQuestCell.h"
#include "screens/contents/events/UIEventStore.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "state/quests/QuestBase.h"
#include "tables/content/Quest_Table.h"
#include "ui/helpers/Copies.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExButton.h"

using namespace shorthands;

void UIEventQuest::Init() {
    UIBase::Init();
    _scroll->Init();
    // The cells are given _cellDatas only here, so UpdateList has to refill this same list.
    for (const auto& cell : _scroll->GetCellToList<EventQuestCell>()) cell->SetCellDatas(_cellDatas);
}

void UIEventQuest::Show(const UIOptions& options) {
    if (const Value group = options.Get(UIOption::Tid); !group.IsAbsent())
        _questgroupid = group.Get<std::string>();
    _tabs = Tables().Quest_Table().GetEventQuestTabs(_questgroupid);
    for (const auto& cell : _scroll->GetCellToList<EventQuestCell>())
        cell->SetEvent(_questgroupid, Guard(this, [this](JToken) { UpdateList(); }));
    UpdateTabs();
    // Without this, OnClickMenuTab(0) would return early if the first tab was selected before, and
    // the list would keep the old group.
    _tabIndex = -1;
    OnClickMenuTab(0);
}

void UIEventQuest::Refresh() {
    UIBase::Refresh();
    UpdateList();
}

void UIEventQuest::UpdateTabs() {
    // Tabs from earlier showings already have their handler; adding it again would make one click
    // run twice. With 2 known tabs and 4 now, only 2 and 3 get one.
    const std::size_t known = _tabCells.size();
    ShowCopies(_tabCells, *_tabObj, _tabs.size());
    for (std::size_t i = known; i < _tabCells.size(); ++i)
        _tabCells[i]->Button()->OnClick.Add(this,
                                            [this, index = static_cast<int>(i)] { OnClickMenuTab(index); });
    for (std::size_t i = 0; i < _tabs.size(); ++i) {
        _tabCells[i]->InitData(
            ExtensionMethod::ToTableText(GameInfoManager::ReturnQuestTypeString(_tabs[i])));
        // All tabs but the last have the decoration: with three, the first two.
        _tabCells[i]->SetDecoUI(i + 1 < _tabs.size());
    }
}

void UIEventQuest::OnClickMenuTab(int index) {
    if (std::exchange(_tabIndex, index) == index) return;
    for (int i = 0; const auto& tab : _tabCells) tab->On(i++ == index);
    UpdateList();
    // Done here and not in UpdateList, so that a refresh or a collected reward does not ask for
    // the top of the list.
    _scroll->FocusLine(0);
}

// A group without quests has no tab.
Consts::QUEST_TYPE UIEventQuest::SelectType() const { return ItemAt(_tabs, _tabIndex); }

void UIEventQuest::UpdateList() {
    _cellDatas.clear();
    _recievequestList.clear();
    // Without tabs there is no type to ask for, so both lists stay empty and the collect-all
    // button is dimmed.
    if (!_tabs.empty()) {
        for (const auto& quest : Player().QuestBase.GetQuestDatas(SelectType(), _questgroupid))
            _cellDatas.push_back(std::make_shared<EventQuestCellData>(EventQuestCellData{quest}));
        _recievequestList = Player().GetQuestRewardTids(SelectType(), _questgroupid);
    }
    _scroll->ActivateCells(static_cast<int>(_cellDatas.size()));
    _allReciveDimed->SetActive(_recievequestList.empty());
}

// Sends the ids gathered by the last UpdateList, for the selected type only.
void UIEventQuest::OnClickReceiveAll() {
    Session().RequestQuestReward(_recievequestList, SelectType(), Player().ClanInfo.GetUserClanId(),
                                 _questgroupid, Guard(this, [this](JToken) { UpdateList(); }));
}

void UIEventQuest::OnClickReceiveAllDimd() { Toast("str_quest_claim_deny_01"); }
