#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

struct Stage_TableData;

// The road through a dungeon, floor by floor.
class UIDungeon final : public UIBase {
public:
    void Show(const UIOptions&) override { NOT_BUILT(); }
    void OnClickRoadCell(int /*index*/, const Stage_TableData&, bool /*isFirst*/) { NOT_BUILT(); }
};
