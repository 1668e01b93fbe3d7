#pragma once

#include "ui/UIBase.h"

class ExTMPUI;
class Image;
class UIContentTeam;
class UIStageButtons;
class UIStageEnemyInfo;
class UIStageRewardInfo;
class UIStageStarList;
struct Stage_TableData;

// A look at a stage where an item is found, with a button that leads there.
//
// Options: Data (the stage's row).
class UIStageInfoPopup final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    // Folds up the missions and the buffs.
    void OnClickInfosClose();

    FIELDS(UIStageInfoPopup, _stageImg, _stageNumberTmp, _difficultyTmp, _uiStageStarList, _uiStageEnemyInfo,
           _uiContentTeam, _uiStageRewardInfo, _uiStageButtons)
    OPTIONAL_OPERATIONS(UIStageInfoPopup, OnClickInfosClose)

private:
    void ShowTitle(const Stage_TableData& stage);

    Ref<Image> _stageImg;
    Ref<ExTMPUI> _stageNumberTmp;
    Ref<ExTMPUI> _difficultyTmp;
    Ref<UIStageStarList> _uiStageStarList;
    Ref<UIStageEnemyInfo> _uiStageEnemyInfo;
    Ref<UIContentTeam> _uiContentTeam;
    Ref<UIStageRewardInfo> _uiStageRewardInfo;
    Ref<UIStageButtons> _uiStageButtons;
};
