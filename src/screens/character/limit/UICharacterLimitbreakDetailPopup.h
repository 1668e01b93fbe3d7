#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "net/RestRequest.h"

#include <functional>
#include <memory>
#include <string>

class ExTMPUI;
class ItemCell;
class SarnInfo;
class UICharacterLimitObject;

// What one breakthrough does. For the next one, the player pays here with pieces of the hero or with stones
// that fit all heroes.
class UICharacterLimitbreakDetailPopup final : public Component {
public:
    enum Payment { Pieces, Stones };

    std::function<void()> OnLimitSuccessCallback;
    std::function<void()> OnCloseCallback;

    void Show(std::shared_ptr<SarnInfo> hero, int slotIndex);
    void Close();
    void UpdateUI();
    // Shows the price and the button, or hides them.
    void UpdateLimitAbleLayer(bool shown) { _limitAbleLayer->SetActive(shown); }
    // With `showAlert` the player is told when he has too few.
    bool CheckLimitBreakAble(bool showAlert) const;

    void OnClickLimitBreak();
    void OnClickSelectItem(int index);
    void OnClickClose();

    FIELDS(UICharacterLimitbreakDetailPopup, _limitValueText, _limitDescText, _matPieceCell, _matStoneCell,
           _buttonDimmedImage, _limitAbleLayer)
    OPERATIONS(UICharacterLimitbreakDetailPopup, OnClickLimitBreak, OnClickClose)

private:
    struct Price {
        std::string Tid;
        int Count = 0;
    };

    Price PriceIn(Payment payment) const;
    bool CanPayIn(Payment payment) const;
    void UpdateLimitNeedItem();
    void SuccessLimitBreak();
    UICharacterLimitObject* LimitObject() const;

    Ref<ExTMPUI> _limitValueText;
    Ref<ExTMPUI> _limitDescText;
    Ref<ItemCell> _matPieceCell;
    Ref<ItemCell> _matStoneCell;
    Ref<Object> _buttonDimmedImage;
    Ref<Object> _limitAbleLayer;

    std::shared_ptr<SarnInfo> _selectCharInfo;
    int _selectSlotIndex = 0;
    Payment _selectItemIndex = Stones;
    RestRequest _request;
};
