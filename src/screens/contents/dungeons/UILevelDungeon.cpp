/*
 * Runs the dungeons made of levels. The tab or a fixed theme picks the stage rows, and from these
 * UpdateUI rebuilds the chain, the progress bar, the title and the logo. _levelIndex is a position
 * in _stageDatas and -1 when nothing is chosen; Select is the one place that changes it, so that
 * cells and label stay in step. Choosing a level opens the side panel and makes room in the chain,
 * and closing it undoes both.
 */
#include "screens/contents/dungeons/UILevelDungeon.h"

#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Slider.h"
#include "screens/contents/dungeons/ContentNodeCell.h"
#include "screens/stage/info/UIStageInfo.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "screens/stage/maps/NodeStrip.h"
#include "state/Shorthands.h"
#include "state/progress/DungeonInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Content_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Copies.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UITabMenu.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

using namespace shorthands;

void UILevelDungeon::Init() {
    UIBase::Init();
    _themeIds = Tables().Stage_Table().GetThemeIds(_contentId);
    _scroll->List().Init();
    _cells = _scroll->List().GetCellToList<ContentNodeCell>();
    // The lambdas hold this screen by pointer, so the cells must not call them once it is gone.
    // _cellDatas is filled later, by SetStageList.
    for (const auto& cell : _cells)
        cell->SetCellDatas(_cellDatas, [this](int index) { OnClickLevel(index); }, [this] { OnCloseInfo(); });
    if (_tabMenu) _tabMenu->SetUITabMenu([this](int index) { OnClickTabMenu(index); });
    _uiStageInfoSide->Init();
}

void UILevelDungeon::Show(const UIOptions& options) {
    // An index beyond the themes falls back to the last: 7 with 5 themes gives 4. The inner max
    // keeps the upper bound at 0 when there are no themes, as a clamp with crossed bounds is
    // undefined.
    _tabIndex = std::clamp(options.Get(UIOption::Index).Get<int>(), 0,
                           std::max(static_cast<int>(_themeIds.size()) - 1, 0));
    _themeID = options.Get(UIOption::Int).Get(_themeID);
    _uiStageInfoSide->DeActive();
    if (_tabMenu) _tabMenu->ReturnTab(_tabIndex);
    // Clears the old choice first; otherwise OnClickLevel below would return early if the same
    // index was asked for again. It comes after _tabIndex is set, because Select writes to that
    // tab's label.
    Select(-1);
    UpdateUI();
    const auto* level = options.Get(UIOption::Data).Get<const Stage_TableData*>();
    // The level is looked up among the rows just loaded, by address. Only a match is dereferenced,
    // so a missing level or one of another theme opens nothing.
    const auto place = std::ranges::find(_stageDatas, level);
    if (place != _stageDatas.end() && Player().DungeonInfo.IsOpen(level->tid))
        OnClickLevel(static_cast<int>(place - _stageDatas.begin()));
}

void UILevelDungeon::Refresh() {
    UIBase::Refresh();
    _scroll->List().UpdateAllActivedCellData();
    ShowProgress();
    if (_uiStageInfoSide->IsOpen() && ChosenLevel()) _uiStageInfoSide->SetStageInfo(*ChosenLevel());
}

void UILevelDungeon::Close(bool needCached) {
    OnCloseInfo();
    UIBase::Close(needCached);
}

void UILevelDungeon::OnClickTabMenu(int index) {
    if (index == _tabIndex) return;
    _tabIndex = index;
    // Must run before UpdateUI: it checks the chosen level against the end of the old rows, which
    // UpdateUI replaces.
    OnCloseInfo();
    UpdateUI();
    _scroll->List().FocusLine(0);
}

const Stage_TableData* UILevelDungeon::ChosenLevel() const { return ItemAt(_stageDatas, _levelIndex); }

void UILevelDungeon::UpdateUI() {
    // A theme other than -1 overrides that of the tab.
    _stageDatas = Tables().Stage_Table().GetDatas(_themeID != -1 ? _themeID : ItemAt(_themeIds, _tabIndex));
    if (!_stageDatas.empty()) {
        const auto* level = ItemAt(_stageDatas, _tabIndex);
        ExtensionMethod::SetSprite(*_bgImage, (level ? level : _stageDatas.front())->stage_bg);
    }
    ShowOnly(_decoObjs, _tabIndex);
    SetStageList();
    ShowProgress();
    SetStageTitle();
    SetBigLodo();
}

void UILevelDungeon::SetStageList() {
    _cellDatas.clear();
    for (const Stage_TableData* level : _stageDatas)
        _cellDatas.push_back(
            std::make_shared<ContentNodeCellData>(ContentNodeCellData{level, level == _stageDatas.back()}));
    _scroll->Fill(static_cast<int>(_cellDatas.size()));
}

void UILevelDungeon::ShowProgress() {
    // Marks stand at both ends of the bar, so there is one gap fewer than levels: 10 levels on a
    // width of 900 give 9 gaps of 100. The minimum of 1 avoids a division by zero with a single
    // level, and a negative count with none.
    const float gaps = std::max(static_cast<float>(_stageDatas.size()) - 1, 1.0f);
    ShowCopies(_markers, *_marker, _stageDatas.size());
    _layoutGroup->spacing = RectTransform::Of(_layoutGroup->GetObject()).Width() / gaps;
    _slider->SetMax(gaps);
    // Each open level overwrites the value, so the highest one stays: with levels 0 to 3 open the
    // slider ends at 3.
    for (std::size_t i = 0; i < _stageDatas.size(); ++i)
        if (Player().DungeonInfo.IsOpen(_stageDatas[i]->tid)) _slider->SetValue(static_cast<float>(i));
}

void UILevelDungeon::SetStageTitle() {
    if (!_stageTitleTMP) return;
    // Without a fixed theme the title is looked up by the first theme, whatever the tab.
    const std::string title =
        Tables().Content_Table().GetData(_contentId, _themeID != -1 ? _themeID : ItemAt(_themeIds, 0), -1);
    _stageTitleTMP->SetActive(!title.empty());
    if (!title.empty()) _stageTitleTMP->SetLocalizeID(title);
}

void UILevelDungeon::SetBigLodo() {
    const std::string& logo = ItemAt(_logoImgNames, _tabIndex);
    // The exchange runs last and only when there is an icon and a name. It remembers the new logo
    // while comparing with the old one, so a refresh with the same logo doesn't make it appear
    // again.
    if (!_typeIcon || logo.empty() || logo == std::exchange(_shownLogo, logo)) return;
    for (const auto& layer : {_typeIcon, _typeIcon2})
        if (layer) ExtensionMethod::SetSprite(*layer, logo);
    // It appears anew.
    _typeIcon->SetActive(false);
    _typeIcon->SetActive(true);
}

void UILevelDungeon::Select(int levelIndex) {
    _levelIndex = levelIndex;
    for (const auto& cell : _cells) cell->SetIsSelected(levelIndex);
    // Levels are counted from 1 on the label: index 4 reads 5, and no choice reads 0.
    if (const auto& label = ItemAt(_levelTMPs, _tabIndex)) label->SetText(ToText(levelIndex + 1));
}

void UILevelDungeon::OnClickLevel(int index) {
    if (index == _levelIndex) return;
    Select(index);
    OnOpenStageInfo();
}

void UILevelDungeon::OnOpenStageInfo() {
    const Stage_TableData* level = ChosenLevel();
    if (!level) return;
    _uiStageInfoSide->Active();
    _scroll->MakeRoom(2);
    // The end of the chain is tested first, so a sole level counts as the last and not as the
    // first.
    _scroll->Focus(level->stage_id - 1, level == _stageDatas.back() ? 1.5f : _levelIndex == 0 ? 0.05f : 0.7f);
    _uiStageInfoSide->SetStageInfo(*level);
}

void UILevelDungeon::OnCloseInfo() {
    constexpr float Margin = 70;
    // Has to be read before Select(-1), after which there is no chosen level. The first test also
    // keeps back() from being called on an empty list.
    const bool wasAtTheEnd = ChosenLevel() && ChosenLevel() == _stageDatas.back();
    Select(-1);
    _uiStageInfoSide->DeActive();
    if (!wasAtTheEnd) return;
    RecycleScroll& chain = _scroll->List();
    chain.FocusLine(std::max(static_cast<int>(_stageDatas.size()) - chain.ShowMaxCount(), 0), Margin, true);
    _scroll->GiveRoomBack();
}

void UILevelDungeon::OnClickEnter() {
    if (const auto* level = ChosenLevel())
        UIManager::Instance()->Show<UIStageInfo>({{UIOption::Tid, level->tid}});
}
