#pragma once

#include "core/SharedList.h"
#include "core/consts/Content.h"
#include "ui/UIBase.h"

#include <string>
#include <vector>

class ExTMPUI;
class Image;
class RecycleScroll;
class ScrollView;
class UICategory;
class VerticalLayoutGroup;
struct ContentCellData;

// Lists the contents beside the main road, with one tab for each kind that the Content table has. The cells
// open the contents' own screens.
//
// Options: EnumType (a `CONTENTS_TYPE_ID` whose tab it opens on; else the first one).
class UIContent final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    // Locks and seasons may have changed meanwhile.
    void Refresh() override;
    void OnClickTab(int index);
    // The badge of a tab whose contents cost tickets; empty for the others.
    static std::string GetReddotTid(Consts::CONTENTS_TAB_TYPE tab);

    FIELDS(UIContent, _scroll, _scrollRect, _layout, _tabObj)

private:
    void UpdateTabs();
    void UpdateCellData();
    int TabOf(Consts::CONTENTS_TYPE_ID content) const;

    Ref<RecycleScroll> _scroll;
    Ref<ScrollView> _scrollRect;  // of the tabs
    Ref<VerticalLayoutGroup> _layout;
    Ref<UICategory> _tabObj;  // the first tab; the others are copies of it
    SharedList<ContentCellData> _contentCellDatas;
    std::vector<Ref<UICategory>> _tabs;
    std::vector<Consts::CONTENTS_TAB_TYPE> _tablist;
    int _tabIndex = -1;
};

// An item that a content gives, and how many.
class UIContentReward final : public Component {
public:
    void Show(const std::string& tid, int amount);

    FIELDS(UIContentReward, _icon, _amountTMP)

private:
    Ref<Image> _icon;
    Ref<ExTMPUI> _amountTMP;
};
