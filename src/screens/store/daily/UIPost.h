#pragma once

#include "core/SharedList.h"
#include "net/RewardRun.h"
#include "ui/UIBase.h"

#include <vector>

class ExTMPUI;
class PostCell;
class RecycleScroll;
class UITabMenu;
struct PostCellData;

// The mailbox: a tab with the letters that wait, and one with those that were taken.
class UIPost final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void UpdateUI();

    void OnClickTab(int index);
    void OnClickAllGetPostReward();
    // Says why there is nothing to collect.
    void OnClickDimmed();

    FIELDS(UIPost, _scroll, _uiTabMenu, _receiveButton, _rewardDimmed, _emptyNotiTMP, _postCountTMP)
    OPERATIONS(UIPost, OnClickAllGetPostReward, OnClickDimmed)

private:
    bool ShowsReceived() const { return _tabIndex == 1; }
    bool HasOnlyPurchases() const;
    void UpdateCount();
    void UpdatePostCell();

    Ref<RecycleScroll> _scroll;
    Ref<UITabMenu> _uiTabMenu;
    Ref<Object> _receiveButton;
    Ref<Object> _rewardDimmed;
    Ref<ExTMPUI> _emptyNotiTMP;  // what the empty list says
    Ref<ExTMPUI> _postCountTMP;

    std::vector<Ref<PostCell>> _postCells;
    SharedList<PostCellData> _postCellDatas;
    int _tabIndex = 0;
    RewardRun _receiveAll;
};
