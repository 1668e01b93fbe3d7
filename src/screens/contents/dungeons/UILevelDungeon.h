#pragma once

#include "core/SharedList.h"
#include "core/consts/Content.h"
#include "ui/UIBase.h"

#include <string>
#include <vector>

class ContentNodeCell;
class ExTMPUI;
class HorizontalLayoutGroup;
class Image;
class NodeStrip;
class RectTransform;
class Slider;
class UIStageInfoSide;
class UITabMenu;
struct ContentNodeCellData;
struct Stage_TableData;

// A dungeon whose stages are levels of rising difficulty: those of one theme as a chain of nodes, a tab for
// each theme, and beside the chosen level the panel that enters it. Its layout says which content it shows.
//
// Options: Index (the tab), Int (a theme that is shown whatever the tab), Data (a level whose panel opens).
class UILevelDungeon : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void Close(bool needCached = true) override;

    void OnClickTabMenu(int index);
    void OnClickLevel(int index);
    void OnCloseInfo();
    void OnClickCloseInfo() { OnCloseInfo(); }
    // Opens the chosen level on a screen of its own.
    void OnClickEnter();
    UIStageInfoSide& InfoSide() const { return *_uiStageInfoSide; }

    FIELDS(UILevelDungeon, _contentId, _uiStageInfoSide, _scroll, _slider, _layoutGroup, _marker, _bgImage,
           _logoImgNames)
    OPTIONAL_FIELDS(UILevelDungeon, _stageTitleTMP, _tabMenu, _decoObjs, _levelTMPs, _typeIcon, _typeIcon2)
    OPERATIONS(UILevelDungeon, OnClickCloseInfo)
    OPTIONAL_OPERATIONS(UILevelDungeon, OnClickEnter)

private:
    // None while no level is chosen.
    const Stage_TableData* ChosenLevel() const;
    void UpdateUI();
    void SetStageList();
    void ShowProgress();
    void SetStageTitle();
    void SetBigLodo();
    void Select(int levelIndex);
    void OnOpenStageInfo();

    Consts::CONTENTS_TYPE_ID _contentId{};
    Ref<ExTMPUI> _stageTitleTMP;
    Ref<UIStageInfoSide> _uiStageInfoSide;
    Ref<NodeStrip> _scroll;
    Ref<Slider> _slider;                      // up to the highest level that is open
    Ref<HorizontalLayoutGroup> _layoutGroup;  // of the marks along it
    Ref<RectTransform> _marker;               // the first of them
    Ref<UITabMenu> _tabMenu;
    Ref<Image> _bgImage;
    // One of these for each tab.
    std::vector<Ref<Object>> _decoObjs;
    std::vector<Ref<ExTMPUI>> _levelTMPs;
    std::vector<std::string> _logoImgNames;
    Ref<Image> _typeIcon;  // the logo; the second one lies behind it
    Ref<Image> _typeIcon2;

    std::vector<Ref<RectTransform>> _markers;
    std::vector<Ref<ContentNodeCell>> _cells;
    SharedList<ContentNodeCellData> _cellDatas;
    std::vector<int> _themeIds;
    std::vector<const Stage_TableData*> _stageDatas;
    std::string _shownLogo;
    int _themeID = -1;  // -1: that of the tab
    int _tabIndex = 0;
    int _levelIndex = -1;
};

class UIGoldDungeon final : public UILevelDungeon {};
class UIExpDungeon final : public UILevelDungeon {};
class UIElementalDungeon final : public UILevelDungeon {};
class UIPositionDungeon final : public UILevelDungeon {};
class UIBossDungeon final : public UILevelDungeon {};
