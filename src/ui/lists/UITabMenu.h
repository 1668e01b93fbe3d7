#pragma once

#include "core/SharedList.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>

class RecycleScroll;
class UITab;

// A tab of a menu whose tabs are the cells of a list.
struct UiTabInfo {
    std::string _title;  // a text id, or the title itself
    std::string _image;  // none: no icon
    std::string _onColorCode = "#FFF0BE";
    std::string _offColorCode = "#8493C0";
    FIELDS(UiTabInfo, _title, _image, _onColorCode, _offColorCode)
};

// Tabs of which one is selected. They stand in the layout, as the children of the menu unless `_uiTabs` names
// them, or they are the cells of a list that shows one for each description:
//
//     _tabMenu->SetUITabMenu([this](int index) { ShowTab(index); });
//     _tabMenu->ReturnTab(0);
class UITabMenu final : public Component {
public:
    // Shows the listed tabs, and says who hears of clicks, also of those on the selected tab.
    void SetUITabMenu(std::function<void(int index)> onClick);
    void SetUiTabs();
    void SetOnClickEvent(std::function<void(int index)> onClick) { _onClick = std::move(onClick); }
    void SetUITabsList(UiTabInfo info) { _uiTabInfos.push_back(std::move(info)); }
    void SetResetTabsList() { _uiTabInfos.clear(); }

    // These select a tab and tell nobody: with the animations of both, with the others standing still, and
    // with all of them at their ends.
    void OnClickTab(int index);
    void RefreshTab(int index);
    void ReturnTab(int index);
    int TabIndex() const { return _tabIndex; }

    const std::vector<Ref<UITab>>& UITabs();
    // None when no tab shows this index.
    UITab* GetCell(int index);
    // Without the hidden ones.
    std::vector<Ref<UITab>> GetUITabList();
    void SetFocusTab(int index);

    void OnCreated() override { UITabs(); }

    FIELDS(UITabMenu, _useCommonIcon, _commonTabIcon, _uiTabs, _uiTabInfos)
    OPTIONAL_FIELDS(UITabMenu, _scroll)

private:
    void Click(int index);
    void Select(int index);
    void Freeze(UITab& tab, const char* state, float time);

    bool _useCommonIcon = false;
    std::string _commonTabIcon;
    std::vector<Ref<UITab>> _uiTabs;
    std::vector<UiTabInfo> _uiTabInfos;
    Ref<RecycleScroll> _scroll;

    bool _isPrepared = false;
    int _tabIndex = 0;
    std::function<void(int)> _onClick;
};
