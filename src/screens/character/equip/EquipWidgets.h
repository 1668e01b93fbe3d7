/*
 * Declares the display parts of the equipment page. None of them looks up the hero: the page
 * pushes data in through the setters, and a slot reports a click through its callback with its own
 * item type.
 */
#pragma once

#include "core/consts/Item.h"
#include "screens/character/CameraProp.h"

#include <functional>
#include <memory>

class EquipInfo;
class ExTMPUI;
class Image;
class SpriteRenderer;
struct Equipment_Set_TableData;

// A slot of a hero's outfit and what is in it.
class UICharacterEquipItem final : public Component {
public:
    Consts::ITEM_TYPE ItemType() const { return _itemType; }
    // Null empties the slot. The piece is read during the call and not kept, so the page must call
    // again after a change.
    void SetItemData(const std::shared_ptr<EquipInfo>& piece);
    void SetCallback(std::function<void(Consts::ITEM_TYPE)> onClick) { _clickCallback = std::move(onClick); }
    void OnClickButton();

    FIELDS(UICharacterEquipItem, _itemType, _equipIcon, _equipReinforce, _equipTierText, _equipLayer,
           _emptyLayer)
    OPERATIONS(UICharacterEquipItem, OnClickButton)

private:
    // Fixes which piece the page puts here, and is what a click reports.
    Consts::ITEM_TYPE _itemType{};
    Ref<Image> _equipIcon;
    Ref<ExTMPUI> _equipReinforce;
    Ref<ExTMPUI> _equipTierText;
    Ref<Object> _equipLayer;
    Ref<Object> _emptyLayer;
    std::function<void(Consts::ITEM_TYPE)> _clickCallback;
};

// A set that the outfit completes, or the place for one.
class UICharacterEquipActiveSetUI final : public Component {
public:
    void Active(bool shown) { SetActive(shown); }
    // Null shows the place as inactive; Active, by contrast, hides or shows the whole entry.
    void SetEffectText(const Equipment_Set_TableData* set);

    FIELDS(UICharacterEquipActiveSetUI, _setEffectName, _setEffectDesc, _activeLayer, _noActiveLayer)

private:
    Ref<ExTMPUI> _setEffectName;
    Ref<ExTMPUI> _setEffectDesc;
    Ref<Object> _activeLayer;
    Ref<Object> _noActiveLayer;
};

// The hero's infinity pack, which floats before the camera.
class UICharacterEquipObject final : public CameraProp {
public:
    // Null, or a piece without infinity pack data, gives the empty picture without texts.
    void UpdateInfinityPackData(const EquipInfo* pack);

    FIELDS(UICharacterEquipObject, _packSprite, _tierTMP, _upgradeTMP)

private:
    Ref<SpriteRenderer> _packSprite;
    Ref<ExTMPUI> _tierTMP;
    Ref<ExTMPUI> _upgradeTMP;
};
