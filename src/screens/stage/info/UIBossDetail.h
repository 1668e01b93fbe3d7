#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "ui/panels/UIStatInfo.h"

// The window with the stats of a stage's boss.
class UIBossDetail final : public Component {
public:
    void SetBossStat(const Stage_TableData& stage) { _uiStatInfo->Show(stage); }
    void OnClickClose() { SetActive(false); }

    FIELDS(UIBossDetail, _uiStatInfo)
    OPTIONAL_OPERATIONS(UIBossDetail, OnClickClose)

private:
    Ref<UIStatInfo> _uiStatInfo;
};
