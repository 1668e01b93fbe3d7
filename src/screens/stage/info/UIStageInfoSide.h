#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class Animator;
class ExTMPUI;
class UIContentTeam;
class UIStageButtons;
class UIStageEnemyInfo;
class UIStageRewardInfo;
class UIStageStarList;
struct Stage_TableData;

// The panel that slides in beside a map and says what the chosen stage asks and gives, with the team and the
// buttons that enter it. Its close button calls `OnClickCloseInfo` of the map, and the layout of the
// challenge road binds its "moveCurrentBtn".
class UIStageInfoSide final : public Component {
public:
    // Once, from the `Init` of its screen.
    void Init();
    // Also shows the panel's object.
    void SetStageInfo(const Stage_TableData& stage);

    void Active();
    void DeActive();
    // Puts it where it slides in from.
    void InitializeAnim();
    bool IsOpen() const { return _isOpen; }

    UIContentTeam* ContentTeam() const { return _uiContentTeam; }

    // Folds up the missions and the buffs.
    void OnClickInfosClose();

    FIELDS(UIStageInfoSide, _anim, _uiStageStarList, _uiStageEnemyInfo, _uiContentTeam, _uiStageRewardInfo,
           _uiStageButtons, _stageNameTMP, _roadInfoObj, _stageTitleTMP, _stageSubTitleTMP, _stageNoTMP,
           _moveCurrentBtn, _allCelarObj)
    OPTIONAL_OPERATIONS(UIStageInfoSide, OnClickInfosClose)

private:
    void ShowTitle(const Stage_TableData& stage);
    void SetCombatButtonUI(const Stage_TableData& stage);
    void Rewind(float speed);

    Ref<Animator> _anim;
    Ref<UIStageStarList> _uiStageStarList;
    Ref<UIStageEnemyInfo> _uiStageEnemyInfo;
    Ref<UIContentTeam> _uiContentTeam;
    Ref<UIStageRewardInfo> _uiStageRewardInfo;
    Ref<UIStageButtons> _uiStageButtons;
    Ref<ExTMPUI> _stageNameTMP;
    Ref<Object> _roadInfoObj;  // in a dungeon these three stand in the place of the name
    Ref<ExTMPUI> _stageTitleTMP;
    Ref<ExTMPUI> _stageSubTitleTMP;
    Ref<ExTMPUI> _stageNoTMP;
    Ref<Object> _moveCurrentBtn;  // leads to the floor that can be played
    Ref<Object> _allCelarObj;
    bool _isOpen = false;
};
