#pragma once

#include "core/SharedList.h"
#include "ui/UIBase.h"

#include <glm/vec2.hpp>

#include <string>
#include <vector>

class ExTMPUI;
class Image;
class PassData;
class RecycleScroll;
class SeasonPassCell;
class Slider;
struct Pass_Reward_TableData;
struct Pass_TableData;
struct SeasonPassCellData;
struct SeasonPassTabCellData;

// The season passes: a tab for each, and the rewards of its levels side by side on two tracks.
//
// Options: Index (the tab) or Tid (the pass).
class UISeasonPass final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;

    void OnClickTab(int index);
    void OnClickReceiveAllButton();
    void OnClickBuyPassButton();
    void OnClickSarnPassDescPopup();
    // Shows the costume that the pass is about.
    void OnClickSeeMoreButton();
    // For developers: a little experience, or a whole level.
    void OnClickAddExp() { AddExp(10); }
    void OnClickLevelup();

    FIELDS(UISeasonPass, _passTabScroll, _passScroll, _passRemainTimeTmp, _passLevelTmp, _passExpTmp,
           _passExpSlider, _highlightInterval, _highlightRewardCell, _infoImage, _infoNameTmp,
           _seeMoreButtonObject, _receiveAllDimmedObject)
    OPTIONAL_FIELDS(UISeasonPass, _cheatObject)
    OPERATIONS(UISeasonPass, OnClickReceiveAllButton, OnClickBuyPassButton, OnClickSarnPassDescPopup,
               OnClickSeeMoreButton)
    OPTIONAL_OPERATIONS(UISeasonPass, OnClickAddExp, OnClickLevelup)

private:
    std::string Selected() const;
    const PassData* Progress() const;
    void UpdateTabs();
    void UpdateData();
    void UpdateUI();
    void Redraw();
    void UpdateExpUI(const PassData& progress);
    void UpdateInfoUI(const Pass_TableData& pass);
    void ShowHeadline(const Pass_TableData& pass);
    // The row of the level that he has reached, which says what the next one takes.
    const Pass_Reward_TableData* PresentLevel(const PassData& progress) const;
    void AddExp(int exp);
    void ShowPass(int index);
    void FocusRewardScroll();
    void ShowNextHighlight(glm::vec2 position);
    void TellItIsOver();
    Routine Timer();

    Ref<RecycleScroll> _passTabScroll;
    Ref<RecycleScroll> _passScroll;
    Ref<ExTMPUI> _passRemainTimeTmp;
    Ref<ExTMPUI> _passLevelTmp;  // its text and the next take their values
    Ref<ExTMPUI> _passExpTmp;
    Ref<Slider> _passExpSlider;
    int _highlightInterval = 10;
    Ref<SeasonPassCell> _highlightRewardCell;  // the next great reward that isn't in sight yet
    Ref<Image> _infoImage;
    Ref<ExTMPUI> _infoNameTmp;
    Ref<Object> _seeMoreButtonObject;
    Ref<Object> _receiveAllDimmedObject;
    Ref<Object> _cheatObject;

    SharedList<SeasonPassTabCellData> _passTabDataList;
    SharedList<SeasonPassCellData> _passDataList;
    int _passTabIndex = 0;
    RoutineSlot _timerRoutine;
};
