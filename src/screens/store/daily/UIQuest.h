#pragma once

#include "core/SharedList.h"
#include "core/consts/Content.h"
#include "ui/UIBase.h"

#include <string>
#include <vector>

class QuestCell;
class RecycleScroll;
class UITabMenu;
struct QuestCellData;

// The player's quests: all of them, those of the day, those of the week, and feats.
class UIQuest final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;

    void UpdateTab(Consts::QUEST_TYPE type);
    Consts::QUEST_TYPE SelectedTab() const { return _selectedTab; }
    static bool CheckQuestCellEnable(const std::string& questTid);

    void OnClickRewardAll();
    // Says that there is nothing to collect.
    void OnClickRewardAllDimd();

    FIELDS(UIQuest, _recycleScroll, _uiTabMenu, _allBtnDimd)
    OPERATIONS(UIQuest, OnClickRewardAll, OnClickRewardAllDimd)

private:
    void SetTabBadges();

    Ref<RecycleScroll> _recycleScroll;
    Ref<UITabMenu> _uiTabMenu;  // its tabs stand in the order of the types
    Ref<Object> _allBtnDimd;
    SharedList<QuestCellData> _cellDatas;
    std::vector<std::string> _rewardTidList;
    Consts::QUEST_TYPE _selectedTab{};
};
