#pragma once

#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

#include <string>

class Animator;
class ExTMPUI;
class RecycleScroll;

struct MemorialStageCellData {
    std::string Tid;           // the stage that holds the story
    std::string CharacterTid;  // whose story it is
};

// A story that the player has lived through with a hero; a tap plays it once more.
class MemorialStageCell final : public RecordCell<MemorialStageCellData> {
public:
    void OnClickCell();

    FIELDS(MemorialStageCell, _indexTmp, _stageTitleTmp)
    OPTIONAL_FIELDS(MemorialStageCell, _pressAnimator)
    OPERATIONS(MemorialStageCell, OnClickCell)

private:
    void ShowRecord(MemorialStageCellData& memorial) override;
    Routine Press();

    Ref<ExTMPUI> _indexTmp;
    Ref<ExTMPUI> _stageTitleTmp;
    Ref<Animator> _pressAnimator;
    RoutineSlot _pressAnimationRoutine;
};

// The stories that the messenger has led to. Options: Tid (the profile).
class UIPopupMemorial final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;

    FIELDS(UIPopupMemorial, _recycleScroll, _memorialExistenceTmp)

private:
    void UpdateData();

    Ref<RecycleScroll> _recycleScroll;
    Ref<ExTMPUI> _memorialExistenceTmp;  // says that there are none
    SharedList<MemorialStageCellData> _dataList;
    std::string _profileId;
};
