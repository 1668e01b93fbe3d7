#pragma once

#include "core/consts/Combat.h"
#include "core/consts/Item.h"
#include "engine/base/Colour.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "ui/lists/RecordCell.h"

#include <functional>
#include <string>
#include <vector>

class Animator;
class EquipInfo;
class ExButton;
class ExImage;
class ExTMPUI;
class ItemCell;
class UIOptionResult;

// Small widgets for layouts that show or grow equipment.

// An entry in a menu of ways to grow a piece. Its animator has the triggers "on" and "off".
class UIEquipGrowthMenu final : public Component {
public:
    void Init();  // pale and at rest
    void Select() { Play("on"); }
    void DeSelect() { Play("off"); }

    FIELDS(UIEquipGrowthMenu, _arrowImage, _decoImage, _nameTMP, _animator)

private:
    void Play(const char* trigger);

    Ref<ExImage> _arrowImage;
    Ref<ExImage> _decoImage;
    Ref<ExTMPUI> _nameTMP;
    Ref<Animator> _animator;
};

// The level of a piece, and a line for each option that it has.
class UIEquipmentInfo final : public Component {
public:
    void Show(const EquipInfo& piece);
    void UpdateOption(const EquipInfo& piece);

    FIELDS(UIEquipmentInfo, _reinforceTMP, _optionResults)

private:
    Ref<ExTMPUI> _reinforceTMP;
    std::vector<Ref<UIOptionResult>> _optionResults;
};

// What a hero wears in one slot of the preset in use.
class UIEquipmentSlot final : public Component {
public:
    using Click = std::function<void(Consts::ITEM_TYPE slot)>;

    void UpdateSlot(const std::string& heroTid, Click onClick);
    // Another piece than the one that the hero wears.
    void UpdateSlot(const std::string& heroTid, const std::string& uid);
    // Hears of clicks, too.
    void SetCallback(Click onClick);

    FIELDS(UIEquipmentSlot, _itemSubType, _cell, _button)

private:
    Consts::ITEM_TYPE _itemSubType{};
    Ref<ItemCell> _cell;
    Ref<ExButton> _button;
    Click _onClickCell;
};

struct OptionRateCellData {
    Consts::STAT_APPLY StatApply{};
    Colour BgColor;
};

// One of the stats that an option can get, each as likely as the others.
class OptionRateCell final : public RecordCell<OptionRateCellData> {
public:
    void SetDatas(SharedList<OptionRateCellData>& stats) { SetCellDatas(stats); }

    FIELDS(OptionRateCell, _icon, _bg, _nameTMP, _rateTMP)

private:
    void ShowRecord(OptionRateCellData& record) override;

    Ref<ExImage> _icon;
    Ref<ExImage> _bg;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _rateTMP;
};
