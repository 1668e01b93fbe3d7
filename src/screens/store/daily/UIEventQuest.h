#pragma once

#include "core/SharedList.h"
#include "core/consts/Content.h"
#include "ui/UIBase.h"

#include <string>
#include <vector>

class EventQuestCell;
class RecycleScroll;
class UIEventMenuTab;
struct EventQuestCellData;

// The quests of an event, with a tab for each of their types.
//
// Options: Tid (the event's group of quests); without it, that of the last showing.
class UIEventQuest final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;

    void OnClickMenuTab(int index);
    void OnClickReceiveAll();
    // Says that there is nothing to collect.
    void OnClickReceiveAllDimd();

    FIELDS(UIEventQuest, _scroll, _allReciveDimed, _tabObj)
    OPERATIONS(UIEventQuest, OnClickReceiveAll, OnClickReceiveAllDimd)

private:
    void UpdateTabs();
    void UpdateList();
    Consts::QUEST_TYPE SelectType() const;

    Ref<RecycleScroll> _scroll;
    Ref<Object> _allReciveDimed;
    Ref<UIEventMenuTab> _tabObj;  // the first tab, of which more are made
    std::vector<Ref<UIEventMenuTab>> _tabCells;
    SharedList<EventQuestCellData> _cellDatas;
    std::vector<std::string> _recievequestList;
    std::vector<Consts::QUEST_TYPE> _tabs;
    std::string _questgroupid;
    int _tabIndex = -1;
};
