#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "net/RestRequest.h"

#include <string>
#include <vector>

class Animator;
class Button;
class ExTMPUI;
class Image;
class RewardItemCell;
class Slider;
class UICharacterLikeabilityCon;
class UIExpItemSlot;

// A gift, and how many of it the hero gets.
class GiftItemCell final : public Component {
public:
    void Init(UICharacterLikeabilityCon& owner, const std::string& iconId, int exp);
    void OnClickGiftItem() { Change(1); }
    void OnClickMinusBtn() { Change(-1); }
    void Enable() { SetEnabled(true); }
    void Disable() { SetEnabled(false); }

    FIELDS(GiftItemCell, _expValue, _useCnt, _giftIcon, _minusBtn, _addItemBtn)
    OPERATIONS(GiftItemCell, OnClickGiftItem, OnClickMinusBtn)

private:
    void Change(int by);
    void SetEnabled(bool enabled);
    void ShowCount();

    Ref<ExTMPUI> _expValue;
    Ref<ExTMPUI> _useCnt;
    Ref<Image> _giftIcon;
    Ref<Object> _minusBtn;
    Ref<Button> _addItemBtn;
    Ref<UICharacterLikeabilityCon> _uICharacterLikeabilityCon;
    int _exp = 0;
    int _addExpCnt = 0;
};

// Gives a hero presents, each of which raises the hero's affection up to the highest level.
class UICharacterLikeabilityCon final : public Component {
public:
    void Show(const std::string& tid);
    void Close() { SetActive(false); }
    void UpdateUI();
    void OnClickGiveGiftBtn();
    // One of a gift, counted from 0, for layouts without slots.
    void OnClickItem(int index);

    // What gift cells add and take back.
    void PlusExp(int exp);
    void MinusExp(int exp);

    int RequiredTotalExp() const { return _needTotalExp; }
    int RequiredPrevExp() const { return _prevLaExp; }
    bool CheckMaxLevel() const { return _currentExp + _addExp >= _needTotalExp; }

    FIELDS(UICharacterLikeabilityCon, _levelSlider, _applyLevelSlider, _addLevelVal, _itemSlot)
    OPTIONAL_FIELDS(UICharacterLikeabilityCon, _lvTxtAnim, _addExpAnim, _giftItems, _rewards)
    OPERATIONS(UICharacterLikeabilityCon, OnClickGiveGiftBtn)

private:
    void MaterialValueChanged(int exp);
    void ShowAddedExp();

    Ref<Slider> _levelSlider;       // what the hero has
    Ref<Slider> _applyLevelSlider;  // with the gifts
    Ref<ExTMPUI> _addLevelVal;
    Ref<Animator> _lvTxtAnim;
    Ref<Animator> _addExpAnim;
    std::vector<Ref<UIExpItemSlot>> _itemSlot;
    std::vector<Ref<GiftItemCell>> _giftItems;
    std::vector<Ref<RewardItemCell>> _rewards;

    std::string _characterTid;
    int _needTotalExp = 0;
    int _currentExp = 0;
    int _addExp = 0;
    int _prevLaExp = 0;
    RestRequest _request;
};
