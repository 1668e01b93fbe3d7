#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <vector>

class ExTMPUI;
class Image;
struct Navi_Quest_TableData;
struct Quest_TableData;

// The newcomer's next step, in the lobby: what to do, what it gives, and the way there. Once the step is done
// it offers the reward; after the last one it hides.
class UINaviQuest final : public Component {
public:
    void InitInfo();
    void UpdateUI();
    bool CheckIsClear() const;
    void OnClickReward();
    void OnClickMoveBtn();

    FIELDS(UINaviQuest, _questNameTMP, _rewardImgs, _rewardAlertObj)
    OPERATIONS(UINaviQuest, OnClickReward, OnClickMoveBtn)

private:
    bool IsStageCleared() const;
    int Progress() const;
    void GoToStage() const;

    Ref<ExTMPUI> _questNameTMP;
    std::vector<Ref<Image>> _rewardImgs;
    Ref<Object> _rewardAlertObj;
    const Navi_Quest_TableData* _currentNavi = nullptr;
    const Quest_TableData* _questinfo = nullptr;
};
