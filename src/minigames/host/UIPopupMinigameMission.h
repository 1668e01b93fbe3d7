#pragma once

#include "core/SharedList.h"
#include "minigames/host/MiniGameMissionCell.h"
#include "ui/UIBase.h"

#include <string>

class RecycleScroll;

// The missions of a minigame. One claim runs at a time, and a mission counts as claimed when the server says
// so.
//
// Options: Tid (group of the minigame).
class UIPopupMinigameMission final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void OnClickReceiveAll();

    FIELDS(UIPopupMinigameMission, _recycleScroll)
    OPTIONAL_FIELDS(UIPopupMinigameMission, _receiveAllDimmedObject)
    OPERATIONS(UIPopupMinigameMission, OnClickReceiveAll)

private:
    void UpdateData();
    void Redraw();
    void Claim(SharedList<MiniGameMissionCellData> missions);

    Ref<RecycleScroll> _recycleScroll;
    Ref<Object> _receiveAllDimmedObject;
    SharedList<MiniGameMissionCellData> _dataList;
    std::string _minigameId;
    bool _isClaiming = false;
};
