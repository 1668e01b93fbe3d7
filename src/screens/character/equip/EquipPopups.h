#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "state/heroes/SarnInfo.h"
#include "ui/helpers/Shown.h"

#include <functional>
#include <vector>

class StatText;
class UILayoutGroup;

// All stats that a hero's outfit gives: those of its pieces, and what their awakenings have added.
class UICharacterEquipDetailStatPopup final : public Component {
public:
    void Show(const SarnInfo& hero);
    void Close() { SetActive(false); }
    void OnClickClose() { Close(); }

    FIELDS(UICharacterEquipDetailStatPopup, _defalutStatTextList, _defaultStatActiveLayer,
           _defaultStatNoActiveLayer, _awakenStatTextList, _awakenStatActiveLayer, _awakenStatNoActiveLayer)
    OPTIONAL_FIELDS(UICharacterEquipDetailStatPopup, _layoutGroupList)
    OPERATIONS(UICharacterEquipDetailStatPopup, OnClickClose)

private:
    std::vector<Ref<StatText>> _defalutStatTextList;  // each for a stat of its own
    Ref<Object> _defaultStatActiveLayer;
    Ref<Object> _defaultStatNoActiveLayer;
    std::vector<Ref<StatText>> _awakenStatTextList;  // filled from the first
    Ref<Object> _awakenStatActiveLayer;
    Ref<Object> _awakenStatNoActiveLayer;
    std::vector<Ref<UILayoutGroup>> _layoutGroupList;
};

class UIRecommendEquipPopupButton final : public Component {
public:
    std::function<void(Consts::RECOMMEND_TYPE_ID)> OnClickCallback;

    Consts::RECOMMEND_TYPE_ID Type() const { return _type; }
    void UpdateOnImage(bool isOn) { SetShown(_onImage, isOn); }
    void OnClickButton();

    FIELDS(UIRecommendEquipPopupButton, _type)
    OPTIONAL_FIELDS(UIRecommendEquipPopupButton, _onImage)
    OPERATIONS(UIRecommendEquipPopupButton, OnClickButton)

private:
    Consts::RECOMMEND_TYPE_ID _type{};
    Ref<Object> _onImage;  // it was chosen last
};

// Asks what a hero is to be dressed for.
class UIRecommendEquipPopup final : public Component {
public:
    void OnCreated() override;
    void Show(std::shared_ptr<SarnInfo> hero);
    void Close() { SetActive(false); }
    void SetCallback(std::function<void(const SarnInfo::Equipments&)> onSubmit) {
        _onSubmitCallback = std::move(onSubmit);
    }
    void OnButtonClickCallback(Consts::RECOMMEND_TYPE_ID type);
    // Marks what was chosen last; at first nothing was.
    void UpdateButtonUI(bool isInitial);
    void OnClickClose() { Close(); }

    FIELDS(UIRecommendEquipPopup, _buttonList)
    OPERATIONS(UIRecommendEquipPopup, OnClickClose)

private:
    std::vector<Ref<UIRecommendEquipPopupButton>> _buttonList;
    std::shared_ptr<SarnInfo> _charInfo;
    Consts::RECOMMEND_TYPE_ID _selectType{};
    std::function<void(const SarnInfo::Equipments&)> _onSubmitCallback;
};
