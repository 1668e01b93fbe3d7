#pragma once

#include "core/consts/Character.h"
#include "core/consts/Item.h"
#include "state/items/OptionInfo.h"
#include "ui/lists/RecordCell.h"

#include <functional>

class Animator;
class ExTMPUI;

struct EquipSubOptionCellData {
    std::string tid;
    Consts::OPT_TYPE optionType{};
    Consts::STAT_APPLY optionStat{};
    SUBOPTION_TABLE_TYPE TableType{};
    std::function<void(int dataIndex, const std::string& tid)> onClickCallback;
    float Value = 0;
    bool isSelect = false;

    // Takes everything but the value.
    void CopyData(const EquipSubOptionCellData& other);
};

// An option of equipment or of a hero that the player can tick as the one that he wants to roll.
class EquipSubOptionCell final : public RecordCell<EquipSubOptionCellData> {
public:
    void Init() override { _animKey = "Off"; }
    void SetDataCells(SharedList<EquipSubOptionCellData>& records) { SetCellDatas(records); }
    void UpdateData(const EquipSubOptionCellData& option);

    void SetSelectImage(bool shown) { _checkIcon->SetActive(shown); }
    // Shows a change of the record's tick, with its animation.
    void UpdateSelectImage();
    void PlayAnim(bool isSelect, float time);
    void OnClickCell();

    FIELDS(EquipSubOptionCell, _anim, _optionText, _checkIcon)
    OPERATIONS(EquipSubOptionCell, OnClickCell)

private:
    void ShowRecord(EquipSubOptionCellData& option) override { UpdateData(option); }

    Ref<Animator> _anim;
    std::vector<Ref<ExTMPUI>> _optionText;
    Ref<Object> _checkIcon;
    std::string _animKey;
    std::string _optionTid;
    std::function<void(int, const std::string&)> _onClickCallback;
};
