#pragma once

#include "engine/base/Colour.h"
#include "ui/cells/ItemCellData.h"
#include "ui/helpers/Shown.h"
#include "ui/lists/RecordCell.h"
#include "ui/widgets/ExTMPUI.h"

class Image;
class ItemInfo;
class UIEquipAwakenIcon;
struct ItemLook;
struct Reward_TableData;

// The tile of anything that the player can hold or be given: its icon in the frame of its grade, a count or
// another value, and marks. It serves in lists and by itself, and its layout takes any size:
//
//     _itemCell->ShowReward("i_gold", ITEM_TYPE::currency, 500);
//
// A click opens the item's pop-up unless the tile has a callback of its own.
class ItemCell : public RecordCell<ItemCellData> {
public:
    using ItemType = Consts::ITEM_TYPE;
    using ValueType = Consts::ItemCustomValueType;
    using Click = ItemCellData::Click;

    void SetDataCells(SharedList<ItemCellData>& records) { SetCellDatas(records); }
    void UpdateCellData(int dataIndex) override;

    // Shows a row of the tables. The kind says what the value is: a count, a need, steps of awakening.
    void UpdateData(const std::string& tid, ItemType type, ValueType kind, int value, int reinforce = 0);
    void ShowReward(const std::string& tid, ItemType type, int amount) {
        UpdateData(tid, type, ValueType::RewardAmount, amount);
    }
    void ShowReward(const Reward_TableData& reward);
    // Show something that the player holds; from then on a click reports its id.
    void UpdateCell(const ItemInfo& item, int count, ValueType kind, Click onClick);
    void UpdateCell(const EquipInfo& piece, ValueType kind, Click onClick);
    void UpdateCell(const EquipInfo& piece, ValueType kind, int amount);
    // A material of which `count` are left to choose, with a button that takes one back; -1 shows no count.
    virtual void UpdateData(const std::string& tid, ItemType type, int count, Click onClick,
                            std::function<void()> onClickMinus);
    void SetEmptySlot(ItemType type, int grade);

    virtual void OnClickCell();
    virtual void OnClickMinusButton();
    void SetOnClickCallback(Click onClick) { _onClickCell = std::move(onClick); }
    void SetMinusCallback(std::function<void()> onClick) { _onClickMinusButton = std::move(onClick); }
    // Whether a click opens the item's pop-up.
    bool OpensDetails() const;
    bool IsUseItemPopup = true;
    bool HideNaviBtn = false;  // the pop-up doesn't say where the item is found

    // The selection is kept in the record.
    void Select() { SetSelected(true); }
    void DeSelect() { SetSelected(false); }
    void SelecteAnim();  // without the mark
    bool Selected() const;
    bool SelectedAnim() const { return Selected(); }
    // A click leaves the selection alone.
    void EnableUnSelected(bool isUnSelected = true) { _unSelected = isUnSelected; }

    void UpdateEquippedPortrait(const std::string& heroTid, bool isOn);
    // The mark of a piece that its hero wears in the preset that is not in use.
    void UpdateOtherPresetEquipedItem() { SetShown(_otherPresetEquipedItem, false); }
    void UpdateOtherPresetEquipedItem(const EquipInfo& piece);
    void UpdateOtherPresetEquipedItem(const std::string& heroTid, int preset);
    void UpdateDimmedImage(bool shown) { SetShown(_dimmedObj, shown); }
    void SetActiveNewMark(bool shown) { SetShown(_newObj, shown); }
    void SetActiveLock(bool shown) { SetShown(_lockObj, shown); }
    void SetActiveAcquired(bool shown) { SetShown(_acquiredObj, shown); }
    void SetActiveSelected(bool shown) { SetShown(_selectObj, shown); }
    void SetActiveReinforce(bool shown) { SetShown(_reinforceTMP, shown); }
    void SetActiveTier(bool shown) { SetShown(_tierBgObj, shown); }
    void SetActiveSellingText(bool shown) { SetShown(_sellingObj, shown); }
    void SetBelongingIcon(bool shown) { SetShown(_equipBelongingIcon, shown); }
    void SetIsFirstReward(bool isCleared) { SetShown(_firstClearObj, !isCleared); }
    void SetSelectUIToUICharacterLimitbreak(bool selected);
    void SetSellingValue(int value);
    void SetReinforceText(std::string text) { _reinforceTMP->SetText(std::move(text)); }
    void SetFreeCashUI() { SetShown(_setFreeCash, _tid == "i_free_cash"); }

    const std::string& ItemUid() const { return _itemTid; }
    bool Equals(const std::string& itemId) const { return Record() && _itemTid == itemId; }
    bool IsValidCustomValue() const;
    std::shared_ptr<EquipInfo> GetNoUUIDEquipInfo() const;
    void UpdateSortOrder(int order);

    FIELDS(ItemCell, _gradeColours, _gradeImage, _itemImage, _awakenImages, _customValueTMP, _rewardAmountTMP,
           _reinforceTMP, IsUseItemPopup, HideNaviBtn)
    OPTIONAL_FIELDS(ItemCell, _customValueBgObj, _equipBelongingIcon, _tierTMP, _tierBgObj, _sellingObj,
                    _sellingValueTMP, _acquiredObj, _lockObj, _equippedPortraitBg,
                    _equipppedSarnPortraitImage, _selectObj, _newObj, _dimmedObj, _minusButtonObj,
                    _otherPresetEquipedItem, _firstClearObj, _setFreeCash)
    OPERATIONS(ItemCell, OnClickCell)
    OPTIONAL_OPERATIONS(ItemCell, OnClickMinusButton)

protected:
    void ShowRecord(ItemCellData& record) override;

    Ref<Object> _minusButtonObj;
    std::string _tid;

private:
    // What the lower edge of the tile says.
    struct Labels {
        std::string value;
        std::string amount;
        std::optional<int> awakenings;
    };

    void ShowPiece(const ItemCellData& record);
    void ShowLook(const ItemLook& look);
    void ShowGrade(int grade);
    std::shared_ptr<EquipInfo> HeldPiece(ItemType type) const;
    void ShowEquipmentMarks(const EquipInfo* piece, int grade, int reinforce);
    Labels LabelsOf(ItemType type, ValueType kind, int value) const;
    void AddPieceLabels(Labels& labels, const EquipInfo& piece, int reinforce) const;
    void ShowLabels(const Labels& labels);
    void SetSelected(bool selected);

    std::vector<Colour> _gradeColours;
    Ref<Image> _gradeImage;
    Ref<Image> _itemImage;
    std::vector<Ref<UIEquipAwakenIcon>> _awakenImages;
    Ref<ExTMPUI> _customValueTMP;
    Ref<ExTMPUI> _rewardAmountTMP;
    Ref<Object> _customValueBgObj;  // behind both
    Ref<ExTMPUI> _reinforceTMP;
    Ref<ExTMPUI> _tierTMP;
    Ref<Object> _tierBgObj;
    Ref<Object> _sellingObj;
    Ref<ExTMPUI> _sellingValueTMP;
    Ref<Object> _equippedPortraitBg;
    Ref<Image> _equipppedSarnPortraitImage;
    Ref<Object> _equipBelongingIcon;
    Ref<Object> _otherPresetEquipedItem;
    Ref<Object> _acquiredObj;
    Ref<Object> _lockObj;
    Ref<Object> _selectObj;
    Ref<Object> _newObj;
    Ref<Object> _dimmedObj;
    Ref<Object> _firstClearObj;
    Ref<Object> _setFreeCash;

    Click _onClickCell;
    std::function<void()> _onClickMinusButton;
    bool _unSelected = false;
    std::string _itemTid;  // what a click reports
    std::string _uid;      // of the piece of equipment that is shown
};
