/*
 * Keeps one tab of a group selected and passes clicks on. UITabs collects the tabs once, from a
 * list, from the layout or from the children, and the other methods find them through it. Clicks
 * on either kind of tab end in Click, which selects first and then calls the handler, so the
 * handler already sees the new TabIndex.
 */
#include "ui/lists/UITabMenu.h"

#include "core/Call.h"
#include "engine/animation/Animator.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UITab.h"
#include "ui/widgets/ExButton.h"

const std::vector<Ref<UITab>>& UITabMenu::UITabs() {
    if (std::exchange(_isPrepared, true)) return _uiTabs;
    if (_scroll) {
        _scroll->Init();
        return _uiTabs = _scroll->GetCellToList<UITab>();
    }
    if (_uiTabs.empty())
        for (UITab* tab : GetObject().GetAllInChildren<UITab>()) _uiTabs.emplace_back(tab);
    for (int index = 0; const auto& tab : _uiTabs) {
        tab->UpdateDateIndex(index);
        if (tab->Button()) tab->Button()->OnClick.Add(this, [this, index] { Click(index); });
        ++index;
    }
    return _uiTabs;
}

void UITabMenu::SetUITabMenu(std::function<void(int)> onClick) {
    SetUiTabs();
    SetOnClickEvent(std::move(onClick));
}

void UITabMenu::SetUiTabs() {
    if (!_scroll) return;
    UITab::Datas datas;
    for (const UiTabInfo& info : _uiTabInfos)
        datas.push_back(std::make_shared<UITabData>(
            UITabData{info._title, _useCommonIcon ? _commonTabIcon : info._image, info._onColorCode,
                      info._offColorCode, Guard(this, [this](int index) { Click(index); })}));
    // The tabs need their data before ActivateCells, as UITab::UpdateCellData returns early
    // without a record.
    for (const auto& tab : UITabs()) tab->SetCellDatas(datas);
    _scroll->ActivateCells(static_cast<int>(datas.size()));
}

void UITabMenu::Click(int index) {
    OnClickTab(index);
    Call(_onClick, index);
}

void UITabMenu::OnClickTab(int index) {
    if (index != _tabIndex) Select(index);
}

void UITabMenu::Select(int index) {
    if (UITab* left = GetCell(_tabIndex); left && index != _tabIndex) left->On(false);
    if (UITab* chosen = GetCell(index)) chosen->On(true);
    _tabIndex = index;
}

void UITabMenu::RefreshTab(int index) {
    // Select also fills _uiTabs by way of GetCell, and the loop below reads that list directly.
    Select(index);
    for (const auto& tab : _uiTabs)
        if (tab->DataIndex() != index) Freeze(*tab, "UILeftTab_On", 0);
}

void UITabMenu::ReturnTab(int index) {
    _tabIndex = index;
    for (const auto& tab : UITabs()) {
        const bool isOn = tab->DataIndex() == index;
        tab->On(isOn);
        // Has to follow On, which starts the animation with speed 1; this jumps to its end and
        // stops it.
        Freeze(*tab, isOn ? "UILeftTab_On" : "UILeftTab_Off", 1);
    }
}

void UITabMenu::Freeze(UITab& tab, const char* state, float time) {
    if (!tab.Animator() || _uiTabs.size() < 2) return;
    tab.Animator()->Play(state, -1, time);
    tab.Animator()->speed = 0;
}

UITab* UITabMenu::GetCell(int index) {
    // Searches by DataIndex, since a cell of a list need not stand at the place of its record.
    const auto found = std::ranges::find(UITabs(), index, [](const auto& tab) { return tab->DataIndex(); });
    return found == _uiTabs.end() ? nullptr : found->Get();
}

std::vector<Ref<UITab>> UITabMenu::GetUITabList() {
    // A copy, so that dropping the hidden tabs leaves _uiTabs whole.
    std::vector<Ref<UITab>> shown = UITabs();
    std::erase_if(shown, [](const auto& tab) { return !tab->ActiveSelf(); });
    return shown;
}

void UITabMenu::SetFocusTab(int index) {
    if (_scroll) _scroll->FocusLine(index);
}
