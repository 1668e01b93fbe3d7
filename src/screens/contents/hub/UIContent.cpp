/*
 * Fills a tabbed list of contents from the Content table. Show rebuilds the tabs and then picks
 * one through OnClickTab, which has UpdateCellData refill the cell data and the top menu. Init
 * hands the cells their list once; afterwards its contents change and the scroll is told to
 * redraw. _tabIndex counts in both _tablist and _tabs, so the two must keep the same order.
 */
#include "screens/contents/hub/UIContent.h"

#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "tables/content/Content_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/cells/ContentCell.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICategory.h"

#include <algorithm>
#include <cctype>

using namespace shorthands;
using Consts::CONTENTS_TAB_TYPE;

namespace {

constexpr std::size_t TabsInView = 6;

bool CostsTickets(CONTENTS_TAB_TYPE tab) {
    return tab == CONTENTS_TAB_TYPE::resource || tab == CONTENTS_TAB_TYPE::boss ||
           tab == CONTENTS_TAB_TYPE::pvp;
}

std::string BadgeOfTab(CONTENTS_TAB_TYPE tab) { return "reddot_content_" + NameOf(tab) + "_tab"; }

// A tab named boss gives UI_Contents_Boss_Icon: only the first letter is raised.
std::string IconOfTab(CONTENTS_TAB_TYPE tab) {
    std::string name = NameOf(tab);
    name[0] = static_cast<char>(std::toupper(name[0]));
    return "UI_Contents_" + name + "_Icon";
}

}  // namespace

void UIContent::Init() {
    UIBase::Init();
    _scroll->Init();
    for (const auto& cell : _scroll->GetCellToList<ContentCell>()) cell->SetCellDatas(_contentCellDatas);
}

void UIContent::Show(const UIOptions& options) {
    // OnClickTab returns early for the current index, so without this reset a second Show on the
    // same tab would not refill the list.
    _tabIndex = -1;
    UpdateTabs();
    OnClickTab(TabOf(options.Get(UIOption::EnumType).Get<Consts::CONTENTS_TYPE_ID>()));
}

int UIContent::TabOf(Consts::CONTENTS_TYPE_ID content) const {
    // The first row whose kind has a tab decides; a content without such a row falls to tab 0.
    for (const auto* row : Tables().Content_Table().GetDataByTypeID(content))
        if (const auto tab = std::ranges::find(_tablist, row->contents_tab_type); tab != _tablist.end())
            return static_cast<int>(tab - _tablist.begin());
    return 0;
}

void UIContent::Refresh() {
    UIBase::Refresh();
    _scroll->UpdateAllActivedCellData();
}

void UIContent::UpdateTabs() {
    _tablist = Tables().Content_Table().GetContentTypes();
    std::ranges::sort(_tablist);
    // Tabs are only added, and a later Show uses them again. With 4 kinds and no tabs yet, the
    // loop takes _tabObj itself and makes 3 copies.
    while (_tabs.size() < _tablist.size()) {
        UICategory& tab = _tabs.empty() ? *_tabObj : Instantiate(*_tabObj, &_layout->GetObject());
        // The size is read before the tab is added, so it is the index the tab is about to get.
        tab.Button()->OnClick.Add(this,
                                  [this, index = static_cast<int>(_tabs.size())] { OnClickTab(index); });
        _tabs.emplace_back(&tab);
    }
    // Six tabs stay clamped and without padding; a seventh makes the list elastic and pads it by
    // 30.
    const bool scrolls = _tablist.size() > TabsInView;
    _scrollRect->movement = scrolls ? ScrollMovement::Elastic : ScrollMovement::Clamped;
    _layout->padding.right = scrolls ? 30 : 0;

    ShowFirst(_tabs, static_cast<int>(_tablist.size()));
    for (std::size_t i = 0; const CONTENTS_TAB_TYPE tab : _tablist)
        _tabs[i++]->SetCategory(GameInfoManager::GetContentTabStr(tab), IconOfTab(tab), BadgeOfTab(tab));
}

void UIContent::OnClickTab(int index) {
    // The second test also covers an empty _tablist, where even index 0 is too large.
    if (index == _tabIndex || index >= std::ssize(_tablist)) return;
    _tabIndex = index;
    for (int i = 0; const auto& tab : _tabs) tab->Active(i++ == index);
    UpdateCellData();
    _scroll->FocusLine(0);
}

void UIContent::UpdateCellData() {
    const CONTENTS_TAB_TYPE tab = ItemAt(_tablist, _tabIndex);
    _contentCellDatas.clear();
    for (const Content_TableData& content : Tables().Content_Table().DataArray())
        if (content.contents_tab_type == tab)
            _contentCellDatas.push_back(
                std::make_shared<ContentCellData>(ContentCellData{content.tid, _tabIndex}));
    _scroll->ActivateCells(static_cast<int>(_contentCellDatas.size()));

    std::vector<std::string> tickets;
    if (CostsTickets(tab)) tickets.push_back("i_" + NameOf(tab) + "_ticket");
    UpdateTopMenu(ExtensionMethod::ToHelpType(tab), std::move(tickets));
}

std::string UIContent::GetReddotTid(CONTENTS_TAB_TYPE tab) {
    return CostsTickets(tab) ? BadgeOfTab(tab) : "";
}

void UIContentReward::Show(const std::string& tid, int amount) {
    SetActive(true);
    // An unknown item leaves the icon as it was, while the amount is still shown, as x5 for 5.
    if (const auto* item = Tables().Item_Table().TryGetData(tid))
        ExtensionMethod::SetSprite(*_icon, item->icon_id);
    _amountTMP->SetText("x" + ToText(amount));
}
