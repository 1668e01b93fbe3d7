#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "tables/BaseTable.h"

class ExTMPUI;
class ScrollView;
struct Stage_Buff_TableData;

// What a stage does to one kind of hero.
class BuffInfoItem final : public Component {
public:
    void SetBuffInfo(const Stage_Buff_TableData& buff);
    void SetBuffType(const Stage_Buff_TableData& buff);
    void SetBuffColor(Colour colour);

    FIELDS(BuffInfoItem, _typeTMP, _infoTMP)

private:
    Ref<ExTMPUI> _typeTMP;
    Ref<ExTMPUI> _infoTMP;
};

// The buffs of a stage, one below the other. More than three can be scrolled, except at a screen's side.
class UIStageBuff final : public Component {
public:
    // A group without buffs hides the panel.
    void SetStageBuff(const std::string& groupId, bool isSideInfo);
    // Leaves the panel shown or hidden as it is.
    void SetTeamDataBuffCells(const std::string& groupId);
    void UpdateCells(const RowList<Stage_Buff_TableData>& buffs);
    void SetIsShowBuffs(bool shown) { _buffsObj->SetActive(shown); }

    FIELDS(UIStageBuff, _buffInfoItemObj, _buffsObj)
    OPTIONAL_FIELDS(UIStageBuff, _scrollRect)

private:
    Ref<BuffInfoItem> _buffInfoItemObj;  // hidden; the lines are copies of it
    Ref<Object> _buffsObj;
    Ref<ScrollView> _scrollRect;
    std::vector<Ref<BuffInfoItem>> _buffInfoItems;
    bool _isSideInfo = false;
};
